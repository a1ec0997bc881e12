#pragma once

#include "engine/base/Node.h"
#include "shell/page/BaseTaskScheduler.h"
#include "shell/page/BaseUISceneContext.h"

/// What a page loads. Two schedulers with the same name are the same page.
struct SceneSettingData
{
    std::string sceneName; // the bundle of its layout
};

/// Prepares one page and remembers how it was opened. Pages derive PageScheduler.
class BaseSceneTaskScheduler : public BaseTaskScheduler, public std::enable_shared_from_this<BaseSceneTaskScheduler>
{
public:
    virtual SceneSettingData GetSceneSettingData() const = 0;

    /// Null when this is another page.
    template<class Context>
    std::shared_ptr<Context> GetSceneContext() const
    {
        return ContextType() == typeid(Context) ? std::static_pointer_cast<Context>(sceneContext) : nullptr;
    }
    /// 0 for a page that belongs to none.
    virtual int GetEventId() const = 0;
    virtual int GetCampaignId() const = 0;

    std::shared_ptr<BaseUISceneContext> sceneContext; // never null
    Ptr<Node> mainContent;                            // the page itself, while it stands
    bool recordHistory = true;
    bool clearHistory = false;
    bool isOnlyClearHistoryAtFirstTime = false; // a later return keeps the history
    bool addScene = false;                      // opened on top of the page before
    bool forceChangeScene = false;
    std::function<void()> popSceneCallBack; // when the page was on top of another and is left

protected:
    /// Asks the server, downloads: whatever the page needs before it is built, on every opening and every return.
    /// When it throws, the page before stays.
    virtual Task<> Prepare() { return {}; }

    /// Gives the page up for a reason that is no fault of ours, such as an unknown id in a jump string.
    [[noreturn]] void Refuse(std::string_view reason) const;
    /// Ends a Prepare whose page is no longer wanted; for between steps that the player would see.
    void StopIfOvertaken() const;

private:
    class Preparation;

    virtual const std::type_info& ContextType() const = 0;
    void Init() final;
};

/// For a page that chooses its layout itself.
template<class PageContext>
class BaseChangeSceneTaskScheduler : public BaseSceneTaskScheduler
{
public:
    using Context = PageContext;

    BaseChangeSceneTaskScheduler() { sceneContext = std::make_shared<Context>(); }

    Context& GetContext() const { return static_cast<Context&>(*sceneContext); }

    int GetEventId() const override
    {
        if constexpr (EventBaseSceneContext<Context>)
            return GetContext().eventId;
        return 0;
    }
    int GetCampaignId() const override
    {
        if constexpr (CampaignBaseSceneContext<Context>)
            return GetContext().campaignId;
        return 0;
    }

private:
    const std::type_info& ContextType() const override { return typeid(Context); }
};
