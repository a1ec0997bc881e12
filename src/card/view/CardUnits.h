#pragma once

#include "engine/base/Node.h"

class BaseAsyncImage;
class BaseText;
struct DTOCard;
enum class CardSizeType : int;
namespace engine
{
class Image;
}

/// A card's rank as crowns: ui/card_crowns.
class CardEvolveIconUnit final : public Component
{
public:
    /// How many are lit, and how many places there are.
    void SetEvolve(int evolve);
    void SetEvolveMax(int max);
    void SetEvolve(int evolve, int max);
    /// Lets this one alone shine.
    void LightCrown(int index);

    FIELDS(Component, _onImages, _evolveObject, _lightObject)

private:
    std::vector<Ptr<Node>> _onImages;
    std::vector<Ptr<Node>> _evolveObject;
    std::vector<Ptr<Node>> _lightObject;
};

/// The sign of a card's part in a battle; hidden for a card that has none. ui/card_role.
class CardRoleType final : public Component
{
public:
    Task<> SetRoleType(int cardId);

    FIELDS(Component, _icon)

private:
    Ptr<Image> _icon;
    int _roleType = 0;
};

/// What the medium and the large card share: picture, frame, rarity and attribute.
class CardStamp : public Component
{
public:
    /// Null for a picture without a card.
    const DTOCard* GetCard() const { return _dtoCard; }

    FIELDS(Component, _bgImage, _cardImage, _rarityIcon, _attributeIcon)

protected:
    /// Ends when all pictures stand there. Card 0 is a picture alone.
    Task<> ShowStamp(int cardId, int imageId, CardSizeType size, CancelToken token);
    static void Show(const Ptr<Image>& part, bool shows);

    Ptr<Image> _bgImage;
    Ptr<BaseAsyncImage> _cardImage;
    Ptr<Image> _rarityIcon;
    Ptr<Image> _attributeIcon;

private:
    const DTOCard* _dtoCard = nullptr;
    bool _isBare = false;
};

/// A card as lists and decks show it, with a number and its crowns on a band: ui/card_m.
class CardMUnit final : public CardStamp
{
public:
    struct CardMUnitParam
    {
        int cardId = 0; // 0: a picture alone
        int imageId = 0;
        bool isShowExceed = true;      // the crowns
        bool isShowBottomLabel = true; // "Lv." before the text
        std::string bottomText = {};
        int evolve = 0;
        bool isRemove = false;      // a tap would take it out of the deck
        bool isComposition = false; // it is in the deck
    };

    /// Ends when all pictures stand there. Fails for a card or an image that the tables lack.
    Task<> SetData(CardMUnitParam param, CancelToken token = {});

    CardMUnit& ShowRarity(bool shows);
    CardMUnit& ShowAttribute(bool shows);
    CardMUnit& ShowExceed(bool shows);
    CardMUnit& ShowBg(bool shows);

    Ptr<CardEvolveIconUnit> cardEvolveIconUnit;
    FIELDS(CardStamp, _footerRoot, _bottomLabel, _bottomText, cardEvolveIconUnit, _cardEffect, _roleType, _removeMark,
           _compositionMark)

private:
    Ptr<Node> _footerRoot;
    Ptr<Node> _bottomLabel;
    Ptr<BaseText> _bottomText;
    Ptr<Node> _cardEffect;
    Ptr<CardRoleType> _roleType;
    Ptr<Node> _removeMark;
    Ptr<Node> _compositionMark;
};

/// A card as large as a page allows: ui/card_l.
class CardLUnit final : public CardStamp
{
public:
    struct CardLUnitParam
    {
        int cardId = 0; // 0: a picture alone
        int imageId = 0;
    };

    Task<> SetData(CardLUnitParam param, CancelToken token = {});
    CardLUnit& ShowBg(bool shows);
};

/// Tells in a gacha's introduction that a card has a skill with a movie: ui/card_bonus.
class BonusRewardsUnit final : public Component
{
public:
    void SetData(int cardId);

    FIELDS(Component, _movieMark)

private:
    Ptr<Node> _movieMark;
};
