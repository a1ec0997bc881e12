/*
 * Splits an article's body into typed items in one pass over its lines. Each line is compared with
 * a table of tags: a match goes to that tag's reader, while other lines pile up until a tag or the
 * end of the body closes them into one text. Only these texts have their inner marks turned into
 * label tags; headings and link titles stay as they were written.
 */
#include "home/news/NewsMarkup.h"

#include "core/util/TagConvertUtil.h"
#include "masterdata/Cells.h"

namespace
{

using Markup = NewsMainContentLineConverter;
using MaybeItem = std::optional<Markup::Item>;

constexpr std::string_view playerIdMark = "{{playerId}}";

/// Takes the first line away, with its end.
std::string_view TakeLine(std::string_view& rest)
{
    const std::string_view line = rest.substr(0, rest.find_first_of("\r\n"));
    rest.remove_prefix(line.size());
    // Drops one line end of any kind: two characters for "\r\n", one for a lone "\r" or "\n", none
    // at the end of the body. Without the first case a Windows line end would count as an
    // additional empty line.
    rest.remove_prefix(rest.starts_with("\r\n") ? 2 : !rest.empty());
    return line;
}

std::string DataOf(std::string_view line)
{
    // "#card 10131_0" gives "10131_0". A tag without a blank after it gives an empty string, as
    // the min keeps substr inside the line.
    std::string data(line.substr(std::min(line.find(' '), line.size())));
    std::erase(data, ' ');
    return data;
}

MaybeItem ReadHeader(const std::string& data, std::string_view)
{
    return Markup::Header{data};
}

MaybeItem ReadCard(const std::string& data, std::string_view)
{
    const auto pieces = Cells::Split(data, '_');
    const auto cardId = Cells::TryInt(pieces[0]);
    const auto evolve = pieces.size() > 1 ? Cells::TryInt(pieces[1]) : std::nullopt;
    return cardId && evolve ? MaybeItem(Markup::Card{*cardId, *evolve}) : std::nullopt;
}

template<bool isButton>
MaybeItem ReadLink(const std::string& data, std::string_view playerId)
{
    const auto pieces = Cells::Split(data, ',');
    if (pieces.size() < 2)
        return std::nullopt;
    std::string address(pieces[1]);
    // The search goes on behind the inserted id, so the loop ends even if the id itself contained
    // the mark.
    for (auto at = address.find(playerIdMark); at != address.npos;
         at = address.find(playerIdMark, at + playerId.size()))
        address.replace(at, playerIdMark.size(), playerId);
    return Markup::Link{isButton, std::string(pieces[0]), std::move(address)};
}

MaybeItem ReadPicture(const std::string& data, std::string_view)
{
    return Markup::Picture{data};
}

struct MainContentChanger
{
    std::string_view startTag;
    MaybeItem (*read)(const std::string& data, std::string_view playerId);
};

constexpr MainContentChanger changers[] = {
    {"##", ReadHeader},      {"#card", ReadCard}, {"#link_button", ReadLink<true>}, {"#link_text", ReadLink<false>},
    {"#image", ReadPicture},
};

} // namespace

void NewsContentTagConverter::Convert(std::string& text)
{
    std::vector<TagConvertUtil::TagChanger> marks{{"**", "<color=#ff1e63>", "</color>"},
                                                  {"__", "<size=20>", "</size>"}};
    TagConvertUtil::Convert(text, marks);
}

std::vector<Markup::Item> Markup::Convert(std::string_view content, std::string_view playerId)
{
    std::vector<Item> items;
    std::string pending; // each line with a break before it
    const auto endText = [&]
    {
        if (pending.empty())
            return;
        // The lines "a" and "b" are kept as "\na\nb", and substr(1) takes off the first break. The
        // exchange empties pending for the next text.
        std::string text = std::exchange(pending, {}).substr(1);
        NewsContentTagConverter::Convert(text);
        items.push_back(Text{std::move(text)});
    };

    while (!content.empty())
    {
        const std::string_view line = TakeLine(content);
        const auto changer = std::ranges::find_if(changers, [&](const MainContentChanger& one)
                                                  { return line.starts_with(one.startTag); });
        if (changer == std::end(changers))
        {
            pending.append("\n").append(line);
            continue;
        }
        // Must come before the tag's own item, or the text above it would land below it. It also
        // runs when the reader then yields nothing, so a broken card still parts the texts around
        // it.
        endText();
        if (MaybeItem item = changer->read(DataOf(line), playerId))
            items.push_back(std::move(*item));
    }
    endText();
    return items;
}
