#include "Player.h"

#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/UserInfoRequests.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Clock.h"
#include "engine/base/Engine.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"
#include "engine/base/Worker.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/TextInput.h"
#include "engine/view/ui/Touch.h"

#include <fnmatch.h>

namespace
{

constexpr float frame = 1.f / 60;

const Screen::Thing& Only(const Step& step)
{
    if (step.things.empty())
        throw std::runtime_error("what?");
    return step.things.front();
}

std::string Name(const Screen::Thing& thing)
{
    return thing.isText ? "\"" + thing.word + "\"" : thing.word;
}

} // namespace

Player::Player(Stage& stage, Places places) : _stage(stage), _places(std::move(places))
{
    if (!_places.server.empty())
        _requestsBefore = static_cast<long>(Requests().size());
}

const std::map<std::string_view, Player::Action>& Player::Actions()
{
    static const std::map<std::string_view, Action> actions{
        {"tap", &Player::Tap},       {"hold", &Player::Hold},         {"drag", &Player::Drag},
        {"type", &Player::Type},     {"back", &Player::Back},         {"wait", &Player::Wait},
        {"see", &Player::See},       {"miss", &Player::Miss},         {"picture", &Player::Picture},
        {"server", &Player::Server}, {"count", &Player::Count},       {"damage", &Player::Damage},
        {"send", &Player::Send},     {"answered", &Player::Answered},
    };
    return actions;
}

bool Player::Knows(std::string_view word)
{
    return Actions().contains(word);
}

void Player::Play(const std::vector<Step>& steps)
{
    for (const Step& step : steps)
    {
        try
        {
            (this->*Actions().at(step.word))(step);
        }
        catch (const std::exception& error)
        {
            _stage.Screenshot().SavePng(_places.pictures + "/failed.png");
            throw std::runtime_error(fmt::format("{}\n  {}\n  on the screen:{}\n  picture: {}/failed.png", step.Text(),
                                                 error.what(), Screen::Texts(), _places.pictures));
        }
    }
}

bool Player::StepUntil(const std::function<bool()>& condition, double seconds)
{
    const double end = Clock::Now() + seconds;
    while (!condition())
    {
        if (Clock::Now() > end)
            return false;
        Engine::Step(frame);
        if (OutsideWork::IsGoingOn())
            WaitForPost(frame); // no faster than the world outside
    }
    return true;
}

void Player::StepFor(double seconds)
{
    const double end = Clock::Now() + seconds;
    StepUntil([end] { return Clock::Now() >= end; }, seconds + 1);
}

Node& Player::WaitFor(const Screen::Thing& thing, double seconds)
{
    Node* node = nullptr;
    if (!StepUntil([&] { return (node = Screen::Find(thing)) != nullptr; }, seconds))
        throw std::runtime_error(Name(thing) + " does not appear");
    return *node;
}

/// Fingers go where a thing rests, not where it was.
Vec2 Player::WaitToReach(const Screen::Thing& thing)
{
    WaitFor(thing);
    std::optional<Vec2> point;
    const bool isReached = StepUntil(
        [&]
        {
            Node* node = Screen::Find(thing);
            const auto now = node ? Screen::Reach(*node) : std::nullopt;
            const bool rests = now && now == point;
            point = now;
            return rests;
        });
    if (!isReached)
        throw std::runtime_error(Name(thing) + " is there but cannot be reached");
    return *point;
}

void Player::Tap(const Step& step)
{
    const Vec2 point = WaitToReach(Only(step));
    for (int i = static_cast<int>(step.Number(1, 1)); i > 0; --i)
    {
        Touch::Press(0, point);
        StepFor(0.05);
        Touch::Release(0, point);
        StepFor(0.05);
    }
}

void Player::Hold(const Step& step)
{
    const Vec2 point = WaitToReach(Only(step));
    Touch::Press(0, point);
    StepFor(step.Number(1, 0.5));
    Touch::Release(0, point);
    StepFor(frame);
}

void Player::Drag(const Step& step)
{
    const Vec2 from = WaitToReach(Only(step));
    const Vec2 way{static_cast<float>(step.Number(1, 0)), -static_cast<float>(step.Number(2, 0))};
    constexpr int steps = 12;
    Touch::Press(0, from);
    for (int i = 1; i <= steps; ++i)
    {
        StepFor(frame);
        Touch::Move(0, from + way * (static_cast<float>(i) / steps));
    }
    StepFor(frame);
    Touch::Release(0, from + way);
    StepFor(frame);
}

void Player::Type(const Step& step)
{
    TextInput* input = nullptr;
    if (!StepUntil([&] { return (input = TextInput::Focused()) != nullptr; }, 1))
        throw std::runtime_error("no text field was tapped");
    input->Type(Only(step).word);
    StepFor(frame);
}

void Player::Back(const Step&)
{
    Touch::PressBack();
    StepFor(frame);
    Touch::ReleaseBack();
    StepFor(frame);
}

