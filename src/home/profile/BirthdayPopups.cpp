/*
 * Asks for a birthday in up to three popups. The first shows the present choice, starting at 1
 * January, and a click there opens the second, with drums for month and day. Its answer is written
 * back to the first, which can be changed again as often as the player likes. Accepting the first
 * leads to a confirmation, and only a yes there returns the date.
 */
#include "home/profile/BirthdayPopups.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "home/profile/ProfileTextPopups.h"
#include "masterdata/tables/Message.h"
#include "popup/form/DatePickCell.h"

/// A drum of months and one of that month's days.
class UserProfileUserBirthdayInputPopup final : public BasePopup
{
public:
    static inline const LayoutOf<UserProfileUserBirthdayInputPopup> LAYOUT{
        LayoutPopupName::PROFILE_BIRTHDAY_INPUT_POPUP};

    Ptr<FocusOnScrollView> _scrollViewMonth;
    Ptr<FocusOnScrollView> _scrollViewDay;
    FIELDS(BasePopup, _scrollViewMonth, _scrollViewDay)

    void SetData(Birthday birthday)
    {
        _input = birthday;
        DatePickCell::Show(*_scrollViewMonth, DatePickCell::Numbers(1, 12), birthday.month);
        OnChangeMonth(birthday.month);
        // The drums report indexes from 0 while months and days count from 1, hence the + 1 here
        // and below.
        _scrollViewMonth->OnSelectionChanged([this](int index) { OnChangeMonth(index + 1); });
        _scrollViewDay->OnSelectionChanged([this](int index) { _input.day = index + 1; });
    }

    Birthday GetAnswer() const { return _input; }

private:
    void OnChangeMonth(int month)
    {
        using namespace std::chrono;
        // A leap year, because no year is asked for and 29 February must be available.
        constexpr year leapYear{2020};
        const int days = static_cast<int>(unsigned((leapYear / month / last).day()));
        // Keeps the day within the new month: 31 January turned to February becomes 29. The cut
        // day stays when the player moves on to March, as the earlier 31 is not remembered.
        _input = {month, std::min(_input.day, days)};
        DatePickCell::Show(*_scrollViewDay, DatePickCell::Numbers(1, days), _input.day);
    }

    Birthday _input;
};
COMPONENT(UserProfileUserBirthdayInputPopup)

class UserProfileUserBirthdayChangePopup final : public BasePopup
{
public:
    static inline const LayoutOf<UserProfileUserBirthdayChangePopup> LAYOUT{
        LayoutPopupName::PROFILE_BIRTHDAY_CHANGE_POPUP};

    Ptr<BaseText> _monthText;
    Ptr<BaseText> _dayText;
    FIELDS(BasePopup, _monthText, _dayText)

    void SetData(Birthday birthday)
    {
        _input = birthday;
        _monthText->SetText(birthday.month);
        _dayText->SetText(birthday.day);
    }

    Birthday GetAnswer() const { return _input; }

    Task<> OnClick()
    {
        // The drums open on the present choice. SetData takes over both the texts and _input, so a
        // later click starts from the new date; leaving the drums changes nothing.
        if (const auto chosen = co_await Ask<UserProfileUserBirthdayInputPopup>(_input))
            SetData(*chosen);
    }

private:
    Birthday _input;
};
COMPONENT(UserProfileUserBirthdayChangePopup, OnClick)

Task<std::optional<Birthday>> AskForBirthday()
{
    const auto birthday = co_await Ask<UserProfileUserBirthdayChangePopup>(Birthday());
    // A refusal here ends the whole question with nothing, without going back to the choice.
    if (birthday &&
        co_await Ask(UserProfileConfirmPopup::BIRTHDAY, Message(Msg::USER_BIRTHDAY, birthday->month, birthday->day)))
        co_return birthday;
    co_return std::nullopt;
}
