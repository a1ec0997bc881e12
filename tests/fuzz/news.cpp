// News documents, and the markup of their articles.
// Stands on: app

#include "home/news/NewsMarkup.h"
#include "home/news/NewsPopup.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    // The converter gets the raw input as well, so it is reached even when the input does not read
    // as a news document. Results are dropped; the calls only have to return.
    NewsMainContentLineConverter::Convert(text, "{{playerId}}");

    const NewsPopup::News news = NewsPopup::SortNewsList(StaticNewsLoader::Read(text));
    NewsPopup::GetTargetInformationEnumerable(news, NewsPopup::TabType::UPDATE_INFO);
    for (const InformationModel& article : news)
        NewsMainContentLineConverter::Convert(article.content, "");
    return 0;
}
