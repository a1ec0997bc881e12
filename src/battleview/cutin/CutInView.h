#pragma once

#include "engine/base/Node.h"

class QuestInGameViewManager;

/// What a cut-in is to show. Each kind has its own.
struct ICutInData
{
    virtual ~ICutInData() = default;
};

/// Stands on the root of a cut-in's layout. A copy plays once.
class ICutIn
{
public:
    using Screen = Ptr<QuestInGameViewManager>;
    using Data = std::shared_ptr<const ICutInData>;

    /// Loads its pictures. Fails when the data are of another kind.
    virtual Task<> Init(Screen screen, Data data, CancelToken ct) = 0;
    /// Ends when it has run out or was tapped away.
    virtual Task<> StartSequence(CancelToken ct) = 0;

protected:
    ~ICutIn() = default;
};

/// The layer of the cut-ins, over all else of the battle.
class CutInView final : public Component
{
public:
    void Init(ICutIn::Screen screen) { _screen = std::move(screen); }
    /// Plays a copy of the layout, which is gone afterwards however it ends.
    Task<> StartCutInSequence(std::string assetBundleName, ICutIn::Data data, CancelToken ct = {});

private:
    ICutIn::Screen _screen;
};
