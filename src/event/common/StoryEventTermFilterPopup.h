#pragma once

#include "core/corelib/DateTime.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class StroyEventTermFilterListUnit;
namespace engine
{
class Layout;
}

/// The player picks months of a period, by which a list of event stories is narrowed.
class StoryEventTermFilterPopup : public BasePopup
{
public:
    static inline const LayoutOf<StoryEventTermFilterPopup> LAYOUT{LayoutPopupName::STORY_EVENT_TERM_FILTER_POPUP};

    using Term = std::pair<int, int>; // year and month
    struct Data
    {
        DateTime startDate;
        DateTime endDate;
        std::vector<Term> selectedTermList;
        int unitTitle = Msg::ALBUM_YEAR; // the message that makes a year's title
    };
    struct Choice
    {
        std::vector<Term> terms;
        bool isNarrowing = false; // neither none nor all
    };

    std::shared_ptr<const Layout> _listUnitLayout;
    Ptr<Node> _unitRoot;
    FIELDS(BasePopup, _listUnitLayout, _unitRoot)

    void SetData(const Data& data);
    Choice GetAnswer() const { return _choice; }
    Task<> OnClickPositive() override;

private:
    std::vector<Ptr<StroyEventTermFilterListUnit>> _unitList;
    Choice _choice;
};
