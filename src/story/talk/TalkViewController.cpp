/*
 * Walks the script from its first id to its end, going from message to message by jumpTo, and
 * hands the rows to the scroller. Enter relies on the context and read state that SetData stored.
 * A read talk runs through without typing and takes its answers from the script where it has them.
 * An unread one pauses, asks the player, and reports to the server before the hints appear. Added
 * rows stay unseen until a reload.
 */
#include "story/talk/TalkViewController.h"

#include "api/endpoints/LoveRequests.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveHint.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "rules/StoryText.h"
#include "story/talk/TalkPopups.h"
#include "story/talk/TalkScript.h"
#include "story/talk/TalkUserAnswerWindow.h"
#include "story/talk/TalkViewScroller.h"

using namespace Sns;

COMPONENT(TalkViewController, OnClickClose, OnClickMenu, OnClickEndLayer)

namespace
{
/// After one of his messages, in seconds.
double LongestPause()
{
    // A constant that cannot be read costs the pause, not the talk: the limit becomes 0 and Pause
    // skips the wait.
    try
    {
        return Constant::SNS_TALK_MEMBER_MESSAGE_MAX_WAIT_TIME();
    }
    catch (const std::runtime_error& error)
    {
        LogError("{}", error.what());
        return 0;
    }
}
} // namespace

void TalkViewController::SetData(const TalkViewContext& context)
{
    _context = context;
    _isRead = Store<UserLoveRoute>().IsKeyTalkRead(context.memberId, context.routeId, context.keyTalkId);

    const int speaker = Master<LoveKeytalkMasterAccessor>().GetFirstMessageMemberId(context.keyTalkId);
    _talkName->SetText(Master<MemberMasterAccessor>().GetMemberName(speaker));
    SpriteLoader::member.LoadMemberImage(_memberIcon, MemberSizeType::S, speaker).Forget();

    const int unread = CountOtherUnreadTalks(context.memberId, context.routeId, context.keyTalkId);
    _unread->SetActive(unread > 0);
    _unreadNumber->SetText(unread);
    Keep(_answerWindow->onRise.Subscribe([this](float height) { _viewScroller->MakeRoom(height); }));
}

void TalkViewController::OnClickMenu()
{
    TalkMenuPopup::ShowTalkMenuPopup({_context.memberId, _context.routeId}).Forget();
}

Task<> TalkViewController::Enter()
{
    const TalkScript script(_context.keyTalkId);
    const int lastMessageId = script.GetEndMessageId(_isRead);
    std::set<int> passed; // since the player last answered: a circle without him would never end

    int id = EPISODE_START_ID;
    while (id != EPISODE_END_ID)
    {
        const TalkCellData* message = script.Find(id);
        if (message && message->talkType == TALK_TYPE_END)
            break;
        // Stops at an unknown id, a kind outside the range, or a message met again since the last
        // answer. The kinds are compared as a range, so the order of the enum's values matters.
        // This way out does not reach SetTalkEnd, so nothing is reported as read.
        if (!message || message->talkType < TALK_TYPE_MEMBER_MESSAGE || message->talkType > TALK_TYPE_MEMBER_STAMP ||
            !passed.insert(id).second)
        {
            LogError("talk {} cannot go on at its message {}", _context.keyTalkId, id);
            co_return _viewScroller->ReloadScroller(false);
        }

        // Where the script holds no answer to replay, the player is asked even in a read talk. In
        // both cases message then points to the answer, so the jumpTo below follows that answer's
        // branch.
        if (message->talkType != TALK_TYPE_USER_MESSAGE)
            co_await ShowMemberMessage(*message, lastMessageId);
        else if (const TalkCellData* replayed = _isRead ? script.GetReplayedAnswer(id) : nullptr)
            _viewScroller->AddTalk(*(message = replayed));
        else
        {
            message = co_await ShowUserInput(script, id);
            passed.clear();
        }
        id = message->jumpTo;
    }

    if (_isRead)
        _viewScroller->ReloadScroller(false);
    else
        co_await SetTalkEnd();
}

Task<> TalkViewController::ShowMemberMessage(TalkCellData message, int lastMessageId)
{
    // With lastMessageId 3 in an unread talk, messages 1 and 2 are just added, 3 reloads the list
    // without a glide and pauses, and from 4 on they are typed.
    const bool isTyped = !_isRead && message.messageId > lastMessageId;
    if (isTyped && message.waitTime > 0)
    {
        _viewScroller->AddWritingMemberAnimation(message.memberId);
        co_await Pause(message.waitTime);
        // Must come before AddTalk, since the writing row is taken off only while it is the last
        // one. The list still shows it until the reload below.
        _viewScroller->RemoveWritingMemberAnimation();
    }
    _viewScroller->AddTalk(message);
    if (!isTyped && message.messageId != lastMessageId)
        co_return;
    _viewScroller->ReloadScroller(isTyped);
    // For a typed message, a waitTime of 5 with a limit of 2 gives 5 seconds of writing and then 2
    // of rest.
    co_await Pause(std::min<double>(message.waitTime, LongestPause()));
}

Task<const TalkCellData*> TalkViewController::ShowUserInput(const TalkScript& script, int messageId)
{
    const std::vector<const TalkCellData*> answers = script.GetUserAnswerList(messageId, _isRead);
    std::vector<std::string> texts;
    for (const TalkCellData* answer : answers)
        texts.push_back(StoryUtil::ReplaceUserName(answer->message));

    _viewScroller->ReloadScroller(true);
    // The window returns an index into texts, which has the same order as answers; at() throws if
    // it lies outside.
    const TalkCellData* sent = answers.at(co_await _answerWindow->Ask(std::move(texts)));
    _viewScroller->AddTalk(*sent);
    _viewScroller->ReloadScroller(true);
    co_await Pause(sent->waitTime);
    co_return sent;
}

Task<> TalkViewController::Pause(double seconds)
{
    if (seconds > 0)
        co_await Delay(seconds, DestroyToken());
}

Task<> TalkViewController::SetTalkEnd()
{
    const auto read =
        co_await LoveKeyTalkReadRequest().Post({.memberId = _context.memberId, .keytalkId = _context.keyTalkId});
    if (!read.ok)
        co_return;
    if (_context.callBackClose)
        _context.callBackClose();
    if (!Exists())
        co_return;

    const std::vector<int> hintIds =
        Master<LoveRouteMasterAccessor>().GetHints(_context.memberId, _context.routeId, _context.keyTalkId);
    // Stops at the shorter list: with two hints and three labels, the third label keeps what its
    // layout gave it.
    for (std::size_t i = 0; i < std::min(hintIds.size(), _hints.size()); ++i)
        _hints[i]->SetText(Master<LoveHintMasterAccessor>().Require(hintIds[i]).name);
    _marks->Show(_context.memberId, _context.routeId);
    _backAnimation->SetActive(true);
    _endLayer->SetActive(true);
}
