/*
 * Drives an enemy's view by passing each request on to the units for his movie, heart, plate and
 * effects. Init comes first, since it stores the data and the movie size from which the movie
 * paths are built. Movies are of two kinds: a default one, whose path is remembered so that it is
 * not requested twice, and one-shot reactions to critical hits and misses. Hits run the heart and
 * an overlay side by side, and a smooth death also changes the default movie.
 */
#include "battleview/units/QuestEnemy.h"

#include "battle/units/EnemyData.h"
#include "battleview/units/MemberMovieUnit.h"
#include "battleview/units/QuestEnemyHeartUnit.h"
#include "battleview/units/QuestEnemyStatusUnit.h"
#include "battleview/units/QuestMemberEffectUnitBase.h"
#include "controls/movie/MovieUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/BattleIngamemember.h"

COMPONENT(QuestEnemy)
COMPONENT(QuestEnemyGroup)

Task<> QuestEnemy::Init(EnemyData* enemyData, int memberIndex, std::string movieSize, CancelToken ct)
{
    // This and the movie size must be set before GetDefaultMoviePath below, which reads both.
    _enemyData = enemyData;
    _movieSize = std::move(movieSize);
    // This goes beyond the view: the index is written into the battle data as his place in the
    // attack order.
    enemyData->attackOrder = memberIndex;
    _currentDefaultMovie = GetDefaultMoviePath(enemyData->dtoBattleEnemy().costume);
    _effectUnit->UpdateTransform();
    _heartUnit->Init();
    _statusUnit->SetMember(enemyData->memberId());
    co_await _statusUnit->Init(enemyData, ct);
    co_await NextFrame(ct);
    // Played directly, because RequestDefaultMovie would find this path already in
    // _currentDefaultMovie and do nothing.
    co_await _uiMovieBufferUnit->PlayDefaultMovieImmediate(_currentDefaultMovie, ct);
}

Task<> QuestEnemy::Destroy()
{
    // Fetched before the wait, so that ending the node afterwards needs no member of this
    // component.
    const Ptr<Node> node = &GetNode();
    co_await _uiMovieBufferUnit->Destroy();
    node->Destroy();
}

bool QuestEnemy::isDead() const
{
    return _enemyData->isDead();
}

QuestMemberEffectUnitBase& QuestEnemy::effectUnit() const
{
    return *_effectUnit;
}

const InGameBasicStatsBase& QuestEnemy::stats() const
{
    return *_enemyData;
}

IMemberStatusUnit& QuestEnemy::statusUnit() const
{
    return *_statusUnit;
}

Task<> QuestEnemy::Show(bool visible, Pace pace, CancelToken ct)
{
    // A call for the state already asked for returns at once, without waiting for a fade that may
    // still run. As _isShown starts as true, a first Show(true) does nothing.
    if (std::exchange(_isShown, visible) == visible)
        co_return;
    const Ptr<CanvasGroup> groups[]{_uiMovieCanvasGroup, &_heartUnit->canvasGroup(), &_effectUnit->canvasGroup()};
    const float alpha = visible ? 1 : 0;
    std::vector<Task<>> fades;
    for (const auto& group : groups)
    {
        // To fade in, the nodes must be active beforehand; to fade out, they stay active until the
        // last loop.
        if (visible)
            group->GetNode().SetActive(true);
        if (pace == Pace::Smooth)
            fades.push_back(Fade(*group, alpha, 0.2).Wait(ct));
    }
    if (visible)
        _uiMovieBufferUnit->Resume();
    // With any other pace than Smooth the list is empty, and the loop below alone sets the final
    // state.
    co_await WhenAll(std::move(fades));
    for (const auto& group : groups)
    {
        group->GetNode().SetActive(visible);
        group->SetAlpha(alpha);
    }
}

Task<> QuestEnemy::SyncChanges(CancelToken ct)
{
    co_await QuestMemberBase::SyncChanges(std::move(ct));
    // He may have been destroyed during the wait; this throws before the heart is touched.
    DestroyToken().ThrowIfCancelled();
    if (isDead())
        SetTarget(false);
}

void QuestEnemy::SetTarget(bool enable)
{
    _heartUnit->SetTarget(enable);
}

// ---- Movies ----

std::string QuestEnemy::GetDefaultMoviePath(std::string_view costume) const
{
    return MovieUtil::MemberMovieName(_enemyData->memberId(), costume, _movieSize);
}

void QuestEnemy::RequestDefaultMovie(std::string_view costume)
{
    const std::string path = GetDefaultMoviePath(costume);
    // The exchange stores the new path and yields the old one, so only a real change reaches the
    // movie unit.
    if (std::exchange(_currentDefaultMovie, path) != path)
        _uiMovieBufferUnit->RequestPlayDefaultMovie(path, false);
}

