/*
 * Presents the gains of a battle one after another. Init lays out the state before the battle for
 * the player and the cards, makes the reward icons and keeps the support points for later. Show
 * then plays the player's gauge, the cards' gauges and the rewards, and ends with the next button.
 * Each of these animations can be skipped, so the end state is set directly after it, and a skip
 * and a full run finish alike. The tooltip and the popup defined first are small views opened on
 * the way.
 */
#include "api/userdata/UserDeck.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserSupporter.h"
#include "card/raise/CardResultViews.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Wait.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/UserLevel.h"
#include "result/content/BaseContent.h"
#include "result/content/BattleRewards.h"
#include "result/content/ResultCardUnit.h"
#include "result/content/RewardStrip.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "rules/UserUtil.h"
#include "shell/popup/BasePopup.h"
#include "shell/services/AppBackendManager.h"
#include "shell/tooltip/YarboTooltipManager.h"

class UserLevelUpTooltipView : public Component
{
public:
    static inline const LayoutOf<UserLevelUpTooltipView> LAYOUT{
        "misc/prefabs/page/ingame_result/tooltip/userleveluptooltip_prefab"};
    static constexpr bool takesTapsAtOnce = true; // those of the cards follow

    Ptr<BaseText> _prevLevel;
    Ptr<BaseText> _newLevel;
    Ptr<BaseText> _prevMaxStamina;
    Ptr<BaseText> _newMaxStamina;
    FIELDS(Component, _prevLevel, _newLevel, _prevMaxStamina, _newMaxStamina)

    void SetData(int prevLevel, int newLevel)
    {
        auto& levels = Master<UserLevelMasterAccessor>();
        _prevLevel->SetText(prevLevel);
        _newLevel->SetText(newLevel);
        _prevMaxStamina->SetText(levels.GetByLevel(prevLevel)->maxStamina);
        _newMaxStamina->SetText(levels.GetByLevel(newLevel)->maxStamina);
        YarboSoundManager::Instance().PlaySe("se_levelup");
    }

    Task<> Close() { return YarboTooltipManager::Instance()->CloseCustomView(this); }
};
COMPONENT(UserLevelUpTooltipView, Close)

/// What borrowing a card has earned.
class SupportPointPopup : public BasePopup
{
public:
    static inline const LayoutOf<SupportPointPopup> LAYOUT{
        "misc/prefabs/page/ingame_result/popup/supportpointpopup_prefab"};

    Ptr<BaseText> _message;
    Ptr<BaseText> _beforePoints;
    Ptr<BaseText> _currentPoints;
    FIELDS(BasePopup, _message, _beforePoints, _currentPoints)

    void SetData(int current, int acquired)
    {
        _message->SetText(Message(Msg::COMMON_TXT_GET_SUPPORT_POINT, acquired));
        // The current points already include the acquired ones: 120 now with 20 acquired gives 100
        // before. The result is kept from going below 0.
        _beforePoints->SetText(std::max(current - acquired, 0));
        _currentPoints->SetText(current);
    }
};
COMPONENT(SupportPointPopup)

/// What a won battle gave: the player's experience, that of the cards, and the goods.
class RewardContent : public BaseContent
{
public:
    Ptr<BaseText> _userLevelText;
    Ptr<BaseText> _acquiredExpText;
    Ptr<Node> _expNoChangesText;
    Ptr<CommonGauge> _levelGauge;
    std::vector<Ptr<ResultCardUnit>> _cardUnitList; // by their place in the deck
    Ptr<RewardStrip> _rewards;
    Ptr<Node> _growth; // of the player and the cards
    Ptr<Node> _goods;  // the rewards with their heading
    FIELDS(BaseContent, _userLevelText, _acquiredExpText, _expNoChangesText, _levelGauge, _cardUnitList, _rewards,
           _growth, _goods)

    Task<> Init() override
    {
        InitPlayerLevel();
        // The player's part is done at once; the cards and the rewards are then prepared side by
        // side.
        return WhenAll(InitCards(), InitRewards());
    }

