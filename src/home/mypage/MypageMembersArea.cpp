/*
 * Keeps one member on the page: takes a line for him, loops his movie over a background set by his
 * time row, and after some idle seconds puts a skill movie of one of his cards in his place. Each
 * new target goes through PlayCharacterMovie, which cancels the old idle loop, clears a running
 * skill movie and then starts the new member's movie and a new loop. While _mypageSkillMovie is
 * set, taps and changes of the member are ignored. Waits are tied to the idle token or to the
 * component's own, so old runs end when either is cancelled.
 */
#include "home/mypage/MypageMembersArea.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "controls/animation/AnimationController.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "engine/base/Layout.h"
#include "engine/base/Listen.h"
#include "engine/base/Random.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "home/mypage/DisplayMembers.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/MypageCharacter.h"
#include "masterdata/tables/MypageTime.h"
#include "resources/ResourceManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/view/YarboUiViewManager.h"
#include "ui/member/MemberMessage.h"

/// The frame in which a skill movie comes and goes. Its way out begins with "end", and tells "destroyMovie".
class MypageSkillMovie final : public Component
{
public:
    Ptr<AnimationController> _animationController;
    Ptr<UiMovieComponent> _skillMovie;
    Ptr<Node> _movieDisplayUI;
    FIELDS(Component, _animationController, _skillMovie, _movieDisplayUI)

    /// Nothing is seen of it yet. False when it cannot be played.
    Task<bool> Load(std::string path, CancelToken ct)
    {
        // Hidden while it loads; the caller takes the member away first, and then Play shows it.
        ShowMovieDisplayUI(false);
        _skillMovie->SetAlphaPacking(MovieAlphaPacking::NONE);
        _skillMovie->PrepareMovie(std::move(path), {.autoPlay = true});
        return _skillMovie->LoadMovie({}, true, {}, ct);
    }

    /// Until it has gone out again.
    Task<> Play(CancelToken ct)
    {
        // The way out starts this long before the movie ends: a movie of 6 seconds gets "end" at
        // 5.5.
        constexpr double outTime = 0.5;

        ShowMovieDisplayUI(true);
        _animationController->GetAnimator().Play("in");
        co_await Delay(_skillMovie->GetDuration() - outTime, ct);
        SetOut();
        // The caller destroys this node as soon as Play is over, so it must wait here for the
        // animation to report back.
        co_await Next(_animationController->customTriggerSubject, ct);
    }

private:
    void ShowMovieDisplayUI(bool show) { _movieDisplayUI->SetActive(show); }
    void SetOut() { _animationController->GetAnimator().SetBool("end", true); }
};
COMPONENT(MypageSkillMovie)

COMPONENT(MypageMembersArea, OnClickMember, ChangeMember, SetSeek)

Task<> MypageMembersArea::Initialize()
{
    // The target has to be set first, since PlayCharacterMovie reads it to decide between a member
    // and the bare place.
    SetTargetMember();
    return PlayCharacterMovie();
}

Task<> MypageMembersArea::ShowPlaceAlone()
{
    ShowMember(false);
    return SpriteLoader::LoadMypageBgImage(_defaultBg, _bg);
}

void MypageMembersArea::SetTargetMember()
{
    // The id of the member on show goes in, or 0 when there is none. The result can be null, which
    // the message and the movie both check for.
    _targetMember = DisplayMembers::PickLine(_targetMember ? _targetMember->memberId : 0);
}

void MypageMembersArea::PlayMemberMessage()
{
    if (_targetMember)
        _messageUnit->Play({Master<MemberMasterAccessor>().Require(_targetMember->memberId).name,
                            _targetMember->memberMessage, std::to_string(_targetMember->memberVoice)});
}

void MypageMembersArea::ShowMember(bool shows)
{
    _movieRoot->SetActive(shows);
    _messageUnit->GetNode().SetActive(shows);
}

// ---- Choosing ----

Task<> MypageMembersArea::OnClickMember()
{
    // A tap during a skill movie is dropped, not kept for later.
    return _mypageSkillMovie ? Task<>() : ChooseMembers();
}

Task<> MypageMembersArea::ChooseMembers()
{
    // The component may be destroyed while the choice is open, so Exists is asked after the wait
    // and before any field is touched.
    if (co_await DisplayMembers::Choose() && Exists())
        co_await ShowNewTarget();
}

Task<> MypageMembersArea::ChangeMember()
{
    return !_mypageSkillMovie && Store<UserInfo>().user->displayMemberIds.size() > 1 ? ShowNewTarget() : Task<>();
}

Task<> MypageMembersArea::ShowNewTarget()
{
    SetTargetMember();
    PlayMemberMessage();
    return PlayCharacterMovie();
}

// ---- His own movie ----

