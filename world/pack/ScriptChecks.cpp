#include "world/pack/ScriptChecks.h"

#include "core/util/CSVParser.h"
#include "engine/base/Utf8.h"
#include "masterdata/Cells.h"
#include "rules/StoryText.h"
#include "story/script/StoryScript.h"

namespace pack
{

namespace
{

constexpr std::size_t MostLines = 2;
constexpr int MostCharacters = 30; // a line, without the player's names

/// The cells that the game reads as numbers, as they are written: to the game a misspelt one is 0.
struct WrittenNumbers : Record
{
    std::string messageAction, chara1Action, chara2Action, chara3Action, chara4Action, bgAction;
    FIELDS(Record, messageAction, chara1Action, chara2Action, chara3Action, chara4Action, bgAction)
};

/// The header or a row, which quotes may spread over several lines of the file.
struct Written
{
    int line;
    std::size_t cells = 1;
};

std::vector<Written> FindRows(std::string_view text)
{
    std::vector<Written> rows{{1}};
    int line = 1;
    bool isQuoted = false;
    for (std::size_t at = 0; at < text.size(); ++at)
    {
        isQuoted ^= text[at] == '"';
        line += text[at] == '\n';
        rows.back().cells += text[at] == ',' && !isQuoted;
        if (text[at] == '\n' && !isQuoted && at + 1 < text.size())
            rows.push_back({line});
    }
    return rows;
}

class ScriptCheck
{
public:
    ScriptCheck(const std::string& path, const Plan& plan, std::vector<std::string>& problems)
        : _path(path), _plan(plan), _problems(problems)
    {
    }

    void Run(std::string_view text)
    {
        const std::vector<Written> written = FindRows(text);
        if (!HasRightShape(text, written))
            return;
        const std::vector<StoryData> rows = StoryUtil::ParseCsv(text);
        const std::vector<WrittenNumbers> numbers = CSVParser<WrittenNumbers>::Parse(text);
        const int count = static_cast<int>(std::min(rows.size(), written.size() - 1));
        for (int i = 0; i < count; ++i)
        {
            _line = written[i + 1].line;
            if (rows[i].id != i + 1)
                Complain(fmt::format("its id should be {}", i + 1));
            CheckActions(numbers[i]);
            CheckNumbers(rows[i]);
            CheckJumps(rows[i], i + 1, count);
            CheckReplies(rows, i);
            CheckSkip(rows, i);
            CheckText(rows[i].message);
            for (const std::string& name : StoryUtil::GetAssetNames(rows[i]))
                if (!_plan.contains(name))
                    Complain("there is no bundle " + name);
        }
    }

private:
    void Complain(const std::string& what) { _problems.push_back(fmt::format("assets/{}:{}: {}", _path, _line, what)); }

    bool HasRightShape(std::string_view text, const std::vector<Written>& written)
    {
        const std::size_t before = _problems.size();
        if (written.size() < 2)
            Complain("a script needs a header and a row");
        for (const std::string_view column : Cells::Split(text.substr(0, text.find_first_of("\r\n")), ','))
            if (!RecordTypeOf<StoryData>().Find(column))
                Complain(fmt::format("there is no column \"{}\"", column));
        for (const Written& row : written)
            if (_line = row.line; row.cells != written.front().cells)
                Complain(fmt::format("{} cells, but {} columns", row.cells, written.front().cells));
        return _problems.size() == before;
    }

    void CheckActions(const WrittenNumbers& row)
    {
        for (const std::string& cell :
             {row.messageAction, row.chara1Action, row.chara2Action, row.chara3Action, row.chara4Action, row.bgAction})
        {
            const auto action = cell.empty() ? 0 : Cells::TryInt(cell);
            if (!action || NameOf(static_cast<StoryAction>(*action)).empty())
                Complain(fmt::format("there is no action \"{}\"", cell));
        }
    }

