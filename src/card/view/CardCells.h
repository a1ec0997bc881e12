#pragma once

#include "controls/list/ListCell.h"

class BadgeUnit;
class BaseButton;
class BaseText;
class CardMUnit;
class CardSUnit;
namespace engine
{
class CanvasGroup;
class Image;
} // namespace engine

/// Keeps a cell unseen until its card is whole, and ends the load of the card before.
class CardFade
{
public:
    /// A cell that shows this picture already is filled without a blink.
    Task<> Show(Ptr<CanvasGroup> cell, int imageId, std::function<Task<>(CancelToken)> fill);

private:
    CancelSource _load;
    int _shownImageId = -1;
    Tween _fade;
};

struct CardMCellData
{
    enum class CardHoldType
    {
        NONE = 0,
        HOLD = 1,
        NOT_HOLD = 2,
    };

    int cardId = 0;
    int imageId = 0;
    bool lockCard = false;   // it is in the slot being edited: a tap takes it out
    bool lockMember = false; // its member is in the deck already: it takes no tap
    bool isComposition = false;
    bool isSpecialEffect = false;
    bool isBottomLabelObj = true; // "Lv."
    bool isShowExceed = true;
    int evolve = 0;
    std::string bottomNum = {};
    CardHoldType cardHoldType = CardHoldType::NONE;
    bool isShowBadge = false;
    std::function<void(int cardId)> onClick = {};
    std::function<void(int cardId)> onLongTap = {};
    std::function<void(int cardId)> onUnLockCard = {};
    std::string customSE = {};
};

/// A medium card in a grid, or by itself: ui/card_m_cell, in any size.
class CardMCellUnit final : public ListCell<CardMCellData>
{
public:
    using Data = CardMCellData;
    using CardHoldType = Data::CardHoldType;

    void UpdateContent(const Data& data) override;
    void OnClickCard();
    void OnLongTab();

    FIELDS(ListCell, _canvasGroup, _card, _holdLabel, _holdBg, _specialEffect, _memberLock, _badge, _button)

protected:
    void Created() override;
    void Enabled() override { UpdateBadge(); } // the card may have been looked at or raised meanwhile

private:
    void UpdateBadge();

    Ptr<CanvasGroup> _canvasGroup;
    Ptr<CardMUnit> _card;
    Ptr<BaseText> _holdLabel;
    Ptr<Image> _holdBg;
    Ptr<Node> _specialEffect;
    Ptr<Node> _memberLock;
    Ptr<BadgeUnit> _badge;
    Ptr<BaseButton> _button;
    Data _data;
    CardFade _fade;
};

struct CardSCellData
{
    int index = 0; // by which it is selected; it need not be its place in the grid
    int cardId = 0;
    int imageId = 0;
    bool selectMode = false;
    bool enableClick = true;
    std::function<void(int cardId)> onClickCardId = {};
    std::function<void(int index)> onClickIndex = {};
    std::function<void(int cardId)> longTapCard = {};
};

/// A small card in a grid: ui/card_s_cell, in any size.
class CardSCellUnit final : public ListCell<CardSCellData>
{
public:
    using Data = CardSCellData;
    /// The grid's context for cells in `selectMode`.
    struct ContextData
    {
        std::vector<int> selectedIds; // indexes, in the order of selection
    };

    void UpdateContent(const Data& data) override;
    void OnClickCard();
    void LongTapCard();

    FIELDS(ListCell, _canvasGroup, _card, _selectMark, _selectNumber, _button)

private:
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<CardSUnit> _card;
    Ptr<Node> _selectMark;
    Ptr<BaseText> _selectNumber;
    Ptr<BaseButton> _button;
    Data _data;
    CardFade _fade;
};
