#pragma once

#include "core/util/YarboEnum.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/SolidColor.h"
#include "shell/Ask.h"

class RootView;

/// The base of every full-screen view: content over the page and under the popups. Stands on the root of the view's
/// layout. A view adds to this:
///     LAYOUT        a LayoutOf itself
///     SetData(...)  takes what `Ask` or `OpenView` were given, before the view is seen. It may be a task; the view
///                   opens when that has ended.
///     GetAnswer()   if the player chooses something in it
class BaseLayoutViewController : public Component
{
public:
    SceneSafeAreaType safeAreaType = SceneSafeAreaType::ALL_ZERO;
    ViewOpenType _openType = ViewOpenType::NONE;
    bool _enableClickSpaceClose = false; // by a tap beside the content
    ImageFilterType _imageFilterType = ImageFilterType::BLUR;
    ImageFilterColorType _imageFilterColorType = ImageFilterColorType::WHITE;
    Color _fadeColor;                 // of the veil that FADE lifts
    Color _backFadeColor{0, 0, 0, 1}; // of the layer under a SCALE_BACK_FADE view
    float _backFadeAlpha = 0.4f;
    // What SCALE_VERTICAL scales and fades.
    OptionalPtr<Node> _rootRect;
    OptionalPtr<CanvasGroup> _rootCanvasGroup;
    OptionalPtr<CanvasGroup> _contentCanvasGroup;
    OptionalPtr<SolidColor> _transitionImage; // the veil; made when it is missing
    float _transitionTime = 0.5f;
    float _transitionInitAlpha = 0.8f;
    bool _isCloseByEsc = true; // by the back key
    FIELDS(Component, safeAreaType, _openType, _enableClickSpaceClose, _imageFilterType, _imageFilterColorType,
           _fadeColor, _backFadeColor, _backFadeAlpha, _rootRect, _rootCanvasGroup, _contentCanvasGroup,
           _transitionImage, _transitionTime, _transitionInitAlpha, _isCloseByEsc)

    void Close(ViewCallBackStatus status = ViewCallBackStatus::SUCCESS_CLOSE);
    /// At once and without ceremony.
    void ForceClose(ViewCallBackStatus status);
    /// True for SUCCESS_CLOSE, at the end of the closing. Cancelled when the view was swept away with all others.
    Task<bool> WaitForAnswer();
    /// Until the view was opened and closed again, or is gone.
    Task<> WaitForClose();
    virtual void OnClickBlockLayer();

    /// True from the end of the opening to the beginning of the closing.
    Observed<bool>& IsOpened() { return _isOpened; }
    Observed<ImageFilterType>& BlurType() { return _blurType; }

    Ptr<RootView> rootView;

    /// For Ask and OpenView.
    static Task<Ptr<BaseLayoutViewController>> OpenWith(NamedLayout layout, std::function<Task<>(Component&)> fill,
                                                        bool showsIndicator = true);

protected:
    /// When the view is seen; one that grows from nothing has its full size by then.
    virtual void OnCreate() {}
    /// Before the closing animation.
    virtual Task<> OnPreClose() { return {}; }
    void Created() override { _blurType.Set(_imageFilterType); }

private:
    Task<> PlayOpen();
    Task<> PlayClose(ViewCallBackStatus status);
    Task<> LiftVeil();
    Task<> PlayVertical(bool opens);
    void Remove(ViewCallBackStatus status);

    Completion<bool> _answer;
    Observed<bool> _isOpened{false};
    Observed<ImageFilterType> _blurType{ImageFilterType::BLUR};
    bool _isEnding = false;
};

/// A view whose layout is at hand, and that takes taps from its first frame: it opens without the indicator.
class InstantViewController : public BaseLayoutViewController
{
public:
    static auto OpenWith(NamedLayout layout, std::function<Task<>(Component&)> fill)
    {
        return BaseLayoutViewController::OpenWith(std::move(layout), std::move(fill), false);
    }
};

/// Opens it and hands the arguments to its `SetData`. Ends when it begins to open; to wait for the player, see Ask.
template<std::derived_from<BaseLayoutViewController> View, class... Args>
Task<Ptr<View>> OpenView(LayoutOf<View> layout, Args... args)
{
    return asking::Open(std::move(layout), std::move(args)...);
}

template<class View, class... Args>
    requires(!asking::IsData<View, Args...>)
Task<Ptr<View>> OpenView(Args... args)
{
    return OpenView(asking::OwnLayout<View>(), std::move(args)...);
}

template<class View>
Task<Ptr<View>> OpenView(typename View::Data data)
{
    return OpenView(asking::OwnLayout<View>(), std::move(data));
}
