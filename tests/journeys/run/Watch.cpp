/*
 * Collects findings from three sources: the game's log, which arrives line by line through Hear,
 * the server's log, which is read on whenever a step begins or findings are asked for, and the
 * texts on the screen, which Look examines. Errors from both logs pass through NoteError, which
 * drops those that were announced. What remains ends in Note, which files it under the current
 * step. The mutex is recursive because these methods call each other while holding it.
 */
#include "Watch.h"

#include "Screen.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/TextInput.h"

namespace
{

constexpr std::string_view layoutLine = "building layout ";

/// The first "{0}", "{1:D2}", "${name}", "[:name]" or "[NameDesc]" from a place on. What a player types into the middle
/// of one makes it none.
std::string_view NextPlaceholder(std::string_view text, std::size_t& at)
{
    // The cast is needed because the functions of cctype are undefined for negative values, which
    // the bytes of UTF-8 text can have.
    const auto is = [](int (*kind)(int), char c) { return kind(static_cast<unsigned char>(c)) != 0; };
    while ((at = text.find_first_of("{[$", at)) != std::string_view::npos)
    {
        // Steps past the bracket whether or not it opens a placeholder, so the search always moves
        // on and the next call begins behind it.
        const std::string_view rest = text.substr(at++);
        // Just one digit counts: "{0}" and "{1:D2}" do, "{12}" does not.
        const bool isNumbered =
            rest.size() > 2 && rest[0] == '{' && is(std::isdigit, rest[1]) && (rest[2] == '}' || rest[2] == ':');
        const auto end = isNumbered || rest.starts_with("${") ? rest.find('}')
                         : rest[0] == '['                     ? rest.find(']')
                                                              : std::string_view::npos;
        if (end == std::string_view::npos)
            continue;
        const std::string_view found = rest.substr(0, end + 1);
        // Keeps the closing bracket: "[:name]" gives "name]" and "[NameDesc]" gives "NameDesc]".
        // The test below leaves it off and wants nothing but letters before it.
        const std::string_view name = found.substr(found.starts_with("[:") ? 2 : 1);
        if (found[0] != '[' ||
            ((found[1] == ':' || name.ends_with("Desc]")) &&
             std::ranges::all_of(name.substr(0, name.size() - 1), [&](char c) { return is(std::isalpha, c); })))
            return found;
    }
    return {};
}

// Goes by the type names of the components on the node and its parent, so a new scrolling
// component counts if its name contains one of the two words.
bool IsMadeToScroll(const Node& node)
{
    const auto scrolls = [](const Component* component)
    {
        const std::string_view type = typeid(*component).name();
        return type.contains("Scroll") || type.contains("Marquee");
    };
    return node.GetInParents<TextInput>() || std::ranges::any_of(node.Components(), scrolls) ||
           std::ranges::any_of(node.Parent()->Components(), scrolls);
}

/// The room above and below the letters of the outer lines may stand out.
bool Fits(const Label& label)
{
    // A room of 0 or less sets no limit, and one unit is allowed for rounding. With a leading of
    // 10, a label 40 high takes a layout of up to 51.
    const TextLayout& layout = label.GetLayout();
    const Vec2 room = label.GetNode().Size();
    const float leading = TextLayout::LineHeight(layout.FontSize()) - layout.FontSize();
    return (room.x <= 0 || layout.Size().x <= room.x + 1) && (room.y <= 0 || layout.Size().y <= room.y + leading + 1);
}

} // namespace

Watch::Watch(const std::string& logFile, const std::string& serverLog)
    : _log(logFile, std::ios::app), _serverLog(serverLog, std::ios::ate)
{
    // Layout names are logged as Info; at a higher level they would not be heard.
    SetLogLevel(LogLevel::Info);
    SetLogReceiver([this](LogLevel level, std::string_view line) { Hear(level, line); });
}

Watch::~Watch()
{
    // The receiver holds this object and must not outlive it.
    SetLogReceiver({});
    SetLogLevel(LogLevel::Warning);
}

