#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class MemberTopGridViewScroller;

/// Asks for one member or several:
///     if (const auto ids = co_await Ask<MemberSelectPopup>({.selectMemberIds = {shown}, .showPositiveBtn = false}))
class MemberSelectPopup : public BasePopup
{
public:
    static inline const LayoutOf<MemberSelectPopup> LAYOUT{LayoutPopupName::MEMBER_SELECT_POPUP};

    struct Data
    {
        std::vector<int> selectMemberIds;
        std::vector<int> targetMemberIds;         // in this order; empty: the current members
        std::vector<std::string> relationTxtList; // both by position
        std::vector<std::string> bgImageNameList;
        bool showFavorite = false;
        std::string title; // both empty: those of the layout
        std::string message;
        std::string mustSelectMessage; // in place of the message while nobody is selected
        std::string notice;
        bool selectToClose = true; // the first tap on a member is the answer
        bool isCloseByEsc = true;
        bool mustSelect = false;
        bool showPositiveBtn = true;
        bool showNagativeBtn = true;
        bool multiSelect = false;
    };

    Ptr<MemberTopGridViewScroller> _grid;
    Ptr<MemberTopGridViewScroller> _fewGrid; // in its place for up to three
    Ptr<BaseText> _message;
    Ptr<BaseText> _notice;
    FIELDS(BasePopup, _grid, _fewGrid, _message, _notice)

    void SetData(Data data);
    std::vector<int> GetAnswer() const { return _data.selectMemberIds; }

    Task<> OnCreate() override;

private:
    void SelectMember(const std::vector<int>& memberIds);
    void ShowSelectionState();

    Data _data;
};
