/*
 * Runs a battle menu that is built once and can be shown many times. Init must end before the menu
 * is shown, as it sets the controller, fills the card group and loads the layout of a status row.
 * ShowInView moves the content into a newly opened view, refreshes it from the battle's values and
 * moves it back when the view ends. A tap on a card only records the wish; one loop carries out
 * the changes, each of which fades the status panel out, rebuilds its lists and fades it in.
 * Retiring goes through the state machine, not through a return value.
 */
#include "battleview/menu/QuestInGameMenuContent.h"

#include "battle/Battle.h"
#include "battle/QuestInGameUtil.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/BattleLayouts.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/menu/QuestMenuMember.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/AtExit.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIconsub.h"
#include "masterdata/tables/Message.h"
#include "resources/ResourceManager.h"
#include "shell/popup/BasePopup.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/YarboUiViewManager.h"

COMPONENT(QuestInGameMenuContent)
const LayoutOf<QuestInGameMenuContent> QuestInGameMenuContent::LAYOUT{BattleLayouts::menuContent};

namespace
{
std::string GetDurationText(const StatusEffectData& effect)
{
    return effect.duration < 1 ? "" : Message(Msg::BATTLE_TURNS_LEFT, effect.effectSize, effect.duration);
}

std::string GetDescriptionText(const std::string& format, int effectSize, int subId)
{
    const DTOBattleIconsub* sub = Master<BattleIconsubMasterAccessor>().Find(subId);
    return FormatText(format, effectSize, sub ? sub->text : std::string());
}
} // namespace

class QuestInGameRetirePopup final : public BasePopup
{
public:
    static inline const LayoutOf<QuestInGameRetirePopup> LAYOUT{BattleLayouts::retirePopup};

    void SetData(Ptr<QuestIngameLayoutSceneController> controller) { _controller = std::move(controller); }

    Task<> OnClickPositive() override
    {
        _controller->stateMachine().Retire(); // first, so that the menu finds the battle over when it is closed
        YarboUiViewManager::Instance()->CloseAllView();
        YarboUiPopupManager::Instance()->CloseAll();
        return {};
    }

private:
    Ptr<QuestIngameLayoutSceneController> _controller;
};
COMPONENT(QuestInGameRetirePopup)

class StatusEffectListItem final : public Component
{
public:
    // One of the two forms of a row. The duration text is optional, as the form without a
    // countdown has no need of it.
    struct InfoText : Record
    {
        Ptr<Node> _root;
        Ptr<BaseText> _description;
        OptionalPtr<BaseText> _duration;
        FIELDS(Record, _root, _description, _duration)
    };

    Ptr<Image> _icon;
    int _maxCharsPerLine = 11; // a text no longer than this loses its line breaks
    InfoText _infoWithDuration;
    InfoText _infoNoDuration;
    FIELDS(Component, _icon, _maxCharsPerLine, _infoWithDuration, _infoNoDuration)

    Task<> SetData(StatusCondition condition, const std::string& duration, const std::string& description)
    {
        const InfoText& info = ShowDuration(!duration.empty());
        if (!duration.empty())
            info._duration->SetText(duration);

        std::string line = description;
        std::erase_if(line, [](char c) { return c == '\n' || c == '\r'; });
        // Bytes of the form 10xxxxxx continue a UTF-8 character and are not counted, so the limit
        // is in characters: 11 characters of three bytes are 33 bytes and still fit.
        const auto characters = std::ranges::count_if(line, [](char byte) { return (byte & 0xC0) != 0x80; });
        info._description->SetText(characters <= _maxCharsPerLine ? line : description);

        return SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/100_page/quest_ingame/icon/{}_png", std::to_underlying(condition)), _icon);
    }

private:
    const InfoText& ShowDuration(bool visible) const
    {
        _infoWithDuration._root->SetActive(visible);
        _infoNoDuration._root->SetActive(!visible);
        return visible ? _infoWithDuration : _infoNoDuration;
    }
};
COMPONENT(StatusEffectListItem)

class QuestInGameMenuView final : public InstantViewController
{
public:
    static inline const LayoutOf<QuestInGameMenuView> LAYOUT{BattleLayouts::menuView};

    void SetData(Ptr<QuestInGameMenuContent> content) { content->SetParent(GetNode()); }
};
COMPONENT(QuestInGameMenuView)

Task<> QuestInGameMenuContent::Init(Ptr<QuestIngameLayoutSceneController> controller)
{
    _controller = std::move(controller);
    const Battle& battle = *_controller->battle();
    co_await _memberGroup->Init(battle.model.cardDataList, battle.input.eventId);
    for (const auto& member : _memberGroup->members())
        member->onClick.push_back([this](auto, int memberIndex, auto)
                                  { return OnClickShowStatus(memberIndex), Task<>(); });
    // Loaded here so that UpdateList can make rows without waiting.
    _statusLayout = co_await ResourceManager::LoadAssetAsync<Layout>(BattleLayouts::statusRow);

    // A long tap counts as a tap. _onClose is read at the press, so each showing can put in its
    // own.
    for (Event<>* press : {&_closeButton->onClick, &_closeButton->onLongTap})
        Keep(press->Subscribe([this] { _onClose(); }));
    for (Event<>* press : {&_retireButton->onClick, &_retireButton->onLongTap})
        Keep(press->Subscribe([this] { OpenPopup<QuestInGameRetirePopup>(_controller).Forget(); }));
}

