#pragma once

#include "controls/carousel/AppSnapController.h"
#include "ui/banner/BannerUtil.h"

class BadgeUnit;
class BaseAsyncImage;
class BaseText;

/// A page of a carousel that advertises something, with the time that is left of it. The template is ui/banner.
class Banner final : public AppSnapCellView
{
public:
    using BannerData = ::BannerData;

    struct BannerContext : AppSnapController::Context
    {
        std::vector<BannerData> bannerList;
        std::function<void(const BannerData&)> onClickBanner;
        /// Its period is over; told once each time that a cell gets it, and never during the fill.
        std::function<void(const BannerData&)> endAction;
    };

    Task<> SetData(std::shared_ptr<AppSnapController::Context> data, int dataIndex, CancelToken ct) override;
    /// Also for a banner that stands in no carousel. One that the list or the table lacks shows nothing.
    void SetData(const std::string& bannerId, std::shared_ptr<const BannerContext> context);
    void ShowNewBadge(bool show);
    void OnClick();

    FIELDS(AppSnapCellView, _content, _endAt, _endAtPlate, _bannerImage, _badge)

protected:
    void Created() override;

private:
    /// True when the period is over.
    bool ShowTimeLine();
    void WatchPeriod();

    Ptr<Node> _content;
    Ptr<BaseText> _endAt;
    Ptr<Node> _endAtPlate;
    Ptr<BaseAsyncImage> _bannerImage;
    Ptr<BadgeUnit> _badge;
    std::shared_ptr<const BannerContext> _context;
    std::optional<BannerData> _data;
    bool _hasToldEnd = false;
};