// Reads the id and the costume afresh, so that name and movie both follow the data. The task is
// done on return and does not wait for the new movie.
Task<> QuestEnemy::ChangeDefaultMovie(CancelToken)
{
    _statusUnit->SetMember(_enemyData->memberId());
    RequestDefaultMovie(_enemyData->dtoBattleEnemy().costume);
    return {};
}

void QuestEnemy::ChangeClearMovie()
{
    // As a default movie and not a one-shot, it is remembered in _currentDefaultMovie, so a later
    // ChangeDefaultMovie sees the difference and can replace it.
    RequestDefaultMovie(_enemyData->dtoBattleMember().winCostume);
}

void QuestEnemy::PlayMissMovie()
{
    PlayReactionMovie(_enemyData->dtoBattleMember().missCostume, _enemyData->dtoBattleMember().missVoice);
}

void QuestEnemy::PlayCriticalMovie()
{
    PlayReactionMovie(_enemyData->dtoBattleMember().criticalCostume, _enemyData->dtoBattleMember().criticalVoice);
}

void QuestEnemy::PlayCriticalAndHighlyEffectivenessMovie()
{
    PlayReactionMovie(_enemyData->dtoBattleMember().weakCriticalCostume,
                      _enemyData->dtoBattleMember().weakCriticalVoice);
}

// Leaves _currentDefaultMovie alone, since a reaction does not change what he returns to. The
// callback holds its own copy of the voice id, and an id of 0 or less plays nothing.
void QuestEnemy::PlayReactionMovie(std::string_view costume, int voice)
{
    _uiMovieBufferUnit->RequestPlayOneShotMovie(GetDefaultMoviePath(costume),
                                                [voice]
                                                {
                                                    if (voice > 0)
                                                        YarboSoundManager::Instance().PlayVoice(std::to_string(voice));
                                                });
}

// ---- What he does, and what is done to him ----

Task<> QuestEnemy::PlayAttack(CancelToken ct)
{
    // Two loops back and forth are one swing up to 1.08 and one back, so the figure ends at the
    // size it began with.
    return Tween::Scale(*_figure, 1.08f, 0.16).SetEase(Ease::OutCubic).SetLoops(2, Loop::BackAndForth).Wait(ct);
}

Task<> QuestEnemy::PlayMemberDamageEffect(Hit hit, CancelToken ct)
{
    const SkillResult& result = *hit.result;
    // The narrower case must be tested first, or the plain critical would take it too. A hit that
    // is highly effective but not critical gets no movie.
    if (result.isCritical && result.effectiveness == DamageEffectiveness::High)
        PlayCriticalAndHighlyEffectivenessMovie();
    else if (result.isCritical)
        PlayCriticalMovie();

    // Ends a shake that still runs, so that the next one starts from rest; otherwise quick hits
    // could leave the figure off its place.
    _shake.Complete();
    // Nobody waits for the shake: the returned task covers only the heart and the overlay.
    _shake = Tween::Punch(*_figure, {result.isCritical ? 22.f : 10.f, 0}, 0.35, 14).SetDelay(0.1);
    return PlayMemberNonDamageEffect(std::move(hit), std::move(ct));
}

Task<> QuestEnemy::PlayMemberNonDamageEffect(Hit hit, CancelToken ct)
{
    // The heart comes first because the next line moves `hit` away, and its effect id must be read
    // before that.
    const Task<> heart = _heartUnit->PlayHeartAnimation(hit.visualEffectId, ct);
    return WhenAll(heart, PlayOverlayEffect(std::move(hit), ct));
}

Task<> QuestEnemy::PlayMemberMissEffect(Result result, CancelToken ct)
{
    // Muting concerns the sound effects only; the miss movie and its voice are requested either
    // way.
    if (!result->muteSe)
        YarboSoundManager::Instance().PlaySe("se_ingame_miss");
    PlayMissMovie();
    return _effectUnit->PlayDamageMissEffect(result->muteSe, std::move(ct));
}

Task<> QuestEnemy::SetDead(bool isDead, Pace pace, CancelToken ct)
{
    // With AtOnce, or when he comes back to life, only the heart changes. Repeated calls for one
    // death request the movie once, as RequestDefaultMovie ignores a path already in force.
    if (isDead && pace == Pace::Smooth)
    {
        _statusUnit->ClearStatusEffects();
        ChangeClearMovie();
    }
    return _heartUnit->SetDead(isDead, pace, std::move(ct));
}
