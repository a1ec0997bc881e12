/*
 * Checks how text cells of the constant and message tables become numbers, time spans and texts,
 * and which gaps throw and which give a default. Each case puts its own rows in place with
 * MasterTables and then reads them through the accessors and through shortcuts such as
 * Constant::DECK_MAX_COUNT. The message case also collects the reported errors, to tell lookups
 * that complain from those that stay silent.
 */
#include "masterdata/Constant.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"
#include "masterdata/tables/Message.h"
#include "tests/MasterTables.h"

#include <doctest/doctest.h>

TEST_CASE("constants are read as what their reader needs")
{
    const MasterTables tables({{"/constant", R"([
        {"id": 1, "name": "NEWCOMER_DAYS", "value": " 42 "},
        {"id": 2, "value": "4.5"},
        {"id": 3, "value": "seven"},
        {"id": 4, "value": "7"},
        {"id": 5, "value": "0"},
        {"id": 8, "name": "MUSIC", "value": "0.5"},
        {"id": 25, "value": "200"},
        {"id": 30, "name": "DECK", "value": "Deck"},
        {"id": 31, "name": "DECK_MAX_COUNT", "value": "5"},
        {"id": 32, "name": "DECK_MAX_COUNT", "value": "6"}])"}});
    auto& constant = Master<ConstantMasterAccessor>();

    // Blanks around the number are ignored. For whole numbers, "4.5" is refused and not cut down
    // to 4, and a missing row throws too.
    CHECK(constant.GetIntValue(1) == 42);
    CHECK_THROWS(constant.GetIntValue(2));
    CHECK_THROWS(constant.GetIntValue(99));
    CHECK(constant.GetFloatValue(2) == 4.5f);
    // The readers of fractions and texts are lenient where the one for whole numbers throws:
    // "seven" reads as 0, and a missing row as an empty text.
    CHECK(constant.GetFloatValue(3) == 0);
    CHECK(constant.GetStrValue(99) == "");

    // The value says how often something happens in an hour: 3600000 ms / 7 = 514285.7, which is
    // rounded to 514286.
    CHECK(constant.GetHourlyTimeSpan(4) == std::chrono::milliseconds(514286));
    // Zero times an hour has no span, so it throws.
    CHECK_THROWS(constant.GetHourlyTimeSpan(5));
    CHECK(constant.GetStaminaMaxCount(StaminaType::STAMINA) == 200);
    // There is no row for the BP maximum here, and that gives 0 and no exception.
    CHECK(constant.GetStaminaMaxCount(StaminaType::BP) == 0);

    // By their ids, with whatever names
    CHECK(Constant::BEGINNER_DAY() == 42);
    CHECK(Constant::DEFAULT_BG_VOLUME() == 0.5f);
    CHECK(Constant::DECK_DEFAULT_NAME() == "Deck");
    CHECK(Constant::APPLE_STORE_URL() == "");
    // By their names, the first of each
    CHECK(Constant::DECK_MAX_COUNT() == 5);
    // A shortcut that goes by name throws when its row is missing, while APPLE_STORE_URL above
    // gives an empty text.
    CHECK_THROWS_WITH(Constant::TUTORIAL_STORY_NUM(), "master data /constant has no row TUTORIAL_STORY_NUM");
}

TEST_CASE("message texts break their lines and take values, by number and by name")
{
    // In a raw literal the two backslashes reach the JSON as they are, so the cell holds a
    // backslash and an n. Turning these into a line break is the accessor's work.
    const MasterTables tables({{"/message", R"([
        {"id": 0, "message": "zero"},
        {"id": 1, "messageId": "COUNT", "message": "{0}/{1}\\nleft"},
        {"id": 2, "messageId": "TERM", "message": "old"},
        {"id": 3, "messageId": "TERM", "message": "new"}])"}});

    CHECK(MessageMasterAccessor::GetFormatMessage(1, 3, 10) == "3/10\nleft");
    CHECK(MessageMasterAccessor::GetFormatMessage("COUNT", 3, 10) == "3/10\nleft");
    CHECK(MessageMasterAccessor::GetMessage(1) == "{0}/{1}\nleft");
    // Of two rows with the same name the later one counts here, unlike the constants, where the
    // first does.
    CHECK(MessageMasterAccessor::GetMessage("TERM") == "new");

    std::string errors;
    SetErrorListener([&](std::string_view line) { errors += fmt::format("{};", line); });
    // The numbers -1 and 0 and the question whether row 8 exists must not report anything. The
    // check of errors below allows for rows 9 and NONE only.
    CHECK(Message(-1) == "");
    CHECK(!MessageMasterAccessor::Has(8));
    CHECK(MessageMasterAccessor::GetMessage(0) == "zero");
    CHECK(MessageMasterAccessor::GetFormatMessage(0) == "");
    CHECK(MessageMasterAccessor::GetMessage(9) == "");
    CHECK(MessageMasterAccessor::GetMessage("NONE") == "");
    // The listener writes into a local string, so it has to be taken away before the case ends.
    SetErrorListener({});
    CHECK(errors == "the table /message has no row 9;the table /message has no row NONE;");
    // GetMessage gives an empty text for the same unknown name, but filling in values throws.
    CHECK_THROWS(MessageMasterAccessor::GetFormatMessage("NONE"));
}
