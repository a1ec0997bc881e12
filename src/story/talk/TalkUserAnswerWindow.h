#pragma once

#include "engine/base/Node.h"
#include "engine/base/Tween.h"

class BaseButton;
class BaseText;
class TalkUserInputSelectUnit;

/// The line at the foot of a talk. Tapped, it rises and shows the answers; the chosen one is then sent. An only answer
/// is chosen at once.
class TalkUserAnswerWindow final : public Component
{
public:
    /// Offers the first three, and ends with the place of the one that the player has sent.
    Task<std::size_t> Ask(std::vector<std::string> answers);

    void ShowUserAnswer();
    /// From 1.
    void OnClickAnswer(int index);
    void OnClickSend();

    /// How far it has risen, in each frame of its way.
    Event<float> onRise;

    FIELDS(Component, inputSelectUnitSize, animationTime, _units, _sendButton, _answerText, _defaultAnswerText,
           _blinkLine)

protected:
    void Started() override;

private:
    void Select(int index);
    void RiseTo(float height);

    float inputSelectUnitSize = 98;
    float animationTime = 0.3f;
    std::vector<Ptr<TalkUserInputSelectUnit>> _units;
    Ptr<BaseButton> _sendButton;
    Ptr<BaseText> _answerText;
    std::string _defaultAnswerText;
    Ptr<Node> _blinkLine;

    std::vector<std::string> _answerList; // none while it is his turn
    Completion<std::size_t> _sent;
    int _selectedIndex = 0; // 0: none
    float _risen = 0;
    Tween _slide;
};
