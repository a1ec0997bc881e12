/*
 * Keeps the player's cards under two keys, their own id and the master card id, and answers
 * questions about them by joining them with the master tables and the accessory store. Update runs
 * through UpdateMap and then tells the badge and the subscribers; UpdateMap alone stays silent.
 * Most questions start from GetCardByCardId and give an empty result for a card that is not owned.
 */
#include "api/userdata/UserCard.h"

#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/userdata/UserAccessory.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"

void UserCard::Update(const Rows<UserCardModel>& list, bool clear)
{
    if (list.empty())
        return;
    UpdateMap(list, clear);
    // The badge is left alone while no card has been noted as read.
    if (LocalSaveCardListBadge& badge = LocalSaveCardListBadge::Instance(); !badge.readCardIds.empty())
        badge.SetCard(list);
    ServerObverver::UserCard::UpdateSubject.Publish(list);
}

void UserCard::UpdateMap(const Rows<UserCardModel>& list, bool clear)
{
    // Must come before the base's Update, which changes what All gives. Each update overwrites it,
    // so after two in a row it holds the state between them.
    _prevCardList = All();
    BaseLocalData::Update(list, clear);
}

void UserCard::CreateMapData(const Rows<UserCardModel>& list)
{
    for (const auto& card : list)
    {
        AddDataMap(card->userCardId, card);
        AddMasterIdMap(card->cardId, card);
    }
}

Row<UserCardModel> UserCard::GetPrevCardByCardId(int cardId) const
{
    // The former cards are a plain list without a map, hence the search.
    const auto found = std::ranges::find(_prevCardList, cardId, [](const auto& card) { return card->cardId; });
    return found == _prevCardList.end() ? nullptr : *found;
}

Rows<UserCardModel> UserCard::FindAllByMemberId(int memberId) const
{
    Rows<UserCardModel> cards;
    for (const auto& card : All())
    {
        const DTOCard* master = Master<CardMasterAccessor>().Find(card->cardId);
        // Cards missing from the master table belong to no member and are left out.
        if (master && master->memberId == memberId)
            cards.push_back(card);
    }
    return cards;
}

std::string UserCard::GetUserCardAccessoryId(int cardId, int index) const
{
    const auto card = GetCardByCardId(cardId);
    return card ? AccessoryUtil::InSlot(card->userAccessoryIds, index) : std::string();
}

AccessoryUtil::AccessoryStatusData UserCard::GetAccessoryStatus(const std::string& userAccessoryId) const
{
    // GetStatus receives a null pointer when no owned accessory has this id.
    return AccessoryUtil::GetStatus(Store<UserAccessory>().GetByUserAccessoryId(userAccessoryId).get());
}

AccessoryUtil::AccessoryStatusData UserCard::GetCardAccessoryStatus(int cardId) const
{
    // Adds up slots 0 and 1, the only ones that count here.
    return GetAccessoryStatus(GetUserCardAccessoryId(cardId, 0)) +
           GetAccessoryStatus(GetUserCardAccessoryId(cardId, 1));
}

std::vector<CardUtil::CardActiveSkillData> UserCard::GetActiveSkill(int cardId) const
{
    const auto card = GetCardByCardId(cardId);
    if (!card)
        return {};
    const auto all = CardUtil::ConvertCardActiveSkill(cardId);
    std::vector<CardUtil::CardActiveSkillData> chosen;
    for (const int id : card->activeSkillIds)
    {
        const auto skill =
            std::ranges::find_if(all, [id](const auto& one) { return one.skill && one.skill->id == id; });
        // An unknown id still takes its place, so the result has as many entries as the card has
        // chosen ids, and positions match.
        chosen.push_back(skill == all.end() ? CardUtil::CardActiveSkillData() : *skill);
    }
    return chosen;
}

std::vector<CardUtil::CardPassiveSkillData> UserCard::GetPassiveSkill(int cardId) const
{
    const auto card = GetCardByCardId(cardId);
    return card ? CardUtil::GetUnlockedPassiveSkill(cardId, card->level, card->evolve)
                : std::vector<CardUtil::CardPassiveSkillData>();
}

std::vector<int> UserCard::GetReleasedImage(int cardId) const
{
    const auto card = GetCardByCardId(cardId);
    if (!card)
        return {};
    const DTOCard& master = Master<CardMasterAccessor>().Require(cardId);
    std::vector<int> images;
    const auto add = [&images](std::string_view text, int reached)
    {
        // Each release pairs a threshold with an image. With 101 from level 1 and 102 from level
        // 50, a card of level 30 gets only 101.
        for (const auto& [from, id] : CardUtil::Releases(text))
            if (from <= reached)
                images.push_back(id);
    };
    // Images released by level come first, then those by rank.
    add(master.imageLevelId, card->level);
    add(master.imageEvolveId, card->evolve);
    return images;
}
