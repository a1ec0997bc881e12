/*
 * Files lent cards by card id, tracks which one each deck borrows, and works out a borrowed card's
 * accessories and skills. UpdateSupporter publishes the whole deck map after a change. The
 * accessory and skill helpers are static and read only the record passed in, whether or not a deck
 * borrows it.
 */
#include "api/userdata/UserSupporter.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/CardActiveskill.h"

void UserSupporter::CreateMapData(const Rows<SupportersModel>& list)
{
    for (const auto& supporter : list)
        AddDataMap(supporter->support_user_card.userCardId, supporter);
}

void UserSupporter::UpdateSupporter(int deckNo, Row<SupportersModel> model)
{
    supportersMap[deckNo] = std::move(model);
    supporterSubject.Publish(supportersMap);
}

Row<SupportersModel> UserSupporter::GetByDeckNo(int deckNo) const
{
    const auto supporter = supportersMap.find(deckNo);
    // A deck that was never entered and one that borrows none both give null.
    return supporter == supportersMap.end() ? nullptr : supporter->second;
}

void UserSupporter::InIt(const std::vector<int>& deckList)
{
    // Decks missing from the list are dropped, and the listed ones start out borrowing none.
    supportersMap.clear();
    for (const int deckNo : deckList)
        InitSupporter(deckNo);
}

std::string UserSupporter::GetUserCardAccessoryId(const SupportersModel& model, int index)
{
    return AccessoryUtil::InSlot(model.support_user_card.userAccessoryIds, index);
}

AccessoryUtil::AccessoryStatusData UserSupporter::GetCardAccessoryStatus(const SupportersModel& model)
{
    AccessoryUtil::AccessoryStatusData sum;
    for (const int slot : {0, 1})
    {
        const std::string id = GetUserCardAccessoryId(model, slot);
        const auto& lent = model.support_user_accessory;
        // The slot holds only an id; which accessory it is and its level come from the records
        // lent along with the card. An empty slot or an id without such a record adds nothing.
        const auto accessory = std::ranges::find(lent, id, &SupportUserAccessoryModel::userAccessoryId);
        if (!id.empty() && accessory != lent.end())
            sum = sum + AccessoryUtil::GetStatus(accessory->accessoryId, accessory->level);
    }
    return sum;
}

std::vector<CardUtil::CardActiveSkillData> UserSupporter::GetActiveSkill(const SupportersModel& model)
{
    const SupportUserCardModel& card = model.support_user_card;
    auto skills = CardUtil::ConvertCardActiveSkill(card.cardId);
    // If the card has skills 11 and 12 and the lender's record lists only 12, just 12 stays.
    std::erase_if(skills, [&card](const auto& one)
                  { return !one.skill || std::ranges::count(card.activeSkillIds, one.skill->id) == 0; });
    return skills;
}

std::vector<CardUtil::CardPassiveSkillData> UserSupporter::GetPassiveSkill(const SupportersModel& model)
{
    const SupportUserCardModel& card = model.support_user_card;
    return CardUtil::GetUnlockedPassiveSkill(card.cardId, card.level, card.evolve);
}

void UserSupporter::UpdateUserBattleSupportCounter(const UserBattleSupportCounterModel& model)
{
    if (model.userId.empty())
        return;
    userBattleSupportCounter = model;
    CheckResetTime();
}

void UserSupporter::CheckResetTime()
{
    UserBattleSupportCounterModel& counter = userBattleSupportCounter;
    // Only the dates count: a resetAt of 23:59 is already another day one minute later, while one
    // of 00:01 holds until midnight.
    if (DateUtil::StringToDateTime(counter.resetAt).Date() != GameClock::Now().Date())
        counter.supportUserIds.clear();
}
