#pragma once

#include "engine/base/Node.h"

class BaseButton;
class BaseText;
namespace engine
{
class CanvasGroup;
}

/// A window in which somebody speaks, step by step. The template is ui/message_window.
///     co_await window->Show(token);
///     co_await window->SetMessage(text, token);
///     co_await window->WaitUntilTap(token);
/// A step that is cancelled leaves the window as it is at that moment.
class MessageComponent final : public Component
{
public:
    const std::string& GetHeader() const;
    void SetHeader(std::string header);
    const std::string& GetMessage() const;
    /// Shows it whole, at once.
    void SetMessageAtOnce(std::string message);
    bool IsTapIconEnabled() const { return _tapIcon->IsActive(); }
    void SetTapIconEnabled(bool enabled) { _tapIcon->SetActive(enabled); }
    bool IsHeaderEnabled() const { return _header->IsActive(); }
    void SetHeaderEnabled(bool enabled) { _header->SetActive(enabled); }

    /// Types it, with the player's names put in, at the player's speed; a tap cuts that short. Ends when all of it
    /// shows, or when another message takes its place.
    Task<> SetMessage(std::string message, CancelToken token = {});
    Task<> Show(CancelToken token = {});
    /// Also clears both texts.
    Task<> Hide(CancelToken token = {});
    Task<> WaitUntilTap(CancelToken token = {});

    FIELDS(Component, _headerText, _messageText, _tapIcon, _header, _canvasGroup, _tapAreaButton)

private:
    Task<> NextTap(CancelToken token);
    Task<> FadeTo(float alpha, CancelToken token);

    Ptr<BaseText> _headerText;
    Ptr<BaseText> _messageText;
    Ptr<Node> _tapIcon;
    Ptr<Node> _header;
    Ptr<CanvasGroup> _canvasGroup;
    OptionalPtr<BaseButton> _tapAreaButton; // without it, a tap anywhere counts
    int _messages = 0;                      // how many it has shown
};
