#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
namespace engine
{
class TextInput;
}

/// A popup with fields to write in. It can be confirmed only while none of them is blank, and posts nothing itself.
class UserProfileChangePopupBase : public BasePopup
{
public:
    Task<> OnClickPositiveDisabled() override;

protected:
    /// The limit counts characters.
    void SetUp(Ptr<TextInput> input, const std::string& text, int limit);
    virtual void OnValueChange();

private:
    std::vector<Ptr<TextInput>> _inputs;
};

/// Asks the player for a name and for the first and last name that the stories use.
class UserProfileUserNameChangePopup final : public UserProfileChangePopupBase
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
    Ptr<Node> _noticeObj; // the name can be changed later
    int _userNameInputLimit = 10;
    int _userStoryNameInputLimit = 5;
    FIELDS(BasePopup, _userNameInput, _userLastNameInput, _userFirstNameInput, _noticeObj, _userNameInputLimit,
           _userStoryNameInputLimit)

    void SetData(std::shared_ptr<Data> data);

private:
    void OnValueChange() override;

    std::shared_ptr<Data> _data;
};

/// Asks for the first and last name alone, and whether they are right.
class UserProfileFullNameChangePopup final : public UserProfileChangePopupBase
{
public:
    static inline const LayoutOf<UserProfileFullNameChangePopup> LAYOUT{
        LayoutPopupName::PROFILE_FULL_NAME_CHANGE_POPUP};

    struct Data
    {
        std::string firstName;
        std::string lastName;
    };

    Ptr<TextInput> _firstNameInput;
    Ptr<TextInput> _lastNameInput;
    Ptr<BaseText> _firstNameLimitText;
    Ptr<BaseText> _lastNameLimitText;
    int _firstNameInputLimit = 5;
    int _lastNameInputLimit = 5;
    FIELDS(BasePopup, _firstNameInput, _lastNameInput, _firstNameLimitText, _lastNameLimitText, _firstNameInputLimit,
           _lastNameInputLimit)

    void SetData(const Data& data);
    Data GetAnswer() const { return _answer; }
    Task<> OnClickPositive() override;

private:
    Data _answer;
};

class UserProfileIntroductionChangePopup final : public UserProfileChangePopupBase
{
public:
    static inline const LayoutOf<UserProfileIntroductionChangePopup> LAYOUT{
        LayoutPopupName::PROFILE_INTRODUCTION_CHANGE_POPUP};

    Ptr<TextInput> _introductionInput;
    Ptr<BaseText> _limitText;
    int _introductionInputLimit = 60;
    FIELDS(BasePopup, _introductionInput, _limitText, _introductionInputLimit)

    void SetData(const std::string& introduction);
    std::string GetAnswer() const { return _introduction; }

private:
    void OnValueChange() override;

    std::string _introduction;
};

/// Shows what was entered, and asks whether it is right: Ask(UserProfileConfirmPopup::FULL_NAME, "山田 花")
class UserProfileConfirmPopup final : public BasePopup
{
public:
    using Kind = LayoutOf<UserProfileConfirmPopup>;
    static inline const Kind FULL_NAME{LayoutPopupName::PROFILE_FULL_NAME_CONFIRM_POPUP};
    static inline const Kind USER_NAME{LayoutPopupName::PROFILE_USER_NAME_CONFIRM_POPUP};
    static inline const Kind INTRODUCTION{LayoutPopupName::PROFILE_INTRODUCTION_CONFIRM_POPUP};
    static inline const Kind BIRTHDAY{LayoutPopupName::PROFILE_BIRTHDAY_CONFIRM_POPUP};

    Ptr<BaseText> _text;
    FIELDS(BasePopup, _text)

    void SetData(const std::string& entered);
};
