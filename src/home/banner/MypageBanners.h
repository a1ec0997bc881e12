#pragma once

#include "engine/base/Node.h"
#include "ui/banner/BannerUtil.h"

class AppSnapController;

/// A carousel of what runs now. It is built anew when the period of one of its banners ends.
class BannerListComponent : public Component
{
public:
    void Initialize();

    FIELDS(Component, _snapController, _nothing)

protected:
    virtual std::vector<BannerData> List() const = 0;
    virtual void OnClickBanner(const BannerData& data) = 0;

private:
    Ptr<AppSnapController> _snapController;
    Ptr<Node> _nothing; // in its place while nothing runs
};

/// The banner table's: shops, gacha, pages of events, news and missions.
class MypageBannerListComponent final : public BannerListComponent
{
public:
    static std::vector<BannerData> Running();
    /// "12-TOP": the event, or 0, and where to go in it.
    static std::pair<int, std::string> SplitEventPartsValue(std::string_view value);

private:
    std::vector<BannerData> List() const override { return Running(); }
    void OnClickBanner(const BannerData& data) override;
};

/// Events and then campaigns, each up to the end of its results.
class MypageEventBannerListComponent final : public BannerListComponent
{
public:
    static std::vector<BannerData> Running();
    void OnClickBanner(const BannerData& data) override;

private:
    std::vector<BannerData> List() const override { return Running(); }
};
