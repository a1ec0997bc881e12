// My page and the news.

#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveNews.h"
#include "api/localsave/LocalSaveReview.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/userdata/MypageNotification.h"
#include "api/userdata/UserBadge.h"
#include "api/userdata/UserInfo.h"
#include "controls/sound/SoundManager.h"
#include "core/util/GameClock.h"
#include "engine/view/ui/Clipboard.h"
#include "home/mypage/MypageSettingUnit.h"
#include "home/news/NewsPopup.h"
#include "home/profile/UserProfileMemberHistoryUnit.h"
#include "home/settings/SettingUnits.h"
#include "masterdata/Constant.h"
#include "rules/UserUtil.h"
#include "shell/header/YarboHeader.h"
#include "shell/services/EventLog.h"
#include "tests/journeys/run/Arrival.h"
#include "tests/journeys/run/Verb.h"

namespace
{

void RememberAllGreetings()
{
    LocalSaveMypage& mypage = LocalSaveMypage::Instance();
    for (const auto& notice : Store<MypageNotification>().All())
        Entries::AddOnce(mypage.notifiedIds, notice->miscMypageNotificationId);
    mypage.materialRelease = UserUtil::GetExpData().level >= Constant::RELEASE_FEATURE_MATERIAL();
    mypage.islightSettingChecked = true;
    mypage.Save();

    LocalSaveNews::Instance().lastForceOpenedAt = GameClock::Now().Format();
    LocalSaveNews::Instance().Save();
}

/// What would greet him is only known when the server has told it. The badges come after that, and before any is shown.
const DeviceMemory greetings(
    [](const Arrival& arrival)
    {
        static Subscription listening;
        if (!arrival.isGreeted)
            listening =
                ServerObverver::UserBadge::Badge.SubscribeToChanges([](const auto&) { RememberAllGreetings(); });
    });

/// news static [ID], news server [ID]
void News(Player&, const Step& step)
{
    using enum NewsPopup::NewsType;
    NewsPopup::ShowNewsPopup(step.Says(0, "static") ? STATIC : API, step.things.size() > 1 ? step.Word(1) : "")
        .Forget();
}

/// After "kit settings". The switch of the volume and the card's slot tell the event log of their taps.
void FillSettings(Player&, const Step&)
{
    auto& volume = *Tree::FindFirst<SystemSoundUnit>();
    volume.Initialize(SystemSoundUnit::SoundType::BGM,
                      [](auto, bool isOn) { EventLog::Write("volume", isOn ? "on" : "off"); });
    volume.SetValue(0.125f);
    Tree::FindFirst<StorySampleMessageSpeedUnit>()->Play(MessageSpeedType::SLOW);

    auto& slot = *Tree::FindFirst<MypageSettingUnit>();
    slot.callBackClick = [](const MypageSettingUnit::Data& data)
    { EventLog::Write("slot", std::to_string(data.index)); };
    slot.SetData({Store<UserInfo>().user->supportUserCardId, 2}).Forget();

    Tree::FindFirst<UserProfileMemberHistoryUnit>()
        ->Initialize({.memberId = 101, .level = 12, .rank = 3, .liveCenterCount = 99999, .exceedCount = 1000})
        .Forget();
}

/// copied own: the clipboard holds the player's id
void Copied(Player&, const Step&)
{
    if (Clipboard::Get() != Store<UserInfo>().user->id)
        throw std::runtime_error("the clipboard holds \"" + Clipboard::Get() + "\"");
}

/// settings "music 50 effects 70 ...": a part of what the players sound at and the record says
void Settings(Player&, const Step& step)
{
    const SoundManager& sounds = *SoundManager::Instance();
    const LocalSaveSetting& saved = LocalSaveSetting::Instance();
    const std::string are =
        fmt::format("music {:.0f} effects {:.0f} voices {:.0f} movies {:.0f} speed {} notices {} {}",
                    sounds.bgmController->GetVolume() * 100, sounds.seController->GetVolume() * 100,
                    sounds.voiceController->GetVolume() * 100, saved.movie * 100, NameOf(saved.messageSpeedType),
                    saved.notificationType, saved.isMovieLightWeight ? "light" : "full");
    if (!are.contains(step.Word(0)))
        throw std::runtime_error("they are: " + are);
}

/// header-item ITEM NUMBER
void HeaderItem(Player&, const Step& step)
{
    Tree::FindFirst<YarboHeader>()->SetItemImage(std::stoi(step.Word(0)), std::stoi(step.Word(1)));
}

/// As the first card of the highest rarity does.
void ReviewDue(Player&, const Step&)
{
    LocalSaveReview::Instance().Register();
}

const Verb UNNAMED[]{
    {"news", News},     {"kit-settings", FillSettings}, {"review-due", ReviewDue}, {"header-item", HeaderItem},
    {"copied", Copied}, {"settings", Settings}};

} // namespace
