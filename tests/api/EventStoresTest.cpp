/*
 * Checks the stores that hold a player's event data by feeding them rows as the server would send
 * them and asking the questions the pages ask. The fixture empties the shared stores and pins the
 * game clock to a settable time, so remaining seconds and the current schedule come out the same
 * on each run. A test first sets up the master tables it needs, then updates a store, then reads
 * it back through the store's own queries. Repeated calls of Store for one type reach the same
 * object, which is how rows written by one statement are seen by the next.
 */
#include "api/localsave/LocalSaveEventSmr.h"
#include "api/userdata/CampaignHonoUserExchangeCounter.h"
#include "api/userdata/EventKrsUserDuoChance.h"
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserMember.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventMesUserChallenge.h"
#include "api/userdata/EventMesUserStatus.h"
#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventRankingUser.h"
#include "api/userdata/EventSmrUserBattleFlashRewardCount.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserGacha.h"
#include "api/userdata/EventSmrUserGachaCount.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserStory.h"
#include "api/userdata/MiscWinner.h"
#include "core/util/GameClock.h"
#include "tests/MasterTables.h"
#include "tests/core/SaveFolder.h"

#include <doctest/doctest.h>

namespace
{
/// The event is number 3, and it is noon.
struct EventStoresFixture
{
    SaveFolder saves;
    // The clock reads this member on each call, so a test moves time on by assigning to it.
    DateTime now{2024, 2, 1, 12};

    EventStoresFixture()
    {
        // Stores outlive a single test, so rows of the test before would otherwise still be found.
        ServerData::Reset();
        // The lambda holds this fixture's address, so the destructor has to take it out again
        // before the fixture is gone.
        GameClock::source = [this] { return now; };
    }
    ~EventStoresFixture() { GameClock::source = nullptr; }
};

// Takes the row by value so that a row written in place can be stamped with the event and handed
// straight on to MakeRow or Update. Rows that don't pass through here keep their default event id.
template<class T>
T OfEvent(T row)
{
    row.eventId = 3;
    return row;
}
} // namespace

TEST_CASE_FIXTURE(EventStoresFixture, "Nothing is over, chosen or unread before the server told of it")
{
    CHECK_FALSE(Store<EventKrsUserStatus>().IsEnd());
    CHECK_FALSE(Store<EventKrsUserStatus>().IsResultConfirm());
    CHECK_FALSE(Store<EventKrsUserStatus>().IsDestinyChoice());
    CHECK_FALSE(Store<EventUserStory>().ExistUnReadStory(3));
    CHECK_FALSE(Store<MiscWinner>().IsWinner(3));
    // With nothing running the answer is -1, which keeps it apart from 0 seconds left.
    CHECK(Store<EventSmrUserStatus>().GetFlashBattleRemainSecond() == -1);

    Store<EventKrsUserStatus>().Update({.statusId = 2});
    CHECK(Store<EventKrsUserStatus>().IsEnd());
    // Story 2 is released and not among the read ones, so one story is left unread.
    Store<EventUserStory>().Update(
        MakeRow(OfEvent(EventUserStoryModel{.readStoryIds = {1}, .releasedStoryIds = {1, 2}})));
    CHECK(Store<EventUserStory>().ExistUnReadStory(3));
}

