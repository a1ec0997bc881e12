#include "engine/base/ComponentClass.h"
#include "result/content/BaseContent.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"

/// After a defeat: how to get stronger, and the offer to try again.
class TipsContent : public BaseContent
{
public:
    Task<> Show() override
    {
        co_await BaseContent::Show();
        co_await sequenceBehaviour->ShowNextButton(QuestSequenceBehaviour::NextButtonType::OkButton,
                                                   [this] { OnClickNext(); });
    }

private:
    void OnClickNext()
    {
        const StageKind kind = controller->modelManager.stageKind;
        if (kind == StageKind::KrsDate || kind == StageKind::KrsSpecialDate)
            controller->navigator.GotoKrsQuestList(); // a date is not repeated
        else
            sequenceBehaviour->OnClickRetry().Forget();
    }
};
COMPONENT(TipsContent)
