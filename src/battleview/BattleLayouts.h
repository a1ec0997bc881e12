/*
 * Keeps the paths of a battle's prefabs in one place, so that the code that opens one and the list
 * that is fetched ahead name the same thing. The enemy group is the one path put together at run
 * time; the rest are constants. All joins them for one battle, so a new constant has to be added
 * there as well to be fetched with the others.
 */
#pragma once

#include <fmt/format.h>
#include <string>
#include <vector>

/// The layouts that a battle loads beside its page's own.
namespace BattleLayouts
{
// These are plain C strings: == on two of them compares addresses, not text.
inline constexpr const char* stopperCutIn = "misc/prefabs/page/quest_ingame/ui/cutin/stopper/stopper_cut_in_prefab";
inline constexpr const char* messageBox = "misc/prefabs/page/quest_ingame/ui/cutin/stopper/message_box_prefab";
inline constexpr const char* cardSkillCutIn = "misc/prefabs/page/quest_ingame/ui/cutin/skill/card_skill_cut_in_prefab";
inline constexpr const char* movieSkillCutIn =
    "misc/prefabs/page/quest_ingame/ui/cutin/skill/movie_skill_cut_in_prefab";
inline constexpr const char* enemySkillCutIn =
    "misc/prefabs/page/quest_ingame/ui/cutin/enemyskill/enemyskill_cut_in_prefab";
inline constexpr const char* cutInFrame = "misc/prefabs/page/quest_ingame/view/quest_ingame_cut_in_frame_view_prefab";
inline constexpr const char* menuView = "misc/prefabs/page/quest_ingame/view/menu/quest_ingame_menu_view_prefab";
inline constexpr const char* menuContent = "misc/prefabs/page/quest_ingame/view/menu/quest_ingame_menu_content_prefab";
inline constexpr const char* statusRow = "misc/prefabs/page/quest_ingame/view/menu/status_effect_list_item_prefab";
inline constexpr const char* retirePopup = "misc/prefabs/page/quest_ingame/popup/quest_ingame_retire_popup_prefab";
inline constexpr const char* start = "misc/prefabs/page/quest_ingame/ui/animation/startclear/start_prefab";
inline constexpr const char* clear = "misc/prefabs/page/quest_ingame/ui/animation/startclear/clear_prefab";
inline constexpr const char* homing = "misc/prefabs/page/quest_ingame/ui/animation/homing/homing_prefab";
inline constexpr const char* tutorialMessage = "misc/prefabs/page/tutorial/unit/tutorialmessageunit_prefab";

// A count of 3 gives the path that ends in quest_ingame_enemy_group_3_prefab. The count is not
// checked here, so a prefab has to exist for it.
inline std::string EnemyGroup(std::size_t enemyCount)
{
    return fmt::format("misc/prefabs/page/quest_ingame/quest_ingame_enemy_group_{}_prefab", enemyCount);
}

/// To be fetched before it begins.
inline std::vector<std::string> All(std::size_t enemyCount)
{
    // Only the first entry depends on the count, which must be that of the battle about to be
    // shown.
    return {EnemyGroup(enemyCount),
            stopperCutIn,
            messageBox,
            cardSkillCutIn,
            movieSkillCutIn,
            enemySkillCutIn,
            cutInFrame,
            menuView,
            menuContent,
            statusRow,
            retirePopup,
            start,
            clear,
            homing,
            tutorialMessage};
}
} // namespace BattleLayouts
