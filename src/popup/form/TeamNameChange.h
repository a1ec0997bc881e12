#pragma once

#include "api/userdata/UserDeck.h"
#include "shell/popup/BasePopup.h"

class BaseText;

namespace engine
{
class TextInput;
}

/// Gives a deck another name.
class TeamNameChange : public BasePopup
{
public:
    Ptr<TextInput> inputField;
    Ptr<BaseText> _limitLabel;
    int _inputLimit = 10; // characters
    FIELDS(BasePopup, inputField, _limitLabel, _inputLimit)

    /// The callback gets the new name, once the server has it.
    void Initialize(int deckNum, const std::string& currentName, std::function<void(std::string)> action);

    Task<> OnClickPositive() override;

private:
    void OnValueChange();
    void CheckLimit();

    std::string _teamName;
    std::function<void(std::string)> _teamNameCallBack;
    Row<UserDeckModel> _questDeck;
};
