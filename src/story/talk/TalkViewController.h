#pragma once

#include "shell/view/BaseLayoutViewController.h"

class BaseText;
class KeyTalkMarks;
class TalkUserAnswerWindow;
namespace engine
{
class Image;
}
namespace Sns
{
struct TalkCellData;
class TalkScript;
class TalkViewScroller;
} // namespace Sns

struct TalkViewContext
{
    int memberId = 0;
    int routeId = 0;
    int keyTalkId = 0;
    std::function<void()> callBackClose; // when the server has noted the talk as read
};

/// Plays one key talk. An unread one comes message by message, as he types it, and ends with its hints; one that was
/// read is there at once. Nothing is kept of a talk that is left early.
class TalkViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<TalkViewController> LAYOUT{LayoutUiViewName::SNS_TALK_VIEW};
    using Data = TalkViewContext;

    void SetData(const TalkViewContext& context);

    void OnClickClose() { Close(); }
    void OnClickMenu();
    void OnClickEndLayer() { _endLayer->SetActive(false); }

    FIELDS(BaseLayoutViewController, _viewScroller, _answerWindow, _talkName, _memberIcon, _unread, _unreadNumber,
           _backAnimation, _endLayer, _hints, _marks)

protected:
    void OnCreate() override { Enter().Forget(); }

private:
    Task<> Enter();
    Task<> ShowMemberMessage(Sns::TalkCellData message, int lastMessageId);
    /// Gives the answer that was sent.
    Task<const Sns::TalkCellData*> ShowUserInput(const Sns::TalkScript& script, int messageId);
    Task<> SetTalkEnd();
    Task<> Pause(double seconds);

    Ptr<Sns::TalkViewScroller> _viewScroller;
    Ptr<TalkUserAnswerWindow> _answerWindow;
    Ptr<BaseText> _talkName;
    Ptr<Image> _memberIcon;
    Ptr<Node> _unread;
    Ptr<BaseText> _unreadNumber;
    Ptr<Node> _backAnimation; // invites to leave
    Ptr<Node> _endLayer;
    std::vector<Ptr<BaseText>> _hints;
    Ptr<KeyTalkMarks> _marks;

    TalkViewContext _context;
    bool _isRead = false; // when it was opened
};
