/*
 * Shows the event's movies as thumbnails, plays one at a time over the page, and takes the keyword
 * that earns a reward. The scheduler asks for the player's promotion status before the page opens,
 * since the form is locked or open according to it. A movie runs from PlayMovie to FinishPlay: the
 * active state of _root tells that one is on, and the token of _playing stops whatever is still
 * loading. A right keyword leads to the celebration view and, after it is closed, to the list of
 * rewards.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventKrsRequests.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/movie/UiMovieComponent.h"
#include "controls/sound/SilentMusic.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/AtExit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/TextInput.h"
#include "event/krs/KrsUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsPromotionMovie.h"
#include "popup/reward/RewardListPopup.h"
#include "resources/ResourceManager.h"
#include "shell/contexts/EventContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/screen/YarboResolutionManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

class EventKrsPromotionScheduler
    : public PageScheduler<EventKrsPromotionSceneContext, LayoutSceneName::EVENT_KRS_PROMOTION>
{
    Task<> Prepare() override
    {
        const int eventId = GetContext().eventId;
        if (!KrsUtil::IsKrsEvent(eventId))
            Refuse(fmt::format("there is no boyfriend ranking event {}", eventId));
        // Without this answer the page could not tell whether to lock the form, so a failed
        // request keeps it from opening.
        if (!(co_await EventKrsPromotionInfoRequest().Post({.eventId = eventId})).ok)
            Refuse("it is not known whether the keyword was answered");
    }
};
PAGE(EventKrsPromotionScheduler)

class EventKrsPromotionMovieThumbnailController : public Component
{
public:
    Ptr<BaseText> _title;
    Ptr<Image> _thumbnail;
    FIELDS(Component, _title, _thumbnail)

    Task<> Initialize(int eventId, const DTOEventKrsPromotionMovie& movie, std::function<void()> callback)
    {
        // Stored before the picture starts to load, so a tap during loading already finds its
        // callback.
        _callback = std::move(callback);
        _title->SetText(movie.name);
        // Hands the load back unawaited, which lets the caller wait for the thumbnails together.
        return SpriteLoader::thumbnail.LoadPromotionThumbnail(eventId, movie.imageId, _thumbnail);
    }

    void OnClick() { _callback(); }

private:
    std::function<void()> _callback;
};
COMPONENT(EventKrsPromotionMovieThumbnailController, OnClick)

/// Celebrates the right keyword, and takes a tap once its animation is over.
class EventKrsPromotionCompleteController : public Component
{
public:
    static inline const LayoutOf<EventKrsPromotionCompleteController> LAYOUT{
        LayoutUiViewName::EVENT_KRS_PROMOTION_COMPLETE};

    Ptr<Node> _tap;
    Ptr<Node> _block;
    Ptr<AnimationController> _animation;
    FIELDS(Component, _tap, _block, _animation)

    void SetData()
    {
        // The lambda holds this, so the subscription is given to Keep and not left to itself.
        Keep(_animation->customTriggerSubject.Subscribe(
            [this](const std::string& trigger)
            {
                // The animation can send other triggers too, and they must not release the view
                // early.
                if (trigger != "AnimationEnd")
                    return;
                _tap->SetActive(true);
                // The block is what receives the tap, so the view can be closed only from here on.
                _block->SetActive(true);
            }));
    }

    Task<> OnClickBlock()
    {
        // Switched off before the closing starts, so a second tap meanwhile does not close the
        // view again.
        _block->SetActive(false);
        return YarboTooltipManager::Instance()->CloseCustomView(this);
    }
};
COMPONENT(EventKrsPromotionCompleteController, OnClickBlock)

/// The event's movies, and the form for the keyword that is told in them.
class EventKrsPromotionLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Node> _animationBg;
    Ptr<TextInput> _keywords;
    Ptr<CanvasGroup> _keywordsGroup;
    Ptr<Node> _thumbnailRoot;
    std::shared_ptr<const Layout> _origin;
    Ptr<BaseButton> _send;
    Ptr<Node> _root; // of the movie
    Ptr<UiMovieComponent> _movie;
    Ptr<Node> _ui;
    FIELDS(BaseLayoutSceneController, _animationBg, _keywords, _keywordsGroup, _thumbnailRoot, _origin, _send, _root,
           _movie, _ui)

    Task<> OnSendKeywords()
    {
        const auto answer = co_await EventKrsPromotionAnswerRequest().Post(
            {.eventId = Context().eventId, .answer = _keywords->GetText()});
        // After a failed request the typed keyword stays in the field and can be sent again.
        if (!answer.ok)
            co_return;
        _keywords->SetText("");
        // Reads the stored status anew, so the form locks at once when the keyword was right.
        SetSendButtonEnable();
        // Right or wrong is taken from the stored status and not from a field of the answer. The
        // rewards do come from the answer.
        if (IsAnswered())
            co_await PromotionComplete(answer->changes->reward);
        else
            co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_PROMOTION_WRONG));
    }

    Task<> OnDisableSendKeywords()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_PROMOTION_ANSWERED));
    }

    void OnClickImage() { _ui->SetActive(!_ui->IsActive()); }
    void OnClickClose() { FinishPlay(); }

    Task<> OnClickBack() override
    {
        // While a movie is on, back closes only the movie; the page itself is left with the next
        // press.
        if (!_root->IsActive())
            return BaseLayoutSceneController::OnClickBack();
        FinishPlay();
        return {};
    }

protected:
    Task<> OnCreate() override
    {
        const int eventId = Context().eventId;
        _isLandscape = Context().isLandScape;
        // The orientation is settled before the scenery and the thumbnails are made.
        co_await YarboResolutionManager::Instance().SetResolution(_isLandscape);
        SetSendButtonEnable();
        const auto scenery =
            co_await ResourceManager::LoadAssetAsync<Layout>(KrsUtil::GetTopLayerPath(eventId, "_promotion"));
        scenery->Instantiate(*_animationBg);
        co_await CreateThumbnail(eventId);
    }

    void Destroyed() override
    {
        // Stops a movie that is still loading, since its coroutine works on this page's members.
        _playing.Cancel();
        _silence.reset();
        // Only a page that was opened upright has changed the orientation, so only then is
        // landscape restored.
        if (!_isLandscape)
            YarboResolutionManager::Instance().SetResolution(true).Forget();
    }

private:
    const EventKrsPromotionSceneContext& Context() const { return GetSceneContext<EventKrsPromotionSceneContext>(); }
    static bool IsAnswered() { return Store<EventKrsUserPromotionStatus>().GetData().status == 1; }

    void SetSendButtonEnable()
    {
        _send->SetEnable(!IsAnswered());
        _keywordsGroup->SetInteractable(!IsAnswered());
        _keywordsGroup->SetAlpha(IsAnswered() ? 0.5f : 1);
    }

    Task<> CreateThumbnail(int eventId)
    {
        // The loads are collected first and awaited together, so the page waits about as long as
        // the slowest one and not for their sum.
        std::vector<Task<>> loads;
        for (const DTOEventKrsPromotionMovie& movie : Master<EventKrsPromotionMovieMasterAccessor>().All(eventId))
        {
            auto& thumbnail = *_origin->Instantiate(*_thumbnailRoot).Get<EventKrsPromotionMovieThumbnailController>();
            const std::string path = fmt::format("raw/movie/event/{}/{}_mp4", eventId, movie.movieid);
            // The path is captured by value because the tap comes long after this loop has ended.
            loads.push_back(thumbnail.Initialize(eventId, movie, [this, path] { PlayMovie(path).Forget(); }));
        }
        return WhenAll(std::move(loads));
    }

    Task<> PlayMovie(std::string moviePath)
    {
        // A tap on another thumbnail is ignored while a movie is loading or playing.
        if (_root->IsActive())
            co_return;
        // A cancelled source stays cancelled, so each run needs a new one. The local token keeps
        // belonging to this run even after a later movie replaces _playing.
        _playing = CancelSource();
        const CancelToken playing = _playing.Token();
        _root->SetActive(true);
        _movie->SetActiveDisplay(false);
        YarboHeaderManager::Instance()->SetOption({});

        bool isOpen = false;
        // Runs on each way out, exceptions included. If the movie did not open, it puts the page
        // back in order. If the run was cancelled, FinishPlay has already done so or the page is
        // being destroyed, and nothing may be touched.
        const AtExit ending(
            [&]
            {
                if (!isOpen && !playing.IsCancelled())
                    FinishPlay();
            });
        co_await ResourceManager::DownloadAsset({moviePath});
        // The player may have closed the movie during the download, and then it must not be
        // prepared any more.
        playing.ThrowIfCancelled();
        _movie->PrepareMovie(moviePath, {.autoPlay = true});
        _movie->SetAlphaPacking(MovieAlphaPacking::NONE);
        // The picture stays hidden until the first frame is there, and the silence begins only
        // then and not during the download.
        _movie->callBackFirstFrameReady = [this]
        {
            _movie->SetActiveDisplay(true);
            _silence.emplace();
        };
        const auto finish = [this] { FinishPlay(); };
        // When this gives true, the coroutine ends but the movie goes on, and FinishPlay is left
        // to the callbacks, the close button or back.
        isOpen = co_await _movie->LoadMovie(finish, true, finish, playing);
    }

    void FinishPlay()
    {
        // Cancelling comes first, so a PlayMovie that still waits sees its token cancelled and
        // does not call FinishPlay a second time.
        _playing.Cancel();
        _silence.reset();
        _movie->CloseMedia();
        _root->SetActive(false);
        // The controls are hidden again, so the next movie starts without them.
        _ui->SetActive(false);
        ReactiveBySceneBack();
    }

    static Task<> PromotionComplete(std::vector<RewardModel> rewards)
    {
        const auto view =
            co_await YarboTooltipManager::Instance()->ShowCustomView(EventKrsPromotionCompleteController::LAYOUT);
        // The rewards wait until the celebration is closed, so the two views do not overlap.
        co_await YarboTooltipManager::WaitForClose(view);
        co_await RewardListPopup::ShowRewardListPopup(
            {.description = Message(Msg::EVENT_PROMOTION_REWARD), .rewards = std::move(rewards)});
    }

    CancelSource _playing;
    // Holds a value only from a movie's first frame until the movie is finished or the page goes
    // away.
    std::optional<SilentMusic> _silence;
    // Kept from OnCreate, so Destroyed does not need the scene context.
    bool _isLandscape = true;
};
COMPONENT(EventKrsPromotionLayoutSceneController, OnSendKeywords, OnDisableSendKeywords, OnClickImage, OnClickClose)
