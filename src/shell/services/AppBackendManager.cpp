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
    Messages<AttributionEvent>().Add([](const AttributionEvent& event) { AttributionUtil::LogEvent(event.eventName); });
}

void AppBackendManager::Initialize()
{
    if (_isInitialized)
        return;
    BackendService::current->Start(
        [this](std::string error)
        {
            // The service may answer on a thread of its own.
            PostToMain(
                [this, error = std::move(error)]
                {
                    _isInitialized = error.empty();
                    if (!_isInitialized)
                        LogWarning("the backend service does not run: {}", error);
                });
        });
}

void AppBackendManager::SetCrashReportUserId(const std::string& playerId)
{
    if (_isInitialized)
        BackendService::current->SetCrashReportUserId(playerId);
}

void AppBackendManager::SendException(const std::string& text)
{
    if (Clock::Now() <= _lastSendExceptionLogTime + intervalSendLogTime)
        return;
    _lastSendExceptionLogTime = Clock::Now();
    BackendService::current->SendCrashReport(text);
}

void AppBackendManager::LogEvent(const std::string& name, const std::vector<ServiceParameter>& parameters)
{
    if (_isInitialized)
        BackendService::current->SendEvent(name, parameters);
}

void AppBackendManager::LogPurchaseEvent(int masterId)
{
    LogEvent("purchase_stone", {{"master_id", std::to_string(masterId)}});
}

void AppBackendManager::LogGachaDrawEvent(const std::string& gachaType, int gachaId, bool isPaid, int times)
{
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

void AttributionUtil::LogEvent(const std::string& eventName)
{
    if (const std::string* token = FindToken(eventName))
        AttributionService::current->SendEvent(*token);
}

void AttributionUtil::LogEvent(const std::string& eventName, double price, const std::string& currency,
                               const std::string& transactionId)
{
    if (const std::string* token = FindToken(eventName))
        AttributionService::current->SendPurchase(*token, price, currency, transactionId);
}
