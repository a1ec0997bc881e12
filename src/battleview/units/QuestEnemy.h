#pragma once

#include "battleview/units/QuestMemberBase.h"
#include "engine/view/ui/Touch.h"

class EnemyData;
class UiMovieComponentProvider;
namespace engine
{
class CanvasGroup;
}

/// An enemy: his figure, and a plate with his HP and the marks at which his phases end.
class QuestEnemy final : public QuestMemberBase, public ClickHandler
{
public:
    std::function<void()> onClick;

    /// As one of `count`. His plate moves to `plates`, so that no neighbour's figure covers it.
    Task<> Init(const EnemyData& enemy, int index, int count, Node& plates);
    const EnemyData& enemy() const { return *_enemy; }

    void SetTarget(bool isTarget) { _targetMark->SetActive(isTarget); }
    /// Takes the looks of the phase in force.
    Task<> ChangeDefaultMovie();
    Task<> PlayAttack();

    void OnPointerClick(const PointerEvent&) override { onClick(); }

    FIELDS(QuestMemberBase, _movie, _figure, _plate, _nameText, _stopperMark, _targetMark)

private:
    void SetDead(bool isDead) override;
    int LeastHp() const override;

    Ptr<UiMovieComponentProvider> _movie;
    Ptr<CanvasGroup> _figure;
    Ptr<Node> _plate;
    Ptr<BaseText> _nameText;
    Ptr<Node> _stopperMark;
    Ptr<Node> _targetMark;

    const EnemyData* _enemy = nullptr;
};
