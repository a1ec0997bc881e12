/*
 * Exercises the requests that raise cards and accessories: experience items, limit steps, ranks,
 * battle skills, equipment and sales. A test sends a request with Ask when it should succeed, then
 * reads the card, accessory or holdings again through the fixture and compares them with numbers
 * worked out beforehand. Refusals go through IsRefused, which also demands that the player's state
 * stay as it was. The expected amounts rest on what the "veteran" preset owns, so a change to that
 * preset shifts them.
 */
#include "api/endpoints/AccessoryRequests.h"
#include "api/endpoints/CardRequests.h"
#include "tests/support/Running.h"
#include "world/server/shared/Growth.h"
#include "world/server/shared/Holdings.h"

namespace
{
// Starts its tests from the "veteran" preset. Its helpers run inside Act and hand back copies, so
// a value read before a request keeps the old numbers and must be read again to see the new ones.
struct Raising : Running
{
    Raising() { Become("veteran"); }

    UserCardModel Card(int cardId)
    {
        UserCardModel card;
        Act([&](server::Call& call) { card = server::OwnCard(call, cardId); });
        return card;
    }
    std::string IdOf(int cardId) { return Card(cardId).userCardId; }

    /// The first of that kind; an empty one when he has none.
    UserAccessoryModel Accessory(int accessoryId)
    {
        UserAccessoryModel found;
        Act(
            [&](server::Call& call)
            {
                // The search runs over the stored rows by reference, and only the match is copied
                // out, so the caller holds nothing that points into the player's state.
                const auto& all = call.State<server::Accessories>().user_accessory;
                if (const auto at = std::ranges::find(all, accessoryId, &UserAccessoryModel::accessoryId);
                    at != all.end())
                    found = *at;
            });
        return found;
    }

    /// What it lacks to that level.
    template<class Model>
    int Need(const Model& model, int level)
    {
        // The lambda can't return through Act, so the result comes out by way of a captured local.
        int need = 0;
        Act([&](server::Call&) { need = server::ExperienceTo(model, level); });
        return need;
    }

    /// And nothing has changed.
    template<class Request>
    bool IsRefused(const decltype(Request::requestBody)& post)
    {
        // The snapshot has to be taken before the request is sent. Both halves must hold: an error
        // code alone isn't enough if part of the price was taken or a row was touched. The
        // parameter's type can't be deduced from the argument, so callers name Request, and that's
        // what lets them pass a bare braced list.
        const std::string before = Everything();
        return Try<Request>(post) != server::Code(0) && Everything() == before;
    }
};

ConsumeItemModel Use(int itemId, int quantity)
{
    return {.itemId = itemId, .quantity = quantity};
}
} // namespace

TEST_CASE_FIXTURE(Raising, "a card takes the experience items that suit it, up to its limit")
{
    const UserCardModel before = Card(10121);
    const auto post = [&](std::vector<ConsumeItemModel> items)
    { return UserCardLevelUpPostData{.userCardId = before.userCardId, .consumeItems = std::move(items)}; };
    CHECK(IsRefused<UserCardLevelUpRequest>(post({})));
    CHECK(IsRefused<UserCardLevelUpRequest>(post({Use(1012, 1), Use(1011, 1)}))); // of another attribute
    CHECK(IsRefused<UserCardLevelUpRequest>(post({Use(1041, 1)})));               // for accessories
    // A valid entry beside a negative one: the list is refused as a whole, so the two 1012 aren't
    // used up either.
    CHECK(IsRefused<UserCardLevelUpRequest>(post({Use(1012, 2), Use(1017, -1)})));
    CHECK(IsRefused<UserCardLevelUpRequest>(post({Use(1018, 20)}))); // most would be wasted

    Ask<UserCardLevelUpRequest>(post({Use(1012, 2), Use(1017, 1)}));
    // Two of item 1012 and one of 1017 make 2500 experience together.
    CHECK(Card(10121).experience == before.experience + 2500);
    CHECK(std::pair(Holds("4-1012"), Holds("4-1017")) == std::pair(48, 99));

    // Measured after the first feeding, so the 2500 already gained isn't counted in it.
    const int need = Need(Card(10121), 30);
    // Rounds up to whole items of 5000 experience: a need of 12000 gives 16999 / 5000 = 3 items,
    // worth 15000.
    Ask<UserCardLevelUpRequest>(post({Use(1018, (need + 4999) / 5000)}));
    CHECK(Card(10121).level == 30);
    // The sum ends exactly at the need for level 30, so what the last item brings beyond it isn't
    // stored.
    CHECK(Card(10121).experience == before.experience + 2500 + need);
    // At the limit even a single small item is refused, since nothing of it could be used.
    CHECK(IsRefused<UserCardLevelUpRequest>(post({Use(1017, 1)})));
}

