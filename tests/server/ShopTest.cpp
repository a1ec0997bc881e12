/*
 * Drives the selling side of the server through real requests and checks the answers against the
 * account's holdings. Customer puts the clock on day 1 and plays as the veteran account before
 * each case; its short helpers return the result code through Try, while Ask returns the full
 * response. Prepare alters the account by text commands, and SetClock moves the day, on which
 * limits, sale periods and expiry depend. Goods are written as type and id, with an amount behind
 * them where one is needed, so 4-1001 is type 4, id 1001.
 */
#include "api/endpoints/ExchangeRequests.h"
#include "api/endpoints/ItemRequests.h"
#include "api/endpoints/PresentRequests.h"
#include "api/endpoints/PurchaseReceipt.h"
#include "api/endpoints/PurchaseRequests.h"
#include "api/endpoints/ShopItemRequests.h"
#include "api/endpoints/ShopProductRequests.h"
#include "api/endpoints/StaminaRequests.h"
#include "core/corelib/CryptoUtil.h"
#include "tests/support/Running.h"

using server::Code;

namespace
{

constexpr const char* gems = "1-101001";

BaseYarboPurchaseFinishPost Receipt(const std::string& order, const std::string& product,
                                    const char* state = GooglePurchaseData::Paid)
{
    // The purchase is turned into text once, and that same string is both embedded and hashed.
    // Serialising it a second time, or editing the payload later, could leave a signature that no
    // longer belongs to the text.
    const std::string purchase = WriteJson(
        GooglePurchaseData::GooglePurchaseJson{.orderId = order, .productId = product, .purchaseState = state});
    BaseYarboPurchaseFinishPost post;
    post.store = PurchaseReceipt::GooglePlay;
    post.transactionId = order;
    post.productId = product;
    post.payload = WriteJson(
        GooglePurchaseData::GooglePurchasePayload{.json = purchase, .signature = CryptoUtil::Sha256(purchase)});
    return post;
}

struct Customer : Running
{
    Customer()
    {
        SetClock(1);
        Become("veteran");
    }

    Code Check(const std::string& product) { return Try<BasePurchaseCheckRequest>({.productId = product}); }
    Code Finish(const BaseYarboPurchaseFinishPost& receipt) { return Try<GooglePurchaseFinishRequest>(receipt); }
    Code Register(const std::string& birthday) { return Try<UserPurchaseAgeRegisterRequest>({.birthday = birthday}); }
    Code Buy(int id, int number) { return Try<ShopItemBuyRequest>({.shopItemId = id, .number = number}); }
    Code Exchange(int shop, int id, int number)
    {
        return Try<ShopExchangeItemBuyRequest>({.exchangeId = shop, .exchangeItemId = id, .quantity = number});
    }

    UserPresentReceivePostData Waiting()
    {
        // Collects the ids of the listed presents in the order of the list, ready to be sent back
        // as a receive request. A test may keep the result and use it after the clock has moved.
        UserPresentReceivePostData post;
        for (const auto& present : Ask<UserPresentListRequest>({.sort = 2}).user_present)
            post.ids.push_back(present->userPresentId);
        return post;
    }
};

} // namespace

TEST_CASE_FIXTURE(Customer, "daily limits begin anew at the reset hour, and the others never")
{
    // The braces run the four purchases from left to right, so the results line up with the
    // expected arrays. Each one uses up its limit at a stroke, which is why the second round is
    // refused throughout.
    const auto spendAll = [&] { return std::array{Buy(1, 1), Exchange(1, 1, 3), Buy(3, 5), Exchange(1, 4, 10)}; };
    constexpr Code ok{}, full = Code::LimitReached;
    CHECK(spendAll() == std::array{ok, ok, ok, ok});
    Prepare("give 8-8001-500");
    SetClock(1, "23:59");
    CHECK(spendAll() == std::array{full, full, full, full});

    SetClock(2, "00:00");
    const auto counts = Ask<ShopItemInfoRequest>();
    CHECK(counts.user_shop_item_counter.at(0)->times == 0);
    // The five units of item 3 bought on day 1 are still counted, while the first counter went
    // back to 0 one minute after 23:59.
    CHECK(counts.user_shop_item_counter.at(1)->times == 5);
    CHECK(Ask<ShopExchangeItemInfoRequest>().user_exchange_counter.at(0)->exchangeCount == 0);
    CHECK(spendAll() == std::array{ok, ok, full, full});
}

