/*
 * Builds a battle menu as a view that is opened, asked for an answer and closed again. The opening
 * function hands the battle to the view, whose content sorts the cards by attack order, makes a
 * button for each and picks the one whose statuses are listed. A tap on another living card goes
 * through the same selection, which rebuilds both lists from the card's current effects. The
 * content shares ownership of the battle, because its handlers and its selection keep plain
 * pointers to the cards. Retiring goes through a popup first, and the view answers true only when
 * that popup says yes.
 */
#include "battleview/menu/QuestInGameMenu.h"

#include "api/userdata/UserCard.h"
#include "battle/Battle.h"
#include "battle/QuestInGameUtil.h"
#include "card/detail/CardDetailPopup.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/CardSUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIconsub.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"
#include "shell/view/BaseLayoutViewController.h"

namespace
{
// The picture is found by the condition's number: a value of 12 loads icon/12_png.
Task<> LoadIcon(StatusCondition condition, Ptr<Image> image)
{
    return SpriteLoader::LoadImageFromAssetBundlePath(
        fmt::format("misc/textures/100_page/quest_ingame/icon/{}_png", std::to_underlying(condition)), image);
}

std::string GetDurationText(const StatusEffectData& effect)
{
    // For a duration below 1 no turns are counted and the text is empty.
    return effect.duration < 1 ? "" : Message(Msg::BATTLE_TURNS_LEFT, effect.effectSize, effect.duration);
}

// An id without a row in the table puts an empty text in its place, so the rest of the description
// still shows.
std::string GetDescriptionText(const std::string& format, int effectSize, int subId)
{
    const DTOBattleIconsub* sub = Master<BattleIconsubMasterAccessor>().Find(subId);
    return FormatText(format, effectSize, sub ? sub->text : std::string());
}
} // namespace

class QuestInGameRetirePopup : public BasePopup
{
public:
    static inline const LayoutOf<QuestInGameRetirePopup> LAYOUT{
        "misc/prefabs/page/quest_ingame/popup/quest_ingame_retire_popup_prefab"};
};
COMPONENT(QuestInGameRetirePopup)

class StatusEffectListItem : public Component
{
public:
    Ptr<Image> _icon;
    Ptr<BaseText> _description;
    Ptr<BaseText> _duration;
    int _maxCharsPerLine = 11; // a text no longer than this loses its line breaks
    FIELDS(Component, _icon, _description, _duration, _maxCharsPerLine)

    Task<> SetData(StatusCondition condition, const std::string& duration, const std::string& description)
    {
        std::string line = description;
        std::erase_if(line, [](char c) { return c == '\n' || c == '\r'; });
        // Counts UTF-8 characters rather than bytes: continuation bytes, 10xxxxxx in binary, are
        // left out, so a character of three bytes counts once.
        const auto characters = std::ranges::count_if(line, [](char byte) { return (byte & 0xC0) != 0x80; });
        // With the limit at 11, a text of 11 characters becomes one line, and one of 12 keeps its
        // own breaks.
        _description->SetText(characters <= _maxCharsPerLine ? line : description);
        _duration->SetText(duration);
        return LoadIcon(condition, _icon);
    }
};
COMPONENT(StatusEffectListItem)

/// A card in the menu. It lies over the same card of the battle.
class QuestMenuMember : public Component
{
public:
    Ptr<BaseButton> _memberButton;
    Ptr<CardSUnit> _picture;
    Ptr<BaseText> _hp;
    Ptr<BaseText> _sp;
    Ptr<CommonGauge> _gauge;
    Ptr<Node> _selectMark;
    Ptr<Node> _fallenMark;
    std::vector<Ptr<Image>> _conditions;
    FIELDS(Component, _memberButton, _picture, _hp, _sp, _gauge, _selectMark, _fallenMark, _conditions)

    Task<> Init(const CardData& card)
    {
        _hp->SetText(card.hp());
        _sp->SetText(card.sp());
        // A ratio above 1 fills the gauge and no more.
        _gauge->SetValue(std::min(card.hpPercentage(), 1.0f));
        _fallenMark->SetActive(card.isDead());

        // Each condition gets one icon, in the order of its first effect: effects with conditions
        // 4, 7, 4 give icons 4, 7. Slots left over are hidden, and conditions beyond the last slot
        // are dropped.
        std::vector<StatusCondition> shown;
        for (const auto& effect : card.statusEffects())
            if (std::ranges::count(shown, effect->condition) == 0)
                shown.push_back(effect->condition);
        for (std::size_t i = 0; i < _conditions.size(); ++i)
        {
            _conditions[i]->GetNode().SetActive(i < shown.size());
            // Not waited for: the task of Init covers the card's picture alone.
            if (i < shown.size())
                LoadIcon(shown[i], _conditions[i]).Forget();
        }
        return _picture->SetData({card.userCard->cardId, card.userCard->imageId});
    }

    void SetSelect(bool selected) { _selectMark->SetActive(selected); }
};
COMPONENT(QuestMenuMember)

class QuestInGameMenuContent : public Component
{
public:
    std::shared_ptr<const Layout> _memberLayout;
    std::shared_ptr<const Layout> _statusLayout;
    Ptr<Node> _memberGroup;
    Ptr<BaseText> _currentTurns;
    Ptr<Node> _statusPanel;
    Ptr<Node> _statusEffectRoot;
    Ptr<Node> _accessoryEffectRoot;
    Ptr<Node> _noStatusEffect;
    Ptr<Node> _noAccessoryEffect;
    FIELDS(Component, _memberLayout, _statusLayout, _memberGroup, _currentTurns, _statusPanel, _statusEffectRoot,
           _accessoryEffectRoot, _noStatusEffect, _noAccessoryEffect)