Task<> MypageMembersArea::PlayCharacterMovie()
{
    // Without this the loop of the former target would run on beside the new one. The new source
    // hangs on the destroy token, so the loop also ends with the component.
    _idle.Cancel();
    _idle = CancelSource{DestroyToken()};
    // A cancelled run leaves its skill movie standing, so it is cleared here. It must come before
    // ShowPlaceAlone, because it shows the member again and that hides him.
    EndSkillMovie();
    if (!_targetMember)
        return ShowPlaceAlone();
    // The loop never ends by itself, so it is not awaited. It starts only with a target, which
    // SkillMovies relies on.
    if (Store<UserInfo>().IsCompleteTutorial())
        PlaySkillMoviesWhileIdle(_idle.Token()).Forget();
    return PlayTargetMovie(_targetMember);
}

Task<> MypageMembersArea::PlayTargetMovie(const DTOMypageCharacter* target)
{
    constexpr int student = 1;
    const DTOMypageTime& time = Master<MypageTimeMasterAccessor>().Require(target->timeId);
    MovieUtil::PlaceMember(*_movieRoot, target->memberId);
    // Background and movie load side by side, and the task ends when both are through.
    return WhenAll(SpriteLoader::LoadMypageBgImage(target->type == student ? time.studentBg : time.adultBg, _bg),
                   LoadMovie(FormatText(_memberMoviePathFormat, target->memberId, target->expression)));
}

Task<> MypageMembersArea::LoadMovie(std::string path)
{
    // The path is noted before loading, so a second call for the same movie returns at once, even
    // while the first is still loading.
    if (std::exchange(_currentMoviePath, path) == path)
        co_return;
    const bool isOpen = co_await _memberMovieProvider->GetUiMovieComponent().PlayLoop(path, DestroyToken());
    // A failed path is forgotten so that it can be tried again, unless a later call has put
    // another path there meanwhile.
    if (!isOpen && _currentMoviePath == path)
        _currentMoviePath.clear();
}

void MypageMembersArea::SetSeek()
{
    IUiMovieComponent& movie = _memberMovieProvider->GetUiMovieComponent();
    movie.Seek(0);
    movie.Play();
    movie.SetActiveDisplay(true);
}

// ---- The movies of his cards ----

std::vector<std::string> MypageMembersArea::SkillMovies() const
{
    // A skillMovie below 1 means the skill has none; 12 gives "raw/movie/ingame/skillcutin/12_mp4"
    // with the default format. Skills that share a movie put it in more than once.
    std::vector<std::string> movies;
    for (const auto& card : Store<UserCard>().FindAllByMemberId(_targetMember->memberId))
        for (const auto& active : Store<UserCard>().GetActiveSkill(card->cardId))
            if (active.skill && active.skill->skillMovie >= 1)
                movies.push_back(FormatText(_cardMoviePathFormat, active.skill->skillMovie));
    std::erase_if(movies, std::not_fn(ResourceManager::IsAssetBundleExists));
    return movies;
}

/// No movie begins behind what the player is reading, or while the page is being left.
bool MypageMembersArea::IsInPlainView() const
{
    return IsActiveAndEnabled() && !YarboUiPopupManager::Instance()->HasOpen() &&
           !YarboUiViewManager::Instance()->HasOpen() && !YarboUiChangeSceneManager::Instance()->IsSceneChanging();
}

Task<> MypageMembersArea::PlaySkillMoviesWhileIdle(CancelToken ct)
{
    for (;;)
    {
        // When something is open, the whole interval is waited again, not just until it closes.
        co_await Delay(_autoChangeSec, ct);
        if (!IsInPlainView())
            continue;
        // Built anew each round, so changes to the player's cards count from the next one.
        if (const std::vector<std::string> movies = SkillMovies(); !movies.empty())
            co_await PlayCardSkillMovie(Random::Pick(movies), ct);
    }
}

/// He stays until the movie is on the device, and comes back whatever becomes of it.
Task<> MypageMembersArea::PlayCardSkillMovie(std::string path, CancelToken ct)
{
    try
    {
        // Nobody asked for the movie, so nobody has to wait for it.
        co_await ResourceManager::DownloadAsset({path}, {.isNotify = false, .ct = ct});
        // The target may have changed during the download, and the old member's movie must not
        // come up over the new one.
        ct.ThrowIfCancelled();
        if (!IsInPlainView()) // the download has kept nobody from opening something
            co_return;
        // Taps are blocked from here on; during the download they still count.
        _mypageSkillMovie = _skillMovieAnimation->Instantiate(*_skillMovieRoot).Get<MypageSkillMovie>();
        if (co_await _mypageSkillMovie->Load(path, ct))
        {
            ShowMember(false);
            co_await _mypageSkillMovie->Play(ct);
        }
    }
    catch (const std::runtime_error& failure)
    {
        LogWarning("the skill movie {} is left out: {}", path, failure.what());
    }
    catch (const Cancelled&) // its download was given up
    {
    }
    // When this run itself was cancelled, it leaves by throwing, which also ends the idle loop.
    // PlayCharacterMovie may have set up the next member by then, so EndSkillMovie must not be
    // reached. If only the download was given up, the loop goes on.
    ct.ThrowIfCancelled();
    EndSkillMovie();
}

void MypageMembersArea::EndSkillMovie()
{
    // Also called with no skill movie there; then it just makes sure that the member is visible.
    _skillMovieRoot->DestroyChildren();
    _mypageSkillMovie = nullptr;
    ShowMember(true);
}
