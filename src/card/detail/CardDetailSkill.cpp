/*
 * Fills the skill view from one UserCardModel whenever UpdateContent runs. Active slots are read
 * straight from the ids on the card, while SettingAutoSkillData builds the passive rows from the
 * list that CardUtil converts and compares each with the card's level and evolve. The two push
 * handlers ask GetCard at the moment of the push, so no copy of the card has to be kept in step.
 */
#include "card/detail/CardDetailBase.h"
#include "card/skill/SkillPopups.h"
#include "card/view/CardSkillUnit.h"
#include "controls/badge/BadgeUnit.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "rules/BadgeUtil.h"

/// The active skills that are set on the card, and its passive ones with a lock on those that it has not reached.
class CardDetailSkill final : public CardDetailBase
{
public:
    std::vector<Ptr<CardSkillUnit>> _ownSkillUnits; // by slot
    std::vector<Ptr<CardSkillUnit>> _autoSkillDatas;
    Ptr<BadgeUnit> _ownSkillBadge;
    Ptr<Node> _passiveDetailButton;
    Ptr<Node> _noPassiveSkill;
    FIELDS(CardDetailBase, _ownSkillUnits, _autoSkillDatas, _ownSkillBadge, _passiveDetailButton, _noPassiveSkill)

    Task<> OnPushSkillChangeBtn() { return Raise(SkillPopups::ShowSkillChange(GetCard().cardId)); }
    Task<> OnPushPassiveDetailPop() { return SkillPopups::ShowPassiveSkillDetail(GetCard().cardId); }

protected:
    void UpdateContent(const UserCardModel& card) override
    {
        for (std::size_t slot = 0; slot < _ownSkillUnits.size(); slot++)
        {
            // The number of units decides how many slots are shown, not the card. With two units
            // and the ids {7}, slot 0 gets 7 and slot 1 gets 0, which is passed on as no skill
            // set.
            const int skillId = slot < card.activeSkillIds.size() ? card.activeSkillIds[slot] : 0;
            _ownSkillUnits[slot]
                ->SetData({.skillId = skillId, .isNoneSetSkill = skillId == 0}, DestroyToken())
                .Forget();
        }
        SettingAutoSkillData(card);
        _ownSkillBadge->SetActive(BadgeUtil::HasNewOwnSkill(card.cardId));
    }

private:
    void SettingAutoSkillData(const UserCardModel& card)
    {
        auto skills = CardUtil::ConvertCardPassiveSkill(card.cardId);
        // Must come before the count is used and before skill is dereferenced below. If nothing
        // remains, the notice takes the place of the detail button.
        std::erase_if(skills, [](const auto& entry) { return !entry.skill; });
        _passiveDetailButton->SetActive(!skills.empty());
        _noPassiveSkill->SetActive(skills.empty());
        // Rows beyond the list are hidden, and skills beyond the last row are not shown here.
        for (std::size_t row = 0; row < _autoSkillDatas.size(); row++)
        {
            CardSkillUnit& unit = *_autoSkillDatas[row];
            unit.GetNode().SetActive(row < skills.size());
            // Both level and step must be reached. A skill with level 30 and step 2 stays locked
            // for a card at level 40 with evolve 1.
            if (row < skills.size())
                unit.SetData({.skillId = skills[row].skill->id,
                              .cardSkillType = CardSkillType::PASSIVE_SKILL,
                              .level = skills[row].level,
                              .step = skills[row].step,
                              .isLockSkill = card.level < skills[row].level || card.evolve < skills[row].step})
                    .Forget();
        }
    }
};
COMPONENT(CardDetailSkill, OnPushSkillChangeBtn, OnPushPassiveDetailPop)
