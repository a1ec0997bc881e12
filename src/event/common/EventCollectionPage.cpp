#include "api/userdata/EventUserCollectionInfo.h"
#include "api/userdata/Store.h"
#include "controls/animation/AnimationController.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "event/common/EventHistoryScheduler.h"
#include "event/common/EventPhotoBook.h"
#include "masterdata/tables/BaseEvent.h"
#include "masterdata/tables/Message.h"
#include "popup/event/GoToEventTop.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "ui/image/FullScreenImageViewController.h"

using EventCollectionScheduler = EventHistoryScheduler<EventCollectionSceneContext, LayoutSceneName::EVENT_COLLECTION>;
PAGE(EventCollectionScheduler)

namespace
{
struct PhotoPage
{
    int eventId = 0;
    EventPhotoBook::UserPhotoData photos;
};

int PictureOf(int eventId, int photoId)
{
    const BaseDTOEventCollectionPhoto* photo = EventUtil::FindEventCollectionPhoto(eventId, photoId);
    if (!photo)
        throw std::runtime_error(fmt::format("event {} has no photos", eventId));
    return photo->collectionPhoto;
}
} // namespace

/// A new photo flies to its place.
class EventCollectionImageGetAnim : public Component
{
public:
    Ptr<Image> _image;
    Ptr<AnimationController> _animationController;
    FIELDS(Component, _image, _animationController)

    Task<> Play(int eventId, int imageId)
    {
        co_await SpriteLoader::events.LoadEventCollectionPhoto(eventId, imageId, _image, true, DestroyToken());
        _animationController->GetNode().SetActive(true);
        co_await _animationController->WaitForEnd();
    }
};
COMPONENT(EventCollectionImageGetAnim)

/// One place on a page, blank or with a photo.
class EventCollectionImageUnit : public Component
{
public:
    Ptr<Image> _image;
    Ptr<Node> _photo; // over the blank face
    FIELDS(Component, _image, _photo)

    void SetBlank()
    {
        _imageId = 0;
        _photo->SetActive(false);
    }

    Task<> SetImage(int eventId, int id)
    {
        _eventId = eventId;
        _imageId = PictureOf(eventId, id);
        co_await SpriteLoader::events.LoadEventCollectionPhoto(eventId, _imageId, _image, true, DestroyToken());
        _photo->SetActive(true);
    }

    Task<> OnClick()
    {
        if (_imageId != 0)
            co_await OpenView<FullScreenImageViewController>(
                fmt::format("{}/collection/{}_jpg", SpriteLoader::events.GetEventTexturePath(_eventId), _imageId));
    }

private:
    int _eventId = 0;
    int _imageId = 0;
};
COMPONENT(EventCollectionImageUnit, OnClick)

class EventCollectionPageUnit : public WaitingListCell<PhotoPage>
{
public:
    Ptr<Image> _logo;
    std::vector<Ptr<EventCollectionImageUnit>> _slots; // six
    std::shared_ptr<const Layout> _getAnimation;
    FIELDS(WaitingListCell, _logo, _slots, _getAnimation)

    /// Its new photos, one after the other.
    Task<> ShowGetAnimation()
    {
        const auto filled = co_await LockWait();
        auto& [eventId, photos] = GetItem();
        const std::vector<int> places = photos.GetSlots();
        for (const int id : std::exchange(photos.newPhoto, {}))
        {
            photos.prePhoto.push_back(id);
            if (photos.prePhoto.size() > places.size())
                continue;
            const Ptr<EventCollectionImageUnit> slot = _slots.at(places[photos.prePhoto.size() - 1]);
            const Ptr<Node> flight = &_getAnimation->Instantiate(GetNode());
            flight->SetWorldPosition(slot->GetNode().WorldPosition());
            co_await flight->Get<EventCollectionImageGetAnim>()->Play(eventId, PictureOf(eventId, id));
            co_await slot->SetImage(eventId, id);
            flight->Destroy();
        }
    }

protected:
    Task<> Fill(PhotoPage page) override
    {
        const std::vector<int> places = page.photos.GetSlots();
        for (int place = 0; place < std::ssize(_slots); place++)
        {
            _slots[place]->SetBlank();
            _slots[place]->GetNode().SetActive(std::ranges::count(places, place) > 0);
        }
        std::vector<Task<>> pictures{SpriteLoader::events.LoadEventCollectionLogo(page.eventId, _logo)};
        for (std::size_t n = 0; n < std::min(places.size(), page.photos.prePhoto.size()); n++)
            pictures.push_back(_slots.at(places[n])->SetImage(page.eventId, page.photos.prePhoto[n]));
        return WhenAll(std::move(pictures));
    }
};
COMPONENT(EventCollectionPageUnit)

