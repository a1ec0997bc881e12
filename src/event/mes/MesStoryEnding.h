#pragma once

#include "shell/popup/BasePopup.h"

struct DTOEventMesLane;
class BaseText;
class MesStoryEndingCell;
namespace engine
{
class Image;
}

/// One lane at a time, with its endings and their rewards. What was released and read counts over all runs.
class BaseMesStoryEnding : public BasePopup
{
public:
    Ptr<Image> member;
    Ptr<BaseText> _memberNames;
    std::vector<Ptr<MesStoryEndingCell>> rewards;
    OptionalPtr<Node> CompleteImg;
    Ptr<Image> BG;
    FIELDS(BasePopup, member, _memberNames, rewards, CompleteImg, BG)

    void SetData(int eventId, int laneId);

    void OnRight() { Turn(1); }
    void OnLeft() { Turn(-1); }

protected:
    int EventId() const { return _eventId; }
    const DTOEventMesLane& Lane() const;
    /// Every ending of the lane that is shown was read.
    bool IsAllClear() const;

private:
    void Turn(int step);
    Task<> UpdateContent();

    int _eventId = 0;
    int _current = 0; // the lane's place in its table
};

/// Only to be looked at: OpenPopup<MesStoryEndingListDialog>(eventId, laneId)
class MesStoryEndingListDialog final : public BaseMesStoryEnding
{
public:
    static inline const LayoutOf<MesStoryEndingListDialog> LAYOUT{LayoutPopupName::EVENT_MES_STORY_ENDING};
};

/// Begins a new run on the lane that is shown. Closes positively once the server has it.
class MesStoryLaneSelectDialog final : public BaseMesStoryEnding
{
public:
    static inline const LayoutOf<MesStoryLaneSelectDialog> LAYOUT{LayoutPopupName::EVENT_MES_LANE_SELECT};

    Task<> OnClickPositive() override;
};
