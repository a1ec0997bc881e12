#pragma once

#include "Journey.h"

/// What the sweep learns from a journey that is left in peace.
struct Course : Record
{
    struct Request : Record
    {
        std::string path;                 // as a pattern; one stands for all bundles
        int sitting = 0;                  // in which it came first
        int payments = 0;                 // how often it changed the player's goods
        std::vector<std::string> results; // what the screen showed for its first answer
        FIELDS(Record, path, sitting, payments, results)
    };
    std::vector<Request> requests;
    std::int64_t frames = 0;
    Control::Holdings holdings; // at the end
    bool hasOwnFaults = false;
    bool hasStruck = false;  // of a disturbed journey: the fault came
    bool isOver = false;     // and has ended
    bool hasRetried = false; // the game offered a retry
    bool hasStopped = false; // the steps did not go on
    FIELDS(Record, requests, frames, holdings, hasOwnFaults, hasStruck, isOver, hasRetried, hasStopped)

    Request& Of(const std::string& path, int sitting);
};

/// One way for a request to fail.
struct Fault
{
    const char* name;
    int result = 0;            // of a refusal
    bool reachesServer = true; // false: there is no network
};

/// A journey played once, with the first request for one path failing or with none.
class Trial
{
public:
    Trial(const std::string& script, const std::string& name, const Journey::Options& options);

    /// Empty when the journey fails by itself.
    std::optional<Course> Undisturbed();
    /// False when the game does not get over it; what went wrong is printed.
    bool Disturbed(const Course& usual, const Course::Request& request, const Fault& fault);

private:
    class Run;

    std::optional<Course> Play(const Course::Request* request, const Fault* fault);

    std::vector<Sitting> _sittings;
    Journey _journey;
};
