#pragma once

#include "engine/base/Node.h"

class BaseAsyncImage;
class BaseText;
namespace engine
{
class Image;
}

/// A card as a small stamp: picture, frame, rarity and attribute. The template is ui/card_s.
class CardSUnit final : public Component
{
public:
    struct CardSUnitParam
    {
        int cardId = 0; // 0: a picture alone
        int imageId = 0;
    };

    /// Ends when all pictures stand there. Fails for a card or an image that the tables lack.
    Task<> SetData(CardSUnitParam param, CancelToken token = {});
    /// Shown above 0.
    void SetCount(int count);

    FIELDS(Component, _bgImage, _cardImage, _rarityIcon, _attributeIcon, _cardEffect, _count)

private:
    Ptr<Image> _bgImage;
    Ptr<BaseAsyncImage> _cardImage;
    Ptr<Image> _rarityIcon;
    Ptr<Image> _attributeIcon;
    Ptr<Node> _cardEffect;
    OptionalPtr<BaseText> _count;
};
