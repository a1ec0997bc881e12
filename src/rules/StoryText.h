#pragma once

#include <string>
#include <string_view>

enum class MessageSpeedType : int;

/// What every text that is told to the player goes through. A namespace, so that the story's room can add its own.
namespace StoryUtil
{
/// Puts the names in for "[:firstName]", "[:lastName]", "[:fullName]" (last, then first) and "[:nickName]".
std::string ReplaceUserName(std::string_view text, std::string_view firstName, std::string_view lastName,
                            std::string_view nickName);
/// The same with the player's own names, for a label: what the player typed never counts as a tag. Before the login
/// the heroine has names of her own.
std::string ReplaceUserName(std::string_view text);

/// Seconds for a character; 0 when all show at once.
float GetMessageSpeed(MessageSpeedType type);
} // namespace StoryUtil