void Player::Wait(const Step& step)
{
    const Screen::Thing& thing = Only(step);
    if (!thing.isText && std::isdigit(thing.word.front()))
        StepFor(step.Number(0, 0));
    else if (!thing.isText && thing.word == "gone" && step.things.size() > 1)
    {
        if (!StepUntil([&] { return !Screen::Find(step.things[1]); }, step.Number(2, 20)))
            throw std::runtime_error(Name(step.things[1]) + " stays");
    }
    else
        WaitFor(thing, step.Number(1, 20));
}

void Player::See(const Step& step)
{
    for (const Screen::Thing& thing : step.things)
        if (!Screen::Find(thing))
            throw std::runtime_error(Name(thing) + " is not there");
}

void Player::Miss(const Step& step)
{
    for (const Screen::Thing& thing : step.things)
        if (Screen::Find(thing))
            throw std::runtime_error(Name(thing) + " is there");
}

void Player::Picture(const Step& step)
{
    StepFor(frame);
    const std::string path = fmt::format("{}/{}.png", _places.pictures, Only(step).word);
    if (!_stage.Screenshot().SavePng(path))
        throw std::runtime_error("cannot write " + path);
}

// ---- The local server, and what lies on the disk ----

namespace
{

std::string Ask(HttpRequest request)
{
    std::optional<HttpResponse> response;
    [&](this auto self) -> Task<> { response = co_await Http::Send(request); }().Forget();
    while (!response)
    {
        WaitForPost(1);
        RunPosted();
    }
    if (!response->IsGood())
        throw std::runtime_error("the server refuses: " + response->errorText + response->body);
    return response->body;
}

/// What the server was asked for.
struct RequestLog : Record
{
    struct Request : Record
    {
        std::string path;
        FIELDS(Record, path)
    };
    std::vector<Request> requests;
    FIELDS(Record, requests)
};

} // namespace

std::vector<std::string> Player::Requests() const
{
    RequestLog log;
    if (const std::string error = ReadJson(Ask({.url = _places.server + "/control/requests"}), log); !error.empty())
        throw std::runtime_error(error);
    std::vector<std::string> paths;
    for (RequestLog::Request& request : log.requests)
        paths.push_back(std::move(request.path));
    return paths;
}

void Player::Server(const Step& step)
{
    if (_places.server.empty())
        return; // another server's faults are its own affair
    const std::string& what = Only(step).word;
    if (what == "well")
    {
        Ask({.url = _places.server + "/control/clear", .method = HttpMethod::Post});
        return;
    }
    // server fails "api/user/*" result=700001 message=text times=1
    std::string body = "{\"path\":" + QuoteJson(step.things.at(1).word);
    for (std::size_t i = 2; i < step.things.size(); ++i)
    {
        const std::string& word = step.things[i].word;
        const auto equals = word.find('=');
        const std::string value = equals == std::string::npos ? "true" : word.substr(equals + 1);
        const bool isPlain = value == "true" || value.find_first_not_of("0123456789.") == std::string::npos;
        body += "," + QuoteJson(word.substr(0, equals)) + ":" + (isPlain ? value : QuoteJson(value));
    }
    Ask({.url = _places.server + "/control/fail", .method = HttpMethod::Post, .body = body + "}"});
}

void Player::Count(const Step& step)
{
    if (_places.server.empty())
        return;
    const std::string& pattern = Only(step).word;
    if (pattern == "players")
    {
        if (const std::string players = Ask({.url = _places.server + "/control/players"});
            players != step.things.at(1).word)
            throw std::runtime_error("the server has " + players + " players");
        return;
    }
    const std::vector<std::string> requests = Requests();
    const auto found = std::count_if(requests.begin() + _requestsBefore, requests.end(), [&](const std::string& path)
                                     { return fnmatch(pattern.c_str(), path.c_str(), 0) == 0; });
    if (found != step.Number(1, 1))
        throw std::runtime_error(fmt::format("the server had {} requests for {}", found, pattern));
}

void Player::Damage(const Step& step)
{
    const std::string path =
        _places.dataFolder + "/Local/Download/" + CryptoUtil::AssetBundleNameToHash(Only(step).word);
    std::string bytes = FileUtil::Read(path);
    bytes[bytes.size() / 2] ^= 0x55;
    if (!FileUtil::WriteSafely(path, bytes))
        throw std::runtime_error("cannot write " + path);
}

/// Requests that pages send by themselves, for journeys that need several at once.
void Player::Send(const Step& step)
{
    static const std::map<std::string, Task<bool> (*)(), std::less<>> requests{
        {"api/user/info", []() -> Task<bool> { co_return (co_await UserInfoRequest().Post({})).ok; }},
        {"api/home/badge", []() -> Task<bool> { co_return (co_await HomeBadgeRequest().Post({})).ok; }},
    };
    const auto request = requests.find(Only(step).word);
    if (request == requests.end())
        throw std::runtime_error("no such request can be sent from here");
    _sent.push_back(request->second());
}

void Player::Answered(const Step&)
{
    for (const Task<bool>& sent : std::exchange(_sent, {}))
    {
        if (!StepUntil([&] { return sent.IsDone(); }))
            throw std::runtime_error("a request still waits");
        std::optional<bool> isGood;
        [&](this auto self) -> Task<> { isGood = co_await sent; }().Forget();
        if (!isGood.value_or(false))
            throw std::runtime_error("a request was given up");
    }
}
