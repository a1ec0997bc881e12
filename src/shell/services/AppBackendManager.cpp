/*
 * Passes the game's events, crash reports and user data on to the backend service, and attribution
 * events to a service of their own. The constructor subscribes to notices that become events,
 * while Initialize starts the backend and sets _isInitialized once that succeeds. Until then
 * events and user ids are dropped, not queued. The public Log methods share one private LogEvent,
 * whereas AttributionUtil does not look at that flag and depends on a token from the master table.
 */
#include "shell/services/AppBackendManager.h"

#include "api/client/Notices.h"
#include "api/endpoints/Notices.h"
#include "engine/base/Clock.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Attribution.h"

namespace
{

constexpr double intervalSendLogTime = 300;
constexpr int sessionTimeOut = 180;

/// Lines are logged on any thread.
void ReportError(std::string_view line)
{
    const std::string text = fmt::format("{}\n-----------StackTrace-----------\n\n", line); // the log knows no trace
    // The text is captured as a copy, since the view passed in may be gone when the main thread
    // gets to it. The move to the main thread also keeps the time limit in SendException on one
    // thread for errors from the log.
    PostToMain([text] { AppBackendManager::Instance().SendException(text); });
}

// Null means there is nothing to send, either because no row has the name or because its token is
// empty. The first row with the name decides, even if a later one has a token. The result points
// into the row, so it is for use at once and not for keeping.
const std::string* FindToken(const std::string& eventName)
{
    for (const DTOAttribution& row : Master<AttributionMasterAccessor>().All())
        if (row.eventName == eventName)
            return row.token.empty() ? nullptr : &row.token;
    return nullptr;
}

} // namespace

AppBackendManager::AppBackendManager()
{
    Messages<GachaDrawNotice>().Add([this](const GachaDrawNotice& draw)
                                    { LogGachaDrawEvent(draw.gachaType, draw.gachaId, draw.isPaid, draw.times); });
    Messages<MissionClearNotice>().Add([this](const MissionClearNotice& mission)
                                       { LogMissionClear(mission.missionType); });
    // This handler needs no instance, and such events go out whether or not the backend service
    // runs.
    Messages<AttributionEvent>().Add([](const AttributionEvent& event) { AttributionUtil::LogEvent(event.eventName); });
}

void AppBackendManager::Initialize()
{
    // The flag becomes true only in the callback below, so after a failed start this lets another
    // call try again.
    if (_isInitialized)
        return;
    BackendService::current->Start(
        [this](std::string error)
        {
            // The service may answer on a thread of its own.
            PostToMain(
                [this, error = std::move(error)]
                {
                    // An empty error text means that the service runs. The flag is written on the
                    // main thread, where the callback has been moved.
                    _isInitialized = error.empty();
                    if (_isInitialized)
                        SetErrorListener(ReportError);
                    else
                        LogWarning("the backend service does not run: {}", error);
                });
        });
}

void AppBackendManager::InitializeUser(const std::string& userID)
{
    // An id given before the service runs is not kept, so the call has to be made after a
    // successful start. The same holds for SetCrashReportUserId.
    if (_isInitialized)
        BackendService::current->SetUser(userID, sessionTimeOut);
}

void AppBackendManager::SetAnalyticsParameter(const std::string& paramName, const std::string& paramValue)
{
    // Unlike events, properties, topics and deep links are handed to the service without a look at
    // _isInitialized.
    BackendService::current->SetUserProperty(paramName, paramValue);
}

void AppBackendManager::SubscribeMessageTopic(const std::string& topic)
{
    BackendService::current->SubscribeTopic(topic);
}

void AppBackendManager::UnsubscribeMessageTopic(const std::string& topic)
{
    BackendService::current->UnsubscribeTopic(topic);
}

void AppBackendManager::CreateDeepLink(const std::string& deepLinkUri, std::function<void(std::string)> onComplete)
{
    BackendService::current->CreateDeepLink(deepLinkUri, std::move(onComplete));
}

void AppBackendManager::SetCrashReportUserId(const std::string& playerId)
{
    if (_isInitialized)
        BackendService::current->SetCrashReportUserId(playerId);
}

