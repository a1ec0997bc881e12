#pragma once

#include "core/corelib/Singleton.h"
#include "shell/services/PhoneServices.h"

/// The game's events and crash reports, as the backend service wants them.
class AppBackendManager : public Singleton<AppBackendManager>
{
public:
    /// From here on it hears what requests have to tell.
    AppBackendManager();

    /// Does nothing once the service runs; tries again after a failure.
    void Initialize();
    bool IsBackendInitialized() const { return _isInitialized; }

    void InitializeUser(const std::string& userID);
    void SetAnalyticsParameter(const std::string& paramName, const std::string& paramValue);
    // Push messages that go to all who subscribed.
    void SubscribeMessageTopic(const std::string& topic);
    void UnsubscribeMessageTopic(const std::string& topic);
    /// The callback gets an address that opens the game at the given one.
    void CreateDeepLink(const std::string& deepLinkUri, std::function<void(std::string)> onComplete);

    void SetCrashReportUserId(const std::string& playerId);
    /// At most one in 300 seconds. Errors in the log are sent by themselves.
    void SendException(const std::string& text);

    void LogPurchaseEvent(int masterId);
    void LogGachaDrawEvent(const std::string& gachaType, int gachaId, bool isPaid, int times);
    void LogMissionClear(const std::string& missionType);
    void LogActionMypageClick(const std::string& button);
    void LogActionMenuClick(const std::string& button);
    void LogActionEventClick(const std::string& button);
    void LogShopBuyItemEvent(const std::string& shopType, int shopId);
    void LogStoryReadEvent(int chapterId, int episodeId, const std::string& type);
    void LogQuestCompletePlayEvent(int chapterId, int stageId, int chapterGrade, const std::string& type);
    void LogCardExceedEvent(int cardTalentLevel, int cardId, int cardRarity);
    void LogCardRankUpEvent(int cardRankLevel, int cardId, int cardRarity);

private:
    void LogEvent(const std::string& name, const std::vector<ServiceParameter>& parameters);

    bool _isInitialized = false;
    double _lastSendExceptionLogTime = -1e9;
};

/// Attribution events go by name; their tokens stand in the attribution table.
struct AttributionUtil
{
    /// A name without a token sends nothing.
    static void LogEvent(const std::string& eventName);
    static void LogEvent(const std::string& eventName, double price, const std::string& currency,
                         const std::string& transactionId);
};
