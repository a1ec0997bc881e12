/*
 * Shows the news list in tabs and opens single articles over it. The loader is filled once, when
 * the popup gets its data, and keeps the unfiltered list; each change of tab, badge count and
 * return from an article filters that list afresh by the current time. Opening an article hides
 * the list, waits until the player goes back, then rebuilds the current tab. Articles are looked
 * up in the unfiltered list, so one can open that no tab lists.
 */
#include "home/news/NewsPopup.h"

#include "api/localsave/LocalSaveNews.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "home/news/NewsInfoPage.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/Rows.h"
#include "resources/ResourceManager.h"

using Category = NewsPopup::Category;
using News = NewsPopup::News;

class NewsListUnit final : public ListCell<InformationModel>
{
public:
    Ptr<NewsTypeIcon> _typeIcon;
    Ptr<BaseText> _dateText;
    Ptr<BaseText> _descriptionText;
    Ptr<BaseAsyncImage> _bannerImage;
    Ptr<Node> _newIcon;
    FIELDS(ListCell, _typeIcon, _dateText, _descriptionText, _bannerImage, _newIcon)

private:
    void UpdateContent(const InformationModel& item) override
    {
        _typeIcon->Initialize(Category(item.category));
        _dateText->SetText(NewsPopup::DateOf(item, Msg::NEWS_LIST_DATE_FORMAT));
        _descriptionText->SetText(item.title);
        _newIcon->SetActive(!LocalSaveNews::Instance().IsReadNews(item));
        LoadBanner(item);
    }

    void LoadBanner(const InformationModel& item)
    {
        // The article's own picture is tried first, then the default of its category. Each name is
        // checked before loading, so when neither bundle exists no load is started.
        std::string banner = SpriteLoader::LoadBannerImage.Name(item.sBannerImage);
        if (!ResourceManager::IsAssetBundleExists(banner))
            banner = SpriteLoader::LoadBannerImage.Name(DefaultBannerOf(Category(item.category)));
        if (ResourceManager::IsAssetBundleExists(banner))
            _bannerImage->Load(banner).Forget();
    }

    static std::string DefaultBannerOf(Category category)
    {
        using enum Category;
        // A category outside these four, including a number that the enum lacks, gets the info
        // picture.
        return std::ranges::count(std::array{GACHA, EVENT, CAMPAIGN, NEWS}, category) ? "info/s/news_00000"
                                                                                      : "info/s/info_00000";
    }
};
COMPONENT(NewsListUnit)

COMPONENT(NewsPopup)

// ---- Which news, in which order ----

News NewsPopup::GetDefaultTargetInformationEnumerable(News news)
{
    std::erase_if(news,
                  [now = GameClock::Now()](const InformationModel& item)
                  {
                      const auto os = OsSegment(item.targetOs);
                      // Both ends of the period belong to it: an article is dropped only before
                      // startAt or after endAt.
                      return (os != OsSegment::ALL && os != OsSegment::ANDROID) ||
                             now < InformationModel::TimeOf(item.startAt) || now > InformationModel::TimeOf(item.endAt);
                  });
    return news;
}

News NewsPopup::GetTargetInformationEnumerable(News news, TabType tab)
{
    const auto isListed = [tab](const InformationModel& item)
    {
        // The first tab lists trouble news as well, so an unread one counts in the badges of both
        // the first and the second tab. News with a targetUser above 0 appear in the third alone.
        switch (tab)
        {
        case TabType::UPDATE_INFO:
            return item.targetUser == 0;
        case TabType::TROUBLE_INFO:
            return item.targetUser == 0 && Category(item.category) == Category::TROUBLE;
        case TabType::LIMITED_RELEASE:
            return item.targetUser > 0;
        }
        return true;
    };
    std::erase_if(news, std::not_fn(isListed));
    return GetDefaultTargetInformationEnumerable(std::move(news));
}

