/*
 * Keeps one time for game and server: the server's time at Begin, plus the seconds of the game's
 * clock, plus all jumps made by Set. Begin has to come first, and its Control must outlive all
 * later calls.
 */
#include "SharedTime.h"

#include "Control.h"
#include "api/client/HttpManager.h"
#include "engine/base/Clock.h"

namespace
{

using Seconds = std::chrono::duration<double>;

const Control* server = nullptr;
DateTime beginning;
double jumped = 0; // seconds

double SecondsPassed()
{
    return Clock::Now() + jumped;
}

} // namespace

void SharedTime::Begin(const Control& control)
{
    server = &control;
    beginning = server->Now();
    HttpManager::secondsPassed = SecondsPassed;
    HttpManager::transport = [send = HttpManager::transport](HttpRequest request, CancelToken token)
    {
        TellServer();
        return send(std::move(request), std::move(token));
    };
}

DateTime SharedTime::Now()
{
    return beginning + std::chrono::round<std::chrono::microseconds>(Seconds(SecondsPassed()));
}

void SharedTime::Set(DateTime now)
{
    // Adds only the difference: from 12:00 to 12:05 are 300 seconds more, and going back
    // subtracts.
    jumped += Seconds(now - Now()).count();
    TellServer();
}

void SharedTime::TellServer()
{
    server->SetNow(Now());
}
