#pragma once

#include "controls/button/BaseButton.h"
#include "controls/extension/ReactiveCommand.h"

/// Ties buttons to what they do. What is tied stays so as long as the result is kept.
struct YarboReactiveExtension
{
    using Subscriptions = std::vector<Subscription>;

    /// The button is enabled while the value is true.
    [[nodiscard]] static Subscriptions SubscribeToInteractable(Observed<bool>& source, BaseButton& baseButton);

    /// A click executes the command, and the button is enabled while it can be executed.
    [[nodiscard]] static Subscriptions BindTo(const ReactiveCommand& command, BaseButton& button);
    /// The same, with what the command does.
    [[nodiscard]] static Subscriptions BindToOnClick(const ReactiveCommand& command, BaseButton& button,
                                                     ReactiveCommand::Handler asyncOnClick);
};
