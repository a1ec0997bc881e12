#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class RootPopup;

/// The content of a popup. Stands on the root of its own layout and is put into the shared frame when it opens. It
/// answers through its virtual steps, and through callbacks that the opener sets before it opens.
class BasePopup : public Component
{
public:
    MEMBER_ENUM(PopupButtonType, int, NAGATIVE_BUTTON = 1, CLOSE_ICON = 2, POSITIVE_BUTTON = 4)
    MEMBER_ENUM(CloseType, int, CANCEL = 0, POSITIVE = 1)

    bool _showPositiveButton = false;
    bool _showNagativeButton = false;
    bool _showHeader = true;
    bool _showFooter = true;
    bool _autoClose = true;       // a positive press closes the popup
    bool _isNegativeClose = true; // and a negative one too
    PopupSizeType _popupSizeType = PopupSizeType::SIZE_M;
    std::string _titleName;
    std::string _nagativeButtonName = "キャンセル";
    std::string _positiveButtonName = "OK";
    ImageFilterType imageFilterType = ImageFilterType::BLUR; // behind the popup while it is on top
    std::string _popOpenSeAssetName = "se_popup";
    bool _isErrorPopup = false; // over all others; a tap beside it does nothing
    bool _isCloseByEsc = true;
    FIELDS(Component, _showPositiveButton, _showNagativeButton, _showHeader, _showFooter, _autoClose, _isNegativeClose,
           _popupSizeType, _titleName, _nagativeButtonName, _positiveButtonName, imageFilterType, _popOpenSeAssetName,
           _isErrorPopup, _isCloseByEsc)

    /// Puts the frame around the content. Ends when the popup begins to open.
    Task<> Open();
    virtual void Close(bool isPositive);

    /// Until it begins to close, or is gone.
    Task<> WaitForClose();
    /// Until it is gone.
    Task<> WaitForCloseComplete();

    void SetTitle(const std::string& titleName);
    /// A mask of PopupButtonType. The close icon is always there.
    void SetButtonType(int types);
    void SetHeader(bool enable);
    void SetFooter(bool enable);
    void SetPopupButtonName(const std::string& nagative, const std::string& positive);
    void SetNegativeButtonName(const std::string& name);
    void SetPositiveButtonName(const std::string& name);
    void SetPositiveButtonSE(const std::string& name);
    void SetPositiveButtonEnable(bool enable);
    void Resize(PopupSizeType type);

    void SetCallbackPositive(std::function<void()> callback) { _onClickPositive = std::move(callback); }
    void SetCallbackNegative(std::function<void()> callback) { _onClickNegative = std::move(callback); }
    void SetCallbackClose(std::function<void(CloseType)> callback) { _onClose = std::move(callback); }

    Ptr<RootPopup> rootPopup; // the frame, from Open on

    // ---- What a content adds; each may wait ----

    virtual Task<> OnCreate() { return {}; } // the frame stands, nothing is seen yet
    virtual Task<> OnPreOpen() { return {}; }
    virtual Task<> OnOpen() { return {}; }
    virtual Task<> OnClose(CloseType closeType);
    virtual Task<> OnClickPositive();
    virtual Task<> OnClickPositiveDisabled() { return {}; }
    virtual Task<> OnClickNegative();
    virtual Task<> OnClickClose() { return {}; } // whatever way the player cancels
    virtual void OnOpenAnim() {}                 // after RootPopup::PlayOpenAnim

private:
    std::function<void()> _onClickPositive;
    std::function<void()> _onClickNegative;
    std::function<void(CloseType)> _onClose;
};
