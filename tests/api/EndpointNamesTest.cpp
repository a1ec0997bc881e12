// So many types take the compiler long enough without making them fast.
#pragma clang optimize off

#include "api/endpoints/AccessoryRequests.h"
#include "api/endpoints/AccountRequests.h"
#include "api/endpoints/AlbumRequests.h"
#include "api/endpoints/BattleRequests.h"
#include "api/endpoints/CampaignRequests.h"
#include "api/endpoints/CardRequests.h"
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/DeckRequests.h"
#include "api/endpoints/EventHistoryRequests.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "api/endpoints/EventKrsRequests.h"
#include "api/endpoints/EventMesBattleRequests.h"
#include "api/endpoints/EventMesRequests.h"
#include "api/endpoints/EventMesStoryRequests.h"
#include "api/endpoints/EventRankingRequests.h"
#include "api/endpoints/EventShopRequests.h"
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/EventSmrGachaRequests.h"
#include "api/endpoints/EventSmrRequests.h"
#include "api/endpoints/ExchangeRequests.h"
#include "api/endpoints/GachaRequests.h"
#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/ItemRequests.h"
#include "api/endpoints/LogRequests.h"
#include "api/endpoints/LoveRequests.h"
#include "api/endpoints/NewsRequests.h"
#include "api/endpoints/PresentRequests.h"
#include "api/endpoints/ProfileRequests.h"
#include "api/endpoints/PurchaseRequests.h"
#include "api/endpoints/ResourceRequests.h"
#include "api/endpoints/ShopItemRequests.h"
#include "api/endpoints/ShopProductRequests.h"
#include "api/endpoints/StaminaRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "api/endpoints/SupportRequests.h"
#include "api/endpoints/TipsRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "api/endpoints/UserAuthRequests.h"
#include "api/endpoints/UserInfoRequests.h"
#include "tests/MasterTables.h"
#include "tests/api/FakeServer.h"
#include "world/server/Subject.h"

#include <doctest/doctest.h>

#include <ranges>

namespace
{
// Joins with single spaces the names of the fields that type adds to base. It drops as many
// leading fields as base has, so the inherited ones must stand first: a base of 2 fields and a
// type with "a b eventId memberId" give "eventId memberId". A type that adds nothing gives the
// empty string. Order counts, types do not, as field.name is the sole thing read.
std::string NamesAfter(const RecordType& base, const RecordType& type)
{
    std::string names;
    for (const auto& field : type.fields | std::views::drop(base.fields.size()))
        names += (names.empty() ? "" : " ") + field.name;
    return names;
}

/// Sends itself without the caller's task, which would take the compiler a second for each type.
template<class Request>
struct Opened : Request
{
    using BaseRequest::ok;
    using BaseRequest::Send;
    using Request::Request;
};

// Given to HttpManager by the fixture before any request is sent. The adjacent literals join into
// one string without separators, so the line breaks are not part of the key.
constexpr const char* publicKey =
    "<RSAKeyValue><Modulus>"
    "qy7sckQgXeJNnRjBY3hSBFMTbwt9o6OweNytzrgJ2ItgttbNxPfTfcBzAl0XTj4lMF/EAtByA6qAEPiSo310Xc"
    "vN9QSl9+zTotatxOm4M/o/RqtYGDMPwIKRsJJDJcPEpK92LIy4023iI2q7cQ9si7s2v3USgLnGmcad3Z0DyewG"
    "6W7CnecrwjJsVmRMM1kaw03D8FDka9iOFrvqT7+ZwNmdzDxe/MEz97lRxoqz9xZA5TaxmIdBrxcAEO8A7I2I4D"
    "isOE/1oWKGhK9qP6g/wKrZRKLP/7Ydqk+AYzoAVcGPkcIHyAtD1eFA+hFMM96GVW4ot5gzMLEtkBToTA037Q=="
    "</Modulus><Exponent>AQAB</Exponent></RSAKeyValue>";

// Sets up the state that the requests share and runs the whole comparison for one request type at
// a time. Check sends the request to the fake server, builds the list of its names and leaves the
// assertions to Compare.
struct EmptyAnswers : FakeServer
{
    // MasterTables replaces all other tables, so whatever the requests look up must stand here.
    // "[]" is a table without rows. As a member it is in force before the constructor's body runs.
    MasterTables tables{{{"/constant", R"([{"id": 41, "name": "TUTORIAL_COMPLETE_FLAG", "value": "15"}])"},
                         {"/gacha", "[]"},
                         {"/shop/product", "[]"}}};

    EmptyAnswers()
    {
        // The server data outlives a single test, so it is reset lest an earlier one leave
        // something behind.
        ServerData::Reset();
        HttpManager::xmlPublicKey = publicKey;
    }