TEST_CASE_FIXTURE(EventStoresFixture, "A special date that ended leads back to the event")
{
    auto& members = Store<EventKrsUserMember>();
    std::vector<int> events;
    const auto listening = Messages<SpecialDateEndNotice>().Subscribe([&events](const SpecialDateEndNotice& notice)
                                                                      { events.push_back(notice.eventId); });
    const MasterTables tables({{"/message", "[]"}});
    // The date of member 101 ends ten seconds after the fixture's noon. Member 102 has no end time
    // at all, which reads as -1 and not as a date that has run out.
    members.Update({MakeRow(EventKrsUserMemberModel{.memberId = 101, .specialdateExpireAt = "2024-02-01 12:00:10"}),
                    MakeRow(EventKrsUserMemberModel{.memberId = 102})},
                   true);
    CHECK(members.GetSpecialDateRemainSecond(101) == 10);
    CHECK(members.GetSpecialDateRemainSecond(102) == -1);
    // While the date still runs both calls answer false, and asking early must not use up the one
    // time that the end is told.
    CHECK_FALSE(members.SpecialDateEndAndGotoEventTop(3, 101));
    CHECK_FALSE(members.CheckSpecialDateStatusReset(101));

    // Now it is 12:00:10, the very second of the end. With 0 seconds left the date already counts
    // as over.
    now = now.AddSeconds(10);
    CHECK_FALSE(members.IsSpecialDateProcessing(101));
    CHECK(members.CheckSpecialDateStatusReset(101));
    CHECK_FALSE(members.CheckSpecialDateStatusReset(101)); // told once
    CHECK_FALSE(members.CheckSpecialDateStatusReset(102));
    // This still succeeds after the reset was told, as the two calls don't use each other up. A
    // single entry in events shows that the refused call above sent no notice.
    CHECK(members.SpecialDateEndAndGotoEventTop(3, 101));
    CHECK(events == std::vector{3});
}

TEST_CASE_FIXTURE(EventStoresFixture, "The result page can tell what a battle changed between two people")
{
    auto& emotions = Store<EventKrsUserEmotion>();
    // The lookups give something that can be null, and -1 stands for that here, so a missing row
    // can't be mistaken for one with 0 points.
    const auto points = [](const auto& row) { return row ? row->emotionPoint : -1; };
    const auto emotion = [](int id, int point)
    {
        return MakeRow(
            EventKrsUserEmotionModel{.memberId = 101, .scheduleId = 1, .emotionId = id, .emotionPoint = point});
    };
    // The second update brings emotion 1 alone. Its old 10 points move to the previous row as 15
    // takes their place, while emotion 2 keeps its 20 and has no previous row, hence the -1 below.
    emotions.Update({emotion(1, 10), emotion(2, 20)}, false);
    emotions.Update({emotion(1, 15)}, false);
    CHECK(points(emotions.GetUserEmotion(101, 1, 1)) == 15);
    CHECK(points(emotions.GetPrevUserEmotion(101, 1, 1)) == 10);
    CHECK(points(emotions.GetPrevUserEmotion(101, 1, 2)) == -1);

    // With true the list replaces what the store holds, so an empty one clears the current rows.
    // The previous row stays at 10 and does not become 15, so the result page can still compare
    // after such an update.
    emotions.Update({}, true);
    CHECK(points(emotions.GetUserEmotion(101, 1, 1)) == -1);
    CHECK(points(emotions.GetPrevUserEmotion(101, 1, 1)) == 10);
}

