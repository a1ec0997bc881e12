#pragma once

/// What the album shows.
namespace AlbumContents
{

constexpr std::size_t MostCardsOfMonth = 4;

/// The pictures of a member's cards of that month; 0 for a card that the player does not hold.
std::vector<int> ImageIdsOfMonth(int memberId, int year, int month);
/// Those that began in that month.
std::vector<int> EventIdsOfMonth(int year, int month);
/// One for each picture of the card, in order; 0 for those that the player has not released.
std::vector<int> ImageIdsOfCard(int cardId);

struct Voice
{
    int voiceId = 0;
    bool hasVoice = false;
};
/// Those that are out, the held ones first.
std::vector<Voice> VoicesOf(int memberId);

} // namespace AlbumContents
