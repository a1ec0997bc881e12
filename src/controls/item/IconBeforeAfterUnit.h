#pragma once

#include "core/util/YarboConfig.h"
#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
}

/// Any small picture with a count before and after a change; the colour of the second tells which way it goes. The
/// template is ui/before_after.
class IconBeforeAfterUnit final : public Component
{
public:
    /// `priceFormat`: "1,200".
    Task<> SetData(std::string assetPath, int beforeCount, int afterCount, bool priceFormat = false);
    /// The first picture stays.
    Task<> SetIconImage(std::string assetPath);

    int GetBeforeCount() const { return _beforeCount; }
    void SetBeforeCount(int count);
    int GetAfterCount() const { return _afterCount; }
    void SetAfterCount(int count);
    void SetBeforeTextColor(YarboConfig::FontColorType type);
    void SetAfterTextColor(YarboConfig::FontColorType type);

    FIELDS(Component, _iconImage, _beforeText, _afterText, _priceFormat)

protected:
    void Created() override;

private:
    std::string Written(int count) const;

    Ptr<Image> _iconImage;
    Ptr<BaseText> _beforeText;
    Ptr<BaseText> _afterText;
    int _beforeCount = 0;
    int _afterCount = 0;
    bool _priceFormat = false;
    bool _hasIcon = false;
};
