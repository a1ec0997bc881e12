/*
 * Drives the two tabs of a member's album, cards and voices, on a common base. UpdateContent skips
 * a member already shown, has the tab fill its grid through ShowMember and then restores the
 * scroll position from the shared context. The card tab writes that position as it scrolls and
 * follows changes to the player's cards; its cells show one picture large and let the small ones
 * replace it. The voice tab marks the voice that plays through the grid's selectedId, which its
 * cells read when they are redrawn.
 */
#include "api/localsave/LocalSaveVoiceCollection.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserCard.h"
#include "card/detail/CardDetailPopup.h"
#include "card/view/FullScreenCardViewController.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/icon/CardSUnit.h"
#include "controls/list/GridView.h"
#include "controls/sound/VoiceUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Voice.h"
#include "member/album/AlbumCollectionBase.h"
#include "member/album/AlbumContents.h"
#include "popup/confirm/UnlockConditionsPopup.h"
#include "shell/contexts/MemberContexts.h"
#include "ui/movie/MemberMovieArea.h"

void AlbumCollectionBase::OnCreate(std::shared_ptr<AlbumCollectionTopContext> context)
{
    // Stored before the tab's own OnCreate, as the card tab sets up a scroll handler there that
    // writes to it.
    _context = std::move(context);
    OnCreate();
}

void AlbumCollectionBase::UpdateContent(int memberId)
{
    // Stores the new id and compares the old one in a single step. The id starts at 0, so 0 counts
    // as shown from the beginning.
    if (std::exchange(_currentMemberId, memberId) == memberId)
        return;
    const float position = _context->scrollPosition; // before the filling moves the grid
    ShowMember(memberId);
    // The layout has to fit the new items before the position is set on it.
    GetNode().ArrangeNow();
    _gridView->SetScrollPosition(position);
}

// ---- Cards ----

/// One of a card's pictures, small.
class AlbumCardSUnit : public Component
{
public:
    Ptr<CardSUnit> _cardSUnit;
    Ptr<Node> _blank;
    Ptr<Node> _select;
    Ptr<BaseButton> _imageButton;
    FIELDS(Component, _cardSUnit, _blank, _select, _imageButton)

    std::function<void(int imageId)> onClick;

    /// The image id 0 makes it a blank one.
    void SetData(int cardId, int imageId)
    {
        _imageId = imageId;
        _imageButton->SetEnable(imageId != 0);
        _cardSUnit->GetNode().SetActive(imageId != 0);
        _blank->SetActive(imageId == 0);
        if (imageId != 0)
            _cardSUnit->SetData({.cardId = cardId, .imageId = imageId}).Forget();
    }

    // A blank unit has the image id 0, and so has a card that is not held; without the first test
    // the two would match and the blank would look selected.
    void SetSelect(int chosenImageId) { _select->SetActive(_imageId != 0 && _imageId == chosenImageId); }
    void OnClick() { onClick(_imageId); }

private:
    int _imageId = 0;
};
COMPONENT(AlbumCardSUnit, OnClick)

struct AlbumCard
{
    int cardId = 0;
    int imageId = 0; // that is shown large; 0 while the player does not hold the card
};

// A card with one picture large and its pictures small beneath one title. A tap on a small one
// writes the image id into the list's item, so the choice outlasts the cell's being filled with
// other cards, and it counts for the full screen view too.
class AlbumCardCellUnit : public ListCell<AlbumCard>
{
public:
    Ptr<CardLImageUnit> _cardLImage;
    std::vector<Ptr<AlbumCardSUnit>> _albumCardSUnits;
    Ptr<BaseText> _title;
    Ptr<BaseButton> _imageButton;
    FIELDS(ListCell, _cardLImage, _albumCardSUnits, _title, _imageButton)

    void OnClickCardImage() { OnClickCell(); }

    Task<> LongTapCardImage()
    {
        // A card that the player doesn't hold has image id 0 and opens no details.
        if (const AlbumCard card = GetItem(); card.imageId != 0)
            co_await CardDetailPopup::ShowCardDetailPopup(card.cardId, DisplayStatusType::USER);
    }

protected:
    void Initialize() override
    {
        // Set once for each unit. GetItem is called at the tap, so the handler works on the card
        // that the cell holds at that moment.
        for (const auto& unit : _albumCardSUnits)
            unit->onClick = [this](int imageId) { ShowLarge(GetItem().imageId = imageId); };
    }

