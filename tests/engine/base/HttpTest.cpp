/*
 * Sends requests with Http::Send to a SmallServer on the loopback interface and checks whole
 * answers, failures, many transfers at once and cancellation. A coroutine waits for the answer
 * while the test itself steps the engine through StepUntil until the task is done or a condition
 * holds. Each test has its own server, so its count of connections belongs to that test alone.
 */
#include "engine/base/Http.h"
#include "engine/base/Engine.h"
#include "engine/base/Worker.h"

#include "tests/TemporaryFolder.h"
#include "tests/engine/base/SmallServer.h"

#include <doctest/doctest.h>
#include <fstream>

namespace
{

// Checks the condition before the first step, so one that already holds costs no frame. A
// condition that stays false fails the test after 20 seconds instead of hanging it.
template<class Condition>
void StepUntil(Condition condition)
{
    const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition())
    {
        REQUIRE(std::chrono::steady_clock::now() < giveUp);
        WaitForPost(0.002);
        Engine::Step(1 / 60.f);
    }
}

HttpResponse Fetch(HttpRequest request)
{
    HttpResponse result;
    // The lambda captures nothing and takes both values as parameters, because parameters live in
    // the coroutine's frame while the closure is gone at the end of this statement. The result is
    // a reference to the local above, so Fetch must not return before the task is done.
    const Task<> task = [](HttpRequest request, HttpResponse& result) -> Task<>
    { result = co_await Http::Send(std::move(request)); }(std::move(request), result);
    StepUntil([&] { return task.IsDone(); });
    return result;
}

std::string Read(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

} // namespace

TEST_CASE("an answer comes whole, whatever its status")
{
    SmallServer server;

    const HttpResponse good = Fetch({.url = server.Url("/bytes/300000")});
    CHECK(good.IsGood());
    CHECK(good.status == 200);
    CHECK(good.body == std::string(300000, 'x'));
    CHECK(good.received == 300000);
    CHECK(good.errorText == "");

    const HttpResponse missing = Fetch({.url = server.Url("/missing")});
    CHECK(!missing.IsGood());
    CHECK(!missing.isNetworkError);
    CHECK(missing.status == 404);
    CHECK(missing.body == "no such thing");
    CHECK(missing.errorText != "");

    // The length 3 is given because the body holds a zero byte, where a plain C string would end.
    const HttpResponse echo = Fetch({.url = server.Url("/echo"),
                                     .method = HttpMethod::Post,
                                     .body = std::string("a\0b", 3),
                                     .headers = {"Content-Type: application/octet-stream"}});
    CHECK(echo.body.starts_with("POST /echo"));
    CHECK(echo.body.contains("\r\nContent-Type: application/octet-stream\r\n"));
    CHECK(echo.body.ends_with(std::string("\r\n\r\na\0b", 7)));

    // Three requests in a row share one connection, so even the 404 must leave it fit for the next
    // one.
    CHECK(server.Connections() == 1);
}

TEST_CASE("a failed transfer is a result and leaves no file")
{
    SmallServer server;
    TemporaryFolder folder;
    const std::string path = folder.path + "/new/file";
    struct Case
    {
        std::string name;
        std::string url;
        std::string target;
        bool isNetworkError;
    };
    // A 404 is an answer that arrived, so it is the one case that is no network error. It still
    // counts as not good, and its text must not end up in the target file.
    const Case cases[] = {
        {"nobody answers", "http://127.0.0.1:1/", path, true},
        {"the answer stalls", server.Url("/stalls"), path, true},
        {"the answer is cut", server.Url("/cut"), path, true},
        {"the answer is cut, in memory", server.Url("/cut"), "", true},
        {"no address", "", path, true},
        {"a file of this machine", "file:///etc/hostname", path, true},
        {"the file cannot be written", server.Url("/bytes/10"), "/proc/nowhere/file", true},
        {"the file is missing on the server", server.Url("/missing"), path, false},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        // The short timeout is what ends the stalling case, whose server keeps the connection open
        // without sending more.
        const HttpResponse response = Fetch({.url = one.url, .timeout = 0.1, .targetFile = one.target});
        CHECK(!response.IsGood());
        CHECK(response.isNetworkError == one.isNetworkError);
        CHECK(response.errorText != "");
        CHECK(!std::filesystem::exists(path));
    }
}

TEST_CASE("files are received side by side, and connections are used again")
{
    SmallServer server;
    TemporaryFolder folder;
    constexpr int Count = 200;
    std::vector<Task<HttpResponse>> transfers;
    // File i is to hold i * 500 bytes, from 0 to 99,500, so a mix-up between two transfers would
    // show in a size.
    for (int i = 0; i < Count; ++i)
        transfers.push_back(Http::Send({.url = server.Url("/bytes/" + std::to_string(i * 500)),
                                        .targetFile = folder.path + "/" + std::to_string(i)}));
    const Task<std::vector<HttpResponse>> all = WhenAll(std::move(transfers));
    StepUntil([&] { return all.IsDone(); });

    for (int i = 0; i < Count; ++i)
        CHECK(Read(folder.path + "/" + std::to_string(i)).size() == static_cast<std::size_t>(i * 500));
    CHECK(std::filesystem::exists(folder.path + "/0")); // an empty answer is a file too
    // With 200 transfers, fewer than 40 connections means that each served more than five on
    // average.
    CHECK(server.Connections() < 40);
}

TEST_CASE("a cancelled transfer ends its wait at once and takes its file away")
{
    SmallServer server;
    TemporaryFolder folder;
    const std::string path = folder.path + "/file";
    // Shared with the request, so the test can watch the transfer while its task is still waiting.
    const auto progress = std::make_shared<HttpProgress>();
    CancelSource source;
    bool cancelled = false;
    const Task<> task = [](HttpRequest request, CancelToken token, bool& cancelled) -> Task<>
    {
        try
        {
            co_await Http::Send(std::move(request), token);
        }
        catch (const Cancelled&)
        {
            cancelled = true;
        }
    }({.url = server.Url("/stalls"), .targetFile = path, .progress = progress}, source.Token(), cancelled);

    // /stalls announces 100 bytes and sends 50, so the count comes to rest at 50 and the fraction
    // is 50 / 100.
    StepUntil([&] { return progress->received == 50; });
    CHECK(progress->Fraction() == 0.5f);
    CHECK(std::filesystem::exists(path));

    source.Cancel();
    // No step lies between: the waiting task has to be resumed and its exception caught within
    // Cancel. The file may go later, which is why the next line steps on.
    CHECK(cancelled);
    StepUntil([&] { return !std::filesystem::exists(path); });
}
