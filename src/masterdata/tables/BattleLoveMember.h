#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/tables/BaseBattleStage.h"

enum class QuestDifficulty : int;

/// A battle of a member's love route.
struct DTOBattleLoveMember : BaseBattleStage
{
    int stageId = 0; // its battles differ by difficulty
    FIELDS(BaseBattleStage, stageId)
};

/// A stage or difficulty that the member's table lacks throws a std::runtime_error.
class BattleLoveMemberMasterAccessor : public KeyedMasterDataAccessor<DTOBattleLoveMember, "/battle/love/member/{0}">
{
public:
    using KeyedMasterDataAccessor::Find;
    const DTOBattleLoveMember* Find(int memberId, int stageId, QuestDifficulty difficulty);

    /// The stage's battles by difficulty.
    std::map<int, const DTOBattleLoveMember*> FindDifficultyMap(int memberId, int stageId);
};