    void UpdateContent(const AlbumCard& card) override
    {
        _title->SetText(Master<CardMasterAccessor>().GetCardName(card.cardId));
        _imageButton->SetEnable(card.imageId != 0);
        const std::vector<int> imageIds = AlbumContents::ImageIdsOfCard(card.cardId);
        // The number of units is fixed while that of pictures varies. With three units and two
        // pictures, the third is hidden and set to 0, which also clears the image id left from the
        // card before.
        for (std::size_t i = 0; i < _albumCardSUnits.size(); ++i)
        {
            _albumCardSUnits[i]->GetNode().SetActive(i < imageIds.size());
            _albumCardSUnits[i]->SetData(card.cardId, i < imageIds.size() ? imageIds[i] : 0);
        }
        // Has to follow SetData above, because SetSelect compares with the image id stored there.
        ShowLarge(card.imageId);
    }

private:
    void ShowLarge(int imageId)
    {
        _cardLImage->UpdateContent(imageId);
        for (const auto& unit : _albumCardSUnits)
            unit->SetSelect(imageId);
    }
};
COMPONENT(AlbumCardCellUnit, OnClickCardImage, LongTapCardImage)

class AlbumCollectionCardController : public AlbumCollectionBase
{
public:
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _cardNum;
    FIELDS(AlbumCollectionBase, _memberName, _cardNum)

protected:
    void OnCreate() override
    {
        _gridView->OnItemClicked<AlbumCard>([this](AlbumCard card) { OnClickCard(card.imageId); });
        // Kept in the shared context, from which UpdateContent sets the grid again after a change
        // of member.
        Keep(_gridView->onScroll.Subscribe([this] { _context->scrollPosition = _gridView->GetScrollPosition(); }));
        Keep(ServerObverver::UserCard::UpdateSubject.Subscribe([this](const auto&) { ShowChanges(); }));
    }

    void ShowMember(int memberId) override
    {
        std::vector<AlbumCard> cards;
        // Cards that the player lacks are listed as well, with image id 0, so the grid and the
        // total cover the whole collection.
        for (const DTOCard* card : Master<CardMasterAccessor>().GetCardListByMemberId(memberId))
        {
            const auto held = Store<UserCard>().GetCardByCardId(card->id);
            cards.push_back({card->id, held ? held->imageId : 0});
        }
        _memberName->SetText(Master<MemberMasterAccessor>().GetMemberName(memberId) + "のカードコレクション");
        _gridView->SetItems(std::move(cards));
        ShowCount();
    }

private:
    void ShowCount()
    {
        const auto& cards = _gridView->ItemList<AlbumCard>();
        // Counts the cards not held: of 12 cards with 5 at image id 0, the text is "7/12".
        const auto missing = std::ranges::count(cards, 0, &AlbumCard::imageId);
        _cardNum->SetText(fmt::format("{}/{}", std::ssize(cards) - missing, cards.size()));
    }

    /// What the player has chosen to see here stays, unless the card itself has another picture now.
    void ShowChanges()
    {
        // Taken by reference, so the changes go straight into the grid's own items.
        for (AlbumCard& card : _gridView->ItemList<AlbumCard>())
        {
            const auto own = Store<UserCard>().GetCardByCardId(card.cardId);
            const auto before = Store<UserCard>().GetPrevCardByCardId(card.cardId);
            // Compares the stored card with its former state, not with the picture shown here. If
            // it went from picture 5 to 7, the cell takes 7; if it was 7 before and after, a 6
            // picked here stays. A new card has no former state and takes its picture, which ends
            // its 0.
            if (own && (!before || before->imageId != own->imageId))
                card.imageId = own->imageId;
        }
        // The items were changed behind the cells, which have to be redrawn to show it.
        _gridView->RefreshView();
        ShowCount();
    }

