/*
 * Reads one numbered group of a skill row's columns into a slot, with the column names built at
 * run time.
 */
#include "masterdata/tables/SkillEffectSlots.h"

void SkillEffectSlot::VisitFields(FieldVisitor& visitor, int number)
{
    std::string names;
    // The names stand in the same order as the fields handed to Take. Number 2 gives
    // "skillType2,skillAttribute2," and so on.
    for (const char* column :
         {"skillType", "skillAttribute", "skillMainTarget", "skillSubTarget", "skillSubTargetValue", "skillNum",
          "skillEffectSize", "skillEffectSubSize", "skillOdds", "skillDuration", "critical", "skillEffect"})
        names += fmt::format("{}{},", column, number);
    visitor.Take(names.c_str(),
                 {skillType, skillAttribute, skillMainTarget, skillSubTarget, skillSubTargetValue, skillNum,
                  skillEffectSize, skillEffectSubSize, skillOdds, skillDuration, critical, skillEffect});
}
