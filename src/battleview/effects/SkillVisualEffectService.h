#pragma once

#include "battle/units/InGameBasicStatsBase.h"
#include "engine/base/Node.h"

class QuestInGameModelManager;
class QuestMemberBase;

/// Shows the results of skills: a heart flies from who acts to whom it hits, lights burst there, and a number rises.
/// Stands on the layer that all this is drawn on.
class SkillVisualEffectService final : public Component
{
public:
    void Init(const QuestInGameModelManager& model, std::vector<Ptr<QuestMemberBase>> views);

    void PrepareVisualEffects(const SkillResults& results, bool isActiveSkill);
    /// Step by step; a step is the same hit on all its targets.
    Task<> PlayVisualEffects();
    Task<> PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit);
    Task<> PlayTurnEndEffect(VisualEffectQueueData effect);

    QuestMemberBase& GetTargetView(const InGameBasicStatsBase& unit) const;

    FIELDS(Component, _homing, _number, _overlays)

private:
    struct Step
    {
        SkillResults results;
        bool isActiveSkill = false;
    };

    Task<> PlayHoming(const SkillResult& result);
    void ShowResult(const SkillResult& result, int visualEffectId, bool sounds);
    void ShowNumber(Vec2 at, std::string text, std::string note, Color color, float scale = 1);
    Node& Spawn(const Node& model, Vec2 at);

    // All hidden, and copied for each use.
    Ptr<Node> _homing;
    Ptr<Node> _number;
    Ptr<Node> _overlays; // its children are named after the kinds of effect

    const QuestInGameModelManager* _model = nullptr;
    std::vector<Ptr<QuestMemberBase>> _views;
    std::vector<Step> _steps;
};
