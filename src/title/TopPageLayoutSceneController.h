#pragma once

#include "home/profile/ProfileTextPopups.h"
#include "shell/page/BaseLayoutSceneController.h"

class BaseText;

namespace engine
{
class Image;
}

/// The title page, through which every player enters the game: it prepares the game's data, and a tap leads through
/// terms, registration, login and download.
class TopPageLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _imageBg;
    Ptr<BaseText> _infoText; // player id and versions
    Ptr<Node> _initLoadingLayer;
    FIELDS(BaseLayoutSceneController, _imageBg, _infoText, _initLoadingLayer)

    Task<> OnClickStart();
    Task<> OnClickMenuButton();
    Task<> OnClickChangeMember();
    void OnClickSocialButton();

protected:
    Task<> OnCreate() override;
    void Update() override;
    void PlayBgm() override {} // its music waits until the page is ready

private:
    Task<> Setup();
    void LetPlayerAct();
    void SetInfoText();
    Task<> ChangeMember(int preferredMemberId, bool only);

    // ---- The way in, step by step; each tells whether it goes on ----

    static Task<bool> CheckTermOfService();
    static Task<> Recommendation();
    Task<bool> Register();
    static UserProfileUserNameChangePopup::Data CreateDefaultRegisterData();
    Task<bool> UserLogin();
    static Task<bool> CheckInitialDownload();
    static bool HasFavoriteLeftInTutorial();
    Task<> OfferDeletion();
    Task<> GoOn();
    static Task<bool> ChangeResourceMode();

    std::shared_ptr<UserProfileUserNameChangePopup::Data> _userNameData;
    bool _isFirstPlaySound = false;
    bool _isEnvironmentSetupCompleted = false;
    bool _isEntering = false; // a second tap meanwhile does nothing
};
