#pragma once

#include "engine/base/Node.h"
#include "quest/QuestStage.h"

class BaseText;
namespace engine
{
class Image;
}

// The cells of the page before a stage, those of events too. That of a reward shows a QuestStage::Reward in a list.

class QuestDetailEnemyCell : public Component
{
public:
    Ptr<Image> _enemyImage;
    Ptr<Image> _attributeImage;
    Ptr<BaseText> _hpText;
    Ptr<Node> _mark; // on the gauge; copied for each phase
    FIELDS(Component, _enemyImage, _attributeImage, _hpText, _mark)

    /// Of the hidden cell: puts one beside it for each wave.
    Task<> ShowCopies(const std::vector<EnemyWave>& waves);

private:
    Task<> Initialize(const EnemyWave& wave);
};
