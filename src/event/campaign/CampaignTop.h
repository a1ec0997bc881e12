#pragma once

#include "core/corelib/DateTime.h"
#include "shell/page/BaseLayoutSceneController.h"

struct DTOCampaign;
namespace engine
{
class Image;
}

/// What the pages of campaigns share: their row, and the pictures that go by its kind and id.
class CampaignTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    FIELDS(BaseLayoutSceneController, _bg, _logo)

protected:
    const DTOCampaign& Campaign() const;
    /// Neither is shown before both are there.
    Task<> LoadBgAndLogoImage();

    /// "06/01 23:59"
    static std::string DayAndTime(DateTime time) { return time.Format("MM/dd HH:mm"); }

private:
    Ptr<Image> _bg;
    OptionalPtr<Image> _logo;
};
