/*
 * Fills a popup that asks for members and keeps the selection in _data, from which GetAnswer
 * reads. SetData stores the request, picks one of two grids by the number of members and hands it
 * a callback. Each selection then goes through SelectMember, which stores the ids, refreshes
 * button and message, and closes the popup if the first answer is to count.
 */
#include "popup/member/MemberSelectPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "popup/member/MemberGrid.h"
#include "rules/MemberUtil.h"
#include "shell/popup/RootPopup.h"

COMPONENT(MemberSelectPopup)

void MemberSelectPopup::SetData(Data data)
{
    _data = std::move(data);
    // The layout's own words are read here, before ShowSelectionState writes to the label. Kept in
    // _data, they can return after mustSelectMessage has stood in their place.
    if (_data.message.empty())
        _data.message = _message->GetText();
    if (!_data.title.empty())
        SetTitle(_data.title);
    _showNagativeButton = _data.showNagativeBtn;
    _showPositiveButton = _data.showPositiveBtn;
    _isCloseByEsc = _data.isCloseByEsc;
    _notice->GetNode().SetActive(!_data.notice.empty());
    _notice->SetText(_data.notice);

    // Without target ids the current members are counted. 3 members go to _fewGrid on a sheet of
    // SIZE_L, 4 go to _grid on the sheet as it is.
    const auto count =
        _data.targetMemberIds.empty() ? MemberUtil::GetCurrentMemberIds().size() : _data.targetMemberIds.size();
    const bool areFew = count <= 3;
    if (areFew)
        Resize(PopupSizeType::SIZE_L);
    _grid->GetNode().SetActive(!areFew);
    _fewGrid->GetNode().SetActive(areFew);
    (areFew ? _fewGrid : _grid)
        ->SetData({.selectMemberIds = _data.selectMemberIds,
                   .targetMemberIds = _data.targetMemberIds,
                   .relationTextList = _data.relationTxtList,
                   .bgImageList = _data.bgImageNameList,
                   .showStoryInfo = false,
                   .showFavorite = _data.showFavorite,
                   .gotoMemberPage = false,
                   .multiSelect = _data.multiSelect,
                   .callBackMemberSelect = [this](const std::vector<int>& ids) { SelectMember(ids); }});
    ShowSelectionState();
}

Task<> MemberSelectPopup::OnCreate()
{
    rootPopup->isSpaceClickClose = false;
    return {};
}

void MemberSelectPopup::SelectMember(const std::vector<int>& memberIds)
{
    _data.selectMemberIds = memberIds;
    ShowSelectionState();
    if (_data.selectToClose)
        Close(true);
}

void MemberSelectPopup::ShowSelectionState()
{
    const bool lacksMember = _data.mustSelect && _data.selectMemberIds.empty();
    SetPositiveButtonEnable(!lacksMember);
    _message->SetText(lacksMember && !_data.mustSelectMessage.empty() ? _data.mustSelectMessage : _data.message);
}
