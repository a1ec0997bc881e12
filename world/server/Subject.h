#pragma once

#include "world/server/Endpoint.h"
#include "world/server/Words.h"

struct HomeGetResponse;

namespace server
{

struct Deed;

/// A kind of line in the files of prepared players, by its first word.
struct Line
{
    std::string_view word;
    void (*apply)(Call&, Words&);
};

/// All that one part of the game adds to the server. Each file of subjects/ ends with one:
///
///     const Subject subject({.endpoints = {Handles<DeckUpdateRequest>(UpdateDeck)}, .onRegister = MakeDecks});
class Subject
{
public:
    struct Parts
    {
        std::vector<Endpoint> endpoints;
        void (*onRegister)(Call&);               // the new player has his name and his first goods
        void (*onRequest)(Call&);                // before the handler of each request within a session
        void (*onLogin)(Call&);                  // "api/user/info"
        void (*onHome)(Call&, HomeGetResponse&); // "api/home/get"
        void (*onDeed)(Call&, const Deed&);      // a handler has reported what the player did
        std::vector<Line> lines;
    };

    explicit Subject(Parts parts) : _parts(std::move(parts)) { All().push_back(&_parts); }
    Subject(const Subject&) = delete;

    /// Calls that function of every subject that has it, in no order to rely on.
    template<class Function, class... Arguments>
    static void Tell(Function Parts::* function, Arguments&&... arguments)
    {
        for (const Parts* subject : All())
            if (subject->*function)
                (subject->*function)(arguments...);
    }

    static std::vector<const Endpoint*> Endpoints();

    /// The endpoint of a path, and the number that stands in it for "{0}".
    static std::pair<const Endpoint*, int> FindEndpoint(std::string_view path);

    /// Applies the lines of a prepared player. Throws std::runtime_error with the one that is wrong.
    static void Prepare(Call& call, const std::string& lines);

    /// Throws std::logic_error when a path or a line's word is there twice.
    static void CheckAll();

private:
    static std::vector<const Parts*>& All();
    static const Line& LineOf(std::string_view word);

    Parts _parts;
};

} // namespace server
