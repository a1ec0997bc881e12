/*
 * Implements the phone services for a desktop, where calls that report something become lines of a
 * text file. Methods that take a callback call it before they return, so a caller's flow runs on
 * as if a real service had answered. The browser also acts: it hands web addresses to SDL. The
 * definitions at the end put one object of each kind behind its interface's `current` pointer,
 * through which the rest of the game reaches it.
 */
#include "shell/services/EventLog.h"

#include "core/corelib/VyxFilePath.h"
#include "shell/services/PhoneServices.h"

#include <SDL.h>
#include <fstream>

void EventLog::Write(std::string_view service, std::string_view text)
{
    // Opened in append mode for each line and closed on return, so a line has left the stream's
    // buffer before the caller goes on. When the file can't be opened, the writes below do nothing
    // and nothing is thrown.
    std::ofstream log(VyxFilePath::persistentDataPath + "/event_log.txt", std::ios::app);
    log << service << ": ";
    // Keeps one call on one line: the text "a\nb" is written as "a b". The service name gets no
    // such treatment.
    for (const char character : text)
        log << (character == '\n' ? ' ' : character);
    log << '\n';
}

namespace
{

struct LoggedRemoteService final : RemoteService
{
    void Start(const std::string& environment) override { EventLog::Write("remote services", environment); }
};

struct LoggedBackend final : BackendService
{
    // An empty text means that nothing is wrong. The callback runs inside this call, so whatever
    // it uses must be set up before Start.
    void Start(std::function<void(std::string)> ready) override { ready({}); }
    void SetCrashReportUserId(const std::string& playerId) override { EventLog::Write("crash user", playerId); }
    void SendCrashReport(const std::string& text) override { EventLog::Write("crash", text); }
    void SendEvent(const std::string& name, const std::vector<ServiceParameter>& parameters) override
    {
        std::string line = name;
        // The visitor takes both the text and the number alternative. The name "login" with a
        // parameter day of 3 gives "login day=3".
        for (const ServiceParameter& parameter : parameters)
            std::visit([&](const auto& value) { line += fmt::format(" {}={}", parameter.name, value); },
                       parameter.value);
        EventLog::Write("analytics", line);
    }
    void SetUser(const std::string& userId, int) override { EventLog::Write("analytics user", userId); }
    void SetUserProperty(const std::string& name, const std::string& value) override
    {
        EventLog::Write("analytics", name + " is " + value);
    }
    void SubscribeTopic(const std::string& topic) override { EventLog::Write("topic subscribed", topic); }
    void UnsubscribeTopic(const std::string& topic) override { EventLog::Write("topic left", topic); }
    void CreateDeepLink(const std::string& deepLinkUri, std::function<void(std::string)> onComplete) override
    {
        // There is no short address here, so the long one goes back unchanged, as the interface
        // promises.
        onComplete(deepLinkUri);
    }
};

struct LoggedAttribution final : AttributionService
{
    void SendEvent(const std::string& token) override { EventLog::Write("attribution", token); }
    void SendPurchase(const std::string& token, double price, const std::string& currency,
                      const std::string& transactionId) override
    {
        EventLog::Write("attribution", fmt::format("{} {} {} {}", token, price, currency, transactionId));
    }
    void AskForTracking() override { EventLog::Write("attribution", "tracking asked"); }
};

struct LoggedNotifications final : NotificationService
{
    void RegisterChannel(const std::string& name, const std::string& description) override
    {
        EventLog::Write("notification", "channel " + name + " " + description);
    }
    void Register(const std::string& title, const std::string& message, int badgeCount, int seconds) override
    {
        // Nothing is scheduled. Title "A", message "B", badge 2 and 60 seconds give "in 60 s: A /
        // B (2)".
        EventLog::Write("notification", fmt::format("in {} s: {} / {} ({})", seconds, title, message, badgeCount));
    }
    void AllClear() override { EventLog::Write("notification", "all cleared"); }
};

struct LoggedReview final : ReviewService
{
    // Answers that a prompt is ready, so that callers go on to LaunchFlow and that path runs on a
    // desktop too.
    void RequestFlow(std::function<void(bool)> answer) override { answer(true); }
    void LaunchFlow(std::function<void()> ended) override
    {
        EventLog::Write("review", "asked");
        ended();
    }
};

struct DesktopBrowser final : BrowserService
{
    void Open(const std::string& url) override
    {
        // Logged before the check, so an address that is not opened leaves a line as well.
        EventLog::Write("browser", url);
        // Only addresses of pages; a file or another program is never opened for a text from outside.
        if (url.starts_with("https://") || url.starts_with("http://"))
            SDL_OpenURL(url.c_str());
    }
};

} // namespace

// These are made during static initialization, so initializers of globals in other files can't
// count on them yet. Assigning another implementation destroys the one held.
std::unique_ptr<RemoteService> RemoteService::current = std::make_unique<LoggedRemoteService>();
std::unique_ptr<BackendService> BackendService::current = std::make_unique<LoggedBackend>();
std::unique_ptr<AttributionService> AttributionService::current = std::make_unique<LoggedAttribution>();
std::unique_ptr<NotificationService> NotificationService::current = std::make_unique<LoggedNotifications>();
std::unique_ptr<ReviewService> ReviewService::current = std::make_unique<LoggedReview>();
std::unique_ptr<BrowserService> BrowserService::current = std::make_unique<DesktopBrowser>();
