/*
 * Selects the notices that are due and shows them as a queue of popups. Selection goes from the
 * store through type and period, then drops what this device has already shown and sorts the rest.
 * The queue opens one popup at a time, records it in the local save and waits for the answer. An
 * accepted notice may lead to another page, and then the queue stops by throwing Cancelled, which
 * leaves the remaining notices unrecorded.
 */
#include "home/notice/NotificationUtil.h"

#include "api/localsave/LocalSaveMypage.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Gacha.h"
#include "popup/event/GoToEventTop.h"
#include "resources/ResourceManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/BasePopup.h"
#include "shell/popup/YarboUiPopupManager.h"

/// A notice's banner, and the way to what it announces.
class MypageForcePopup : public BasePopup
{
public:
    static inline const LayoutOf<MypageForcePopup> LAYOUT{LayoutPopupName::MYPAGE_FORCE_POPUP};

    Ptr<BaseAsyncImage> _image;
    FIELDS(BasePopup, _image)

    void SetData(const MypageNotificationModel& notice)
    {
        _notice = notice;
        SetTitle(notice.title);
        const bool hasAction = !notice.actionType.empty() && notice.actionType != "none";
        // The button types are bit flags, so the two can be joined with |. The positive button
        // appears only if the notice has an action to carry out.
        SetButtonType(std::to_underlying(PopupButtonType::NAGATIVE_BUTTON) |
                      (hasAction ? std::to_underlying(PopupButtonType::POSITIVE_BUTTON) : 0));

        if (const std::string banner = SpriteLoader::LoadBannerImage.Name(notice.filePath);
            ResourceManager::IsAssetBundleExists(banner))
            _image->Load(banner).Forget();
        else
            LogWarning("the notice {} has no picture {}", notice.miscMypageNotificationId, banner);
    }

    Task<> OnClickPositive() override
    {
        using enum MypageNotificationActionType;
        const int id = _notice.actionId;
        if (Does(GACHA))
        {
            const DTOGacha* gacha = Master<GachaMasterAccessor>().Find(id);
            // A gacha that is unknown or outside its period returns before Close, so the popup
            // stays open and no page is opened.
            if (!gacha || !DateUtil::IsBetween(gacha->startAt, gacha->endAt, GameClock::Now()))
                return {};
            OpenPage(GachaSceneContext{.initGachaId = id});
        }
        else if (Does(EVENT) && Master<EventsMasterAccessor>().Find(id))
            EventUtil::GoToEventTop(id, false);
        else if (Does(CURRENCYSHOP))
            OpenPage(ShopCurrencySceneContext{});
        else if (Does(ITEMSHOP))
            OpenPage(ShopItemSceneContext{.shopId = id});
        // Reached after each of the other actions, and also for an event that the master data
        // lacks or an action that none of the branches knows. The popup then just closes with a
        // positive answer.
        Close(true);
        return {};
    }

private:
    bool Does(MypageNotificationActionType action) const
    {
        // The server sends the action as text, so it is compared with the enum's name and not with
        // a number.
        return _notice.actionType == YarboEnumExtend::GetMypageNotificationActionTypeName(action);
    }

    MypageNotificationModel _notice;
};
COMPONENT(MypageForcePopup)

namespace
{

using Notices = NotificationUtil::Notices;

Notices Due(std::string_view type)
{
    Notices due;
    // The notices are copied out of the store, so a queue can wait for the player without holding
    // on to the store's rows.
    for (const auto& notice : Store<MypageNotification>().All())
        if (notice->notificationType == type && DateUtil::IsBetween(notice->startAt, notice->endAt, GameClock::Now()))
            due.push_back(*notice);
    return due;
}

Notices StillToShow(Notices notices)
{
    std::erase_if(notices, [](const MypageNotificationModel& notice)
                  { return LocalSaveMypage::Instance().IsNotificationNotified(notice.miscMypageNotificationId); });
    // Ascending by the sort field; notices with equal values keep the order in which the store
    // gave them.
    std::ranges::stable_sort(notices, {}, &MypageNotificationModel::sort);
    return notices;
}

/// An action may ask something of the player before it changes the page, or change none after all.
bool IsActionOver()
{
    // Both conditions are needed: an action can leave a popup open that asks the player something,
    // or a page change can still be running after the last popup has closed.
    return !YarboUiPopupManager::Instance()->HasOpen() &&
           YarboUiChangeSceneManager::Instance()->GetChangeSceneStatus() ==
               YarboUiChangeSceneManager::ChangeSceneStatus::FINISH;
}

} // namespace

Notices NotificationUtil::GetAllNotification(std::string_view forcedNotificationType, int typeRelationId)
{
    Notices due = Due(forcedNotificationType);
    std::erase_if(due, [&](const MypageNotificationModel& notice) { return notice.typeRelationId != typeRelationId; });
    return due;
}

Notices NotificationUtil::GetAvailableNotification(std::string_view forcedNotificationType, int typeRelationId)
{
    // Filters by type, period and relation first, and only then by what was shown, so
    // GetAllNotification can also serve callers that want notices already seen.
    return StillToShow(GetAllNotification(forcedNotificationType, typeRelationId));
}

Notices NotificationUtil::GetAvailableMovies()
{
    return StillToShow(Due(YarboEnumExtend::GetMypageNotificationTypeName(MypageNotificationType::MOVIE)));
}

Notices NotificationUtil::GetAvailableStories()
{
    return StillToShow(Due(YarboEnumExtend::GetMypageNotificationTypeName(MypageNotificationType::STORY)));
}

Task<> NotificationUtil::ShowNotificationPopupQueue(Notices queue, CancelToken ct)
{
    const auto& pages = *YarboUiChangeSceneManager::Instance();
    // Remembered before the first popup, as the mark by which the loop notices that an action has
    // changed the page.
    const SceneSchedulerPtr page = pages.CurrentSceneScheduler();
    for (const MypageNotificationModel& notice : queue)
    {
        ct.ThrowIfCancelled();
        const auto popup = co_await OpenPopup<MypageForcePopup>(notice);
        // Recorded once the popup is open, before the answer. Whichever button the player chooses,
        // and even if the page goes away meanwhile, the notice counts as shown.
        LocalSaveMypage::Instance().SetNotificationNotified(notice.miscMypageNotificationId);
        // Only a positive answer can have started an action, so a refusal goes straight on to the
        // next notice.
        if (co_await popup->WaitForAnswer())
            co_await Until(IsActionOver, ct);
        // The next page may be ready in the very frame in which this one goes, so the token comes too late.
        if (pages.CurrentSceneScheduler() != page)
            throw Cancelled();
    }
}
