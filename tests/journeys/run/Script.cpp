/*
 * Turns the text of a journey into steps. ReadScript hands each line to Step::Read, which cuts it
 * into things from the left, joins the related ones and makes the first of them the step's word.
 * Where a line follows a part, the part's file is read in the same way, and its steps either take
 * the line's place or stay with the step. The other methods look things up in a finished step by
 * their place, counted from 0 behind the word.
 */
#include "Script.h"

#include <charconv>
#include <fstream>

namespace
{

using Thing = Screen::Thing;

constexpr std::string_view blanks = " \t\r";

// The whole word has to be the number, so "12px" gives nothing. A leading plus goes first because
// from_chars does not take one.
template<class T>
std::optional<T> ToNumber(std::string_view word)
{
    if (word.starts_with('+'))
        word.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    return error == std::errc() && end == word.data() + word.size() ? std::optional(number) : std::nullopt;
}

std::string_view Take(std::string_view& line, std::size_t count)
{
    // A count beyond the end, npos too, takes all that is left. remove_prefix must not go past the
    // end, so it gets the size of what was taken and not the count.
    const std::string_view taken = line.substr(0, count);
    line.remove_prefix(taken.size());
    return taken;
}

/// Word, "text" or ="text", each also with [2] behind it.
Thing TakeThing(std::string_view& line)
{
    if (line.starts_with('{'))
        return {std::string(Take(line, line.rfind('}') == std::string_view::npos ? line.size() : line.rfind('}') + 1))};

    Thing thing{.isText = line.starts_with('"') || line.starts_with("=\""), .isWhole = line.starts_with("=\"")};
    if (thing.isText)
    {
        Take(line, thing.isWhole ? 2 : 1);
        if (!line.contains('"'))
            throw std::runtime_error("a text has no closing quote");
        thing.word = Take(line, line.find('"'));
        Take(line, 1);
    }
    else
        thing.word = Take(line, line.find_first_of(" \t\r["));

    // What stands right behind a word or text, up to the next blank, has to be its number: "Ok"[2]
    // leaves [2] here and nth becomes 2, while [], [0] and [x] throw.
    if (const std::string_view rest = Take(line, line.find_first_of(blanks)); !rest.empty())
    {
        const bool isPlace = rest.starts_with('[') && rest.ends_with(']');
        thing.nth = isPlace ? ToNumber<int>(rest.substr(1, rest.size() - 2)).value_or(0) : 0;
        if (thing.nth < 1)
            throw std::runtime_error(
                fmt::format("what is {} behind {}? [1] is the first of several", rest, thing.word));
    }
    return thing;
}

/// Makes one thing of "A in B" and of "A beside B".
void JoinRelated(std::vector<Thing>& things)
{
    // From the right, so that B has its own relation before it moves into A: "tap A in B beside C"
    // first makes "B beside C", then puts A in that. Place 0 is the step's word and 1 the first
    // possible A, so no relation stands before 2.
    for (auto at = std::ssize(things) - 2; at > 1; --at)
    {
        if (things[at].isText || (things[at].word != "in" && things[at].word != "beside"))
            continue;
        things[at - 1].relation = things[at].word == "in" ? Thing::Relation::In : Thing::Relation::Beside;
        things[at - 1].other = std::make_shared<Thing>(std::move(things[at + 1]));
        things.erase(things.begin() + at, things.begin() + at + 2);
        // Passes over A, which is no relation even when its word is "in".
        --at;
    }
}

} // namespace

Step Step::Read(std::string_view text, std::string file, int line)
{
    Step step{.file = std::move(file), .line = line};
    try
    {
        while (Take(text, text.find_first_not_of(blanks)), !text.empty() && !text.starts_with('#'))
            step.things.push_back(TakeThing(text));
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(fmt::format("{}:{}: {}", step.file, line, error.what()));
    }
    // The step's word is still the first of the things here, as JoinRelated counts on; From(0)
    // then takes it out.
    JoinRelated(step.things);
    return step.things.empty() ? step : step.From(0);
}

std::string Step::Text() const
{
    std::string text = file.empty() ? word : fmt::format("{}:{}: {}", file, line, word);
    for (const Screen::Thing& thing : things)
        text += " " + thing.Text();
    return text;
}

const Thing& Step::Thing(std::size_t place) const
{
    if (place >= things.size())
        throw std::runtime_error("the line ends too early; tests/journeys/README.md tells the steps");
    return things[place];
}

bool Step::Says(std::size_t place, std::string_view keyword) const
{
    return place < things.size() && !things[place].isText && things[place].word == keyword;
}

bool Step::IsNumber(std::size_t place) const
{
    return place < things.size() && !things[place].isText && ToNumber<double>(things[place].word);
}

double Step::Number(std::size_t place) const
{
    const auto number = ToNumber<double>(Word(place));
    if (!number)
        throw std::runtime_error(Word(place) + " is no number");
    return *number;
}

double Step::Number(std::size_t place, double otherwise) const
{
    // Only a missing place gives the other value; a word there that is no number still throws.
    return place < things.size() ? Number(place) : otherwise;
}

std::optional<std::string> Step::Option(std::string_view name) const
{
    for (const Screen::Thing& thing : things)
        if (const auto equals = thing.word.find('='); !thing.isText && thing.word.substr(0, equals) == name)
            return equals == std::string::npos ? "" : thing.word.substr(equals + 1);
    return std::nullopt;
}

Step Step::From(std::size_t place) const
{
    // Braces are evaluated from left to right, so Word throws for a missing place before an
    // iterator goes past the end.
    return {file, line, Word(place), {things.begin() + place + 1, things.end()}, part};
}

std::vector<Step> ReadScript(const std::string& path)
{
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("there is no journey " + path);
    std::vector<Step> steps;
    std::string line;
    for (int number = 1; std::getline(file, line); ++number)
    {
        Step step = Step::Read(line, std::filesystem::path(path).filename(), number);
        const std::size_t count = step.things.size();
        if ((step.word == "follow" && count == 1) || (count > 2 && step.Says(count - 2, "follow")))
        {
            // A script that lies elsewhere may use the project's parts too.
            const std::string part = "parts/" + step.Word(count - 1) + ".txt";
            const auto beside = std::filesystem::path(path).parent_path() / part;
            step.part = ReadScript(std::filesystem::exists(beside) ? beside.string() : "tests/journeys/" + part);
        }
        if (step.word == "follow" && count == 1)
            std::ranges::move(step.part, std::back_inserter(steps)); // it may hold a start
        else if (!step.word.empty())
            steps.push_back(std::move(step));
    }
    return steps;
}
