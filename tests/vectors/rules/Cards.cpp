#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "card/list/CardListComponent.h"
#include "card/list/SortUtil.h"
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

const Situation::Takers takers = {{"supporters", Situation::List<UserSupporter, SupportersModel>}};

const Vector::Kinds kinds = {
    {"cardStatus", CardStatus},
    {"cardExp", CardExp},
    {"cardExpOfTotal", ExpOfTotal<CardUtil>},
    {"accessoryExp", AccessoryExp},
    {"accessoryExpOfTotal", ExpOfTotal<AccessoryUtil>},
    {"cardSort", CardSort},
    {"supportCardSort", SupportCardSort},
    {"cardListFilter", CardListFilter},
    {"cardListCells", CardListCells},
};
} // namespace