TEST_CASE_FIXTURE(Customer, "nothing is sold beyond the player's means, a limit or a period")
{
    Prepare("stamina 960");
    SetClock(31);
    // A snapshot of the state, compared at the end: a refused request must leave nothing half
    // done, neither a payment nor a counter.
    const std::string before = Everything();
    CHECK(Buy(2, 999) == Code::Lacking);
    // The largest int is refused as a malformed number, like -1, and not as too expensive like
    // 999, so the price must not be multiplied out unchecked first.
    CHECK(Buy(2, std::numeric_limits<int>::max()) == Code::Impossible);
    CHECK(Buy(2, -1) == Code::Impossible);
    CHECK(Buy(6, 1) == Code::Closed);
    // The first test fills this limit with 3, so 4 in one request goes one over and is refused
    // whole instead of being cut down to 3.
    CHECK(Exchange(1, 1, 4) == Code::LimitReached);
    CHECK(Exchange(1, 2, 101) == Code::Lacking);
    CHECK(Exchange(4, 1, 1) == Code::Closed);
    CHECK(Try<RecoveryUseItemRequest>({.recoveryId = 3001, .quantity = 2}) == Code::LimitReached);
    CHECK(Try<RecoveryUseCurrencyRequest>({.shopStaminaId = 1, .quantity = 1}) == Code::LimitReached);
    CHECK(Try<ShopStaminaBuyRequest>({.shopStaminaId = 2}) == Code::Impossible);
    CHECK(Everything() == before);
}

TEST_CASE_FIXTURE(Customer, "only what has a price is sold, and no more than is held")
{
    const auto sell = [&](int type, int id, int quantity)
    { return Try<UserItemSellRequest>({.rewardTypeId = type, .masterId = id, .quantity = quantity}); };
    const int coins = Holds("4-1001");
    CHECK(sell(4, 1001, 1) == Code::Impossible); // coins
    CHECK(sell(3, 3001, 1) == Code::Impossible); // no item
    CHECK(sell(4, 1017, 0) == Code::Impossible);
    // The account holds exactly 100, so 101 is one too many and the sale of 100 below empties the
    // stock.
    CHECK(sell(4, 1017, 101) == Code::Lacking);
    CHECK(sell(4, 1017, 100) == Code());
    // 100 pieces brought 5000 coins, which is 50 for each.
    CHECK(std::pair(Holds("4-1017"), Holds("4-1001")) == std::pair(0, coins + 5000));
}

TEST_CASE_FIXTURE(Customer, "a minor's purchases add up to his limit, which begins anew with the month")
{
    // Without a registered birthday there is no age to take a limit from, so even the smallest
    // purchase is refused.
    CHECK(Check("gem_60") == Code::Impossible);
    // By the birthday used below, day 61 is 31 July 2026 and day 1 is therefore 1 June 2026, which
    // puts this date in the future.
    CHECK(Register("2026-07-31") == Code::Impossible);
    CHECK(Register("2010-07-31") == Code());
    // The date would do for an adult, but a birthday can be registered once and not changed
    // afterwards.
    CHECK(Register("1990-01-31") == Code::Impossible);

    REQUIRE(Finish(Receipt("first", "gem_1800")) == Code());
    REQUIRE(Finish(Receipt("second", "gem_680")) == Code());
    // What is left of the month's limit after the two purchases covers gem_320 but not another
    // gem_680.
    CHECK(Check("gem_320") == Code());
    CHECK(Check("gem_680") == Code::Expected);
    SetClock(30, "23:59");
    CHECK(Check("gem_680") == Code::Expected);
    // Day 31 is 1 July, so June's purchases no longer count. The next check shows that gem_3700 is
    // above the limit even of an untouched month.
    SetClock(31, "00:00");
    CHECK(Check("gem_680") == Code());
    CHECK(Check("gem_3700") == Code::Expected);

    SetClock(61); // he turns 16
    CHECK(Ask<UserShopProductInfoRequest>().birthdayMasterId == 2);
    CHECK(Check("gem_3700") == Code());
}

