/*
 * Fills the line of one skill and passes taps on it to the owner through `onClickSkill`. `SetData`
 * has to come first: it sets the lock cover that decides whether a tap gets through, and it gives
 * the head unit the id that `GetSkillId` reads back.
 */
#include "card/skill/CardSkillDetailUnit.h"

#include "controls/badge/BadgeUnit.h"
#include "controls/text/BaseText.h"
#include "controls/text/WordLinkTextHandler.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"

COMPONENT(CardSkillDetailUnit, OnClickLine)

void CardSkillDetailUnit::SetData(const Param& param, bool isNew)
{
    _head->SetData({param.skillId, param.cardSkillType}, DestroyToken()).Forget();
    _limitOpenContent->SetActive(param.isLockSkill);
    _releaseCondition->SetText(CardSkillUnit::ReleaseCondition(param.level, param.step));
    _badgeUnit->SetActive(isNew);
    // Active and passive skills have tables of their own, so the type decides where the id is
    // looked up.
    _description->SetText(param.cardSkillType == CardSkillType::PASSIVE_SKILL
                              ? Master<CardPassiveskillMasterAccessor>().Require(param.skillId).description
                              : Master<CardActiveskillMasterAccessor>().Require(param.skillId).description);
}

void CardSkillDetailUnit::SetSelectStatus(bool isSet, bool isSelected)
{
    _selObj->SetActive(isSet);
    _selectImage->SetActive(isSelected);
}

void CardSkillDetailUnit::OnClickLine()
{
    // The new mark goes out even on a locked line, where the tap then ends.
    _badgeUnit->SetActive(false);
    if (onClickSkill && !_limitOpenContent->IsActive())
        onClickSkill();
}
