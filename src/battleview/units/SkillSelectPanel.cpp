/*
 * Slides in a list of a unit's skills and reports the choice through callbacks. Init must run
 * first, for it hooks up the rows and records where they slide from and to. Show and Hide only
 * append to _openQueues; Update takes one command when no slide is running and starts ShowInternal
 * or HideInternal. One tap selects a usable skill, and another tap on it confirms and closes. The
 * panel keeps a plain pointer to the unit, which must live as long as the panel uses it.
 */
#include "battleview/units/SkillSelectPanel.h"

#include "battle/units/InGameBasicStatsBase.h"
#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIconsub.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

COMPONENT(SkillSelectButton, OnClick, OnLongTap)
COMPONENT(SkillSelectPanel, OnClickCloseButton)

namespace
{
Task<> Slide(Node& node, Vec2 to, double delay = 0)
{
    return Tween::Position(node, to, 0.2).SetDelay(delay).SetTime(TimeKind::Real).Wait();
}

/// Shyness is told before silence.
const StatusEffectBase* FindBlockingEffect(const InGameBasicStatsBase& unit, const ActiveSkill& skill)
{
    // The outer loop goes by condition, so the order of the unit's own list does not decide which
    // one is told. Null means that neither condition disables the skill.
    for (const StatusCondition condition : {StatusCondition::Shy, StatusCondition::Silence})
        for (const auto& effect : unit.statusEffects())
            if (effect->condition == condition && effect->CheckDisabled(skill))
                return effect.get();
    return nullptr;
}

/// Empty when there is nothing to tell.
std::string WhyNot(const InGameBasicStatsBase& unit, const ActiveSkill& skill)
{
    const auto words = [](int id) { return Master<BattleIconsubMasterAccessor>().Require(id).text; };
    // With 30 SP and a cost of 50 this is -20, and the shortage is told. Exactly 0 is enough to
    // use the skill.
    const int remaining = unit.sp() - skill.sp;
    if (!skill.isDisabled())
        return remaining < 0 ? Message(Msg::BATTLE_SP_SHORT, words(0), 0, remaining) : std::string();

    const StatusEffectBase* effect = FindBlockingEffect(unit, skill);
    if (!effect)
        return {};
    const std::string duration = effect->duration < 1
                                     ? Message(Msg::BATTLE_WHILE_EFFECT_LASTS)
                                     : Message(Msg::BATTLE_TURNS_LEFT, effect->effectSize, effect->duration);
    // The condition's underlying value serves as the row id, so the enum and the table must agree.
    return Message(Msg::BATTLE_SKILL_BLOCKED, words(std::to_underlying(effect->condition)), duration, remaining);
}
} // namespace

// ---- A row ----

void SkillSelectButton::SetSkill(const ActiveSkill* skill, Sprite attributeIcon)
{
    SetValid(skill != nullptr);
    if (!skill)
        return;
    _skillName->SetText(skill->name);
    _spText->SetText(fmt::format("SP{0}", skill->sp));
    // Must come after SetValid, which switches the group on for any valid row; a skill without
    // cost hides it again.
    _spGroup->SetActive(skill->sp > 0);
    _attributeIcon->SetSprite(std::move(attributeIcon));
}

void SkillSelectButton::SetValid(bool valid)
{
    _isValid = valid;
    _button->SetEnable(valid);
    _button->SetColor(valid ? _baseColorValid : _baseColorInvalid);
    for (Node* shown : {&_skillName->GetNode(), &_attributeIcon->GetNode(), &*_spGroup})
        shown->SetActive(valid);
    _invalidText->SetActive(!valid);
    // Filling a row clears its marks, so SetMarks has to follow SetSkill.
    SetMarks(false, false);
}

