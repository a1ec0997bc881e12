/*
 * Fills the rows of three lists: battles, love stories and boyfriend stories. A row can be filled
 * again with other data, so a fill sets its switches both ways or hides the part that it skips,
 * and a battle row also stops its running slide. Battle and love story rows switch their button
 * off while locked. A boyfriend story can be tapped while still locked; the tap then goes through
 * Unlock, which asks about the keys and posts the release before the story is read.
 */
#include "member/love/LoveListCells.h"

#include "api/endpoints/StoryRequests.h"
#include "api/localsave/Entries.h"
#include "api/userdata/Store.h"
#include "battle/EnemyDataUtil.h"
#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/display/TextUnits.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleStage.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Message.h"
#include "popup/confirm/UseItemConfirmPopup.h"
#include "rules/LoveUtil.h"
#include "rules/MemberUtil.h"
#include "rules/TutorialManager.h"
#include "story/StoryUtil.h"

COMPONENT(BattleListCell, OnClick)
COMPONENT(LoveStoryListCell, OnClick)
COMPONENT(KareshiStoryListCellView, OnClick)

namespace
{

// An empty text hides the condition, so callers pass one when there is nothing to tell.
void ShowCondition(UnlockCondition& condition, const std::string& text)
{
    condition.GetNode().SetActive(!text.empty());
    condition.SetData(text);
}

bool IsCurrent(int memberId)
{
    return Entries::Contains(MemberUtil::GetCurrentMemberIds(), memberId);
}

/// The list opens no story that was never read, even when no battle is missing: the button of the next one does.
std::string ConditionOf(const LoveProgress::StoryEntry& story)
{
    // A missing battle is told first. Only when that text is empty can the hint at the next
    // story's button appear, and only for an unreleased story of a current member; otherwise the
    // result is empty and ShowCondition hides it.
    const std::string battle = LoveUtil::GetStoryConditionText(story.memberId, story.routeId);
    const bool opensByButton = battle.empty() && !story.isReleased && IsCurrent(story.memberId);
    return opensByButton ? Message(Msg::QUEST_UNLOCK_BY_NEXT_STORY) : battle;
}

} // namespace

// ---- Battles ----

void BattleListCell::UpdateContent(const Data& data)
{
    SetData(data);
    // Must come before the parking below, which it would otherwise undo.
    ResetPosition();
    if (Entries::Contains(GetContext().Data<Parked>().battleIds, data.BattleId()))
        ReadySlideInAnimation();
}

void BattleListCell::SetData(const Data& data)
{
    // A locked battle gets blank marks, whatever the player's data holds for it.
    const BaseUserBattleModel marks = data.isReleased ? data.userBattleData : BaseUserBattleModel();
    ShowAttributes(*data.battleStageMaster);
    _title->SetText(data.battleStageMaster->title);
    _missionMarks.at(0)->SetActive(marks.IsClearedMission1());
    _missionMarks.at(1)->SetActive(marks.IsClearedMission2());
    _missionMarks.at(2)->SetActive(marks.IsClearedMission3());
    // The check for release keeps a locked battle, whose marks are blank, from being shown as new.
    _newMark->SetActive(data.isReleased && marks.battleId == 0);
    _clearMark->SetActive(marks.IsFirstCleard());
    _grayOut->SetActive(!data.isReleased);
    ShowCondition(*_unlockCondition, LoveUtil::GetBattleConditionText(data.memberId, data.BattleId()));
    _fulfilled->SetActive(data.isReleased);
    _button->SetEnable(data.isReleased);
    if (!TutorialManager::IsTutorialCleared(TutorialDefine::MEMBER_PAGE_TO_BATTLE))
    {
        const DTOBattleLoveMember* first = Master<BattleLoveMemberMasterAccessor>().Find(
            data.memberId, TutorialDefine::QUEST_STAGE_ID, QuestDifficulty::NORMAL);
        // Other rows pass 0 rather than skip the call, since the row may have carried the mark for
        // an earlier battle. A stage that is not found gives 0 too.
        TutorialFocusTarget::Mark(*_movingPart,
                                  first && first->id == data.BattleId() ? TutorialDefine::BATTLE_LIST_BATTLE_1 : 0);
    }
}

void BattleListCell::ShowAttributes(const BaseBattleStage& stage)
{
    // The loop ends only when no child is left, so each one must be gone at once; a delayed
    // removal would keep it running forever.
    while (!_attributeRoot->Children().empty())
        _attributeRoot->Children().back()->DestroyNow();
    // One icon for each place, taken from the first of its enemies, so no place may have an empty
    // list.
    for (const auto& [place, enemyIds] : stage.ConvertEnemyIds())
        SpriteLoader::LoadAttributeImage(EnemyDataUtil::FindEnemy(0, enemyIds.front()).attribute,
                                         _attribute->Instantiate(*_attributeRoot).Get<Image>())
            .Forget();
}

void BattleListCell::ResetPosition()
{
    // The tween must be stopped first, or it would go on moving the part after the reset.
    _slide.Kill();
    _movingPart->SetX(0);
}

void BattleListCell::ReadySlideInAnimation()
{
    // A part 200 wide waits at x 300, one and a half widths to the side, until
    // PlaySlideInAnimation brings it back to 0.
    _movingPart->SetX(1.5f * _movingPart->Width());
}

