#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/SolidColor.h"
#include "shell/page/BaseUISceneContext.h"

class RootView;

/// The base of every full-screen view: content over the page and under the popups. Stands on the root of the view's
/// layout. Open one with YarboUiViewManager::Open.
class BaseLayoutViewController : public Component
{
public:
    using CloseAction = std::function<void(ViewCallBackStatus)>;

    SceneSafeAreaType safeAreaType = SceneSafeAreaType::ALL_ZERO;
    ViewOpenType _openType = ViewOpenType::NONE;
    bool _enableClickSpaceClose = false; // by a tap beside the content
    ImageFilterType _imageFilterType = ImageFilterType::BLUR;
    ImageFilterColorType _imageFilterColorType = ImageFilterColorType::WHITE;
    Color _fadeColor;                 // of the veil that FADE lifts
    Color _backFadeColor{0, 0, 0, 1}; // of the layer under a SCALE_BACK_FADE view
    float _backFadeAlpha = 0.4f;
    Ptr<Node> _rootRect; // what SCALE_VERTICAL scales
    Ptr<CanvasGroup> _rootCanvasGroup;
    Ptr<CanvasGroup> _contentCanvasGroup;
    Ptr<SolidColor> _transitionImage; // the veil; made when it is missing
    float _transitionTime = 0.5f;
    float _transitionInitAlpha = 0.8f;
    bool _isCloseByEsc = true; // by the back key
    FIELDS(Component, safeAreaType, _openType, _enableClickSpaceClose, _imageFilterType, _imageFilterColorType,
           _fadeColor, _backFadeColor, _backFadeAlpha, _rootRect, _rootCanvasGroup, _contentCanvasGroup,
           _transitionImage, _transitionTime, _transitionInitAlpha, _isCloseByEsc)

    /// Before the view is seen.
    virtual Task<> PreCreate(std::shared_ptr<BaseUIViewContext>) { return {}; }
    void Create(std::shared_ptr<BaseUIViewContext> context);

    void Close(ViewCallBackStatus status = ViewCallBackStatus::SUCCESS_CLOSE);
    /// At once and without ceremony.
    void ForceClose(ViewCallBackStatus status);
    /// Until the view was opened and closed again, or is gone.
    Task<> WaitForClose();
    virtual void OnClickBlockLayer();

    /// True from the end of the opening to the beginning of the closing.
    Observed<bool>& IsOpened() { return _isOpened; }
    Observed<ImageFilterType>& BlurType() { return _blurType; }
    void SetCloseAction(CloseAction action) { _closeAction = std::move(action); }

    template<class Context>
    std::shared_ptr<Context> GetViewContext() const
    {
        return std::dynamic_pointer_cast<Context>(_viewContext);
    }

    Ptr<RootView> rootView;

protected:
    virtual void OnCreate() = 0;
    /// Before the closing animation.
    virtual Task<> OnPreClose() { return {}; }
    void Created() override { _blurType.Set(_imageFilterType); }

private:
    Task<> PlayOpen();
    Task<> PlayClose(ViewCallBackStatus status);
    Task<> LiftVeil();
    Task<> PlayVertical(bool opens);
    void Remove(ViewCallBackStatus status);

    std::shared_ptr<BaseUIViewContext> _viewContext;
    CloseAction _closeAction;
    Observed<bool> _isOpened{false};
    Observed<ImageFilterType> _blurType{ImageFilterType::BLUR};
    bool _isEnding = false;
};
