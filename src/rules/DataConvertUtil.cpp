/*
 * Turns packed texts into rewards, draws and waves of enemies by splitting them at ever finer
 * marks, and merges rewards that belong together. For rewards, Fields makes numbers of the cells,
 * and ToReward and ToCandidate give each position its meaning. Empty entries between '|' are
 * dropped from reward and draw lists, while a bad number is logged and reading goes on. Name and
 * description stay empty unless SetRewardInfo fills them.
 */
#include "rules/DataConvertUtil.h"

#include "api/userdata/RewardModel.h"
#include "core/util/StringUtil.h"
#include "engine/base/Log.h"
#include "masterdata/Cells.h"
#include "rules/RewardUtil.h"

using Constants::RewardType;

namespace
{
constexpr char listSplit = '|';
constexpr char candidateSplit = '&';
constexpr char dataSplit = '-';
constexpr char presentBoxSplit = ':';

// The fields of one reward, as many as asked for.
template<std::size_t Count>
std::array<int, Count> Fields(std::string_view reward)
{
    // Starts as zeros, so fields that a short text leaves out count as 0, and cells beyond Count
    // are ignored. "4-1001-5" read as five fields gives 4, 1001, 5, 0, 0.
    std::array<int, Count> numbers{};
    const auto cells = Cells::Split(reward, dataSplit);
    for (std::size_t i = 0; i < std::min(Count, cells.size()); i++)
    {
        const auto number = StringUtil::ToNumber<int>(cells[i]);
        // An empty cell also becomes 0, but without a warning.
        if (!number && !cells[i].empty())
            LogWarning("reward \"{}\": \"{}\" is no number", reward, cells[i]);
        numbers[i] = number.value_or(0);
    }
    return numbers;
}

std::string WithoutPresentBoxParts(std::string_view reward)
{
    // Keeps of each field what stands before its first ':', so "4-1001:7-5" becomes "4-1001-5".
    // Without a ':' find returns npos, and substr then takes the whole cell.
    std::string result;
    for (const std::string_view cell : Cells::Split(reward, dataSplit))
        result.append(cell.substr(0, cell.find(presentBoxSplit))) += dataSplit;
    // The loop leaves a '-' after the last cell as well. pop_back needs a string that isn't empty,
    // which holds because RewardList skips empty texts.
    result.pop_back();
    return result;
}

// Whose item it is.
void SetContent(DataConvertUtil::BaseRewardData& data, int contentId)
{
    // One field serves for both ids, and the kind of reward says which is meant. For other kinds
    // it is dropped.
    if (data.rewardType == RewardType::CAMPAIGNITEM)
        data.campaignId = contentId;
    else if (data.rewardType == RewardType::EVENTITEM)
        data.eventId = contentId;
}

DataConvertUtil::RewardData ToReward(std::string_view text)
{
    // The string made here lives only to the end of this statement. That is enough, because Fields
    // returns numbers and no views into it.
    const auto [type, masterId, number, contentId, relationId] = Fields<5>(WithoutPresentBoxParts(text));
    DataConvertUtil::RewardData data;
    data.rewardType = static_cast<RewardType>(type);
    data.masterId = masterId;
    data.number = number;
    data.relationId = relationId;
    SetContent(data, contentId);
    return data;
}

DataConvertUtil::LotRewardCandidate ToCandidate(std::string_view text)
{
    // The odds come before the content id here, so the later fields sit one place further on than
    // in ToReward. In "4-1-1-10" the 10 is the odds, where ToReward would take it for the content
    // id.
    const auto [type, masterId, number, odds, contentId, relationId] = Fields<6>(text);
    DataConvertUtil::LotRewardCandidate candidate;
    candidate.rewardType = static_cast<RewardType>(type);
    candidate.masterId = masterId;
    candidate.number = number;
    candidate.odds = odds;
    candidate.relationId = relationId;
    SetContent(candidate, contentId);
    return candidate;
}

bool IsOnceAList(RewardType type)
{
    return type == RewardType::VOICE || type == RewardType::MOVIE;
}

} // namespace

DataConvertUtil::BaseRewardData DataConvertUtil::BaseRewardData::Of(const RewardModel& model)
{
    return {.rewardType = static_cast<RewardType>(model.type),
            .masterId = model.masterId,
            .number = model.number,
            .eventId = model.eventId,
            .campaignId = model.campaignId,
            .relationId = model.relationId};
}

RewardModel DataConvertUtil::BaseRewardData::ToRewardModel() const
{
    RewardModel model;
    model.type = static_cast<int>(rewardType);
    model.masterId = masterId;
    model.number = number;
    model.eventId = eventId;
    model.campaignId = campaignId;
    model.relationId = relationId;
    return model;
}

std::vector<DataConvertUtil::LotRewardCandidate> DataConvertUtil::LotRewards::GetAllLotRewardCandidate() const
{
    std::vector<LotRewardCandidate> all;
    for (const LotRewardData& lot : lotRewardList)
        all.insert(all.end(), lot.lotRewardCandidateList.begin(), lot.lotRewardCandidateList.end());
    return all;
}

std::vector<DataConvertUtil::BaseRewardData> DataConvertUtil::LotRewards::GetBaseRewardDatas() const
{
    const auto all = GetAllLotRewardCandidate();
    // Copies only the base part of each candidate, so the odds are lost.
    return {all.begin(), all.end()};
}

