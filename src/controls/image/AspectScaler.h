#pragma once

#include "engine/base/Node.h"

/// Enlarges its node so that a picture made for one width, and 720 high, fills a wider screen.
class AspectScaler final : public Component
{
public:
    MEMBER_ENUM(OriginalSizeType, int, CUSTOM = 0, SIZE_720 = 720, SIZE_1560 = 1560, SIZE_2048 = 2048)

    FIELDS(Component, originalSizeType, _customSize)

protected:
    void Created() override;

private:
    OriginalSizeType originalSizeType = OriginalSizeType::SIZE_1560;
    int _customSize = 0; // counts with CUSTOM
};

/// Enlarges its node on a screen that is less wide than 16 to 9.
class AspectScaleFit final : public Component
{
protected:
    void Created() override;
};
