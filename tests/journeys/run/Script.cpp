#include "Script.h"

#include <charconv>
#include <fstream>

namespace
{

/// Words, and texts in quotes.
std::vector<Screen::Thing> Split(std::string_view line)
{
    std::vector<Screen::Thing> things;
    for (;;)
    {
        const auto start = line.find_first_not_of(" \t\r");
        if (start == std::string_view::npos || line[start] == '#')
            return things;
        line.remove_prefix(start);
        const bool isText = line.front() == '"';
        const auto end = isText ? line.find('"', 1) : line.find_first_of(" \t\r");
        if (isText && end == std::string_view::npos)
            throw std::runtime_error("a text has no closing quote");
        things.push_back({std::string(isText ? line.substr(1, end - 1) : line.substr(0, end)), isText});
        line.remove_prefix(std::min(line.size(), isText ? end + 1 : end));
    }
}

} // namespace

std::string Step::Text() const
{
    std::string text = fmt::format("{}:{}: {}", file, line, word);
    for (const Screen::Thing& thing : things)
        text += thing.isText ? " \"" + thing.word + "\"" : " " + thing.word;
    return text;
}

double Step::Number(std::size_t place, double otherwise) const
{
    if (place >= things.size())
        return otherwise;
    const std::string& word = things[place].word;
    double number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size())
        throw std::runtime_error(word + " is no number");
    return number;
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
        Step step{.file = std::filesystem::path(path).filename(), .line = number};
        try
        {
            step.things = Split(line);
        }
        catch (const std::exception& error)
        {
            throw std::runtime_error(fmt::format("{}:{}: {}", step.file, number, error.what()));
        }
        if (step.things.empty())
            continue;
        step.word = step.things.front().word;
        step.things.erase(step.things.begin());
        if (step.word == "follow" && !step.things.empty())
            std::ranges::move(
                ReadScript(std::filesystem::path(path).parent_path() / "parts" / (step.things.front().word + ".txt")),
                std::back_inserter(steps));
        else
            steps.push_back(std::move(step));
    }
    return steps;
}
