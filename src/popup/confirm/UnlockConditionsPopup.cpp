/*
 * Looks an id up among the events, then among the campaigns, and shows the name and period of the
 * first match in a message popup. Tell serves both tables, as it needs just the name, startAt and
 * completedAt of a row.
 */
#include "popup/confirm/UnlockConditionsPopup.h"

#include "core/corelib/DateTimeUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/Events.h"
#include "shell/popup/MessagePopup.h"

namespace
{

Task<Ptr<MessagePopup>> Tell(const std::string& kind, const auto& content)
{
    // The hour of the start and of the end is dropped; the player sees days.
    const auto day = [](const std::string& time) { return DateTimeUtil::StringToDateTime(time).Format("yyyy/MM/dd"); };
    return OpenPopup<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                    .message = Message(Msg::CONTENT_OPENS_DURING, kind, content.name,
                                                       day(content.startAt), day(content.completedAt)),
                                    .buttons = MessagePopup::ShowButtonType::CLOSE_BUTTON,
                                    .negativeName = Message(Msg::COMMON_LABEL_CLOSE)});
}

} // namespace

Task<Ptr<MessagePopup>> ShowUnlockConditionsPopup(int contentId)
{
    // Events go first, so an id found in both tables is told as an event.
    if (const DTOEvents* event = Master<EventsMasterAccessor>().Find(contentId))
        co_return co_await Tell(Message(Msg::COMMON_LABEL_EVENT), *event);
    if (const DTOCampaign* campaign = Master<CampaignMasterAccessor>().Find(contentId))
        co_return co_await Tell(Message(Msg::COMMON_LABEL_CAMPAIGN), *campaign);
    // Callers have to expect null here, as no popup was opened.
    co_return nullptr;
}
