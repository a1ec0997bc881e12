#pragma once

#include "home/news/NewsLoader.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class ScrollRectView;
class TabControllerWithSelectionAnimation;

/// The news in three tabs, and over them the article that the player reads.
class NewsPopup : public BasePopup
{
public:
    static inline const LayoutOf<NewsPopup> LAYOUT{LayoutPopupName::NEWS_POPUP};

    MEMBER_ENUM(NewsType, int, STATIC = 0, API = 1)
    MEMBER_ENUM(TabType, int, UPDATE_INFO = 0, TROUBLE_INFO = 1, LIMITED_RELEASE = 2)
    MEMBER_ENUM(Category, int, GACHA = 0, EVENT = 1, CAMPAIGN = 2, UPDATE = 3, NEWS = 4, IMPORTANT = 5, MAINTENANCE = 6,
                TROUBLE = 7)
    MEMBER_ENUM(OsSegment, int, ALL = 0, IOS = 1, ANDROID = 2)

    using News = std::vector<InformationModel>;

    /// With an id, that article opens at once, whatever its period.
    static Task<Ptr<NewsPopup>> ShowNewsPopup(NewsType type, std::string newsId = {});

    /// Those for this device and for now.
    static News GetDefaultTargetInformationEnumerable(News news);
    /// Those of them that a tab lists.
    static News GetTargetInformationEnumerable(News news, TabType tab);
    /// By priority, and then the latest first.
    static News SortNewsList(News news);
    /// In digits alone where the title lists news before there are texts.
    static std::string DateOf(const InformationModel& item, Msg::Id format);

    Task<> SetData(std::shared_ptr<BaseNewsLoader> newsLoader, std::string newsId);

    FIELDS(BasePopup, _topRoot, _tab, _newsListScrollView)

private:
    void UpdateNewsList(TabType tab);
    void UpdateBadge();
    Task<> ShowInfoPage(std::string informationId);

    Ptr<Node> _topRoot;
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<ScrollRectView> _newsListScrollView;

    std::shared_ptr<BaseNewsLoader> _newsLoader;
    TabType _currentTabType = TabType::UPDATE_INFO;
};
