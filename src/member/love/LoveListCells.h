#pragma once

#include "controls/list/ListCell.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "member/love/LoveProgress.h"

class BaseButton;
class BaseText;
class ChangeNodeActive;
class IconUnitComponent;
class UnlockCondition;

namespace engine
{
class Image;
}

/// A love battle, in the list or alone.
class BattleListCell final : public ListCell<LoveProgress::BattleEntry>
{
public:
    using Data = LoveProgress::BattleEntry;

    /// The battles that wait beside the list until they slide in.
    struct Parked
    {
        std::vector<int> battleIds;
    };

    void SetData(const Data& data);
    void PlaySlideInAnimation(double delay);
    void OnClick();

    FIELDS(ListCell, _movingPart, _attributeRoot, _attribute, _title, _missionMarks, _clearMark, _newMark, _grayOut,
           _unlockCondition, _fulfilled, _button)

private:
    void UpdateContent(const Data& data) override;
    void ShowAttributes(const BaseBattleStage& stage);
    void ResetPosition();
    void ReadySlideInAnimation();

    Ptr<Node> _movingPart;
    Ptr<Node> _attributeRoot;
    std::shared_ptr<const Layout> _attribute;
    Ptr<BaseText> _title;
    std::vector<Ptr<Node>> _missionMarks;
    Ptr<Node> _clearMark;
    Ptr<Node> _newMark;
    Ptr<Node> _grayOut;
    Ptr<UnlockCondition> _unlockCondition;
    Ptr<Node> _fulfilled; // over the lock of a condition that is behind the player
    Ptr<BaseButton> _button;
    Tween _slide;
};

/// A love story, the key talks of a route, or the word that more will come.
class LoveStoryListCell final : public ListCell<LoveProgress::StoryEntry>
{
public:
    using Data = LoveProgress::StoryEntry;

    void OnClick();

    FIELDS(ListCell, _story, _rewardIcon, _storyNum, _title, _unlockCondition, _grayOut, _readMark, _stateIcon,
           _comingSoon, _releaseSchedule, _button)

private:
    void UpdateContent(const Data& data) override;
    bool ShowComingSoonImageIfNeeded(const Data& data);

    Ptr<Node> _story; // all but what a coming story shows
    Ptr<IconUnitComponent> _rewardIcon;
    Ptr<BaseText> _storyNum;
    Ptr<BaseText> _title;
    Ptr<UnlockCondition> _unlockCondition;
    Ptr<Node> _grayOut;
    Ptr<Node> _readMark;
    Ptr<ChangeNodeActive> _stateIcon;
    Ptr<Node> _comingSoon;
    Ptr<BaseText> _releaseSchedule;
    Ptr<BaseButton> _button;
};

/// The title of a chapter of boyfriend stories, or one of them, which a tap unlocks with keys.
class KareshiStoryListCellView final : public Component
{
public:
    using Data = LoveProgress::KareshiEntry;

    std::function<void(const Data&)> OnClickReadCallback;

    void SetData(const Data& data);
    Task<> OnClick();

    FIELDS(Component, _chapterPart, _chapterTitle, _storyPart, _rewardIcon, _storyNum, _title, _unlockCondition,
           _keyImage, _grayOut, _readMark, _button)

private:
    void SetLock(bool isUnreleased);
    static Task<bool> Unlock(Data story);

    Ptr<Node> _chapterPart;
    Ptr<BaseText> _chapterTitle;
    Ptr<Node> _storyPart;
    Ptr<IconUnitComponent> _rewardIcon;
    Ptr<BaseText> _storyNum;
    Ptr<BaseText> _title;
    Ptr<UnlockCondition> _unlockCondition;
    Ptr<Image> _keyImage;
    Ptr<Node> _grayOut;
    Ptr<Node> _readMark;
    Ptr<BaseButton> _button;
    Data _data;
};
