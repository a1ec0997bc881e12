/*
 * Checks how a jump string, made of a type, a target and a JSON object in braces, is parsed and
 * carried out. The first case looks only at the parsed target. The second really changes pages,
 * using two small schedulers, and inspects the context that reaches the page.
 */
#include "shell/TransitionUtil.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "tests/support/GameScreen.h"

namespace
{

constexpr const char* pageA = "a";
constexpr const char* pageB = "b";

class DetailScheduler : public PageScheduler<CardDetailSceneContext, pageA>
{
    Task<> Prepare() override
    {
        // An id of 0 is what remains when the jump string names no card, so the page is refused
        // before it opens.
        if (GetContext().masterCardId == 0)
            Refuse("no such card");
        co_return;
    }
};
PAGE(DetailScheduler)
using ProfileScheduler = PageScheduler<UserProfileSceneContext, pageB>;
PAGE(ProfileScheduler)

const BaseSceneTaskScheduler& Jump(const char* text)
{
    // Transition must report success even if the page then refuses; where the player ended up
    // shows in the scheduler returned.
    CHECK(GameScreen::Finish(TransitionUtil::Transition(text)));
    GameScreen::Finished();
    return *YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentScheduler();
}

} // namespace

TEST_CASE("where a jump string leads")
{
    const auto target = [](const char* text) -> std::string
    {
        const auto jump = TransitionUtil::Parse(text);
        if (!jump)
            return "nowhere";
        using enum TransitionUtil::TransitionType;
        return std::string(jump->type == SCENE   ? NameOf(jump->scene)
                           : jump->type == POPUP ? NameOf(jump->popup)
                                                 : "URL");
    };
    // Names without a match fall back, SHOW to a scene, SHOP to MYPAGE and OTHER to DATA_TRANSFER,
    // but numbers without one lead nowhere. Text after a second dash is ignored, and dashes inside
    // the braces do not split the string.
    for (const auto& [text, expected] : std::initializer_list<std::pair<const char*, const char*>>{
             {R"(SCENE-GACHA{"initGachaId": -5})", "GACHA"},
             {"0-15-a note{}", "EVENT_MES_QUEST_LIST"},
             {"SCENE-SHOP{}", "MYPAGE"},
             {"SHOW-GACHA{}", "GACHA"},
             {"SCENE-99{}", "nowhere"},
             {"3-GACHA{}", "nowhere"},
             {"POPUP-OTHER{}", "DATA_TRANSFER"},
             {"POPUP-MYPAGE_SETTINGS{}", "MYPAGE_SETTINGS"},
             {R"(URL{"url": "https://a-b.example/"})", "URL"},
         })
        CHECK_MESSAGE(target(text) == expected, std::string(text));
    // Missing or reversed braces, a scene without a target and an empty string are errors in form
    // and throw, unlike a well-formed string that leads nowhere.
    for (const char* broken : {"SCENE-MYPAGE", "SCENE-MYPAGE}{", "SCENE{}", ""})
        CHECK_THROWS_AS(target(broken), std::invalid_argument);
}

TEST_CASE("a jump string fills what it can of the page's context")
{
    const GameScreen screen;
    // The nested masterCardId must not win over the outer 7, and the brace inside the quoted text
    // must not end the object. A list with a text among its numbers is left empty without spoiling
    // the other fields.
    const auto detail =
        Jump(R"(SCENE-CARD_DETAIL{"cardIdList": [1, "a,}"], "x": {"masterCardId": 1, "y": 2}, "masterCardId": 7})")
            .GetSceneContext<CardDetailSceneContext>();
    REQUIRE(detail);
    CHECK(detail->masterCardId == 7);
    CHECK(detail->cardIdList.empty());

    const auto& profile = Jump(R"(SCENE-USER_PROFILE{"userId": "another"})");
    // The userId in the string is not taken over; the context keeps its empty default.
    CHECK(profile.GetSceneContext<UserProfileSceneContext>()->userId == "");
    // Comparing addresses shows that the very same scheduler is still in place, not a new one for
    // the same page.
    CHECK(&Jump("SCENE-CARD_DETAIL{}") == &profile); // refused: the player stays
}
