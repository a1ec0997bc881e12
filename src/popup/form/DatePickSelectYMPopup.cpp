/*
 * Runs two linked drums, where the months on offer depend on the chosen year. SetData fills the
 * years, selects one and derives the months from it; later a change of year may rebuild the
 * months, while a change of month just stores the number. _years and _months mirror what the drums
 * show, because the callbacks receive an index and not a number.
 */
#include "popup/form/DatePickSelectYMPopup.h"

#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "popup/form/DatePickCell.h"

COMPONENT(DatePickSelectYMPopup)

namespace
{

/// The album begins with the first card.
const DTOCard* FirstCard()
{
    const auto& cards = Master<CardMasterAccessor>().All();
    return cards.empty() ? nullptr : &cards.front();
}

} // namespace

auto DatePickSelectYMPopup::ShowDatePickYMPopup(int year, int month, bool isCollection) -> Task<std::optional<Month>>
{
    return Ask(LAYOUT, year, month, isCollection);
}

auto DatePickSelectYMPopup::ShowDatePickYMAlbumPopup(int year, int month, bool isCollection)
    -> Task<std::optional<Month>>
{
    return Ask(ALBUM_LAYOUT, year, month, isCollection);
}

void DatePickSelectYMPopup::SetData(int year, int month, bool isCollection)
{
    _isCollection = isCollection;
    const int now = GameClock::Now().Year();
    const DTOCard* first = isCollection ? FirstCard() : nullptr;
    // A first card dated after the current year is pulled back to it, so that there is at least
    // one year.
    _years = DatePickCell::Numbers(first ? std::min(first->collectionYear, now) : 1900, now);
    _inputYear = DatePickCell::Show(*_scrollViewYear, _years, year);
    // Has to be set before ShowMonths, which looks for it among the new months and falls back to
    // the first.
    _inputMonth = month;
    ShowMonths(MonthsOf(_inputYear));
    // Subscribed after the drums are filled, so that the selections made above do not come in as
    // changes by the player.
    _scrollViewYear->OnSelectionChanged([this](int index) { OnSelectionChangedYear(index); });
    _scrollViewMonth->OnSelectionChanged([this](int index) { OnSelectionChangedMonth(index); });
}

std::vector<int> DatePickSelectYMPopup::MonthsOf(int year) const
{
    const DateTime now = GameClock::Now();
    const DTOCard* first = _isCollection ? FirstCard() : nullptr;
    const int last = year == now.Year() ? now.Month() : 12;
    // With a first card of April 2020 and a clock at June 2023, 2020 offers 4 to 12, 2021 offers 1
    // to 12 and 2023 offers 1 to 6. The start never passes the end, so the list is never empty.
    return DatePickCell::Numbers(first && first->collectionYear == year ? std::min(first->collectionMonth, last) : 1,
                                 last);
}

void DatePickSelectYMPopup::ShowMonths(std::vector<int> months)
{
    _months = std::move(months);
    _inputMonth = DatePickCell::Show(*_scrollViewMonth, _months, _inputMonth);
}

void DatePickSelectYMPopup::OnSelectionChangedYear(int index)
{
    _inputYear = _years[static_cast<std::size_t>(index)];
    std::vector<int> months = MonthsOf(_inputYear);
    const bool isWhole = months.size() == 12 && _inputYear != GameClock::Now().Year();
    // From one full year to another the drum already fits, and the chosen month stays.
    if (isWhole && _months.size() == 12)
        return;
    // A shortened year starts again at its first month, even if the chosen one exists in it.
    if (!isWhole)
        _inputMonth = months.front();
    ShowMonths(std::move(months));
}
