#pragma once

#include "home/UserProfileUserNameChangePopup.h"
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
    Task<> OnClickChangeMember();
    void OnClickTwitterButton();

protected:
    Task<> OnCreate() override;
    void Update() override;
    void PlayBgm() override {} // its music waits until the page is ready

private:
    Task<> Setup();
    void SetInfoText();
    Task<> ChangeMember(int preferredMemberId, bool only);

    // ---- The way in, step by step ----

    /// True when a popup asks the player, and goes on with the login itself.
    Task<bool> CheckTermOfService();
    Task<> Recommendation();
    Task<> Login();
    Task<> AskForName();
    Task<> UserRegisterConfirm(std::string firstName, std::string lastName, std::string name);
    Task<> UserLogin();
    /// True when there is something to download; the player decides, and then taps again.
    Task<bool> OfferDownload();
    Task<> Download(std::vector<std::string> names);
    Task<> GoOn();
    static Task<bool> ChangeResourceMode();

    std::shared_ptr<UserProfileUserNameChangePopup::Data> _userNameData;
    bool _isFirstPlaySound = false;
    bool _isEnvironmentSetupCompleted = false;
    bool _isEntering = false; // a second tap meanwhile does nothing
};
