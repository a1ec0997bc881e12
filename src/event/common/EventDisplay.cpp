#include "event/common/EventDisplay.h"

#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveWidgets.h"
#include "quest/QuestStage.h"

std::string EventDisplay::GetRankText(int ranking)
{
    return ranking != 0 ? Message(Msg::EVENT_RANKING_RANK, StringUtil::ToPriceFormat(ranking))
                        : Message(Msg::EVENT_RANKING_BLANK_RANK);
}

std::string EventDisplay::GetPointText(std::int64_t point)
{
    return Message(Msg::COMMON_LABEL_POINT, StringUtil::ToPriceFormat(point));
}

void EventDisplay::ShowEnemyAttributes(int eventId, const BaseBattleStage& stage, const std::vector<Ptr<Image>>& icons)
{
    const std::vector<EnemyWave> waves = EnemyWave::AllOf(stage, eventId);
    for (std::size_t i = 0; i < icons.size(); ++i)
    {
        icons[i]->GetNode().SetActive(i < waves.size());
        if (i < waves.size())
            SpriteLoader::LoadAttributeImage(waves[i].first->attribute, icons[i]).Forget();
    }
}

Task<> EventDisplay::ShowSkipTickets(int eventId, ItemNumArea& plain, ItemNumArea& special)
{
    const auto show = [eventId](ItemNumArea& area, std::string_view type)
    {
        const int itemId = Master<EventItemMasterAccessor>().FindFirstByType(eventId, type).id;
        return area.SetData(itemId, Store<EventUserItem>().GetNumberByItemId(eventId, itemId), true);
    };
    return WhenAll(show(plain, "SkipTicket"), show(special, "SpecialSkipTicket"));
}
