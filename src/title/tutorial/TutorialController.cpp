/*
 * Plays the guide of one tutorial step over the open page. `StartGuide` loads the layout, and
 * `CreateController` makes its units and a scheduler with one task for each row of the step that
 * has a known type. A task fills its unit on entering, is polled from
 * `TutorialController::Update`, and on ending runs the row's action, which may open another page
 * or lead to another guide. `running` and `lastRequest` see to it that only the latest request has
 * a guide.
 */
#include "title/tutorial/TutorialController.h"

#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Tutorial.h"
#include "resources/ResourceManager.h"
#include "rules/TutorialManager.h"
#include "shell/PageReturn.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboManager.h"
#include "shell/page/BaseTaskScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "title/tutorial/TutorialBattle.h"
#include "title/tutorial/TutorialScript.h"
#include "title/tutorial/TutorialUnits.h"

using namespace YarboLayoutPathConfig;

COMPONENT(TutorialController)

namespace
{

// ---- A task for each row ----

class TutorialTaskBase : public BaseTaskObject
{
public:
    // The row is kept by reference, so the master table has to outlive the task.
    TutorialTaskBase(const DTOTutorial& row, TutorialController& controller) : _data(row), _controller(&controller) {}

    Task<> Enter() override
    {
        _unit = _controller->GetUnit(TutorialUnitType(_data.unitType));
        // The unit may be null here. The progress display is left out during the battle step.
        if (_unit)
            _unit->SetData(_data, _data.step != TutorialDefine::QUEST_INGAME);
        // The wait counts from the row's entry and runs on while `TutorialController::Update`
        // holds the scheduler back.
        _dueAt = Clock::Now() + _data.waitTime;
        return OnEnter();
    }

protected:
    virtual Task<> OnEnter()
    {
        ProcessUpdate();
        return {};
    }

    bool IsDue() const { return Clock::Now() >= _dueAt; }

    void End()
    {
        // Marks the row done before anything else, so a second call does nothing and the action
        // runs once.
        if (std::exchange(processStep, PROCESS_STEP_DONE) == PROCESS_STEP_DONE)
            return;
        // Without this flag the unit stays visible behind the rows that follow.
        if (_data.clear == 1)
            _controller->StoreToPool();
        // Comes last, because the action can take this guide down.
        TutorialScript::RunAction(_data.id);
    }

    const DTOTutorial& _data;
    Ptr<TutorialController> _controller;
    Ptr<TutorialBaseUnit> _unit;

private:
    double _dueAt = 0;
};

class TutorialWaitTask final : public TutorialTaskBase
{
    using TutorialTaskBase::TutorialTaskBase;

    void Update() override
    {
        if (IsDue())
            End();
    }
};

/// A message, a picture or a focus: it is shown, and the row may wait for the player's answer.
class TutorialShowTask final : public TutorialTaskBase
{
    using TutorialTaskBase::TutorialTaskBase;

    void Update() override
    {
        // A control that never comes must not keep the player behind the guide.
        constexpr int patienceFrames = 600;
        // Frames spent waiting here do not count towards the patience below.
        if (!IsDue() || _isShown || TutorialBattle::IsBusy(_data.id))
            return;
        // `CanShow` may turn true later, when the page has built the control. Patience is counted
        // in updates: 600 of them are about ten seconds at 60 a second.
        if (_unit && _unit->CanShow())
            Show();
        else if (++_framesInVain > patienceFrames)
        {
            LogWarning("row {} of /tutorial has nothing to show", _data.id);
            End();
        }
    }

    void Show()
    {
        _isShown = true;
        _unit->Show(true);
        // With actionFlag 1 the row lasts until the unit answers. Otherwise it ends in the same
        // update and the next row may run while the unit is still seen.
        if (_data.actionFlag == 1)
            _unit->onAnswer = [this] { End(); };
        else
            End();
    }

    bool _isShown = false;
    int _framesInVain = 0;
};

class TutorialObserveTask final : public TutorialTaskBase
{
    using TutorialTaskBase::TutorialTaskBase;

    Task<> OnEnter() override
    {
        // The cast gives null when the layout has no unit for observing; the row is then observed
        // without a change to the cover.
        if (auto* unit = dynamic_cast<TutorialObserveUnit*>(_unit.Get()))
            unit->SetBlocksTouches(!TutorialScript::LetsPlayerAct(_data.id));
        return TutorialTaskBase::OnEnter();
    }

    void Update() override
    {
        // Asked on each update until it says true, so whatever `Observe` switches on the way is
        // switched again each time.
        if (TutorialScript::Observe(_data.id, *_controller))
            End();
    }
};

class TutorialClearTask final : public TutorialTaskBase
{
    using TutorialTaskBase::TutorialTaskBase;

