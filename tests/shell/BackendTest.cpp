/*
 * Checks how logged errors become crash reports and how an account error is dug out of nested
 * exceptions. For the first, a recording backend takes the place of BackendService::current, and
 * Engine::Step moves the time on which the limit of one report in five minutes depends.
 */
#include "engine/base/Log.h"
#include "shell/DataTransferBackendErrorHandler.h"
#include "shell/services/AppBackendManager.h"
#include "tests/support/GameScreen.h"

namespace
{

/// Keeps what it is told.
struct TestBackend final : BackendService
{
    explicit TestBackend(std::vector<std::string>& lines) : lines(lines) {}
    void Start(std::function<void(std::string)> ready) override { ready({}); }
    void SetCrashReportUserId(const std::string&) override {}
    void SendCrashReport(const std::string& text) override { lines.push_back(text); }
    void SendEvent(const std::string&, const std::vector<ServiceParameter>&) override {}
    void SetUser(const std::string&, int) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SubscribeTopic(const std::string&) override {}
    void UnsubscribeTopic(const std::string&) override {}
    void CreateDeepLink(const std::string&, std::function<void(std::string)>) override {}

    // Refers to the test's own list, which must outlive the backend.
    std::vector<std::string>& lines;
};

} // namespace

TEST_CASE("errors in the log are reported, but not more than one in five minutes")
{
    const GameScreen screen;
    std::vector<std::string> reports;
    auto before = std::exchange(BackendService::current, std::make_unique<TestBackend>(reports));
    AppBackendManager::Instance().Initialize();
    Engine::Step(0.1f);

    // Neither of these two is reported. If one were, it would stand first in the list and use up
    // the five minutes in place of the error after it.
    LogWarning("a picture is missing");
    LogException("a task failed");
    LogError("first");
    Engine::Step(0.1f);
    LogError("second");
    // 299 seconds stay within the limit of 300 and the next 2 go past it. The second error is
    // dropped, not put off, or it would be sent now and shut out the third.
    Engine::Step(299);
    Engine::Step(2);
    LogError("third");
    Engine::Step(0.1f);
    const std::string trace = "\n-----------StackTrace-----------\n\n";
    CHECK(reports == std::vector{"first" + trace, "third" + trace});

    // The listener goes first, so that later errors no longer reach this test's set-up. Putting
    // the old backend back then destroys the recording one while its list still exists.
    SetErrorListener({});
    BackendService::current = std::move(before);
}

TEST_CASE("what the account service said is found however it is wrapped")
{
    const auto wrapped = [](std::exception_ptr inner)
    {
        try
        {
            try
            {
                std::rethrow_exception(inner);
            }
            catch (...)
            {
                // This has to be called inside the handler, because it takes the exception being
                // handled as the nested one.
                std::throw_with_nested(std::runtime_error("outer"));
            }
        }
        catch (...)
        {
            return std::current_exception();
        }
    };
    const auto search = DataTransferBackendErrorHandler::SearchBackendException;
    // Two layers of runtime_error lie around the account error, so looking only one level deep
    // would not find it.
    const auto found = search(wrapped(wrapped(std::make_exception_ptr(AccountException(AccountError::Disabled)))));
    CHECK((found && found->ErrorCode == AccountError::Disabled));
    // A chain without an account error gives an empty result, not an exception.
    CHECK(!search(wrapped(std::make_exception_ptr(std::runtime_error("no network")))));
}
