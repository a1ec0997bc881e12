/*
 * Fills the medium and small card cells of the grids and passes their taps to the callbacks in the
 * cell data. Each `UpdateContent` keeps a copy of its data, sets marks and locks, and then lets
 * `CardFade` load the card and fade it in. The click methods read the kept copy, so they act on
 * the item that the cell shows now.
 */
#include "card/view/CardCells.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserItem.h"
#include "card/view/CardUnits.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/CardSUnit.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/tables/Message.h"
#include "rules/BadgeUtil.h"

COMPONENT(CardMCellUnit, OnClickCard, OnLongTab)
COMPONENT(CardSCellUnit, OnClickCard, LongTapCard)

namespace
{
constexpr double FadeSeconds = 0.25;
constexpr Color HoldColor{0xB8 / 255.f, 0x5C / 255.f, 0x78 / 255.f, 1};
constexpr Color NotHoldColor{0x82 / 255.f, 0x97 / 255.f, 0x9D / 255.f, 1};

/// Takes a copy, since the call may give the cell another item.
void Tell(std::function<void(int)> callback, int value)
{
    if (callback)
        callback(value);
}
} // namespace

Task<> CardFade::Show(Ptr<CanvasGroup> cell, int imageId, std::function<Task<>(CancelToken)> fill)
{
    // A cell can be given another item while it still loads, so the earlier load is cancelled and
    // a fresh source takes its place.
    std::exchange(_load, {}).Cancel();
    const CancelToken token = _load.Token();
    // The same image is already visible, so the content is filled in without a fade.
    if (imageId == _shownImageId)
        co_return co_await fill(token);

    // No image counts as shown until the load has ended. If image 5 is shown, 7 starts to load and
    // 5 is asked for again, this makes 5 fade in anew; otherwise it would take the short way above
    // and stay at alpha 0.
    _shownImageId = -1;
    _fade.Kill();
    cell->SetAlpha(0);
    co_await fill(token);
    // During the wait the cell may have gone, or a newer call may have taken over, which then does
    // the fade itself.
    if (!cell || token.IsCancelled())
        co_return;
    _shownImageId = imageId;
    _fade = Fade(*cell, 1, FadeSeconds);
}

void CardMCellUnit::Created()
{
    // The badge depends on the player's items and cards, so it follows changes to both without the
    // cell being filled again.
    Keep(ServerObverver::UserItem::UpdateSubject.Subscribe([this](const auto&) { UpdateBadge(); }));
    Keep(ServerObverver::UserCard::UpdateSubject.Subscribe([this](const auto&) { UpdateBadge(); }));
}

void CardMCellUnit::UpdateContent(const Data& data)
{
    // Stored first, because `UpdateBadge` reads `_data` and not the argument.
    _data = data;
    const bool isHeld = data.cardHoldType == CardHoldType::HOLD;
    _holdBg->GetNode().SetActive(data.cardHoldType != CardHoldType::NONE);
    if (data.cardHoldType != CardHoldType::NONE)
    {
        _holdLabel->SetText(isHeld ? Message(Msg::COMMON_LABEL_HOLD) : Message(Msg::COMMON_LABEL_NOT_HOLD));
        _holdBg->SetColor(isHeld ? HoldColor : NotHoldColor);
    }
    _specialEffect->SetActive(data.isSpecialEffect);
    // A locked card shows its own lock through `isRemove` below, so the member lock gives way to
    // it.
    _memberLock->SetActive(data.lockMember && !data.lockCard);
    _button->SetCustomSE(data.customSE);
    UpdateBadge();

    const CardMUnit::CardMUnitParam param{.cardId = data.cardId,
                                          .imageId = data.imageId,
                                          .isShowExceed = data.isShowExceed,
                                          .isShowBottomLabel = data.isBottomLabelObj,
                                          .bottomText = data.bottomNum,
                                          .evolve = data.evolve,
                                          .isRemove = data.lockCard,
                                          .isComposition = data.isComposition};
    _fade.Show(_canvasGroup, data.imageId, [&](CancelToken token) { return _card->SetData(param, token); }).Forget();
}

void CardMCellUnit::UpdateBadge()
{
    const int id = _data.cardId;
    if (!_data.isShowBadge)
        _badge->SetActive(false);
    else if (BadgeUtil::IsNewCardThisDay(id))
        BadgeUtil::SetNewBadge(*_badge, true);
    else
        BadgeUtil::SetActionBadge(*_badge, BadgeUtil::CanBeRaised(id));
}

void CardMCellUnit::OnClickCard()
{
    // A locked card answers with `onUnLockCard`, and one with just its member locked ignores the
    // tap. A long tap works in both cases.
    if (_data.lockCard)
        Tell(_data.onUnLockCard, _data.cardId);
    else if (!_data.lockMember)
        Tell(_data.onClick, _data.cardId);
}

void CardMCellUnit::OnLongTab()
{
    Tell(_data.onLongTap, _data.cardId);
}

void CardSCellUnit::UpdateContent(const Data& data)
{
    _data = data;
    _button->SetEnable(data.enableClick);
    _selectMark->SetActive(false);
    if (data.selectMode)
    {
        const std::vector<int>& selected = GetContext().Data<ContextData>().selectedIds;
        const auto place = std::ranges::find(selected, data.index);
        _selectMark->SetActive(place != selected.end());
        // The number is the place in the order of selection, from 1: with {4, 9} selected, the
        // cell with index 9 shows 2. For a copy that is not selected the mark is hidden, number
        // and all.
        _selectNumber->SetText(place - selected.begin() + 1);
    }
    const auto fill = [&](CancelToken token) { return _card->SetData({data.cardId, data.imageId}, token); };
    _fade.Show(_canvasGroup, data.imageId, fill).Forget();
}

void CardSCellUnit::OnClickCard()
{
    // The whole data is copied, since the first callback may refill the cell and change `_data`
    // before the second one is called.
    const Data data = _data;
    Tell(data.onClickCardId, data.cardId);
    Tell(data.onClickIndex, data.index);
}

void CardSCellUnit::LongTapCard()
{
    Tell(_data.longTapCard, _data.cardId);
}
