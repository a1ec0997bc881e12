#include "api/endpoints/AccessoryRequests.h"
#include "api/endpoints/CardRequests.h"
#include "api/userdata/CardUtil.h"
#include "core/util/YarboEnum.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryRarity.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardEvolve.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/Item.h"
#include "world/server/Handler.h"
#include "world/server/shared/Growth.h"
#include "world/server/shared/Holdings.h"

namespace server::raise
{

namespace
{

const DTOCard& CardRow(const UserCardModel& card)
{
    return Master<CardMasterAccessor>().Require(card.cardId);
}

/// Takes the items, and gives the experience that is in them. They may pass the need by less than the largest of them.
std::int64_t Consume(Call& call, const std::vector<ConsumeItemModel>& items, std::string_view type, int attribute,
                     int need)
{
    Require(!items.empty(), "アイテムが選ばれていません");
    std::int64_t experience = 0;
    int largest = 0;
    for (const ConsumeItemModel& used : items)
    {
        const DTOItem& item = Known<ItemMasterAccessor>(used.itemId);
        Require(item.type == type && (item.attribute == 0 || item.attribute == attribute), "このアイテムは使えません");
        Take(call, Item(item.id, Count(used.quantity, item.upperLimit)));
        experience += std::int64_t{item.effect} * used.quantity;
        largest = std::max(largest, item.effect);
    }
    Require(experience - largest < need, "アイテムが多すぎます");
    return experience;
}

void LevelUpCard(Call& call, const UserCardLevelUpPostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    Require(card.level < MaxLevel(card), "これ以上レベルを上げられません");
    const auto experience =
        Consume(call, post.consumeItems, "CardLevelUp", CardRow(card).attribute, CardUtil::GetMaxNeedExp(card));
    if (const int levels = AddExperience(card, experience))
        Report(call, {Did::CardLevelUp, levels, card.cardId, CardRow(card).memberId});
}

/// Stamps of the card's member, each of which stands for one of the step's pen points. The rarest cards take stamps of
/// their own.
RewardModel Stamps(const DTOCard& card, const UserCardEvolutionPostData& post)
{
    auto& items = Master<ItemMasterAccessor>();
    const bool isRarest = CardRarity(card.rarity) == CardRarity::SSR;
    Require((isRarest ? post.cardExceedMemberLowNumber : post.cardExceedMemberNumber) == 0, "このアイテムは使えません");
    return isRarest ? Item(items.GetCardExceedItem(card.memberId).id, post.cardExceedMemberNumber)
                    : Item(items.GetCardLowExceedItem(card.memberId).id, post.cardExceedMemberLowNumber);
}

void OpenLimit(Call& call, UserCardModel& card, const UserCardEvolutionPostData& post = {})
{
    const DTOCard& row = CardRow(card);
    auto& steps = Master<CardExceedMasterAccessor>();
    Require(card.exceed < steps.GetMaxStep(row.rarity, row.attribute).step, "レベル上限はすべて開放されています");
    const DTOCardExceed& step = steps.RequireStep(row.rarity, row.attribute, ++card.exceed);

    Goods price(step.cost);
    const RewardModel stamps = Stamps(row, post);
    Take(call, stamps);
    for (RewardModel& material : price.list)
        if (Known<ItemMasterAccessor>(material.masterId).type == "CardExceed")
        {
            Require(stamps.number <= material.number, "アイテムが多すぎます");
            material.number -= stamps.number;
        }
    Take(call, price);
    Take(call, Coins(step.coin));
    Report(call, {Did::CardExceed, 1, card.cardId, row.memberId});
}

/// Two requests go to this path; the other one offers no stamps.
void Exceed(Call& call, const UserCardEvolutionPostData& post)
{
    OpenLimit(call, OwnCard(call, post.userCardId), post);
}

/// Opens all steps up to the chosen one.
void ExceedTo(Call& call, const UserCardExceedSelectPostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    Require(post.exceed > card.exceed, "すでに開放されています");
    while (card.exceed < post.exceed)
        OpenLimit(call, card);
}

/// No table gives a card a board.
void UnlockBoard(Call&)
{
    throw Refusal("このカードにはボードがありません");
}

/// Gives what the step costs.
const DTOCardEvolve& Evolve(Call& call, UserCardModel& card)
{
    Require(card.evolve < CardUtil::GetTopRank(card.cardId), "ランクは最大まで上がっています");
    const std::vector<int> before = CardUtil::GetActiveSkillIds(card.cardId, card.level, card.evolve++);
    TakeUpNewSkills(card, before);
    Report(call, {Did::CardEvolve, 1, card.cardId, CardRow(card).memberId});
    return Master<CardEvolveMasterAccessor>().RequireStep(CardRow(card).rarity, card.evolve);
}

void EvolveByCards(Call& call, const UserCardPostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    Take(call, Good(RewardType::CARD, card.cardId, Evolve(call, card).cardNum));
}

void EvolveByItems(Call& call, const UserCardPostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    int rest = Evolve(call, card).evolveItemNum;
    Require(rest > 0, "このカードには素材を使えません");
    for (const int itemId : CardUtil::ConvertEvoRankUpRequItemData(card.cardId))
        if (const int paid = std::min(rest, Held(call, Item(itemId, 1))))
        {
            Take(call, Item(itemId, paid));
            rest -= paid;
        }
    Require(rest == 0, "アイテムが足りません");
}

void SetSkills(Call& call, const UserCardActiveSkillsPostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    const std::vector<int> released = CardUtil::GetActiveSkillIds(card.cardId, card.level, card.evolve);
    Require(std::ssize(post.activeSkillIds) <= Constant::CARD_ACTIVESKILL_MAX_COUNT(), "スキルが多すぎます");
    for (const int id : post.activeSkillIds)
        Require(Contains(released, id) && std::ranges::count(post.activeSkillIds, id) == 1, "このスキルは選べません");
    card.activeSkillIds = post.activeSkillIds;
}

void TakeOff(Call& call, const std::string& userAccessoryId)
{
    for (UserCardModel& card : call.State<Cards>().user_card)
        std::ranges::replace(card.userAccessoryIds, userAccessoryId, std::string());
}

void SetAccessories(Call& call, const UserCardDetailEquipAccePostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    Require(std::ssize(post.userAccessoryIds) <= Constant::EQUIP_ACCESSORY_MAX_COUNT(), "アクセサリーが多すぎます");
    for (const std::string& id : post.userAccessoryIds)
        if (!id.empty())
        {
            Require(std::ranges::count(post.userAccessoryIds, id) == 1, "同じアクセサリーは1つしか装備できません");
            TakeOff(call, OwnAccessory(call, id).userAccessoryId);
        }
    card.userAccessoryIds = post.userAccessoryIds;
    card.userAccessoryIds.resize(Constant::EQUIP_ACCESSORY_MAX_COUNT());
}

void LevelUpAccessory(Call& call, const AccessoryLevelUpPost& post)
{
    UserAccessoryModel& accessory = OwnAccessory(call, post.userAccessoryId);
    Require(accessory.level < MaxLevel(accessory), "これ以上レベルを上げられません");
    const auto experience =
        Consume(call, post.consumeItems, "AccessoryLevelUp", 0, AccessoryUtil::GetMaxNeedExp(accessory));
    if (const int levels = AddExperience(accessory, experience))
        Report(call, {Did::AccessoryLevelUp, levels, accessory.accessoryId});
}

void SellAccessories(Call& call, const AccessorySellPost& post, AccessorySellResponse& answer)
{
    Count(static_cast<int>(post.sellUserAccessoryIds.size()), Constant::ACCESSORY_MAX_COUNT());
    int coins = 0;
    for (const std::string& id : post.sellUserAccessoryIds)
    {
        const int rarity = Known<AccessoryMasterAccessor>(OwnAccessory(call, id).accessoryId).rarity;
        coins += Known<AccessoryRarityMasterAccessor>(rarity).price;
        TakeOff(call, id);
        std::erase_if(call.State<Accessories>().user_accessory,
                      [&](const auto& own) { return own.userAccessoryId == id; });
    }
    Grant(call, Coins(coins), Reason::Sale);
    answer.delete_user_accessory_id = post.sellUserAccessoryIds;
}

const Subject subject(
    {.endpoints = {
         Handles<UserCardLevelUpRequest>(LevelUpCard), Handles<UserCardEvolutionRequest>(Exceed),
         Handles<UserCardExceedSelectRequest>(ExceedTo), Handles<CardBoardUnlockRequest>(UnlockBoard),
         Handles<CardUseEvoLevelUpRequest>(EvolveByCards), Handles<ItemUseEvoLevelUpRequest>(EvolveByItems),
         Handles<UserCardActiveSkillsRequest>(SetSkills), Handles<UserCardDetailEquipAcceRequest>(SetAccessories),
         Handles<AccessoryLevelUpRequest>(LevelUpAccessory), Handles<AccessorySellRequest>(SellAccessories)}});

} // namespace

} // namespace server::raise
