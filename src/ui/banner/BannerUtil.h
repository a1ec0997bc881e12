#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Cancel.h"

class BaseAsyncImage;

struct BannerData
{
    std::string bannerId; // of the banner table; for the types that advertise one, of the event, campaign or bonus
    BannerType bannerType{};
    BannerSize bannerSize = BannerSize::S;
    bool newBadge = false;
};

struct BannerUtil
{
    /// "shop/m/spring". Nothing when the banner needs a row that the table lacks.
    static std::optional<std::string> PictureName(const BannerData& data);
    static void LoadBannerImage(const BannerData& data, BaseAsyncImage& asyncImage, CancelToken ct = {});

    /// How the advertised period stands now.
    struct TimeLine
    {
        std::string text; // empty: there is nothing new to say
        bool isOver = false;
    };
    static TimeLine TimeLineOf(const BannerData& data);
};
