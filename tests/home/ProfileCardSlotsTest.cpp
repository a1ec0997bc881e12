/*
 * Runs a table of tap sequences through ProfileCardSlots, each from a fresh set of slots, and
 * compares the arranged pictures and the slot that is still selected.
 */
#include "home/profile/ProfileCardSlots.h"

#include <doctest/doctest.h>

TEST_CASE("taps on slots and pictures arrange a profile")
{
    using Ids = std::vector<int>;
    const struct
    {
        const char* name;
        Ids before;
        // Pictures in this table therefore need ids of 5 or more.
        Ids taps; // below 5 a slot, else a picture
        Ids after;
        // Rows that leave this out expect that no slot is selected at the end.
        std::optional<int> selected;
    } cases[] = {
        {"more than five are dropped", {11, 12, 13, 14, 15, 16}, {}, {11, 12, 13, 14, 15}},
        {"a picture without a slot does nothing", {11}, {20}, {11}},
        {"a new picture takes the slot", {11, 12}, {0, 20}, {20, 12}},
        {"gaps close", {11}, {2, 20}, {11, 20}},
        {"two filled slots change places", {11, 12, 13}, {0, 2}, {13, 12, 11}},
        {"a filled slot twice is let go", {11}, {0, 0}, {11}},
        {"the picture of another slot changes places", {11, 12}, {0, 12}, {12, 11}},
        {"but not with an empty slot", {11, 12}, {4, 11}, {11, 12}},
        {"its own picture keeps a slot selected", {11}, {0, 11}, {11}, 0},
        {"after an empty slot the next one is selected", {11}, {3, 0, 20}, {20}},
        {"and so is an empty one after a filled one", {11}, {0, 3, 20}, {11, 20}},
    };
    // For example {11} with taps 0, 3, 20: slot 0 is selected, the empty slot 3 takes over the
    // selection, and 20 goes there. Arranged closes the gap and gives {11, 20}.
    for (const auto& test : cases)
    {
        INFO(std::string(test.name));
        ProfileCardSlots slots(test.before);
        for (const int tap : test.taps)
            tap < 5 ? slots.SelectProfileCard(tap) : slots.ChangeProfileCard(tap);
        CHECK(slots.Arranged() == test.after);
        CHECK(slots.Selected() == test.selected);
    }
}