    Task<> Show() override
    {
        co_await BaseContent::Show();
        co_await ShowUserLevelGaugeAnimation();
        co_await ShowCardGaugeAnimation();
        co_await ShowRewardsAnimation();
        // Opened after the icons have appeared, since the points are not among them.
        if (_acquiredSupportPoint > 0 && !controller->modelManager.isTutorial())
            co_await OpenPopup<SupportPointPopup>(BattleRewards::HeldSupportPoints(), _acquiredSupportPoint);

        using Button = QuestSequenceBehaviour::NextButtonType;
        // With an event a tap on the screen is offered and nothing here ends the page; without one
        // the OK button ends it through the navigator.
        if (controller->modelManager.eventInfo)
            co_await sequenceBehaviour->ShowNextButton(Button::TapScreenRight);
        else
            co_await sequenceBehaviour->ShowNextButton(Button::OkButton, [this] { controller->navigator.End(); });
        controller->modelManager.isNextSceneButtonVisible = true;
    }

private:
    static constexpr float GAUGE_ANIME_DURATION = 0.5f;

    // The share of the level reached, worked out from the experience alone and not from the stored
    // level. A level that needs no more counts as full.
    static float FillOf(const UserModel& user)
    {
        const auto data = UserUtil::GetExpData(user.experience);
        return data.needExp > 0 ? static_cast<float>(data.exp) / data.needExp : 1;
    }

    void ShowUserLevel(int level)
    {
        // A level beyond the last in the table is shown as the last: if that is 100, level 101
        // still reads 100.
        _userLevelText->SetText(std::min(level, Master<UserLevelMasterAccessor>().GetMaxLevel()->id));
    }

    void InitPlayerLevel()
    {
        const UserInfo& player = Store<UserInfo>();
        _current = player.user;
        // Without an earlier state both rows are the same, so the gain is 0 and neither a climb
        // nor a level-up follows.
        _prev = player.prevUser ? player.prevUser : player.user;
        // Logged while the sheet is prepared, so skipping the animation makes no difference to it.
        if (_prev->level < _current->level)
            AttributionUtil::LogEvent(fmt::format("Level_Up_{}_ATTRIBUTION_TOKEN", _current->level));

        ShowUserLevel(_prev->level);
        _levelGauge->SetValue(FillOf(*_prev));
        const int acquiredExp = _current->experience - _prev->experience;
        _acquiredExpText->SetText(fmt::format("+{}", acquiredExp));
        // The gain and the text for no change exclude each other, so one of them is visible.
        _acquiredExpText->GetNode().SetActive(acquiredExp != 0);
        _expNoChangesText->SetActive(acquiredExp == 0);
    }

    Task<> InitCards()
    {
        const int deckNo = controller->context.deckNo;
        const auto ids = Store<UserDeck>().GetCardIds(deckNo);
        const auto supporter = Store<UserSupporter>().GetByDeckNo(deckNo);
        std::vector<Task<>> pictures;
        for (std::size_t place = 0; place < _cardUnitList.size(); place++)
        {
            // A borrowed card takes the last place whatever the deck holds there; with five units
            // that is index 4.
            const bool isSupporter = supporter && place == _cardUnitList.size() - 1;
            // A place beyond the deck's ids has no card, nor has a borrowed one with id 0. Its
            // unit is hidden, which later keeps it out of the animation too.
            const auto card = isSupporter          ? Borrowed(supporter->support_user_card)
                              : place < ids.size() ? Store<UserCard>().GetById(ids[place])
                                                   : nullptr;
            _cardUnitList[place]->GetNode().SetActive(card != nullptr);
            // A borrowed card gets the same state twice, so it shows no gain and its climb ends at
            // once.
            if (card)
                pictures.push_back(_cardUnitList[place]->Init(isSupporter ? *card : Before(*card), *card, isSupporter));
        }
        return WhenAll(std::move(pictures));
    }

    // The stored earlier state is used only for a card listed as changed by this battle. Any other
    // card stands for its own past, so no gain is shown for it.
    UserCardModel Before(const UserCardModel& card) const
    {
        const auto before = Store<UserCard>().GetPrevCardByCardId(card.cardId);
        return before && std::ranges::count(controller->modelManager.changedCardIds, card.cardId) > 0 ? *before : card;
    }

    // The supporter's card has a type of its own, so its fields are copied into a new user card
    // that the units can show. A card id of 0 means there is none.
    static Row<UserCardModel> Borrowed(const SupportUserCardModel& card)
    {
        if (card.cardId == 0)
            return nullptr;
        return MakeRow(UserCardModel{.cardId = card.cardId,
                                     .level = card.level,
                                     .evolve = card.evolve,
                                     .exceed = card.exceed,
                                     .imageId = card.imageId});
    }

