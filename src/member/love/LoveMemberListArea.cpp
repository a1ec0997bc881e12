/*
 * Fills and switches the lists of battles, stories and boyfriend stories of one member, and keeps
 * tabs, counter and badge in step with them. Initialize runs first, since it settles which tabs
 * exist; UpdateListByMemberId then builds the rows, and both the tabs and the owner switch through
 * ChangeList, which corrects the wish, stores it in _data and redraws from there. New normal
 * battles are parked in the battle list's context before its rows are set, and
 * PlayBattleCellAnimationIfNeeded later takes them out and slides them in. Local save data
 * remembers which battles were already animated and how many hard ones were seen.
 */
#include "member/love/LoveMemberListArea.h"

#include "api/localsave/Entries.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserStoryMember.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/list/ScrollRectView.h"
#include "controls/tab/TabButtonUnit.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "member/love/LoveListCells.h"
#include "rules/MemberUtil.h"

COMPONENT(LoveMemberListArea)

using namespace LoveProgress;

namespace
{

// Position of the hard tab in _difficultyTab; it follows the order of the two names given in
// Initialize, where normal is 0.
constexpr int hardIndex = 1;

int CountReleased(const std::vector<BattleEntry>& battles)
{
    return static_cast<int>(std::ranges::count(battles, true, &BattleEntry::isReleased));
}

} // namespace

void LoveMemberListArea::Initialize(Data data)
{
    _data = data;
    for (const ListData& list : _listData)
        list.scrollRectView->GetNode().SetActive(false);
    // The handlers are set while the battle list is still in _listData, because ListOf throws for
    // a type that has no entry.
    ListOf(ListType::LoveBattle).OnItemClicked<BattleEntry>([this](BattleEntry battle) { onClickBattle(battle); });
    ListOf(ListType::LoveStory).OnItemClicked<StoryEntry>([this](StoryEntry story) { onClickStory(story); });
    if (!Entries::Contains(MemberUtil::GetCurrentMemberIds(), data.memberId))
    {
        // Erasing the entry shifts the later tabs down by one, so positions must be asked of TabOf
        // and not kept. The wish is moved to the stories, as the default type would now have no
        // tab.
        _listData.erase(_listData.begin() + TabOf(ListType::LoveBattle));
        _data.listType = ListType::LoveStory;
    }

    // Taken after the erasure, so that a tab's index is also the index of its entry in _listData;
    // OnClickListTab relies on this.
    std::vector<std::string> names;
    for (const ListData& list : _listData)
        names.push_back(list.pageTypeTabName);
    _listTypeTab->Initialize(0, [this](int index) { OnClickListTab(index); }, std::move(names));
    _difficultyTab->Initialize(0, [this](int index) { OnClickDifficultyTab(index); },
                               {Message(Msg::COMMON_LABEL_NORMAL), Message(Msg::COMMON_LABEL_HARD)});
}

void LoveMemberListArea::UpdateListByMemberId(int memberId)
{
    _data.memberId = memberId;
    _stories = CreateLoveStoryDataList(memberId);
    _normalBattles = CreateLoveBattleDataList(memberId, QuestDifficulty::NORMAL);
    _hardBattles = CreateLoveBattleDataList(memberId, QuestDifficulty::HARD);
    _kareshiStories = CreateKareshiStoryList(memberId);

    // Tabs are adjusted before ChangeList, which applies the same emptiness tests and moves the
    // selection off a list that this member lacks.
    _listTypeTab->GetTab(TabOf(ListType::KareshiStory))->GetNode().SetActive(!_kareshiStories.empty());
    _difficultyTab->GetTab(hardIndex)->SetEnable(!_hardBattles.empty());
    _hardLock->SetActive(_hardBattles.empty());
    ChangeList(_data.listType, _data.difficulty);
    UpdateBadge();
}