TEST_CASE_FIXTURE(Raising, "the level limit opens a step at a time, for all of that step's price")
{
    const UserCardPostData post{.userCardId = IdOf(10121)};
    const int coins = Holds("4-1001");
    CHECK(IsRefused<UserCardEvolutionRequest>({.userCardId = post.userCardId, .cardExceedMemberNumber = 1}));
    Ask<CardLvLimitOpenRequest>(post);
    CHECK(Card(10121).exceed == 1);
    CHECK(std::tuple(Holds("4-1022"), Holds("4-1017"), Holds("4-1001")) == std::tuple(36, 98, coins - 2000));

    // Takes all the coins that the first step left, so the next step fails on one missing part of
    // its price, and the other parts must stay.
    Prepare(fmt::format("take 4-1001-{}", coins - 2000));
    CHECK(IsRefused<CardLvLimitOpenRequest>(post));
    Prepare("give 4-1001-1000000|4-1022-500");
    // Opens steps until one is refused. The bound inside turns a limit that doesn't hold into a
    // failure instead of an endless loop.
    while (Try<CardLvLimitOpenRequest>(post) == server::Code(0))
        REQUIRE(Card(10121).exceed < 10);
    CHECK(Card(10121).exceed == 4);
}

TEST_CASE_FIXTURE(Raising, "a member's stamps stand for pen points, and several steps can be opened at once")
{
    const std::string id = IdOf(10121);
    CHECK(IsRefused<UserCardEvolutionRequest>({.userCardId = id, .cardExceedMemberLowNumber = 5})); // one too many
    CHECK(IsRefused<UserCardEvolutionRequest>({.userCardId = id, .cardExceedMemberLowNumber = -1}));
    // Three stamps take the place of three of item 1022: the same step leaves 36 of them when paid
    // in full, and 39 here. The two of item 1017 are paid either way.
    Ask<UserCardEvolutionRequest>({.userCardId = id, .cardExceedMemberLowNumber = 3});
    CHECK(std::tuple(Holds("4-2701"), Holds("4-1022"), Holds("4-1017")) == std::tuple(27, 39, 98));

    // The target must lie above the step already reached, which is 1, and within the last one,
    // which is 4.
    CHECK(IsRefused<UserCardExceedSelectRequest>({.userCardId = id, .exceed = 1}));
    CHECK(IsRefused<UserCardExceedSelectRequest>({.userCardId = id, .exceed = 5}));
    Ask<UserCardExceedSelectRequest>({.userCardId = id, .exceed = 3});
    // Steps two and three are paid together in one request: 39 - 19 = 20 of item 1022.
    CHECK(std::pair(Card(10121).exceed, Holds("4-1022")) == std::pair(3, 19));
}

TEST_CASE_FIXTURE(Raising, "a rank is paid with copies or with items, and brings its skill")
{
    const UserCardPostData post{.userCardId = IdOf(10121)};
    const int copies = Holds("2-10121");
    Ask<ItemUseEvoLevelUpRequest>(post);
    CHECK(Card(10121).activeSkillIds == std::vector{101211, 101212});
    // Paying with items uses up the 1031 and leaves the copies alone. With none left, the same
    // request is refused next.
    CHECK(std::pair(Holds("4-1031"), Holds("2-10121")) == std::pair(0, copies));
    CHECK(IsRefused<ItemUseEvoLevelUpRequest>(post));

    Ask<CardUseEvoLevelUpRequest>(post);
    Ask<CardUseEvoLevelUpRequest>(post);
    // One rank paid with items and two with copies bring the card to 3, and only the latter two
    // cost a copy.
    CHECK(std::pair(Card(10121).evolve, Holds("2-10121")) == std::pair(3, copies - 2));
    // Without a spare copy the refusal below could come from the lack of one rather than from the
    // rank.
    Prepare("give 2-10121-1");
    CHECK(IsRefused<CardUseEvoLevelUpRequest>(post));                        // at the top
    CHECK(IsRefused<CardUseEvoLevelUpRequest>({.userCardId = IdOf(10331)})); // the card itself is no copy
    CHECK(IsRefused<ItemUseEvoLevelUpRequest>({.userCardId = IdOf(10111)})); // an R card takes no items
}

