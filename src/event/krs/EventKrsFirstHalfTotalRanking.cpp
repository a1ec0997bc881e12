/*
 * Shows the icon for the player's band in the first half's total ranking, or a substitute node
 * when there is no band. SetData also keeps the event's id, from which OnClickHelp finds the tips
 * to open.
 */
#include "event/krs/EventKrsFirstHalfTotalRanking.h"

#include "api/userdata/EventRankingMyself.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "event/krs/KrsUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "rules/EventUtil.h"
#include "shell/tooltip/TipsTooltip.h"

COMPONENT(EventKrsFirstHalfTotalRanking, OnClickHelp)

Task<> EventKrsFirstHalfTotalRanking::SetData(int eventId, int memberId)
{
    // This only hides the node; the rest is still filled in.
    if (_onlyShowFirstHalfperiod && !EventUtil::IsFirstHalfPeriod(eventId))
        GetNode().SetActive(false);
    _eventId = eventId;

    // Rank 0 or member 0 skips the table and gives band 0, which switches to the substitute and
    // loads no icon.
    const int rank = Store<EventRankingMyself>().GetEventRankingMyself().firstHalfTotalRanking;
    const int band =
        rank == 0 || memberId == 0
            ? 0
            : Master<EventKrsRewardRankingFirsthalfMasterAccessor>().FindTarget(eventId, memberId, rank).id;
    _iconFirstHalfTotalRanking->GetNode().SetActive(band != 0);
    _nonFirstHalfTotalRanking->SetActive(band == 0);
    if (band != 0)
        co_await SpriteLoader::events.LoadFirstHalfTotalRank(_iconFirstHalfTotalRanking, band);
}

Task<> EventKrsFirstHalfTotalRanking::OnClickHelp()
{
    const int category = KrsUtil::GetConstant(_eventId, KrsConstant::FIRST_HALF_TOTAL_RANKING_HELP_CATEGORY);
    return TipsTooltip::ShowTips(TipsPages::OfContent(_eventId, category, false));
}
