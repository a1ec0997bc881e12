/*
 * Shows the cards before and after a story, both filled by StoryTitle from the same scene context.
 * The opening card is built by LoadResources and ends when its animation reports through
 * OnAnimationEnd. The closing card is already in the layout, and its wait is a fixed time instead.
 */
#include "story/player/StoryTitleController.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "resources/LayoutOf.h"
#include "rules/EventUtil.h"
#include "rules/TutorialManager.h"
#include "story/StoryUtil.h"
#include "story/player/StoryController.h"

/// Says which story this is.
class StoryTitle final : public Component
{
public:
    static inline const LayoutOf<StoryTitle> LAYOUT{"misc/prefabs/page/story/title/storytitlelove_prefab"};

    Ptr<BaseText> _storyTypeText;
    Ptr<BaseText> _categoryText;
    Ptr<BaseText> _storyNumberText;
    Ptr<BaseText> _storyTitleText;
    FIELDS(Component, _storyTypeText, _categoryText, _storyNumberText, _storyTitleText)

    void SetData(const StorySceneContext& story)
    {
        ShowIfAny(*_storyTypeText, Message(story.storyType == StoryType::LOVE      ? Msg::STORY_TYPE_LOVE
                                           : story.storyType == StoryType::KARESHI ? Msg::STORY_TYPE_KARESHI
                                                                                   : Msg::STORY_TYPE_EVENT));
        ShowIfAny(*_categoryText, GetCategoryText(story));
        ShowIfAny(*_storyNumberText,
                  StoryUtil::GetStoryNumText(story.storyType, story.storyId, story.memberId, story.eventId));
        _storyTitleText->SetText(
            StoryUtil::GetStoryTitle(story.storyType, story.storyId, story.memberId, story.eventId, story.isDuoChoice));
    }

    // Releases AnimationStart of the opening card, which waits on animationEnd.
    void OnAnimationEnd() { animationEnd.Set(); }

    Completion<> animationEnd;

private:
    static void ShowIfAny(BaseText& label, const std::string& text)
    {
        // An empty text also hides the label's node, so a missing category or number leaves no
        // blank label.
        label.SetText(text);
        label.GetNode().SetActive(!text.empty());
    }

    /// Whose story it is. The prologue is everybody's.
    static std::string GetCategoryText(const StorySceneContext& story)
    {
        using EventUtil::Kind;
        // An event story names its member unless its kind is Smr or Mes. Any other story does so
        // once the first prologue step is cleared.
        const bool isOfOne =
            story.storyType == StoryType::EVENT
                ? EventUtil::GetKind(story.eventId) != Kind::Smr && EventUtil::GetKind(story.eventId) != Kind::Mes
                : TutorialManager::IsTutorialCleared(TutorialDefine::STORY_PROLOGUE_1);
        const DTOMember* member = Master<MemberMasterAccessor>().Find(story.memberId);
        // An unknown member gives an empty text, which hides the label.
        return isOfOne && member ? member->name : std::string();
    }
};
COMPONENT(StoryTitle, OnAnimationEnd)
COMPONENT(StoryTitleController)
COMPONENT(StoryEndController)

Task<> StoryTitleController::LoadResources()
{
    // With skipTitle no card is built and _title stays null, so AnimationStart must not be called
    // then.
    if (!_controller->Context().skipTitle)
        _title = co_await StoryTitle::LAYOUT.Instantiate(*_backImage);
}

Task<> StoryTitleController::AnimationStart()
{
    // The texts are set before the card is shown, so the old ones are never seen.
    _title->SetData(_controller->Context());
    _backImage->SetActive(true);
    co_await _title->animationEnd.Wait(DestroyToken());
    // The finished card stays for another quarter of a second.
    co_await Delay(0.25, DestroyToken());
    _backImage->SetActive(false);
}

Task<> StoryEndController::AnimationStart()
{
    _storyTitle->SetData(_controller->Context());
    _storyTitle->GetNode().SetActive(true);
    // Not waited for: the fade runs within the second below, leaving about 0.75 seconds with the
    // members gone.
    Fade(*_members, 0, 0.25);
    co_await Delay(1, DestroyToken());
}
