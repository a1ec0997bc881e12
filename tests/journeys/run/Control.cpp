/*
 * Sends commands to the local server's control address and reads its answers as JSON records. All
 * of them go through Ask, which turns a missing or refused answer into an exception, so callers
 * need no checks of their own. Control itself keeps only the address, the beginning of the
 * server's calendar and how many requests to leave out; everything else is asked anew each time.
 */
#include "Control.h"

#include "engine/base/Json.h"
#include "tests/support/SendAndWait.h"

namespace
{

std::string Ask(const std::string& address, const std::string& command, HttpMethod method, const std::string& json)
{
    HttpResponse response =
        SendAndWait({.url = address + "/control/" + command, .method = method, .body = json, .timeout = 60});
    // Status 0 means that no HTTP answer came at all, so there is no body to show as there is for
    // a refusal.
    if (response.status == 0)
        throw std::runtime_error("the server does not answer control/" + command);
    if (response.status != 200)
        throw std::runtime_error(
            fmt::format("the server refuses control/{}: {} {}", command, response.status, response.body));
    // The body is a member of a local object, which return would copy without the move.
    return std::move(response.body);
}

template<class T>
T Read(const std::string& json)
{
    T record;
    if (const std::string error = ReadJson(json, record); !error.empty())
        throw std::runtime_error(error);
    return record;
}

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

struct Prepared : Record
{
    std::string playerId, commonKey;
    FIELDS(Record, playerId, commonKey)
};

struct Held : Record
{
    Control::Holdings holdings;
    FIELDS(Record, holdings)
};

} // namespace

Control::Control(std::string address) : _address(std::move(address))
{
    // The beginning can only be learned by setting the clock to day 1 and reading it. The time
    // from before is put back afterwards, so making a Control does not send the server back to its
    // first day.
    const DateTime now = Now();
    Post("clock", R"({"day":1})");
    _beginning = Now();
    SetNow(now);
}

std::string Control::Get(const std::string& command) const
{
    return Ask(_address, command, HttpMethod::Get, {});
}

std::string Control::Post(const std::string& command, const std::string& json) const
{
    return Ask(_address, command, HttpMethod::Post, json);
}

std::vector<std::string> Control::Requests() const
{
    std::vector<std::string> paths;
    for (RequestLog::Request& request : Read<RequestLog>(Get("requests")).requests)
        paths.push_back(std::move(request.path));
    // The server's list is not cleared; the forgotten part is cut off its front here. The minimum
    // keeps the range valid if the list is shorter than what was forgotten.
    paths.erase(paths.begin(), paths.begin() + static_cast<long>(std::min(_requestsBefore, paths.size())));
    return paths;
}

void Control::ForgetRequests()
{
    // Requests already leaves out the forgotten ones, so this has to add. With 5 forgotten and 8
    // in the server's list, it gives 3 and the sum is 8.
    _requestsBefore += Requests().size();
}

Control::Identity Control::MakePlayer(const std::string& name, const std::string& lines) const
{
    // QuoteJson adds the quotes and escapes, so the format has none of its own; lines may contain
    // line breaks.
    const auto player =
        Read<Prepared>(Post("player", fmt::format(R"({{"name":{},"lines":{}}})", QuoteJson(name), QuoteJson(lines))));
    return {player.playerId, player.commonKey};
}

void Control::Prepare(const std::string& playerId, const std::string& lines) const
{
    Post("prepare", fmt::format(R"({{"playerId":{},"lines":{}}})", QuoteJson(playerId), QuoteJson(lines)));
}

Control::Holdings Control::HoldingsOf(const std::string& playerId) const
{
    return Read<Held>(Get("holdings?playerId=" + playerId)).holdings;
}

void Control::Seed(int seed) const
{
    Post("seed", fmt::format(R"({{"seed":{}}})", seed));
}

DateTime Control::Now() const
{
    // Throws when the answer is not a time.
    return DateTime::Parse(Get("clock")).value();
}

void Control::SetNow(DateTime now) const
{
    Post("clock", fmt::format(R"({{"now":"{}"}})", now.Format()));
}
