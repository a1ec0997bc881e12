/*
 * Runs a carousel and keeps its dots, tabs and arrows on the same page. Each Initialize sets the
 * items and calls Start, which clears the previous state and jumps to the first page. Arrows, tabs
 * and the timer in Update go through Jump, while a flick is handled by AppFlickSnap; both come
 * back through OnIndexChanged, which brings the controls up to date and then calls the owner.
 */
#include "controls/carousel/AppSnapController.h"

#include "controls/carousel/AppFlickSnap.h"
#include "controls/carousel/IndexPoint.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/tab/TabController.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"

#include <numeric>

COMPONENT(AppSnapController, OnClickPrev, OnClickNext)

void AppSnapController::Initialize(std::shared_ptr<Context> data)
{
    // Stored before the items are set, because a cell reads it from there in UpdateContent.
    _scroller->GetContext().contextData = data;
    Initialize(data->cellIdList, data->initIndex,
               [data](int index)
               {
                   if (data->onIndexChanged)
                       data->onIndexChanged(index);
               });
}

void AppSnapController::Start(int initIndex, std::function<void(int)> onIndexChanged)
{
    _onIndexChanged = std::move(onIndexChanged);
    // Must be in place before the jump below, which reports the first page through it.
    _appFlickSnap->onIndexChanged = [this](int index, bool byFlick) { OnIndexChanged(index, byFlick); };
    // Ends a drag or a move still under way; otherwise CanJump would refuse the jump to the first
    // page.
    _appFlickSnap->Reset();
    if (_blockLayer)
        _blockLayer->SetActive(false);
    MakeDotsAndTabs();
    JumpToDataIndex(initIndex);
    // Jump returns early when there are no pages, so the arrows are refreshed here for that case
    // too.
    RefreshArrows();
    _lastAutoStartTime = Clock::Now(TimeKind::Real);
}

void AppSnapController::MakeDotsAndTabs()
{
    const int count = DataCount();
    if (_indexPoint)
    {
        // The dots get the page indices as their ids, 0, 1, 2 for three pages, so OnIndexChanged
        // can select a dot by its index.
        std::vector<int> indices(static_cast<std::size_t>(count));
        std::iota(indices.begin(), indices.end(), 0);
        _indexPoint->Clear();
        _indexPoint->Add(indices);
        _indexPoint->SetEnable(count > 1);
    }
    if (_tabController)
    {
        const auto onClickTab = [this](int index)
        {
            JumpToDataIndex(index);
            _tabController->SetSelected(CurrentIndex()); // which is another one when the jump was refused
        };
        _tabController->Initialize({.tabCount = count, .onClickTab = onClickTab});
        _tabController->GetNode().SetActive(count > 1);
    }
}

int AppSnapController::CurrentIndex() const
{
    return _appFlickSnap->CurrentIndex();
}

void AppSnapController::JumpToDataIndex(int index, Ease tweenType, double tweenTime)
{
    Jump(index, tweenType, tweenTime, 0);
}

void AppSnapController::Step(int direction)
{
    // Adding count keeps a step back from page 0 in range: with 4 pages it is (0 - 1 + 4) % 4 = 3.
    if (const int count = DataCount(); count > 0)
        Jump((CurrentIndex() + direction + count) % count, Ease::Linear, _moveAnimationTime, direction);
}

void AppSnapController::Jump(int index, Ease tweenType, double tweenTime, int direction)
{
    // AppFlickSnap makes the same check, but the block layer must not go on for a refused jump, as
    // no OnIndexChanged would follow to take it off.
    if (DataCount() == 0 || !_appFlickSnap->CanJump())
        return;
    if (_blockLayer)
        _blockLayer->SetActive(true);
    _appFlickSnap->JumpToDataIndex(index, tweenType, tweenTime, direction);
    RefreshArrows();
}

void AppSnapController::OnIndexChanged(int index, bool byFlick)
{
    if (_tabController)
        _tabController->SetSelected(index);
    if (_indexPoint)
        _indexPoint->SetSelected(index);
    if (_blockLayer)
        _blockLayer->SetActive(false);
    RefreshArrows();
    // Leaves room for the move itself: with 0.3 seconds for it and an autoMoveTime of 1, a change
    // at 10.0 lets the next automatic step come at 11.3.
    _lastAutoStartTime = Clock::Now(TimeKind::Real) + _moveAnimationTime;
    if (byFlick && !StringUtil::IsBlank(_customSE))
        YarboSoundManager::Instance().PlaySe(_customSE);
    // Called through a copy, as a new Initialize would replace _onIndexChanged while it is still
    // running.
    if (const auto onIndexChanged = _onIndexChanged) // which may initialise the carousel again
        onIndexChanged(index);
}

void AppSnapController::RefreshArrows()
{
    // A single page does not go round even in a loop, and so shows no arrows.
    const bool goesRound = _scroller->IsLoop() && DataCount() > 1;
    if (_leftArrowButton)
        _leftArrowButton->SetVisible(goesRound || CurrentIndex() > 0);
    if (_rightArrowButton)
        _rightArrowButton->SetVisible(goesRound || CurrentIndex() < DataCount() - 1);
    onTurn.Publish();
}

void AppSnapController::Update()
{
    const double now = Clock::Now(TimeKind::Real);
    if (!autoMove || DataCount() == 0 || now - _lastAutoStartTime < autoMoveTime)
        return;
    // Set before the step, which may be refused while a finger holds the pages; the next try then
    // waits a full autoMoveTime instead of one frame.
    _lastAutoStartTime = now;
    OnClickNext();
}

void AppSnapCellView::UpdateContent(const std::string& cellId)
{
    // Cells are used again for other pages, so the task of the previous page is told to stop
    // before a new one starts with a fresh token.
    _fill.Cancel();
    _fill = CancelSource();
    GetNode().name = "Cell " + std::to_string(Index());
    SetData(GetContext().Data<std::shared_ptr<AppSnapController::Context>>(), Index(), _fill.Token()).Forget();
    // SetData is not awaited, so this may run before the page is filled.
    if (callBackSetCellData)
        callBackSetCellData(cellId, Index());
}
