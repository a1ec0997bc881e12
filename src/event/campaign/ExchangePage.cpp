/*
 * Runs the page where campaign items are exchanged for a member's presents. The scheduler asks the
 * server for the exchanges first, then the controller picks a member, fills the list and the item
 * slots, and loads pictures and his movie. A tap on a present posts the exchange and, once it is
 * accepted, plays a scene in a fixed order: the page fades out, his movies run, everything is
 * cleared, the rewards pop up, and the page returns. _currentMemberId decides which presents,
 * lines and movies are used; the interactable flag of _mainContent tells whether a scene is
 * running.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/CampaignRequests.h"
#include "api/localsave/LocalSaveCampaign.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/Listen.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "event/campaign/CampaignTop.h"
#include "event/campaign/HonoPresentListCell.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignHonoMessage.h"
#include "masterdata/tables/CampaignItem.h"
#include "masterdata/tables/Member.h"
#include "popup/member/MemberSelectPopup.h"
#include "popup/reward/RewardListPopup.h"
#include "rules/MemberUtil.h"
#include "rules/StoryText.h"
#include "shell/contexts/EventContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/PageScheduler.h"
#include "ui/movie/MemberMovieArea.h"

class CampaignHonoTopSceneScheduler
    : public PageScheduler<CampaignHonoTopSceneContext, LayoutSceneName::CAMPAIGN_HONO_TOP_SCENE>
{
    Task<> Prepare() override
    {
        if (!(co_await CampaignHonoExchangeInfoRequest().Post({.campaignId = GetCampaignId()})).ok)
            Refuse("the server did not tell what was exchanged");
    }
};
PAGE(CampaignHonoTopSceneScheduler)

/// The player brings a member the campaign's items, and gets a present for them.
class CampaignHonoTopSceneController : public CampaignTopLayoutSceneController
{
public:
    static constexpr double FADE_TIME = 0.2;
    static constexpr double AJUST_TIME = 3;    // that his reaction lasts
    static constexpr float MOVIE_LOCATE = 330; // from his place to the middle

    // One slot of the page. Slot n belongs to the nth entry of Items(), so the order of
    // _exchangeItems is the order in which the items appear.
    struct ExchangeItem : Record
    {
        Ptr<Node> node;
        Ptr<Image> image;
        Ptr<BaseText> hasNum;
        Ptr<Image> animationImage; // flies to him
        FIELDS(Record, node, image, hasNum, animationImage)
    };

    Ptr<BaseText> _exchangePeriod;
    std::vector<ExchangeItem> _exchangeItems;
    Ptr<ListView> _scrollRectView;
    Ptr<MemberMovieArea> _memberMovie;
    Ptr<MemberMovieArea> _memberReactionMovie;
    Ptr<CanvasGroup> _mainContent;
    Ptr<CanvasGroup> _defaultMovieCanvas;
    Ptr<CanvasGroup> _reactionMovieCanvas;
    Ptr<Node> _movieTransform;
    Ptr<Node> _memberReaction;
    Ptr<BaseText> _memberReactionText;
    Ptr<Node> _particleAnimation;
    Ptr<AnimationController> _frontAnimation;
    Ptr<BaseButton> _tapScreenButton;
    FIELDS(CampaignTopLayoutSceneController, _exchangePeriod, _exchangeItems, _scrollRectView, _memberMovie,
           _memberReactionMovie, _mainContent, _defaultMovieCanvas, _reactionMovieCanvas, _movieTransform,
           _memberReaction, _memberReactionText, _particleAnimation, _frontAnimation, _tapScreenButton)

    Task<> ChangeMember()
    {
        std::vector<int> members;
        for (const DTOMember* member : MemberUtil::GetReleaseMembers())
            if (Master<CampaignHonoPresentMasterAccessor>().IsExists(_campaignId, member->id))
                members.push_back(member->id);
        const auto chosen = co_await Ask<MemberSelectPopup>(
            {.selectMemberIds = {_currentMemberId}, .targetMemberIds = members, .showPositiveBtn = false});
        if (!chosen || chosen->empty())
            co_return;
        // Set before the two calls below, since both the present list and the movie are looked up
        // by it.
        _currentMemberId = chosen->front();
        LocalSaveCampaign::Instance().SaveLocalHonoMember(_campaignId, _currentMemberId);
        UpdatePresentList();
        co_await SettingMemberMovie();
    }

    /// The player has yet to see what he got.
    Task<> OnClickBack() override
    {
        // FadeOutUI takes the flag away and FadeInUI gives it back, so in between going back
        // yields an empty task and the page stays.
        return _mainContent->IsInteractable() ? CampaignTopLayoutSceneController::OnClickBack() : Task<>();
    }

protected:
    Task<> OnCreate() override
    {
        _campaignId = Campaign().id;
        LocalSaveCampaign::Instance().RemoveIfClosed();
        _currentMemberId = LocalSaveCampaign::Instance().GetHonoMember(_campaignId);
        // 0 means that no choice is saved; the member of the campaign's first line is taken then,
        // so the campaign needs at least one line.
        if (_currentMemberId == 0)
            _currentMemberId = Lines().at(0).memberId;

        SetPageTitle(Campaign().name);
        _exchangePeriod->SetText(
            Message(Msg::COMMON_LABEL_TERM, DayAndTime(DateUtil::StringToDateTime(Campaign().completedAt))));
        _scrollRectView->OnCellClicked([this](int index) { OnClickHonoButton(index).Forget(); });
        UpdatePresentList();
        ShowHeldItems();
        // Items can change while the page is open; the counts, and through them the list, follow.
        Keep(ServerObverver::CampaignItem::UpdateSubject.Subscribe([this](const auto&) { ShowHeldItems(); }));

        co_await WhenAll(LoadBgAndLogoImage(), LoadItemImages());
        co_await SettingMemberMovie();
    }

    void PlayBgm() override { YarboSoundManager::Instance().PlayBgm(Campaign().bgm); }

private:
    // The numbers are those of the status column, which LineOf casts to this type, so they cannot
    // be renumbered on their own.
    enum class MovieStatus
    {
        Standing = 0,
        Receiving = 1,
        Reacting = 2,
        Thanking = 3,
    };

    const std::vector<DTOCampaignHonoMessage>& Lines() const
    {
        return Master<CampaignHonoMessageMasterAccessor>().All(_campaignId);
    }
    // Null when the current member has no line of that status; callers then go without text and a
    // new movie.
    const DTOCampaignHonoMessage* LineOf(MovieStatus status) const
    {
        return FirstWhere(Lines(), [&](const DTOCampaignHonoMessage& line)
                          { return line.memberId == _currentMemberId && MovieStatus(line.status) == status; });
    }
    /// Those that have a slot.
    std::span<const DTOCampaignItem> Items() const
    {
        // With 5 items and 3 slots the first 3 are returned; with 2 items, 2, and the third slot
        // is hidden by ShowHeldItems.
        const auto& items = Master<CampaignItemMasterAccessor>().All(_campaignId);
        return {items.data(), std::min(items.size(), _exchangeItems.size())};
    }

    Task<> LoadItemImages()
    {
        std::vector<Task<>> pictures;
        // The slot moves on with each item. Items() is cut to the number of slots, so the iterator
        // is not read past the end.
        for (auto slot = _exchangeItems.begin(); const DTOCampaignItem& item : Items())
        {
            pictures.push_back(SpriteLoader::campaign.LoadCampaignItemImage(item.id, slot->image));
            pictures.push_back(
                SpriteLoader::campaign.LoadAnimationHonoItemImage(_campaignId, item.id, slot->animationImage));
            ++slot;
        }
        return WhenAll(std::move(pictures));
    }

    void ShowHeldItems()
    {
        const auto items = Items();
        for (std::size_t index = 0; index < _exchangeItems.size(); ++index)
        {
            _exchangeItems[index].node->SetActive(index < items.size());
            if (index < items.size())
                _exchangeItems[index].hasNum->SetText(
                    StringUtil::ToPriceFormat(Store<CampaignUserItem>().GetNum(_campaignId, items[index].id)));
        }
        // Whether a present can be paid for hangs on the same counts, so the cells are refreshed
        // with them.
        _scrollRectView->RefreshView();
    }

    void UpdatePresentList()
    {
        std::vector<HonoPresent> presents;
        for (const DTOCampaignHonoPresent& row :
             Master<CampaignHonoPresentMasterAccessor>().All(_campaignId, _currentMemberId))
            presents.push_back({_campaignId, _currentMemberId, row});
        _scrollRectView->SetItems(std::move(presents));
    }

    Task<> SettingMemberMovie()
    {
        const DTOCampaignHonoMessage* line = LineOf(MovieStatus::Standing);
        if (line)
            return _memberMovie->Play(_currentMemberId, line->img, line->memberMessage, std::to_string(line->voice));
        _memberMovie->CloseMedia();
        return {};
    }

    // ---- An exchange ----

    Task<> OnClickHonoButton(int index)
    {
        const int costKinds = _scrollRectView->GetItem<HonoPresent>(index).CostKinds();
        const auto answer = co_await CampaignHonoExchangeExecuteRequest().Post(
            {.campaignId = _campaignId, .memberId = _currentMemberId, .exchangeId = index + 1});
        if (!answer.ok)
            co_return;

        // From here on the page is shut to input, and only FadeInUI opens it again. EndScene
        // stands after the try block, not in the handler, because it has to run after a failed
        // scene as well as a finished one, and a handler may not co_await.
        co_await FadeOutUI();
        try
        {
            // Costs of one and two kinds have their own animation; any other number plays
            // present_3.
            co_await PlayAnimation(costKinds == 1 ? "present_1" : costKinds == 2 ? "present_2" : "present_3");
        }
        catch (const std::runtime_error& failure) // the present is his, with or without its scene
        {
            LogError("the scene of an exchange failed: {}", failure.what());
        }
        co_await EndScene();
        co_await RewardListPopup::ShowRewardListPopup({.rewards = answer->changes->reward});
        co_await FadeInUI();
    }

    Task<> FadeTo(CanvasGroup& group, float alpha) { return Fade(group, alpha, FADE_TIME).Wait(DestroyToken()); }

    Task<> FadeOutUI()
    {
        YarboHeaderManager::Instance()->Hide();
        // Input is closed before the fade, or a second tap within those 0.2 seconds could start
        // another exchange.
        _mainContent->SetInteractable(false);
        co_await WhenAll(FadeTo(*_mainContent, 0), FadeTo(*_defaultMovieCanvas, 0));
        // Both steps wait for the fade, so neither the end of the movie nor its jump to the middle
        // is seen.
        _memberMovie->CloseMedia();
        _movieTransform->SetX(MOVIE_LOCATE);
    }

    /// His movie and voice in one player, while what the other one shows fades away.
    Task<> Show(MovieStatus status)
    {
        // Receiving and Thanking play in the default player, Reacting in the other, so
        // neighbouring steps can cross-fade.
        const bool isReaction = status == MovieStatus::Reacting;
        const DTOCampaignHonoMessage* line = LineOf(status);
        const std::string message = line ? StoryUtil::ReplaceUserName(line->memberMessage) : "";
        if (line)
            co_await (isReaction ? _memberReactionMovie : _memberMovie)
                ->Play(_currentMemberId, line->img, std::to_string(line->voice));
        // The flags serve as alpha: Reacting takes the default canvas to 0 and the reaction canvas
        // to 1. This and the closing below also happen without a line, so the other player's movie
        // does not stay.
        co_await WhenAll(FadeTo(*_defaultMovieCanvas, !isReaction), FadeTo(*_reactionMovieCanvas, isReaction));
        (isReaction ? _memberMovie : _memberReactionMovie)->CloseMedia();
        _memberReaction->SetActive(line);
        _memberReactionText->SetText(message);
    }

    // The state is taken by value, since the coroutine needs it after its first wait, when a
    // caller's temporary may be gone.
    Task<> PlayAnimation(std::string state)
    {
        co_await Show(MovieStatus::Receiving);
        _particleAnimation->SetActive(true);
        _frontAnimation->GetNode().SetActive(true);
        _frontAnimation->GetAnimator().Play(state);
        co_await _frontAnimation->WaitForEnd();

        co_await Show(MovieStatus::Reacting);
        YarboSoundManager::Instance().PlaySe("se_hono_2");
        co_await Delay(AJUST_TIME, DestroyToken());

        co_await Show(MovieStatus::Thanking);
        _tapScreenButton->SetVisible(true);
        co_await Next(_tapScreenButton->onClick, DestroyToken());
    }

    Task<> EndScene()
    {
        _tapScreenButton->SetVisible(false);
        // A scene that broke off may have left either canvas visible, so both are faded.
        co_await WhenAll(FadeTo(*_defaultMovieCanvas, 0), FadeTo(*_reactionMovieCanvas, 0));
        _memberMovie->CloseMedia();
        _particleAnimation->SetActive(false);
        _memberReaction->SetActive(false);
    }

    /// The page is usable again before his movie has come, which may fail.
    Task<> FadeInUI()
    {
        _scrollRectView->RefreshView();
        // Put back while still faded out, undoing the shift of FadeOutUI.
        _movieTransform->SetX(0);
        SettingMemberMovie().Forget();
        co_await WhenAll(FadeTo(*_mainContent, 1), FadeTo(*_defaultMovieCanvas, 1));
        _mainContent->SetInteractable(true);
        YarboHeaderManager::Instance()->Show(_headerType);
    }

    int _campaignId = 0;
    int _currentMemberId = 0;
};
COMPONENT(CampaignHonoTopSceneController, ChangeMember)
