#include "api/endpoints/NewsRequests.h"
#include "masterdata/tables/Events.h"
#include "world/server/Handler.h"
#include "world/server/shared/Articles.h"

namespace server::news
{

namespace
{

/// Beside what was written, each event is announced. What cannot be read now stays away: it would count as unread.
void ListNews(Call& call, NewsInformationListResponseData& answer)
{
    answer.information = Articles(call.world);
    for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
    {
        const auto when = [](const std::string& text) { return Date(text).Format("M月d日 HH:mm"); };
        InformationModel& article = answer.information.emplace_back();
        article.miscInformationId = fmt::format("event-{}", event.id);
        article.title = fmt::format("イベント「{}」開催", event.name);
        article.content = fmt::format("{}まで、イベント「{}」を開催します。結果発表は{}からです。", when(event.endAt),
                                      event.name, when(event.resultStartAt));
        article.sBannerImage = fmt::format("event/s/{}", event.id);
        article.mBannerImage = fmt::format("event/m/{}", event.id);
        article.category = 1;
        article.priority = event.descsort;
        article.displayAt = article.startAt = event.startAt;
        article.endAt = event.completedAt;
    }
    std::erase_if(answer.information,
                  [](const InformationModel& article) { return !IsOnSale(article.startAt, article.endAt); });
}

void ShowNews(Call& call, const NewsInformationDetailPostData& post, NewsInformationListResponseData& answer)
{
    ListNews(call, answer);
    std::erase_if(answer.information, [&](const auto& article) { return article.miscInformationId != post.hashedId; });
    Require(!answer.information.empty(), "このお知らせは見つかりません");
}

const Subject subject({.endpoints = {Handles<NewsInformationListRequest>(ListNews),
                                     Handles<NewsInformationDetailRequest>(ShowNews)}});

} // namespace

} // namespace server::news
