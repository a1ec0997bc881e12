/*
 * Shows the small card picture of an image id, or a dummy if the master table does not have the
 * id.
 */
#include "controls/portrait/PlayerUnit.h"

#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardImage.h"

COMPONENT(PlayerUnit)

void PlayerUnit::SetData(int imageId)
{
    if (Master<CardImageMasterAccessor>().IsExistsId(imageId))
        return _mainImage->Load(SpriteLoader::card.GetCardSpriteAssetBundlePath(imageId, CardSizeType::S)).Forget();
    // 0 is a normal case and is not logged.
    if (imageId != 0)
        LogError("a player shows a stand-in: /card/image has no id {}", imageId);
    _mainImage->LoadImageDummy(CardSizeType::S).Forget();
}
