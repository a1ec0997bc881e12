/*
 * Checks the rows of the gacha odds list: the rule builds them under the vector's Situation, and
 * they are compared one by one with the expected records, stopping at the first difference.
 */
#include "gacha/rules/GachaOdds.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

void Odds(Vector& vector)
{
    const Situation situation(vector);
    // The group id is read just for a selection gacha; otherwise the rule gets nullopt, and the
    // vector may leave the id out.
    const auto groupId =
        bool(vector.Input("isSelection")) ? std::optional<int>(vector.Number("selectGroupId")) : std::nullopt;
    const auto records = GachaOdds::CteateGachaOddsScrollerData(vector.Number("gachaId"), vector.Number("bundleId"),
                                                                groupId, bool(vector.Input("isNotice")));
    const simdjson::dom::array expected = vector.Expected("records");
    // Equal sizes are settled first, so the index below is valid in both lists.
    if (expected.size() != records.size())
        throw Vector::Mismatch(fmt::format("{} records instead of {}", records.size(), expected.size()));
    for (std::size_t i = 0; i < records.size(); ++i)
    {
        const GachaOddsScrollerData& record = records[i];
        const simdjson::dom::element wanted = expected.at(i);
        // An expected record without a rewardId, such as a heading, is compared by type alone.
        const bool isCard = !wanted["rewardId"].error();
        // The rate may differ by 0.0001: 2.50005 passes for 2.5, but 2.5002 does not. The negated
        // <= also makes a NaN fail, which a plain > would let through.
        if (std::int64_t(wanted["type"]) != static_cast<int>(record.type) ||
            (isCard && (std::int64_t(wanted["rewardId"]) != record.reward.id ||
                        !(std::abs(double(wanted["oddsRate"]) - record.oddsRate) <= 0.0001))))
            throw Vector::Mismatch(fmt::format("record {} has type {}, reward {} and rate {}", i,
                                               static_cast<int>(record.type), record.reward.id, record.oddsRate));
    }
}

const Vector::Kinds UNNAMED = {{"gachaOdds", Odds}};

} // namespace