void LoveMemberListArea::ChangeList(ListType listType, QuestDifficulty difficulty)
{
    // The order of the two fallbacks matters: boyfriend stories without rows turn into battles,
    // and if the member has no battle tab either, these turn into love stories.
    if (listType == ListType::KareshiStory && _kareshiStories.empty())
        listType = ListType::LoveBattle;
    if (TabOf(listType) < 0)
        listType = ListType::LoveStory;
    // Hard is granted only if there are hard battles; otherwise the stored difficulty is normal,
    // so GetDifficulty tells what is shown and not what was asked.
    const bool isHard = difficulty == QuestDifficulty::HARD && !_hardBattles.empty();
    _data.listType = listType;
    _data.difficulty = isHard ? QuestDifficulty::HARD : QuestDifficulty::NORMAL;

    if (_listTypeTab->SelectedIndex() != TabOf(listType))
        _listTypeTab->SetTabStatus(TabOf(listType));
    if (const int tab = isHard ? hardIndex : 0; _difficultyTab->SelectedIndex() != tab)
        _difficultyTab->SetTabStatus(tab);
    _difficultyTab->GetNode().SetActive(listType == ListType::LoveBattle);
    for (const ListData& list : _listData)
        list.scrollRectView->GetNode().SetActive(list.listType == listType);
    // Both calls read _data and not the parameters, so they must follow the assignments above.
    UpdateListView();
    SetReleaseStoryNum();
}

int LoveMemberListArea::GetReleaseCount() const
{
    return CountReleased(_normalBattles) + CountReleased(_hardBattles);
}

void LoveMemberListArea::OnClickListTab(int index)
{
    // A change of tab starts again at normal, even if hard was chosen before.
    ChangeList(_listData.at(static_cast<std::size_t>(index)).listType, QuestDifficulty::NORMAL);
    PlayBattleCellAnimationIfNeeded();
}

void LoveMemberListArea::OnClickDifficultyTab(int index)
{
    ChangeList(ListType::LoveBattle, index == hardIndex ? QuestDifficulty::HARD : QuestDifficulty::NORMAL);
    PlayBattleCellAnimationIfNeeded();
    if (index == hardIndex)
    {
        // Opening the hard list counts as having seen it: the saved count now equals the released
        // one, and UpdateBadge turns the badge off.
        LocalSaveLove::Instance().SaveHardBadgeCount(_data.memberId, CountReleased(_hardBattles));
        UpdateBadge();
    }
}

int LoveMemberListArea::TabOf(ListType listType) const
{
    const auto list = std::ranges::find(_listData, listType, &ListData::listType);
    return list == _listData.end() ? -1 : static_cast<int>(list - _listData.begin());
}

ScrollRectView& LoveMemberListArea::ListOf(ListType listType) const
{
    // For a missing type, the -1 of TabOf becomes a huge index and at() throws std::out_of_range.
    return *_listData.at(static_cast<std::size_t>(TabOf(listType))).scrollRectView;
}

void LoveMemberListArea::UpdateListView()
{
    ScrollRectView& list = ListOf(_data.listType);
    switch (_data.listType)
    {
    case ListType::LoveBattle:
        // The parked ids are replaced before the items go in, so that cells filled from now on
        // meet the new ids and not those of the previous member or difficulty.
        ReadyBattleCellAnimation();
        return list.SetItems(_data.difficulty == QuestDifficulty::HARD ? _hardBattles : _normalBattles);
    case ListType::LoveStory:
        return list.SetItems(_stories);
    case ListType::KareshiStory:
        return ShowKareshiStories();
    }
}

void LoveMemberListArea::ShowKareshiStories()
{
    // Both lambdas carry their own copy of the rows, so an index stays valid for them even after
    // _kareshiStories is rebuilt for another member. The callback is copied into the cell at each
    // fill, so it must be set before.
    const auto fill = [this, rows = _kareshiStories](Node& node, int index)
    {
        auto& cell = *node.Get<KareshiStoryListCellView>();
        cell.OnClickReadCallback = onClickKareshiStory;
        cell.SetData(rows.at(static_cast<std::size_t>(index)));
    };
    const auto sizeOf = [this, rows = _kareshiStories](int index)
    {
        const bool isTitle = rows.at(static_cast<std::size_t>(index)).unitType == KareshiEntry::UnitType::ChapterTitle;
        return isTitle ? _kareshiStoryTitleSize : _kareshiStoryListCellSize;
    };
    ListOf(ListType::KareshiStory)
        .SetSource({.count = static_cast<int>(_kareshiStories.size()), .fill = fill, .sizeOf = sizeOf}, true);
}

