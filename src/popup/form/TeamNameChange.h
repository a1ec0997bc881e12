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
    static inline const LayoutOf<TeamNameChange> LAYOUT{LayoutPopupName::TEAM_NAME_CHANGE_POPUP};

    Ptr<TextInput> inputField;
    Ptr<BaseText> _limitLabel;
    int _inputLimit = 10; // characters
    FIELDS(BasePopup, inputField, _limitLabel, _inputLimit)

    void SetData(int deckNum, const std::string& currentName);
    /// The new name, which the server has by then.
    std::string GetAnswer() const { return _teamName; }

    Task<> OnClickPositive() override;

private:
    void OnValueChange();
    void CheckLimit();

    std::string _teamName;
    Row<UserDeckModel> _questDeck;
};