void SkillSelectButton::SetMarks(bool isSelectable, bool isSelected)
{
    _isSelectable = _isValid && isSelectable;
    _isSelected = _isValid && isSelected;
    _disabledOverlay->SetActive(_isValid && !_isSelectable);
    // A row can be selected without being selectable, as when the preselected skill lacks SP; the
    // disabled overlay is then shown alone.
    _selectedOverlay->SetActive(_isSelectable && _isSelected);
}

void SkillSelectButton::OnClick()
{
    if (_isValid)
        onClick();
}

void SkillSelectButton::OnLongTap()
{
    if (_isValid)
        onLongTap();
}

// ---- Opening and closing ----

void SkillSelectPanel::Init()
{
    const auto park = [aside = Vec2{_basePanel->Width(), 0}](Node& node)
    {
        // The position in the layout becomes the end and the start lies one panel width beside it:
        // with a width of 600, x = 40 starts at 640. A second Init would take the shifted place
        // for the end.
        const AnimationData data{node.Position() + aside, node.Position()};
        node.SetPosition(data.startPosition);
        return data;
    };
    UpdateSkillDetails(nullptr);
    _baseAnimationData = park(*_basePanel);
    _basePanel->SetActive(false);
    for (int index = 0; const auto& button : _skillButtons)
    {
        button->SetSkill(nullptr);
        button->onClick = [this, index] { OnClickSkill(index); };
        button->onLongTap = [this, index] { UpdateSkillDetails(_unit->activeSkills().at(index).get()); };
        _buttonAnimationData.push_back(park(button->GetNode()));
        index++;
    }
}

void SkillSelectPanel::Show(const InGameBasicStatsBase& unit, int selected, Callback onClose, Callback onSkillChanged)
{
    // The old opening is closed first, so that its onClose is still called if it was on the
    // screen.
    if (isOpenFinal())
        Hide();
    _openQueues.push_back({true, &unit, selected, std::move(onClose), std::move(onSkillChanged)});
    _activeTargetId = unit.targetId;
}

void SkillSelectPanel::Hide()
{
    _openQueues.emplace_back();
}

void SkillSelectPanel::Update()
{
    if (_openQueues.empty() || isAnimating())
        return;
    // Drops what leads up to openings that are out of date. With a unit shown and two more
    // requested, the queue is hide, show, hide, show; the first two go, and the panel closes once
    // and opens for the last unit.
    while (std::ranges::count(_openQueues, true, &OpenCommand::isShow) > 1)
        _openQueues.pop_front();
    OpenCommand command = std::move(_openQueues.front());
    _openQueues.pop_front();
    (command.isShow ? ShowInternal(std::move(command)) : HideInternal()).Forget();
}

Task<> SkillSelectPanel::ShowInternal(OpenCommand command)
{
    _unit = command.stats;
    _onClose = std::move(command.onClose);
    _onSkillChanged = std::move(command.onSkillChanged);
    _result = command.selected;

    _title->SetText(Master<MemberMasterAccessor>().Require(_unit->memberId()).name);
    UpdateSkillDetails(nullptr);
    const ActiveSkills& skills = _unit->activeSkills();
    for (int index = 0; index < std::ssize(_skillButtons); index++)
    {
        SkillSelectButton& button = GetButton(index);
        // Rows beyond the unit's skills are emptied, since they may still hold those of the unit
        // before.
        if (index >= std::ssize(skills))
        {
            button.SetSkill(nullptr);
            continue;
        }
        const ActiveSkill& skill = *skills[index];
        button.SetSkill(&skill, GetAttributeIcon(skill));
        button.SetMarks(_unit->sp() >= skill.sp && !skill.isDisabled(), index == _result);
        if (index == _result)
            UpdateSkillDetails(&skill);
    }

    // Set before the first wait, so that the next Update sees a slide running and takes no further
    // command.
    _openState = OpenState::Opening;
    _basePanel->SetActive(true);
    co_await PlayCutInAnimation();
    _openState = OpenState::Open;
}