    Task<> InitRewards()
    {
        // After a retreat no icons are made and the support points stay 0, so Show passes over the
        // rewards and the popup.
        if (controller->context.isRetire)
            co_return;
        const auto rewards = BattleRewards::Of(controller->modelManager.summedUpRewards);
        _acquiredSupportPoint = rewards.supportPoints;
        // Asks for icons only: a battle may have given nothing but support points, and these need
        // no room on the sheet.
        if (rewards.icons.empty())
            LeaveGoodsOut();
        co_await _rewards->Init(rewards.icons);
    }

    /// The rest moves to the middle of the sheet.
    void LeaveGoodsOut()
    {
        _goods->SetActive(false);
        // Moves from where it stands, so a second call would shift it again; InitRewards makes at
        // most one.
        _growth->SetY(_growth->Position().y - 100);
    }

    Task<> ShowUserLevelGaugeAnimation()
    {
        // Without a gain there is no sound, no climb and no tooltip.
        if (_prev->experience == _current->experience)
            co_return;
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skipToken) { return ClimbUserGauge(skipToken); });
        // Needed after a skip, which can leave the gauge and the level anywhere on the way.
        ShowUserLevel(_current->level);
        _levelGauge->SetValue(FillOf(*_current));
        // Waits until the tooltip is closed, so the cards do not climb behind it.
        if (_prev->level != _current->level)
            co_await ShowTooltip(UserLevelUpTooltipView::LAYOUT, _prev->level, _current->level);
    }

    Task<> ClimbUserGauge(CancelToken skipToken)
    {
        auto& sounds = YarboSoundManager::Instance();
        // From level 7 to 9 the gauge fills and empties twice, then climbs to the share reached
        // within level 9. Without a new level only that last climb is left.
        for (int level = _prev->level + 1; level <= _current->level; level++)
        {
            sounds.PlaySe("se_rise");
            co_await _levelGauge->ValueTo(1, GAUGE_ANIME_DURATION, skipToken);
            // Emptied at the last level too, since the final climb fills it again when no more
            // experience is needed.
            _levelGauge->SetValue(0);
            ShowUserLevel(level);
            sounds.PlaySe("se_up");
            co_await Delay(0.1, skipToken);
        }
        sounds.PlaySe("se_rise");
        co_await _levelGauge->ValueTo(FillOf(*_current), GAUGE_ANIME_DURATION, skipToken);
    }

    Task<> ShowCardGaugeAnimation()
    {
        // A copy, because the hidden units are dropped from it while the member keeps a unit for
        // each place in the deck.
        auto cards = _cardUnitList;
        std::erase_if(cards, [](const auto& card) { return !card->GetNode().IsActive(); });
        co_await sequenceBehaviour->PlaySkippable([&](CancelToken skipToken) { return ClimbCards(cards, skipToken); });
        // All the cards reach their end state before the first level-up is shown; the level-ups
        // then follow one at a time.
        for (const auto& card : cards)
            card->SetCurrentUserCardData();
        for (const auto& card : cards)
            if (card->isLevelUp())
                co_await CardResultViews::ShowLevelUp(card->prevCard, card->userCard);
    }

    // Takes the list by value, so that the coroutine holds its own copy across its waits.
    static Task<> ClimbCards(std::vector<Ptr<ResultCardUnit>> cards, CancelToken skipToken)
    {
        co_await Delay(0.3, skipToken);
        std::vector<Task<>> climbs;
        // The climbs are collected first and awaited together, so the cards rise side by side and
        // the one with the most levels decides the length.
        for (const auto& card : cards)
            climbs.push_back(card->PlayCardGaugeAnimation(skipToken));
        co_await WhenAll(std::move(climbs));
    }

    Task<> ShowRewardsAnimation()
    {
        if (_rewards->Count() == 0)
            co_return;
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skipToken) { return _rewards->PopIn(skipToken); });
        // Brings icons that a skip stopped halfway to full size and lets the player scroll.
        _rewards->Finalize();
    }

    // Completes only when the view is closed, so a caller that awaits it holds back the next step
    // until then.
    template<class View, class... Args>
    static Task<> ShowTooltip(LayoutOf<View> layout, Args... args)
    {
        const auto view = co_await YarboTooltipManager::Instance()->ShowCustomView(layout, args...);
        co_await YarboTooltipManager::WaitForClose(view);
    }

    Row<UserModel> _prev;
    Row<UserModel> _current;
    int _acquiredSupportPoint = 0;
};
COMPONENT(RewardContent)
