#pragma once

#include "api/userdata/BaseLocalData.h"

struct DTOCard;
struct DTOMember;
struct UserCardModel;

struct UserDeckModel : Record
{
    std::string userId;
    int deckNo = 0;
    std::string name;
    std::vector<std::string> userCardIds; // in the deck's order
    std::string createdAt;
    FIELDS(Record, userId, deckNo, name, userCardIds, createdAt)
};

class UserDeck : public BaseLocalData<UserDeckModel>
{
public:
    /// Tells of every update, also of an empty one.
    void Update(const Rows<UserDeckModel>& list, bool clear) override;

    /// A deck that was never saved is new and empty, with a default name.
    Row<UserDeckModel> GetByDeckNo(int deckNo) const;
    std::vector<std::string> GetCardIds(int deckNo) const { return GetByDeckNo(deckNo)->userCardIds; }

    /// All three are null when the card is not owned.
    struct CardData
    {
        Row<UserCardModel> userCard;
        const DTOCard* card = nullptr;
        const DTOMember* member = nullptr;
    };
    std::vector<CardData> GetCardDataList(int deckNo) const;

protected:
    void CreateMapData(const Rows<UserDeckModel>& list) override;
};

namespace ServerObverver
{
struct UserDeckQuest
{
    inline static Event<const Rows<UserDeckModel>&> UpdateSubject;
};
} // namespace ServerObverver
