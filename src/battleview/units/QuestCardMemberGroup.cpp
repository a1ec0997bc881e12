/*
 * Turns taps into skill choices and drags into a new attack order, and raises or lowers the cards
 * during a turn. Init drops empty views and connects the rest; from then on a tap goes through
 * OnClickMember to the skill panel, and a drag swaps neighbours one by one. A swap exchanges
 * attackOrder and basePosition together, so a card's place in the column keeps matching its turn.
 * It also marks both cards with isDirtyTransform, which ApplyAttackOrder later uses up to realign
 * effect units and drawing order. _members itself is not reordered; InAttackOrder sorts a copy.
 */
#include "battleview/units/QuestCardMemberGroup.h"

#include "battle/units/CardData.h"
#include "battleview/units/QuestMemberEffectUnitBase.h"
#include "battleview/units/SkillSelectPanel.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"

COMPONENT(QuestCardMemberGroup)

namespace
{
using enum QuestMemberViewPosition;

constexpr float swapSeconds = 0.5f;

// Asks the card's data, which may be ahead of the icons and the look on screen.
bool CanAct(const QuestMember& view)
{
    return !view.cardData().isDead() && !view.cardData().isFreeze();
}

void Lower(QuestMember& view)
{
    view.SetViewPosition(view.cardData().isDead() ? Down : Normal).Forget();
}
} // namespace

void QuestCardMemberGroup::Init()
{
    // Comes first, because empty views would otherwise widen the drag range computed from the
    // heights.
    std::erase_if(_members, [](const auto& member) { return !member->hasCard(); });
    const auto heights = _members | std::views::transform([](const auto& member) { return member->basePosition.y; });
    for (const Ptr<QuestCardMember>& member : _members)
    {
        member->group = this;
        // A card can be dragged as far as the outermost places: bases at 100, 0 and -100 give a
        // range from -100 to 100.
        member->dragMinY = std::ranges::min(heights);
        member->dragMaxY = std::ranges::max(heights);
        member->onClick.emplace_back([this, member](auto, int, CancelToken ct) { return OnClickMember(member, ct); });
        Keep(member->onBeginDrag.Subscribe([this, member](auto&) { OnBeginDragMember(*member); }));
        Keep(member->onDrag.Subscribe([this, member](auto&) { OnDragMember(*member); }));
        Keep(member->onEndDrag.Subscribe([this, member](auto&) { OnEndDragMember(*member); }));
    }
    _skillSelectPanel->GetNode().SetActive(true);
    _skillSelectPanel->Init();
    Keep(_skillSelectPanel->onDismiss.Subscribe([this] { ClearSelect(); }));
}

Task<> QuestCardMemberGroup::Show(bool visible, Pace pace, CancelToken ct)
{
    const Ptr<Node> node = &GetNode();
    // The node's active flag tells whether the column is shown, so a repeated call does nothing.
    if (node->IsActive() == visible)
        co_return;
    const float alpha = visible ? 1 : 0;
    // Active in both directions, since a fade out has to be seen too.
    node->SetActive(true);
    if (pace == Pace::Smooth)
        co_await Fade(*_canvasGroup, alpha, 0.2).Wait(ct);
    node->SetActive(visible);
    _canvasGroup->SetAlpha(alpha);
}

// ---- Choosing skills ----

Task<> QuestCardMemberGroup::SelectMember(int index, CancelToken ct)
{
    // An index outside the list throws. The checks of a tap apply here as well.
    return OnClickMember(_members.at(index), std::move(ct));
}

Task<> QuestCardMemberGroup::OnClickMember(Ptr<QuestCardMember> card, CancelToken ct)
{
    if (!_isEnabled)
        return {};
    // A dead or frozen card just plays its refusal; the panel and the other cards stay as they
    // are.
    if (!CanAct(*card))
        return card->PlayUnavailableAnimation(std::move(ct));

    std::vector<Task<>> moves;
    // Dead cards are passed over, so they stay down.
    for (const auto& member : _members)
        if (!member->cardData().isDead())
            moves.push_back(member == card ? ToggleSkillSelectPanel(card, ct)
                                           : member->SetViewPosition(Normal, false, ct));
    return WhenAll(std::move(moves));
}

