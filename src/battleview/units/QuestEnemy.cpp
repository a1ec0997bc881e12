#include "battleview/units/QuestEnemy.h"

#include "battle/units/EnemyData.h"
#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/text/BaseText.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/CanvasGroup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/Member.h"

COMPONENT(QuestEnemy)

Task<> QuestEnemy::Init(const EnemyData& enemy, int index, int count, Node& plates)
{
    _enemy = &enemy;
    const float width = std::min(400.f, plates.Width() / static_cast<float>(count));
    const float x = width * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
    GetNode().SetWidth(width);
    GetNode().SetX(x);
    _figure->GetNode().SetScale(count == 1 ? 1.f : count == 2 ? 0.9f : 0.8f);
    _plate->SetParent(plates);
    _plate->SetWidth(width - 12);
    _plate->SetX(x);
    for (const EnemyStopper& stopper : enemy.stoppers())
    {
        if (stopper.stopHpValue > 0)
            _stopperMark->Copy().SetAnchors({stopper.stopHpPercentage, 0.5f}, {stopper.stopHpPercentage, 0.5f});
    }
    return WhenAll(QuestMemberBase::Init(enemy), ChangeDefaultMovie());
}

Task<> QuestEnemy::ChangeDefaultMovie()
{
    _nameText->SetText(Master<MemberMasterAccessor>().Require(_enemy->memberId()).name);
    const std::string movie = MovieUtil::MemberMovieName(_enemy->memberId(), _enemy->dtoBattleEnemy().costume, "s");
    const Task<> attribute = LoadAttribute();
    co_await _movie->GetUiMovieComponent().PlayLoop(movie, DestroyToken());
    co_await attribute;
}

Task<> QuestEnemy::PlayAttack()
{
    return Tween::Scale(GetNode(), 1.07f, 0.18).SetEase(Ease::OutCubic).SetLoops(2, Loop::BackAndForth).Wait();
}

void QuestEnemy::SetDead(bool isDead)
{
    if (isDead)
        SetTarget(false);
    Tween::KillAll(*_figure);
    Tween::To(*_figure, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, isDead ? 0.f : 1.f, 0.6).SetDelay(0.3);
}

int QuestEnemy::LeastHp() const
{
    return _enemy->activeStopper().stopHpValue;
}