    void OnClickCard(int selectImageId)
    {
        // Collects the pictures as picked in the cells, in the grid's order, so the full screen
        // view can offer the others too. Cards not held have no picture and are left out.
        std::vector<int> imageIds;
        for (const AlbumCard& card : _gridView->ItemList<AlbumCard>())
            if (card.imageId != 0)
                imageIds.push_back(card.imageId);
        FullScreenCardViewController::ShowFullScreenCard(selectImageId, std::move(imageIds)).Forget();
    }
};
COMPONENT(AlbumCollectionCardController)

// ---- Voices ----

class AlbumCollectionVoiceCell : public ListCell<AlbumContents::Voice>
{
public:
    Ptr<BaseText> _text;
    Ptr<BaseButton> _button;
    Ptr<Node> _lock;
    Ptr<BadgeUnit> _badge;
    Ptr<VoiceIcon> _voiceIcon;
    FIELDS(ListCell, _text, _button, _lock, _badge, _voiceIcon)

    void OnClick() { OnClickCell(); }

    Task<> OnDisableClick()
    {
        // A locked voice explains its unlocking by way of its event; without a row in the table
        // the tap does nothing.
        if (const DTOVoice* voice = Master<VoiceMasterAccessor>().Find(GetItem().voiceId))
            co_await ShowUnlockConditionsPopup(voice->eventId);
    }

protected:
    /// The list's selected id is that of the voice that plays.
    void UpdateContent(const AlbumContents::Voice& voice) override
    {
        _text->SetText(Master<VoiceMasterAccessor>().Require(voice.voiceId).title);
        _button->SetEnable(voice.hasVoice);
        _lock->SetActive(!voice.hasVoice);
        // Marks a voice that the player owns but has not played yet; locked ones get no badge.
        _badge->SetActive(voice.hasVoice && !LocalSaveVoiceCollection::Instance().IsVoicePlayed(voice.voiceId));
        _voiceIcon->GetNode().SetActive(voice.hasVoice);
        _voiceIcon->SetPlaying(GetContext().selectedId == voice.voiceId);
    }
};
COMPONENT(AlbumCollectionVoiceCell, OnClick, OnDisableClick)

class AlbumCollectionVoiceController : public AlbumCollectionBase
{
public:
    Ptr<BaseText> _collectionNum;
    Ptr<MemberMovieArea> _memberMovie;
    Ptr<Node> _noVoiceText;
    Ptr<Node> _collectionInfo;
    std::string _movieId;
    FIELDS(AlbumCollectionBase, _collectionNum, _memberMovie, _noVoiceText, _collectionInfo, _movieId)

protected:
    void OnCreate() override
    {
        _gridView->OnItemClicked<AlbumContents::Voice>([this](AlbumContents::Voice voice)
                                                       { PlayVoice(voice.voiceId).Forget(); });
    }

    void ShowMember(int memberId) override
    {
        // The count and the test for emptiness come before the list is moved into the grid, as it
        // can't be relied on afterwards. Three owned voices out of eight give "3/8".
        auto voices = AlbumContents::VoicesOf(memberId);
        _collectionNum->SetText(
            fmt::format("{}/{}", std::ranges::count(voices, true, &AlbumContents::Voice::hasVoice), voices.size()));
        _noVoiceText->SetActive(voices.empty());
        _collectionInfo->SetActive(!voices.empty());
        _gridView->SetItems(std::move(voices));
        _memberMovie->Play(memberId, _movieId, "0").Forget();
    }

private:
    Task<> PlayVoice(int voiceId)
    {
        // A tap is ignored while a voice is still playing, so voices don't overlap.
        if (YarboSoundManager::Instance().IsPlayingVoice())
            co_return;
        // Marked before the wait, so the icon shows for as long as the voice plays.
        ShowPlaying(voiceId);
        co_await VoiceUtil::PlayVoice(voiceId);
        // The page may have closed during the wait, or another voice may have been marked; only
        // the mark set by this call is taken off. The -1 stands for no voice playing.
        if (Exists() && _gridView->GetContext().selectedId == voiceId)
            ShowPlaying(-1);
    }

    void ShowPlaying(int voiceId)
    {
        _gridView->GetContext().selectedId = voiceId;
        // Cells look at selectedId only in UpdateContent, so the mark needs a redraw to appear or
        // go. The redraw checks the badges again as well.
        _gridView->RefreshView();
    }
};
COMPONENT(AlbumCollectionVoiceController)
