/*
 * Connects buttons and commands by subscriptions that the caller must keep: the command's state
 * enables the button, and clicks execute the command. Each function takes the list of the one
 * before it and adds one subscription.
 */
#include "controls/extension/YarboReactiveExtension.h"

YarboReactiveExtension::Subscriptions YarboReactiveExtension::SubscribeToInteractable(Observed<bool>& source,
                                                                                      BaseButton& baseButton)
{
    Subscriptions subscriptions;
    subscriptions.push_back(source.Subscribe(
        [button = Ptr<BaseButton>(&baseButton)](bool isEnabled)
        {
            // The subscription may outlive the button, so the pointer is tested at each change.
            if (button)
                button->SetEnable(isEnabled);
        }));
    return subscriptions;
}

YarboReactiveExtension::Subscriptions YarboReactiveExtension::BindTo(const ReactiveCommand& command, BaseButton& button)
{
    Subscriptions subscriptions = SubscribeToInteractable(command.CanExecute(), button);
    // The lambda holds a copy of the command, which shares its state, so the binding works on
    // after the caller's own object is gone.
    subscriptions.push_back(button.onClick.Subscribe([command] { command.Execute(); }));
    return subscriptions;
}

YarboReactiveExtension::Subscriptions YarboReactiveExtension::BindToOnClick(const ReactiveCommand& command,
                                                                            BaseButton& button,
                                                                            ReactiveCommand::Handler asyncOnClick)
{
    Subscriptions subscriptions = BindTo(command, button);
    subscriptions.push_back(command.Subscribe(std::move(asyncOnClick)));
    return subscriptions;
}
