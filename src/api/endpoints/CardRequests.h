/*
 * Describes the requests that change cards the player owns: levels, rank ups, limits, boards,
 * equipment, skills, images and selling. Their answer is the plain BaseYarboResponse, so what
 * changed arrives through the common part of the answer. Only the level up and the two rank ups
 * override OnYarboReceiveData, because they also have to note new skills.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/ConsumeItemModel.h"

// The changed cards come back in `user_card`, which any answer may carry.

struct UserCardLevelUpPostData : BaseYarboPostBody
{
    std::string userCardId;
    std::vector<ConsumeItemModel> consumeItems;
    FIELDS(BaseYarboPostBody, userCardId, consumeItems)
};

class UserCardLevelUpRequest
    : public BaseYarboStandardRequest<"api/card/level/up", UserCardLevelUpPostData, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

// Enough for the requests that name a card and nothing else; both rank ups and
// CardLvLimitOpenRequest share it.
struct UserCardPostData : BaseYarboPostBody
{
    std::string userCardId;
    FIELDS(BaseYarboPostBody, userCardId)
};

/// A rank up that uses up cards.
class CardUseEvoLevelUpRequest
    : public BaseYarboStandardRequest<"api/card/evolve/card", UserCardPostData, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

/// A rank up that uses up items.
class ItemUseEvoLevelUpRequest
    : public BaseYarboStandardRequest<"api/card/evolve/item", UserCardPostData, BaseYarboResponse>
{
    void OnYarboReceiveData() override;
};

/// Raises the highest level that the card can reach.
class CardLvLimitOpenRequest : public BaseYarboStandardRequest<"api/card/exceed", UserCardPostData, BaseYarboResponse>
{
};

// Goes to the same path as CardLvLimitOpenRequest but adds two numbers to the card id, so the
// endpoint takes either body.
struct UserCardEvolutionPostData : BaseYarboPostBody
{
    std::string userCardId;
    int cardExceedMemberNumber = 0;
    int cardExceedMemberLowNumber = 0;
    FIELDS(BaseYarboPostBody, userCardId, cardExceedMemberNumber, cardExceedMemberLowNumber)
};

class UserCardEvolutionRequest
    : public BaseYarboStandardRequest<"api/card/exceed", UserCardEvolutionPostData, BaseYarboResponse>
{
};

// Unlike the two bodies above for the exceed path, this one states a chosen exceed value.
struct UserCardExceedSelectPostData : BaseYarboPostBody
{
    std::string userCardId;
    int exceed = 0;
    FIELDS(BaseYarboPostBody, userCardId, exceed)
};

class UserCardExceedSelectRequest
    : public BaseYarboStandardRequest<"api/card/exceed/select", UserCardExceedSelectPostData, BaseYarboResponse>
{
};

// Here userCardId is a 64-bit number, while the other bodies in this header send it as text, so a
// caller holding the text must convert it first.
struct CardBoardUnlockPostData : BaseYarboPostBody
{
    std::int64_t userCardId = 0;
    // All the cells go in one text, not in a vector as other id lists here do.
    std::string cardBoardCellIds;
    FIELDS(BaseYarboPostBody, userCardId, cardBoardCellIds)
};

class CardBoardUnlockRequest
    : public BaseYarboStandardRequest<"api/card/board/unlock", CardBoardUnlockPostData, BaseYarboResponse>
{
};

struct UserCardDetailEquipAccePostData : BaseYarboPostBody
{
    std::string userCardId;
    std::vector<std::string> userAccessoryIds; // by slot, an empty text is an empty slot
    FIELDS(BaseYarboPostBody, userCardId, userAccessoryIds)
};

class UserCardDetailEquipAcceRequest
    : public BaseYarboStandardRequest<"api/card/accessory/set", UserCardDetailEquipAccePostData, BaseYarboResponse>
{
};

// Sends the whole list of skills in one post, not a single change.
struct UserCardActiveSkillsPostData : BaseYarboPostBody
{
    std::string userCardId;
    std::vector<int> activeSkillIds;
    FIELDS(BaseYarboPostBody, userCardId, activeSkillIds)
};

class UserCardActiveSkillsRequest
    : public BaseYarboStandardRequest<"api/card/skill/active/set", UserCardActiveSkillsPostData, BaseYarboResponse>
{
};

struct UserCardImagePostData : BaseYarboPostBody
{
    std::string userCardId;
    int imageId = 0;
    FIELDS(BaseYarboPostBody, userCardId, imageId)
};

class UserCardImageRequest
    : public BaseYarboStandardRequest<"api/card/image/set", UserCardImagePostData, BaseYarboResponse>
{
};

// Names cards by cardId and quantity, not by userCardId: selling three of card 12 is one entry
// {12, 3}. It derives from Record, as it is only a part of a body.
struct UserCardSellData : Record
{
    int cardId = 0;
    int quantity = 0;
    FIELDS(Record, cardId, quantity)
};

// Several kinds of card can be sold in one post, with one entry for each.
struct UserCardSellPostData : BaseYarboPostBody
{
    std::vector<UserCardSellData> consumeCards;
    FIELDS(BaseYarboPostBody, consumeCards)
};

class UserCardSellRequest : public BaseYarboStandardRequest<"api/card/sell", UserCardSellPostData, BaseYarboResponse>
{
};
