#pragma once

#include "controls/icon/IDisableEffect.h"
#include "core/util/YarboEnum.h"
#include "shell/Ask.h"

class RootPopup;

/// The content of a popup. Stands on the root of its own layout and is put into the shared frame when it opens.
/// A popup adds to this:
///     LAYOUT        a LayoutOf itself
///     SetData(...)  takes what `Ask` or `OpenPopup` were given. The frame is not there yet, but the setters below keep
///                   what they are told. It may be a task; the popup opens when that has ended.
///     GetAnswer()   if the player chooses more than yes or no
class BasePopup : public Component, public IDisableEffect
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

    virtual void Close(bool isPositive);

    /// True for a positive close, once that has begun and OnClickPositive has ended. Cancelled when the popup was swept
    /// away with all others, or that step failed.
    Task<bool> WaitForAnswer();
    /// The negative button was pressed, rather than another way out taken.
    bool IsDeclined() const { return _isDeclined; }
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

    Ptr<RootPopup> rootPopup; // the frame, from OnCreate on

    // ---- What a content adds; each may wait ----

    virtual Task<> OnCreate() { return {}; } // the frame stands, nothing is seen yet
    virtual Task<> OnPreOpen() { return {}; }
    virtual Task<> OnOpen() { return {}; }
    virtual Task<> OnClose(CloseType closeType) { return {}; }
    /// Until it ends the popup takes no tap and no back key. One that sends a request turns `autoClose` off in its
    /// layout and calls Close(true) when that went well.
    virtual Task<> OnClickPositive() { return {}; }
    virtual Task<> OnClickPositiveDisabled() { return {}; }
    virtual Task<> OnClickNegative() { return {}; }
    virtual Task<> OnClickClose() { return {}; } // whatever way the player cancels
    virtual void OnOpenAnim() {}                 // after RootPopup::PlayOpenAnim

    /// For Ask and OpenPopup.
    static Task<Ptr<BasePopup>> OpenWith(NamedLayout layout, std::function<Task<>(Component&)> fill);

private:
    friend class RootPopup;

    Task<> Open();

    enum class Outcome
    {
        None, // as long as it is open
        Positive,
        Cancel,
        SweptAway,
    };
    Outcome _outcome = Outcome::None;
    bool _isInPositiveStep = false;
    bool _hasPositiveStepFailed = false;
    bool _isDeclined = false;
    bool _isPositiveButtonEnabled = true;
    std::string _positiveButtonSe;
};

/// Opens it and hands the arguments to its `SetData`. Ends when it begins to open; to wait for the player, see Ask.
template<std::derived_from<BasePopup> Popup, class... Args>
Task<Ptr<Popup>> OpenPopup(LayoutOf<Popup> layout, Args... args)
{
    return asking::Open(std::move(layout), std::move(args)...);
}

template<class Popup, class... Args>
    requires(!asking::IsData<Popup, Args...>)
Task<Ptr<Popup>> OpenPopup(Args... args)
{
    return OpenPopup(asking::OwnLayout<Popup>(), std::move(args)...);
}

template<class Popup>
Task<Ptr<Popup>> OpenPopup(typename Popup::Data data)
{
    return OpenPopup(asking::OwnLayout<Popup>(), std::move(data));
}
