/*
 * Builds one unit per year of the period, each with a toggle per month, and turns the toggles into
 * a choice when the player confirms. SetData creates the units, and OnClickPositive later reads
 * the toggles back through the same lists. Until then the choice is empty and narrows nothing.
 */
#include "event/common/StoryEventTermFilterPopup.h"

#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"

using Term = StoryEventTermFilterPopup::Term;

class StoryEventTermFilterMonthUnit : public Component
{
public:
    Ptr<BaseButton> _toggleButton;
    Ptr<BaseText> _text;
    FIELDS(Component, _toggleButton, _text)

    Term term;

    void Initialize(Term shown, bool isOn)
    {
        term = shown;
        _text->SetText(Message(Msg::COMMON_YEAR_MONTH_JAPANESE_FORMAT, term.first, term.second));
        _toggleButton->SetOnOff(isOn);
    }
};
COMPONENT(StoryEventTermFilterMonthUnit)

/// One year, with those of its months that lie in the period.
class StroyEventTermFilterListUnit : public Component
{
public:
    Ptr<BaseText> _title;
    Ptr<StoryEventTermFilterMonthUnit> _monthUnit; // copied for each
    FIELDS(Component, _title, _monthUnit)

    std::vector<Ptr<StoryEventTermFilterMonthUnit>> months;

    void Initialize(int year, const StoryEventTermFilterPopup::Data& data)
    {
        _title->SetText(Message(data.unitTitle, year));
        // Only the first and last year are cut short: a period from November 2022 to February 2024
        // gives months 11 to 12, 1 to 12 and 1 to 2.
        const int startMonth = year == data.startDate.Year() ? data.startDate.Month() : 1;
        const int endMonth = year == data.endDate.Year() ? data.endDate.Month() : 12;
        // The template itself never enters `months`, so it is not counted among the months shown.
        for (int month = startMonth; month <= endMonth; month++)
            months.emplace_back(&CopyOf(*_monthUnit))
                ->Initialize({year, month}, std::ranges::count(data.selectedTermList, Term(year, month)) > 0);
    }
};
COMPONENT(StroyEventTermFilterListUnit)

COMPONENT(StoryEventTermFilterPopup)

void StoryEventTermFilterPopup::SetData(const Data& data)
{
    for (int year = data.startDate.Year(); year <= data.endDate.Year(); year++)
        _unitList.emplace_back(_listUnitLayout->Instantiate(*_unitRoot).Get<StroyEventTermFilterListUnit>())
            ->Initialize(year, data);
}

Task<> StoryEventTermFilterPopup::OnClickPositive()
{
    std::vector<Term> chosen;
    std::size_t shown = 0;
    for (const auto& year : _unitList)
    {
        shown += year->months.size();
        for (const auto& month : year->months)
            if (month->_toggleButton->IsOn())
                chosen.push_back(month->term);
    }
    // With 14 months shown, 0 or 14 chosen do not narrow the list, while 1 to 13 do.
    _choice = {chosen, !chosen.empty() && chosen.size() != shown};
    return {};
}
