// What the player has, as the server knows it. Goods are written as in the tables: "4-1001", with a number
// "4-1001-500".

#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/userdata/UserInfo.h"
#include "tests/journeys/run/Control.h"
#include "tests/journeys/run/Notes.h"
#include "tests/journeys/run/Verb.h"

namespace
{

const std::string& PlayerId()
{
    return LocalSavePlayerInfo::Instance().playerId;
}

// Goods the player does not hold count as 0, but only when the text reads as two numbers joined by
// a hyphen. A mistyped name throws, so that it cannot pass for goods he has none of.
std::int64_t NumberOf(const std::string& goods, const Control::Holdings& holdings)
{
    if (int kind = 0, id = 0; std::sscanf(goods.c_str(), "%d-%d", &kind, &id) != 2 && !holdings.contains(goods))
        throw std::runtime_error(goods + " is nothing like 4-1001");
    return holdings.contains(goods) ? holdings.at(goods) : 0;
}

/// A line of a prepared player's file, now.
void Prepare(Player& player, const Step& step)
{
    // The step is put together again without its own verb: "prepare give 4-1001-500" sends the
    // server the line "give 4-1001-500".
    std::string line = step.Word(0);
    for (const Screen::Thing& thing : step.From(0).things)
        line += " " + thing.word;
    player.Server().Prepare(PlayerId(), line);
    if (!Store<UserInfo>().user)
        return; // the login will tell
    // The server has the new goods now, but the game's own store learns of them only from a new
    // answer, so the step asks for one and waits for it.
    player.Do("send api/user/info");
    player.Do("answered");
    player.Rest();
}

void Give(Player& player, const Step& step)
{
    // The verbs give and take both come here. step.word tells them apart, so "take 4-1001-500"
    // becomes "prepare take 4-1001-500".
    if (step.things.size() != 1)
        throw std::runtime_error("give 4-1001-500|2-10131-1");
    player.Do(fmt::format("prepare {} {}", step.word, step.Word(0)));
}

void Has(Player& player, const Step& step)
{
    if (const auto number = NumberOf(step.Word(0), player.Server().HoldingsOf(PlayerId())); number != step.Number(1))
        throw std::runtime_error(fmt::format("the player has {}", number));
}

struct Noted : Record
{
    Control::Holdings holdings;
    FIELDS(Record, holdings)

    static std::string File(const Player& player) { return player.GetSetting().folder + "/noted.json"; }
};

void Note(Player& player, const Step&)
{
    Noted noted;
    noted.holdings = player.Server().HoldingsOf(PlayerId());
    WriteNotes(Noted::File(player), noted);
}

// One check serves both directions. With 500 noted and 380 held now, spent computes -1 * (380 -
// 500) = 120. A number in the step must match exactly; without one, a change of at least 1 in the
// right direction will do.
template<int sign>
void Changed(Player& player, const Step& step)
{
    const auto noted = ReadNotes<Noted>(Noted::File(player));
    // Holdings without entries are taken to mean that nothing was noted.
    if (noted.holdings.empty())
        throw std::runtime_error("the step note has to come first");
    const auto before = NumberOf(step.Word(0), noted.holdings);
    const auto now = NumberOf(step.Word(0), player.Server().HoldingsOf(PlayerId()));
    const auto change = sign * (now - before);
    if (step.things.size() > 1 ? change != step.Number(1) : change <= 0)
        throw std::runtime_error(fmt::format("the player had {} and has {}", before, now));
}

const Verb UNNAMED[]{{"prepare", Prepare}, {"give", Give},         {"take", Give},        {"has", Has},
                     {"note", Note},       {"gained", Changed<1>}, {"spent", Changed<-1>}};

} // namespace
