#pragma once

#include "core/util/Door.h"
#include "engine/base/Record.h"

/// The popups that a jump string can name.
inline Door<Task<>()> showDataTransferPopup("showDataTransferPopup");
inline Door<Task<>()> showMypageSettings("showMypageSettings");

/// Jump strings tell in a table's cell where to take the player:
///     SCENE-GACHA{"initGachaId": 5}    POPUP-DATA_TRANSFER{}    URL-{"url": "https://example.com/"}
struct TransitionUtil
{
    MEMBER_ENUM(TransitionType, int, SCENE = 0, POPUP = 1, URL = 2)
    MEMBER_ENUM(TransitionPopup, int, DATA_TRANSFER = 0, MYPAGE_SETTINGS = 1)
    MEMBER_ENUM(TransitionScene, int, MYPAGE = 0, GACHA, CARD_LIST, CARD_DETAIL, ACCESSORY_TOP, USER_PROFILE,
                INGAME_TOP, LOVE_MEMBER, MATERIAL_QUEST, EVENT_SMR_BATTLE_PREPARE, EVENT_SMR_FLASH_BATTLE_PREPARE,
                EVENT_KRS_BATTLE_PREPARE, EVENT_KRS_PROMOTION_TOP, EVENT_SMR_FLASH_MEMBER, EVENT_MES_BATTLE_PREPARE,
                EVENT_MES_QUEST_LIST)

    struct Jump
    {
        TransitionType type = TransitionType::SCENE;
        TransitionScene scene = TransitionScene::MYPAGE;
        TransitionPopup popup = TransitionPopup::DATA_TRANSFER;
        std::string json;
    };
    /// An unknown word counts as the first of its list; an unknown number gives none. Throws a std::invalid_argument
    /// when the name or the JSON object is missing.
    static std::optional<Jump> Parse(std::string_view transitionStr);

    /// False when the string leads nowhere. A page change has only begun when this ends.
    static Task<bool> Transition(std::string transitionStr);
    /// The page that the string leads to, if it leads to one.
    static std::optional<TransitionScene> GetTransitionScene(std::string_view transitionStr);

    // For those who write such strings: the JSON object with all that it can say.
    static std::string GetTemplateContextJsonStr(TransitionScene sceneType);
    static std::string GetTemplatePopupJsonStr(TransitionPopup) { return "{}"; }
    static std::string GetTemplateUrlJsonStr();
};