void AppBackendManager::SendException(const std::string& text)
{
    // If the last report went out at 1000, further ones are dropped up to and including 1300 and
    // are not kept for later. The starting value of -1e9 lets the first report through at once.
    if (Clock::Now() <= _lastSendExceptionLogTime + intervalSendLogTime)
        return;
    // Noted before sending, so an error raised by the sending itself already falls under the
    // limit.
    _lastSendExceptionLogTime = Clock::Now();
    BackendService::current->SendCrashReport(text);
}

void AppBackendManager::LogEvent(const std::string& name, const std::vector<ServiceParameter>& parameters)
{
    // Every Log method of this class ends here, so this one check covers them all.
    if (_isInitialized)
        BackendService::current->SendEvent(name, parameters);
}

void AppBackendManager::LogPurchaseEvent(int masterId)
{
    LogEvent("purchase_stone", {{"master_id", std::to_string(masterId)}});
}

void AppBackendManager::LogGachaDrawEvent(const std::string& gachaType, int gachaId, bool isPaid, int times)
{
    // Ids are sent as text, and counts, levels and flags as numbers. A paid draw of 10 from gacha
    // 7 gives gacha_id "7", is_paid 1 and times 10. The other events keep to the same split.
    LogEvent("gacha_draw", {{"gacha_type", gachaType},
                            {"gacha_id", std::to_string(gachaId)},
                            {"is_paid", isPaid ? 1 : 0},
                            {"times", times}});
}

void AppBackendManager::LogMissionClear(const std::string& missionType)
{
    LogEvent("mission_clear", {{"mission_type", missionType}});
}

void AppBackendManager::LogActionMypageClick(const std::string& button)
{
    // The three click events share the parameter user_click and are told apart by the event name
    // alone.
    LogEvent("action_mypage_click", {{"user_click", button}});
}

void AppBackendManager::LogActionMenuClick(const std::string& button)
{
    LogEvent("action_menu_click", {{"user_click", button}});
}

void AppBackendManager::LogActionEventClick(const std::string& button)
{
    LogEvent("action_event_page_click", {{"user_click", button}});
}

void AppBackendManager::LogShopBuyItemEvent(const std::string& shopType, int shopId)
{
    LogEvent("shop_buy_item", {{"shop_type", shopType}, {"shop_id", std::to_string(shopId)}});
}

void AppBackendManager::LogStoryReadEvent(int chapterId, int episodeId, const std::string& type)
{
    LogEvent(
        "story_read",
        {{"chapter_id", std::to_string(chapterId)}, {"episode_id", std::to_string(episodeId)}, {"story_type", type}});
}

void AppBackendManager::LogQuestCompletePlayEvent(int chapterId, int stageId, int chapterGrade, const std::string& type)
{
    // The grade is sent as a number beside two ids sent as text, and the type goes under
    // quest_type where the story event uses story_type.
    LogEvent("quest_complete", {{"chapter_id", std::to_string(chapterId)},
                                {"stage_id", std::to_string(stageId)},
                                {"chapter_grade", chapterGrade},
                                {"quest_type", type}});
}

void AppBackendManager::LogCardExceedEvent(int cardTalentLevel, int cardId, int cardRarity)
{
    LogEvent(
        "card_talent_level_up",
        {{"card_talent_level", cardTalentLevel}, {"card_id", std::to_string(cardId)}, {"card_rarity", cardRarity}});
}

void AppBackendManager::LogCardRankUpEvent(int cardRankLevel, int cardId, int cardRarity)
{
    // Shares card_id and card_rarity with the talent event; the level has its own parameter name,
    // so the two kinds of level do not mix.
    LogEvent("card_rank_up",
             {{"card_rank_level", cardRankLevel}, {"card_id", std::to_string(cardId)}, {"card_rarity", cardRarity}});
}

void AttributionUtil::LogEvent(const std::string& eventName)
{
    // Without a token nothing is sent and nothing is logged. An exception from the service goes on
    // to the caller here, unlike in the purchase overload.
    if (const std::string* token = FindToken(eventName))
        AttributionService::current->SendEvent(*token);
}

void AttributionUtil::LogEvent(const std::string& eventName, double price, const std::string& currency,
                               const std::string& transactionId)
{
    const std::string* token = FindToken(eventName);
    if (!token)
        return;
    // The exception stops here, so a failed report cannot break off the caller's handling of the
    // purchase.
    try
    {
        AttributionService::current->SendPurchase(*token, price, currency, transactionId);
    }
    catch (const std::exception& error)
    {
        LogWarning("a purchase was not attributed: {}", error.what()); // but it was made
    }
}
