/*
 * Picks the extras for a reading by its kind of event, from makers that the events register, and
 * supplies the plain answer data.
 */
#include "story/player/StoryEventExtras.h"

#include "story/player/StoryController.h"

// The text ends at the first "-": "Yes-3-10" gives "Yes", and "Yes" stays whole.
std::shared_ptr<IChoiceData> IChoseDataManager::CreateChoiceData(int lineId, int, std::string_view entry, int gotoId)
{
    auto choice = std::make_shared<IChoiceData>();
    choice->LineId = lineId;
    choice->Message = entry.substr(0, entry.find('-'));
    choice->GotoId = gotoId;
    return choice;
}

// Built on first use, because Add may run while other files' globals are still being initialised.
std::map<EventUtil::Kind, StoryEventExtras::Maker>& StoryEventExtras::Makers()
{
    static std::map<EventUtil::Kind, Maker> makers;
    return makers;
}

std::unique_ptr<StoryEventExtras> StoryEventExtras::For(StoryController& story)
{
    if (story.Context().storyType == StoryType::EVENT)
        if (const auto maker = Makers().find(EventUtil::GetKind(story.Context().eventId)); maker != Makers().end())
            return maker->second(story);
    return std::make_unique<StoryEventExtras>();
}
