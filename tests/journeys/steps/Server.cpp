// What a journey tells the local server, and asks it.

#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/UserInfoRequests.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "tests/journeys/run/Control.h"
#include "tests/journeys/run/SharedTime.h"
#include "tests/journeys/run/Verb.h"

#include <fnmatch.h>

namespace
{

/// From: server fails "api/user/*" result=700001 message=text times=1
std::string Fault(const Step& step)
{
    std::string json = "{\"path\":" + QuoteJson(step.Word(1));
    for (std::size_t i = 2; i < step.things.size(); ++i)
    {
        const std::string& word = step.Word(i);
        const auto equals = word.find('=');
        const std::string value = equals == std::string::npos ? "true" : word.substr(equals + 1);
        // Digits, dots and the word true go into the JSON bare, and everything else is quoted as a
        // string, "false" included.
        const bool isPlain = value == "true" || value.find_first_not_of("0123456789.") == std::string::npos;
        json += "," + QuoteJson(word.substr(0, equals)) + ":" + (isPlain ? value : QuoteJson(value));
    }
    return json + "}";
}

// Words other than "well" and "fails" are themselves what is posted to, with the second word as
// the JSON body, or {} where there is none.
void Server(Player& player, const Step& step)
{
    const bool isOfFaults = step.Says(0, "well") || step.Says(0, "fails");
    if (isOfFaults && !player.GetSetting().server)
        return; // another server's faults are its own affair
    if (step.Says(0, "well"))
    {
        player.Server().Post("clear");
        Player::waitsForOutside = true;
    }
    else if (step.Says(0, "fails"))
    {
        player.Server().Post("fail", Fault(step));
        // Once a fault that stalls has been set, the flag stays false through later faults,
        // because of the &=. Only "server well", which also clears the faults, sets it to true
        // again.
        Player::waitsForOutside &= !step.Option("stall");
    }
    else
        player.Server().Post(step.Word(0), step.things.size() > 1 ? step.Word(1) : "{}");
}

// "players" compares a number that the server keeps. Any other word is a pattern for the paths of
// the requests it has received, and the step expects one match if it names no number.
void Count(Player& player, const Step& step)
{
    if (!player.GetSetting().server)
        return;
    const std::string& pattern = step.Word(0);
    const auto fits = [&](const std::string& path) { return fnmatch(pattern.c_str(), path.c_str(), 0) == 0; };
    const long found = step.Says(0, "players") ? std::stol(player.Server().Get("players"))
                                               : std::ranges::count_if(player.Server().Requests(), fits);
    if (found != step.Number(1, 1))
        throw std::runtime_error(fmt::format("the server counts {}", found));
}

// ---- Time and chance ----

std::chrono::microseconds TimeOfDay(const std::string& text)
{
    // The date in front only completes the text for parsing and is taken off again with Date(), so
    // "5:30" gives five and a half hours. The form with seconds is tried first.
    for (const char* form : {"yyyy-MM-dd H:mm:ss", "yyyy-MM-dd H:mm"})
        if (const auto time = DateTime::Parse("2000-01-01 " + text, form))
            return *time - time->Date();
    throw std::runtime_error(text + " is no time of the day");
}

/// "+90m"
std::chrono::seconds Span(const std::string& text)
{
    static const std::map<char, int> units{{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
    long number = 0;
    char unit = 0;
    char more = 0;
    // The third conversion is there to catch leftovers: "+90m" fills two fields and gives 90 * 60
    // = 5400 seconds, while "+5min" fills three and is refused.
    if (std::sscanf(text.c_str(), "+%ld%c%c", &number, &unit, &more) != 2 || !units.contains(unit))
        throw std::runtime_error(text + " is nothing like +30s, +5m, +2h or +1d");
    return std::chrono::seconds(number * units.at(unit));
}

void SetClock(Player& player, const Step& step)
{
    const DateTime beginning = player.Server().Beginning();
    // A step that names no time of day gets the one at which the server's time began, not
    // midnight.
    const auto on = [&](DateTime day, std::size_t place)
    { return day.Date() + (place < step.things.size() ? TimeOfDay(step.Word(place)) : beginning - beginning.Date()); };
    if (step.Says(0, "day"))
        SharedTime::Set(on(beginning.AddDays(std::lround(step.Number(1)) - 1), 2));
    else if (const auto date = DateTime::Parse(step.Word(0), "yyyy-MM-dd"))
        SharedTime::Set(on(*date, 1));
    else
        SharedTime::Set(SharedTime::Now() + Span(step.Word(0)));
}

void Seed(Player& player, const Step& step)
{
    const int seed = static_cast<int>(step.Number(0));
    // The game and the server draw their own random numbers, so both need the seed for a journey
    // to repeat.
    Random::Seed(seed);
    player.Server().Seed(seed);
}

// ---- Requests that pages send by themselves, for journeys that need several at once ----

int unanswered = 0;

// Counts up before the request goes out and down only after a good answer. A failed request
// therefore stays in the count for good, and Answered reports it.
template<class Request>
Task<> Post()
{
    ++unanswered;
    if ((co_await Request().Post({})).ok)
        --unanswered;
}

void Send(Player&, const Step& step)
{
    // The journey names a request by its API path, which is compared with the name that the
    // request type itself gives.
    if (step.Word(0) == UserInfoRequest().GetApiName())
        Post<UserInfoRequest>().Forget();
    else if (step.Word(0) == HomeBadgeRequest().GetApiName())
        Post<HomeBadgeRequest>().Forget();
    else
        throw std::runtime_error("no such request can be sent from here");
}

void Answered(Player& player, const Step&)
{
    // Keeps the game running until the count is back at zero. A false result means that it did not
    // get there in time.
    if (!player.StepUntil([] { return unanswered == 0; }))
        throw std::runtime_error("a request still waits, or was given up");
}

const Verb UNNAMED[]{
    {"server", Server}, {"count", Count}, {"clock", SetClock}, {"seed", Seed}, {"send", Send}, {"answered", Answered},
};

} // namespace