void BattleListCell::PlaySlideInAnimation(double delay)
{
    // Kept in _slide so that ResetPosition can stop it when the row is filled again.
    _slide = Tween::PositionX(*_movingPart, 0, animaTime).SetEase(Ease::OutCubic).SetDelay(delay);
}

void BattleListCell::OnClick()
{
    // A cell that stands outside a list ignores the tap.
    if (IsInList())
        OnClickCell();
}

// ---- Love stories ----

void LoveStoryListCell::UpdateContent(const Data& data)
{
    // Called for each entry, not just for coming ones, because it also switches the story part
    // back on in a row that showed a coming one.
    if (ShowComingSoonImageIfNeeded(data))
        return;

    const bool isStory = data.loveStoryState == LoveStoryState::Story;
    _stateIcon->Change(std::to_underlying(data.loveStoryState));
    _storyNum->GetNode().SetActive(isStory);
    _storyNum->SetText(StoryUtil::GetStoryNumText(StoryType::LOVE, data.storyId, data.memberId));
    _title->SetText(StoryUtil::GetStoryTitle(StoryType::LOVE, data.storyId, data.memberId));
    _readMark->SetActive(Store<UserStoryMember>().IsStoryRead(data.memberId, data.storyId));
    // The master row is looked up only for a story, as the result is used without a null check;
    // other states get an empty reward.
    _rewardIcon
        ->SetFirstReward(isStory ? Master<LoveStoryMasterAccessor>().Find(data.memberId, data.storyId)->reward : "")
        .Forget();
    _grayOut->SetActive(!data.isReleased);
    ShowCondition(*_unlockCondition, ConditionOf(data));
    _button->SetEnable(data.isReleased);
}

bool LoveStoryListCell::ShowComingSoonImageIfNeeded(const Data& data)
{
    const bool isComing = data.loveStoryState == LoveStoryState::ComingSoon;
    _comingSoon->SetActive(isComing);
    _story->SetActive(!isComing);
    if (isComing)
    {
        // Set here because UpdateContent returns before it reaches its own lines for the overlay
        // and the button.
        _grayOut->SetActive(true);
        _button->SetEnable(false);
        _releaseSchedule->SetText(
            Master<LoveRouteMasterAccessor>().Find(data.memberId, data.routeId)->nextStoryReleaseScheduleText);
    }
    return isComing;
}

void LoveStoryListCell::OnClick()
{
    OnClickCell();
}

// ---- Boyfriend stories ----

void KareshiStoryListCellView::SetData(const Data& data)
{
    // Stored first, as SetLock and OnClick read it from the field.
    _data = data;
    const bool isStory = data.unitType == Data::UnitType::StoryCell;
    _chapterPart->SetActive(!isStory);
    _storyPart->SetActive(isStory);
    _chapterTitle->SetText(data.chapterTitle);
    if (!isStory)
        return;

    _rewardIcon->SetFirstReward(data.reward).Forget();
    _readMark->SetActive(Store<UserStoryKareshi>().IsStoryRead(data.memberId, data.storyId));
    _storyNum->SetText(StoryUtil::GetStoryNumText(StoryType::KARESHI, data.storyId, data.memberId));
    _title->SetText(data.storyTitle);
    SetLock(!LoveProgress::IsKareshiStoryReleased(data.memberId, data.storyId));
    // In reach is not the same as released: a locked story in reach can still be tapped, which is
    // how OnClick comes to Unlock.
    _button->SetEnable(LoveProgress::IsKareshiStoryInReach(data));
}

void KareshiStoryListCellView::SetLock(bool isUnreleased)
{
    _grayOut->SetActive(isUnreleased);
    const auto keys = DataConvertUtil::FirstRewardData(_data.needKeys);
    // The price is shown only if there is one, the story is locked and the member is current;
    // Unlock makes the same demand on the member.
    const bool showsKeys = keys && isUnreleased && IsCurrent(_data.memberId);
    ShowCondition(*_unlockCondition, showsKeys ? Message(Msg::COMMON_TXT_STORY_RELEASE_USE_ITEM, keys->number) : "");
    if (showsKeys)
        SpriteLoader::reward.LoadItemImage(keys->masterId, _keyImage).Forget();
}

Task<> KareshiStoryListCellView::OnClick()
{
    const Data story = _data; // the row may show another one after the wait
    // The overlay serves as the lock flag that SetLock has set. An open story skips Unlock and is
    // read without a wait.
    if (_grayOut->IsActive() && !co_await Unlock(story))
        co_return;
    // The row may have been destroyed during the wait, and the callback must not run then.
    if (Exists())
        OnClickReadCallback(story);
}

// Takes the story by value, so that the copy lives in the coroutine through both waits. The result
// is true only when the release request was answered with ok.
Task<bool> KareshiStoryListCellView::Unlock(Data story)
{
    if (!IsCurrent(story.memberId))
        co_return false;
    // A story without a key price skips the popup and goes straight to the request; declining the
    // popup ends here with nothing posted.
    if (const auto keys = DataConvertUtil::FirstRewardData(story.needKeys);
        keys && !co_await UseItemConfirmPopup::ShowUseItemConfirmPopup(
                    {Message(Msg::COMMON_TXT_RELEASE_STORY_CONFIRM, keys->name), keys->masterId, keys->number}))
        co_return false;
    co_return (co_await StoryReleaseKareshiRequest().Post({.memberId = story.memberId, .storyId = story.storyId})).ok;
}
