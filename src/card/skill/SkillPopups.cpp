/*
 * Runs the popup that changes a card's active skills and the ones that just list skills to read.
 * `LinesOf` turns a card's skill entries into line data with their locks worked out, and each
 * popup makes one `CardSkillDetailUnit` per entry. In the change popup a tap edits the local
 * `_slots`, and `AllSkillInfoUpdate` redraws slots and lines from them. The server hears of it
 * when the player confirms.
 */
#include "card/skill/SkillPopups.h"

#include "api/endpoints/CardRequests.h"
#include "api/localsave/Entries.h"
#include "api/userdata/UserCard.h"
#include "card/skill/CardSkillDetailUnit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "rules/BadgeUtil.h"
#include "shell/Ask.h"
#include "shell/popup/BasePopup.h"

// Shared by active and passive skills, whose entries differ in type but both carry `skill`,
// `level` and `step`. An entry without a skill gives no line. A skill is locked while either
// condition is unmet: a card at level 30 and evolve 1 has an entry for level 20 and step 2 locked,
// since 1 < 2.
template<class Skills>
static std::vector<CardSkillDetailUnit::Param> LinesOf(const UserCardModel& card, const Skills& skills,
                                                       CardSkillType type)
{
    std::vector<CardSkillDetailUnit::Param> lines;
    for (const auto& entry : skills)
        if (entry.skill)
            lines.push_back({.skillId = entry.skill->id,
                             .cardSkillType = type,
                             .level = entry.level,
                             .step = entry.step,
                             .isLockSkill = card.level < entry.level || card.evolve < entry.step});
    return lines;
}

class SkillChangePopup final : public BasePopup
{
public:
    static inline const LayoutOf<SkillChangePopup> LAYOUT{LayoutPopupName::MEMORY_SKILL_CHANGE};

    std::vector<Ptr<CardSkillUnit>> _setActSkillUnits; // by slot
    std::vector<Ptr<Node>> _selectFrames;
    std::shared_ptr<const Layout> _lineLayout;
    Ptr<Node> _lineParent;
    FIELDS(BasePopup, _setActSkillUnits, _selectFrames, _lineLayout, _lineParent)

    void SetData(int cardId)
    {
        // The player must own the card, as the lookup is dereferenced directly. The popup works on
        // this copy.
        _card = *Store<UserCard>().GetCardByCardId(cardId);
        _slots = _card.activeSkillIds;
        // Makes one entry for each slot on the sheet. Missing ones become 0, which stands for
        // empty, so two skills on a sheet of three slots give {5, 7, 0}.
        _slots.resize(_setActSkillUnits.size());
        auto skills = LinesOf(_card, CardUtil::ConvertCardActiveSkill(cardId), CardSkillType::ACTIVE_SKILL);
        // Brings the usable skills to the top, while the order within the usable and the locked
        // ones stays as it was.
        std::ranges::stable_partition(skills, [](const auto& skill) { return !skill.isLockSkill; });
        for (const auto& skill : skills)
        {
            CardSkillDetailUnit* line = _lineLayout->Instantiate(*_lineParent).Get<CardSkillDetailUnit>();
            line->SetData(skill, BadgeUtil::IsNewOwnSkill(cardId, skill.skillId));
            // The id is captured by value, because `skill` is gone by the time the line is tapped.
            line->onClickSkill = [this, id = skill.skillId] { OnChangeSkill(id); };
            _lines.push_back(line);
        }
        AllSkillInfoUpdate();
    }

    void OnSelectSetSkill(int index)
    {
        if (_slots.at(index) == 0)
            return;
        _currentSelectedIndex = index;
        AllSkillInfoUpdate();
    }

    Task<> OnClickPositive() override
    {
        std::vector<int> ids = _slots;
        // Empty slots are not sent, so {5, 0, 7} is posted as {5, 7}. The popup closes only on a
        // good answer; otherwise the player's choice stays on the screen.
        std::erase(ids, 0);
        const auto answer =
            co_await UserCardActiveSkillsRequest().Post({.userCardId = _card.userCardId, .activeSkillIds = ids});
        if (answer.ok)
            Close(true);
    }

private:
    void OnChangeSkill(int skillId)
    {
        int& selected = _slots.at(_currentSelectedIndex);
        // A skill that already sits in a slot changes places with the selected one, so it is never
        // set twice. With {5, 7} and the first slot selected, a tap on 7 gives {7, 5}, and a tap
        // on 9 gives {9, 7}. This must run before `selected` is overwritten, or the old skill
        // would be lost.
        if (const auto other = std::ranges::find(_slots, skillId); other != _slots.end())
            *other = selected;
        selected = skillId;
        AllSkillInfoUpdate();
    }

    void AllSkillInfoUpdate()
    {
        for (int slot = 0; slot < std::ssize(_slots); slot++)
        {
            _setActSkillUnits[slot]
                ->SetData({.skillId = _slots[slot], .isNoneSetSkill = _slots[slot] == 0}, DestroyToken())
                .Forget();
            // The sheet needs a frame for each slot unit, since `at` throws on a missing one.
            _selectFrames.at(slot)->SetActive(slot == _currentSelectedIndex);
        }
        for (const auto& line : _lines)
            line->SetSelectStatus(Entries::Contains(_slots, line->GetSkillId()),
                                  line->GetSkillId() == _slots[_currentSelectedIndex]);
    }

    UserCardModel _card;
    std::vector<int> _slots; // 0: empty
    std::vector<Ptr<CardSkillDetailUnit>> _lines;
    int _currentSelectedIndex = 0;
};
COMPONENT(SkillChangePopup, OnSelectSetSkill)

/// Skills to read about.
class CardSkillDetailPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardSkillDetailPopup> LAYOUT{LayoutPopupName::CARD_SKILL_DETAIL_POPUP};
    static inline const LayoutOf<CardSkillDetailPopup> PASSIVE{LayoutPopupName::CARD_PASSIVESKILL_DETAIL_POPUP};

    std::shared_ptr<const Layout> _lineLayout;
    Ptr<Node> _lineParent;
    FIELDS(BasePopup, _lineLayout, _lineParent)

    void SetData(const std::vector<CardSkillDetailUnit::Param>& skills)
    {
        for (const auto& skill : skills)
            _lineLayout->Instantiate(*_lineParent).Get<CardSkillDetailUnit>()->SetData(skill);
    }
};
COMPONENT(CardSkillDetailPopup)

Task<> SkillPopups::ShowSkillChange(int cardId)
{
    // The new flags are reset after the popup has closed, whether or not anything was changed, so
    // that the lines can still show their badges while it is open.
    co_await Ask<SkillChangePopup>(cardId);
    BadgeUtil::ResetNewOwnSkillFlag(cardId);
}

Task<> SkillPopups::ShowPassiveSkillDetail(int cardId)
{
    const auto lines = LinesOf(*Store<UserCard>().GetCardByCardId(cardId), CardUtil::ConvertCardPassiveSkill(cardId),
                               CardSkillType::PASSIVE_SKILL);
    co_await Ask(CardSkillDetailPopup::PASSIVE, lines);
}

Task<> SkillPopups::ShowCardSkillDetailPopup(int skillId, CardSkillType skillType)
{
    const std::vector<CardSkillDetailUnit::Param> lines{{skillId, skillType}};
    co_await Ask<CardSkillDetailPopup>(lines);
}
