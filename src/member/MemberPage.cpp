/*
 * Shows the current members as a scroller or as a grid and lets the player make one the favourite.
 * OnCreate reads the state of the tutorial and whether the favourite is gone, and both decide
 * which controls appear. The scroller reports each new focus to OnChangeSelectedMember, which
 * keeps the id for the favourite button and brings the footer in anew. The favourite mark is
 * redrawn on a new focus and also when the favourite in the store changes.
 */
#include "api/localsave/LocalSaveLove.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "controls/text/BaseText.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "member/MemberSelectScroller.h"
#include "popup/member/FavoriteMember.h"
#include "popup/member/MemberConfirmPopups.h"
#include "popup/member/MemberGrid.h"
#include "rules/TutorialManager.h"
#include "shell/YarboManager.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using MemberPageScheduler = PageScheduler<MemberSceneContext, LayoutSceneName::MEMBER_LIST>;
PAGE(MemberPageScheduler)

/// The current members, to go to one of them or to make him the favourite. A player whose favourite is gone cannot
/// leave before choosing another.
class MemberLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<MemberSelectScroller> _scroller;
    Ptr<MemberTopGridViewScroller> _grid;
    Ptr<BaseText> _memberName1;
    Ptr<BaseText> _memberName2; // in Latin letters
    Ptr<Node> _listArea;
    Ptr<Node> _gridArea;
    Ptr<BaseText> _storyNum;
    Ptr<CanvasGroup> _footer;
    float _moveTime = 0.4f;
    float _moveDistance = 24;
    Ptr<Node> _favoriteMark;
    Ptr<Node> _notFavoriteMark;
    Ptr<Node> _switchButton;
    Ptr<Node> _storyInfo;
    Ptr<Node> _caution1; // under the list
    Ptr<Node> _caution2; // under the grid
    Ptr<Node> _tutorialMessage;
    FIELDS(BaseLayoutSceneController, _scroller, _grid, _memberName1, _memberName2, _listArea, _gridArea, _storyNum,
           _footer, _moveTime, _moveDistance, _favoriteMark, _notFavoriteMark, _switchButton, _storyInfo, _caution1,
           _caution2, _tutorialMessage)

    void SwitchDisplay()
    {
        _showDefaultList = !_showDefaultList;
        // The 0 leaves the scroller on the member it had when the list comes back.
        ShowDisplay(0);
    }

    Task<> OnClickFavoriteIcon()
    {
        // Taken once, so that the member shown after the popup is the one that was asked about,
        // even if the focus has moved meanwhile.
        const int memberId = _currentMemberId;
        // The tutorial and the forced change have their own ways on. Only an ordinary change
        // redraws here, because the scroller's items hold their own isFavorite, which is set when
        // they are built.
        if (Store<UserInfo>().IsNotCompleteTutorial())
            co_await ChooseInTutorial(memberId);
        else if (_isForceChangeMember)
            co_await FavoriteMember::ForceChangeFavoriteMember(memberId);
        else if (co_await FavoriteMember::Change(memberId) && Exists())
            ShowDisplay(memberId);
    }

