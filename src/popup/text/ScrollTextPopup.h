#pragma once

#include "engine/view/asset/AssetSource.h"
#include "shell/popup/BasePopup.h"

/// A long text to read: terms, policies, notes. "[:img]textures/a.png[:img]" in it is a picture.
class ScrollTextPopup : public BasePopup
{
public:
    static inline const LayoutOf<ScrollTextPopup> LAYOUT{LayoutPopupName::SCROLL_TEXT_POPUP};

    Ptr<Node> _contentParent;
    std::shared_ptr<const Layout> _textUnitLayout;
    std::shared_ptr<const Layout> _imageUnitLayout;
    FIELDS(BasePopup, _contentParent, _textUnitLayout, _imageUnitLayout)

    /// An agreement has both buttons.
    static Task<Ptr<ScrollTextPopup>> ShowScrollTextPopup(std::string title, std::string text,
                                                          bool isAgreement = false);

    void SetData(const std::string& title, const std::string& bodyText, bool isAgreement);
    /// Title and text of a row of the notation table.
    void SetData(int notationId);

    /// A short text has a small sheet.
    Task<> OnCreate() override;

private:
    bool _hasPicture = false; // whose height is not known yet
};