    Task<> OnEnter() override
    {
        // The guide may have gone while the server was being asked, hence the look at
        // `_controller`. After a refusal the row's action is left out.
        if (co_await UpdateTutorialClearTask(_data.step) && _controller)
            TutorialScript::RunAction(_data.id);
    }
};

class TutorialScheduler final : public BaseTaskScheduler
{
public:
    TutorialScheduler(int tutorialNo, TutorialController& controller) : _tutorialNo(tutorialNo), _controller(controller)
    {
    }

private:
    void Init() override
    {
        // The order of the table is the order of play.
        for (const DTOTutorial& row : Master<TutorialMasterAccessor>().All())
            if (row.step == _tutorialNo)
                AddTaskOf(row);
    }

    void AddTaskOf(const DTOTutorial& row)
    {
        // A row whose type has no case here gets no task and is passed over.
        switch (TutorialUnitType(row.unitType))
        {
        case TutorialUnitType::WAIT:
            return Add<TutorialWaitTask>(row, _controller);
        case TutorialUnitType::MESSAGE_ONLY:
        case TutorialUnitType::TIPS_ONLY:
        case TutorialUnitType::FOCUS_TAP:
        case TutorialUnitType::FOCUS_ONLY:
            return Add<TutorialShowTask>(row, _controller);
        case TutorialUnitType::OBSERVE:
            return Add<TutorialObserveTask>(row, _controller);
        case TutorialUnitType::TUTORIAL_CLEAR:
            return Add<TutorialClearTask>(row, _controller);
        }
    }

    int _tutorialNo;
    TutorialController& _controller;
};

// ---- The one guide that runs ----

Ptr<TutorialController> running;
int lastRequest = 0; // one that is still being loaded gives way to what came later

void DestroyTutorial()
{
    // Raised even when no guide runs, which also calls off a guide that is still loading.
    ++lastRequest;
    // `running` is emptied before the guide is destroyed, so its `Update` can tell that it is no
    // longer the current one.
    if (const Ptr<TutorialController> guide = std::exchange(running, {}))
        guide->DestroyController();
}

Task<> StartGuide(int tutorialNo)
{
    DestroyTutorial();
    if (std::ranges::count(Master<TutorialMasterAccessor>().All(), tutorialNo, &DTOTutorial::step) == 0)
    {
        YarboManager::Instance()->blockBack = false;
        co_return;
    }

    // Taken after `DestroyTutorial` has raised the count. If this request is 1 and another arrives
    // during the load, `lastRequest` becomes 2, and the first returns below without making a
    // guide.
    const int request = lastRequest;
    YarboManager::Instance()->blockBack = true;
    try
    {
        const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(LayoutComponentName::TUTORIAL_CONTROLLER);
        if (request != lastRequest)
            co_return;
        running = layout->Instantiate(Tree::Root()).Get<TutorialController>();
        running->CreateController(tutorialNo);
    }
    catch (...)
    {
        // The manager may itself be gone by the time a load fails.
        if (YarboManager::Exists())
            YarboManager::Instance()->blockBack = false;
        throw;
    }
}

// Rows stand still while the page changes, an indicator shows or a download runs; otherwise they
// could point at controls about to vanish.
bool IsPageAtRest()
{
    return YarboUiChangeSceneManager::Instance()->GetChangeSceneStatus() ==
               YarboUiChangeSceneManager::ChangeSceneStatus::FINISH &&
           !YarboIndicatorManager::Instance()->IsShow() && ResourceManager::IsDownloadFinished();
}

} // namespace

FILL_DOOR(startTutorialGuide, &StartGuide)
FILL_DOOR(destroyTutorial, &DestroyTutorial)
FILL_DOOR(leaveRefusedStep, [] { ReturnToTitle(false).Forget(); })

void TutorialController::CreateController(int tutorialNo)
{
    for (const auto& layout : _unitMaps)
    {
        auto* unit = layout->Instantiate(*_unitRoot).Get<TutorialBaseUnit>();
        _units[unit->unitType] = unit;
    }
    // New units start out hidden; `SetData` makes a unit active when a row needs it.
    StoreToPool();
    _scheduler = std::make_shared<TutorialScheduler>(tutorialNo, *this);
    _scheduler->Process();
}

void TutorialController::DestroyController()
{
    GetNode().SetActive(false);
    GetNode().Destroy();
}

TutorialBaseUnit* TutorialController::GetUnit(TutorialUnitType type) const
{
    const auto unit = _units.find(type);
    return unit == _units.end() ? nullptr : unit->second.Get();
}

void TutorialController::StoreToPool()
{
    for (const auto& [type, unit] : _units)
        unit->GetNode().SetActive(false);
}

void TutorialController::Update()
{
    if (!_scheduler)
        return;
    if (IsPageAtRest())
        _scheduler->Update();
    // `DestroyTutorial` acts on `running`, not on this object. Without this test a guide that has
    // just finished would take down its successor.
    if (running.Get() != this) // a row's action has started the next step
        return;
    if (_scheduler->IsFinished() || _scheduler->IsError())
        return DestroyTutorial();
    const auto& task = _scheduler->GetCurrentTask();
    // On when there is no task or the current one is done, so that a quick touch cannot slip
    // through to the page before the next row takes over.
    _betweenLayer->SetActive(!task || task->processStep == BaseTaskObject::PROCESS_STEP_DONE);
}
