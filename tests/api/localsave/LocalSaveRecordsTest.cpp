#include "api/localsave/LocalDataCardSkill.h"
#include "api/localsave/LocalSaveCampaign.h"
#include "api/localsave/LocalSaveCardList.h"
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/localsave/LocalSaveDataTransfer.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSaveEventSmr.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSaveNews.h"
#include "api/localsave/LocalSaveReview.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/localsave/LocalSaveUser.h"
#include "api/localsave/LocalSaveUtil.h"
#include "api/localsave/LocalSaveVoiceCollection.h"
#include "api/userdata/InformationModel.h"
#include "api/userdata/UserCard.h"
#include "controls/sound/VoiceUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/GameClock.h"
#include "tests/MasterTables.h"
#include "tests/core/SaveFolder.h"

#include <doctest/doctest.h>

namespace
{
// Kept outside Player so that tests can move it while their Player is const, and so that the clock
// function needs no captured object.
DateTime now;

/// A player's device at noon of 1 March 2024; game days begin at 5.
struct Player : SaveFolder
{
    Player()
    {
        now = DateTime(2024, 3, 1, 12);
        GameClock::source = [] { return now; };
        // This object ends with the statement, yet the tests go on reading its rows, so the tables
        // do not depend on its lifetime.
        MasterTables({
            {"/constant", R"([{"id": 2, "name": "DATE_SWITCH_HOUR_0000", "value": "5"},
                              {"id": 5, "name": "DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT", "value": "3600"},
                              {"id": 8, "value": "0.5"}, {"id": 9, "value": "1"},
                              {"id": 10, "value": "1"}, {"id": 11, "value": "1"},
                              {"id": 61, "name": "STORE_RATING_REDISPLAY_DAY", "value": "90"}])"},
            {"/member", R"([{"id": 3}, {"id": 4}])"},
            {"/card/rarity", R"([{"id": 1}, {"id": 2}])"},
            {"/card/attribute", R"([{"id": 1}])"},
            {"/campaign", R"([{"id": 1, "startAt": "2024-02-01 00:00:00", "endAt": "2024-03-01 12:00:00"}])"},
            {"/events", R"([{"id": 7, "startAt": "2024-02-01 00:00:00", "endAt": "2024-03-01 11:59:59",
                             "completedAt": "2024-03-02 05:00:00"}])"},
        });
        // The base class has already set up the save folder, so the clearing works on that folder.
        LocalSaveUtil::ResetUserLocalSave();
    }
    ~Player() { GameClock::source = nullptr; }
};

// Records the names it is asked to play and then waits, so a test decides when a voice ends: by
// setting end, or by cancelling the token.
struct SmallVoicePlayer final : VoicePlayer
{
    float music = 0.5f;
    bool isPlaying = false;
    std::string played;
    Completion<> end;

    SmallVoicePlayer() { Current = this; }
    ~SmallVoicePlayer() { Current = nullptr; }
    bool IsVoicePlaying() const override { return isPlaying; }
    void SetBgmVolume(float volume) override { music = volume; }
    Task<> PlayVoice(std::string name, CancelToken ct) override
    {
        played += name + " ";
        co_await end.Wait(ct);
    }
};
} // namespace

TEST_CASE("a new player on the device does not meet the former one's records")
{
    const Player player;
    // doctest runs the body once for each subcase, so these lines are executed afresh before both
    // ways of clearing.
    LocalSaveDeviceInfo::Instance().deviceId = "device";
    LocalSaveUser::Instance().SaveUserData("1", "Haru");
    LocalSaveSetting::Instance().bgm = 0;
    // Writing the setting to disk means that clearing has to deal with the file too, not just with
    // the value in memory.
    LocalSaveSetting::Save();

    SUBCASE("after the cache was cleared, the name stays")
    {
        LocalSaveUtil::ResetUserLocalSave();
        CHECK(LocalSaveUser::Instance().userData.nickName == "Haru");
    }
    SUBCASE("after an account transfer, only the device id stays")
    {
        LocalSaveUtil::TruncateDataBase();
        CHECK(LocalSaveUser::Instance().userData.nickName == "");
        CHECK(std::filesystem::is_empty(VyxFilePath::GetLocalSaveBackUpDataDir()));
    }
    CHECK(LocalSaveSetting::Instance().bgm == 0.5f);
    CHECK(LocalSaveDeviceInfo::Instance().deviceId == "device");
    // Clearing the player's records leaves these two in place, so they are reset by hand to keep
    // them out of the next test.
    LocalSaveUser::Reset();
    LocalSaveDeviceInfo::Reset();
}

TEST_CASE("the card filter is off when it narrows nothing")
{
    const Player player;
    LocalSaveCardList& filter = LocalSaveCardList::Instance();
    CHECK_FALSE(filter.IsWhereOn(0));
    filter.selectedRarityList = {1, 2};
    // Choosing both rarities of the table still counts as a filter here. It is off again once the
    // attributes and members are complete as well.
    CHECK(filter.IsWhereOn(0));
    filter.selectedAttributeList = {1};
    filter.selectedMemberList = {3, 4};
    CHECK_FALSE(filter.IsWhereOn(0));
    filter.selectedMemberList = {3};
    filter.selectedSeriesList = {8}; // as many choices as there are rarities, attributes and members
    CHECK(filter.IsWhereOn(0));

    filter.selectedRarityList = filter.selectedAttributeList = filter.selectedMemberList =
        filter.selectedSeriesList = {};
    // Choices made for event 9 belong to that id alone and leave the general list, id 0,
    // unfiltered.
    filter.SetEventSelectedIdList(9, {5});
    CHECK(filter.IsWhereOn(9));
    CHECK_FALSE(filter.IsWhereOn(0));
}

