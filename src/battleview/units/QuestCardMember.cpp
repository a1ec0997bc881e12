#include "battleview/units/QuestCardMember.h"

#include "api/userdata/UserCard.h"
#include "battle/units/CardData.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Image.h"

COMPONENT(QuestCardMember)

namespace
{
constexpr float pitch = 136;
constexpr float stride = 36;
} // namespace

Task<> QuestCardMember::Init(CardData& card)
{
    _card = &card;
    _firstPlace = GetNode().Position();
    GetNode().SetPosition(_firstPlace - Vec2{320, pitch * static_cast<float>(card.attackOrder)}); // off the screen
    return WhenAll(QuestMemberBase::Init(card),
                   SpriteLoader::card.LoadCardImage(card.userCard->imageId, CardSizeType::M, _picture));
}

void QuestCardMember::Sync()
{
    QuestMemberBase::Sync();
    SetSp(_card->sp());
}

void QuestCardMember::SetSp(int sp)
{
    _sp = sp;
    _spText->SetText(sp);
    _spText->SetFontColor(sp >= _card->GetMinSkillSp() ? Color::FromRgb(0xFFE7A8) : Color());
}

void QuestCardMember::SetDead(bool isDead)
{
    _down->SetActive(isDead);
    _picture->SetSaturation(isDead ? 0 : 1);
    if (isDead)
        _skillTag->SetActive(false);
}

void QuestCardMember::SetInteractable(bool interactable)
{
    _isInteractable = interactable;
    if (std::exchange(_draggingFinger, {}))
        MoveToPlace().Forget();
}

void QuestCardMember::ShowSelectedSkill()
{
    const bool hasSkill = _card->isSkillSelected() && !_card->isNormalAttackSelected();
    _skillTag->SetActive(hasSkill);
    if (hasSkill)
        _skillName->SetText(_card->activeSkills()[_card->selectedSkillIndex]->name);
}

Task<> QuestCardMember::MoveTo(float x)
{
    Tween::KillAll(GetNode());
    const Vec2 place = _firstPlace + Vec2{x, -pitch * static_cast<float>(_card->attackOrder)};
    return Tween::Position(GetNode(), place, 0.2).SetEase(Ease::OutCubic).Wait();
}

Task<> QuestCardMember::MoveToPlace()
{
    _orderText->SetText(_card->attackOrder + 1);
    return MoveTo(0);
}

Task<> QuestCardMember::StepForward()
{
    SetSelected(true);
    return MoveTo(stride);
}

Task<> QuestCardMember::StepBack()
{
    SetSelected(false);
    _skillTag->SetActive(false);
    return MoveTo(0);
}

void QuestCardMember::OnPointerClick(const PointerEvent& event)
{
    if (_isInteractable && !event.isDrag)
        onClick();
}

void QuestCardMember::OnBeginDrag(const PointerEvent& event)
{
    if (!_isInteractable || _draggingFinger)
        return;
    _draggingFinger = event.id;
    Tween::KillAll(GetNode());
    GetNode().ToFront();
}

void QuestCardMember::OnDrag(const PointerEvent& event)
{
    if (_draggingFinger == event.id)
        GetNode().SetWorldPosition({GetNode().WorldPosition().x, event.position.y});
}

void QuestCardMember::OnEndDrag(const PointerEvent& event)
{
    if (_draggingFinger != event.id)
        return;
    _draggingFinger.reset();
    onDrop(static_cast<int>(std::lround((_firstPlace.y - GetNode().Position().y) / pitch)));
}
