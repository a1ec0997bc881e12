#pragma once

#include "engine/view/ui/Image.h"

/// A place for the picture of one of the player's cards. The template is ui/card_slot.
class MypageSettingUnit final : public Component
{
public:
    struct Data
    {
        std::string cardServerId; // its userCardId; empty for none
        int index = 0;
    };

    std::function<void(const Data&)> callBackClick;

    /// A card that the player does not own leaves it blank too.
    Task<> SetData(Data data);
    void OnClickImage();

    FIELDS(Component, _mainImage, _blank)

private:
    Ptr<Image> _mainImage;
    Sprite _blank;
    Data _data;
    CancelSource _load;
};
