#pragma once

#include "engine/base/Node.h"

#include <set>

class BaseButton;

/// Tells of a lost connection and answers every request and download that waits on it. There is one, kept by the popup
/// layer; it has no frame and never becomes the top popup.
class ConnectionErrorPopup : public Component
{
public:
    MEMBER_ENUM(ErrorType, int, API = 0, RESOURCE = 1)

    Ptr<Node> _downloadErr;
    Ptr<Node> _apiErr;
    Ptr<Node> _toTitle;
    Ptr<BaseButton> _closeButton;
    Ptr<BaseButton> _retryButton;
    Ptr<BaseButton> _titleButton;
    Ptr<Node> content;
    FIELDS(Component, _downloadErr, _apiErr, _toTitle, _closeButton, _retryButton, _titleButton, content)

    /// A second error while it is open is answered together with the first. After a critical one there is only the way
    /// back to the title page.
    void Open(ErrorType errorType, bool critical);
    bool IsOpen() const { return _isOpen; }

    /// Each kind that the player gave up by the close button.
    Event<ErrorType> cancelSubject;
    /// The player goes back to the title.
    inline static Event<> onGivenUp;

    Task<> OnClickRetry();
    Task<> OnClickClose();
    Task<> OnClickTitle();

private:
    void ShowButtons();
    bool CanClick();
    void GiveUp();
    Task<std::set<ErrorType>> ClosePopup();

    std::set<ErrorType> _errorTypes;
    bool _isCritical = false;
    bool _isOpen = false;
    double _nextCanClickTime = 0;
};
