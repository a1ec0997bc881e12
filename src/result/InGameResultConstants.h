#pragma once

/// Why the server gave a reward, as far as the contents of the result page tell rewards apart.
namespace InGameResultConstants
{
inline constexpr int REWARD_REASON_BATTLE_MISSION_CLEAR = 10;
inline constexpr int REWARD_REASON_BATTLE_FIRST_CLEAR = 12;
inline constexpr int REWARD_REASON_MATERIAL_MISSION_CLEAR = 15;
inline constexpr int REWARD_REASON_MATERIAL_FIRST_CLEAR = 16;
inline constexpr int REWARD_REASON_EVENT_TOTAL_POINTS = 30;
inline constexpr int REWARD_REASON_EVENT_FIRST_CLEAR = 31;
inline constexpr int REWARD_REASON_EVENT_CHALLENGE = 33;
inline constexpr int REWARD_REASON_EVENT_LANE_CLEAR = 36;
inline constexpr int REWARD_REASON_EVENT_KRS_EMOTION = 42;
inline constexpr int REWARD_REASON_EVENT_KRS_RELATIONSHIP = 43;
inline constexpr int REWARD_REASON_EVENT_SMR_RARE_DROP = 49;
} // namespace InGameResultConstants