News NewsPopup::SortNewsList(News news)
{
    // With std::greater on the pair, the higher priority comes first and the later displayAt
    // decides between equals: (2, May), (1, June), (1, May). The stable sort keeps the loader's
    // order where both are the same.
    std::ranges::stable_sort(news, std::greater(), [](const InformationModel& item)
                             { return std::pair(item.priority, InformationModel::TimeOf(item.displayAt)); });
    return news;
}

std::string NewsPopup::DateOf(const InformationModel& item, Msg::Id format)
{
    // The message table can be read only once the master data is ready; until then the fixed
    // pattern stands in for the given format.
    return InformationModel::TimeOf(item.displayAt).Format(MasterDataCache::IsReady() ? Message(format) : "yyyy/MM/dd");
}

// ---- The popup ----

Task<Ptr<NewsPopup>> NewsPopup::ShowNewsPopup(NewsType type, std::string newsId)
{
    std::shared_ptr<BaseNewsLoader> loader;
    if (type == NewsType::API)
        loader = std::make_shared<ApiNewsLoader>();
    else
        loader = std::make_shared<StaticNewsLoader>();
    return OpenPopup<NewsPopup>(std::move(loader), std::move(newsId));
}

Task<> NewsPopup::SetData(std::shared_ptr<BaseNewsLoader> newsLoader, std::string newsId)
{
    _newsLoader = std::move(newsLoader);
    // The tabs get their callback after this, because it reads the loaded list at once.
    co_await _newsLoader->LoadList();

    _tab->Initialize(0, [this](int index) { UpdateNewsList(TabType(index)); });
    _newsListScrollView->OnItemClicked<InformationModel>([this](InformationModel item)
                                                         { ShowInfoPage(item.miscInformationId).Forget(); });
    // Shows the tab with index 0, the one that was passed to Initialize above.
    UpdateNewsList(TabType::UPDATE_INFO);
    UpdateBadge();
    Keep(LocalSaveNews::updateObservable.Subscribe([this](const auto&) { UpdateBadge(); }));
    if (!newsId.empty())
        ShowInfoPage(newsId).Forget();
}

void NewsPopup::UpdateNewsList(TabType tab)
{
    // Remembered so that ShowInfoPage can rebuild the same tab when the player returns.
    _currentTabType = tab;
    _newsListScrollView->SetItems(SortNewsList(GetTargetInformationEnumerable(_newsLoader->informationList, tab)));
}

void NewsPopup::UpdateBadge()
{
    // The enum's values double as tab indexes, so they must follow the order of the tabs in the
    // layout.
    for (const TabType tab : {TabType::UPDATE_INFO, TabType::TROUBLE_INFO, TabType::LIMITED_RELEASE})
        BadgeUtil::SetNumberBadge(*_tab->GetTabBadge(std::to_underlying(tab)),
                                  LocalSaveNews::Instance().GetUnReadNewsCount(
                                      GetTargetInformationEnumerable(_newsLoader->informationList, tab)));
}

Task<> NewsPopup::ShowInfoPage(std::string informationId)
{
    // This points into the loader's list and is used again after a wait, so the list must not be
    // reloaded or changed while an article is opening.
    const InformationModel* item =
        FirstWith(_newsLoader->informationList, &InformationModel::miscInformationId, informationId);
    // A hidden list means that an article is already open or opening. A second click then does
    // nothing, just like an unknown id.
    if (!item || !_topRoot->IsActive())
        co_return;

    // Its destructor undoes the hiding however the coroutine ends, also when one of the waits
    // below throws. The page may still be null then, if its creation did not finish.
    struct Reading
    {
        Ptr<Node> list;
        Ptr<NewsInfoPage> page;
        ~Reading()
        {
            if (page)
                page->GetNode().Destroy();
            if (list)
                list->SetActive(true);
        }
    } reading{_topRoot};
    _topRoot->SetActive(false);

    reading.page = co_await NewsInfoPage::LAYOUT.Instantiate(GetNode());
    co_await reading.page->SetData(*item);
    co_await reading.page->WaitForBack();
    // Runs before the destructor of reading shows the list again, so the player returns to cells
    // whose new marks are already up to date.
    UpdateNewsList(_currentTabType);
}
