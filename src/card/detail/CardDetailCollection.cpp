/*
 * Fills the tab where the player chooses which picture a card shows. For the card in front,
 * CardDetailCollection turns the level and rank releases of its master row into CardPhoto entries,
 * and the grid's cells draw them as open, locked or chosen. A tap on an open one posts the choice,
 * and a successful answer has the page refresh all of it from the store.
 */
#include "api/endpoints/CardRequests.h"
#include "card/detail/CardDetailBase.h"
#include "card/view/CardSkillUnit.h"
#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardImage.h"

// At most one of openLv and openStep is above 0; the other stays 0 to say that it sets no
// condition.
struct CardPhoto
{
    int imageId = 0;
    int openLv = 0; // it comes with this level, or else with this rank
    int openStep = 0;
    bool isLock = false;
    bool isChosen = false;
};

class PhotoCardCollection final : public ListCell<CardPhoto>
{
public:
    Ptr<Image> _cardImage;
    Ptr<Node> _lock;
    Ptr<Node> _selectImage;
    Ptr<BaseText> _limitText;
    FIELDS(ListCell, _cardImage, _lock, _selectImage, _limitText)

protected:
    void UpdateContent(const CardPhoto& photo) override
    {
        _limitText->SetText(CardSkillUnit::ReleaseCondition(photo.openLv, photo.openStep));
        _lock->SetActive(photo.isLock);
        _selectImage->SetActive(photo.isChosen);
        _cardImage->GetNode().SetActive(!photo.isLock);
        // A picture without a row in the master data is not requested, though its cell still
        // counts as open.
        if (!photo.isLock && Master<CardImageMasterAccessor>().IsExistsId(photo.imageId))
            SpriteLoader::card.LoadCardImage(photo.imageId, CardSizeType::M, _cardImage, true, DestroyToken()).Forget();
    }
};
COMPONENT(PhotoCardCollection)

/// Every picture of the card. A tap makes an open one the card's own; the frame follows the server's answer.
class CardDetailCollection final : public CardDetailBase
{
public:
    Ptr<GridView> _photos;
    FIELDS(CardDetailBase, _photos)

protected:
    void Created() override
    {
        // Locked pictures are dropped here, so SaveUserCardImage is reached only for those the
        // card has released.
        _photos->OnItemClicked<CardPhoto>(
            [this](CardPhoto photo)
            {
                if (!photo.isLock)
                    SaveUserCardImage(photo.imageId).Forget();
            });
    }

    void UpdateContent(const UserCardModel& card) override
    {
        const DTOCard& row = Master<CardMasterAccessor>().Require(card.cardId);
        std::vector<CardPhoto> photos;
        // Reaching the level is enough: a picture for level 50 is locked at 49 and open at 50.
        // Level releases come first in the grid, rank releases follow by the same rule.
        for (const auto& [level, imageId] : CardUtil::Releases(row.imageLevelId))
            photos.push_back({imageId, level, 0, card.level < level, imageId == card.imageId});
        for (const auto& [step, imageId] : CardUtil::Releases(row.imageEvolveId))
            photos.push_back({imageId, 0, step, card.evolve < step, imageId == card.imageId});
        _photos->SetItems(std::move(photos), false);
    }

private:
    Task<> SaveUserCardImage(int imageId)
    {
        const auto answer =
            co_await UserCardImageRequest().Post({.userCardId = GetCard().userCardId, .imageId = imageId});
        // The tab may be gone by the time the answer arrives, hence Exists(). After a failure
        // nothing is redrawn and the old choice stays framed.
        if (answer.ok && Exists())
            refreshCallBack();
    }
};
COMPONENT(CardDetailCollection)

/// No card has elements yet, so the tab is as its layout draws it.
class CardDetailElements final : public CardDetailBase
{
};
COMPONENT(CardDetailElements)