TEST_CASE_FIXTURE(EventStoresFixture, "A duo chance runs from the release level to its end")
{
    // The tables set the release level to 4, the end status to 9 and the number of turns to 3. The
    // fixture's noon falls into schedule 2, since schedule 1 ended the evening before. Choices 3
    // and 5 are worth 10 and 7 points.
    const MasterTables tables(
        {{"/event/krs/3/constant", R"([{"id":1,"name":"RELEASE_DUO_CHANCE_RELATION_ID","value":"4"},
                                       {"id":2,"name":"DUO_CHANGE_STATUS_END","value":"9"},
                                       {"id":3,"name":"DUO_CHANCE_TURN_NUMBER","value":"3"}])"},
         {"/event/krs/3/schedule", R"([{"id":1,"startAt":"2024-01-31 00:00:00","endAt":"2024-01-31 23:59:59"},
                                       {"id":2,"startAt":"2024-02-01 00:00:00","endAt":"2024-02-01 23:59:59"}])"},
         {"/event/krs/3/communication/choiceeffect", R"([{"id":3,"value":10},{"id":5,"value":7}])"}});
    auto& duoChances = Store<EventKrsUserDuoChance>();
    const auto relationship = [](int schedule, int level)
    {
        Store<EventKrsUserRelationship>().Update(
            {MakeRow(EventKrsUserRelationshipModel{.memberId = 101, .scheduleId = schedule, .relationshipId = level})},
            false);
    };
    const auto duoChance = [&duoChances](std::vector<int> choices, int status)
    {
        duoChances.Update({MakeRow(EventKrsUserDuoChanceModel{
                              .memberId = 101, .scheduleId = 2, .choiceEffectIds = choices, .status = status})},
                          false);
    };

    relationship(1, 4);
    CHECK_FALSE(duoChances.IsDuoChanceProcessing(3, 101)); // yesterday's
    // The right day but one level below the release level of 4.
    relationship(2, 3);
    CHECK_FALSE(duoChances.IsDuoChanceProcessing(3, 101));
    relationship(2, 4);
    CHECK(duoChances.IsDuoChanceProcessing(3, 101));

    // A status other than 9 keeps the chance going, and two choices are fewer than the three
    // turns.
    duoChance({0, 3}, 1);
    CHECK(duoChances.IsDuoChanceProcessing(3, 101));
    CHECK_FALSE(duoChances.IsEveryChoiceSelected(3, 101, 2));
    // Status 9 ends the chance although the relationship is still at level 4. The third choice
    // fills the last turn.
    duoChance({0, 3, 5}, 9);
    CHECK_FALSE(duoChances.IsDuoChanceProcessing(3, 101));
    CHECK(duoChances.IsEveryChoiceSelected(3, 101, 2));
    // 10 for choice 3 and 7 for choice 5 make 17. Choice 0 has no row in the effect table and adds
    // nothing, and a member without a duo chance has 0.
    CHECK(duoChances.GetCurrentPoint(3, 101, 2) == 17);
    CHECK(duoChances.GetCurrentPoint(3, 102, 2) == 0);
}

