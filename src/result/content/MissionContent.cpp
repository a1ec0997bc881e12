/*
 * Lists a stage's missions on a result sheet and then marks those newly achieved. The rows are
 * first put into their state before the battle; once the sheet has slid in, the animations start
 * half a second apart, and the next button is offered when they have all ended. A row and its
 * mission are matched by their index alone.
 */
#include "controls/animation/AnimationController.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "result/content/BaseContent.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"

class MissionItemUnit : public Component
{
public:
    Ptr<BaseText> _missionText;
    Ptr<Node> _clearIcon;
    Ptr<Node> _notClearIcon;
    Ptr<AnimationController> _clearAnimation;
    FIELDS(Component, _missionText, _clearIcon, _notClearIcon, _clearAnimation)

    /// As it was before the battle.
    void Init(const InGameResultModelManager::Mission& mission)
    {
        // A mission without text hides its row, and the animations then pass over it as well.
        GetNode().SetActive(!mission.text.empty());
        _missionText->SetText(mission.text);
        // A mission achieved in this battle has isNew set, so it still shows as not cleared until
        // its animation plays.
        const bool wasCleared = mission.isCleared && !mission.isNew;
        _clearIcon->SetActive(wasCleared);
        _notClearIcon->SetActive(!wasCleared);
        _clearAnimation->GetNode().SetActive(false);
    }

    Task<> PlayClearedAnimation()
    {
        _clearAnimation->GetNode().SetActive(true);
        return _clearAnimation->WaitForEnd();
    }
};
COMPONENT(MissionItemUnit)

/// The stage's missions; those that this battle has achieved are stamped one by one.
class MissionContent : public BaseContent
{
public:
    std::vector<Ptr<MissionItemUnit>> _missions;
    FIELDS(BaseContent, _missions)

    Task<> Init() override
    {
        // The checked access throws if there are fewer missions than rows, which is why Show can
        // index the same list unchecked.
        for (std::size_t i = 0; i < _missions.size(); i++)
            _missions[i]->Init(controller->modelManager.missions.at(i));
        return {};
    }

    Task<> Show() override
    {
        co_await BaseContent::Show();
        std::vector<Task<>> animations;
        for (std::size_t i = 0; i < _missions.size(); i++)
            if (controller->modelManager.missions[i].isNew && _missions[i]->GetNode().IsActive())
            {
                // The call itself switches the animation on, so one that lasts longer than the
                // half second overlaps with the next.
                animations.push_back(_missions[i]->PlayClearedAnimation());
                co_await Delay(0.5, DestroyToken());
            }
        co_await WhenAll(std::move(animations));
        co_await sequenceBehaviour->ShowNextButton(QuestSequenceBehaviour::NextButtonType::TapScreen);
    }
};
COMPONENT(MissionContent)
