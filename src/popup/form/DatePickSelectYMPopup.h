#pragma once

#include "shell/popup/BasePopup.h"

class FocusOnScrollView;

/// Asks for a year and a month, up to the current one.
class DatePickSelectYMPopup : public BasePopup
{
public:
    static inline const LayoutOf<DatePickSelectYMPopup> LAYOUT{LayoutPopupName::USER_DATE_PICK_YM_POPUP};
    static inline const LayoutOf<DatePickSelectYMPopup> ALBUM_LAYOUT{LayoutPopupName::USER_DATE_PICK_YM_ALBUM_POPUP};

    Ptr<FocusOnScrollView> _scrollViewYear;
    Ptr<FocusOnScrollView> _scrollViewMonth;
    FIELDS(BasePopup, _scrollViewYear, _scrollViewMonth)

    struct Month
    {
        int year = 0;
        int month = 0;
    };

    /// To ask when somebody was born, and to look something up in the album.
    static Task<std::optional<Month>> ShowDatePickYMPopup(int year, int month, bool isCollection = false);
    static Task<std::optional<Month>> ShowDatePickYMAlbumPopup(int year, int month, bool isCollection = false);

    /// `isCollection`: for the album, which begins with the month of the first card. Otherwise the years begin with
    /// 1900.
    void SetData(int year, int month, bool isCollection);
    Month GetAnswer() const { return {_inputYear, _inputMonth}; }

private:
    void OnSelectionChangedYear(int index);
    void OnSelectionChangedMonth(int index) { _inputMonth = _months[static_cast<std::size_t>(index)]; }
    std::vector<int> MonthsOf(int year) const;
    void ShowMonths(std::vector<int> months);

    std::vector<int> _years;
    std::vector<int> _months;
    int _inputYear = 0;
    int _inputMonth = 0;
    bool _isCollection = false;
};
