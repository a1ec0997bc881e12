/*
 * Checks which help pages are chosen for a category, a list of ids, an event or a campaign, and
 * for the daily lottery pages. A table of cases holds the pages found and the pictures expected,
 * and one loop compares them as strings.
 */
#include "rules/TipsPages.h"

#include "tests/MasterTables.h"

#include <doctest/doctest.h>

TEST_CASE("help pages come from the table of what they explain, in its order")
{
    // Must stand before cases, whose initialisers already read these tables. Type and id of an
    // event or campaign form the path of its help table. Campaign 52 has no such table on purpose.
    const MasterTables tables{
        {"/tips", R"([{"id": 9, "category": 1, "imageId": "a"}, {"id": 5, "category": 2, "imageId": "b"},
                      {"id": 12, "category": 1, "imageId": "c"}])"},
        {"/events", R"([{"id": 27, "type": "krs"}])"},
        {"/event/krs/27/tips", R"([{"id": 1, "category": 1, "mustDisplayCategory": 2, "imageId": "a01"}])"},
        {"/campaign", R"([{"id": 50, "type": "loty"}, {"id": 51, "type": "hono"}, {"id": 52, "type": "hsup"}])"},
        {"/campaign/loty/50/tips", R"([{"id": 1, "category": 1, "imageId": "guide"},
                                       {"id": 2, "category": 1, "imageId": "day", "isDaily": 1}])"},
        {"/campaign/hono/51/tips", R"([{"id": 1, "category": 1, "imageId": "swap"}])"}};
    // Ids 12, 5 and 9 come out as 9, 5, 12, the order of the rows and not of the request. With the
    // last argument true, the category is matched against mustDisplayCategory, so event 27 answers
    // to 2 and not to 1.
    const struct
    {
        const char* name;
        TipsPages::Pages pages;
        const char* pictures;
    } cases[] = {
        {"a category", TipsPages::OfCategory(1), "01_common/a 01_common/c "},
        {"ids", TipsPages::OfIds({12, 5, 9}), "01_common/a 01_common/b 01_common/c "},
        {"an event's help", TipsPages::OfContent(27, 1, false), "02_event/krs/27/a01 "},
        {"what does not open by itself there", TipsPages::OfContent(27, 1, true), ""},
        {"what does", TipsPages::OfContent(27, 2, true), "02_event/krs/27/a01 "},
        {"a campaign's help", TipsPages::OfContent(51, 1, false), "03_campaign/hono/51/swap "},
        {"a campaign without any", TipsPages::OfContent(52, 1, false), ""},
        {"neither event nor campaign", TipsPages::OfContent(99, 1, false), ""},
        {"the daily ones", TipsPages::Daily(50, 1), "03_campaign/loty/50/day "},
        {"no lottery", TipsPages::Daily(51, 1), ""},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        std::string pictures;
        // Only the part after the common folder is compared. The space after each picture is why
        // the expected texts end in one, and no pages give an empty text.
        for (const TipsToolTipData& page : one.pages)
            pictures += page.imageId.substr(std::string_view("misc/textures/999_tips/").size()) + " ";
        CHECK(pictures == one.pictures);
    }
}