void LoveMemberListArea::ReadyBattleCellAnimation()
{
    std::vector<int>& parked = ListOf(ListType::LoveBattle).GetContext().Data<BattleListCell::Parked>().battleIds;
    parked.clear();
    // Hard battles do not slide in; the list was cleared first so that no normal ids are left
    // behind for them.
    if (_data.difficulty != QuestDifficulty::NORMAL)
        return;
    // New means an id above the last one animated: with 103 saved and battles 101 to 105, 104 and
    // 105 are parked. This needs ids that grow with later battles.
    const int lastAnimated = LocalSaveLove::Instance().GetLastAnimatedBattleId(_data.memberId, _data.difficulty);
    for (const BattleEntry& battle : _normalBattles)
        if (battle.BattleId() > lastAnimated)
            parked.push_back(battle.BattleId());
}

void LoveMemberListArea::PlayBattleCellAnimationIfNeeded()
{
    // Returning before the exchange keeps the parked ids, so the animation can still play once the
    // area is shown.
    if (!GetNode().IsActive() || _data.listType != ListType::LoveBattle)
        return;
    ScrollRectView& list = ListOf(ListType::LoveBattle);
    GetNode().ArrangeNow();
    // Taking the ids out empties the context, so a second call does nothing. The check for empty
    // also guards std::ranges::max below, which needs at least one element.
    const std::vector<int> parked = std::exchange(list.GetContext().Data<BattleListCell::Parked>().battleIds, {});
    if (parked.empty())
        return;

    // Goes from the last row up, and turn grows only for cells that move. With a delay of 0.1 and
    // rows 2, 3 and 4 parked, row 4 starts at 0, row 3 at 0.1 and row 2 at 0.2 seconds. Rows
    // without a cell node are passed over.
    int turn = 0;
    for (int index = list.DataCount() - 1; index >= 0; --index)
        if (Node* cell = list.GetCellNode(index);
            cell && Entries::Contains(parked, list.GetItem<BattleEntry>(index).BattleId()))
            cell->Get<BattleListCell>()->PlaySlideInAnimation(static_cast<double>(_cellAnimationDelay) * turn++);
    // Saves the highest parked id, including those of rows that had no cell, so they will not be
    // parked again.
    LocalSaveLove::Instance().SaveLastAnimatedBattleId(_data.memberId, _data.difficulty, std::ranges::max(parked));
}

void LoveMemberListArea::SetReleaseStoryNum()
{
    _releaseStoryNumObj->SetActive(_data.listType != ListType::LoveBattle);
    if (_data.listType == ListType::LoveStory)
    {
        // A coming story is a row of the list but not a readable one, so it does not count as
        // released.
        const auto counts = [](const StoryEntry& story)
        { return story.isReleased && story.loveStoryState != LoveStoryState::ComingSoon; };
        _releaseNumText->SetText(
            fmt::format("{}/{}", std::ranges::count_if(_stories, counts), CountLoveStories(_data.memberId)));
    }
    else if (_data.listType == ListType::KareshiStory)
    {
        // Without a record the count is 0. The total leaves out chapter titles: two titles and
        // five stories give a total of 5.
        const auto stories = Store<UserStoryKareshi>().GetByMemberId(_data.memberId);
        _releaseNumText->SetText(fmt::format(
            "{}/{}", stories ? stories->releasedStoryIds.size() : 0,
            std::ranges::count(_kareshiStories, KareshiEntry::UnitType::StoryCell, &KareshiEntry::unitType)));
    }
}

void LoveMemberListArea::UpdateBadge()
{
    // No entry means a count of 0, so the first released hard battle lights the badge, and with
    // none released it stays dark.
    const auto* seen = Entries::Find(LocalSaveLove::Instance().hardBadgeDataList,
                                     &LocalSaveLove::BattleBadgeData::memberId, _data.memberId);
    _difficultyTab->GetTabBadge(hardIndex)->SetActive((seen ? seen->count : 0) != CountReleased(_hardBattles));
}
