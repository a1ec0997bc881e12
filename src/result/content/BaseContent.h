#pragma once

#include "engine/base/Node.h"

class InGameResultLayoutSceneController;
class QuestSequenceBehaviour;
namespace engine
{
class CanvasGroup;
}

/// One sheet of the result page. It is prepared unseen, slides in when its turn has come, and ends its `Show` with the
/// sequence's `ShowNextButton`.
class BaseContent : public Component
{
public:
    Ptr<CanvasGroup> _canvasGroup; // of what slides
    FIELDS(Component, _canvasGroup)

    // Set before Init.
    Ptr<InGameResultLayoutSceneController> controller;
    Ptr<QuestSequenceBehaviour> sequenceBehaviour;

    virtual Task<> Init() { return {}; }
    virtual Task<> Show();
    virtual Task<> Hide();
};
