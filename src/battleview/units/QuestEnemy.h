#pragma once

#include "battleview/units/QuestMemberBase.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Touch.h"

class EnemyData;
class MemberMovieUnit;
class QuestEnemyEffectUnit;
class QuestEnemyHeartUnit;
class QuestEnemyStatusUnit;
namespace engine
{
class CanvasGroup;
}

/// An enemy: his movie with its reactions, his heart, and the plate with his HP.
class QuestEnemy final : public QuestMemberBase, public ClickHandler
{
public:
    /// The player wants him as the target, or no longer.
    Event<QuestEnemy&> onClick;

    /// Ends when his movie shows. `movieSize` is the folder of his movies, "s" or "l".
    Task<> Init(EnemyData* enemyData, int memberIndex, std::string movieSize, CancelToken ct = {});
    /// Closes his movies, and ends his node.
    Task<> Destroy();
    /// His plate stays.
    Task<> Show(bool visible, Pace pace, CancelToken ct = {});

    const EnemyData& enemyData() const { return *_enemyData; }
    bool isDead() const;
    QuestMemberEffectUnitBase& effectUnit() const override;
    const InGameBasicStatsBase& stats() const override;
    Node& homingTarget() const override { return *_homingTarget; }
    IMemberStatusUnit& statusUnit() const override;

    /// One who has fallen loses his target mark afterwards.
    Task<> SyncChanges(CancelToken ct = {}) override;
    void SetTarget(bool enable) override;
    /// Takes the looks of the phase in force.
    Task<> ChangeDefaultMovie(CancelToken ct = {});
    /// He leans forward, so that one sees who acts.
    Task<> PlayAttack(CancelToken ct = {});

    void OnPointerClick(const PointerEvent&) override { onClick.Publish(*this); }

    FIELDS(QuestMemberBase, _statusUnit, _heartUnit, _effectUnit, _uiMovieBufferUnit, _uiMovieCanvasGroup,
           _homingTarget, _figure)

private:
    std::string_view overlayEffectBasePath() const override
    {
        return "misc/prefabs/page/quest_ingame/ui/animation/effect/enemy/{0}_prefab";
    }
    Task<> SetState(QuestMemberViewState, CancelToken) override { return {}; }
    Task<> SetDead(bool isDead, Pace pace, CancelToken ct) override;
    Task<> PlayMemberDamageEffect(Hit hit, CancelToken ct) override;
    Task<> PlayMemberNonDamageEffect(Hit hit, CancelToken ct) override;
    Task<> PlayMemberMissEffect(Result result, CancelToken ct) override;
    Task<> PlayPassiveSkillEffect(bool, CancelToken) override { return {}; }

    std::string GetDefaultMoviePath(std::string_view costume) const;
    void RequestDefaultMovie(std::string_view costume);
    void ChangeClearMovie();
    void PlayMissMovie();
    void PlayCriticalMovie();
    void PlayCriticalAndHighlyEffectivenessMovie();
    void PlayReactionMovie(std::string_view costume, int voice);

    Ptr<QuestEnemyStatusUnit> _statusUnit;
    Ptr<QuestEnemyHeartUnit> _heartUnit;
    Ptr<QuestEnemyEffectUnit> _effectUnit;
    Ptr<MemberMovieUnit> _uiMovieBufferUnit;
    Ptr<CanvasGroup> _uiMovieCanvasGroup;
    Ptr<Node> _homingTarget;
    Ptr<Node> _figure; // what leans and shakes

    EnemyData* _enemyData = nullptr;
    std::string _movieSize;
    std::string _currentDefaultMovie;
    Tween _shake;
    bool _isShown = true;
};

/// The root of the layout for one number of enemies.
class QuestEnemyGroup final : public Component
{
public:
    const std::vector<Ptr<QuestEnemy>>& enemies() const { return _questEnemies; }

    FIELDS(Component, _questEnemies)

private:
    std::vector<Ptr<QuestEnemy>> _questEnemies;
};
