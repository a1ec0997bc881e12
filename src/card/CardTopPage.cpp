/*
 * Plays the looping movie of one of the player's display members and opens four other pages from
 * its buttons. OnCreate subscribes to the user info and then shows a member; a later change of the
 * info picks anew only if the list of candidates differs from the one last used. ShowMember does
 * the whole step, from reading the candidates to starting the movie.
 */
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "core/util/IListExtensions.h"
#include "masterdata/Master.h"
#include "masterdata/tables/MypageCharacter.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using CardTopPageScheduler = PageScheduler<CardTopSceneContext, LayoutSceneName::CARD_TOP>;
PAGE(CardTopPageScheduler)

/// The ways to decks, cards, accessories and the storage, beside one of the members whom the player displays.
class CardTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<UiMovieComponentProvider> _movieProvider;
    Ptr<Node> _movieRoot;
    std::vector<std::string> _randomPath{"1_a", "1_b", "1_c"}; // the variants of a member's movie
    FIELDS(BaseLayoutSceneController, _movieProvider, _movieRoot, _randomPath)

    void OnClickDeckEdit() { OpenPage(DeckSceneContext{}); }
    void OnClickCardList() { OpenPage(CardListSceneContext{}); }
    void OnClickAccessoryList() { OpenPage(AccessoryTopPageContext{}); }
    void OnClickCardStorage() { OpenPage(CardStorageSceneContext{}); }

protected:
    Task<> OnCreate() override
    {
        Keep(Store<UserInfo>().userInfoObservable.Subscribe(
            [this](const UserInfo&)
            {
                // The info can change for other reasons too; without this test each change would
                // swap the member and restart the movie.
                if (Candidates() != _candidates) // he has chosen others in the menu
                    ShowMember().Forget();
            }));
        co_await ShowMember();
    }

private:
    static std::vector<int> Candidates()
    {
        const UserModel& user = *Store<UserInfo>().user;
        // The favorite stands in for an empty choice, so the list has at least one id.
        return user.displayMemberIds.empty() ? std::vector{user.favoriteMemberId} : user.displayMemberIds;
    }

    /// Not the one who stands there now, if there is a choice. 0 when none has a current line on my page.
    int PickMember(std::vector<int> candidates) const
    {
        // With 5 on show, candidates 3, 5, 8 become 3, 8, while a lone 5 stays. At the first call
        // the target is 0.
        if (candidates.size() > 1)
            std::erase(candidates, _targetMemberId);
        try
        {
            return Master<MypageCharacterMasterAccessor>().FindTargetMember(candidates).memberId;
        }
        catch (const std::runtime_error&)
        {
            // The failed search becomes 0, which ShowMember takes as a sign to hide the movie's
            // root.
            return 0;
        }
    }

    Task<> ShowMember()
    {
        // Stored before the wait below, so that a change arriving while the movie starts is
        // compared with the new list.
        _candidates = Candidates();
        _targetMemberId = PickMember(_candidates);
        _movieRoot->SetActive(_targetMemberId != 0);
        if (_targetMemberId == 0)
            co_return;
        MovieUtil::PlaceMember(*_movieRoot, _targetMemberId);
        co_await _movieProvider->GetUiMovieComponent().PlayLoop(
            MovieUtil::MemberMovieName(_targetMemberId, IListExtensions::Random(_randomPath)));
    }

    std::vector<int> _candidates;
    int _targetMemberId = 0;
};
COMPONENT(CardTopLayoutSceneController, OnClickDeckEdit, OnClickCardList, OnClickAccessoryList, OnClickCardStorage)
