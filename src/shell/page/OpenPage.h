#pragma once

#include "shell/page/BaseUISceneContext.h"

#include <typeindex>

/// How a page takes its place.
struct PageOptions
{
    bool force = false;        // also when that page is on screen already
    bool add = false;          // on top of the current page, which sleeps meanwhile
    bool recordHistory = true; // false: no step back leads to it
    bool clearHistory = false; // no step back leads to the pages before it
    std::optional<LayoutSceneTransitionType> transition;
    bool preload = true; // false: the current page stays on screen while the new one is prepared
};

/// The pages that the program has, by the type of their context.
struct PageKind
{
    std::string contextName;
    const RecordType& (*fields)();
    SceneSchedulerPtr (*make)(); // with a context of default values

    /// Null when there is no such page.
    static const PageKind* Find(std::type_index context);
    static const PageKind* Find(std::string_view contextName);
    static std::vector<const PageKind*> All();
    static bool Add(std::type_index context, const RecordType& (*fields)(), SceneSchedulerPtr (*make)());
};

/// A page with a context of default values. Null, with an error in the log, when there is no such page.
SceneSchedulerPtr MakePage(std::type_index context, const PageOptions& options);
BaseUISceneContext& ContextOf(const BaseSceneTaskScheduler& page);

/// A page that is to be opened later: the `nextScheduler` of a story, say.
template<std::derived_from<BaseUISceneContext> Context>
SceneSchedulerPtr MakePage(Context context, const PageOptions& options = {})
{
    if (options.transition)
        context.transitionType = *options.transition;
    context.preloadTransision &= options.preload;
    SceneSchedulerPtr page = MakePage(typeid(Context), options);
    if (page)
        static_cast<Context&>(ContextOf(*page)) = std::move(context);
    return page;
}

/// By the name of its context's type, with the fields of a JSON object. Those that do not fit keep their defaults.
SceneSchedulerPtr MakePage(std::string_view contextName, std::string_view json, const PageOptions& options = {});

/// Starts the change to a page that MakePage gave; does nothing with none.
void OpenPage(SceneSchedulerPtr page);

/// Starts the change to the page that has this type of context:
///     OpenPage(GachaSceneContext{.initGachaId = id}, {.force = true});
template<std::derived_from<BaseUISceneContext> Context>
void OpenPage(Context context, const PageOptions& options = {})
{
    OpenPage(MakePage(std::move(context), options));
}

/// Starts the step back to the page before this one.
void GoBack();
