#pragma once

#include "shell/popup/BasePopup.h"

namespace engine
{
class TextInput;
}

/// Asks the player for a name and for the first and last name that the stories use.
class UserProfileUserNameChangePopup : public BasePopup
{
public:
    static inline const LayoutOf<UserProfileUserNameChangePopup> LAYOUT{
        LayoutPopupName::PROFILE_USER_NAME_CHANGE_POPUP};

    /// The popup writes every change into it, so that the opener sees the last texts even after a cancel.
    struct Data
    {
        bool isInitialRegistration = false;
        std::string userName;
        std::string userLastName;
        std::string userFirstName;
    };

    Ptr<TextInput> _userNameInput;
    Ptr<TextInput> _userLastNameInput;
    Ptr<TextInput> _userFirstNameInput;
    Ptr<Node> _noticeObj;         // the name can be changed later
    int _userNameInputLimit = 10; // in characters
    int _userStoryNameInputLimit = 5;
    FIELDS(BasePopup, _userNameInput, _userLastNameInput, _userFirstNameInput, _noticeObj, _userNameInputLimit,
           _userStoryNameInputLimit)

    void SetData(std::shared_ptr<Data> data);

    Task<> OnClickPositiveDisabled() override;

private:
    void SetUp(Ptr<TextInput> input, const std::string& text, int limit);
    void OnValueChange();

    std::shared_ptr<Data> _data;
};
