/*
 * Joins the master tables with the player's stored data into plain lists for the album. Nothing is
 * kept between calls, so a caller must ask again once that data has changed. Cards and pictures
 * that the player lacks keep a place as 0, and voices keep one with a false flag, so the caller
 * can draw the gaps.
 */
#include "member/album/AlbumContents.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserVoice.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Voice.h"

std::vector<int> AlbumContents::ImageIdsOfMonth(int memberId, int year, int month)
{
    std::vector<int> imageIds;
    for (const DTOCard* card : Master<CardMasterAccessor>().GetCardByMemberIdAndCollectionData(memberId, year, month) |
                                   std::views::take(MostCardsOfMonth))
    {
        const auto held = Store<UserCard>().GetCardByCardId(card->id);
        imageIds.push_back(held ? held->imageId : 0);
    }
    return imageIds;
}

std::vector<int> AlbumContents::EventIdsOfMonth(int year, int month)
{
    std::vector<int> eventIds;
    // An event of that month whose start is still ahead of the game clock is left out.
    for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
        if (const DateTime start = DateUtil::StringToDateTime(event.startAt);
            start < GameClock::Now() && start.Year() == year && start.Month() == month)
            eventIds.push_back(event.id);
    return eventIds;
}

std::vector<int> AlbumContents::ImageIdsOfCard(int cardId)
{
    std::vector<int> imageIds;
    if (Store<UserCard>().GetCardByCardId(cardId))
        imageIds = Store<UserCard>().GetReleasedImage(cardId);
    // Sorting comes before the resize so that the zeros end up last: released 7 and 3 of four
    // pictures give 3, 7, 0, 0.
    std::ranges::sort(imageIds);
    imageIds.resize(static_cast<std::size_t>(CardUtil::GetCardImageIdCount(cardId)));
    return imageIds;
}

std::vector<AlbumContents::Voice> AlbumContents::VoicesOf(int memberId)
{
    const std::vector<int> held = Store<UserVoice>().GetByMemberId(memberId);
    std::vector<Voice> voices;
    for (const DTOVoice* voice : Master<VoiceMasterAccessor>().GetVoicesByMemberId(memberId))
        voices.push_back({voice->id, std::ranges::count(held, voice->id) > 0});
    // False sorts before true, so the negated flag puts held voices first, by rising id within
    // each group.
    std::ranges::sort(voices, {}, [](const Voice& voice) { return std::pair(!voice.hasVoice, voice.voiceId); });
    return voices;
}
