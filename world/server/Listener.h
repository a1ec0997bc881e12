#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <vector>

struct MHD_Connection;
struct MHD_Daemon;

namespace server
{

/// A request of which all has come, and its answer.
struct Exchange
{
    MHD_Connection* connection;
    std::string method;
    std::string path; // without the leading "/"
    std::string body = {};

    int status = 200; // 0: no answer, the connection is cut
    std::string answer = {};
    const char* type = "text/plain";
    int cut = -1; // after how many bytes of the answer the connection is cut; -1: never

    void Say(std::string text, const char* itsType = "text/plain")
    {
        answer = std::move(text);
        type = itsType;
    }

    /// Whether a web page in a browser asks.
    bool IsFromPage() const;

    /// A value of the address or of a form that was posted; empty when there is none.
    std::string Parameter(const std::string& name) const;
};

/// An HTTP server on the loopback interface. Where too many connections are open, those go first that have been silent
/// or busy for longest. So nobody can keep the game out.
class Listener
{
public:
    /// Answers requests on threads of its own. Takes any free port for 0; throws std::runtime_error when the port is
    /// taken.
    Listener(int port, std::function<void(Exchange&)> answer);

    /// Ends all connections too, so that nobody waits for an idle one.
    ~Listener();

    int Port() const;

private:
    struct Callbacks;

    std::function<void(Exchange&)> _answer;
    std::mutex _mutex;
    std::vector<MHD_Connection*> _open; // in the order in which they came or had their last answer
    MHD_Daemon* _daemon;
};

} // namespace server
