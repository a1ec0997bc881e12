#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"
#include "engine/view/ui/Image.h"

class BaseText;

/// A skill of a card as a row, or an empty slot; a tap tells what it does. ui/card_skill.
class CardSkillUnit : public Component
{
public:
    struct CardSkillUnitParam
    {
        int skillId = 0;
        CardSkillType cardSkillType = CardSkillType::ACTIVE_SKILL;
        int level = 0; // that releases it
        int step = 0;  // the same as a rank-up step
        bool isNoneSetSkill = false;
        bool enableLockImage = true;
        bool isLockSkill = false; // shows what releases it
    };

    /// The texts stand at once; ends when the icon does.
    virtual Task<> SetData(CardSkillUnitParam param, CancelToken token = {});
    const CardSkillUnitParam& GetParam() const { return _param; }
    void OnClickSkill();

    /// "At level 20" or "at the second rank-up"; the step counts when both are given, and nothing is said of neither.
    static std::string ReleaseCondition(int level, int step);

    FIELDS(Component, _bgImage, _icon, _activeSkillName, _passiveSkillName, _spValue, _releaseText, _releaseNode,
           _releaseLockImage, _spNode, _noneSetNode, _activeSkillBg, _autoSkillBg)

private:
    Ptr<Image> _bgImage;
    Ptr<Image> _icon;
    Ptr<BaseText> _activeSkillName;
    Ptr<BaseText> _passiveSkillName;
    Ptr<BaseText> _spValue;
    Ptr<BaseText> _releaseText;
    Ptr<Node> _releaseNode;
    Ptr<Node> _releaseLockImage;
    Ptr<Node> _spNode;
    Ptr<Node> _noneSetNode;
    Sprite _activeSkillBg;
    Sprite _autoSkillBg;
    CardSkillUnitParam _param;
};