TEST_CASE_FIXTURE(Customer, "an order is granted once, and only against a receipt of its payment")
{
    // An adult's birthday keeps the age limit out of the way, so that the receipts alone decide.
    Prepare("born 1990-01-31");
    const int before = Holds(gems);
    // Here the receipt itself is in order, but the request names a dearer product than the one
    // that was paid.
    auto dearer = Receipt("order", "gem_60");
    dearer.productId = "gem_3700";
    auto forged = dearer;
    // Now the product in the receipt agrees with the request, but the signature was made from the
    // text before the change. The 6 is the length of gem_60.
    forged.payload.replace(forged.payload.find("gem_60"), 6, "gem_3700");
    for (const auto& receipt : {dearer, forged, Receipt("order", "gem_60", GooglePurchaseData::PaymentPending)})
        CHECK(Finish(receipt) == Code::Expected);

    const auto receipt = Receipt("order", "beginner_pack");
    CHECK(Finish(receipt) == Code());
    Restart();
    Become("veteran");
    // The order was used before the restart, so it is answered with success again, which lets a
    // client finish it, but adds no gems.
    CHECK(Finish(receipt) == Code());
    CHECK(Holds(gems) == before);
    // The birthday is set again because the account was taken up anew by Become.
    Prepare("born 1990-01-31");
    CHECK(Finish(Receipt("his own", "beginner_pack")) == Code());
    CHECK(Finish(Receipt("his own", "beginner_pack")) == Code());
    // Two successful answers for the same order add 600 once, not 1200.
    CHECK(Holds(gems) == before + 600);
    CHECK(Check("beginner_pack") == Code::LimitReached);
}

TEST_CASE_FIXTURE(Customer, "bought currency that does not fit waits in the box for good, and arrives as paid")
{
    Prepare("give 1-101001-999999999");
    REQUIRE(Finish(Receipt("order", "gem_60")) == Code());
    // Taking 100 makes the room that was lacking when the purchase was finished; the clock then
    // runs on 99 days to show that the present does not expire.
    Prepare("take 1-101001-100");
    SetClock(100);
    const auto received = Ask<UserPresentReceiveRequest>(Waiting());
    CHECK(received.changes->reward.size() == 1);
    CHECK(received.changes->user_currency.at(0)->paid == 5060);
}

TEST_CASE_FIXTURE(Customer, "a present that has expired since it was listed holds up no other")
{
    SetClock(20);
    Prepare("present 4-1002-7");
    const auto listed = Waiting();
    SetClock(32);
    const int before = Holds("4-1002");
    const auto received = Ask<UserPresentReceiveRequest>(listed);
    // Every present but the last in the list has expired by day 32 and is reported back, while the
    // last, given on day 20, is still handed over. An id that was never listed fails the whole
    // request instead.
    CHECK(received.extra.not_received_ids == std::vector(listed.ids.begin(), listed.ids.end() - 1));
    CHECK(received.changes->reward.size() == 1);
    CHECK(Holds("4-1002") == before + 7);
    CHECK(Ask<UserPresentHistoryRequest>().user_present.size() == 1);
    CHECK(Try<UserPresentReceiveRequest>({.ids = {"nobody's"}}) == Code::Impossible);
}

TEST_CASE_FIXTURE(Customer, "the currency's history comes in pages without a gap, also of lines from one second")
{
    // Each amount occurs once, so a line that is skipped or repeated at the edge of a page shows
    // up in the sequence.
    for (int number = 1; number <= 65; ++number)
        Prepare(fmt::format("take 1-101001-{}", number));

    std::vector<int> spent;
    std::int64_t since = 0;
    for (const std::size_t size : {30, 30, 8})
    {
        const auto page = Ask<UserHistoryCurrencyRequest>({.sinceRegistrationUnixTime = since}).user_history_currency;
        REQUIRE(page.size() == size);
        // The time of a page's last line is the cursor for the next page; 0 asks for the newest
        // lines. Lines written within one second must therefore still get distinct values here.
        since = page.back().registrationUnixTime;
        for (const auto& line : page)
            spent.push_back(-line.freeTransaction);
    }
    // The pages hold 68 lines, newest first: the 65 made here, from 65 down to 1, and 3 older ones
    // that take(65) leaves out.
    CHECK(std::ranges::equal(spent | std::views::take(65), std::views::iota(1, 66) | std::views::reverse));
}
