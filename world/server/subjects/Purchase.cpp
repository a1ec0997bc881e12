// Premium currency for money: the age groups and their monthly limits, receipts, and the currency's history.

#include "api/endpoints/PurchaseReceipt.h"
#include "api/endpoints/PurchaseRequests.h"
#include "api/endpoints/ShopProductRequests.h"
#include "core/corelib/CryptoUtil.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Birthday.h"
#include "masterdata/tables/ShopProduct.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server::purchase
{
namespace
{

struct Spending : Record
{
    static constexpr const char* Name = "spending";
    UserBirthdayModel user_birthday;
    std::vector<UserShopProductCounterModel> user_shop_product_counter;
    std::string month; // of the last purchase
    int spent = 0;     // in that month
    FIELDS(Record, user_birthday, user_shop_product_counter, month, spent)
};

struct Orders : Record
{
    static constexpr const char* Name = "orders";
    std::vector<std::string> granted; // to whomever
    FIELDS(Record, granted)
};

int& SpentThisMonth(Call& call)
{
    Spending& spending = call.State<Spending>();
    const std::string month = call.now.Format("yyyy-MM");
    if (std::exchange(spending.month, month) != month)
        spending.spent = 0;
    return spending.spent;
}

/// The youngest group as long as the birthday is unknown.
int AgeGroup(Call& call)
{
    const int age = DateUtil::GetAge(call.State<Spending>().user_birthday.birthday);
    if (age < Constant::USER_AGE_GROUP_1())
        return BirthdayMasterAccessor::CONSTANT_ID_AGE_GROUP_1;
    return age < Constant::USER_AGE_GROUP_2() ? BirthdayMasterAccessor::CONSTANT_ID_AGE_GROUP_2
                                              : BirthdayMasterAccessor::CONSTANT_ID_AGE_GROUP_3;
}

/// The row that is on sale, else the last one: what was paid for is granted after its period too.
const DTOShopProduct& ProductOf(const std::string& productId)
{
    const DTOShopProduct* last = nullptr;
    for (const DTOShopProduct& row : Master<ShopProductMasterAccessor>().All())
        if (row.productId == productId)
        {
            if (IsOpen(row))
                return row;
            last = &row;
        }
    Require(last, "この商品は見つかりません");
    return *last;
}

int& TimesBought(Call& call, const DTOShopProduct& product)
{
    auto& row = RowOf(call.State<Spending>().user_shop_product_counter, &UserShopProductCounterModel::shopProductId,
                      product.id);
    Counter(call, row.times, row.resetAt, product.isDaily ? Reset::AtResetHour : Reset::Never);
    return row.times;
}

void RegisterBirthday(Call& call, const UserPurchaseAgeRegisterPostData& post)
{
    const auto date = DateTime::Parse(post.birthday, "yyyy-MM-dd");
    Require(date && date->Year() >= 1900 && DateTime(date->Year(), date->Month(), 1) <= call.now,
            "この生年月は登録できません");
    UserBirthdayModel& known = call.State<Spending>().user_birthday;
    Require(known.birthday.empty() || known.birthday == post.birthday, "生年月はすでに登録されています");
    known.birthday = post.birthday;
}

void Info(Call& call, UserShopProductInfoResponse& answer)
{
    for (const DTOShopProduct& product : Master<ShopProductMasterAccessor>().All())
        if (product.isDaily)
            TimesBought(call, product);
    answer.birthdayMasterId = AgeGroup(call);
}

void Check(Call& call, const BaseYarboPurchaseCheckPost& post)
{
    const DTOShopProduct& product = Open(ProductOf(post.productId));
    Require(!call.State<Spending>().user_birthday.birthday.empty(), "先に生年月を登録してください");
    Require(!product.beginner || call.now < Date(call.User().tutorialCompletedAt).AddDays(Constant::BEGINNER_DAY()),
            "この商品の販売は終了しました");
    Require(product.numberLimit < 1 || TimesBought(call, product) < product.numberLimit, "この商品は売り切れです",
            Code::LimitReached);
    const int limit = Known<BirthdayMasterAccessor>(AgeGroup(call)).limit;
    Require(limit < 1 || product.price <= limit - SpentThisMonth(call), "今月の購入上限を超えます", Code::Expected);
}

/// All stores' paths check the receipt alike, so what nobody paid for is refused on each.
/// No limit holds here: the money is paid. The desktop's store has no key, so its signature is a digest.
void Finish(Call& call, const BaseYarboPurchaseFinishPost& post)
{
    const GooglePurchaseData purchase(post.payload);
    Require(post.store == PurchaseReceipt::GooglePlay && !post.transactionId.empty() &&
                purchase.inAppDataSignature == CryptoUtil::Sha256(purchase.inAppPurchaseData) &&
                purchase.json.orderId == post.transactionId && purchase.json.productId == post.productId &&
                purchase.json.purchaseState == GooglePurchaseData::Paid,
            "購入を確認できませんでした", Code::Expected);
    const DTOShopProduct& product = ProductOf(post.productId);
    std::vector<std::string>& granted = call.SharedState<Orders>().granted;
    if (Contains(granted, post.transactionId))
        return;

    granted.push_back(post.transactionId);
    ++TimesBought(call, product);
    SpentThisMonth(call) += product.price;
    if (product.quantity > 0)
        Grant(call, Gems(product.quantity, true), Reason::Purchase);
    Grant(call, product.rewards, Reason::Purchase);
}

/// The newest first. The game asks on by the time of its last line, so no two lines may share a second.
void History(Call& call, const UserHistoryCurrencyPost& post, UserHistoryCurrencyResponse& answer)
{
    std::vector<UserHistoryCurrencyModel> lines = call.State<CurrencyHistory>().lines;
    for (std::size_t i = 1; i < lines.size(); ++i)
        lines[i].registrationUnixTime = std::max(lines[i].registrationUnixTime, lines[i - 1].registrationUnixTime + 1);
    const int most = Constant::HISTORY_CURRENCY_COUNT_PER_REQUEST();
    for (auto line = lines.rbegin(); line != lines.rend() && std::ssize(answer.user_history_currency) < most; ++line)
        if (post.sinceRegistrationUnixTime == 0 || line->registrationUnixTime < post.sinceRegistrationUnixTime)
            answer.user_history_currency.push_back(*line);
}

/// born DATE [SPENT]
void PrepareBirthday(Call& call, Words& words)
{
    call.State<Spending>().user_birthday.birthday = words.Word();
    SpentThisMonth(call) = words.NumberOr(0);
}

const Subject subject({
    .endpoints =
        {
            Handles<UserPurchaseAgeRegisterRequest>(RegisterBirthday),
            Handles<UserShopProductInfoRequest>(Info),
            Handles<BasePurchaseCheckRequest>(Check),
            Handles<BasePurchaseFinishRequest>(Finish),
            Handles<GooglePurchaseFinishRequest>(Finish),
            Handles<ApplePurchaseFinishRequest>(Finish),
            Handles<BasePurchaseDebugRequest>(Finish),
            Handles<BasePurchaseErrorRequest>(),
            Handles<UserHistoryCurrencyRequest>(History),
        },
    .lines = {{"born", PrepareBirthday}},
});

} // namespace
} // namespace server::purchase
