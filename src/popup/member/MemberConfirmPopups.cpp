/*
 * Fills popups about one member. The base class sets portrait and name, and the favourite popup
 * adds two sets of nodes, one for the tutorial and one for all other times, of which it shows one.
 */
#include "popup/member/MemberConfirmPopups.h"

#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

COMPONENT(FavoriteMemberChangePopup)
COMPONENT(FavoriteMemberChangeAgainPopup)
COMPONENT(CampaignLotyConfirmPopup)

void MemberNamePopup::SetData(int memberId)
{
    _memberSUnit->SetData({.memberId = memberId}).Forget();
    _memberNameText->SetText(Master<MemberMasterAccessor>().GetMemberName(memberId));
}

void FavoriteMemberChangePopup::SetData(int memberId, bool isTutorial)
{
    MemberNamePopup::SetData(memberId);
    // Each node is switched explicitly, so the result does not depend on what the layout has on.
    // The base has filled the name by now, even where it is hidden.
    _changeConfirmTextObject->SetActive(!isTutorial);
    _memberNameText->GetNode().SetActive(!isTutorial);
    _tutorialNotice1->SetActive(isTutorial);
    _tutorialNotice2->SetActive(isTutorial);
    _tutorialCallMemberText->GetNode().SetActive(isTutorial);
    if (isTutorial)
        _tutorialCallMemberText->SetText(
            Message(Msg::STORY_CALL_MEMBER, Master<MemberMasterAccessor>().GetMemberName(memberId)));
}