Task<> QuestCardMemberGroup::ToggleSkillSelectPanel(Ptr<QuestCardMember> card, CancelToken ct)
{
    // Closes when the panel is open for this very card. If it is open for another one, it switches
    // over instead.
    const bool closes = _skillSelectPanel->isOpenFinal() && _skillSelectPanel->activeTargetId() == card->targetId();
    if (closes)
        _skillSelectPanel->Hide();
    else
        _skillSelectPanel->Show(card->cardData(), card->cardData().selectedSkillIndex, {},
                                [card](int index)
                                {
                                    // Stored first, because ShowSelectedSkill reads it.
                                    card->cardData().selectedSkillIndex = index;
                                    card->ShowSelectedSkill();
                                });
    YarboSoundManager::Instance().PlaySe(closes ? "se_close" : "se_ingame_skillopen");
    return card->SetViewPosition(closes ? Normal : Active, false, std::move(ct));
}

void QuestCardMemberGroup::ClearSelect()
{
    // Dead cards are included, as Lower sends them to Down and not to Normal.
    for (const auto& member : _members)
        Lower(*member);
}

void QuestCardMemberGroup::CloseSkillSelectPanel()
{
    _skillSelectPanel->Hide();
    ClearSelect();
}

// ---- The attack order ----

std::vector<QuestCardMember*> QuestCardMemberGroup::InAttackOrder() const
{
    std::vector<QuestCardMember*> sorted(_members.begin(), _members.end());
    // Stable, so cards with equal orders would keep the deck's order.
    std::ranges::stable_sort(sorted, {}, [](const QuestCardMember* member) { return member->cardData().attackOrder; });
    return sorted;
}

Task<> QuestCardMemberGroup::MoveAttackOrder(Ptr<QuestMember> member, int offset)
{
    const std::vector<QuestCardMember*> sorted = InAttackOrder();
    // A member that is not in the column gives the size of the list, and nothing is moved.
    const auto from = std::ranges::find(sorted, member->targetId(), &QuestMember::targetId) - sorted.begin();
    if (offset == 0 || from == std::ssize(sorted))
        return {};
    // Stops at the ends: among 5 cards, place 3 with offset 4 would be 7 and becomes 4.
    const auto to = std::clamp<std::ptrdiff_t>(from + offset, 0, std::ssize(sorted) - 1);

    std::vector<Task<>> moves;
    // Swaps step by step so that the cards in between keep their sequence. Moving A by 2 in A, B,
    // C swaps it with B and then with C, which gives B, C, A. The sorted list is a snapshot, so
    // sorted[from] remains the moved card.
    for (auto place = from; place != to;)
    {
        place += offset < 0 ? -1 : 1;
        moves.push_back(SwapAttackOrder(*sorted[from], *sorted[place]));
    }
    member->GetNode().ToFront();
    // One move after the swaps, instead of one for each step.
    moves.push_back(member->MoveTo(member->activePosition(), swapSeconds));
    return WhenAll(std::move(moves));
}

/// Only the other one is moved here.
Task<> QuestCardMemberGroup::SwapAttackOrder(QuestCardMember& dragged, QuestCardMember& other)
{
    // Writes to the cards' data, so the order itself changes and not just the picture.
    std::swap(dragged.cardData().attackOrder, other.cardData().attackOrder);
    std::swap(dragged.basePosition, other.basePosition);
    for (QuestCardMember* view : {&dragged, &other})
    {
        view->isDirtyTransform = true;
        view->ShowAttackOrder();
    }
    // Read after the swap, so this is the new place; a card that is down goes to the lowered form
    // of it.
    return other.MoveTo(other.viewPosition() == Down ? other.downPosition() : other.basePosition, swapSeconds);
}

