/*
 * Shows one skill, or a blank slot, as a row whose parts are switched by the param. SetData writes
 * texts and flags before it waits for the attribute icon, and keeps the param so that a tap can
 * open the matching detail popup.
 */
#include "card/view/CardSkillUnit.h"

#include "card/skill/SkillPopups.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardSkillUnit, OnClickSkill)

std::string CardSkillUnit::ReleaseCondition(int level, int step)
{
    if (step > 0)
        return Message(Msg::CARD_SKILL_RELEASE_BY_STEP, step);
    return level > 0 ? Message(Msg::CARD_SKILL_RELEASE_BY_LEVEL, level) : std::string();
}

Task<> CardSkillUnit::SetData(CardSkillUnitParam param, CancelToken token)
{
    _param = param;
    const bool isPassive = param.cardSkillType == CardSkillType::PASSIVE_SKILL;
    // An id of 0 marks a blank slot and must not reach Require. At most one of the two pointers is
    // set, and the lines below use them to tell the cases apart.
    const auto* active =
        param.skillId != 0 && !isPassive ? &Master<CardActiveskillMasterAccessor>().Require(param.skillId) : nullptr;
    const auto* passive =
        param.skillId != 0 && isPassive ? &Master<CardPassiveskillMasterAccessor>().Require(param.skillId) : nullptr;

    _bgImage->SetSprite(isPassive ? _autoSkillBg : _activeSkillBg);
    _activeSkillName->SetText(active ? active->name : "");
    _passiveSkillName->SetText(passive ? passive->name : "");
    _spNode->SetActive(active && active->sp > 0);
    _releaseText->SetText(ReleaseCondition(param.level, param.step));
    _releaseLockImage->SetActive(param.enableLockImage);
    _releaseNode->SetActive(param.isLockSkill);
    _noneSetNode->SetActive(param.isNoneSetSkill);
    _icon->GetNode().SetActive(active != nullptr);
    // Passive skills and blank slots have no SP or attribute to show, so they end here without a
    // load.
    if (!active)
        co_return;
    _spValue->SetText(Message(Msg::CARD_SKILL_SP, active->sp));
    co_await SpriteLoader::LoadAttributeImage(active->attribute, _icon, token);
}

void CardSkillUnit::OnClickSkill()
{
    if (_param.skillId != 0)
        SkillPopups::ShowCardSkillDetailPopup(_param.skillId, _param.cardSkillType).Forget();
}
