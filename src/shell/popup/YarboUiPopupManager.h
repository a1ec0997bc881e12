#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/base/ComponentClass.h"
#include "shell/popup/BasePopup.h"
#include "shell/popup/ConnectionErrorPopup.h"

class MessagePopup;
class YarboPopupController;

namespace engine
{
class Layout;
}

/// Opens popups:
///
///     const auto popup = co_await YarboUiPopupManager::Instance()->Show<TermsPopup>(path, [](TermsPopup& popup) {
///         popup.callBackConfirmed = ...;
///     });
///     co_await popup->WaitForClose();
///
/// The task ends when the popup begins to open, not when it closes. A popup that cannot be opened fails it.
class YarboUiPopupManager : public SingletonComponent<YarboUiPopupManager>
{
public:
    YarboPopupController* GetController() const { return _yarboPopupController; }
    void SetController(Ptr<YarboPopupController> controller) { _yarboPopupController = std::move(controller); }

    template<class Popup>
    Task<Ptr<Popup>> Show(std::string path, std::function<void(Popup&)> beforeOpenCallback = {})
    {
        const Ptr<Popup> popup = co_await InstantiatePopup<Popup>(path);
        if (beforeOpenCallback)
            beforeOpenCallback(*popup);
        co_await Open(popup);
        co_return popup;
    }

    /// The same with a preparation that waits.
    template<class Popup>
    Task<Ptr<Popup>> ShowAsync(std::string path, std::function<Task<>(Popup&)> beforeOpenCallback = {})
    {
        const Ptr<Popup> popup = co_await InstantiatePopup<Popup>(path);
        if (beforeOpenCallback)
            co_await Prepare(beforeOpenCallback(*popup));
        co_await Open(popup);
        co_return popup;
    }

    /// The same from a layout that is there already.
    template<class Popup>
    Task<Ptr<Popup>> Show(std::shared_ptr<const Layout> layout, std::function<void(Popup&)> beforeOpenCallback = {})
    {
        const Ptr<Popup> popup = InstantiatePopup<Popup>(*layout);
        if (beforeOpenCallback)
            beforeOpenCallback(*popup);
        co_await Open(popup);
        co_return popup;
    }

    /// The content alone, to be filled and opened later.
    template<class Popup>
    Task<Ptr<Popup>> InstantiatePopup(std::string path)
    {
        co_return &As<Popup>(*co_await Instantiate(path));
    }
    template<class Popup>
    Ptr<Popup> InstantiatePopup(const Layout& layout)
    {
        return &As<Popup>(Instantiate(layout));
    }
    Task<> Open(Ptr<BasePopup> popup);

    /// Opens as it stands in its layout; title, text, buttons and callbacks are set on it afterwards.
    Task<Ptr<MessagePopup>> ShowSimpleMessagePopup();
    void ShowErrorRetryPopup(ConnectionErrorPopup::ErrorType errorType, bool critical);

    bool HasOpen() const;
    void CloseTop();
    void CloseAll();

private:
    static Task<Ptr<BasePopup>> Instantiate(std::string path);
    static BasePopup& Instantiate(const Layout& layout);
    static Task<> Prepare(Task<> preparation);

    template<class Popup>
    static Popup& As(BasePopup& content)
    {
        if (auto* popup = dynamic_cast<Popup*>(&content))
            return *popup;
        content.GetNode().Destroy();
        throw std::runtime_error(content.GetNode().name + " is another kind of popup");
    }

    Ptr<YarboPopupController> _yarboPopupController;
};
