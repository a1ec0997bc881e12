/*
 * Shows one banner and keeps its remaining time current. SetData copies the matching entry of the
 * context's list into _data, and the timer started in Created reads the time line again until the
 * end has been told. _data is set only when there is a _context, so the other methods need to test
 * just _data.
 */
#include "ui/banner/Banner.h"

#include "controls/badge/BadgeUnit.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/text/BaseText.h"

COMPONENT(Banner, OnClick)

namespace
{
constexpr double WATCH_INTERVAL = 0.25;
}

void Banner::Created()
{
    Every(WATCH_INTERVAL, [this] { WatchPeriod(); });
}

Task<> Banner::SetData(std::shared_ptr<AppSnapController::Context> data, int dataIndex, CancelToken)
{
    SetData(data->GetCellId(dataIndex), std::dynamic_pointer_cast<const BannerContext>(data));
    co_return;
}

void Banner::SetData(const std::string& bannerId, std::shared_ptr<const BannerContext> context)
{
    _context = std::move(context);
    _hasToldEnd = false;
    _data.reset();
    if (_context)
        if (const auto found = std::ranges::find(_context->bannerList, bannerId, &BannerData::bannerId);
            found != _context->bannerList.end() && BannerUtil::PictureName(*found))
            _data = *found;
    _content->SetActive(_data.has_value());
    if (!_data)
        return LogError("a banner is hidden: its list or /banner has no id {}", bannerId);

    ShowNewBadge(_data->newBadge);
    _endAtPlate->SetActive(false);
    // The result is dropped here; a period that is already over is left to the next timer tick.
    ShowTimeLine();
    BannerUtil::LoadBannerImage(*_data, *_bannerImage);
}

void Banner::ShowNewBadge(bool show)
{
    _badge->SetActive(show);
}

void Banner::OnClick()
{
    if (const auto context = _context; _data && context->onClickBanner)
        context->onClickBanner(BannerData(*_data));
}

bool Banner::ShowTimeLine()
{
    const auto [text, isOver] = BannerUtil::TimeLineOf(*_data);
    // An empty text leaves the plate as it is, so the last text stays when the period ends.
    if (!text.empty())
    {
        _endAtPlate->SetActive(true);
        _endAt->SetText(text);
    }
    return isOver;
}

void Banner::WatchPeriod()
{
    if (!_data || _hasToldEnd || !ShowTimeLine())
        return;
    // Set before the call, because a SetData from within endAction clears it again for the new
    // banner.
    _hasToldEnd = true;
    if (const auto context = _context; context->endAction) // it may fill this cell anew
        context->endAction(BannerData(*_data));
}
