#pragma once

#include "resources/LayoutOf.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/BaseSceneTaskScheduler.h"
#include "shell/page/OpenPage.h"

namespace LayoutSceneName = YarboLayoutPathConfig::LayoutSceneName;

/// Ties a page's context to its layout, and prepares the page. It stands in the page's source file, since nobody else
/// needs to know it:
///
///     class GachaPageScheduler : public PageScheduler<GachaSceneContext, LayoutSceneName::GACHA>
///     {
///         Task<> Prepare() override { co_await GetGachaInfoTask(); }
///     };
///     PAGE(GachaPageScheduler)
///
/// A page with nothing to prepare says `using CardTopPageScheduler = PageScheduler<...>;` instead of the class.
/// The packer refuses the content when there is no such layout, or no page's controller stands on it.
template<class Context, const char* const& layout>
class PageScheduler : public BaseChangeSceneTaskScheduler<Context>
{
public:
    static constexpr const char* LAYOUT_PATH = layout;

    SceneSettingData GetSceneSettingData() const override { return {layout}; }
};

#define PAGE(Scheduler)                                                                                                \
    static const LayoutOf<BaseLayoutSceneController> layoutOf##Scheduler{Scheduler::LAYOUT_PATH};                      \
    [[maybe_unused]] static const bool isKnown##Scheduler =                                                            \
        PageKind::Add(typeid(Scheduler::Context), &RecordTypeOf<Scheduler::Context>,                                   \
                      []() -> SceneSchedulerPtr { return std::make_shared<Scheduler>(); });
