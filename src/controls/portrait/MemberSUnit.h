#pragma once

#include "engine/base/Node.h"

class BadgeUnit;
class BaseAsyncImage;
class BaseText;
namespace engine
{
class Image;
}

/// A member's small portrait, with how far his story has come and the marks of a list. The template is ui/member_s.
class MemberSUnit final : public Component
{
public:
    struct Data
    {
        int memberId = 0;
        bool isFavorite = false;
        bool showStoryInfo = false;
        bool showFavoriteIcon = true; // false leaves the mark as it is
        bool isSelect = false;
        bool showGoldDeco = false;
        int routeId = 0; // 0: none
        std::string relationTxt = {};
        std::string bgImageName = {}; // of the bases, behind the relation
    };

    /// Waits for the ground alone, not for the portrait.
    Task<> SetData(Data data);
    const Data& GetData() const { return _data; }
    /// Two members of an event instead, without any marks.
    void SetPairIcon(int eventId, const std::string& imageName);

    /// For its owner to show.
    BadgeUnit& GetBadge() const;
    int GetSelectGroupId() const { return _selectGroupId; }

    FIELDS(Component, _storyInfo, _memberImage, _bg, _badge, _favoriteIcon, _selectGroupId, _selectNode, _storyNum,
           _storyIcon, _storyLabel, _relationTxt, _goldDecoration)

private:
    void ShowEpisode(std::optional<int> episode);

    Ptr<Node> _storyInfo;
    Ptr<BaseAsyncImage> _memberImage;
    Ptr<Image> _bg;
    Ptr<BadgeUnit> _badge;
    Ptr<Node> _favoriteIcon;
    int _selectGroupId = 0;
    Ptr<Node> _selectNode;
    Ptr<BaseText> _storyNum;
    Ptr<Node> _storyIcon;
    Ptr<Node> _storyLabel;
    Ptr<BaseText> _relationTxt;
    Ptr<Node> _goldDecoration;
    Data _data;
};