TEST_CASE_FIXTURE(EventStoresFixture, "The challenge badge counts rewards that are reached and not received")
{
    const MasterTables tables({{"/event/mes/3/reward/limited/term", R"([{"id":1},{"id":2}])"},
                               {"/event/mes/3/reward/limited/point",
                                R"([{"id":11,"termId":1,"eventPoint":10},{"id":12,"termId":1,"eventPoint":20},
                                    {"id":21,"termId":2,"eventPoint":10},{"id":22,"termId":2,"eventPoint":20},
                                    {"id":23,"termId":2,"eventPoint":30}])"}});
    auto& challenges = Store<EventMesUserChallenge>();
    // The tables already list rewards, but without a row of the player's points none of them
    // counts as reached.
    CHECK(challenges.GetRecievableRewardsNum(3) == 0);

    int told = 0;
    const auto listening =
        ServerObverver::EventChallengeBadge::UpdateSubject.Subscribe([&told](const auto&) { told++; });
    // Term 1 has 20 points, which reaches 11 and 12, with neither received. Term 2 also reaches
    // two, 21 and 22, but 21 is received. That leaves 2 + 1 = 3 for the badge.
    challenges.Update({MakeRow(OfEvent(EventMesUserChallengeModel{.termId = 1, .point = 20})),
                       MakeRow(OfEvent(EventMesUserChallengeModel{.termId = 2, .point = 20, .receivedIds = {21}}))});
    // An update without rows changes no badge, so listeners are not told and the count stays at 1.
    challenges.Update({});
    CHECK(told == 1);
    CHECK(challenges.GetRecievableRewardsNum(3) == 3);
    CHECK(challenges.ExistTermRecievableRewards(3, 2));

    // Only term 2 is sent, and its new row takes the place of the old one. Reward 22 is now
    // received, and 23 needs 30 points, so nothing can be collected although the term is not
    // finished.
    challenges.Update(
        {MakeRow(OfEvent(EventMesUserChallengeModel{.termId = 2, .point = 20, .receivedIds = {21, 22}}))});
    CHECK_FALSE(challenges.ExistTermRecievableRewards(3, 2));
    CHECK(challenges.ExistTermNotCleardRewards(3, 2)); // one is not reached yet
    CHECK(challenges.ExistTermNotCleardRewards(3, 9)); // nothing received
    challenges.Update(
        {MakeRow(OfEvent(EventMesUserChallengeModel{.termId = 2, .point = 30, .receivedIds = {21, 22, 23}}))});
    CHECK_FALSE(challenges.ExistTermNotCleardRewards(3, 2));
}

TEST_CASE_FIXTURE(EventStoresFixture, "An empty answer does not overwrite how often the letters' story was played")
{
    Store<EventMesUserStatus>().Update({.userId = "1", .loopCount = 2});
    // A default row has no user id and a loop count of 0. Taking it over would make the story look
    // unplayed.
    Store<EventMesUserStatus>().Update({});
    CHECK(Store<EventMesUserStatus>().GetData().loopCount == 2);
}

TEST_CASE_FIXTURE(EventStoresFixture, "Rows are found by all that tells them apart")
{
    auto& lanes = Store<EventSmrUserBattleLane>();
    // All three rows have lane 1. The first and the last also share event 3, so the later one wins
    // with 2, while the middle one has another event id and must not show up among those of event
    // 3.
    lanes.Update({MakeRow(OfEvent(EventSmrUserBattleLaneModel{.laneId = 1, .storyGaugeExperience = 1})),
                  MakeRow(EventSmrUserBattleLaneModel{.laneId = 1}),
                  MakeRow(OfEvent(EventSmrUserBattleLaneModel{.laneId = 1, .storyGaugeExperience = 2}))});
    CHECK(lanes.GetByLaneId(3, 1)->storyGaugeExperience == 2);
    CHECK(lanes.All(3).size() == 1);
    CHECK(lanes.All(4).empty());

    using Reward = EventSmrUserBattleFlashRewardCountModel;
    auto& rewards = Store<EventSmrUserBattleFlashRewardCount>();
    // Reward 1 appears for two members, so event and reward alone would not tell the rows apart,
    // and one of the three would be lost.
    rewards.Update({MakeRow(OfEvent(Reward{.memberId = 101, .rewardId = 1})),
                    MakeRow(OfEvent(Reward{.memberId = 101, .rewardId = 2, .number = 5})),
                    MakeRow(OfEvent(Reward{.memberId = 102, .rewardId = 1}))});
    CHECK(rewards.All(3).size() == 3);
    CHECK(rewards.GetByMemberId(3, 101).size() == 2);
    // The key is the reward id and not a position: the result has two entries, so position 2 would
    // not exist.
    CHECK(rewards.GetByMemberId(3, 101).at(2)->number == 5);

    auto& exchanges = Store<CampaignHonoUserExchangeCounter>();
    exchanges.Update(
        {MakeRow(CampaignHonoUserExchangeCounterModel{.campaignId = 1, .memberId = 101, .rewardId = 2, .number = 4})});
    CHECK(exchanges.GetExchangeCount(1, 101, 2) == 4);
    // Same campaign and reward but another member: a missing row means that nothing was exchanged,
    // so the count is 0.
    CHECK(exchanges.GetExchangeCount(1, 102, 2) == 0);
    CHECK(exchanges.GetRewardsData(1, 101).size() == 1);
    CHECK(exchanges.GetRewardsData(1, 102).empty());
}

TEST_CASE_FIXTURE(EventStoresFixture, "The box gacha takes the draw count that the player chose")
{
    // The detail is put together from three places: the name from this table, the setting from the
    // player's row and the draw count from the local save.
    const MasterTables tables({{"/event/smr/3/gacha", R"([{"id":1,"name":"Box","ticketId":8}])"}});
    LocalSaveEventSmr::Instance().boxGachaSettingData.drawCountId = 4;
    auto& gacha = Store<EventSmrUserGacha>();
    gacha.Update(OfEvent(EventSmrUserGachaModel{.currentSettingId = 2}));
    CHECK(gacha.GetGachaDetail().name == "Box");
    CHECK(gacha.GetGachaDetail().settingId == 2);
    CHECK(gacha.GetGachaDetail().drawCountId == 4);
}
