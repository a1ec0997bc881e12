/*
 * Checks the news popup's filter and order and the conversion of news markup. For the lists, the
 * vector's news is read into a NewsPopup::News, passed through the rule and reduced to ids. For
 * markup, the converted items and the expected ones are both brought into the form of Written and
 * compared as JSON text.
 */
#include "api/userdata/UserInfo.h"
#include "home/news/NewsMarkup.h"
#include "home/news/NewsPopup.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

using Markup = NewsMainContentLineConverter;

// ReadRows gives handles to rows, while News holds the models themselves, so each one is copied
// out.
NewsPopup::News NewsOf(const Vector& vector)
{
    NewsPopup::News news;
    for (const auto& item : Situation::ReadRows<InformationModel>(vector.Input("informationList")))
        news.push_back(*item);
    return news;
}

void ExpectIds(Vector& vector, const NewsPopup::News& news)
{
    std::vector<std::string> ids;
    // The pointer to member serves as a projection and takes the id out of each piece of news.
    std::ranges::transform(news, std::back_inserter(ids), &InformationModel::miscInformationId);
    vector.ExpectList("ids", ids);
}

void NewsTab(Vector& vector)
{
    const Situation situation(vector);
    ExpectIds(vector,
              NewsPopup::GetTargetInformationEnumerable(NewsOf(vector), NewsPopup::TabType(vector.Number("tab"))));
}

void NewsOrder(Vector& vector)
{
    const Situation situation(vector);
    ExpectIds(vector, NewsPopup::SortNewsList(NewsOf(vector)));
}

/// An item of any kind, as the files write them.
struct Written : Record
{
    std::string item, text, title, address, name;
    int cardId = 0, evolve = 0;
    FIELDS(Record, item, text, title, address, name, cardId, evolve)
};

// Turns each alternative of Markup::Item into a Written. std::visit needs an overload for all of
// them, so a new alternative fails to compile until it is handled here. Fields that a kind lacks
// keep their defaults: card 5 with evolve 1 has empty texts.
struct Write
{
    Written operator()(const Markup::Text& block) const { return {.item = "text", .text = block.text}; }
    Written operator()(const Markup::Header& header) const { return {.item = "header", .text = header.text}; }
    Written operator()(const Markup::Card& card) const
    {
        return {.item = "card", .cardId = card.cardId, .evolve = card.evolve};
    }
    Written operator()(const Markup::Picture& picture) const { return {.item = "image", .name = picture.name}; }
    Written operator()(const Markup::Link& link) const
    {
        return {.item = link.isButton ? "linkButton" : "linkText", .title = link.title, .address = link.address};
    }
};

void NewsMarkup(Vector& vector)
{
    const Situation situation(vector);
    // Without a user entry in the vector this can be null, and the markup is then converted with
    // an empty user id.
    const auto user = Store<UserInfo>().user;
    std::string result, expected;
    for (const Markup::Item& item : Markup::Convert(vector.Text("content"), user ? user->id : ""))
        result += WriteJson(std::visit(Write(), item));
    // The expected items go through the same type and writer, so spacing in the vector does not
    // matter, but the order of items does.
    for (const auto& item : Situation::ReadRows<Written>(vector.Expected("items")))
        expected += WriteJson(*item);
    if (result != expected)
        throw Vector::Mismatch("items are " + result + ", not " + expected);
}

const Vector::Kinds UNNAMED = {{"newsTab", NewsTab}, {"newsOrder", NewsOrder}, {"newsMarkup", NewsMarkup}};

} // namespace