protected:
    Task<> OnCreate() override
    {
        _isCompleteTutorial = Store<UserInfo>().IsCompleteTutorial();
        // Taken once on opening. Destroyed goes by the same value to lift blockBack, even though a
        // new favourite has been chosen by then.
        _isForceChangeMember = FavoriteMember::IsGone();
        // Must be read before ShowDisplay, as the first report of a focus already moves the footer
        // away from its rest.
        _footerY = _footer->GetNode().Position().y;

        const int wanted = GetSceneContext<MemberSceneContext>().memberId;
        // The member asked for by the context goes first, then the one selected last. If both are
        // 0, a new scroller starts with the first in the row.
        ShowDisplay(wanted != 0 ? wanted : LocalSaveLove::Instance().lastSelectedMemberId);
        Keep(Store<UserInfo>().favoriteMemberIdObservable.Subscribe([this](int) { SetFavoriteIcon(); }));

        _caution1->SetActive(_isForceChangeMember);
        _caution2->SetActive(_isForceChangeMember);
        _switchButton->SetActive(_isCompleteTutorial);
        _tutorialMessage->SetActive(!_isCompleteTutorial);
        if (!_isCompleteTutorial)
            SetPageTitle(Message(Msg::COMMON_SELECTION_FAVORITE_MEMBER));

        // The header loses back and menu both in the tutorial and in the forced choice; blockBack
        // is set for the forced choice alone.
        showBack = showMenu = _isCompleteTutorial && !_isForceChangeMember;
        YarboHeaderManager::Instance()->ShowBack(showBack);
        YarboHeaderManager::Instance()->ShowMenu(showMenu);
        YarboManager::Instance()->blockBack = _isForceChangeMember;
        return TutorialManager::PlayTutorial(TutorialDefine::SELECT_FAVORITE_MEMBER);
    }

    void Destroyed() override
    {
        // The manager may be gone before this page, so it is asked for only while it exists.
        if (_isForceChangeMember && YarboManager::Exists())
            YarboManager::Instance()->blockBack = false;
        // On a return, the focus is on the member whose love page was seen last.
        if (GetScheduler())
            GetSceneContext<MemberSceneContext>().memberId = 0;
    }

private:
    /// A member id of 0 keeps the focus.
    void ShowDisplay(int memberId)
    {
        // One area is active at a time and only that one is filled, so each switch builds its
        // content from the present data.
        _listArea->SetActive(_showDefaultList);
        _gridArea->SetActive(!_showDefaultList);
        if (_showDefaultList)
            _scroller->UpdateData(memberId, [this](int id) { OnChangeSelectedMember(id); });
        else
            _grid->SetData({});
    }

    void OnChangeSelectedMember(int memberId)
    {
        // Set before SetFavoriteIcon below, which reads it.
        _currentMemberId = memberId;
        const DTOMember& member = Master<MemberMasterAccessor>().Require(memberId);
        _memberName1->SetText(member.name);
        _memberName2->SetText(member.nameRoman);
        SetFavoriteIcon();
        const std::string storyNumber = MemberSelectScroller::StoryNumberOf(memberId);
        _storyNum->SetText(storyNumber);
        // Hidden throughout the tutorial, and for a member with whom no route has been reached.
        _storyInfo->SetActive(_isCompleteTutorial && !storyNumber.empty());

        // A quick swipe can come while the last entrance still runs; without the stop, two tweens
        // would move the footer at once.
        _seq.Kill();
        // Starts from the rest position, not from the present one, so that interrupted entrances
        // don't add up. With the default values the footer begins 24 units away and transparent,
        // and is back in 0.4 seconds.
        _footer->GetNode().SetY(_footerY - _moveDistance);
        _footer->SetAlpha(0);
        _seq = Sequence()
                   .Then(Tween::PositionY(_footer->GetNode(), _footerY, _moveTime).SetEase(Ease::OutBack))
                   .Together(Fade(*_footer, 1, _moveTime))
                   .SetOwner(*this);
    }

    void SetFavoriteIcon()
    {
        const bool isFavorite = FavoriteMember::Is(_currentMemberId);
        _favoriteMark->SetActive(isFavorite);
        _notFavoriteMark->SetActive(!isFavorite);
    }

    static Task<> ChooseInTutorial(int memberId)
    {
        // Declining leaves the tutorial at this step, so the player can pick another member.
        if (!co_await FavoriteMemberChangePopup::ShowFavoriteMemberChangePopup(memberId, true))
            co_return;
        // The tutorial goes on only after the step has been cleared with the chosen member.
        if (co_await UpdateTutorialClearTask(TutorialDefine::SELECT_FAVORITE_MEMBER, {.favoriteMemberId = memberId}))
            co_await TutorialManager::Resume();
    }

    bool _showDefaultList = true; // false: the grid
    bool _isCompleteTutorial = true;
    bool _isForceChangeMember = false;
    // Set by the scroller's report; the favourite button acts on it.
    int _currentMemberId = 0;
    float _footerY = 0; // at rest
    Tween _seq;
};
COMPONENT(MemberLayoutSceneController, SwitchDisplay, OnClickFavoriteIcon)
