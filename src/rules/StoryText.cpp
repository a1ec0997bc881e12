/*
 * Puts the player's names into story texts and sets the pace at which they appear. The overload
 * with one argument picks the names, either the stored ones or fixed ones before the login, and
 * leaves the replacing to the other.
 */
#include "rules/StoryText.h"

#include "api/userdata/UserInfo.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Format.h"

std::string StoryUtil::ReplaceUserName(std::string_view text, std::string_view firstName, std::string_view lastName,
                                       std::string_view nickName)
{
    // Has to be a variable of its own: the table below holds only views, which must not outlive
    // the text.
    const std::string fullName = fmt::format("{}{}", lastName, firstName);
    const std::pair<std::string_view, std::string_view> names[] = {
        {"[:firstName]", firstName}, {"[:lastName]", lastName}, {"[:fullName]", fullName}, {"[:nickName]", nickName}};

    // In one pass, so that a name that looks like a placeholder stays as it is.
    std::string result;
    while (!text.empty())
    {
        const auto* name = std::ranges::find_if(names, [&](const auto& one) { return text.starts_with(one.first); });
        const bool isName = name != std::end(names);
        // Copies a single byte when no placeholder starts here. Characters of several bytes arrive
        // whole all the same, as their bytes follow one another.
        result += isName ? name->second : text.substr(0, 1);
        text.remove_prefix(isName ? name->first.size() : 1);
    }
    return result;
}

std::string StoryUtil::ReplaceUserName(std::string_view text)
{
    const auto user = Store<UserInfo>().user;
    if (!user) // nobody has logged in yet
        return ReplaceUserName(text, "ひかり", "ほしの", "ひかり");
    return ReplaceUserName(text, AsPlainText(user->firstName), AsPlainText(user->lastName),
                           AsPlainText(user->nickName));
}

// 0.05 seconds for a character makes 20 characters a second. Values outside the three cases give
// 0.
float StoryUtil::GetMessageSpeed(MessageSpeedType type)
{
    switch (type)
    {
    case MessageSpeedType::SLOW:
        return 0.1f;
    case MessageSpeedType::NORMAL:
        return 0.05f;
    case MessageSpeedType::FAST:
        return 0.02f;
    default:
        return 0;
    }
}
