#pragma once

/// One limited term of an event, with the rewards for the points that are earned within it: a tab of its missions.
struct EventChallengePageData
{
    enum class ChallengeStatus
    {
        ACHIEVED_AND_RECEIVED = 0,
        ACHIEVED_NOT_RECEIVED = 1,
        NOT_ACHIEVED = 2,
    };

    struct Threshold
    {
        int id = 0;
        int eventPoint = 0;
        std::string rewards;
    };

    int eventId = 0;
    int page = 0; // its place among the event's terms
    int termId = 0;
    std::string termName, description, banner, startAt, endAt;
    std::vector<Threshold> points;

    /// Of a lane story event or a memory-rank point event, in the table's order.
    static std::vector<EventChallengePageData> AllOf(int eventId);
    /// The last one that runs now; else the first.
    static int InitialIndex(const std::vector<EventChallengePageData>& pages);

    /// What the player has earned within it.
    int TermPoint() const;
    /// In the memory-rank point event, what is reached has come with a battle's result.
    ChallengeStatus GetChallengeStatus(const Threshold& threshold) const;
    std::vector<int> ReceivableIds() const;
};
