/*
 * Checks player values that are worked out from tables and the clock, and a few text and number
 * conversions. The stamina and level cases share a fixture that stops the clock at noon and loads
 * tables with round numbers, so that the expected seconds and points can be worked out by hand.
 * The conversions need no fixture.
 */
#include "api/userdata/StaminaUtil.h"
#include "api/userdata/UserInfo.h"
#include "core/util/BitUtil.h"
#include "core/util/ColorUtil.h"
#include "core/util/GameClock.h"
#include "core/util/TagConvertUtil.h"
#include "engine/base/Engine.h"
#include "rules/UserUtil.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

namespace
{
struct Levels
{
    Levels()
    {
        // All recovery times below are measured against this fixed noon. 12 stamina an hour make
        // one point every 300 seconds.
        GameClock::source = [] { return DateTime(2024, 3, 1, 12); };
        MasterTables({{"/stamina", R"([{"id": 1, "recoveryPerHour": 12}])"},
                      {"/user/level", R"([{"id": 1, "totalExperience": 0, "maxStamina": 20},
                                          {"id": 2, "totalExperience": 100, "maxStamina": 21},
                                          {"id": 3, "totalExperience": 250, "maxStamina": 22}])"}});
    }
    ~Levels()
    {
        GameClock::source = nullptr;
        ServerData::Reset();
        Engine::ShutDown(); // ends the player's stamina clock
    }
};

// Replaces the whole user. The level is 1 throughout, so the stamina limit is 20.
void SetUser(int stamina, const char* recoveredAt)
{
    UserModel user;
    user.level = 1;
    user.stamina = stamina;
    user.staminaRecoveredAt = recoveredAt;
    Store<UserInfo>().user = MakeRow(user);
}
} // namespace

TEST_CASE("stamina recovers with time")
{
    const Levels levels;
    // Without a user set by this case there is nothing to recover, and asking must still work.
    CHECK(StaminaUtil::CheckStaminaRecovery() == 0);

    SetUser(10, "2024-03-01 11:46:00");
    // 14 minutes have passed, which hold two whole steps of 5 minutes.
    CHECK(StaminaUtil::CheckStaminaRecovery() == 2);
    // The time counts from the stored moment and does not skip steps already due: 300 - 840 =
    // -540. A negative value means that the recovery is overdue.
    CHECK(StaminaUtil::GetStaminaRecoveryRemainingTime() == -540);

    SetUser(12, "2024-03-01 11:56:00");
    CHECK(StaminaUtil::GetStaminaRecoveryRemainingTime() == 60);
    // 8 points are missing: the first comes in 60 seconds, the other seven take 300 seconds each.
    CHECK(StaminaUtil::GetStaminaAllRecoveryRemainingTime() == 60 + 7 * 300);

    // At the limit the hour that has passed brings nothing.
    SetUser(20, "2024-03-01 11:00:00");
    CHECK(StaminaUtil::CheckStaminaRecovery() == 0);
    CHECK(StaminaUtil::GetStaminaAllRecoveryRemainingTime() == 0);
}

TEST_CASE("the level gauge")
{
    const Levels levels;
    const auto shown = [](int exp)
    {
        const auto data = UserUtil::GetExpData(exp);
        return fmt::format("{}: {}/{} to {}", data.level, data.exp, data.needExp, data.nextLevel);
    };
    // The gauge counts from the start of the current level, so 100 experience begin level 2 at 0
    // of 250 - 100 = 150.
    CHECK(shown(99) == "1: 99/100 to 2");
    CHECK(shown(100) == "2: 0/150 to 3");
    // The last level has no next one, so it shows the step that led to it as full and names itself
    // as the next level.
    CHECK(shown(9999) == "3: 150/150 to 3");
}

TEST_CASE("markers become tags, numbers become colours and digits")
{
    std::vector<TagConvertUtil::TagChanger> changers = {{"**", "<b>", "</b>"}, {"__", "<i>", "</i>"}};
    std::string text = "**a** __b__ **c";
    TagConvertUtil::Convert(text, changers);
    // The same marker opens and closes in turn. The third ** has no partner and leaves its tag
    // open.
    CHECK(text == "<b>a</b> <i>b</i> <b>c");

    // A six-digit colour is opaque. With eight digits the last two are the alpha, here 0.
    CHECK(ColorUtil::GetColorRGBA(0xFF0000) == Color{1, 0, 0, 1});
    CHECK(ColorUtil::GetColorRGBA(0xFF000000) == Color{1, 0, 0, 0});
    // The last argument is the size of a digit group. Leading zeros are kept.
    CHECK(BitUtil::ToAnyBase(10, 2, 4) == "0000 0000 0000 1010");
    CHECK(BitUtil::ToAnyBase(255, 16, 2) == "00 00 00 FF");
    // Bits are counted from 1: the value 4 is binary 100, whose third bit is set.
    CHECK(BitUtil::IsBitOn(4, 3));
}