    /// The names as the server knows them, without those that all share. An answer may leave out any of its own.
    template<class Request>
    void Check(const char* path, const char* sent, const char* received, auto... made)
    {
        using Response = typename Request::Response;
        using Base = std::conditional_t<std::is_base_of_v<BaseYarboResponse, Response>, BaseYarboResponse, Record>;
        using Post = decltype(Request::requestBody);
        using PostBase = std::conditional_t<std::is_base_of_v<BaseYarboPostBody, Post>, BaseYarboPostBody, Record>;
        // made goes to the request's constructor; the tutorial step is the one entry below that
        // uses it.
        Opened<Request> request(made...);
        // Assigned, not appended, so that each request has exactly one answer waiting, and it has
        // to be there before Send.
        answers = {Answer("{}")};
        // The task is held until Check returns but not awaited: ok is read right after, so the
        // exchange must be complete when Send comes back.
        const Task<> task = request.Send();
        // With eventId sent and user_deck received this reads "eventId -> user_deck"; a type
        // without names of its own leaves its side empty. Where a type does not derive from the
        // shared base, Record takes that place, and whatever the type has beyond Record is listed.
        const std::string names = NamesAfter(RecordTypeOf<PostBase>(), RecordTypeOf<Post>()) + " -> " +
                                  NamesAfter(RecordTypeOf<Base>(), RecordTypeOf<Response>());
        // Compare takes plain strings, so the assertions are compiled once and not again for each
        // request type.
        Compare(path, names, fmt::format("{} -> {}", sent, received), request.ok);
    }

private:
    void Compare(const char* path, const std::string& names, const std::string& expected, bool ok) const
    {
        // Names the path in a failure's output, since all entries go through these same lines.
        CAPTURE(path);
        // CHECK goes on after a failure, so one run reports all the entries that are off. back()
        // is the attempt just made, as the attempts of earlier entries are not cleared here.
        CHECK(attempts.back().url == HttpManager::GetBaseUrl() + "/" + path);
        CHECK(names == expected);
        // The lookup takes the path without base url and slash; a false first means that the local
        // server does not know it.
        CHECK(server::Subject::FindEndpoint(path).first);
        CHECK(ok);
    }
};
} // namespace