TEST_CASE("choices for campaigns and events end with them")
{
    const Player player;
    LocalSaveCampaign& campaigns = LocalSaveCampaign::Instance();
    campaigns.SaveLocalHonoMember(1, 3);
    campaigns.SaveLocalHonoMember(2, 3);
    // Campaign 1 ends at this very second and is still open, so its choice stays. Campaign 2 has
    // no master row and is treated as closed.
    campaigns.RemoveIfClosed();
    CHECK(campaigns.GetHonoMember(1) == 3);
    CHECK(campaigns.GetHonoMember(2) == 0);

    campaigns.SaveLotyOpened(1);
    campaigns.SaveLotyLastForceOpenedAt(1);
    CHECK_FALSE(campaigns.IsLotyFirstOpen(1));
    CHECK(campaigns.IsLotyForceOpenedToday(1));
    // The next game day begins at 5 o'clock, and with it the forced opening is due again. The test
    // below relies on this time too.
    now = DateTime(2024, 3, 2, 5);
    CHECK_FALSE(campaigns.IsLotyForceOpenedToday(1));
    CHECK(campaigns.IsLotyFirstOpen(2));

    LocalSaveEventSmr& event = LocalSaveEventSmr::Instance();
    event.SaveLocalBoxGachaSetting(7, 5);
    // What counts is completedAt, not endAt: the event ended the day before, but its choice lasts
    // through 5:00 on 2 March. One second later the choice falls back to 2.
    event.RemoveIfClosed();
    CHECK(event.boxGachaSettingData.drawCountId == 5);
    now = now.AddSeconds(1);
    event.RemoveIfClosed();
    CHECK(event.boxGachaSettingData.drawCountId == 2);
}

TEST_CASE("news are unread for a week, and again when they change")
{
    const Player player;
    LocalSaveNews& news = LocalSaveNews::Instance();
    InformationModel item;
    item.miscInformationId = "n1";
    item.displayAt = "2024-02-29 12:00:00";
    CHECK(news.GetUnReadNewsCount({item}) == 1);
    // The mark keeps the display time along with the id, so a later displayAt makes the same news
    // unread again.
    news.UpdateReadBadgeData("n1", item.displayAt);
    CHECK(news.IsReadNews(item));
    item.displayAt = "2024-03-01 00:00:00";
    CHECK_FALSE(news.IsReadNews(item));
    // Exactly seven days before now, across the leap day of 2024. News this old counts as read
    // although n2 was never marked.
    item.displayAt = "2024-02-23 12:00:00";
    item.miscInformationId = "n2";
    CHECK(news.IsReadNews(item));
}

TEST_CASE("waiting times that the device keeps")
{
    const Player player;
    LocalSaveReview& review = LocalSaveReview::Instance();
    review.Register();
    CHECK(review.IsShowReview());
    review.UpdateDay();
    CHECK_FALSE(review.IsShowReview());

    LocalSaveDataTransfer& transfer = LocalSaveDataTransfer::Instance();
    CHECK(transfer.CanReset());
    transfer.SetNextResetTime();
    CHECK_FALSE(transfer.CanReset());
    // The limit is 3600 seconds and includes its end, so a reset is possible again after exactly
    // one hour.
    now = now.AddHours(1);
    CHECK(transfer.CanReset());
    LocalSaveDataTransfer::Reset();
}

TEST_CASE("records in records survive the file")
{
    const Player player;
    LocalSaveLove& love = LocalSaveLove::Instance();
    RewardModel reward;
    reward.masterId = 11;
    reward.eventId = 12;
    // Changed directly in memory; it reaches the file with the Save calls that follow.
    love.readStoryDataList.emplace_back().reward.push_back(reward);
    love.SaveLastAnimatedBattleId(3, QuestDifficulty::HARD, 21);
    love.SaveHardBadgeCount(3, 1);
    love.SaveHardBadgeCount(4, 1);
    love.SaveHardBadgeCount(3, 2);

    // Loading refills the same instance, so the reference love stays good and now shows what the
    // file holds.
    LocalSaveLove::Load();
    CHECK(love.readStoryDataList.at(0).reward.at(0).eventId == 12);
    CHECK(love.GetLastAnimatedBattleId(3, QuestDifficulty::HARD) == 21);
    CHECK(love.GetLastAnimatedBattleId(3, QuestDifficulty::NORMAL) == 0);
    REQUIRE(love.hardBadgeDataList.size() == 2);
    // The second count for member 3 takes the place of the first, but its entry moves behind that
    // of member 4.
    CHECK(love.hardBadgeDataList[1].count == 2);
}

TEST_CASE("the music comes back after a voice, however it ends")
{
    const Player player;
    SmallVoicePlayer sound;
    CancelSource popup;
    // The call runs up to its first wait before it returns: by then the music is silent and the
    // voice is marked as played, though it has not ended.
    const Task<> voice = VoiceUtil::PlayVoice(31, popup.Token());
    CHECK(sound.music == 0);
    CHECK(LocalSaveVoiceCollection::Instance().IsVoicePlayed(31));

    SUBCASE("played to its end")
    {
        sound.end.Set();
    }
    SUBCASE("popup closed")
    {
        popup.Cancel();
    }
    // Both endings complete the task at once, without a frame in between, and the volume is back
    // by then.
    CHECK(voice.IsDone());
    CHECK(sound.music == 0.5f);

    // While a voice is playing, another request is dropped and never reaches the player, so "32"
    // is not recorded.
    sound.isPlaying = true;
    VoiceUtil::PlayVoice(32).Forget();
    CHECK(sound.played == "31 ");
}
