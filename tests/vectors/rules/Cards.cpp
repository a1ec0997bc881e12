#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "card/accessory/AccessoryEntry.h"
#include "card/list/CardListComponent.h"
#include "card/list/SortUtil.h"
#include "card/raise/LevelUpChoice.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Item.h"
#include "tests/vectors/rules/Situation.h"

namespace
{
std::vector<int> Ints(const Vector& vector, std::string_view name)
{
    std::vector<int> numbers;
    if (vector.Has(name))
        for (const std::int64_t number : vector.Input(name).get_array())
            numbers.push_back(static_cast<int>(number));
    return numbers;
}

template<class Model>
std::vector<const Model*> Pointers(const Rows<Model>& rows)
{
    std::vector<const Model*> pointers;
    for (const auto& row : rows)
        pointers.push_back(row.get());
    return pointers;
}

void ExpectProgress(Vector& vector, const LevelProgress& progress)
{
    vector.Expect("level", progress.level);
    vector.Expect("exp", progress.exp);
    vector.Expect("needExp", progress.needExp);
    vector.Expect("nextLevel", progress.nextLevel);
    vector.Expect("maxLevel", progress.maxLevel);
}

void CardStatus(Vector& vector)
{
    const Situation situation(vector);
    const auto status = CardUtil::GetStatus(vector.Number("cardId"), vector.Number("level"));
    vector.Expect("hp", status.hp);
    vector.Expect("attack", status.attack);
    vector.Expect("defense", status.defense);
    vector.Expect("total", status.total);
}

void CardExp(Vector& vector)
{
    const Situation situation(vector);
    ExpectProgress(vector, CardUtil::GetExpData(Situation::Read<UserCardModel>(vector.Input("userCard"))));
}

void AccessoryExp(Vector& vector)
{
    const Situation situation(vector);
    const auto accessory = Situation::Read<UserAccessoryModel>(vector.Input("userAccessory"));
    ExpectProgress(vector, AccessoryUtil::GetExpData(accessory));
}

template<class Rules>
void ExpOfTotal(Vector& vector)
{
    const Situation situation(vector);
    ExpectProgress(vector, Rules::GetExpData(static_cast<int>(vector.Number("exp"))));
}

void CardSort(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectList("cardIds", SortUtil::Card(Pointers(Store<UserCard>().All()), CardSortType(vector.Number("type")),
                                                bool(vector.Input("orderBy"))));
}

void SupportCardSort(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectList("userCardIds",
                      SortUtil::UserCardId(Pointers(Store<UserSupporter>().All()), CardSortType(vector.Number("type")),
                                           bool(vector.Input("orderBy"))));
}

void CardListFilter(Vector& vector)
{
    const Situation situation(vector);
    CardListComponent::Data data{.cardSortType = CardSortType(vector.Number("cardSortType")),
                                 .orderBy = OrderBy(vector.Number("orderBy"))};
    static_cast<CardRefine&>(data) = {Ints(vector, "rarityList"), Ints(vector, "attributeList"),
                                      Ints(vector, "memberList"), Ints(vector, "seriesSelectedList")};
    vector.ExpectList("cardIds", CardListComponent::SetCardList(data));
}

void CardListCells(Vector& vector)
{
    const Situation situation(vector);
    const CardListComponent::Data data{.cardSortType = CardSortType(vector.Number("cardSortType")),
                                       .lockCardId =
                                           vector.Has("lockCardId") ? static_cast<int>(vector.Number("lockCardId")) : 0,
                                       .organizedCardList = Ints(vector, "organizedCardList")};
    std::vector<int> cardIdList = Ints(vector, "cardIdList");
    std::vector<int> cardIds;
    std::vector<int> bottomNums;
    for (const CardMCellData& cell : CardListComponent::SetItemList(cardIdList, data))
    {
        cardIds.push_back(cell.cardId);
        bottomNums.push_back(std::stoi(cell.bottomNum));
    }
    vector.ExpectList("cardIds", cardIds);
    vector.ExpectList("bottomNums", bottomNums);
}

void ExpectSteps(Vector& vector, LevelUpChoice choice)
{
    std::vector<int> itemIds;
    for (const auto& item : choice.Items())
        itemIds.push_back(item.row->id);
    vector.ExpectList("itemIds", itemIds);

    std::vector<std::string> states;
    for (const simdjson::dom::element step : vector.Input("steps").get_array())
    {
        const auto row = std::ranges::find(itemIds, std::int64_t(step["itemId"])) - itemIds.begin();
        choice.SetCount(static_cast<int>(row), static_cast<int>(std::int64_t(step["count"])));
        std::vector<int> counts, maxima;
        for (int i = 0; i < std::ssize(itemIds); i++)
        {
            counts.push_back(choice.Items()[i].count);
            maxima.push_back(choice.Limit(i));
        }
        states.push_back(fmt::format(R"({{"counts":[{}],"maxima":[{}],"level":{},"expToNext":{},"isMax":{}}})",
                                     fmt::join(counts, ","), fmt::join(maxima, ","), choice.After().level,
                                     choice.ExpToNextLevel(), choice.ReachesLimit()));
    }
    vector.ExpectJson("states", fmt::format("[{}]", fmt::join(states, ",")));
}

void CardLevelUp(Vector& vector)
{
    const Situation situation(vector);
    ExpectSteps(vector, LevelUpChoice::ForCard(static_cast<int>(vector.Number("cardId"))));
}

void AccessoryLevelUp(Vector& vector)
{
    const Situation situation(vector);
    ExpectSteps(vector, LevelUpChoice::ForAccessory(vector.Text("userAccessoryId")));
}

void RecommendedItems(Vector& vector)
{
    const Situation situation(vector);
    std::vector<LevelUpChoice::Item> items;
    for (const simdjson::dom::element item : vector.Input("itemList").get_array())
        items.push_back({&Master<ItemMasterAccessor>().Require(static_cast<int>(std::int64_t(item["itemId"]))),
                         static_cast<int>(std::int64_t(item["owned"]))});
    vector.ExpectList("counts",
                      LevelUpChoice::GetRecommendedLevelUpItemCount(static_cast<int>(vector.Number("needExp")), items));
}

void AccessoryListOrder(Vector& vector)
{
    const Situation situation(vector);
    const AccessoryEntry::View view{
        .filter = {.SelectedRarityIds = Ints(vector, "rarityIds"), .SlectedEquipmentIds = Ints(vector, "equipmentIds")},
        .sortType = AccessorySortType(vector.Number("sortType")),
        .orderBy = OrderBy(vector.Number("orderBy"))};
    std::vector<std::string> ids;
    for (const AccessoryEntry& entry : AccessoryEntry::SortAndFilter(view))
        ids.push_back(entry.Id());
    vector.ExpectList("userAccessoryIds", ids);
}

const Situation::Takers UNNAMED = {{"supporters", Situation::List<UserSupporter, SupportersModel>}};

const Vector::Kinds UNNAMED = {
    {"cardStatus", CardStatus},
    {"cardExp", CardExp},
    {"cardExpOfTotal", ExpOfTotal<CardUtil>},
    {"accessoryExp", AccessoryExp},
    {"accessoryExpOfTotal", ExpOfTotal<AccessoryUtil>},
    {"cardLevelUp", CardLevelUp},
    {"accessoryLevelUp", AccessoryLevelUp},
    {"recommendedItems", RecommendedItems},
    {"accessoryList", AccessoryListOrder},
    {"cardSort", CardSort},
    {"supportCardSort", SupportCardSort},
    {"cardListFilter", CardListFilter},
    {"cardListCells", CardListCells},
};
} // namespace