// All entries run on one fixture object: path, names sent, names received, each list in the order
// of the record's fields. Renaming, moving or adding a field in a record fails here until its
// string follows. The path is compared with the url and also looked up in the local server, so a
// new entry needs both sides in place.
TEST_CASE_FIXTURE(EmptyAnswers, "Each request speaks the server's names, and the local server knows it")
{
    // An empty third string means that the response adds nothing to its base.
    Check<AccessoryLevelUpRequest>("api/accessory/level/up", "userAccessoryId consumeItems", "");
    // Names are compared letter by letter, and the two directions differ in style:
    // sellUserAccessoryIds goes out, delete_user_accessory_id comes back.
    Check<AccessorySellRequest>("api/accessory/sell", "sellUserAccessoryIds", "delete_user_accessory_id");
    Check<AlbumMovieCommonViewRequest>("api/album/movie/common/view", "movieCommonId skip", "");
    Check<AlbumMovieMemberViewRequest>("api/album/movie/member/view", "movieMemberId skip", "");
    // clearMissions keeps its own style among names with underscores, since the string follows the
    // field names as they are.
    Check<BattleBranchEndRequest>("api/battle/branch/end",
                                  "battleId memberId isBattleClear turn survivedNumber analyticsBattleParams",
                                  "user_love_route user_battle_love user_battle_status support_card clearMissions");
    Check<BattleBranchStartRequest>("api/battle/branch/start", "battleId memberId deckNo supportUserId supportCardId",
                                    "user_battle_love user_battle_status support_card");
    // Both lists equal those of the branch battle's end, so a mixed-up path between the two would
    // show in the url comparison and not in the names.
    Check<BattleLoveEndRequest>("api/battle/love/end",
                                "battleId memberId isBattleClear turn survivedNumber analyticsBattleParams",
                                "user_love_route user_battle_love user_battle_status support_card clearMissions");
    // A skipped battle sends skipNum and deckNo in place of a result, and no user_battle_status
    // comes back.
    Check<BattleLoveSkipRequest>("api/battle/love/skip", "battleId memberId skipNum deckNo analyticsBattleParams",
                                 "user_battle_love");
    Check<BattleLoveStartRequest>("api/battle/love/start", "battleId memberId deckNo supportUserId supportCardId",
                                  "user_battle_love user_battle_status support_card");
    // analyticsBattleParams stands on both sides. The arrow between the lists keeps them apart, so
    // a field that wandered from the body to the answer would be noticed.
    Check<BattleMaterialEndRequest>(
        "api/battle/material/end", "battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "user_battle_material user_battle_status user_battle_material_counter clearMissions analyticsBattleParams");
    Check<BattleMaterialSkipRequest>("api/battle/material/skip", "battleId skipNum deckNo analyticsBattleParams",
                                     "user_battle_material user_battle_material_counter");
    Check<BattleMaterialStartRequest>("api/battle/material/start", "battleId deckNo supportUserId supportCardId",
                                      "user_battle_material user_battle_status support_card");
    // The class says love, the path does not. Nothing is sent beyond the base, so the expected
    // text starts with the arrow: " -> user_battle_status user_love_route".
    Check<BattleLoveRetireRequest>("api/battle/retire", "", "user_battle_status user_love_route");
    Check<UserPurchaseAgeRegisterRequest>("api/birthday/register", "birthday", "user_birthday");
    Check<CampaignHonoExchangeExecuteRequest>("api/campaign/hono/exchange/execute", "campaignId memberId exchangeId",
                                              "campaign_hono_user_exchange_counters");
    Check<CampaignHonoExchangeInfoRequest>("api/campaign/hono/exchange/info", "campaignId",
                                           "campaign_hono_user_exchange_counters");
    // This request and the info request below share two received names; info appends deliveryUrl,
    // which must stay last.
    Check<CampaignLotyWinnerCheckRequest>("api/campaign/loty/winner/check", "campaignId memberId",
                                          "campaign_loty_user_status misc_winner");
    Check<CampaignLotyWinnerInfoRequest>("api/campaign/loty/winner/info", "campaignId",
                                         "campaign_loty_user_status misc_winner deliveryUrl");
    Check<UserCardDetailEquipAcceRequest>("api/card/accessory/set", "userCardId userAccessoryIds", "");
    Check<CardBoardUnlockRequest>("api/card/board/unlock", "userCardId cardBoardCellIds", "");
    // Card and item evolution send the same single name, so a copied path would be caught by the
    // url alone.
    Check<CardUseEvoLevelUpRequest>("api/card/evolve/card", "userCardId", "");
    Check<ItemUseEvoLevelUpRequest>("api/card/evolve/item", "userCardId", "");
    // This request and the next post to the same path with different bodies: userCardId alone
    // here, two more numbers there. Both entries find the same endpoint.
    Check<CardLvLimitOpenRequest>("api/card/exceed", "userCardId", "");
    Check<UserCardEvolutionRequest>("api/card/exceed", "userCardId cardExceedMemberNumber cardExceedMemberLowNumber",
                                    "");
    Check<UserCardExceedSelectRequest>("api/card/exceed/select", "userCardId exceed", "");
    Check<UserCardImageRequest>("api/card/image/set", "userCardId imageId", "");
    Check<UserCardLevelUpRequest>("api/card/level/up", "userCardId consumeItems", "");
    Check<UserCardSellRequest>("api/card/sell", "consumeCards", "");
    Check<UserCardActiveSkillsRequest>("api/card/skill/active/set", "userCardId activeSkillIds", "");
    // These eight received names recur in the same order in the next two entries and in
    // api/sns/follow/line near the end, so a renamed one has to be changed in four strings.
    Check<ChallengeCompleteRequest>(
        "api/challenge/complete", "challengeType termId",
        "user_challenge_achieve_beginner user_challenge_achieve_common user_challenge_achieve_daily "
        "user_challenge_achieve_limited user_challenge_complete challenge_receivable receivedType receivedNum");
    Check<ChallengeInfoRequest>(
        "api/challenge/info", "eventId",
        "user_challenge_achieve_beginner user_challenge_achieve_common user_challenge_achieve_daily "
        "user_challenge_achieve_limited user_challenge_complete challenge_receivable receivedType receivedNum");
    Check<ChallengeReceiveRequest>(
        "api/challenge/receive", "challengeType challengeDetailIds",
        "user_challenge_achieve_beginner user_challenge_achieve_common user_challenge_achieve_daily "
        "user_challenge_achieve_limited user_challenge_complete challenge_receivable receivedType receivedNum");
    Check<DeckUpdateRequest>("api/deck/update", "deckNo name userCardIds", "user_deck");
    Check<EmblemUpdateRequest>("api/emblem/update", "emblemIds", "");
    Check<EventHistoryInfoRequest>("api/event/history/info", "eventId",
                                   "event_user_collection_photo event_user_story event_mes_user_story_choice_history");
    // This answer has event_krs_user_point_total but no event_krs_user_point_member, while the
    // skip below lists both; the two strings are not interchangeable.
    Check<EventKrsBattleDateEndRequest>(
        "api/event/krs/battle/date/end",
        "eventId memberId battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "event_krs_user_status event_krs_user_member event_krs_user_point_total event_krs_user_battle_date "
        "user_battle_status event_battle_result occurSpecialdate event_ranking_myself");
    Check<EventKrsBattleDateSkipRequest>(
        "api/event/krs/battle/date/skip", "eventId memberId battleId deckNo consumeItem analyticsBattleParams",
        "event_krs_user_status event_krs_user_member event_krs_user_point_member event_krs_user_point_total "
        "event_krs_user_battle_date event_battle_result occurSpecialdate event_ranking_myself");
    // deckNo comes before battleId here and after it in the quest and specialdate starts; the
    // comparison is by order, so the string follows the record.
    Check<EventKrsBattleDateStartRequest>(
        "api/event/krs/battle/date/start", "eventId memberId deckNo battleId supportUserId supportCardId",
        "event_krs_user_status event_krs_user_member event_krs_user_battle_date user_battle_status");
    // A long list is split into adjacent literals, and every piece but the last must end in a
    // space, or two names would run together and the comparison fail.
    Check<EventKrsBattleQuestEndRequest>(
        "api/event/krs/battle/quest/end",
        "eventId memberId battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "event_krs_user_status event_krs_user_member event_krs_user_point_member event_krs_user_point_total "
        "event_krs_user_battle_date user_battle_status event_battle_result event_krs_user_battle_quest "
        "event_krs_user_emotion event_krs_user_relationship event_ranking_myself");
    // memberId leads here, unlike in the other krs requests, which begin with eventId.
    Check<EventKrsBattleQuestSkipRequest>("api/event/krs/battle/quest/skip",
                                          "memberId eventId battleId deckNo consumeItem analyticsBattleParams",
                                          "event_krs_user_status event_krs_user_member event_krs_user_point_member "
                                          "event_krs_user_point_total event_battle_result event_krs_user_battle_quest "
                                          "event_krs_user_emotion event_krs_user_relationship event_ranking_myself");
    Check<EventKrsBattleQuestStartRequest>("api/event/krs/battle/quest/start",
                                           "eventId memberId battleId deckNo supportUserId supportCardId",
                                           "event_krs_user_battle_quest user_battle_status");
    Check<EventKrsBattleSpecialdateEndRequest>(
        "api/event/krs/battle/specialdate/end",
        "eventId memberId battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "event_krs_user_status event_krs_user_member event_krs_user_point_member event_krs_user_point_total "
        "user_battle_status event_krs_user_battle_specialdate event_battle_result occurSpecialdate "
        "event_ranking_myself");
    Check<EventKrsBattleSpecialdateRetireRequest>("api/event/krs/battle/specialdate/retire", "eventId memberId",
                                                  "event_krs_user_member user_battle_status");
    // Event requests send consumeItem in the singular; accessory and card level-ups send
    // consumeItems.
    Check<EventKrsBattleSpecialdateSkipRequest>(
        "api/event/krs/battle/specialdate/skip", "eventId memberId battleId deckNo consumeItem analyticsBattleParams",
        "event_krs_user_status event_krs_user_member event_krs_user_point_member event_krs_user_point_total "
        "event_battle_result event_krs_user_battle_specialdate occurSpecialdate event_ranking_myself");
    // Of the three krs battle starts this one alone receives support_card.
    Check<EventKrsBattleSpecialdateStartRequest>("api/event/krs/battle/specialdate/start",
                                                 "eventId memberId battleId deckNo supportUserId supportCardId",
                                                 "event_krs_user_status event_krs_user_member user_battle_status "
                                                 "event_krs_user_battle_specialdate support_card");
    Check<EventKrsCollectionphotoDrawRequest>("api/event/krs/collectionphoto/draw", "eventId consumeItem",
                                              "event_user_collection_photo reward_collection_id");
    Check<EventKrsDuoChanceHistoryRequest>("api/event/krs/duo/chance/history", "eventId memberId",
                                           "event_krs_user_duo_chance");
    // Progress adds choiceEffectId to the names that start sends, and event_krs_user_relationship
    // to those it receives.
    Check<EventKrsDuoChanceProgressRequest>("api/event/krs/duo/chance/progress",
                                            "eventId memberId scheduleId choiceEffectId",
                                            "event_krs_user_duo_chance event_krs_user_relationship");
    Check<EventKrsDuoChanceStartRequest>("api/event/krs/duo/chance/start", "eventId memberId scheduleId",
                                         "event_krs_user_duo_chance");
    Check<EventKrsMemberChoiceRequest>("api/event/krs/member/choice", "eventId memberId",
                                       "event_krs_user_status prologueStoryId event_ranking_myself");
    // destinychoice is one word in the path, and the story id received is
    // secondHalfPrologueStoryId, where the member choice above receives prologueStoryId.
    Check<EventKrsMemberDestinyChoiceRequest>("api/event/krs/member/destinychoice", "eventId memberId",
                                              "event_krs_user_status secondHalfPrologueStoryId event_ranking_myself");
    Check<EventKrsPromotionAnswerRequest>("api/event/krs/promotion/answer", "eventId answer",
                                          "event_krs_user_promotion_status");
    Check<EventKrsPromotionInfoRequest>("api/event/krs/promotion/info", "eventId", "event_krs_user_promotion_status");
    Check<EventKrsRankingMySelfRequest>("api/event/krs/ranking/myself", "eventId rankingType",
                                        "event_ranking_user event_ranking_myself");
    Check<EventKrsRankingRangeRequest>("api/event/krs/ranking/range", "eventId rankingId memberId rankingType",
                                       "event_ranking_user event_ranking_myself");
    // epilougeStoryId is matched exactly as spelled, here and in the mes and smr user checks;
    // another spelling in either the record or the string fails.
    Check<EventKrsResultConfirmRequest>("api/event/krs/result/confirm", "eventId",
                                        "event_krs_user_status epilougeStoryId");
    Check<EventKrsStoryReadRequest>("api/event/krs/story/read", "eventId storyId skip skipPosition playTime", "");
    // isReadEpilogue is sent with its own spelling, and no story id comes back, unlike in the user
    // checks of the other two events.
    Check<EventKrsUserCheckRequest>("api/event/krs/user/check", "eventId isReadEpilogue",
                                    "event_krs_user_status event_krs_user_member event_ranking_myself");
    // Fifteen names, with the points ahead of status and member; the krs battle answers above that
    // carry points put status and member first.
    Check<EventKrsUserInfoRequest>(
        "api/event/krs/user/info", "eventId",
        "event_krs_user_point_member event_krs_user_point_total event_krs_user_status event_krs_user_member "
        "event_krs_user_battle_quest event_krs_user_battle_date event_krs_user_battle_specialdate "
        "event_krs_user_emotion event_krs_user_relationship event_krs_user_duo_chance event_user_collection_photo "
        "event_ranking_myself event_krs_border_ranking event_misc_winner deliveryUrl");
    // The mes battles send no memberId, in contrast to the krs ones above.
    Check<EventMesBattleEndRequest>(
        "api/event/mes/battle/end", "eventId battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "event_mes_user_battle event_mes_user_challenge event_mes_user_point user_battle_status event_battle_result");
    Check<EventMesBattleSkipRequest>(
        "api/event/mes/battle/skip", "eventId battleId deckNo consumeItem analyticsBattleParams",
        "event_mes_user_battle event_mes_user_challenge event_mes_user_point event_battle_result");
    // The achievements come as common, daily, beginner here, but as beginner, common, daily in the
    // challenge answers. The smr gacha draw has the order of this entry.
    Check<EventMesBattleStartRequest>("api/event/mes/battle/start",
                                      "eventId battleId deckNo supportUserId supportCardId",
                                      "support_card user_battle_status user_challenge_achieve_common "
                                      "user_challenge_achieve_daily user_challenge_achieve_beginner");
    Check<EventMesChallengeReceiveRequest>("api/event/mes/challenge/receive", "eventId termId challengeIds",
                                           "event_mes_user_challenge");
    Check<EventMesLaneChoiceRequest>("api/event/mes/lane/choice", "eventId laneId",
                                     "event_mes_user_story_process event_mes_user_status");
    Check<EventMesRankingMySelfRequest>("api/event/mes/ranking/myself", "eventId rankingType",
                                        "event_ranking_user event_ranking_myself");
    // Both lists equal those of the krs range ranking, so mes in the path is what tells the two
    // strings apart.
    Check<EventMesRankingRangeRequest>("api/event/mes/ranking/range", "eventId rankingId memberId rankingType",
                                       "event_ranking_user event_ranking_myself");
    // heartPoint and hiddenPoint are part of what is sent, so the points come from the client.
    Check<EventMesStoryChoiceRequest>(
        "api/event/mes/story/choice", "eventId storyId choiceId heartPoint hiddenPoint",
        "event_mes_user_story_process event_mes_user_story_choice_history event_user_story");
    // isCollection stands between storyId and skip and is absent from the krs and smr story reads.
    Check<EventMesStoryReadRequest>("api/event/mes/story/read",
                                    "eventId storyId isCollection skip skipPosition playTime",
                                    "event_user_story event_mes_user_story_process event_mes_user_status");
    Check<EventMesStoryReleaseRequest>("api/event/mes/story/release", "eventId storyId",
                                       "event_mes_user_story_process event_user_story");
    Check<EventMesUserCheckRequest>(
        "api/event/mes/user/check", "eventId",
        "event_mes_user_status event_user_story prologueStoryId epilougeStoryId event_ranking_myself");
    Check<EventMesUserInfoRequest>(
        "api/event/mes/user/info", "eventId",
        "event_mes_user_battle event_mes_user_story_process event_mes_user_story_choice_history "
        "event_mes_user_challenge event_mes_user_point event_mes_user_status event_ranking_myself");
    // The amount is called number here and in api/shop/item/buy, whereas exchanges and stamina
    // recoveries send quantity.
    Check<EventShopItemBuyRequest>("api/event/shop/item/buy", "eventId shopItemId number",
                                   "event_user_shop_item_counter");
    Check<EventShopItemInfoRequest>("api/event/shop/item/info", "eventId", "event_user_shop_item_counter");
    Check<EventSmrBattleEndRequest>("api/event/smr/battle/end",
                                    "eventId battleId isBattleClear turn survivedNumber analyticsBattleParams",
                                    "event_smr_user_battle_lane event_smr_user_point event_user_story "
                                    "user_battle_status event_battle_result event_smr_user_status occurBattleFlash");
    // The skip receives what the end receives, without user_battle_status.
    Check<EventSmrBattleSkipRequest>("api/event/smr/battle/skip",
                                     "eventId battleId deckNo consumeItem analyticsBattleParams",
                                     "event_smr_user_battle_lane event_smr_user_point event_user_story "
                                     "event_battle_result event_smr_user_status occurBattleFlash");
    Check<EventSmrBattleStartRequest>("api/event/smr/battle/start",
                                      "eventId battleId deckNo supportUserId supportCardId",
                                      "event_smr_user_battle_lane user_battle_status");
    // battle_flash is one path segment with an underscore. Its end, skip and start send memberId,
    // which the plain smr battles do not.
    Check<EventSmrBattleFlashEndRequest>(
        "api/event/smr/battle_flash/end",
        "eventId memberId battleId isBattleClear turn survivedNumber analyticsBattleParams",
        "event_smr_user_battle_flash event_smr_user_battle_flash_reward_count event_smr_user_point user_battle_status "
        "event_battle_result");
    // A flash battle is retired with the eventId alone; the krs specialdate battle sends the
    // memberId as well.
    Check<EventSmrBattleFlashRetireRequest>("api/event/smr/battle_flash/retire", "eventId",
                                            "event_smr_user_status user_battle_status");
    Check<EventSmrBattleFlashSkipRequest>("api/event/smr/battle_flash/skip",
                                          "eventId memberId battleId deckNo consumeItem analyticsBattleParams",
                                          "event_smr_user_battle_flash event_smr_user_battle_flash_reward_count "
                                          "event_smr_user_point event_battle_result");
    Check<EventSmrBattleFlashStartRequest>("api/event/smr/battle_flash/start",
                                           "eventId memberId battleId deckNo supportUserId supportCardId",
                                           "event_smr_user_battle_flash user_battle_status support_card");
    Check<EventSmrGachaDrawRequest>("api/event/smr/gacha/draw", "eventId settingId drawCountId",
                                    "event_smr_user_gacha_count user_challenge_achieve_common "
                                    "user_challenge_achieve_daily user_challenge_achieve_beginner");
    Check<EventSmrGachaInfoRequest>("api/event/smr/gacha/info", "eventId",
                                    "event_smr_user_gacha event_smr_user_gacha_count");
    Check<EventSmrGachaResetRequest>("api/event/smr/gacha/reset", "eventId currentSettingId",
                                     "event_smr_user_gacha event_smr_user_gacha_count");
    // The class says rankup, the path ends in execute; the info request below has no Smr in its
    // class name, though its path has smr.
    Check<EventSmrUserMemoryRankupRequest>(
        "api/event/smr/memoryrank/execute", "eventId consumeItem",
        "event_smr_user_memoryrank event_smr_user_status event_user_collection_photo reward_collection_id");
    Check<EventMemoryRankRequest>("api/event/smr/memoryrank/info", "eventId", "event_smr_user_memoryrank");
    // Both smr ranking requests do without rankingType, and the range does without memberId too,
    // so the krs and mes strings do not fit.
    Check<EventSmrRankingMySelfRequest>("api/event/smr/ranking/myself", "eventId",
                                        "event_ranking_user event_ranking_myself");
    Check<EventSmrRankingRangeRequest>("api/event/smr/ranking/range", "eventId rankingId",
                                       "event_ranking_user event_ranking_myself");
    Check<StoryEventSmrReadRequest>("api/event/smr/story/read", "eventId storyId skip skipPosition playTime",
                                    "event_user_story");
    Check<EventSmrUserCheckRequest>(
        "api/event/smr/user/check", "eventId",
        "event_smr_user_status event_user_story prologueStoryId epilougeStoryId event_ranking_myself");
    Check<EventSmrUserInfoRequest>(
        "api/event/smr/user/info", "eventId",
        "event_smr_user_battle_lane event_smr_user_memoryrank event_smr_user_point event_smr_user_status "
        "event_ranking_myself event_smr_user_battle_flash event_smr_user_battle_flash_reward_count");
    Check<ShopExchangeItemBuyRequest>("api/exchange/execute", "exchangeId exchangeItemId quantity",
                                      "user_exchange_counter");
    Check<ShopExchangeItemInfoRequest>("api/exchange/info", "", "user_exchange_counter convert_medal");
    // This draw sends three names more than the retry draw: groupId, timesForLog and
    // gachaOddsRewardId.
    Check<GachaDrawRequest>("api/gacha/draw",
                            "gachaId gachaDetailId consumeRewardTypeId groupId timesForLog gachaOddsRewardId",
                            "user_gacha_count");
    Check<GachaInfoRequest>("api/gacha/info", "", "user_gacha_count gacha");
    Check<GachaRetryCommitRequest>("api/gacha/retry/commit", "transactionId", "user_gacha_count");
    // The retry draw receives a transactionId, the same name that the commit above sends.
    Check<GachaRetryDrawRequest>("api/gacha/retry/draw", "gachaId gachaDetailId consumeRewardTypeId",
                                 "transactionId user_gacha_count");
    Check<UserHistoryCurrencyRequest>("api/history/currency", "sinceRegistrationUnixTime", "user_history_currency");
    Check<HomeBadgeRequest>("api/home/badge", "", "presentCount challenge_receivable");
    Check<HomeGetRequest>(
        "api/home/get", "",
        "user_login_bonus challenge_receivable mypage_notification user_love_route user_story_member");
    // information is the name in both this answer and the list's; whether it holds one entry or
    // many is not compared.
    Check<NewsInformationDetailRequest>("api/information/detail", "hashedId", "information");
    Check<NewsInformationListRequest>("api/information/list", "", "information");
    Check<UserItemSellRequest>("api/item/sell", "rewardTypeId masterId quantity", "");
    Check<LinkSocialConnectRequest>("api/link/connect", "socialId", "user_link user_challenge_achieve_beginner");
    Check<LinkSocialGetRequest>("api/link/get", "socialId", "link_transfer_before link_transfer_after");
    Check<LinkSocialListRequest>("api/link/list", "", "user_link");
    Check<LinkSocialTransferRequest>("api/link/transfer", "socialId", "user authorizationKey");
    Check<LogBehaviorRequest>("api/log/behavior", "type", "");
    Check<LogBgmDownloadRequest>("api/log/bgm/download", "downloadTime bgmId bgmNum type", "");
    Check<LoveKeyTalkReadRequest>("api/love/keytalk/read", "memberId keytalkId", "user_love_route user_story_member");
    Check<LoveRouteReleaseRequest>("api/love/route/release", "loveRouteId memberId",
                                   "user_love_route user_story_member");
    // hintIds is what this request sends beyond the reset below; both receive user_love_route
    // without the user_story_member of the route release.
    Check<LoveTurningpointJudgeRequest>("api/love/turningpoint/judge", "loveRouteId memberId hintIds",
                                        "user_love_route");
    Check<LoveTurningpointResetRequest>("api/love/turningpoint/reset", "loveRouteId memberId", "user_love_route");
    Check<UserPresentHistoryRequest>("api/present/history", "", "user_present");
    Check<UserPresentListRequest>("api/present/list", "sort", "user_present");
    Check<UserPresentReceiveRequest>("api/present/receive", "ids", "extra");
    Check<ProfileEditBirthdayRequest>("api/profile/edit/birthday", "birthday", "");
    // Two request types share this path: this one sends profileCardImageIds, the next
    // profileCards. Both rely on the one endpoint.
    Check<ProfileEditCardRequest>("api/profile/edit/card", "profileCardImageIds", "");
    Check<UserProfileEditCardRequest>("api/profile/edit/card", "profileCards", "");
    Check<UserMemberSelectRequest>("api/profile/edit/displaymember", "displayMemberIds", "");
    Check<ProfileEditMemberRequest>("api/profile/edit/favoritemember", "favoriteMemberId", "");
    // The two introduction requests agree in path and names and differ in type alone, so each
    // needs its own entry to be covered.
    Check<ProfileEditIntroductionRequest>("api/profile/edit/introduction", "introduction", "");
    Check<UserProfileEditIntroductionRequest>("api/profile/edit/introduction", "introduction", "");
    Check<ProfileEditNameRequest>("api/profile/edit/name", "nickName firstName lastName", "");
    // name leads the list here and is missing from the entry above for the same path.
    Check<UserProfileEditNameRequest>("api/profile/edit/name", "name nickName firstName lastName", "");
    Check<ProfileInfoRequest>("api/profile/info", "", "user_boyfriend");
    Check<ProfileEditSupportCardRequest>("api/profile/support/card/set", "userCardId", "");
    Check<ResourceVersionRequest>("api/resource/get", "", "client_version");
    // gender is sent when a session is created and not at api/user/register, the last entry.
    Check<UserAuthSessionRequest>("api/session/create", "firstName lastName nickName gender", "");
    Check<ShopItemBuyRequest>("api/shop/item/buy", "shopItemId number", "user_shop_item_counter");
    Check<ShopItemInfoRequest>("api/shop/item/info", "", "user_shop_item_counter user_exchange_counter");
    // Nine names that the check and four purchase requests send alike. A body that gains a field
    // needs a string of its own unless the others gain it too.
    const char* purchase = "store transactionId payload productId itemName price priceString currencyCode description";
    Check<BasePurchaseCheckRequest>("api/shop/product/check", purchase, "");
    // Unlike its neighbours the error request has its own body, and before and after come back.
    Check<BasePurchaseErrorRequest>("api/shop/product/error",
                                    "productId resultCode storeErrorCode storeErrorDescription", "before after");
    Check<BasePurchaseFinishRequest>("api/shop/product/purchase", purchase, "user_shop_product_counter");
    // The store stands in the path, not in the names: apple, google and stub send and receive what
    // the plain purchase does.
    Check<ApplePurchaseFinishRequest>("api/shop/product/purchase/apple", purchase, "user_shop_product_counter");
    Check<GooglePurchaseFinishRequest>("api/shop/product/purchase/google", purchase, "user_shop_product_counter");
    Check<BasePurchaseDebugRequest>("api/shop/product/purchase/stub", purchase, "user_shop_product_counter");
    Check<UserShopProductInfoRequest>("api/shop/product/info", "", "user_shop_product_counter birthdayMasterId");
    Check<ShopStaminaBuyRequest>("api/shop/stamina/buy", "shopStaminaId", "");
    Check<SnsLineFollowRequest>(
        "api/sns/follow/line", "",
        "user_challenge_achieve_beginner user_challenge_achieve_common user_challenge_achieve_daily "
        "user_challenge_achieve_limited user_challenge_complete challenge_receivable receivedType receivedNum");
    Check<RecoveryUseCurrencyRequest>("api/stamina/recovery/currency", "shopStaminaId quantity", "");
    Check<RecoveryUseItemRequest>("api/stamina/recovery/item", "recoveryId quantity", "");
    // onCollection is the name here; the mes story read sends isCollection, at another place in
    // its list.
    Check<StoryReadKareshiRequest>("api/story/read/kareshi", "memberId storyId skip skipPosition playTime onCollection",
                                   "user_story_kareshi");
    // Same body as above, but the answer adds user_love_route and releaseBattleId, and
    // user_story_member replaces user_story_kareshi.
    Check<StoryMemberReadRequest>("api/story/read/member", "memberId storyId skip skipPosition playTime onCollection",
                                  "user_story_member user_love_route releaseBattleId");
    Check<StoryReleaseKareshiRequest>("api/story/release/kareshi", "memberId storyId", "user_story_kareshi");
    Check<UserSupportRequest>("api/support/user/list", "", "supporters");
    Check<UserTipsRequest>("api/tips/add", "tipsIds", "user_tips");
    // The 12 at the end goes through made to the constructor and has to agree with step/12 in the
    // path. The body holds names of a story read, a battle and a gacha draw together, and
    // transactionId is both sent and received.
    Check<TutorialStepRequest>(
        "api/tutorial/step/12",
        "favoriteMemberId skip skipPosition playTime supportUserId supportCardId isBattleClear turn survivedNumber "
        "analyticsBattleParams gachaId gachaDetailId consumeRewardTypeId groupId transactionId",
        "user_story_member user_love_route user_battle_love user_battle_status clearMissions releaseBattleId "
        "user_gacha_count transactionId",
        12);
    // Both lists are empty, so the expected text is " -> ": a field added on either side would
    // fail here.
    Check<UserDataDeleteRequest>("api/user/delete", "", "");
    Check<UserInfoRequest>("api/user/info", "",
                           "user_deck user_birthday user_quest_status user_love_route user_story_member "
                           "user_battle_love user_battle_status user_battle_material user_battle_material_counter "
                           "user_gacha_retry user_story_kareshi user_tips user_boyfriend");
    // user comes back here as it does from api/link/transfer, but without authorizationKey.
    Check<UserAuthRegisterRequest>("api/user/register", "firstName lastName nickName", "user");
}
