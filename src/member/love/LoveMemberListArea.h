#pragma once

#include "engine/base/Component.h"
#include "member/love/LoveProgress.h"
#include "shell/contexts/MemberContexts.h"

class BaseText;
class ScrollRectView;
class TabControllerWithSelectionAnimation;

/// A member's love battles, love stories and boyfriend stories, behind tabs.
class LoveMemberListArea final : public Component
{
public:
    using ListType = LoveMemberMainPageContext::ListType;

    struct Data
    {
        int memberId = 0;
        ListType listType = ListType::LoveBattle;
        QuestDifficulty difficulty = QuestDifficulty::NORMAL;
    };

    struct ListData : Record
    {
        ListType listType = ListType::LoveBattle;
        Ptr<ScrollRectView> scrollRectView;
        std::string pageTypeTabName;
        FIELDS(Record, listType, scrollRectView, pageTypeTabName)
    };

    std::function<void(const LoveProgress::BattleEntry&)> onClickBattle;
    std::function<void(const LoveProgress::StoryEntry&)> onClickStory;
    std::function<void(const LoveProgress::KareshiEntry&)> onClickKareshiStory;

    /// Once. A former member has no battles.
    void Initialize(Data data);
    void UpdateListByMemberId(int memberId);
    void ChangeList(ListType listType, QuestDifficulty difficulty);
    /// Slides in the battles that the player has not seen yet. They wait as long as the area is hidden.
    void PlayBattleCellAnimationIfNeeded();

    /// Of both difficulties.
    int GetReleaseCount() const;
    QuestDifficulty GetDifficulty() const { return _data.difficulty; }
    ListType CurrentListType() const { return _data.listType; }

    FIELDS(Component, _listData, _listTypeTab, _difficultyTab, _hardLock, _releaseStoryNumObj, _releaseNumText,
           _cellAnimationDelay, _kareshiStoryTitleSize, _kareshiStoryListCellSize)

private:
    void OnClickListTab(int index);
    void OnClickDifficultyTab(int index);
    /// -1 when the member has no such list.
    int TabOf(ListType listType) const;
    ScrollRectView& ListOf(ListType listType) const;
    void UpdateListView();
    void ShowKareshiStories();
    void ReadyBattleCellAnimation();
    void SetReleaseStoryNum();
    void UpdateBadge();

    std::vector<ListData> _listData;
    Ptr<TabControllerWithSelectionAnimation> _listTypeTab;
    Ptr<TabControllerWithSelectionAnimation> _difficultyTab;
    Ptr<Node> _hardLock;
    Ptr<Node> _releaseStoryNumObj;
    Ptr<BaseText> _releaseNumText;
    float _cellAnimationDelay = 0.1f; // seconds from one cell to the next
    float _kareshiStoryTitleSize = 0;
    float _kareshiStoryListCellSize = 0;

    Data _data;
    std::vector<LoveProgress::StoryEntry> _stories;
    std::vector<LoveProgress::BattleEntry> _normalBattles;
    std::vector<LoveProgress::BattleEntry> _hardBattles;
    std::vector<LoveProgress::KareshiEntry> _kareshiStories;
};