    Task<> Init(std::shared_ptr<Battle> battle)
    {
        _battle = std::move(battle);
        _currentTurns->SetText(_battle->model.currentTurn);

        std::vector<const CardData*> cards;
        for (const auto& card : _battle->model.cardDataList)
            cards.push_back(card.get());
        // Stable, so cards with equal attack order keep the order of the battle's list.
        std::ranges::stable_sort(cards, {}, &CardData::attackOrder);

        std::vector<Task<>> pictures;
        for (const CardData* card : cards)
        {
            QuestMenuMember& member = *_memberLayout->Instantiate(*_memberGroup).Get<QuestMenuMember>();
            // The raw card pointer stays good because _battle, set above, holds the cards; they
            // must not be removed from its list while the menu is open.
            Keep(member._memberButton->onClick.Subscribe([this, card] { OnClickShowStatus(*card); }));
            Keep(member._memberButton->onLongTap.Subscribe([this, card] { OnLongTap(*card); }));
            pictures.push_back(member.Init(*card));
            _members.emplace_back(card, &member);
        }
        // The first card that stands, in attack order: fallen, standing, standing picks the
        // second. If all have fallen the last one is picked, so the list must not be empty.
        const auto living = std::ranges::find(cards, false, &CardData::isDead);
        SetActiveMember(living == cards.end() ? *cards.back() : **living);
        co_await WhenAll(std::move(pictures));
    }

private:
    void OnClickShowStatus(const CardData& card)
    {
        // Fallen cards do not react, and a tap on the selected card would only rebuild its lists
        // and fade the panel again.
        if (!card.isDead() && &card != _activeMember)
            SetActiveMember(card);
    }

    void OnLongTap(const CardData& card) const
    {
        // A lent card is shown as another player's, with 0 in place of the battle's event.
        const bool isLent = card.isSupporter();
        CardDetailPopup::ShowCardDetailPopup(card.id(),
                                             isLent ? DisplayStatusType::OTHER : DisplayStatusType::USER_INGAME, {},
                                             card.supportersModel, isLent ? 0 : _battle->input.eventId)
            .Forget();
    }

    void SetActiveMember(const CardData& card)
    {
        _activeMember = &card;
        for (const auto& [its, member] : _members)
            member->SetSelect(its == &card);

        _statusPanel->SetActive(false); // it fades in whenever it is shown
        _noStatusEffect->SetActive(
            !UpdateList(*_statusEffectRoot, card, {StatusReason::ActiveSkill, StatusReason::PassiveSkill}));
        _noAccessoryEffect->SetActive(!UpdateList(*_accessoryEffectRoot, card, {StatusReason::Accessory}));
        _statusPanel->SetActive(true);
    }

    /// False when the list stays empty.
    bool UpdateList(Node& root, const CardData& card, std::initializer_list<StatusReason> reasons) const
    {
        // Rows of the card shown before must go first, as the new ones are added to the same node.
        root.DestroyChildren();
        bool hasRows = false;
        for (const auto& effect : card.statusEffects())
        {
            if (std::ranges::count(reasons, effect->reason) == 0)
                continue;
            std::vector<int> subIds = QuestInGameUtil::CreateIntListFromString(effect->effectSubSize, true);
            // An effect without sub ids still gets one row, with id 0; an effect with two ids gets
            // two rows.
            if (subIds.empty())
                subIds.push_back(0);
            for (const int subId : subIds)
                _statusLayout->Instantiate(root)
                    .Get<StatusEffectListItem>()
                    ->SetData(effect->condition, GetDurationText(*effect),
                              GetDescriptionText(effect->description, effect->effectSize, subId))
                    .Forget();
            hasRows = true;
        }
        return hasRows;
    }

    std::shared_ptr<Battle> _battle;
    std::vector<std::pair<const CardData*, Ptr<QuestMenuMember>>> _members;
    const CardData* _activeMember = nullptr;
};
COMPONENT(QuestInGameMenuContent)

class QuestInGameMenuView : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<QuestInGameMenuView> LAYOUT{
        "misc/prefabs/page/quest_ingame/view/menu/quest_ingame_menu_view_prefab"};

    Ptr<QuestInGameMenuContent> _content;
    FIELDS(BaseLayoutViewController, _content)

    Task<> SetData(std::shared_ptr<Battle> battle) { return _content->Init(std::move(battle)); }
    /// Whether the player retires.
    bool GetAnswer() const { return _isRetire; }

    void OnClickClose() { Close(); }
    void OnClickRetire() { AskToRetire().Forget(); }

private:
    Task<> AskToRetire()
    {
        // The view stays open during the question, and a refusal leaves it as it was.
        _isRetire = co_await Ask<QuestInGameRetirePopup>();
        if (_isRetire)
            Close();
    }

    bool _isRetire = false;
};
COMPONENT(QuestInGameMenuView, OnClickClose, OnClickRetire)

Task<bool> ShowQuestInGameMenu(std::shared_ptr<Battle> battle)
{
    // No answer at all counts as not retiring.
    co_return (co_await Ask<QuestInGameMenuView>(std::move(battle))).value_or(false);
}
