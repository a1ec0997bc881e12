#pragma once

#include "battleview/units/QuestMemberBase.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Touch.h"

class AnimationController;
class CardData;
class QuestCardEffectUnit;
class QuestCardStatusUnit;
class QuestMember;

enum class QuestMemberViewPosition
{
    Normal = 0,
    Active = 1, // selected, dragged or acting
    Down = 2,
};

/// What a member of the deck knows of the column that he stands in.
class IQuestMemberGroup
{
public:
    /// Whether it takes taps and drags now.
    virtual bool isEnabled() const = 0;
    /// By so many places; below 0 is earlier.
    virtual Task<> MoveAttackOrder(Ptr<QuestMember> member, int offset) = 0;

protected:
    ~IQuestMemberGroup() = default;
};

/// A card of the deck, in the battle's column or in the menu: its three places, its tap and its drag.
class QuestMember : public QuestMemberBase, public ClickHandler, public DragHandler
{
public:
    /// All are called; a click lasts as long as the last one.
    std::vector<std::function<Task<>(Ptr<QuestMember> member, int memberIndex, CancelToken ct)>> onClick;
    Event<QuestMember&> onBeginDrag;
    Event<QuestMember&> onDrag;
    Event<QuestMember&> onEndDrag;
    Event<bool> onSelectIconActive;

    // The group's to set.
    IQuestMemberGroup* group = nullptr;
    Vec2 basePosition;
    float dragMinY = 0;
    float dragMaxY = 0;

    /// Also makes `index` the card's place in the attack order.
    virtual Task<> Init(CardData* card, int index);
    /// A deck may have fewer cards than the layout has views.
    bool hasCard() const { return _cardData != nullptr; }
    CardData& cardData() const { return *_cardData; }
    int memberIndex() const { return _memberIndex; }

    QuestMemberEffectUnitBase& effectUnit() const override;
    const InGameBasicStatsBase& stats() const override;
    IMemberStatusUnit& statusUnit() const override;
    QuestCardEffectUnit& cardEffectUnit() const { return *_effectUnit; }
    QuestCardStatusUnit& cardStatusUnit() const { return *_statusUnit; }

    QuestMemberViewPosition viewPosition() const { return _viewPosition; }
    bool isSelected() const { return _viewPosition == QuestMemberViewPosition::Active; }
    Vec2 offsetActive() const { return _offsetActive; }
    Vec2 offsetDown() const { return _offsetDown; }
    Vec2 activePosition() const { return basePosition + _offsetActive; }
    Vec2 downPosition() const { return basePosition + _offsetDown; }
    virtual bool isSelectEnabled() const { return group && group->isEnabled(); }
    virtual bool isDragEnabled() const { return group && group->isEnabled(); }

    /// Without `force`, nothing happens when that is its place already.
    Task<> SetViewPosition(QuestMemberViewPosition position, bool force = false, CancelToken ct = {});
    void SetViewPositionWithoutAnimation(QuestMemberViewPosition position);
    /// In real time. It ends the move before it.
    Task<> MoveTo(Vec2 moveTo, float duration, CancelToken ct = {});

    Task<> OnClick(CancelToken ct = {});
    /// It shakes.
    Task<> PlayUnavailableAnimation(CancelToken ct = {});

    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    FIELDS(QuestMemberBase, _statusUnit, _effectUnit, _offsetActive, _offsetDown, _animationController)

protected:
    std::string_view overlayEffectBasePath() const override
    {
        return "misc/prefabs/page/quest_ingame/ui/animation/effect/card/{0}_prefab";
    }
    /// He sets out for another place.
    virtual void OnViewPositionChanged() {}

private:
    Vec2 PlaceOf(QuestMemberViewPosition position) const;
    void Arrive();
    void BringEffectUnit();

    Ptr<QuestCardStatusUnit> _statusUnit;
    OptionalPtr<QuestCardEffectUnit> _effectUnit; // none in the menu
    Vec2 _offsetActive{20, 0};
    Vec2 _offsetDown{-10, 0};
    Ptr<AnimationController> _animationController; // its animator has the state "Damage"

    CardData* _cardData = nullptr;
    int _memberIndex = 0;
    QuestMemberViewPosition _viewPosition = QuestMemberViewPosition::Normal;
    Tween _moveAnimation;
    int _placements = 0; // counts up, so that an earlier one can tell that it is not wanted any more
    Vec2 _dragOffset;
    std::optional<int> _draggingFinger;
};
