#pragma once

#include "shell/popup/MessagePopup.h"

class InGameResultLayoutSceneController;

/// Offers the story that a battle of the memory-rank point event has released.
class InGameResultStoryPopup : public BasePopup
{
public:
    static inline const LayoutOf<InGameResultStoryPopup> LAYOUT{
        "misc/prefabs/page/ingame_result/popup/smr/storypopup_prefab"};

    Ptr<MessagePopupContent> _lines;
    FIELDS(BasePopup, _lines)

    void SetData(Ptr<InGameResultLayoutSceneController> controller, const std::string& message,
                 const std::string& warningMessage);
    Task<> OnClickPositive() override;
    Task<> OnClickNegative() override;

private:
    Ptr<InGameResultLayoutSceneController> _controller;
};
