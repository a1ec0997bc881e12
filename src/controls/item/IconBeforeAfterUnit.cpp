/*
 * Writes two counts, colours the second by comparing them, and loads the picture in a task. The
 * counts are there as soon as SetData is called; the picture's node stays hidden until a first
 * load has ended, after which further paths are ignored.
 */
#include "controls/item/IconBeforeAfterUnit.h"

#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Image.h"

COMPONENT(IconBeforeAfterUnit)

void IconBeforeAfterUnit::Created()
{
    _iconImage->GetNode().SetActive(_hasIcon);
}

Task<> IconBeforeAfterUnit::SetData(std::string assetPath, int beforeCount, int afterCount, bool priceFormat)
{
    using enum YarboConfig::FontColorType;
    // Set first, since Written reads it for both counts.
    _priceFormat = priceFormat;
    SetBeforeCount(beforeCount);
    SetAfterCount(afterCount);
    // A negative result goes before the comparison: 5 to -1 is red2, 5 to 5 black1, 5 to 8 red1
    // and 5 to 3 purple1.
    if (afterCount < 0)
        SetAfterTextColor(red2);
    else if (afterCount == beforeCount)
        SetAfterTextColor(black1);
    else
        SetAfterTextColor(afterCount > beforeCount ? red1 : purple1);
    return SetIconImage(std::move(assetPath));
}

Task<> IconBeforeAfterUnit::SetIconImage(std::string assetPath)
{
    if (_hasIcon || assetPath.empty())
        co_return;
    co_await SpriteLoader::LoadImageFromAssetBundlePath(assetPath, _iconImage, DestroyToken());
    // Reached only after the load, so one that throws leaves the node hidden and a later call may
    // try again.
    _hasIcon = true;
    _iconImage->GetNode().SetActive(true);
}

void IconBeforeAfterUnit::SetBeforeCount(int count)
{
    _beforeCount = count;
    _beforeText->SetText(Written(count));
}

void IconBeforeAfterUnit::SetAfterCount(int count)
{
    _afterCount = count;
    _afterText->SetText(Written(count));
}

void IconBeforeAfterUnit::SetBeforeTextColor(YarboConfig::FontColorType type)
{
    _beforeText->SetFontColor(type);
}

void IconBeforeAfterUnit::SetAfterTextColor(YarboConfig::FontColorType type)
{
    _afterText->SetFontColor(type);
}

std::string IconBeforeAfterUnit::Written(int count) const
{
    return _priceFormat ? StringUtil::ToPriceFormat(count) : std::to_string(count);
}
