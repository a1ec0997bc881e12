// What the events share, with data that no page of the local game gives it.

#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "event/common/EventRankUpBarView.h"
#include "event/common/StoryEventTermFilterPopup.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "tests/journeys/run/Verb.h"

namespace
{

Task<> AskForTerms()
{
    const auto choice = co_await Ask<StoryEventTermFilterPopup>({.startDate = *DateTime::Parse("2025-11-20 00:00:00"),
                                                                 .endDate = *DateTime::Parse("2026-02-01 00:00:00"),
                                                                 .selectedTermList = {{2025, 3}, {2025, 12}}});
    std::string told = choice.value().isNarrowing ? "only" : "all";
    for (const auto& [year, month] : choice->terms)
        told += fmt::format(" {}/{}", year, month);
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(told);
}

Task<> RankUp()
{
    EventRankUpBar::Data data{.before = {50, 200, 21, INT32_MAX}, .after = {120, 200, 23, INT32_MAX}, .exp = 12345};
    for (int memberId = 101; memberId <= 106; memberId++)
        data.members.push_back({memberId, "normal", "laugh"});
    return EventRankUpBar::Play(std::move(data), {});
}

void EventSample(Player&, const Step& step)
{
    (step.Word(0) == "terms" ? AskForTerms() : RankUp()).Forget();
}

/// Within one frame, which no finger can: a request covers the screen until it is answered.
void RushTabs(Player& player, const Step& step)
{
    auto& tabs = *player.WaitFor({step.Word(0)}).Get<TabControllerWithSelectionAnimation>();
    for (const int word : {1, 2})
        tabs.SelectTab(std::stoi(step.Word(word)));
}

const Verb UNNAMED[]{{"event-sample", EventSample}, {"rush-tabs", RushTabs}};

} // namespace