    void CheckNumbers(const StoryData& row)
    {
        for (const std::string& cell : {row.bgEffectFront, row.bgEffectBack, row.frontImgXy, row.gotoId})
            if (!cell.empty() && StoryUtil::GetGotoIds(cell).size() != Cells::Split(cell, '|').size())
                Complain(fmt::format("\"{}\" should be whole numbers", cell));
        for (const std::string_view zoom : Cells::Split(row.zoom, '|'))
            if (!zoom.empty() && !Cells::TryFloat(zoom))
                Complain(fmt::format("the zoom \"{}\" is no number", zoom));
    }

    void CheckJumps(const StoryData& row, int id, int lastId)
    {
        const std::vector<int> targets = StoryUtil::GetGotoIds(row.gotoId);
        for (const int target : targets)
            if (target != 0 && (target <= id || target > lastId))
                Complain(fmt::format("it jumps to {}, which is no row ahead", target));
        const std::size_t answers = Cells::Split(row.choice, '|').size();
        if (!row.choice.empty() && (answers != targets.size() || answers > StoryConst::MAX_CHOICE_COUNT))
            Complain(fmt::format("{} answers with {} targets; up to three, each with one", answers, targets.size()));
    }

    /// A reply without a jump at its end would go on with the reply to the next answer.
    void CheckReplies(const std::vector<StoryData>& rows, int question)
    {
        if (rows[question].choice.empty())
            return;
        for (const int target : StoryUtil::GetGotoIds(rows[question].gotoId))
            if (target > question + 2 && target <= std::ssize(rows) && rows[target - 2].gotoId.empty())
                Complain(fmt::format("row {} reads on into the reply to another answer", target - 1));
    }

    static bool EndsSkip(const StoryData& row) { return !row.choice.empty() || !row.movie.empty(); }

    /// A skip leads to the next question or movie. Its reader has not come through the places in between.
    void CheckSkip(const std::vector<StoryData>& rows, int stop)
    {
        if (!EndsSkip(rows[stop]))
            return;
        for (const auto& [column, cell] : {std::pair("bg", &StoryData::bg), std::pair("bgm", &StoryData::bgm)})
        {
            int i = stop;
            while (i > 0 && (rows[i].*cell).empty() && (i == stop || !EndsSkip(rows[i])))
                --i;
            if (i > 0 && !(rows[i].*cell).empty() && !EndsSkip(rows[i]))
                Complain(fmt::format("a skip leads here: name the {} \"{}\" again", column, rows[i].*cell));
        }
    }

    void CheckText(const std::string& message)
    {
        const std::string text = StoryUtil::ReplaceUserName(message, "", "", "");
        if (text.contains("[:"))
            Complain("it has an unknown placeholder");
        const auto lines = Cells::Split(text, '\n');
        const auto isTooLong = [](std::string_view line) { return Utf8::Count(line) > MostCharacters; };
        if (lines.size() > MostLines || std::ranges::any_of(lines, isTooLong))
            Complain(fmt::format("the window holds {} lines of {} characters", MostLines, MostCharacters));
    }

    const std::string& _path;
    const Plan& _plan;
    std::vector<std::string>& _problems;
    int _line = 1;
};

} // namespace

void CheckScripts(const Sources& sources, const Plan& plan, std::vector<std::string>& problems)
{
    for (const std::string& path : sources.Below("misc/story/"))
        if (path.ends_with(".csv"))
            ScriptCheck(path, plan, problems).Run(sources.Find(path)->text);
}

void CheckStories(const Tables& tables, const Plan& plan, std::vector<std::string>& problems)
{
    for (const auto& [name, rows] : tables.All())
    {
        if (!name.starts_with("/love/story/") && !name.starts_with("/kareshi/story/"))
            continue;
        const std::string folder = "misc/story" + name.substr(0, name.find('/', 1));
        for (const Tables::Row& row : rows)
        {
            const auto id = row.find("id");
            const std::string script = id == row.end() ? "" : fmt::format("{}/{}_csv", folder, id->second);
            if (!script.empty() && !plan.contains(script))
                problems.push_back(fmt::format("{}: there is no script {}", tables.Place(name, &row), script));
        }
    }
}

} // namespace pack
