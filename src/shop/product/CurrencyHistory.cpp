/*
 * Shows the movements of the currency in pages, with the player's age and spending limit when his
 * birthday is known. Fetched lines gather in one list, and a page is a slice of it, so turning
 * back needs no request. Turning forward fetches more when the held lines end exactly with the
 * current page. The oldest time held so far is the cursor of the next request, and an answer
 * shorter than a page marks the end.
 */
#include "shop/product/CurrencyHistory.h"

#include "api/endpoints/ShopProductRequests.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Reason.h"
#include "shell/popup/BasePopup.h"
#include "shop/product/PurchaseAge.h"

class HistoryCurrencyUnit : public ListCell<UserHistoryCurrencyModel>
{
public:
    Ptr<BaseText> _historyAt, _reason, _paidAmount, _freeAmount;
    FIELDS(ListCell, _historyAt, _reason, _paidAmount, _freeAmount)

private:
    // Zero gives an empty text, so a line that moved just paid or just free currency leaves the
    // other column blank. A plus is put before a gain; for a loss nothing is added here.
    static std::string Signed(int amount)
    {
        return amount == 0 ? "" : (amount > 0 ? "+" : "") + StringUtil::ToPriceFormat(amount);
    }

    void UpdateContent(const UserHistoryCurrencyModel& line) override
    {
        const DTOReason* reason = Master<ReasonMasterAccessor>().Find(line.reasonId);
        // The line's own message wins. The reason's text stands in when that is blank, and an
        // unknown reason leaves the message as it is.
        _reason->SetText(StringUtil::IsBlank(line.message) && reason ? reason->message : line.message);
        _historyAt->SetText(line.registrationTime.empty()
                                ? ""
                                : DateUtil::StringToDateTime(line.registrationTime).Format("yyyy/MM/dd HH:mm:ss"));
        _paidAmount->SetText(Signed(line.paidTransaction));
        _freeAmount->SetText(Signed(line.freeTransaction));
    }
};
COMPONENT(HistoryCurrencyUnit)

/// Fetches a page when the player first turns to it.
class HistoryCurrencyPopup : public BasePopup
{
public:
    static inline const LayoutOf<HistoryCurrencyPopup> LAYOUT{LayoutPopupName::SHOP_PRODUCT_HISTORY_CURRENCY_POPUP};

    Ptr<ScrollRectView> _scrollRectView;
    Ptr<Node> _leftButton, _rightButton, _userAgeInfo;
    Ptr<BaseText> _age, _limitAmount;
    FIELDS(BasePopup, _scrollRectView, _leftButton, _rightButton, _userAgeInfo, _age, _limitAmount)

    Task<> SetData()
    {
        const int age = Store<UserBirthday>().GetAge();
        // Age and limit are written below in any case, but without a registered birthday their
        // block is hidden.
        _userAgeInfo->SetActive(HasPurchaseBirthday());
        _age->SetText(fmt::format("満{}歳", age));
        _limitAmount->SetText(SpendingLimitText(age));
        co_await GetList();
        ShowList();
    }

    // With 20 lines to a page and 20 held, page 1 fetches before it turns. With 40 held it does
    // not, as page 2 is there already. If the fetch brings nothing, page 1 proves to be the last:
    // the number stays, and ShowList hides the right button.
    Task<> OnClickNext()
    {
        if (!_allGet && std::ssize(_historyList) == PageSize() * _currentPage)
            co_await GetList();
        if (!IsLastPage())
            ++_currentPage;
        ShowList();
    }

    void OnClickPre()
    {
        _currentPage = std::max(_currentPage - 1, 1);
        ShowList();
    }

private:
    static std::ptrdiff_t PageSize() { return Constant::HISTORY_CURRENCY_COUNT_PER_REQUEST(); }
    // Needs `_allGet`: until a short answer has come, a full page may have another behind it, so
    // the right button stays.
    bool IsLastPage() const { return _allGet && _currentPage * PageSize() >= std::ssize(_historyList); }

    Task<> GetList()
    {
        const auto answer = co_await UserHistoryCurrencyRequest().Post({.sinceRegistrationUnixTime = _lastId});
        const auto& lines = answer->user_history_currency;
        _allGet = std::ssize(lines) < PageSize();
        // The smallest time is searched for, so the order of lines within an answer does not
        // matter. An empty answer leaves the cursor alone.
        if (!lines.empty())
            _lastId = std::ranges::min(lines, {}, &UserHistoryCurrencyModel::registrationUnixTime).registrationUnixTime;
        _historyList.insert(_historyList.end(), lines.begin(), lines.end());
    }

    void ShowList()
    {
        // Where a page ends, cut off at the end of the list; page 0 gives its beginning. With 45
        // lines and 20 to a page, page 3 runs from 40 to 45.
        const auto endOf = [this](int page)
        { return _historyList.begin() + std::min(page * PageSize(), std::ssize(_historyList)); };
        _scrollRectView->SetItems(std::vector(endOf(_currentPage - 1), endOf(_currentPage)));
        _leftButton->SetActive(_currentPage > 1);
        _rightButton->SetActive(!IsLastPage());
    }

    std::vector<UserHistoryCurrencyModel> _historyList;
    // A registration time, not an id. 0 until the first lines have come.
    std::int64_t _lastId = 0;
    // Counts from 1; OnClickPre does not let it fall lower.
    int _currentPage = 1;
    bool _allGet = false;
};
COMPONENT(HistoryCurrencyPopup, OnClickNext, OnClickPre)

Task<> ShowHistoryCurrencyPopup()
{
    co_await OpenPopup<HistoryCurrencyPopup>();
}