void QuestInGameMenuContent::SetParent(Node& parent)
{
    GetNode().SetParent(parent);
    GetNode().Stretch();
}

Task<> QuestInGameMenuContent::ShowInView()
{
    const Ptr<Node> home = GetNode().Parent();
    // Runs however the coroutine ends, also by cancellation, so that the content goes back home
    // and can be shown again. It does nothing if the content or its home has been destroyed.
    const AtExit comeBack(
        [&]
        {
            if (!Exists() || !home)
                return;
            GetNode().SetActive(false);
            SetParent(*home);
        });
    const auto view = co_await OpenView<QuestInGameMenuView>(Ptr(this));
    _onClose = [view]
    {
        if (view)
            view->Close();
    };
    // Taken before the content is switched on, so the wait is in place before the close button can
    // be pressed.
    const Task<bool> closed = view->WaitForAnswer();
    GetNode().SetActive(true);
    ResetDisplay().Forget(); // a picture that fails is no reason to keep the player from the buttons
    co_await closed;
}

Task<> QuestInGameMenuContent::ResetDisplay()
{
    const auto& members = _memberGroup->members();
    std::vector<Task<>> resets;
    for (const auto& member : members)
        resets.push_back(member->ResetDisplay(
            static_cast<const QuestMember&>(_controller->viewManager().GetTargetView(member->targetId()))));
    _currentTurns->SetText(_controller->modelManager().currentTurn);

    // Pairs compare their first part first and false is less than true, so the living come before
    // the fallen: (true, 1), (false, 3), (false, 2) picks the last. If all have fallen, the lowest
    // attack order wins. There must be at least one member.
    const auto first =
        std::ranges::min_element(members, {}, [](const Ptr<QuestMenuMember>& member)
                                 { return std::pair(member->stats().isDead(), member->stats().attackOrder); });
    // Without this, SetActiveMember would return early when the same card was active last time. It
    // also drops a tap left waiting.
    _activeMember = _nextActiveMember = INVALID_MEMBER_INDEX;
    // After the members' own resets, which deselect every card.
    resets.push_back(SetActiveMember((*first)->memberIndex(), Pace::AtOnce));
    return WhenAll(std::move(resets));
}

void QuestInGameMenuContent::OnClickShowStatus(int memberIndex)
{
    // While card 1 is being shown, taps on 2 and then 3 leave only 3 to come next.
    _nextActiveMember = memberIndex;
    if (!_isAnimating)
        ChangeMembers().Forget();
}

Task<> QuestInGameMenuContent::ChangeMembers()
{
    _isAnimating = true;
    // Also clears the flag when a change is cancelled or fails; otherwise no later tap would start
    // a change.
    const AtExit idle([this] { _isAnimating = false; });
    // The request is cleared as it is taken, so a tap during the wait is seen as a new one and
    // keeps the loop going.
    while (_nextActiveMember != INVALID_MEMBER_INDEX)
        co_await SetActiveMember(std::exchange(_nextActiveMember, INVALID_MEMBER_INDEX), Pace::Smooth);
}

Task<> QuestInGameMenuContent::SetActiveMember(int memberIndex, Pace pace)
{
    using enum StatusReason;
    if (std::exchange(_activeMember, memberIndex) == memberIndex)
        co_return;
    // Started before the fade, so that the cards move while the panel goes out; waited for at the
    // end.
    const Task<> select = _memberGroup->Select(memberIndex, pace);
    // The rows are replaced only after this, while the panel is invisible.
    co_await ShowStatusPanel(false, pace);

    const StatusEffects& effects = _memberGroup->members()[_activeMember]->stats().statusEffects();
    // The rows exist when this line is done, so the panel fades in with them while icons may still
    // be loading.
    const Task<> icons = WhenAll(UpdateList(*_statusEffectRoot, *_noStatusEffect, effects, {ActiveSkill, PassiveSkill}),
                                 UpdateList(*_accessoryEffectRoot, *_noAccessoryEffect, effects, {Accessory}));
    co_await WhenAll(ShowStatusPanel(true, pace), icons, select);
}

Task<> QuestInGameMenuContent::ShowStatusPanel(bool visible, Pace pace)
{
    if (pace == Pace::AtOnce)
        _statusCanvasGroup->SetAlpha(visible);
    else
        co_await Fade(*_statusCanvasGroup, visible).Wait(DestroyToken());
}

/// The rows stand at once; the task is that of their icons.
Task<> QuestInGameMenuContent::UpdateList(Node& listRoot, Node& emptyNote, const StatusEffects& effects,
                                          std::initializer_list<StatusReason> reasons) const
{
    listRoot.DestroyChildren();
    std::vector<Task<>> rows;
    for (const auto& effect : effects)
    {
        if (std::ranges::count(reasons, effect->reason) == 0)
            continue;
        std::vector<int> subIds = QuestInGameUtil::CreateIntListFromString(effect->effectSubSize, true);
        if (subIds.empty())
            subIds.push_back(0);
        for (const int subId : subIds)
            rows.push_back(_statusLayout->Instantiate(listRoot).Get<StatusEffectListItem>()->SetData(
                effect->condition, GetDurationText(*effect),
                GetDescriptionText(effect->description, effect->effectSize, subId)));
    }
    // Empty only if no effect had a fitting reason, as a fitting one adds at least one row.
    emptyNote.SetActive(rows.empty());
    return WhenAll(std::move(rows));
}
