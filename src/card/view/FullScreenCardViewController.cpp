/*
 * Shows large card pictures in a carousel over the page. ShowFullScreenCard opens the view and
 * waits for it, SetData hands the ids and the starting page to the snap controller, and each cell
 * loads its own picture by image id.
 */
#include "card/view/FullScreenCardViewController.h"

#include "controls/carousel/AppSnapController.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"

COMPONENT(FullScreenCardViewController, OnClickImage, OnClickClose)

COMPONENT(CardLImageUnit)

void CardLImageUnit::UpdateContent(const int& imageId)
{
    _blank->SetActive(imageId == 0);
    _cardImage->GetNode().SetActive(imageId != 0);
    if (imageId != 0)
        _cardImage->Load(SpriteLoader::card.GetCardSpriteAssetBundlePath(imageId, CardSizeType::L)).Forget();
}

Task<> FullScreenCardViewController::ShowFullScreenCard(int initImageId, std::vector<int> imageIds)
{
    co_await Ask<FullScreenCardViewController>(initImageId, std::move(imageIds));
}

void FullScreenCardViewController::SetData(int initImageId, const std::vector<int>& imageIds)
{
    _TapToCloseButton->SetActive(imageIds.size() <= 1);
    const auto first = std::ranges::find(imageIds, initImageId);
    // With the ids 7, 9 and 12, an initImageId of 9 starts at index 1, and one of 5 at index 0.
    _snapController->Initialize(imageIds, first == imageIds.end() ? 0 : static_cast<int>(first - imageIds.begin()));
}

void FullScreenCardViewController::OnClickImage()
{
    for (const Ptr<Node>& control : {_closeButton, _arrowButton})
        control->SetActive(!control->IsActive());
}
