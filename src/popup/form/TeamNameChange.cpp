/*
 * Lets the player edit a deck's name and sends it to the server. Each change of the field is
 * copied to _teamName and decides whether the positive button works, while the length is cut only
 * when editing ends.
 */
#include "popup/form/TeamNameChange.h"

#include "api/endpoints/DeckRequests.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Utf8.h"
#include "engine/view/ui/TextInput.h"
#include "masterdata/tables/Message.h"

COMPONENT(TeamNameChange)

void TeamNameChange::SetData(int deckNum, const std::string& currentName)
{
    _questDeck = Store<UserDeck>().GetByDeckNo(deckNum);
    _teamName = currentName;
    inputField->SetText(currentName);
    inputField->SetFilter(StringUtil::ValidateInput);
    Keep(inputField->onChange.Subscribe([this](const std::string&) { OnValueChange(); }));
    Keep(inputField->onEndEdit.Subscribe([this](const std::string&) { CheckLimit(); }));
    _limitLabel->SetText("(" + Message(Msg::COMMON_LABEL_INPUT_LIMIT, _inputLimit) + ")");
}

void TeamNameChange::OnValueChange()
{
    _teamName = inputField->GetText();
    SetPositiveButtonEnable(!_teamName.empty());
}

void TeamNameChange::CheckLimit()
{
    // Counts characters and not bytes: with a limit of 10, a name of 12 keeps its first 10.
    if (inputField->Length() > _inputLimit)
        inputField->SetText(std::string(Utf8::First(inputField->GetText(), _inputLimit)));
}

Task<> TeamNameChange::OnClickPositive()
{
    // The deck's cards go along unchanged, as the request carries them together with the name.
    const auto answer = co_await DeckUpdateRequest().Post(
        {.deckNo = _questDeck->deckNo, .name = _teamName, .userCardIds = _questDeck->userCardIds});
    // After a failure the popup stays open with the typed name, ready for another press.
    if (answer.ok)
        Close(true);
}
