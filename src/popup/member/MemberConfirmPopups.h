#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class MemberSUnit;

/// A small popup about one member, with his portrait and his name.
class MemberNamePopup : public BasePopup
{
public:
    Ptr<MemberSUnit> _memberSUnit;
    Ptr<BaseText> _memberNameText;
    FIELDS(BasePopup, _memberSUnit, _memberNameText)

    void SetData(int memberId);
};

/// Asks whether he is to be the favourite. In the tutorial it asks whether to call him.
class FavoriteMemberChangePopup : public MemberNamePopup
{
public:
    static inline const LayoutOf<FavoriteMemberChangePopup> LAYOUT{
        LayoutPopupName::PROFILE_FAVORITE_MEMBER_CHANGE_POPUP};

    Ptr<Node> _changeConfirmTextObject;
    Ptr<BaseText> _tutorialCallMemberText;
    Ptr<Node> _tutorialNotice1;
    Ptr<Node> _tutorialNotice2;
    FIELDS(MemberNamePopup, _changeConfirmTextObject, _tutorialCallMemberText, _tutorialNotice1, _tutorialNotice2)

    static Task<bool> ShowFavoriteMemberChangePopup(int memberId, bool isTutorial)
    {
        return Ask<FavoriteMemberChangePopup>(memberId, isTutorial);
    }

    void SetData(int memberId, bool isTutorial);
};

/// Says that he is the favourite already.
class FavoriteMemberChangeAgainPopup : public MemberNamePopup
{
public:
    static inline const LayoutOf<FavoriteMemberChangeAgainPopup> LAYOUT{
        LayoutPopupName::PROFILE_FAVORITE_MEMBER_CHANGE_AGAIN_POPUP};

    static Task<bool> ShowFavoriteMEmberChangeAgainPopup(int memberId)
    {
        return Ask<FavoriteMemberChangeAgainPopup>(memberId);
    }
};

/// Asks whether the lottery is to be entered for him.
class CampaignLotyConfirmPopup : public MemberNamePopup
{
public:
    static inline const LayoutOf<CampaignLotyConfirmPopup> LAYOUT{LayoutPopupName::CAMPAIGN_LOTY_CONFIRM_POPUP};

    static Task<bool> ShowCampaignLotyConfirmPopup(int memberId) { return Ask<CampaignLotyConfirmPopup>(memberId); }
};
