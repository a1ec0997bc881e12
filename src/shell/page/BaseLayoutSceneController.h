#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"
#include "shell/header/YarboHeader.h"
#include "shell/page/BaseSceneTaskScheduler.h"

struct DTOTips;

/// The base of every page: stands on the root of the page's layout, which gives its fields. A page builds itself in
/// OnCreate.
class BaseLayoutSceneController : public Component
{
public:
    using HeaderType = YarboHeader::HeaderType;

    HeaderType _headerType = HeaderType::NONE;
    bool showBack = true;
    bool showTitle = false;
    bool showHelp = false;
    int tipsCategoryId = 0;
    bool _isTipsShowFirstTime = false;
    bool isEvent = false;
    bool showMenu = true;
    bool _showNotification = true;
    bool _showRewardConvertedNotification = true;
    bool _isClearConvertedRewardNotification = false;
    std::string _bgmName;
    bool _isPlayBeforeSceneBGM = false; // without music of its own: that of its event, or of the page before
    std::string pageTitle;
    SceneSafeAreaType safeAreaType = SceneSafeAreaType::LEFT_RIGHT_BOTTOM;
    FIELDS(Component, _headerType, showBack, showTitle, showHelp, tipsCategoryId, _isTipsShowFirstTime, isEvent,
           showMenu, _showNotification, _showRewardConvertedNotification, _isClearConvertedRewardNotification, _bgmName,
           _isPlayBeforeSceneBGM, pageTitle, safeAreaType)

    /// Called once, when the page is in its place.
    Task<> Create(SceneSchedulerPtr scheduler);
    /// The page is seen again after one on top of it was left.
    virtual void ReactiveBySceneBack();
    void Destroy() { GetNode().Destroy(); }

    /// The header's back button and the back key.
    virtual Task<> OnClickBack();
    virtual Task<> OnClickHelp();

    /// Its own music, that of its event, or what it was left by the page before; the next page may go on with it.
    std::string GetBgm(const BaseSceneTaskScheduler& scheduler) const;

    void SetPageTitle(const std::string& text);
    void SetNotification(bool shows) { _showNotification = shows; }

    const SceneSchedulerPtr& GetScheduler() const { return _scheduler; }
    /// What the page was opened with. What it writes there is still there when the player comes back to it.
    template<class Context>
    Context& GetSceneContext() const
    {
        const auto context = _scheduler->GetSceneContext<Context>();
        if (!context)
            throw std::logic_error(_scheduler->GetSceneSettingData().sceneName + " has another type of context");
        return *context;
    }

protected:
    virtual Task<> OnCreate() = 0;
    virtual void PlayBgm();

    /// The tips that the page must show on a first visit.
    virtual std::vector<int> ForcedTipsId(int category) const;
    /// Whether a tips row is still to be shown.
    virtual bool IsShowId(const DTOTips& tips) const;

private:
    void SetHeader();
    Task<> ShowTipsFirstTime();

    SceneSchedulerPtr _scheduler;
};
