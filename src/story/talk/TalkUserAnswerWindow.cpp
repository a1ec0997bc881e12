/*
 * Lets the player pick an answer and send it. Ask stores the answers and returns a task; a tap
 * raises the window, OnClickAnswer marks a choice, and OnClickSend lowers the window and completes
 * the task. Select keeps the marks, the text line and the send button in step with _selectedIndex,
 * which counts from 1, with 0 for none.
 */
#include "story/talk/TalkUserAnswerWindow.h"

#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "core/util/Look.h"
#include "engine/base/ComponentClass.h"

class TalkUserInputSelectUnit final : public Component
{
public:
    Ptr<Node> _selection;
    Ptr<BaseText> _text;
    FIELDS(Component, _selection, _text)

    void SetEnable(bool shows) { GetNode().SetActive(shows); }
    void SetSelected(bool isSelected) { _selection->SetActive(isSelected); }
    void SetText(const std::string& text) { _text->SetText(text); }
};
COMPONENT(TalkUserInputSelectUnit)
COMPONENT(TalkUserAnswerWindow, ShowUserAnswer, OnClickAnswer, OnClickSend)

void TalkUserAnswerWindow::Started()
{
    Select(0);
}

Task<std::size_t> TalkUserAnswerWindow::Ask(std::vector<std::string> answers)
{
    _answerList = std::move(answers);
    // Answers beyond the number of units are dropped, as there is nothing to show them in.
    _answerList.resize(std::min(_answerList.size(), _units.size()));
    Select(0);
    // A fresh completion, so that the answer sent last time cannot end this wait.
    _sent = {};
    return _sent.Wait(DestroyToken());
}

void TalkUserAnswerWindow::ShowUserAnswer()
{
    if (_answerList.empty())
        return;
    for (std::size_t i = 0; i < _units.size(); ++i)
    {
        _units[i]->SetEnable(i < _answerList.size());
        if (i < _answerList.size())
            _units[i]->SetText(_answerList[i]);
    }
    // Two answers at the default size of 98 raise the window by 196.
    RiseTo(inputSelectUnitSize * static_cast<float>(_answerList.size()));
    if (_answerList.size() == 1)
        Select(1);
}

void TalkUserAnswerWindow::OnClickAnswer(int index)
{
    // A unit without an answer may still be tapped on its way down; its index is too high and is
    // ignored.
    if (index <= std::ssize(_answerList))
        Select(index);
}

void TalkUserAnswerWindow::OnClickSend()
{
    if (_selectedIndex == 0)
        return ShowUserAnswer();
    const auto chosen = static_cast<std::size_t>(_selectedIndex - 1);
    // The list is emptied before Select so that the line goes blank instead of asking again. Set
    // comes last, and on a copy, because whoever waits may call Ask at once, which replaces
    // _answerList and _sent.
    _answerList.clear();
    Select(0);
    RiseTo(0);
    Completion(_sent).Set(chosen);
}

void TalkUserAnswerWindow::Select(int index)
{
    _selectedIndex = index;
    for (int i = 0; i < std::ssize(_units); ++i)
        _units[i]->SetSelected(i + 1 == index);

    // True while there are answers but none is chosen: the default text and the blinking line then
    // invite a tap.
    const bool waits = index == 0 && !_answerList.empty();
    _answerText->SetText(index > 0 ? _answerList[index - 1] : waits ? _defaultAnswerText : std::string());
    _answerText->SetFontColor(waits ? Look::Rose : Look::Night);
    _blinkLine->SetActive(waits);
    _sendButton->SetEnable(index > 0);
}

void TalkUserAnswerWindow::RiseTo(float height)
{
    // The old slide must stop first, or two would move the node at once. The new one starts from
    // the height reached so far.
    _slide.Kill();
    _slide = Tween::Value<float>(*this, _risen, height, animationTime,
                                 [this](float risen)
                                 {
                                     // Adds just the difference to the last height: going from 98
                                     // to 120 moves the node by 22, so its resting place need not
                                     // be stored.
                                     GetNode().SetY(GetNode().Position().y + risen - std::exchange(_risen, risen));
                                     onRise.Publish(risen);
                                 })
                 .SetEase(Ease::OutCubic)
                 .OnComplete(
                     [this]
                     {
                         // The units are hidden only once the window is fully down, so they stay
                         // visible while it sinks.
                         if (_risen == 0)
                             for (const auto& unit : _units)
                                 unit->SetEnable(false);
                     });
}
