#pragma once

struct BaseBattleStage;
struct BattleInfo;

/// Each kind of stage has its own table and its own requests.
enum class StageKind
{
    Unknown, // of an event whose type or kind of stage this version does not know
    Love,
    Branch,
    Material,
    SmrQuest,
    SmrFlashBattle,
    KrsQuest,
    KrsDate,
    KrsSpecialDate,
    Mes,
};

/// Throws a std::runtime_error for an event that the tables lack.
StageKind StageKindOf(const BattleInfo& stage);

/// Null for an unknown kind; throws a std::runtime_error when the kind's table lacks the stage.
const BaseBattleStage* FindStage(const BattleInfo& stage);
