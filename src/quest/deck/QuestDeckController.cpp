/*
 * Runs the carousel of the player's decks and the actions on the deck in view. The carousel's
 * callback sets _deckNo, which the other methods use to find the current deck. Edits go to the
 * server, and the view is not touched by the code that sends them: subscriptions to the card, deck
 * and supporter data redraw the cells and publish onChange. The popup for automatic decks supplies
 * the wishes by which OnClickAutoDeck has a deck chosen.
 */
#include "quest/deck/QuestDeckController.h"

#include "api/localsave/LocalSaveDeck.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/input/SelectUnitComponent.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "engine/base/Worker.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardAttribute.h"
#include "masterdata/tables/Member.h"
#include "popup/form/TeamNameChange.h"
#include "quest/deck/DeckQuestUtil.h"
#include "quest/deck/QuestDeckUnit.h"
#include "rules/MemberUtil.h"
#include "shell/YarboIndicatorManager.h"

/// Asks which attributes and members an automatic deck is to prefer.
class AutoDeckPopup : public BasePopup
{
public:
    static inline const LayoutOf<AutoDeckPopup> LAYOUT{LayoutPopupName::AUTO_DECK_POPUP};

    struct Param
    {
        std::vector<int> selectedAttributeList;
        std::vector<int> selectedMemberList;
    };

    Ptr<GridView> _attributeContent;
    Ptr<GridView> _memberContent;
    FIELDS(BasePopup, _attributeContent, _memberContent)

    void SetData() { OnClickReset(); }
    // With nothing ticked both lists are empty, and the automatic choice then goes by strength
    // alone.
    Param GetAnswer() const { return {Ticked(*_attributeContent), Ticked(*_memberContent)}; }

    // Also serves as the first setup. Both grids get newly built items, which replaces the ticked
    // ones instead of clearing them one by one.
    void OnClickReset()
    {
        using Type = SelectUnitData::Type;
        std::vector<SelectUnitData> attributes, members;
        for (const DTOCardAttribute& row : Master<CardAttributeMasterAccessor>().All())
            if (row.type == OFFERED_TYPE)
                attributes.push_back({.id = row.id, .masterId = row.id, .type = Type::ATTRIBUTE});
        // Some released members are held back by this list and get no box.
        const auto leftOut = MemberUtil::GetHasntCarTransferdMemberIds();
        for (const DTOMember* row : MemberUtil::GetReleaseMembers())
            if (std::ranges::count(leftOut, row->id) == 0)
                members.push_back({.id = row->id, .masterId = row->id, .label = row->name, .type = Type::MEMBER});
        _attributeContent->SetItems(std::move(attributes));
        _memberContent->SetItems(std::move(members));
    }

private:
    static constexpr int OFFERED_TYPE = 2;

    static std::vector<int> Ticked(GridView& boxes)
    {
        std::vector<int> ids;
        for (const SelectUnitData& box : boxes.ItemList<SelectUnitData>())
            if (box.isSelect)
                ids.push_back(box.masterId);
        return ids;
    }
};
COMPONENT(AutoDeckPopup, OnClickReset)
COMPONENT(QuestDeckController, OnClickEditName, OnClickAutoDeck, DeckReset, OnClickChangeDisplay)

void QuestDeckController::CreateQuestDeck(int eventId)
{
    std::vector<DeckInView> decks;
    for (const auto& deck : Store<UserDeck>().All())
        decks.push_back({deck->deckNo, eventId});
    // Keeps the list from being empty, so that index 0 below is valid.
    if (decks.empty())
        decks.push_back({_deckNo, eventId});

    const int last = LocalSaveDeck::Instance().questLastDeckIndex;
    // The saved index may no longer fit: 7 with 5 decks falls back to 0, as a negative one does.
    _appSnapController->Initialize(decks, last >= 0 && last < std::ssize(decks) ? last : 0,
                                   [this, decks](int index)
                                   {
                                       // Must come before UpdateDeckInfo, which looks up the name
                                       // by this number.
                                       _deckNo = decks.at(index).deckNo;
                                       UpdateDeckInfo();
                                       // Saved only when it differs, which spares a write when the
                                       // carousel reports the index it was opened with.
                                       if (auto& saved = LocalSaveDeck::Instance(); saved.questLastDeckIndex != index)
                                           saved.SetQuestLastDeckIndex(index);
                                   });

    const auto showAnew = [this](const auto&)
    {
        Refresh();
        UpdateDeckInfo();
    };
    // The cells come before the name and onChange, and the three sources share one handler because
    // each of them can change what a slot shows.
    Keep(ServerObverver::UserCard::UpdateSubject.Subscribe(showAnew));
    Keep(ServerObverver::UserDeckQuest::UpdateSubject.Subscribe(showAnew));
    Keep(Store<UserSupporter>().supporterSubject.Subscribe(showAnew));
}

Row<UserDeckModel> QuestDeckController::GetCurrentDeck() const
{
    return Store<UserDeck>().GetByDeckNo(_deckNo);
}

void QuestDeckController::Refresh()
{
    _appSnapController->GetScroller().RefreshView();
}

void QuestDeckController::UpdateDeckInfo()
{
    _textDeckName->SetText(AsPlainText(GetCurrentDeck()->name));
    onChange.Publish();
}

void QuestDeckController::OpenIndex(int deckNo, int index)
{
    // The carousel may have moved on since the slot was noted; its index would then point into a
    // different deck.
    if (deckNo != _deckNo || index < 0)
        return;
    // The carousel may have no cell for this index at the moment, and then nothing opens.
    if (const Node* cell = _appSnapController->GetScroller().GetCellNode(_appSnapController->CurrentIndex()))
        cell->Get<QuestDeckUnit>()->OnClickCard(index).Forget();
}

Task<> QuestDeckController::OnClickEditName()
{
    co_await OpenPopup<TeamNameChange>(_deckNo, GetCurrentDeck()->name);
}

Task<> QuestDeckController::OnClickAutoDeck()
{
    // Fixed before the popup opens, so that the answer goes to the deck it was asked for.
    const int deckNo = _deckNo;
    const auto wishes = co_await Ask<AutoDeckPopup>();
    if (!wishes)
        co_return;
    // Lives until the coroutine ends and so covers both the choice and the request.
    const YarboIndicatorManager::Wait indicator;
    // AutoDeck is built in the capture, on the calling thread, where it reads the stores. The
    // worker then uses just the captured copies.
    const auto chosen =
        co_await OnWorker([cards = DeckQuestUtil::AutoDeck(), wishes = *wishes]
                          { return cards.GetAutoDeckList(wishes.selectedAttributeList, wishes.selectedMemberList); });
    // The result is not needed: a refusal leaves the store, and with it the view, unchanged.
    co_await DeckQuestUtil::PostDeckUpdateRequest(deckNo, chosen);
}

Task<> QuestDeckController::DeckReset()
{
    co_await DeckQuestUtil::Reset(_deckNo);
}

void QuestDeckController::OnClickChangeDisplay()
{
    // The slots read this setting when they are drawn, so they have to be refreshed after it
    // changes.
    LocalSaveDeck::Instance().ChangeDisplayType();
    Refresh();
}
