/*
 * Fills a popup with a member's name and portrait and with optional texts, and turns off closing
 * by a click on the space around it.
 */
#include "popup/confirm/MemberSelectConfirmPopup.h"

#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "shell/popup/RootPopup.h"

COMPONENT(MemberSelectConfirmPopup)

void MemberSelectConfirmPopup::SetData(const Data& data)
{
    _memberName->SetText(Master<MemberMasterAccessor>().Require(data.memberId).name);
    if (!data.title.empty())
        SetTitle(data.title);
    // Switched both ways, here and for the notice, so that a second call can bring back a text
    // that the first one hid.
    _textMessage->GetNode().SetActive(!data.message.empty());
    _textMessage->SetText(data.message);
    _notice->GetNode().SetActive(!data.notice.empty());
    _notice->SetText(data.notice);
    _memberSUnit->SetData({.memberId = data.memberId}).Forget();
}

Task<> MemberSelectConfirmPopup::OnCreate()
{
    rootPopup->isSpaceClickClose = false;
    return {};
}
