/*
 * Looks up enemies and their skills in the table that fits the event: the ordinary one, or that of
 * one of three types of event. Tables::Read makes this choice in one place, and the functions hand
 * it a callback that searches, checks or lists. The public functions only pick between the enemy
 * tables and the skill tables.
 */
#include "battle/EnemyDataUtil.h"

#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleEnemyactiveskill.h"
#include "masterdata/tables/EventKrsBattleEnemy.h"
#include "masterdata/tables/EventKrsBattleEnemyactiveskill.h"
#include "masterdata/tables/EventMesBattleEnemy.h"
#include "masterdata/tables/EventMesBattleEnemyactiveskill.h"
#include "masterdata/tables/EventSmrBattleEnemy.h"
#include "masterdata/tables/EventSmrBattleEnemyactiveskill.h"
#include "masterdata/tables/Events.h"

namespace
{
/// The four tables that hold one kind of row.
template<class Row, class Ordinary, class Smr, class Krs, class Mes>
struct Tables
{
    /// Calls `read` with the table that counts and the keys that it needs; not at all for an unknown type of event.
    static void Read(int eventId, auto read)
    {
        // Event 0 is a battle outside events, whose table needs no key but the id.
        if (eventId == 0)
            return read(Master<Ordinary>());
        const std::string& type = Master<EventsMasterAccessor>().Require(eventId).type;
        if (type == "smr")
            read(Master<Smr>(), eventId);
        else if (type == "krs")
            read(Master<Krs>(), eventId);
        else if (type == "mes")
            read(Master<Mes>(), eventId);
    }

    static const Row& Find(int eventId, int id)
    {
        // Static, because Find returns a reference that must stay valid after the call.
        static const Row empty;
        const Row* row = &empty;
        // The pack `keys` is empty for the ordinary table and holds the event's id for the others.
        // For id 7, event 0 calls Find(7), and event 3 of type "krs" calls Find(3, 7). An unknown
        // type calls nothing, so the empty row is returned.
        Read(eventId, [&](auto& table, auto... keys) { row = table.Find(keys..., id); });
        // Null can come only from the ordinary table, so Require repeats the search there to
        // report the missing id.
        return row ? *row : Master<Ordinary>().Require(id); // the tables of events have thrown by themselves
    }

    static bool Has(int eventId, int id)
    {
        // Stays false for an unknown type of event, where Find would give an empty row; this tells
        // the two cases apart.
        bool has = false;
        Read(eventId, [&](auto& table, auto... keys) { has = table.IsExistsId(keys..., id); });
        return has;
    }
};

using Enemies = Tables<BaseDTOBattleEnemy, BattleEnemyMasterAccessor, EventSmrBattleEnemyMasterAccessor,
                       EventKrsBattleEnemyMasterAccessor, EventMesBattleEnemyMasterAccessor>;
using Skills = Tables<BaseDTOBattleEnemyActiveSkill, BattleEnemyactiveskillMasterAccessor,
                      EventSmrBattleEnemyactiveskillMasterAccessor, EventKrsBattleEnemyactiveskillMasterAccessor,
                      EventMesBattleEnemyactiveskillMasterAccessor>;
} // namespace

const BaseDTOBattleEnemy& EnemyDataUtil::FindEnemy(int eventId, int enemyId)
{
    return Enemies::Find(eventId, enemyId);
}

const BaseDTOBattleEnemyActiveSkill& EnemyDataUtil::FindEnemyActiveSkill(int eventId, int skillId)
{
    return Skills::Find(eventId, skillId);
}

bool EnemyDataUtil::IsExistsEnemyId(int eventId, int enemyId)
{
    return Enemies::Has(eventId, enemyId);
}

bool EnemyDataUtil::IsExistsEnemyActiveSkill(int eventId, int skillId)
{
    return Skills::Has(eventId, skillId);
}

std::vector<const BaseDTOBattleEnemyActiveSkill*> EnemyDataUtil::FindAllActiveSkill(int eventId)
{
    std::vector<const BaseDTOBattleEnemyActiveSkill*> skills;
    Skills::Read(eventId,
                 [&](auto& table, auto... keys)
                 {
                     // Has to be a reference: the address of a copy would be useless after each
                     // step. An unknown type of event leaves the list empty.
                     for (const auto& skill : table.All(keys...))
                         skills.push_back(&skill);
                 });
    return skills;
}
