#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

namespace engine
{
class ScrollArea;
}

/// The legal notice on purchases, with the term of what is bought if it has one.
class CommerceLawPopup : public BasePopup
{
public:
    static inline const LayoutOf<CommerceLawPopup> LAYOUT{LayoutPopupName::COMMERCE_LAW_POPUP};

    Ptr<ScrollArea> _scrollRect;
    Ptr<Node> _termArea;
    Ptr<BaseText> _termText;
    FIELDS(BasePopup, _scrollRect, _termArea, _termText)

    static Task<Ptr<CommerceLawPopup>> ShowCommerceLawPopup(std::string term);

    void SetData(const std::string& term);

    Task<> OnOpen() override;
};