void QuestCardMemberGroup::OnBeginDragMember(QuestCardMember& card)
{
    card.GetNode().ToFront();
    for (const auto& member : _members)
        if (member != &card)
            Lower(*member);
    if (!_skillSelectPanel->isOpenFinal())
        return;
    // The panel was open. For a card that cannot act it closes; for another card that can, it
    // switches to that one.
    if (!CanAct(card))
    {
        _skillSelectPanel->Hide();
        YarboSoundManager::Instance().PlaySe("se_close");
    }
    else if (_skillSelectPanel->activeTargetId() != card.targetId())
        ToggleSkillSelectPanel(&card, {}).Forget();
}

void QuestCardMemberGroup::OnDragMember(QuestCardMember& card)
{
    if (!_isEnabled)
        return;
    const float y = card.GetNode().Position().y;
    for (const auto& other : _members)
    {
        // -1 is the card just before the dragged one, 1 the one just after; others are not swapped
        // with.
        const int after = other->cardData().attackOrder - card.cardData().attackOrder;
        const float above = y - other->basePosition.y; // he may be on his way there, and the finger does not wait
        const float half = other->GetNode().Height() / 2;
        // The swap comes once the dragged card is within half a height of its neighbour's place.
        // With the previous card at 100 and a height of 80, that is above 60; with the next one at
        // -100, below -60. At most one swap is made per event.
        if ((after == -1 && above > -half) || (after == 1 && above < half))
            return SwapAttackOrder(card, *other).Forget();
    }
}

void QuestCardMemberGroup::OnEndDragMember(QuestCardMember& card)
{
    // While the panel is open, a living card stays raised after the drag.
    if (card.cardData().isDead() || !_skillSelectPanel->isOpenFinal())
        Lower(card);
}

void QuestCardMemberGroup::ApplyAttackOrder()
{
    bool hasMoved = false;
    for (const auto& member : _members)
    {
        // Reads and clears the mark in one step, so a swap is applied once.
        if (!std::exchange(member->isDirtyTransform, false))
            continue;
        member->effectUnit().UpdateTransform();
        hasMoved = true;
    }
    if (!hasMoved)
        return;
    // Bringing them forward in turn leaves the last to act on top, with each effect unit handled
    // right after its card.
    for (QuestCardMember* member : InAttackOrder())
    {
        member->GetNode().ToFront();
        member->effectUnit().GetNode().ToFront();
    }
}

// ---- A turn ----

Task<> QuestCardMemberGroup::ResetState()
{
    std::vector<Task<>> moves;
    for (const auto& member : _members)
    {
        if (!CanAct(*member))
            continue;
        // Resets the look alone; selectedSkillIndex is not touched here.
        member->SetStateDirect(QuestMemberViewState::Attack);
        moves.push_back(member->SetViewPosition(Normal, true));
    }
    return WhenAll(std::move(moves));
}

Task<> QuestCardMemberGroup::StartAttack(int targetId)
{
    std::vector<Task<>> moves;
    // If no card has the target's id, the living cards all go to Normal.
    for (const auto& member : _members)
        if (!member->cardData().isDead())
            moves.push_back(member->SetViewPosition(member->targetId() == targetId ? Active : Normal));
    return WhenAll(std::move(moves));
}

Task<> QuestCardMemberGroup::FinishAttack(int targetId, CancelToken ct)
{
    const auto found = std::ranges::find(_members, targetId, [](const auto& member) { return member->targetId(); });
    // An id that belongs to no card here is ignored.
    if (found == _members.end())
        co_return;
    const Ptr<QuestCardMember> card = *found;
    card->RequestSetSp(card->cardData().sp(), Pace::AtOnce);
    // Awaited before the position is read, as the sync may change it.
    co_await card->SyncChanges(ct);
    if (card->viewPosition() != Down) // a counter-attack may have felled it
        co_await card->SetViewPosition(Normal, false, ct);
}
