/*
 * Keeps a registry of page kinds by the type of their context and makes page schedulers from it.
 * MakePage looks a kind up by type or by name, Make builds the scheduler and copies the options,
 * and OpenPage hands the result to the scene manager. The variant with a name also fills the
 * context from JSON, member by member, so that one unreadable member does not cost the whole page.
 * An unknown context gives null, which OpenPage ignores.
 */
#include "shell/page/OpenPage.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "shell/page/YarboUiChangeSceneManager.h"

#include <cxxabi.h>

namespace
{

std::map<std::type_index, PageKind>& Kinds()
{
    // Built on first use, so Add also works from the static initializers of other sources, whose
    // order is not fixed.
    static std::map<std::type_index, PageKind> kinds;
    return kinds;
}

std::string NameOfType(std::type_index type)
{
    // __cxa_demangle allocates its result with malloc, hence std::free. It gives null on failure,
    // and then the raw name has to do. The result is also the contextName that Find compares, so a
    // change here changes the names by which pages are found.
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    return name ? name.get() : type.name();
}

SceneSchedulerPtr Make(const PageKind* kind, std::string_view contextName, const PageOptions& options)
{
    if (!kind)
    {
        LogError("there is no page for {}", contextName);
        return nullptr;
    }
    SceneSchedulerPtr page = kind->make();
    page->addScene = options.add;
    page->forceChangeScene = options.force;
    page->recordHistory = options.recordHistory;
    page->clearHistory = options.clearHistory;
    return page;
}

/// The members of a JSON object, each as an object of its own.
std::vector<std::string> SplitMembers(std::string_view object)
{
    // Cuts at the commas of the outermost level. {"a":1,"b":[2,3]} gives {"a":1} and {"b":[2,3]},
    // since the comma between 2 and 3 stands at depth 2. An empty object gives a single {}.
    std::vector<std::string> members;
    std::size_t start = 0;
    int depth = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < object.size(); ++i)
    {
        const char c = object[i];
        if (isInText)
        {
            // Steps over the character after a backslash, so an escaped quote does not end the
            // text.
            i += c == '\\';
            isInText = c != '"';
            continue;
        }
        // Tested before depth changes, so the brace that closes the whole object still counts as
        // depth 1 and ends the last member.
        if (depth == 1 && (c == ',' || c == '}'))
            members.push_back(fmt::format("{{{}}}", object.substr(start, i - start)));
        isInText = c == '"';
        depth += (c == '{' || c == '[') - (c == '}' || c == ']');
        // Tested after depth has changed, so the first brace, which has just raised it to 1,
        // starts the first member, while a nested one raises it to 2 and starts none.
        if (depth == 1 && (c == ',' || c == '{'))
            start = i + 1;
    }
    return members;
}

/// Whether the reading has left a number in an enumeration that has no such member. No page is ready for that.
bool HasUnknownChoice(const PageKind& kind, const BaseUISceneContext& context)
{
    // A fresh page supplies the defaults: a value equal to its default passes even if it has no
    // name in the enumeration.
    const SceneSchedulerPtr untouched = kind.make();
    for (const RecordType::Field& field : kind.fields().fields)
    {
        // The value is read through an int pointer below, which is right only for Int32 fields.
        if (!field.type->enumMembers || field.type->kind != FieldKind::Int32)
            continue;
        const auto in = [&](const BaseUISceneContext& one) { return *static_cast<const int*>(field.In(&one)); };
        if (in(context) != in(ContextOf(*untouched)) && EnumName(field.type->enumMembers, in(context)).empty())
            return true;
    }
    return false;
}

} // namespace

const PageKind* PageKind::Find(std::type_index context)
{
    const auto found = Kinds().find(context);
    return found == Kinds().end() ? nullptr : &found->second;
}

const PageKind* PageKind::Find(std::string_view contextName)
{
    for (const auto& [type, kind] : Kinds())
        if (kind.contextName == contextName)
            return &kind;
    return nullptr;
}

std::vector<const PageKind*> PageKind::All()
{
    std::vector<const PageKind*> all;
    // The pointers stay valid when more kinds are added, because a std::map does not move its
    // entries.
    for (const auto& [type, kind] : Kinds())
        all.push_back(&kind);
    // The order of type_index is not fixed between builds; sorting by name gives a steady one.
    std::ranges::sort(all, {}, &PageKind::contextName);
    return all;
}

bool PageKind::Add(std::type_index context, const RecordType& (*fields)(), SceneSchedulerPtr (*make)())
{
    // A second registration of the same type leaves the first in place and returns false.
    return Kinds().try_emplace(context, NameOfType(context), fields, make).second;
}

SceneSchedulerPtr MakePage(std::type_index context, const PageOptions& options)
{
    return Make(PageKind::Find(context), NameOfType(context), options);
}

SceneSchedulerPtr MakePage(std::string_view contextName, std::string_view json, const PageOptions& options)
{
    const PageKind* kind = PageKind::Find(contextName);
    SceneSchedulerPtr page = Make(kind, contextName, options);
    // Make has already logged the unknown name.
    if (!page)
        return nullptr;
    for (const std::string& member : SplitMembers(json))
    {
        // On trial first: a failed reading leaves half a list behind.
        const auto read = [&](const SceneSchedulerPtr& into)
        { return ReadJson(member, member.size(), kind->fields(), &ContextOf(*into)); };
        // Each member gets a trial page of its own, so a fault in one does not affect the check of
        // the next.
        const SceneSchedulerPtr trial = kind->make();
        std::string fault = read(trial);
        if (fault.empty() && HasUnknownChoice(*kind, ContextOf(*trial)))
            fault = "there is no such choice";
        // Reads the same member a second time, now into the real page. If b in {"a":1,"b":2} is at
        // fault, a is still set and b keeps its default.
        if (fault.empty())
            read(page);
        else
            LogWarning("{} is opened without {}: {}", contextName, member, fault);
    }
    return page;
}

BaseUISceneContext& ContextOf(const BaseSceneTaskScheduler& page)
{
    return *page.sceneContext;
}

void OpenPage(SceneSchedulerPtr page)
{
    if (page)
        YarboUiChangeSceneManager::Instance()->ProcessScene(page, page->addScene, page->forceChangeScene);
}

void GoBack()
{
    YarboUiChangeSceneManager::Instance()->BackScene().Forget();
}
