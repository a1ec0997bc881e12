#pragma once

#include "engine/base/Json.h"
#include "world/server/Envelope.h"
#include "world/server/Player.h"
#include "world/server/World.h"

#include <concepts>

namespace server
{

/// What a handler works with. Whatever it changes in the player is kept when it succeeds and goes to the game with the
/// answer; a refused request leaves no trace.
struct Call
{
    Player& player;
    const World& world;
    const Tables& tables;
    const std::string now;  // game time, as the rows hold it
    const int number;       // what stands for "{0}" in the path
    const std::string mask; // hides the keys that the answer hands out
};

/// The answer's own fields, or why the request was refused.
struct Answer
{
    Envelope::AnswerCommon common;
    std::string body = "{}";

    Answer() = default;

    template<std::derived_from<Record> Own>
    Answer(const Own& own) : body(WriteJson(own))
    {
    }
};

/// The codes tell the game what to do: 1xxxxx show the message, 3xxxxx show it and go back to the title page.
Answer Refuse(int code, const std::string& message);

constexpr int impossible = 100001;
constexpr int notLoggedIn = 300001;

enum class Needs
{
    Nothing,
    Player,  // a registered one who proves who he is
    Session, // and has signed the request with the key of his last login
};

struct NoFields : Record
{
};

/// One address of the game's interface. Endpoints stand in arrays beside their handlers and make themselves known:
///
///     const Endpoint endpoints[] = {{"api/deck/update", UpdateDeck}};
///     Answer UpdateDeck(Call& call, const DeckUpdatePost& post) { ... }
class Endpoint
{
public:
    template<class Post>
    Endpoint(const char* path, Needs needs, Answer (*handler)(Call&, const Post&)) : _path(path), _needs(needs)
    {
        _handle = [handler](Call& call, const std::string& body)
        {
            Post post;
            const std::string error = ReadJson(body, post);
            return error.empty() ? handler(call, post) : Refuse(impossible, error);
        };
        All().push_back(this);
    }

    template<class Post>
    Endpoint(const char* path, Answer (*handler)(Call&, const Post&)) : Endpoint(path, Needs::Session, handler)
    {
    }

    Endpoint(const Endpoint&) = delete;

    /// The endpoint of a path, and the number that stands in it for "{0}".
    static std::pair<const Endpoint*, int> Find(std::string_view path);

    Needs What() const { return _needs; }
    Answer Handle(Call& call, const std::string& body) const { return _handle(call, body); }

private:
    static std::vector<const Endpoint*>& All();

    std::string_view _path;
    Needs _needs;
    std::function<Answer(Call&, const std::string&)> _handle;
};

} // namespace server
