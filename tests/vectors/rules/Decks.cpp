/*
 * Checks the deck rules: each kind sets up its Situation, turns arrays of the vector into lists
 * and compares what DeckQuestUtil returns, card ids for an automatic deck or a flag for a complete
 * one.
 */
#include "quest/deck/DeckQuestUtil.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

// Element is the type simdjson reads and T the one stored. A null becomes T(), so [7, null] gives
// 7 and 0 as int, and a null card id gives an empty string.
template<class Element, class T = Element>
std::vector<T> List(const Vector& vector, std::string_view name)
{
    std::vector<T> list;
    for (const simdjson::dom::element one : vector.Input(name).get_array())
        list.push_back(one.is_null() ? T() : T(one.get<Element>().value()));
    return list;
}

void AutoDeck(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectList("userCardIds",
                      DeckQuestUtil::AutoDeck().GetAutoDeckList(List<std::int64_t, int>(vector, "attribute"),
                                                                List<std::int64_t, int>(vector, "memberIdList")));
}

void DeckComplete(Vector& vector)
{
    const Situation situation(vector);
    const UserDeckModel deck{.userCardIds = List<std::string_view, std::string>(vector, "userCardIds")};
    vector.ExpectFlag("result", DeckQuestUtil::IsAllSet(deck, vector.Input("hasSupport").get_bool()));
}

const Vector::Kinds UNNAMED = {
    {"autoDeck", AutoDeck},
    {"deckComplete", DeckComplete},
};

} // namespace