Task<> SkillSelectPanel::HideInternal()
{
    if (!isOpen())
        co_return;
    _openState = OpenState::Closing;
    co_await PlayCutOutAnimation();
    _openState = OpenState::Closed;
    _basePanel->SetActive(false);
    // Called once the state is Closed, so a Show from within the callback queues no extra Hide.
    // _result is still the initial selection if nothing else was chosen.
    if (_onClose)
        _onClose(_result);
}

Task<> SkillSelectPanel::PlayCutInAnimation()
{
    std::vector<Task<>> slides{Slide(*_basePanel, _baseAnimationData.endPosition)};
    // Rows follow the panel one by one: the first slides from 0.1 to 0.3 seconds, the third from
    // 0.3 to 0.5. On closing, all leave together.
    for (int index = 0; index < std::ssize(_skillButtons); index++)
        slides.push_back(Slide(GetButton(index).GetNode(), _buttonAnimationData[index].endPosition, 0.1 * (index + 1)));
    return WhenAll(std::move(slides));
}

Task<> SkillSelectPanel::PlayCutOutAnimation()
{
    std::vector<Task<>> slides{Slide(*_basePanel, _baseAnimationData.startPosition)};
    for (int index = 0; index < std::ssize(_skillButtons); index++)
        slides.push_back(Slide(GetButton(index).GetNode(), _buttonAnimationData[index].startPosition));
    return WhenAll(std::move(slides));
}

// ---- Choosing ----

void SkillSelectPanel::OnClickSkill(int index)
{
    // Once it has been told to close, the turn may be under way.
    if (!isOpen() || !_openQueues.empty() || index >= std::ssize(_unit->activeSkills()))
        return;
    // Done before the check below, so that a tap on an unusable skill still shows why it cannot be
    // used.
    UpdateSkillDetails(_unit->activeSkills()[index].get());
    if (!GetButton(index).isSelectable())
        return;

    // Read before the loop below moves the selection, or every tap would count as the second one.
    const bool confirms = GetButton(index).isSelected();
    _result = index;
    if (_onSkillChanged)
        _onSkillChanged(index);
    for (int other = 0; other < std::ssize(_skillButtons); other++)
        GetButton(other).SetMarks(GetButton(other).isSelectable(), other == index);
    if (!confirms)
        return;
    if (_onClose)
        _onClose(index);
    Hide();
    onDismiss.Publish();
}

void SkillSelectPanel::OnClickCloseButton()
{
    // Once a Hide is last in the queue, further taps are ignored and the sound is not repeated.
    if (!isOpenFinal())
        return;
    Hide();
    YarboSoundManager::Instance().PlaySe("se_close");
    onDismiss.Publish();
}

void SkillSelectPanel::UpdateSkillDetails(const ActiveSkill* skill)
{
    // The unit is touched only when there is a skill, so Init can clear the details before any
    // unit is set. With 80 SP and a cost of 30, the values shown are 80 and 50; with a reason to
    // tell, they are hidden.
    const std::string why = skill ? WhyNot(*_unit, *skill) : "";
    _attributeIcon->SetSprite(skill ? GetAttributeIcon(*skill) : Sprite());
    _skillName->SetText(skill ? skill->name : "");
    _description->SetText(skill ? skill->description : "");
    _statusMessage->SetText(why);
    _statusMessage->GetNode().SetActive(!why.empty());
    _spInfo->SetActive(skill && why.empty());
    if (!skill || !why.empty())
        return;
    _spValueBefore->SetText(_unit->sp());
    _spValueAfter->SetText(_unit->sp() - skill->sp);
}

Sprite SkillSelectPanel::GetAttributeIcon(const ActiveSkill& skill) const
{
    // Attribute 1 takes the first icon. 0 gives -1 and so an empty sprite, as does a value beyond
    // the list.
    const int index = std::to_underlying(skill.attribute()) - 1;
    return index >= 0 && index < std::ssize(_attributeIcons) ? _attributeIcons[index] : Sprite();
}
