/*
 * Shows the player's cards in a carousel with a sheet of tabs beside it. The scheduler first
 * reduces the context to cards the player has, and the cells and the page rely on that. Each move
 * of the carousel goes through OnChange, which records the card in front in the context and hands
 * it to CardDetailController. That one fills only the chosen tab, and does so again when the tab,
 * the card or the player's data change.
 */
#include "api/localsave/Entries.h"
#include "api/localsave/LocalSaveCardListBadge.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserItem.h"
#include "card/detail/CardDetailBase.h"
#include "card/detail/CardDictionaryPopup.h"
#include "card/view/CardUnits.h"
#include "card/view/FullScreenCardViewController.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/carousel/IndexPoint.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardImage.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "rules/BadgeUtil.h"
#include "shell/contexts/CardContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

class CardDetailPageScheduler : public PageScheduler<CardDetailSceneContext, LayoutSceneName::CARD_DETAIL>
{
    Task<> Prepare() override
    {
        // A reference, so that the corrections below reach the page, which reads its ids from the
        // scene context.
        CardDetailSceneContext& context = GetContext();
        const auto isNotOwned = [](int cardId) { return !Store<UserCard>().GetCardByCardId(cardId); };
        if (isNotOwned(context.masterCardId))
            Refuse(fmt::format("the player has no card {}", context.masterCardId));
        // Cards the player lacks must go, because CardDetailCellView dereferences the store's row
        // for each id without a check.
        std::erase_if(context.cardIdList, isNotOwned);
        // Guarantees that the card in front is in the list, so OnCreate finds its index. Opened
        // for card 5 with the list 3, 7, the page shows card 5 alone.
        if (!Entries::Contains(context.cardIdList, context.masterCardId))
            context.cardIdList = {context.masterCardId};
        co_return;
    }
};
PAGE(CardDetailPageScheduler)
COMPONENT(CardDetailBase)

/// The page of a card id in the carousel. Those beside the one in front stand back.
class CardDetailCellView final : public ListCell<int>
{
public:
    Ptr<CardLUnit> _card;
    Ptr<CanvasGroup> _canvasGroup;
    FIELDS(ListCell, _card, _canvasGroup)

protected:
    void UpdateContent(const int& cardId) override
    {
        const int imageId = Store<UserCard>().GetCardByCardId(cardId)->imageId;
        // Cells are told apart by picture and not by card, so a new picture chosen for the same
        // card is loaded as well. When the picture stays, only the selection can have changed, and
        // the cell glides to its new look in 0.2 seconds instead of jumping there.
        const bool isAnother = std::exchange(_imageId, imageId) != imageId;
        if (isAnother)
        {
            _card->SetData({cardId, imageId}, DestroyToken()).Forget();
            _card->GetNode().SetX(GetCardDetailPositionOffSet(imageId));
        }
        const double seconds = isAnother ? 0 : 0.2;
        // Stops a fade or scaling still under way, which would otherwise work against the new one.
        // The scaling acts on another node, so it is given the canvas group as owner below to be
        // stopped along with the fade.
        Tween::KillAll(*_canvasGroup);
        Fade(*_canvasGroup, IsSelected() ? 1 : 0.5f, seconds);
        Tween::Scale(_card->GetNode(), IsSelected() ? 1 : 0.86f, seconds).SetOwner(*_canvasGroup);
    }

private:
    static float GetCardDetailPositionOffSet(int imageId)
    {
        // Position 50 gives 50 * 12.8 - 640 = 0, and 60 gives 128. A picture without a master row
        // is not shifted.
        const DTOCardImage* image = Master<CardImageMasterAccessor>().Find(imageId);
        return image ? static_cast<float>(image->position) * 12.8f - 640 : 0;
    }

    // 0 until the first picture is set, so that one counts as another and appears without an
    // animation.
    int _imageId = 0;
};
COMPONENT(CardDetailCellView)

/// The sheet beside the carousel: whose card it is, and the tabs.
class CardDetailController final : public Component
{
public:
    // A content's index has to equal its tab's index, since UpdateView uses the selected index for
    // both.
    std::vector<Ptr<CardDetailBase>> _contents; // in the order of the tabs
    Ptr<BaseText> _cardName;
    Ptr<BaseText> _cardSeriesName;
    Ptr<Image> _attributeIcon;
    Ptr<Image> _rarityIcon;
    Ptr<CardRoleType> _cardRoleType;
    Ptr<TabControllerWithSelectionAnimation> _contentTab;
    FIELDS(Component, _contents, _cardName, _cardSeriesName, _attributeIcon, _rarityIcon, _cardRoleType, _contentTab)

    /// The tab stays from card to card.
    void Initialize(int cardId)
    {
        // The old id is 0 only on the first call, so the subscriptions are made once however many
        // cards pass by. _cardId is already the new one when SetUp runs, so an UpdateView called
        // from there finds the card.
        if (std::exchange(_cardId, cardId) == 0)
            SetUp();
        auto& cards = Master<CardMasterAccessor>();
        const DTOCard& card = cards.Require(cardId);
        _cardName->SetText(Master<MemberMasterAccessor>().GetMemberName(card.memberId));
        _cardSeriesName->SetText(Message(Msg::CARD_SERIES_NAME, cards.GetCardSeriesName(cardId)));
        SpriteLoader::LoadAttributeImage(card.attribute, _attributeIcon, DestroyToken()).Forget();
        SpriteLoader::card.LoadCardRarityImage(card.rarity, _rarityIcon, DestroyToken()).Forget();
        _cardRoleType->SetRoleType(cardId).Forget();
        UpdateView();
    }

