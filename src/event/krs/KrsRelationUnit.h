#pragma once

#include "core/util/YarboConfig.h"
#include "engine/base/Node.h"
#include "engine/base/Task.h"
#include "event/krs/KrsUtil.h"

class AnimationController;
class BaseText;
namespace engine
{
class Animator;
class Image;
} // namespace engine

/// A heart that one emotion fills: ui/event/krs/heart.
class KrsRelationHeartUnit : public Component
{
public:
    void SetMaxValue(int maxValue);
    void SetValue(int newValue);
    /// Counts up, at most to the maximum.
    Task<> ValueTo(int to, CancelToken ct);
    bool IsMax() const { return _maxValue > 0 && _value >= _maxValue; }

    FIELDS(Component, _maskImage, _heartLight, _addPointAnimationController, _addPointText, _currentValueText,
           _maxValueText, _separatorText, _maxIcon, _normalFontColor, _changedFontColor)

private:
    void ShowValue(int value);
    void SetColor(YarboConfig::FontColorType color);

    Ptr<Image> _maskImage;
    Ptr<Node> _heartLight;
    Ptr<AnimationController> _addPointAnimationController;
    Ptr<BaseText> _addPointText;
    Ptr<BaseText> _currentValueText;
    Ptr<BaseText> _maxValueText;
    Ptr<BaseText> _separatorText;
    Ptr<Node> _maxIcon;
    YarboConfig::FontColorType _normalFontColor = YarboConfig::FontColorType::black1;
    YarboConfig::FontColorType _changedFontColor = YarboConfig::FontColorType::red1;

    int _value = 0;
    int _maxValue = 0;
};

/// The relationship of a day, over its three hearts: ui/event/krs/relation.
class KrsRelationUnit : public Component
{
public:
    struct Context
    {
        int eventId = 0;
        int memberId = 0;
        int scheduleId = 0;
        std::string relationship;
        KrsUtil::Emotions emotions{};
    };

    /// As it stands now.
    void Init(int eventId, int memberId, int scheduleId);
    void Init(const Context& context);
    void SetRelationship(std::string name);

    std::vector<Ptr<KrsRelationHeartUnit>> heartUnits; // in the order of the emotions
    FIELDS(Component, _relationText, heartUnits)

private:
    Ptr<BaseText> _relationText;
};
