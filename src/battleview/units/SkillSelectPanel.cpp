#include "battleview/units/SkillSelectPanel.h"

#include "battle/units/CardData.h"
#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleIconsub.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

COMPONENT(SkillSelectPanel)

namespace
{
constexpr float buttonPitch = 68;
constexpr float heightWithoutButtons = 236;

bool IsSelectable(const CardData& card, const ActiveSkill& skill)
{
    return !skill.isDisabled() && skill.sp <= card.sp();
}

/// Empty when it can be used.
std::string WhyNot(const CardData& card, const ActiveSkill& skill)
{
    const auto words = [](int id) { return Master<BattleIconsubMasterAccessor>().Require(id).text; };
    const int remaining = card.sp() - skill.sp;
    for (const StatusCondition condition : {StatusCondition::Shy, StatusCondition::Silence})
        for (const auto& effect : card.statusEffects())
            if (skill.isDisabled() && effect->condition == condition && effect->CheckDisabled(skill))
                return Message(Msg::BATTLE_SKILL_BLOCKED, words(std::to_underlying(condition)),
                               effect->duration < 1
                                   ? Message(Msg::BATTLE_WHILE_EFFECT_LASTS)
                                   : Message(Msg::BATTLE_TURNS_LEFT, effect->effectSize, effect->duration),
                               remaining);
    return remaining < 0 ? Message(Msg::BATTLE_SP_SHORT, words(0), 0, remaining) : std::string();
}
} // namespace

class SkillSelectButton final : public Component
{
public:
    Ptr<Image> _attributeIcon;
    Ptr<BaseText> _skillName;
    Ptr<BaseText> _spText;
    Ptr<Node> _selectedOverlay;
    Ptr<Node> _disabledOverlay;
    FIELDS(Component, _attributeIcon, _skillName, _spText, _selectedOverlay, _disabledOverlay)

    void SetSkill(const ActiveSkill& skill, bool isSelectable, std::function<void()> onClick,
                  std::function<void()> onLongTap)
    {
        _skillName->SetText(skill.name);
        _spText->SetText(skill.sp > 0 ? fmt::format("SP{}", skill.sp) : "");
        _disabledOverlay->SetActive(!isSelectable);
        SpriteLoader::LoadAttributeImage(std::to_underlying(skill.attribute()), _attributeIcon).Forget();
        Keep(Get<BaseButton>()->onClick.Subscribe(std::move(onClick)));
        Keep(Get<BaseButton>()->onLongTap.Subscribe(std::move(onLongTap)));
    }

    void SetSelected(bool isSelected) { _selectedOverlay->SetActive(isSelected && !_disabledOverlay->IsActive()); }
};
COMPONENT(SkillSelectButton)

void SkillSelectPanel::Show(CardData& card)
{
    Hide();
    _card = &card;
    const int count = static_cast<int>(card.activeSkills().size());
    GetNode().SetHeight(heightWithoutButtons + buttonPitch * static_cast<float>(count));
    GetNode().SetActive(true);
    _title->SetText(Master<MemberMasterAccessor>().Require(card.memberId()).name);
    for (int index = 0; index < count; index++)
    {
        Node& node = _skillButton->Copy();
        node.SetY(node.Position().y - buttonPitch * static_cast<float>(index));
        const ActiveSkill& skill = *card.activeSkills()[index];
        auto& button = *node.Get<SkillSelectButton>();
        button.SetSkill(
            skill, IsSelectable(card, skill), [this, index] { OnClickSkill(index); },
            [this, index] { UpdateSkillDetails(index); });
        button.SetSelected(index == card.selectedSkillIndex);
        _skillButtons.emplace_back(&node);
    }
    UpdateSkillDetails(std::max(0, card.selectedSkillIndex));
    YarboSoundManager::Instance().PlaySe("se_ingame_skillopen");
}

void SkillSelectPanel::Hide()
{
    if (!std::exchange(_card, nullptr))
        return;
    for (const auto& button : std::exchange(_skillButtons, {}))
        button->Destroy();
    GetNode().SetActive(false);
    onClose();
}

void SkillSelectPanel::OnClickSkill(int index)
{
    UpdateSkillDetails(index);
    if (!_card || !IsSelectable(*_card, *_card->activeSkills()[index]))
        return;
    if (index == _card->selectedSkillIndex)
        return Hide();

    _card->selectedSkillIndex = index;
    for (int other = 0; other < std::ssize(_skillButtons); other++)
        _skillButtons[other]->Get<SkillSelectButton>()->SetSelected(other == index);
    onSkillChanged();
}

void SkillSelectPanel::UpdateSkillDetails(int index)
{
    if (!_card)
        return;
    const ActiveSkill& skill = *_card->activeSkills().at(index);
    _skillName->SetText(skill.name);
    _description->SetText(skill.description);
    _statusMessage->SetText(WhyNot(*_card, skill));
    _spInfo->SetText(IsSelectable(*_card, skill) ? fmt::format("SP {} → {}", _card->sp(), _card->sp() - skill.sp) : "");
}
