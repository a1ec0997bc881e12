#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

class QuestInGameModelManager;

/// What a battle may show of its stage, cards and enemies, to be fetched before it begins. The screen's own layouts are
/// for the page to add.
struct BattleAssets
{
    std::set<std::string> movies;
    std::vector<std::string> bundles;         // each to be left out when the catalog does not know it
    std::vector<std::string> requiredBundles; // the icons of the statuses

    /// Throws a std::runtime_error for a card's picture that the tables lack.
    static BattleAssets Of(const QuestInGameModelManager& model);

    static std::string SkillMoviePath(std::string_view name);
    /// The size is "l" or "s".
    static std::string MemberMoviePath(int memberId, std::string_view size, std::string_view name);
};
