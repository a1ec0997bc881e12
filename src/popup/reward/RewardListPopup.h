#pragma once

#include "api/userdata/RewardModel.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class ScrollRectView;

/// Lists what the player was given:
///     co_await RewardListPopup::ShowRewardListPopup({.rewards = answer->reward});
class RewardListPopup : public BasePopup
{
public:
    static inline const LayoutOf<RewardListPopup> LAYOUT{LayoutPopupName::REWARD_LIST_POPUP};

    struct InitParam
    {
        std::string title; // empty: that of the layout
        std::string description = Message(Msg::COMMON_TXT_REWARDS_RECEIVED);
        std::vector<RewardModel> rewards;
        std::string caution;
        DisplayStatusType statusType = DisplayStatusType::MAX_STATUS; // for the details of a card
    };

    Ptr<BaseText> _descriptionText;
    Ptr<ScrollRectView> _scrollRectView;
    Ptr<BaseText> _cautionText;
    FIELDS(BasePopup, _descriptionText, _scrollRectView, _cautionText)

    /// Ends when the player closes it.
    static Task<> ShowRewardListPopup(InitParam param);

    void SetData(const InitParam& param);

    Task<> OnCreate() override;

protected:
    /// The list leaves room for a remark below it.
    void SetWords(const std::string& title, const std::string& description, const std::string& remark);
};

/// The same for voices, which can be listened to.
class RewardVoiceListPopup : public RewardListPopup
{
public:
    static inline const LayoutOf<RewardVoiceListPopup> LAYOUT{LayoutPopupName::REWARD_VOICE_LIST_POPUP};

    struct InitParam
    {
        std::string title;
        std::string description = Message(Msg::COMMON_TXT_REWARDS_RECEIVED);
        std::string warning;
        std::vector<RewardModel> rewards;
    };

    /// Ends when the player closes it.
    static Task<> ShowVoiceRewardListPopup(InitParam param);

    void SetData(const InitParam& param);
};