    void OnClickDictionary() { CardDictionaryPopup::ShowCardDictionaryPopup().Forget(); }

private:
    static constexpr int StatusTab = 0;
    static constexpr int SkillTab = 1;

    void SetUp()
    {
        _contentTab->Initialize(StatusTab, [this](int) { UpdateView(); });
        // Contents call this after a change of their own, such as a newly saved picture, without a
        // check that it is set.
        for (const auto& content : _contents)
            content->refreshCallBack = [this] { UpdateView(); };
        // Items and accessories count as well as cards, because the tabs and their badges are
        // redrawn from the player's data as a whole.
        const auto update = [this](const auto&) { UpdateView(); };
        Keep(ServerObverver::UserCard::UpdateSubject.Subscribe(update));
        Keep(ServerObverver::UserItem::UpdateSubject.Subscribe(update));
        Keep(ServerObverver::UserAccessory::UpdateSubject.Subscribe(update));
        BadgeUtil::SubscribeCardSkillOperation(*this, [this] { UpdateView(); });
    }

    void UpdateView()
    {
        const Row<UserCardModel> card = Store<UserCard>().GetCardByCardId(_cardId);
        // Without a row for the card the sheet keeps what it last showed.
        if (!card)
            return;
        const int tab = _contentTab->SelectedIndex();
        // Hidden contents are not updated. They may be out of date until their tab is chosen,
        // which runs this method again.
        for (int i = 0; i < std::ssize(_contents); i++)
            _contents[i]->GetNode().SetActive(i == tab);
        _contents.at(tab)->Initialize(card);
        // Both badges are worked out anew on each pass, whichever tab is open.
        _contentTab->GetTabBadge(StatusTab)->SetActive(BadgeUtil::CanBeRaised(_cardId));
        _contentTab->GetTabBadge(SkillTab)->SetActive(BadgeUtil::HasNewOwnSkill(_cardId));
    }

    int _cardId = 0;
};
COMPONENT(CardDetailController, OnClickDictionary)

/// One of the player's cards at a time, to look at and to raise.
class CardDetailPageLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<AppSnapController> _appSnapCtrl;
    Ptr<IndexPoint> _dots;
    Ptr<BaseText> _counter; // where there is no room for the dots
    Ptr<CardDetailController> _cardDetailController;
    FIELDS(BaseLayoutSceneController, _appSnapCtrl, _dots, _counter, _cardDetailController)

    Task<> OnClickBack() override
    {
        // An action given by whoever opened the page replaces the usual way back entirely.
        if (const auto action = Context().backbuttonAct)
            action();
        else
            co_await BaseLayoutSceneController::OnClickBack();
    }

    void ReactiveBySceneBack() override
    {
        BaseLayoutSceneController::ReactiveBySceneBack();
        // Runs the whole change again for the same index, so that the sheet takes in what happened
        // on the page above.
        OnChange(_appSnapCtrl->CurrentIndex());
    }

protected:
    Task<> OnCreate() override
    {
        const std::vector<int>& ids = Context().cardIdList;
        const int count = static_cast<int>(ids.size());
        const int first = static_cast<int>(std::ranges::find(ids, Context().masterCardId) - ids.begin());
        // Dots are for 2 to 20 cards and the counter for 21 and more; a single card gets neither.
        if (count > 1 && count <= MostDots)
        {
            const auto indices = std::views::iota(0, count);
            _dots->Add({indices.begin(), indices.end()});
        }
        _counter->GetNode().SetActive(count > MostDots);

        ScrollRectView& pages = _appSnapCtrl->GetScroller();
        // Set before Initialize fills the carousel, because the cells take their size and opacity
        // from whether they are selected.
        pages.GetContext().selectedIndex = first;
        pages.OnCellClicked([this](int index) { OnClickCardImage(index); });
        _appSnapCtrl->Initialize(ids, first, [this](int index) { OnChange(index); });
        // Redraws the cells, which then compare the picture in the store with the one they show.
        Keep(ServerObverver::UserCard::UpdateSubject.Subscribe([&pages](const auto&) { pages.RefreshView(); }));
        co_return;
    }

private:
    static constexpr int MostDots = 20;

    CardDetailSceneContext& Context() const { return GetSceneContext<CardDetailSceneContext>(); }

    void OnChange(int index)
    {
        // The context keeps the card in front, and OnClickCardImage reads it from there. An index
        // outside the list throws.
        const int cardId = Context().masterCardId = Context().cardIdList.at(index);
        _appSnapCtrl->GetScroller().UpdateSelection(index);
        _dots->SetSelected(index);
        // The index counts from 0 and the text from 1: index 0 of 25 cards reads "1 / 25".
        _counter->SetText(fmt::format("{} / {}", index + 1, Context().cardIdList.size()));
        _cardDetailController->Initialize(cardId);
        LocalSaveCardListBadge::Instance().UpdateReadCard(cardId);
    }

    void OnClickCardImage(int index)
    {
        // A tap on a card at the side only brings it to the front; a tap on the one in front opens
        // its picture, read from the store so that it is the one chosen last.
        if (index != _appSnapCtrl->CurrentIndex())
            return _appSnapCtrl->JumpToDataIndex(index, Ease::OutCubic, 0.3);
        const int imageId = Store<UserCard>().GetCardByCardId(Context().masterCardId)->imageId;
        FullScreenCardViewController::ShowFullScreenCard(imageId, {imageId}).Forget();
    }
};
COMPONENT(CardDetailPageLayoutSceneController)
