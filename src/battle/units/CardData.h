#pragma once

#include "api/userdata/Row.h"
#include "battle/units/InGameAccessory.h"
#include "battle/units/InGameBasicStatsBase.h"

struct DeckCard;
struct DTOCard;
struct SupportersModel;
struct UserCardModel;

/// A card of the deck in a battle.
class CardData final : public InGameBasicStatsBase
{
public:
    static constexpr int GROUP_ID = 1;

    /// With full HP and no SP. Throws a std::runtime_error when the tables are at fault.
    explicit CardData(const DeckCard& card);

    const Row<UserCardModel> userCard;
    const Row<SupportersModel> supportersModel; // null: the player's own
    const DTOCard& dtoCard;
    std::vector<InGameAccessory> accessories;
    std::vector<std::string> cutInVoices;
    std::vector<std::string> skillMovies;
    int selectedSkillIndex = 0;     // for this turn; 0: the normal attack, -1: it does not act
    std::vector<int> skillExecuted; // how often it has used each active skill

    int id() const;
    int memberId() const override;
    AttributeType attribute() const override;
    bool isSupporter() const { return supportersModel != nullptr; }

    /// The normal attack comes first.
    const ActiveSkills& activeSkills() const override { return _activeSkills; }
    /// Without those of its accessories.
    const PassiveSkills& passiveSkills() const override { return _passiveSkills; }
    bool isSkillSelected() const { return selectedSkillIndex >= 0 && selectedSkillIndex < std::ssize(_activeSkills); }
    bool isNormalAttackSelected() const { return selectedSkillIndex == 0; }
    /// The cost of its cheapest skill beside the normal attack; the most SP there can be when it has none.
    int GetMinSkillSp() const;

    int sp() const override { return _sp.Get(); }
    void SetSp(int value) override { _sp.Set(std::clamp(value, 0, maxSp)); }
    Observed<int>& spProperty() { return _sp; }

    /// Before the battle; fills its HP.
    void RaiseBaseStats(int hp, int attack, int guard);

private:
    void OnDead() override { selectedSkillIndex = -1; }
    void CreateSkills();

    Observed<int> _sp;
    ActiveSkills _activeSkills;
    PassiveSkills _passiveSkills;
};
