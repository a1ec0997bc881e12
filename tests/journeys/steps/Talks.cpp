// The ways into the talks, and what of the messenger no page opens.

#include "story/StoryUtil.h"
#include "story/talk/SnsSettingViews.h"
#include "story/talk/TalkPopups.h"
#include "story/talk/TalkScript.h"
#include "story/talk/TalkViewScroller.h"
#include "tests/journeys/run/Verb.h"

namespace
{

void Talks(Player&, const Step& step)
{
    // The two numbers of the step go on to the talks in their order, and the way back is set to
    // the love story page.
    StoryUtil::GoToTalks(static_cast<int>(step.Number(0)), static_cast<int>(step.Number(1)),
                         SnsTopSceneContext::BackType::LoveStoryPage);
}

void AddNotes()
{
    // An open talk is needed, since the notes are added to the list already on screen.
    auto& list = *Tree::FindFirst<Sns::TalkViewScroller>();
    list.AddTalk({.talkType = Sns::TALK_TYPE_ALL_READ});
    list.AddTalk({.talkType = Sns::TALK_TYPE_DATE_TIME, .message = "今日 18:20"});
    list.AddTalk({.talkType = Sns::TALK_TYPE_MEMBER_REMIND});
    // Reloading once after the three additions shows them together.
    list.ReloadScroller(false);
}

// Each sample is started without being waited for, except "notes", which changes the open talk
// before the step returns.
void TalkSample(Player&, const Step& step)
{
    if (step.Says(0, "sort"))
        OpenView<SnsTalkSortViewController>(SnsTalkSortViewController::SortType::NEW_TIME).Forget();
    else if (step.Says(0, "themes"))
        OpenView<SnsSkinListViewController>(1).Forget();
    else if (step.Says(0, "replay"))
        TalkReplayPopup::ShowTalkReplayPopup().Forget();
    else if (step.Says(0, "notes"))
        AddNotes();
    else
        throw std::runtime_error("there is no such sample");
}

const Verb UNNAMED[]{{"talks", Talks}, {"talk-sample", TalkSample}};

} // namespace
