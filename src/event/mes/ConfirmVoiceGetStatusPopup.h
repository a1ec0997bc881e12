#pragma once

#include "engine/view/asset/AssetSource.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class ScrollRectView;

/// All voices that an event gives, under their members' names. Those that the player owns can be played.
class ConfirmVoiceGetStatusPopup final : public BasePopup
{
public:
    static inline const LayoutOf<ConfirmVoiceGetStatusPopup> LAYOUT{LayoutPopupName::CONFIRM_VOICE_GET_STATUS};

    struct RewardVoiceData
    {
        int voiceId = 0; // of a header: the first voice below it
        bool hasVoice = false;
        bool isHeader = false;
    };
    /// In the table's order, with a header wherever the member changes.
    static std::vector<RewardVoiceData> Entries(int eventId);
    /// No voice of the event that he owns is still unheard.
    static bool IsPlayAllVoice(int eventId);

    Ptr<BaseText> _getCount;
    Ptr<ScrollRectView> _scroller;
    std::shared_ptr<const Layout> _voiceMemberNameHeaderCellView;
    FIELDS(BasePopup, _getCount, _scroller, _voiceMemberNameHeaderCellView)

    void SetData(int eventId);

private:
    std::vector<RewardVoiceData> _rewardVoiceData;
};
