/*
 * Declares a component that shows a member's picture, name, level, rank and three counts, all
 * passed in at once through Initialize.
 */
#pragma once

#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
}

/// What a player has done with one member. The template is ui/member_history; no page has it yet.
class UserProfileMemberHistoryUnit final : public Component
{
public:
    // The counts are passed in full; Initialize shortens them for display.
    struct InitParam
    {
        int memberId = 0;
        int level = 0;
        int rank = 0;
        int liveCenterCount = 0;
        int exceedCount = 0;
        int cardCount = 0;
    };

    Task<> Initialize(InitParam param);

    FIELDS(Component, _memberImage, _memberName, _level, _rank, _liveCenterCount, _exceedCount, _cardCount,
           _liveCenterCountLimit, _exceedCountLimit, _cardCountLimit)

private:
    Ptr<Image> _memberImage;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _level;
    Ptr<BaseText> _rank;
    Ptr<BaseText> _liveCenterCount;
    Ptr<BaseText> _exceedCount;
    Ptr<BaseText> _cardCount;
    // The highest count shown as it is; 100000 becomes "99999+". Level and rank have no such
    // limit.
    int _liveCenterCountLimit = 99999;
    int _exceedCountLimit = 999;
    int _cardCountLimit = 999;
};