void Watch::At(std::string step)
{
    const std::scoped_lock lock(_mutex);
    // Read before the step changes, so that errors the server has logged up to now are filed under
    // the step before.
    ReadServerLog();
    _log << step << std::endl;
    _step = std::move(step);
}

void Watch::Expect(std::string text, bool mustCome)
{
    const std::scoped_lock lock(_mutex);
    _expected.push_back({std::move(text), _step, mustCome});
}

void Watch::Hear(LogLevel level, std::string_view line)
{
    const std::scoped_lock lock(_mutex);
    // Layout names go into the set alone and are not written to the log file.
    if (level == LogLevel::Info && line.starts_with(layoutLine))
        _layouts.emplace(line.substr(layoutLine.size()));
    else
        _log << (level == LogLevel::Info      ? "  "
                 : level == LogLevel::Warning ? "  warning: "
                                              : "  error: ")
             << line << std::endl;
    if (level >= LogLevel::Error)
        NoteError("game", line);
}

void Watch::ReadServerLog()
{
    constexpr std::string_view error = "error: ";
    // Reading to the end leaves the stream in a failed state; without this, lines that the server
    // adds later would never be read.
    _serverLog.clear();
    for (std::string line; std::getline(_serverLog, line);)
    {
        _log << "  server: " << line << std::endl;
        if (line.starts_with(error))
            NoteError("server", line.substr(error.size()));
    }
}

void Watch::NoteError(std::string_view whose, std::string_view line)
{
    bool isExpected = false;
    // Goes through all of them, since one line may answer several. An expectation that has been
    // met stays and excuses later errors too.
    for (Expected& expected : _expected)
        if (line.contains(expected.text))
        {
            isExpected = true;
            expected.isMissed = false;
        }
    if (!isExpected)
        Note(fmt::format("an error in the {}'s log: {}", whose, line));
}

void Watch::Note(const std::string& finding)
{
    const std::scoped_lock lock(_mutex);
    // The same finding counts once, under the step that saw it first.
    if (_noted.insert(finding).second)
        _findings += fmt::format("{}\n  {}\n", _step, finding);
}

void Watch::Look(bool isAtRest)
{
    std::set<std::string> faults;
    Screen::Each(
        [&](Node& node)
        {
            const std::string text = Screen::TextOf(node);
            if (text.empty())
                return;
            // NextPlaceholder moves this on, so one text can yield several faults.
            std::size_t at = 0;
            for (std::string_view found; !(found = NextPlaceholder(text, at)).empty();)
                if (!_typed.contains(found))
                    faults.insert(fmt::format("{} was not filled in: \"{}\" in {}", found, text, node.Path()));
            const Label& label = *node.Get<Label>();
            if (!Fits(label) && !IsMadeToScroll(node))
                faults.insert(fmt::format("\"{}\" needs {:.0f} x {:.0f} and does not fit the {:.0f} x {:.0f} of {}",
                                          text, label.GetLayout().Size().x, label.GetLayout().Size().y, node.Width(),
                                          node.Height(), node.Path()));
        });
    for (const std::string& fault : faults)
        if (isAtRest || _suspected.contains(fault))
            Note(fault);
    // Replaced as a whole: while things move, a fault has to be in two looks in a row, and one
    // that was absent in between starts anew.
    _suspected = std::move(faults);
}

bool Watch::HasFindings()
{
    const std::scoped_lock lock(_mutex);
    ReadServerLog();
    return !_findings.empty();
}

std::string Watch::Report(bool isAtEnd)
{
    const std::scoped_lock lock(_mutex);
    ReadServerLog();
    std::string report = _findings;
    for (const Expected& expected : _expected)
        if (isAtEnd && expected.isMissed)
            report += expected.step + "\n  no such error came\n";
    return report;
}

std::set<std::string> Watch::Layouts()
{
    const std::scoped_lock lock(_mutex);
    return _layouts;
}
