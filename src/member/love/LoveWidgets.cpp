/*
 * Fills the love page's widgets from the progress rules and the master tables. The button for the
 * next story keeps the step it was last given, and the drawing of the cost, the view for a
 * finished route and the click all work from that copy, so it has to be set before them. Pictures
 * load through tasks that are handed back to the caller, while texts and switches are set
 * directly.
 */
#include "member/love/LoveWidgets.h"

#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/display/TextUnits.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/LoveMessage.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveListCells.h"
#include "rules/LoveUtil.h"
#include "story/StoryUtil.h"
#include "ui/movie/MemberMovieArea.h"

COMPONENT(ItemNumArea)
COMPONENT(NextStoryButton, OnClick)
COMPONENT(LoveMemberArea)
COMPONENT(BattleUnlockedPopup)

Task<> ItemNumArea::SetData(int itemId, int itemNum, bool isEvent)
{
    _num->SetText(itemNum);
    // The same id is looked up among event items or ordinary items, so the flag has to match where
    // the id came from.
    return isEvent ? SpriteLoader::reward.LoadEventItemImage(itemId, _image)
                   : SpriteLoader::reward.LoadItemImage(itemId, _image);
}

Task<> NextStoryButton::SetData(int memberId)
{
    // Stored first, because ShowCost and SetAllRouteClearedView read it, and OnClick passes it on
    // later.
    _response = LoveProgress::GetNextStep(memberId);
    _storyNum->GetNode().SetActive(!_response.end);
    _routeStateIcon->GetNode().SetActive(!_response.end);
    if (_response.end)
    {
        SetAllRouteClearedView();
        // The cost is empty here, so this hides the areas that an earlier member may have left
        // visible.
        return ShowCost();
    }

    // The same check decides both the button and the condition text, so the condition is seen
    // exactly when the button is disabled.
    const bool isOpen = LoveUtil::CanReleaseStory(memberId, _response.routeId);
    SetEnable(isOpen);
    _unlockCondition->GetNode().SetActive(!isOpen);
    _unlockCondition->SetData(LoveUtil::GetStoryConditionText(memberId, _response.routeId));

    const LoveProgress::NextSceneData& next = _response.nextSceneData;
    _routeStateIcon->Change(std::to_underlying(next.loveStoryState));
    _storyNum->SetText(StoryUtil::GetStoryNumText(StoryType::LOVE, next.storyId, memberId));
    _title->SetText(StoryUtil::GetStoryTitle(StoryType::LOVE, next.storyId, memberId));
    return ShowCost();
}

void NextStoryButton::SetAllRouteClearedView()
{
    SetEnable(false);
    _unlockCondition->GetNode().SetActive(false);
    _title->SetText(Message(_response.end == LoveStoryState::Completed ? Msg::STORY_COMPLETE : Msg::STORY_COMING_SOON));
}

// Areas beyond the number of costs are hidden: with three areas and one cost, the first is filled
// and two go dark. Costs beyond the number of areas are not shown.
Task<> NextStoryButton::ShowCost()
{
    const auto cost = DataConvertUtil::RewardList(_response.cost).rewardList;
    std::vector<Task<>> pictures;
    for (std::size_t i = 0; i < _costAreas.size(); ++i)
    {
        _costAreas[i]->GetNode().SetActive(i < cost.size());
        if (i < cost.size())
            pictures.push_back(_costAreas[i]->SetData(cost[i].masterId, cost[i].number));
    }
    // The pictures are awaited together, so the task ends when the last of them is done.
    return WhenAll(std::move(pictures));
}

// Button and icon animation are switched together here; setting only the button would leave the
// icon in its former look.
void NextStoryButton::SetEnable(bool enable)
{
    _button->SetEnable(enable);
    _iconAnimator->Play(enable ? "buttonicon" : "buttonicon_disable");
}

void NextStoryButton::OnClick()
{
    if (OnClickCallBack)
        OnClickCallBack(_response);
}

// Takes the first row with exactly this story id, so the id must come from the member's own
// message table, as GetMessageStoryId provides it. An id without a row throws before anything on
// screen changes.
Task<> LoveMemberArea::ChangeMember(int memberId, int storyId)
{
    const auto& lines = Master<LoveMessageMasterAccessor>().All(memberId);
    const auto line = std::ranges::find(lines, storyId, &DTOLoveMessage::storyId);
    if (line == lines.end())
        throw std::runtime_error(fmt::format("member {} has no love message after story {}", memberId, storyId));
    co_await _movieArea->Play(memberId, line->expression, line->memberMessage, std::to_string(line->memberVoice));
    // Comes after the awaited movie call, so the entrance does not start before that has finished.
    _entrance->Replay();
}

void BattleUnlockedPopup::SetData(int memberId, int battleId)
{
    const DTOBattleLoveMember* battle = Master<BattleLoveMemberMasterAccessor>().Find(memberId, battleId);
    _message->SetText(Message(Msg::QUEST_LOVE_BATTLE_UNLOCKED, battle->title));
    // The cell gets no battle record of the player, only the default one, and is marked as
    // released without asking LoveUtil.
    _battleCell->SetData({.battleStageMaster = battle, .memberId = memberId, .isReleased = true});
}
