#pragma once

#include "rules/DataConvertUtil.h"
#include "rules/EventUtil.h"

/// An event's rewards as its ranking page lists them, marked as far as the player has come.
namespace RewardTables
{

/// A row with one reward.
struct Single
{
    std::string goalLabel; // what is counted
    std::string goal;
    DataConvertUtil::RewardData reward;
    std::string name;
    bool isPickup = false;
    bool hasGot = false;

    // Of a memory rank
    int prizeType = 0;
    std::string prizeIconName; // shown in place of the reward's picture
    std::string lotReward;
};

/// A row with several.
struct Multi
{
    std::string info;
    std::vector<DataConvertUtil::RewardData> rewards;
    bool hasGot = false;

    // Of a band of ranks
    std::string ownStanding;
    std::string emblemImageId;
    int rankIcon = 0;
    bool isRealReward = false;
};

template<class Row>
struct Table
{
    std::vector<Row> rows;
    int position = 0; // the row that is to stand at the top; may be one beyond the last
};

struct Band
{
    int id = 0;
    int rankFrom = 0;
    int rankTo = 0;
    std::string rewards;
};
/// `memberId` only matters in the boyfriend ranking event, which has none without a member.
std::vector<Band> FinalBands(int eventId, int memberId);
std::vector<Band> FirstHalfBands(int eventId, int memberId);

/// What the points of that kind are called.
std::string PointLabel(EventUtil::Kind kind);

// ---- The lane story event and the memory-rank point event ----

int OwnPoints(int eventId);
Table<Single> EventPoints(int eventId);
Table<Multi> Ranking(int eventId);

Table<Single> MemoryRanks(int eventId);
/// The title of the stages that end a lane.
std::string LaneMaxLevelTitle(int eventId);
Table<Multi> LaneClears(int eventId);

Table<Multi> EndingCounts(int eventId);
Table<Multi> LaneEndings(int eventId);

// ---- The boyfriend ranking event ----

Table<Single> MemberPoints(int eventId, int memberId);
Table<Multi> TotalRanking(int eventId, int memberId);
Table<Multi> FirstHalfRanking(int eventId, int memberId);
// Both of the present day of its schedule.
Table<Multi> Relationships(int eventId, int memberId);
Table<Single> Emotions(int eventId, int memberId, int emotionId);

} // namespace RewardTables
