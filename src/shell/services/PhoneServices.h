#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

/// What only a phone has. Each service is an interface with one current implementation; where there is no such service,
/// every call becomes a line in the event log (see EventLog.h), which tests can read.

struct ServiceParameter
{
    std::string name;
    std::variant<std::string, std::int64_t> value;
};

/// What the phone's maker runs for games.
class RemoteService
{
public:
    virtual ~RemoteService() = default;
    virtual void Start(const std::string& environment) = 0;

    static std::unique_ptr<RemoteService> current;
};

/// Analytics, crash reports and push messages.
class BackendService
{
public:
    virtual ~BackendService() = default;
    /// Calls back with an empty text, or with what is wrong.
    virtual void Start(std::function<void(std::string error)> ready) = 0;
    virtual void SetCrashReportUserId(const std::string& playerId) = 0;
    virtual void SendCrashReport(const std::string& text) = 0;
    virtual void SendEvent(const std::string& name, const std::vector<ServiceParameter>& parameters) = 0;
    /// From here on events are collected for this user. A pause of so many seconds ends a session.
    virtual void SetUser(const std::string& userId, int sessionTimeOut) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void SubscribeTopic(const std::string& topic) = 0;
    virtual void UnsubscribeTopic(const std::string& topic) = 0;
    /// Calls back with a short address that opens the game there, or with the long one when there is none.
    virtual void CreateDeepLink(const std::string& deepLinkUri, std::function<void(std::string)> onComplete) = 0;

    static std::unique_ptr<BackendService> current;
};

/// Tells which advertisement brought a player. Events go by tokens.
class AttributionService
{
public:
    virtual ~AttributionService() = default;
    virtual void SendEvent(const std::string& token) = 0;
    virtual void SendPurchase(const std::string& token, double price, const std::string& currency,
                              const std::string& transactionId) = 0;
    virtual void AskForTracking() = 0;

    static std::unique_ptr<AttributionService> current;
};

/// Notices that the device shows while the game is away.
class NotificationService
{
public:
    virtual ~NotificationService() = default;
    virtual void RegisterChannel(const std::string& name, const std::string& description) = 0;
    virtual void Register(const std::string& title, const std::string& message, int badgeCount, int seconds) = 0;
    virtual void AllClear() = 0;

    static std::unique_ptr<NotificationService> current;
};

/// The store's own prompt for a review.
class ReviewService
{
public:
    virtual ~ReviewService() = default;

    /// Calls back with whether there is a prompt to launch.
    virtual void RequestFlow(std::function<void(bool isReady)> answer) = 0;
    virtual void LaunchFlow(std::function<void()> ended) = 0;

    static std::unique_ptr<ReviewService> current;
};

/// Opens an address outside the game.
class BrowserService
{
public:
    virtual ~BrowserService() = default;
    virtual void Open(const std::string& url) = 0;

    static std::unique_ptr<BrowserService> current;
};