/// The photos of an event. Opened with new ones, it only shows how they arrive, and leads back to the event's top.
class EventCollectionLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _imageBg;
    Ptr<AppSnapController> _snapController;
    Ptr<BaseText> _count;
    Ptr<Node> _eventStoryButton;
    std::vector<Ptr<Node>> _hideForAnimation;
    Ptr<Node> _blockLayer;
    Ptr<AnimationController> _completeAnimation;
    Ptr<Node> _tapLayer;
    FIELDS(BaseLayoutSceneController, _imageBg, _snapController, _count, _eventStoryButton, _hideForAnimation,
           _blockLayer, _completeAnimation, _tapLayer)

    void OnClickEventStory() { OpenPage(EventStorySceneContext{.eventId = _eventId}); }
    void OnClickTap() { EventUtil::GoToEventTop(_eventId, false); }

    Task<> OnClickBack() override
    {
        if (!_blockLayer->IsActive())
            return BaseLayoutSceneController::OnClickBack();
        if (_tapLayer->IsActive())
            OnClickTap();
        return {};
    }

protected:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<EventCollectionSceneContext>();
        const DTOEvents& event = Master<EventsMasterAccessor>().Require(context.eventId);
        _eventId = event.id;
        _eventStoryButton->SetActive(EventUtil::GetKind(_eventId) != EventUtil::Kind::Krs);
        const bool hasNew = !context.newReleasePhotoIds.empty();
        if (hasNew)
        {
            YarboHeaderManager::Instance()->Hide();
            for (const auto& node : _hideForAnimation)
                node->SetActive(false);
            _blockLayer->SetActive(true);
        }
        SetPageTitle(event.name);

        const auto record = Store<EventUserCollectionInfo>().GetByMasterId(_eventId);
        const std::vector<int> ownIds = record ? record->collectionPhotoIds : std::vector<int>();
        const EventPhotoBook book(event.collectionNumber, ownIds, context.newReleasePhotoIds);
        _count->SetText(Message(Msg::EVENT_PHOTO_ACQUIRED_COUNT_FORMAT, ownIds.size(), book.GetSlotCount()));
        std::vector<PhotoPage> pages;
        for (const auto& photos : book.pages)
            pages.push_back({_eventId, photos});
        _snapController->Initialize(std::move(pages), book.GetStartPage());

        co_await SpriteLoader::events.LoadEventBg(_eventId, _imageBg);
        const int allPhotos = EventUtil::CountEventCollectionPhotos(_eventId);
        if (hasNew)
            ShowNewPhotosAndLeadOn(book, allPhotos > 0 && std::ssize(ownIds) >= allPhotos).Forget();
    }

private:
    Task<> ShowNewPhotosAndLeadOn(EventPhotoBook book, bool isComplete)
    {
        try
        {
            co_await ShowNewPhotos(std::move(book), isComplete);
        }
        catch (const std::runtime_error& error) // there is no other way out of the page
        {
            LogWarning("the new photos were not shown: {}", error.what());
        }
        if (_tapLayer)
            _tapLayer->SetActive(true);
    }

    Task<> ShowNewPhotos(EventPhotoBook book, bool isComplete)
    {
        const CancelToken token = DestroyToken();
        for (int page = book.GetStartPage(); book.HasNew(); book.pages[page++].newPhoto.clear())
        {
            if (page != _snapController->CurrentIndex())
                _snapController->OnClickNext();
            co_await Until([&] { return token.IsCancelled() || !_snapController->GetScroller().IsTweening(); }, token);
            co_await Delay(0.5, token);
            if (Node* cell = _snapController->GetScroller().GetCellNode(page))
                co_await cell->Get<EventCollectionPageUnit>()->ShowGetAnimation();
        }
        if (!isComplete)
            co_return;
        _completeAnimation->GetNode().SetActive(true);
        co_await _completeAnimation->WaitForEnd();
    }

    int _eventId = 0;
};
COMPONENT(EventCollectionLayoutSceneController, OnClickEventStory, OnClickTap)