TEST_CASE_FIXTURE(Raising, "a card takes into battle only skills that it has released, each once")
{
    using Request = UserCardActiveSkillsRequest;
    CHECK(IsRefused<Request>({.userCardId = IdOf(10331), .activeSkillIds = {103312}}));
    // The skill belongs to card 10331, so having it released there doesn't help card 10131.
    CHECK(IsRefused<Request>({.userCardId = IdOf(10131), .activeSkillIds = {103311}}));
    CHECK(IsRefused<Request>({.userCardId = IdOf(10131), .activeSkillIds = {101311, 101311}}));
    Ask<Request>({.userCardId = IdOf(10131), .activeSkillIds = {101312, 101311}});
    // The order sent is the order kept, so a player can rearrange his skills.
    CHECK(Card(10131).activeSkillIds == std::vector{101312, 101311});
}

TEST_CASE_FIXTURE(Raising, "an accessory is worn once: another card takes it away, and so does a sale")
{
    using Request = UserCardDetailEquipAcceRequest;
    using Ids = std::vector<std::string>;
    const std::string watch = Accessory(6005).userAccessoryId, bookmark = Accessory(6003).userAccessoryId;
    // The same accessory twice, an unknown id, and a third position are refused for the whole
    // list, not just for the entry at fault.
    CHECK(IsRefused<Request>({.userCardId = IdOf(10331), .userAccessoryIds = {watch, watch}}));
    CHECK(IsRefused<Request>({.userCardId = IdOf(10331), .userAccessoryIds = {watch, "nobody's"}}));
    CHECK(IsRefused<Request>({.userCardId = IdOf(10331), .userAccessoryIds = {"", "", watch}}));
    Ask<Request>({.userCardId = IdOf(10331), .userAccessoryIds = {"", watch}});
    CHECK(Card(10331).userAccessoryIds == Ids{"", watch});
    // Losing the watch leaves a gap in the other card's list; the bookmark isn't moved forward to
    // fill it.
    CHECK(Card(10131).userAccessoryIds == Ids{"", bookmark});

    const int coins = Holds("4-1001");
    CHECK(IsRefused<AccessorySellRequest>({}));
    // A repeated id would otherwise be paid for twice.
    CHECK(IsRefused<AccessorySellRequest>({.sellUserAccessoryIds = {watch, watch}}));
    const auto answer = Ask<AccessorySellRequest>({.sellUserAccessoryIds = {watch, bookmark}});
    CHECK(answer.delete_user_accessory_id == Ids{watch, bookmark});
    // The 2500 coins are the price of both accessories together.
    CHECK(Holds("4-1001") == coins + 2500);
    // Sold accessories vanish from the cards that wore them, and the list keeps its two positions.
    CHECK(Card(10331).userAccessoryIds == Ids{"", ""});
    CHECK(Accessory(6005).userAccessoryId.empty());
}

TEST_CASE_FIXTURE(Raising, "an accessory takes its own experience items, up to its last level")
{
    const UserAccessoryModel pin = Accessory(6002);
    const auto post = [&](ConsumeItemModel item)
    { return AccessoryLevelUpPost{.userAccessoryId = pin.userAccessoryId, .consumeItems = {item}}; };
    // Rounds up to whole items of 200 experience: a need of 1234 gives 1433 / 200 = 7 items.
    const int enough = (Need(pin, 10) + 199) / 200;
    CHECK(IsRefused<AccessoryLevelUpRequest>(post(Use(1017, 1))));
    // One item more than enough would be wasted entirely, so the request is refused instead of
    // being cut down.
    CHECK(IsRefused<AccessoryLevelUpRequest>(post(Use(1041, enough + 1))));
    Ask<AccessoryLevelUpRequest>(post(Use(1041, enough)));
    CHECK(std::pair(Accessory(6002).level, Holds("4-1041")) == std::pair(10, 60 - enough));
    CHECK(IsRefused<AccessoryLevelUpRequest>(post(Use(1041, 1))));
}
