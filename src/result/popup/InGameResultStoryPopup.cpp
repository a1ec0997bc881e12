/*
 * Offers the story after an Smr quest: yes opens it through the navigator, no goes to SmrQuestEnd,
 * which may lead to an open flash battle. Neither does anything once another way out was taken.
 */
#include "result/popup/InGameResultStoryPopup.h"

#include "engine/base/ComponentClass.h"
#include "result/page/InGameResultLayoutSceneController.h"

COMPONENT(InGameResultStoryPopup)

void InGameResultStoryPopup::SetData(Ptr<InGameResultLayoutSceneController> controller, const std::string& message,
                                     const std::string& warningMessage)
{
    _controller = std::move(controller);
    _lines->SetMessageByText(message);
    _lines->SetWarningByText(warningMessage);
}

Task<> InGameResultStoryPopup::OnClickPositive()
{
    _controller->navigator.GotoStory();
    return {};
}

Task<> InGameResultStoryPopup::OnClickNegative()
{
    _controller->navigator.SmrQuestEnd();
    return {};
}