DataConvertUtil::Rewards DataConvertUtil::RewardList(std::string_view rewardListStr, bool isAddRewardInfo)
{
    Rewards rewards;
    auto& list = rewards.rewardList;
    for (const std::string_view text : Cells::Split(rewardListStr, listSplit))
    {
        if (text.empty())
            continue;
        RewardData data = ToReward(text);
        // Looks only through what has been kept so far, so the first voice stays and later ones
        // go, while a movie is still accepted beside it. It runs before SetRewardInfo, which
        // spares the lookup for dropped rewards.
        if (IsOnceAList(data.rewardType) &&
            std::ranges::find(list, data.rewardType, &RewardData::rewardType) != list.end())
            continue;
        if (isAddRewardInfo)
            SetRewardInfo(data);
        list.push_back(std::move(data));
    }
    return rewards;
}

DataConvertUtil::LotRewards DataConvertUtil::LotRewardList(std::string_view lotRewardListStr, bool isAddRewardInfo)
{
    LotRewards rewards;
    for (const std::string_view lot : Cells::Split(lotRewardListStr, listSplit))
    {
        if (lot.empty())
            continue;
        // The reference stays valid while the candidates are read, because the outer list grows
        // only at the next draw.
        auto& candidates = rewards.lotRewardList.emplace_back().lotRewardCandidateList;
        for (const std::string_view text : Cells::Split(lot, candidateSplit))
        {
            // Empty texts are not skipped here as empty draws are; one would become a candidate
            // with 0 in every field.
            candidates.push_back(ToCandidate(text));
            if (isAddRewardInfo)
                SetRewardInfo(candidates.back());
        }
    }
    return rewards;
}

std::optional<DataConvertUtil::RewardData> DataConvertUtil::FirstRewardData(std::string_view rewardListStr)
{
    // Entries that are empty don't count, so "|4-1001-5" still gives five of item 1001.
    const auto rewards = RewardList(rewardListStr, true).rewardList;
    return rewards.empty() ? std::nullopt : std::optional(rewards.front());
}

std::optional<DataConvertUtil::LotRewardData> DataConvertUtil::FirstLotRewardData(std::string_view rewardListStr)
{
    const auto lots = LotRewardList(rewardListStr, true).lotRewardList;
    return lots.empty() ? std::nullopt : std::optional(lots.front());
}

void DataConvertUtil::SetRewardInfo(BaseRewardData& data)
{
    const auto info = RewardUtil::GetRewardInfo(data);
    data.name = info.name;
    data.description = info.description;
}

std::vector<DataConvertUtil::RewardData> DataConvertUtil::GetDistinctRewards(const std::vector<RewardData>& rewardDatas)
{
    // Collects the kinds in the order in which they appear, then gathers the rewards kind by kind.
    // Items A1, B2, A3, where the letter is the kind, therefore come out as A1, A3, B2.
    std::vector<RewardType> types;
    for (const RewardData& data : rewardDatas)
        if (std::ranges::find(types, data.rewardType) == types.end())
            types.push_back(data.rewardType);

    std::vector<RewardData> distinct;
    for (const RewardType type : types)
        for (const RewardData& data : rewardDatas)
        {
            if (data.rewardType != type)
                continue;
            const auto known =
                std::ranges::find_if(distinct, [&](const RewardData& one)
                                     { return one.rewardType == type && one.masterId == data.masterId; });
            // Only kind, id and number are carried over; the other fields of the result keep their
            // defaults. A1 with 5 and a later A1 with 3 become one entry with 8.
            if (known == distinct.end())
                distinct.push_back({.rewardType = type, .masterId = data.masterId, .number = data.number});
            else
                known->number += data.number;
        }
    return distinct;
}

std::vector<RewardModel> DataConvertUtil::GetDistinctRewardModels(const std::vector<RewardModel>& rewardDataList)
{
    // Models merge when all four of these are equal. What else they hold, such as the campaign, is
    // taken from the first of them.
    const auto kind = [](const RewardModel& model)
    { return std::tuple(model.type, model.masterId, model.eventId, model.reasonId); };
    std::vector<RewardModel> distinct;
    for (const RewardModel& model : rewardDataList)
    {
        const auto known = std::ranges::find(distinct, kind(model), kind);
        if (known == distinct.end())
            distinct.push_back(model);
        else
            known->number += model.number;
    }
    return distinct;
}

std::vector<std::vector<int>> DataConvertUtil::BattleEnemyIdList(std::string_view enemyIdsStr)
{
    std::vector<std::vector<int>> waves;
    for (const std::string_view wave : Cells::Split(enemyIdsStr, listSplit))
    {
        // A wave is added even if no enemy in it can be read, so its index remains its place in
        // the text.
        std::vector<int>& enemies = waves.emplace_back();
        // An enemy that is no number is left out and does not become 0 as a reward's field would:
        // "101:x|103" gives one wave with 101 and one with 103.
        for (const std::string_view enemy : Cells::Split(wave, presentBoxSplit))
            if (const auto id = StringUtil::ToNumber<int>(enemy))
                enemies.push_back(*id);
            else if (!enemy.empty())
                LogWarning("enemies \"{}\": \"{}\" is no number", enemyIdsStr, enemy);
    }
    return waves;
}
