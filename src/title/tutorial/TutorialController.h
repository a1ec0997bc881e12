#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"

class BaseTaskScheduler;
class TutorialBaseUnit;
enum class TutorialUnitType : int;

/// The guide of one step. It lies over whatever page is open and runs the step's rows of /tutorial, one after the
/// other.
class TutorialController final : public Component
{
public:
    Ptr<Node> _unitRoot;
    std::vector<std::shared_ptr<const Layout>> _unitMaps;
    Ptr<Node> _blockLayer;   // for rows that hold the battle still
    Ptr<Node> _betweenLayer; // keeps touches from the page from one row to the next
    FIELDS(Component, _unitRoot, _unitMaps, _blockLayer, _betweenLayer)

    void CreateController(int tutorialNo);
    void DestroyController();

    /// Null when the layout has none of the type.
    TutorialBaseUnit* GetUnit(TutorialUnitType type) const;
    /// Hides all units.
    void StoreToPool();

private:
    void Update() override;

    std::map<TutorialUnitType, Ptr<TutorialBaseUnit>> _units;
    std::shared_ptr<BaseTaskScheduler> _scheduler;
};
