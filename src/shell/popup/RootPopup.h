#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class BaseTextButton;
class CanvasInitializer;

namespace engine
{
class CanvasGroup;
}

/// The frame that all popups share: title, buttons, sizes, the way in and every way out.
class RootPopup : public Component
{
public:
    static constexpr const char* TAG = "RootPopup";
    using CloseType = BasePopup::CloseType;

    Vec2 _sizeS{628, 472};
    Vec2 _sizeM{628, 640};
    Vec2 _sizeL{868, 610};
    Vec2 _sizeLL{2024, 640};
    Ptr<CanvasGroup> _rootCanvasGroup;
    Ptr<CanvasGroup> _imageFilter; // darkens what lies behind
    Ptr<Node> _bgImageS;
    Ptr<Node> _bgImageM;
    Ptr<Node> _bgImageL;
    Ptr<Node> _bgImageLL;
    Ptr<Node> _negativeButtonParent;
    Ptr<BaseTextButton> _nagativeButton;
    Ptr<Node> _positiveButtonParent;
    Ptr<BaseTextButton> _positiveButton;
    Ptr<BaseText> _title;
    Ptr<CanvasGroup> _content;
    Ptr<Node> _footer;
    Ptr<Node> _header;
    Ptr<Node> _closeIcon;
    Ptr<Node> _bodyNode;
    Ptr<Node> _frontBlockObject; // keeps touches from a popup that moves
    bool isSpaceClickClose = true;
    Ptr<CanvasInitializer> _canvasInitializer;
    FIELDS(Component, _sizeS, _sizeM, _sizeL, _sizeLL, _rootCanvasGroup, _imageFilter, _bgImageS, _bgImageM, _bgImageL,
           _bgImageLL, _negativeButtonParent, _nagativeButton, _positiveButtonParent, _positiveButton, _title, _content,
           _footer, _header, _closeIcon, _bodyNode, _frontBlockObject, isSpaceClickClose, _canvasInitializer)

    void SetContent(BasePopup& popup);
    void Init();
    void Open();
    /// One closing a popup. A positive request that comes while it closes makes it a positive one.
    void CloseWindow(bool isPositive);
    /// Closes it without an answer, unless it has one.
    void SweepAway();

    void SetTitle(const std::string& titleName);
    void SetHeader(bool showHeader);
    void SetFooter(bool showFooter);
    void SetFooterPosition(float x, float y);
    void SetButtonType(bool showNagativeButton, bool showPositiveButton);
    void SetNegativeButtonActive(bool isActive);
    void SetPositiveButtonActive(bool isActive);
    void SetNegativeButtonName(const std::string& name);
    void SetPositiveButtonName(const std::string& name);
    const std::string& GetNegativeButtonName() const;
    const std::string& GetPositiveButtonName() const;
    void SetPositiveButtonEnable(bool enable);
    void SetPositiveButtonSe(ButtonSeList seType);
    void SetPositiveButtonSe(const std::string& name);
    void Resize(PopupSizeType type);
    void SetAutoClose(bool autoClose) { _popup->_autoClose = autoClose; }

    // A livelier way in and out, for contents that want one beside the usual.
    Task<> PlayOpenAnim(std::function<void()> callback = {});
    Task<> PlayCloseWindowAnim(std::function<void()> callback = {});

    /// Only the top frame blurs what lies behind it.
    void OnCurrentPopupChanged(const RootPopup* top);

    BasePopup* GetBasePopup() const { return _popup; }
    bool IsClose() const { return _isClose; }

    // ---- Bound to the frame's controls ----

    void OnClickPositive();
    void OnClickPositiveDisabled();
    void OnClickNegative();
    void OnClickClose();
    void OnClickCloseIcon();
    void OnClickSpaceClose();

protected:
    /// The widest popup takes the screen's height, and reaches beyond its sides, but its close button must not,
    /// whatever shape the window takes.
    void Arrange() override;
    bool ArrangesChildren() const override { return true; }

private:
    /// Not while it closes, nor while it acts on the answer before.
    bool TakesAnswer() const;
    Task<> PlayOpen();
    Task<> PlayClose();
    static Task<> RunPositiveStep(BasePopup& popup);
    void FitContent();
    void SetBlur(bool isOnTop);
    bool IsAlone() const;
    bool IsLL() const { return _popup && _popup->_popupSizeType == PopupSizeType::SIZE_LL; }

    Ptr<BasePopup> _popup;
    bool _isClose = false;
    bool _isInFront = false;
    double _inFrontSince = 0;
};
