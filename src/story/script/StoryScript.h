#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Geometry.h"
#include "story/script/StoryData.h"

/// Where scripts lie, how they are read, and what their cells stand for. A number that is none counts as 0; the packer
/// refuses such a script.
namespace StoryUtil
{
/// Empty for an unknown kind. The `storyId` of a duo chance is its schedule.
std::string GetStoryCSVPath(StoryType storyType, int storyId, int memberId, int eventId, bool isDuoChoice);
/// Throws a ParseFailedException.
std::vector<StoryData> ParseCsv(std::string_view text);
/// Both "\n" as two characters and a real line break end as a line break.
std::string WithLineBreaks(std::string text);

/// From the left; empty cells take no place.
std::vector<CharaSet> GetCharaSets(const StoryData& row);
int GetBgEffectValue(std::string_view cell);
int GetBgEffectSecondValue(std::string_view cell);
bool IsPhoneRow(const StoryData& row);
Vec2 GetImgPosition(std::string_view cell);
/// The rows that a cell leads to; what is no number is passed over.
std::vector<int> GetGotoIds(std::string_view cell);

// The bundles that cells name.
bool IsCharaMovieAsset(std::string_view cell);
std::string GetCharaAssetBundleName(std::string cell);
std::string GetBgAssetPath(std::string_view bg);
std::string GetFrontAssetPath(std::string_view frontImg);
std::string GetBgAssetBundleName(std::string_view movie);
std::string GetBgEffectAssetPath(int effect);
std::string GetStampAssetPath(int stampId);
/// The folder is "bgm", "se" or "voice".
std::string GetAssetAudioPath(std::string_view folder, std::string_view name);
/// All of one row.
std::vector<std::string> GetAssetNames(const StoryData& row);
} // namespace StoryUtil
