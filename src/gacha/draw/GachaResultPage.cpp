/*
 * Shows the cards of a finished draw and offers the next step. The scheduler refreshes the gacha
 * list and turns down a draw that cannot be found in it; the controller then builds the page from
 * the rewards in the scene context. An ordinary draw can be followed by another through the
 * confirmation popup, while the tutorial's draw is made again or committed with its transaction
 * id. Two states are tested apart: the type of the drawn gacha selects the buttons and the back
 * action, and the player's tutorial progress selects the header and what a tap on a card opens.
 */
#include "api/localsave/LocalSaveReview.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserTicket.h"
#include "card/view/CardDetailUnit.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/icon/IconDoors.h"
#include "controls/sound/YarboSoundManager.h"
#include "gacha/draw/DrawButtons.h"
#include "gacha/draw/GachaDrawPopup.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Member.h"
#include "popup/reward/RewardListPopup.h"
#include "rules/TutorialManager.h"
#include "shell/YarboManager.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using GachaRules::DrawnCard;

namespace
{
bool GivesSSR(const DrawnCard& card)
{
    return !card.isConverted &&
           Master<CardMasterAccessor>().Require(card.cardId).rarity == static_cast<int>(CardRarity::SSR);
}
} // namespace

class GachaResultPageScheduler : public PageScheduler<GachaResultSceneContext, LayoutSceneName::GACHA_RESULT>
{
    Task<> Prepare() override
    {
        // The check below looks the draw up in the gacha list, which has to be up to date first.
        // OnCreate unwraps the same lookup without a test and relies on this one.
        co_await GachaDraw::GetGachaInfoTask();
        if (!UserGacha::CreateGachaDetail(GetContext().gachaId, GetContext().detailId))
            Refuse("no such draw");
    }
};
PAGE(GachaResultPageScheduler)

/// Asks whether the player keeps the tutorial's draw, and tells the server.
class GachaCommitPopup final : public BasePopup
{
public:
    static inline const LayoutOf<GachaCommitPopup> LAYOUT{LayoutPopupName::GACHA_COMMIT_POPUP};

    void SetData(const std::string& transactionId) { _transactionId = transactionId; }

    Task<> OnClickPositive() override
    {
        // On failure the popup stays open with its id, so the player can press again. Closing with
        // true is what lets OnClickGachaCommit go on with the tutorial.
        const auto answer = co_await TutorialManager::UpdateTutorialClear(TutorialDefine::GACHA_COMPLETE,
                                                                          {.transactionId = _transactionId});
        if (answer.ok)
            Close(true);
    }

private:
    std::string _transactionId;
};
COMPONENT(GachaCommitPopup)

/// A card of the tutorial's draw, which the player does not own yet.
class TutorialGachaDetailPopup final : public BasePopup
{
public:
    static inline const LayoutOf<TutorialGachaDetailPopup> LAYOUT{LayoutPopupName::TUTORIAL_GACHA_DETAIL_POPUP};

    Ptr<CardDetailUnit> _cardDetailUnit;
    FIELDS(BasePopup, _cardDetailUnit)

    void SetData(int cardId)
    {
        _cardDetailUnit->SetData({.cardId = cardId, .displayType = DisplayStatusType::MAX_STATUS});
    }
};
COMPONENT(TutorialGachaDetailPopup)

class GachaResultCardUnit final : public Component
{
public:
    Ptr<BadgeUnit> _badge;
    OptionalPtr<CardMUnit> _cardMUnit;
    // A large one has these instead.
    OptionalPtr<CardLUnit> _cardLUnit;
    OptionalPtr<CardRoleType> _cardRoleType;
    OptionalPtr<BaseText> _memberName;
    OptionalPtr<BaseText> _seriseName;
    FIELDS(Component, _badge, _cardMUnit, _cardLUnit, _cardRoleType, _memberName, _seriseName)

