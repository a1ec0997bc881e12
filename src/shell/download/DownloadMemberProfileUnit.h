#pragma once

#include "controls/list/FocusOnScrollView.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{
class Animator;
class Image;
} // namespace engine

/// One member of the download screen's carousel, with a few words about him.
class DownloadMemberProfileUnit final : public FocusOnCell
{
public:
    struct Data : FocusOnCellItemData
    {
        int memberId = 0;
        Sprite memberSprite;
        Sprite messageSprite;
    };

    void UpdateContent(const FocusOnCellItemData& itemData) override;
    void UpdatePosition(float position) override;

    /// His next line, unless somebody is speaking.
    void PlayVoice();
    /// His next motion.
    void OnClickSD();

    FIELDS(FocusOnCell, _imgMember, _imgMessage, _figure, _offsetX, _sdMotionNameList, _voiceList)

private:
    Ptr<Image> _imgMember;
    Ptr<Image> _imgMessage;
    Ptr<Animator> _figure;
    float _offsetX = 1280; // how far it travels to either side
    std::vector<std::string> _sdMotionNameList;
    std::vector<std::string> _voiceList; // {0} is the member's id

    int _memberId = 0;
    std::size_t _sdMotionIndex = 0;
    std::size_t _voiceIndex = 0;
};
