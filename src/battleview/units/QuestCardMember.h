#pragma once

#include "battleview/units/QuestMemberBase.h"
#include "engine/view/ui/Touch.h"

class CardData;

/// A card in the column at the left. Its place in the column is its turn to act.
class QuestCardMember final : public QuestMemberBase, public ClickHandler, public DragHandler
{
public:
    std::function<void()> onClick;
    /// It was let go over that place, which may lie outside the column.
    std::function<void(int attackOrder)> onDrop;

    Task<> Init(CardData& card);
    CardData& card() const { return *_card; }

    void Sync() override;
    void SetInteractable(bool interactable);
    /// The frame of the card that acts, or whose skills are open.
    void SetSelected(bool isSelected) { _selectFrame->SetActive(isSelected); }
    void ShowSelectedSkill();
    Task<> MoveToPlace();
    Task<> StepForward();
    Task<> StepBack();

    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    FIELDS(QuestMemberBase, _picture, _orderText, _spText, _selectFrame, _skillTag, _skillName, _down)

private:
    void AddSp(int change) override { SetSp(std::clamp(_sp + change, 0, InGameBasicStatsBase::maxSp)); }
    void SetSp(int sp);
    void SetDead(bool isDead) override;
    Task<> MoveTo(float x);

    Ptr<Image> _picture;
    Ptr<BaseText> _orderText;
    Ptr<BaseText> _spText;
    Ptr<Node> _selectFrame;
    Ptr<Node> _skillTag;
    Ptr<BaseText> _skillName;
    Ptr<Node> _down;

    CardData* _card = nullptr;
    Vec2 _firstPlace;
    int _sp = 0;
    bool _isInteractable = false;
    std::optional<int> _draggingFinger;
};
