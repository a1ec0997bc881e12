#pragma once

#include "api/userdata/ChallengeUtil.h"
#include "api/userdata/RewardModel.h"
#include "engine/base/Node.h"

class ListView;

NAMED_ENUM(PageTypeEnum, int, List = 0, Complete = 1, Banner = 2)

/// The missions of one kind on the board, and how their rewards are received.
class ChallengePageBase : public Component
{
public:
    PageTypeEnum PageType = PageTypeEnum::List;

    /// Shows that kind from its top at once, and ends when the page's picture has come.
    virtual Task<> Initialize(ChallengeType challengeType);
    /// Shows what the player's records say now.
    virtual void Refresh();

    bool IsReceivable() const;
    /// One step of each mission that has one waiting.
    Task<> ReceiveAll();

    FIELDS(Component, PageType, _gridView)

protected:
    static Task<> ShowRewardPopup(std::vector<RewardModel> rewards);

    ChallengeType _challengeType{};
    std::vector<ChallengeUtil::ChallengeData> _challengeDataList;

private:
    Task<> Receive(std::vector<int> challengeDetailIds);

    Ptr<ListView> _gridView;
};
