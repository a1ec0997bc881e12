/*
 * The material icon and the confirmation popup that the raising popups share. The popup lists what
 * will be used and runs the caller's pay function on confirmation, so it knows nothing of the
 * request behind it.
 */
#include "card/raise/Materials.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/item/ItemIconNToNUnit.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"

COMPONENT(UnitIcon_Posse)
COMPONENT(MaterialConfirmPopup)

void UnitIcon_Posse::SetData(Constants::RewardType type, int masterId, int requNum, int posseNum, bool isEnough,
                             int imageId)
{
    _iconUnit->SetData({.rewardType = type, .masterId = masterId, .number = requNum}, {.imageId = imageId}).Forget();
    _posseNumText->SetText(StringUtil::ToPriceFormat(posseNum));
    // The caller decides isEnough, because several materials may be judged together and not by
    // their own numbers.
    _posseNumText->SetFontColor(isEnough ? BaseText::FontColorType::black1 : BaseText::FontColorType::red2);
}

void MaterialConfirmPopup::SetData(const Data& data)
{
    _pay = data.pay;
    if (!data.question.empty())
        _subTitleText->SetText(data.question);
    for (const RaiseMaterial& material : data.materials)
    {
        // A material that is asked for nothing gets no line.
        if (material.requNum == 0)
            continue;
        Node& line = _lineLayout->Instantiate(*_lineParent);
        line.GetInChildren<IconUnitComponent>()
            ->SetData({.rewardType = data.type, .masterId = material.masterId, .number = material.requNum},
                      {.imageId = material.imageId})
            .Forget();
        // Number held now, then number left: 12 held and 5 needed give 12 and 7.
        line.GetInChildren<ItemIconNToNUnit>()->SetData(
            StringUtil::ToPriceFormat(material.posseNum),
            StringUtil::ToPriceFormat(material.posseNum - material.requNum));
    }
}

Task<> MaterialConfirmPopup::OnClickPositive()
{
    if (co_await _pay())
        Close(true);
}
