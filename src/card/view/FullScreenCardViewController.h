#pragma once

#include "controls/list/ListCell.h"
#include "shell/Ask.h"
#include "shell/view/BaseLayoutViewController.h"

class AppSnapController;

class BaseAsyncImage;

/// A card's large picture, as the page of a carousel or alone. The image id 0 is a blank one.
class CardLImageUnit final : public ListCell<int>
{
public:
    Ptr<BaseAsyncImage> _cardImage;
    Ptr<Node> _blank;
    FIELDS(ListCell, _cardImage, _blank)

    void UpdateContent(const int& imageId) override;
};

/// Pictures of cards over the page, one at a time. A tap on the picture hides the controls, or brings them back.
class FullScreenCardViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<FullScreenCardViewController> LAYOUT{LayoutUiViewName::FULL_SCREEN_CARD_VIEW};

    /// Ends when the player has closed it.
    static Task<> ShowFullScreenCard(int initImageId, std::vector<int> imageIds);

    /// Begins with the first picture when `initImageId` is not among them.
    void SetData(int initImageId, const std::vector<int>& imageIds);
    void OnClickImage();
    void OnClickClose() { Close(); }

    FIELDS(BaseLayoutViewController, _snapController, _closeButton, _TapToCloseButton, _arrowButton)

private:
    Ptr<AppSnapController> _snapController;
    Ptr<Node> _closeButton;
    Ptr<Node> _TapToCloseButton; // where there is nothing to flick to
    Ptr<Node> _arrowButton;
};