    Task<> SetData(DrawnCard drawn)
    {
        _cardId = drawn.cardId;
        const int imageId = CardUtil::GetFirstImageId(_cardId);
        // New means absent from the record made before the draw, not from the present holdings,
        // which may already include this card.
        _badge->SetActive(!drawn.isConverted && !Store<UserCard>().GetPrevCardByCardId(_cardId));
        // The small template ends here; the parts used below belong to the large one and would be
        // null.
        if (_cardMUnit)
            co_return co_await _cardMUnit->SetData(
                {.cardId = _cardId, .imageId = imageId, .isShowExceed = false, .isShowBottomLabel = false});

        auto& cards = Master<CardMasterAccessor>();
        _memberName->SetText(Master<MemberMasterAccessor>().Require(cards.Require(_cardId).memberId).name);
        _seriseName->SetText("【" + cards.GetCardSeriesName(_cardId) + "】");
        co_await _cardLUnit->SetData({_cardId, imageId});
        co_await _cardRoleType->SetRoleType(_cardId);
    }

    Task<> OnClickTap()
    {
        if (Store<UserInfo>().IsCompleteTutorial())
            OpenPage(CardDetailSceneContext{.masterCardId = _cardId}, {.add = true, .recordHistory = false});
        else
            co_await OpenPopup<TutorialGachaDetailPopup>(_cardId);
    }

    Task<> OnClickCard() { return IconDoors::cardDetail(_cardId, DisplayStatusType::MIN_STATUS); }

private:
    int _cardId = 0;
};
COMPONENT(GachaResultCardUnit, OnClickTap, OnClickCard)

/// The cards of a draw, and the way to the next one. The tutorial's draw is made again or kept instead.
class GachaResultLayoutSceneController final : public BaseLayoutSceneController
{
public:
    Ptr<GachaResultCardUnit> _gachaResultSingle;
    std::vector<Ptr<GachaResultCardUnit>> _gachaResultMulti;
    Ptr<Node> _tutorialButtons;
    Ptr<Node> _commonButtons;
    Ptr<Node> _gachaDrawAgainButton;
    Ptr<GachaTicketCounts> _tickets;
    FIELDS(BaseLayoutSceneController, _gachaResultSingle, _gachaResultMulti, _tutorialButtons, _commonButtons,
           _gachaDrawAgainButton, _tickets)

    Task<> OnClickBack() override
    {
        // In the tutorial, going back leads to the commit popup, so the page is not left without a
        // decision.
        if (_drawn.IsTutorialType())
            co_await OnClickGachaCommit();
        else
            OnClickGachaTop();
    }

    void OnClickGachaTop() { OpenPage(GachaSceneContext{.initGachaId = _drawn.gachaId}, {.clearHistory = true}); }
    // Needs _nextGacha, which is set when ShowDrawAgain offers the button. The popup gets a copy,
    // so a ticket change that replaces _nextGacha meanwhile does not alter the draw being
    // confirmed.
    Task<> OnClickGachaDraw() { return GachaDrawPopup::ShowGachaDrawPopup(*_nextGacha, GachaDraw::ConfirmGachaDraw); }

    Task<> OnClickGachaRetry()
    {
        return GachaDrawPopup::ShowGachaDrawPopup(_drawn, GachaDraw::ConfirmTutorialGachaDraw,
                                                  Msg::GACHA_RETRY_DRAW_POPUP_TEXT);
    }

    Task<> OnClickGachaCommit()
    {
        if (co_await Ask<GachaCommitPopup>(GetSceneContext<GachaResultSceneContext>().transactionId))
            co_await TutorialManager::PlayTutorial(TutorialDefine::SKILL_MOVIE);
    }

private:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<GachaResultSceneContext>();
        // Set first, because the ticket display, the buttons and ShowDrawAgain read it.
        _drawn = UserGacha::CreateGachaDetail(context.gachaId, context.detailId).value();
        _tickets->Show(_drawn.gachaId);
        _tutorialButtons->SetActive(_drawn.IsTutorialType());
        _commonButtons->SetActive(!_drawn.IsTutorialType());
        if (Store<UserInfo>().IsNotCompleteTutorial())
        {
            // The back key goes on working.
            YarboManager::Instance()->blockBack = false;
            YarboHeaderManager::Instance()->ShowBack(false);
            YarboHeaderManager::Instance()->ShowMenu(false);
        }

