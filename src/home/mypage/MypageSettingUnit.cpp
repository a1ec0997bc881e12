/*
 * Shows the picture of one owned card, or a blank, and hands its data back to whoever listens for
 * a tap.
 */
#include "home/mypage/MypageSettingUnit.h"

#include "api/userdata/UserCard.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"

COMPONENT(MypageSettingUnit, OnClickImage)

Task<> MypageSettingUnit::SetData(Data data)
{
    _data = std::move(data);
    // The earlier load is stopped first, so that a slow picture cannot land over a newer card or
    // the blank.
    _load.Cancel();
    _load = CancelSource{DestroyToken()};
    if (const auto card = Store<UserCard>().GetById(_data.cardServerId))
        return SpriteLoader::card.LoadCardImage(card->imageId, CardSizeType::L, _mainImage, true, _load.Token());
    _mainImage->SetSprite(_blank);
    return {};
}

void MypageSettingUnit::OnClickImage()
{
    if (callBackClick)
        callBackClick(_data);
}
