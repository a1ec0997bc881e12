/*
 * Shows how far the player has read a route's talks and lets him leave them. SetData must run
 * before the buttons are used, since IsAllRead and OnClickPositive work on the _data it stores.
 * The read state is asked from the store each time and not kept.
 */
#include "story/talk/TalkPopups.h"

#include "api/userdata/UserLoveRoute.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveRoute.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/MessagePopup.h"
#include "story/StoryUtil.h"

COMPONENT(KeyTalkMarks)
COMPONENT(TalkMenuPopup)
COMPONENT(TalkReplayPopup)

void KeyTalkMarks::Show(int memberId, int routeId)
{
    const std::vector<int> talks = Master<LoveRouteMasterAccessor>().GetKeyTalkIds(memberId, routeId);
    // Marks and talks pair up by position; at() throws if the layout has more marks than the route
    // has talks.
    for (std::size_t i = 0; i < _readMarks.size(); ++i)
        _readMarks[i]->SetActive(Store<UserLoveRoute>().IsKeyTalkRead(memberId, routeId, talks.at(i)));
}

void TalkMenuPopup::SetData(const Data& data)
{
    _data = data;
    // Used without a null test, so the route must exist.
    const int storyId = Master<LoveRouteMasterAccessor>().Find(data.memberId, data.routeId)->releaseStoryId;
    _chapterText->SetText(StoryUtil::GetStoryNumText(StoryType::LOVE, storyId, data.memberId));
    _storyNameText->SetText(StoryUtil::GetStoryTitle(StoryType::LOVE, storyId, data.memberId));
    _marks->Show(data.memberId, data.routeId);
    _caution->SetActive(!IsAllRead());
}

bool TalkMenuPopup::IsAllRead() const
{
    return Store<UserLoveRoute>().IsAllKeyTalkRead(_data.memberId, _data.routeId);
}

Task<> TalkMenuPopup::OnClickPositive()
{
    // A no leaves this popup open. The warning about unread talks stays empty once they are read.
    if (!co_await Ask<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                     .message = Message(Msg::STORY_CLOSE_KEY_TALK),
                                     .warning = IsAllRead() ? std::string() : Message(Msg::STORY_SAVE_KEY_TALK)}))
        co_return;
    Close(true);
    StoryUtil::LeaveTalks(MakePage(LoveMemberMainPageContext{.memberId = _data.memberId}));
}
