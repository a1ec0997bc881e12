#pragma once

#include "engine/base/Record.h"

#include <condition_variable>
#include <mutex>
#include <vector>

namespace server
{

/// What shall go wrong with the next requests for a path. Of the ways to answer, the first that is set counts; a stall
/// comes before it.
struct Fault : Record
{
    std::string path = "*"; // without the leading "/"; "*" stands for anything
    int times = 1;          // how many requests; 0: all until the faults are cleared
    double stall = 0;       // seconds before anything happens
    bool refuse = false;    // the connection is cut, the request is not carried out
    int status = 0;         // this HTTP status, not carried out
    int result = 0;         // this result code, not carried out; only for the game's interface
    std::string message;    // goes with the result code
    int cut = -1;           // carried out, but the connection is cut after so many bytes of the answer
    bool damage = false;    // carried out, but one byte in the middle of the answer is wrong
    FIELDS(Record, path, times, stall, refuse, status, result, message, cut, damage)
};

/// The faults in force. May be called from any thread.
class Faults
{
public:
    void Add(Fault fault);

    /// Also ends the stalls that are being waited for.
    void Clear();

    /// The fault for a request that has come in, after its stall; without effect when there is none.
    Fault Take(const std::string& path);

private:
    std::mutex _mutex;
    std::condition_variable _cleared;
    int _clearings = 0;
    std::vector<Fault> _faults;
};

} // namespace server
