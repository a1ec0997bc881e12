/*
 * Gives a page its common frame: header, music, tips on a first visit, and what the back and help
 * buttons do. Create stores the scheduler before anything else, because music, help and tips ask
 * it for ids, and then lets the page build itself in OnCreate. ReactiveBySceneBack repeats only
 * header and music, as the page itself is still there.
 */
#include "shell/page/BaseLayoutSceneController.h"

#include "api/endpoints/TipsRequests.h"
#include "api/localsave/LocalSaveTips.h"
#include "api/userdata/UserInfo.h"
#include "controls/sound/YarboSoundManager.h"
#include "core/util/StringUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Tips.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/tooltip/TipsTooltip.h"

#include "engine/base/ComponentClass.h"

COMPONENT(BaseLayoutSceneController, OnClickBack, OnClickHelp)

Task<> BaseLayoutSceneController::Create(SceneSchedulerPtr scheduler)
{
    _scheduler = std::move(scheduler);
    SetHeader();
    PlayBgm();
    co_await OnCreate();
    // Not awaited, so Create ends while the player is still reading.
    ShowTipsFirstTime().Forget();
}

void BaseLayoutSceneController::ReactiveBySceneBack()
{
    PlayBgm();
    SetHeader();
}

void BaseLayoutSceneController::SetHeader()
{
    auto& header = *YarboHeaderManager::Instance();
    header.Show(_headerType);
    header.SetTitle(pageTitle);
    // The header may keep these handlers longer than the page lives, so they hold a Ptr and test
    // it before the call.
    header.OverrideBackButton(
        [page = Ptr(this)]
        {
            if (page)
                page->OnClickBack().Forget();
        });
    header.OverrideHelpButton(
        [page = Ptr(this)]
        {
            if (page)
                page->OnClickHelp().Forget();
        });
    header.SetOption({.back = showBack, .title = showTitle, .help = showHelp, .menu = showMenu});
}

void BaseLayoutSceneController::SetPageTitle(const std::string& text)
{
    // Kept in the field as well, because SetHeader reads it again when the player comes back to
    // the page.
    pageTitle = text;
    YarboHeaderManager::Instance()->SetTitle(text);
}

void BaseLayoutSceneController::PlayBgm()
{
    // With neither music of its own nor the wish to take over other music, the page leaves what is
    // playing alone.
    if (StringUtil::IsBlank(_bgmName) && !_isPlayBeforeSceneBGM)
        return;
    if (const std::string bgm = GetBgm(*_scheduler); !StringUtil::IsBlank(bgm))
        YarboSoundManager::Instance().PlayBgm(bgm);
}

std::string BaseLayoutSceneController::GetBgm(const BaseSceneTaskScheduler& scheduler) const
{
    if (!StringUtil::IsBlank(_bgmName))
        return _bgmName;
    const int eventId = scheduler.GetEventId();
    const DTOEvents* event = eventId != 0 ? Master<EventsMasterAccessor>().Find(eventId) : nullptr;
    // An event without a row, or with an empty bgm, falls back to the inherited music just as a
    // page without an event does. With _bgmName empty, event 7 and a row that names a tune, that
    // tune is the result.
    return event && !event->bgm.empty() ? event->bgm : scheduler.sceneContext->bgmHistory;
}

Task<> BaseLayoutSceneController::OnClickBack()
{
    return YarboUiChangeSceneManager::Instance()->BackScene();
}

Task<> BaseLayoutSceneController::OnClickHelp()
{
    if (!isEvent && Master<TipsMasterAccessor>().IsExistCategoryId(tipsCategoryId))
        return TipsTooltip::ShowTips(TipsPages::OfCategory(tipsCategoryId));
    // Reached by event pages, and by others whose category is not in the tips table; those look
    // under their campaign's id.
    const int contentId = isEvent ? _scheduler->GetEventId() : _scheduler->GetCampaignId();
    return TipsTooltip::ShowTips(TipsPages::OfContent(contentId, tipsCategoryId, false));
}

Task<> BaseLayoutSceneController::ShowTipsFirstTime()
{
    constexpr auto readToTheEnd = TipsTooltip::OpenType::CLOSE_AT_LAST;
    // This copy, like eventId and ids below, spares the steps after the waits from touching the
    // page, which may be gone by then.
    const int category = tipsCategoryId;
    if (!_isTipsShowFirstTime || category <= 0 || !Store<UserInfo>().IsCompleteTutorial())
        co_return;

    if (isEvent)
    {
        const int eventId = _scheduler->GetEventId();
        // What was read is kept per event and category, so the same category is shown again for
        // another event.
        if (eventId == 0 || LocalSaveTips::Instance().IsEventCategoryRead(eventId, category))
            co_return;
        co_await TipsTooltip::ShowTips(TipsPages::OfContent(eventId, category, true), readToTheEnd);
        // Noted only after the tips have ended; if the wait is broken off by an exception, they
        // come again at the next opening.
        LocalSaveTips::Instance().SetEventTipsRead(eventId, category);
    }
    else if (const std::vector<int> ids = ForcedTipsId(category); !ids.empty())
    {
        co_await TipsTooltip::ShowTips(TipsPages::OfIds(ids), readToTheEnd);
        // Unlike the event tips, which are noted in the local save, these are reported with a
        // request.
        UserTipsRequest().Post({.tipsIds = ids}).Forget();
    }
}

std::vector<int> BaseLayoutSceneController::ForcedTipsId(int category) const
{
    std::vector<int> ids;
    // The result follows the order of the table, and that is the order in which the ids are handed
    // to the tooltip.
    for (const DTOTips& tips : Master<TipsMasterAccessor>().All())
        if (tips.mustDisplayCategory == category && IsShowId(tips))
            ids.push_back(tips.id);
    return ids;
}

bool BaseLayoutSceneController::IsShowId(const DTOTips& tips) const
{
    return !Store<UserTips>().IsShowedTipsId(tips.id);
}