        const std::vector<DrawnCard> cards = GachaRules::DrawnCards(context.Rewards);
        // Takes at least one unconverted SSR card and a high enough level: with a limit of 20, a
        // player of level 20 counts and one of 19 does not.
        if (std::ranges::any_of(cards, GivesSSR) &&
            Store<UserInfo>().user->level >= Constant::STORE_RATING_USER_LEVEL())
            LocalSaveReview::Instance().Register();
        ShowBonus(context.Rewards);
        co_await ShowDrawAgain();
        // Tickets can change while the page is open; the counts and the button then follow. The
        // first ShowDrawAgain is awaited above, so the page does not depend on a change to get its
        // button.
        Keep(Store<UserTicket>().Changed().Subscribe(
            [this](int, const auto&)
            {
                _tickets->Show(_drawn.gachaId);
                ShowDrawAgain().Forget();
            }));
        co_await ShowCards(cards);
    }

    Task<> ShowDrawAgain()
    {
        // A ticket gacha repeats the very detail that was drawn; others take the one found by
        // button type, which may be a different detail. Either lookup can come back null, and then
        // no button is shown.
        const GachaDetail* next = GachaRules::IsTicketGacha(_drawn.type)
                                      ? Store<UserGacha>().GetGachaDetail(_drawn.gachaId, _drawn.detailId)
                                      : Store<UserGacha>().GetGachaDetail(_drawn.gachaId, _drawn.ButtonType());
        const bool isOffered = next && GachaRules::CanDrawAgain(*next);
        _gachaDrawAgainButton->SetActive(isOffered);
        if (!isOffered)
            return {};
        _nextGacha = *next;
        return _gachaDrawAgainButton->GetInChildren<GachaDrawFace>()->Show(*next, true);
    }

    Task<> ShowCards(std::vector<DrawnCard> cards)
    {
        if (cards.size() == 1)
        {
            _gachaResultSingle->GetNode().SetActive(true);
            co_return co_await _gachaResultSingle->SetData(cards.front());
        }
        // Twelve cards on ten places show the first ten; an empty list shows nothing.
        const std::size_t count = std::min(cards.size(), _gachaResultMulti.size());
        for (std::size_t i = 0; i < count; ++i)
        {
            // Scale 0 comes before the activation, so a card stays out of sight while the later
            // ones load. PopIn brings them back once all have their data.
            _gachaResultMulti[i]->GetNode().SetScale(0);
            _gachaResultMulti[i]->GetNode().SetActive(true);
            co_await _gachaResultMulti[i]->SetData(cards[i]);
        }
        PopIn(count).Forget();
    }

    Task<> PopIn(std::size_t count)
    {
        for (std::size_t i = 0; i < count; ++i)
        {
            // Card i appears 10 * (i + 1) frames after the start, the tenth after 100. The token
            // ties the wait to the life of the page, since the loop goes on to use its nodes.
            co_await Frames(10, DestroyToken());
            YarboSoundManager::Instance().PlaySe("se_gacha_result");
            Node& card = _gachaResultMulti[i]->GetNode();
            card.SetScale(0.7f);
            Tween::Scale(card, 1, 0.2).SetEase(Ease::OutBack);
        }
    }

    static void ShowBonus(std::vector<RewardModel> rewards)
    {
        // The list is a parameter by value, so erasing leaves the scene context untouched. Ten
        // card rewards and one with the bonus reason leave a list of one.
        std::erase_if(rewards,
                      [](const RewardModel& reward) { return reward.reasonId != GachaRules::RESON_GACHA_BONUS; });
        if (!rewards.empty())
            RewardListPopup::ShowRewardListPopup({.title = Message(Msg::COMMON_TXT_REWARD_CONFIRM), .rewards = rewards})
                .Forget();
    }

    GachaDetail _drawn;
    std::optional<GachaDetail> _nextGacha;
};
COMPONENT(GachaResultLayoutSceneController, OnClickGachaTop, OnClickGachaDraw, OnClickGachaRetry, OnClickGachaCommit)
