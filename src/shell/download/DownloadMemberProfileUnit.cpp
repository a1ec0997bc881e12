/*
 * Fills and moves one cell of the carousel, and steps through its member's voice lines and
 * motions. UpdateContent stores the id that PlayVoice later puts into the name of the voice.
 */
#include "shell/download/DownloadMemberProfileUnit.h"

#include "controls/sound/YarboSoundManager.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "engine/view/ui/Image.h"

COMPONENT(DownloadMemberProfileUnit, OnClickSD)

void DownloadMemberProfileUnit::UpdateContent(const FocusOnCellItemData& itemData)
{
    const auto& data = dynamic_cast<const Data&>(itemData);
    _memberId = data.memberId;
    _imgMember->SetSprite(data.memberSprite);
    _imgMessage->SetSprite(data.messageSprite);
}

void DownloadMemberProfileUnit::UpdatePosition(float position)
{
    // Maps 0..1 to -_offsetX..+_offsetX: with 1280, 0 gives -1280, 0.5 gives 0 and 1 gives 1280.
    GetNode().SetX(std::clamp(position, 0.0f, 1.0f) * 2 * _offsetX - _offsetX);
}

void DownloadMemberProfileUnit::PlayVoice()
{
    YarboSoundManager& sound = YarboSoundManager::Instance();
    if (sound.IsPlayingVoice() || _voiceList.empty())
        return;
    // Steps before it plays, so three lines are heard as 1, 2, 0.
    _voiceIndex = (_voiceIndex + 1) % _voiceList.size();
    sound.PlayVoice(FormatText(_voiceList[_voiceIndex], _memberId));
}

void DownloadMemberProfileUnit::OnClickSD()
{
    if (_sdMotionNameList.empty())
        return;
    _sdMotionIndex = (_sdMotionIndex + 1) % _sdMotionNameList.size();
    _figure->Play(_sdMotionNameList[_sdMotionIndex]);
}
