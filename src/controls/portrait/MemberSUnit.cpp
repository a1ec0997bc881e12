/*
 * Fills a small portrait from the data of one member or with the picture of a pair. Both ways set
 * the story number through ShowEpisode and start loading the portrait without waiting for it.
 */
#include "controls/portrait/MemberSUnit.h"

#include "controls/badge/BadgeUnit.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "rules/LoveUtil.h"

COMPONENT(MemberSUnit)

Task<> MemberSUnit::SetData(Data data)
{
    _data = data;
    _relationTxt->GetNode().SetActive(!data.relationTxt.empty());
    _relationTxt->SetText(data.relationTxt);
    // The ground follows the text; without an image name it keeps the picture it had.
    _bg->GetNode().SetActive(!data.relationTxt.empty());
    if (data.showFavoriteIcon)
        _favoriteIcon->SetActive(data.isFavorite);
    _storyInfo->SetActive(data.showStoryInfo && data.routeId != 0);
    _selectNode->SetActive(data.isSelect);
    _goldDecoration->SetActive(data.showGoldDeco);
    _memberImage->Load(SpriteLoader::member.GetMemberImagePath(MemberSizeType::S, data.memberId)).Forget();
    ShowEpisode(LoveUtil::GetEpisode(data.memberId, data.routeId));
    if (!data.bgImageName.empty())
        co_await SpriteLoader::LoadImageFromAssetBundlePath(sprites::Bases, data.bgImageName, _bg);
}

// The stored data is not touched, so GetData still gives the member that was set before.
void MemberSUnit::SetPairIcon(int eventId, const std::string& imageName)
{
    for (Node* mark :
         {&_relationTxt->GetNode(), &_bg->GetNode(), &*_favoriteIcon, &*_storyInfo, &*_selectNode, &*_goldDecoration})
        mark->SetActive(false);
    ShowEpisode(std::nullopt);
    _memberImage->Load(SpriteLoader::member.GetPairImagePath(eventId, imageName)).Forget();
}

BadgeUnit& MemberSUnit::GetBadge() const
{
    return *_badge;
}

void MemberSUnit::ShowEpisode(std::optional<int> episode)
{
    // What counts is whether there is a number, not its value: 0 is shown as "0", while no value
    // hides icon and label.
    _storyNum->SetText(episode ? std::to_string(*episode) : "");
    _storyIcon->SetActive(episode.has_value());
    _storyLabel->SetActive(episode.has_value());
}
