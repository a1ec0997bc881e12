#pragma once

#include "api/userdata/StatusGrowth.h"

#include <functional>
#include <string_view>
#include <vector>

/// What an event adds to the player's cards, and by how many percent its special cards and items raise the points that
/// he earns.
struct EventCardUtil
{
    /// What a card of the courted member gains in battles of a boyfriend ranking event; nothing anywhere else.
    static StatusGrowth::Status GetCourtedCardBonus(int eventId, int cardId);

    static constexpr std::size_t SPECIAL_CARD_VIEW_LIMIT = 5;

    struct EventPointBonusData
    {
        int evolve = 0;
        int rate = 0;
    };
    /// "0-5|1-10": the rate for each rank-up step. Throws when an entry is not two numbers.
    static std::vector<EventPointBonusData> ConvertEventPointBonus(std::string_view pointBonus);
    static EventPointBonusData ConvertEventPointBonusUnit(std::string_view pointBonus);
    /// 0 for a step that the text lacks.
    static int ConvertEventPointBonusRate(int evolve, std::string_view pointBonus);

    struct Holding
    {
        int cardId = 0;
        int evolve = 0;
        int imageId = 0; // 0: the card's first picture
        int number = 1;
    };
    struct EventCardViewData
    {
        int cardId = 0;
        int imageId = 0;
        int rate = 0;
        bool isFavorite = false; // of the member whom the player courts
    };
    /// Those that count: the five best of the special cards among the holdings, best first.
    static std::vector<EventCardViewData> GetBestCards(int eventId, int courtedMemberId,
                                                       const std::vector<Holding>& holdings);
    /// The same of the player's own cards and their stored copies.
    static std::vector<EventCardViewData> GetBestCards(int eventId);

    static int GetEventUserCardSpecialCardRate(int eventId);
    /// Of the memory-rank point event.
    static int GetEventSpecialItemRate(int eventId);
    /// Of the boyfriend ranking event: the player's badges of that member, as far as they count.
    static int GetBonusBadgeRate(int eventId, int memberId);
    static int GetBonusBadgeRate(int eventId, int memberId, const std::function<int(int itemId)>& numberHeld);
    /// `memberId` only matters in the boyfriend ranking event, where nothing counts before a member is chosen.
    static int GetTotalSpecialRate(int eventId, int memberId);
};
