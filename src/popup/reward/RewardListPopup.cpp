/*
 * Turns rewards into the rows of a scroll list and fits the sheet around them. SetData puts in the
 * words and the rows, and OnCreate measures the result, so the data has to be set before OnCreate
 * runs. The popup for voices shares SetWords and OnCreate and differs in the type of its rows.
 */
#include "popup/reward/RewardListPopup.h"

#include "controls/item/RewardListUnit.h"
#include "controls/item/RewardVoiceListUnit.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(RewardListPopup)
COMPONENT(RewardVoiceListPopup)

Task<> RewardListPopup::ShowRewardListPopup(InitParam param)
{
    co_await Ask<RewardListPopup>(std::move(param));
}

void RewardListPopup::SetData(const InitParam& param)
{
    SetWords(param.title, param.description, param.caution);
    std::vector<RewardListUnit::Data> rows;
    for (const RewardModel& reward : param.rewards)
        rows.push_back({.reward = DataConvertUtil::RewardData::Of(reward), .statusType = param.statusType});
    _scrollRectView->SetItems(std::move(rows));
}

void RewardListPopup::SetWords(const std::string& title, const std::string& description, const std::string& remark)
{
    if (!title.empty())
        SetTitle(title);
    _descriptionText->SetText(description);
    _cautionText->GetNode().SetActive(!remark.empty());
    _cautionText->SetText(remark);
    if (remark.empty())
        return;
    // Raises the lower edge of the box around the list by the height of the caution. The height is
    // added to the present offset, so a second call with a remark would raise the edge once more.
    Node& box = *_scrollRectView->GetNode().Parent();
    box.SetOffsets(box.OffsetMin() + Vec2{0, _cautionText->GetNode().Height()}, box.OffsetMax());
}

/// One reward has a small sheet, and a few stand in the middle of theirs.
Task<> RewardListPopup::OnCreate()
{
    const ScrollRectView& list = *_scrollRectView;
    const int rows = list.DataCount();
    // A caution needs room too, so a single reward that has one keeps the larger sheet. The resize
    // comes before the box is measured below.
    if (rows == 1 && !_cautionText->GetNode().IsActive())
        Resize(PopupSizeType::SIZE_S);
    // Each row counts with a spacing after it, and the surplus one is taken off again: 3 rows of
    // 100 with a spacing of 10 and paddings of 5 give 5 + 330 - 10 + 5 = 330.
    const float length =
        list.PaddingTop() + rows * (list.GetCellSize() + list.Spacing()) - list.Spacing() + list.PaddingBottom();
    Node& box = *list.GetNode().Parent();
    // With 80 to spare, both edges move in by 40, which centres the rows. A list that fills the
    // box or exceeds it leaves the box alone.
    if (const float spare = box.Height() - length; spare > 0)
        box.SetOffsets(box.OffsetMin() + Vec2{0, spare / 2}, box.OffsetMax() - Vec2{0, spare / 2});
    return {};
}

Task<> RewardVoiceListPopup::ShowVoiceRewardListPopup(InitParam param)
{
    co_await Ask<RewardVoiceListPopup>(std::move(param));
}

void RewardVoiceListPopup::SetData(const InitParam& param)
{
    SetWords(param.title, param.description, param.warning);
    std::vector<RewardVoiceListUnit::Data> rows;
    for (const RewardModel& reward : param.rewards)
        rows.push_back({.masterId = reward.masterId});
    _scrollRectView->SetItems(std::move(rows));
}
