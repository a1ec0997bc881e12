/*
 * Gives the menu its own cards, which copy their values from the rules and their place and
 * condition icons from the card's view in the battle. The group fits its entries to the deck in
 * Init, then passes each selection to its members, so that one rises as the others sink.
 */
#include "battleview/menu/QuestMenuMember.h"

#include "battle/units/CardData.h"
#include "battleview/units/QuestCardStatusUnit.h"
#include "card/detail/CardDetailPopup.h"
#include "controls/button/BaseButton.h"
#include "engine/view/ui/CanvasGroup.h"

COMPONENT(QuestMenuMember)
COMPONENT(QuestMenuMemberGroup)

Task<> QuestMenuMember::Init(CardData* card, int index)
{
    _selectCanvasGroup->SetAlpha(0);
    Keep(_memberButton->onClick.Subscribe([this] { OnClick(DestroyToken()).Forget(); }));
    Keep(_memberButton->onLongTap.Subscribe([this] { OnLongTap(); }));
    return QuestMember::Init(card, index);
}

Task<> QuestMenuMember::ResetDisplay(const QuestMember& battleView)
{
    const CardData& card = cardData();
    QuestCardStatusUnit& status = cardStatusUnit();
    UpdatePosition(battleView);
    status.SetMaxHp(card.maxHp);
    return WhenAll(SetSelect(false, Pace::AtOnce), status.SetAttribute(card.attribute(), Pace::AtOnce, true),
                   status.SetHp(card.hp(), Pace::AtOnce), status.SetSp(card.sp(), Pace::AtOnce),
                   SetDead(card.isDead(), Pace::AtOnce, {}), status.UpdateConditions(battleView.cardStatusUnit()));
}

/// By the place where that view rests, as it may still be on its way there.
void QuestMenuMember::UpdatePosition(const QuestMember& battleView)
{
    const Node& view = battleView.GetNode();
    GetNode().SetWorldPosition(view.WorldPosition());
    // Undoes the view's present offset from its rest: if this node lands at 20 and the view is at
    // 20 but rests at 0, the result is 20 + 0 - 20 = 0. Both parents need the same scale.
    basePosition = GetNode().Position() + battleView.basePosition - view.Position();
}

Task<> QuestMenuMember::SetSelect(bool selected, Pace pace)
{
    using enum QuestMemberViewPosition;
    // A fallen card stays down even when selected, and then gets no select mark either.
    const QuestMemberViewPosition place = cardData().isDead() ? Down : selected ? Active : Normal;
    _selectCanvasGroup->SetAlpha(place == Active);
    if (pace == Pace::Smooth)
        return SetViewPosition(place, true, DestroyToken());
    SetViewPositionWithoutAnimation(place);
    return {};
}

// The menu shows the change at once, whatever the pace asked for.
Task<> QuestMenuMember::SetDead(bool isDead, Pace, CancelToken)
{
    cardStatusUnit().SetIsDead(isDead);
    return {};
}

void QuestMenuMember::OnLongTap() const
{
    const CardData& card = cardData();
    const bool isLent = card.isSupporter();
    CardDetailPopup::ShowCardDetailPopup(card.id(), isLent ? DisplayStatusType::OTHER : DisplayStatusType::USER_INGAME,
                                         {}, card.supportersModel, isLent ? 0 : eventId)
        .Forget();
}

Task<> QuestMenuMemberGroup::Init(const std::vector<std::unique_ptr<CardData>>& cards, int eventId)
{
    // Five entries for three cards leave three; the two at the end are hidden and dropped for
    // good. With too few entries, at() below throws.
    for (; _members.size() > cards.size(); _members.pop_back())
        _members.back()->GetNode().SetActive(false);

    std::vector<Task<>> inits;
    for (int i = 0; i < std::ssize(cards); i++)
    {
        QuestMenuMember& member = *_members.at(i);
        // Both are set before Init, so that it finds them in place.
        member.group = this;
        member.eventId = eventId;
        inits.push_back(member.Init(cards[i].get(), i));
    }
    return WhenAll(std::move(inits));
}

Task<> QuestMenuMemberGroup::Select(int memberIndex, Pace pace)
{
    std::vector<Task<>> moves;
    for (const auto& member : _members)
        moves.push_back(member->SetSelect(member->memberIndex() == memberIndex, pace));
    return WhenAll(std::move(moves));
}
