// Shows on the units of an open battle what its rules would bring about only by chance. The rules learn nothing of it.

#include "battle/units/StatusEffectBase.h"
#include "battleview/units/MemberMovieUnit.h"
#include "battleview/units/QuestCardMemberGroup.h"
#include "battleview/units/QuestEnemy.h"
#include "controls/movie/MovieUtil.h"
#include "tests/journeys/run/Verb.h"

namespace
{

/// 1 to 5 are the cards, and the enemies follow.
QuestMemberBase& Unit(const Step& step)
{
    const auto& cards = Tree::FindFirst<QuestCardMemberGroup>()->members();
    const auto index = static_cast<std::size_t>(step.Number(0)) - 1;
    if (index < cards.size())
        return *cards[index];
    return *Tree::FindFirst<QuestEnemyGroup>()->enemies().at(index - cards.size());
}

/// unit-hit UNIT EFFECT HP [EFFECTIVENESS] [CRITICAL]; it does not wait for the end.
void Hit(Player&, const Step& step)
{
    QuestMemberBase& unit = Unit(step);
    const auto number = [&](std::size_t at) { return at < step.things.size() ? int(step.Number(at)) : 0; };
    const auto result = std::make_shared<SkillResult>();
    result->hpChanges = number(2);
    result->effectiveness = DamageEffectiveness(number(3));
    result->isCritical = number(4) != 0;

    const Task<int> load = unit.LoadOverlayEffect(number(1));
    Require(Player::StepUntil([&] { return load.IsDone(); }, 5), "the overlay does not come");
    const int overlayId = load.operator co_await().await_resume();
    Require(overlayId != 0, "there is no such overlay");
    if (result->hpChanges < 0)
        unit.RequestMemberDamageEffect(number(1), result, overlayId);
    else
        unit.RequestMemberNonDamageEffect(number(1), result, overlayId, {.useEffectSe = true});
    unit.SyncChanges().Forget();
}

/// unit-statuses UNIT CONDITION...; one below 0 is taken off.
void Statuses(Player&, const Step& step)
{
    QuestMemberBase& unit = Unit(step);
    for (std::size_t at = 1; at < step.things.size(); at++)
    {
        const auto effect = std::make_shared<StatusEffectBase>();
        effect->condition = StatusCondition(std::abs(int(step.Number(at))));
        if (step.Number(at) < 0)
        {
            unit.RequestRemoveStatusEffect({effect});
            continue;
        }
        if (effect->condition == StatusCondition::Freeze)
            unit.RequestSetState(QuestMemberViewState::Freeze);
        unit.RequestAddStatusEffect({effect});
    }
    const Task<> drain = unit.SyncChanges();
    Require(Player::StepUntil([&] { return drain.IsDone(); }, 10), "the icons do not come to rest");
}

/// unit-down UNIT
void Down(Player&, const Step& step)
{
    QuestMemberBase& unit = Unit(step);
    unit.RequestSetHp(0);
    unit.RequestSetDead(true, Pace::Smooth);
    unit.SyncChanges().Forget();
}

/// unit-movies UNIT: of reactions that come together the last plays, and hands back to the loop. One that is missing
/// hides him, and holds nothing up.
void Movies(Player&, const Step& step)
{
    QuestMemberBase& enemy = Unit(step);
    auto& movies = *enemy.GetNode().GetInChildren<MemberMovieUnit>();
    const auto path = [](const char* costume) { return MovieUtil::MemberMovieName(101, costume, "s"); };
    const auto shows = [&](const char* costume)
    {
        return Player::StepUntil([&] { return movies.currentMoviePath() == path(costume) && !movies.isPreparing(); },
                                 8);
    };

    const auto played = std::make_shared<std::string>();
    movies.RequestPlayDefaultMovie(path("serious"), false);
    for (const char* costume : {"tease", "wink", "laugh"})
        movies.RequestPlayOneShotMovie(path(costume), [=] { *played += costume; });
    Require(shows("laugh") && *played == "laugh", "the last reaction should play, and no other");
    Require(shows("serious"), "the newest loop should follow");

    const Task<> missing = movies.PlayDefaultMovieImmediate("raw/movie/none_mp4");
    Require(Player::StepUntil([&] { return missing.IsDone(); }, 5), "a missing movie is waited for");
    Require(!movies.GetNode().IsActive() && !movies.isPreparing(), "a missing movie should hide him");
}

const Verb UNNAMED[]{{"unit-hit", Hit}, {"unit-statuses", Statuses}, {"unit-down", Down}, {"unit-movies", Movies}};

} // namespace
