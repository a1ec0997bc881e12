#include "title/TopPageLayoutSceneController.h"

#include "api/client/HttpManager.h"
#include "api/client/YarboUserManager.h"
#include "api/endpoints/LogRequests.h"
#include "api/endpoints/Notices.h"
#include "api/endpoints/UserInfoRequests.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSaveNotationVersion.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/localsave/LocalSaveVersionInfo.h"
#include "api/userdata/Store.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/AppSettings.h"
#include "core/util/DeviceUtil.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/view/ui/Image.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Notation.h"
#include "masterdata/tables/Top.h"
#include "masterdata/tables/UserName.h"
#include "popup/form/UserRegisterConfirmPopup.h"
#include "resources/ResourceManager.h"
#include "shell/EnvironmentUtil.h"
#include "shell/Scenes.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/YarboManager.h"
#include "shell/download/DownloadingViewController.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/services/AppBackendManager.h"
#include "shell/view/YarboUiViewManager.h"
#include "title/AssetDownloadPopup.h"
#include "title/TermsOfServicePopup.h"
#include "title/TutorialManager.h"

COMPONENT(TopPageLayoutSceneController, OnClickStart, OnClickChangeMember, OnClickTwitterButton)

namespace
{

constexpr int terms = NotationMasterAccessor::TERM_OF_SERVICE_ANDROID;
constexpr int policy = NotationMasterAccessor::PRIVATE_POLICY_ANDROID;

std::string OrDashes(const std::string& version)
{
    return StringUtil::IsBlank(version) ? "---" : version;
}

/// The pictures of now. Without a wish for a member, those of all members.
std::vector<const DTOTop*> CurrentPictures(int type, int memberId)
{
    std::vector<const DTOTop*> rows;
    for (const DTOTop& row : Master<TopMasterAccessor>().All())
        if (row.type == type && (memberId < 1 || row.memberId == memberId) &&
            DateUtil::IsBetween(row.startAt, row.endAt, GameClock::Now()))
            rows.push_back(&row);
    return rows;
}

/// Takes the flag back however the way in ends.
struct Entering
{
    explicit Entering(bool& flag) : flag(flag) { flag = true; }
    ~Entering() { flag = false; }
    bool& flag;
};

} // namespace

// ---- The page ----

Task<> TopPageLayoutSceneController::OnCreate()
{
    Setup().Forget();
    return {};
}

Task<> TopPageLayoutSceneController::Setup()
{
    _initLoadingLayer->SetActive(true);
    HttpManager::CancelRequests(); // nothing of the player before may arrive now
    ServerData::Reset();
    LocalSaveLove::Instance().releaseBattleDataList.clear();
    LocalSaveLove::Save();
    SetInfoText();
    Keep(Messages<ResourceGetEndEvent>().Subscribe([this](const ResourceGetEndEvent&) { SetInfoText(); }));

    const Ptr<TopPageLayoutSceneController> self = this;
    try
    {
        co_await EnvironmentUtil::PrepareEnvironment(true);
        _isEnvironmentSetupCompleted = true;
        if (self)
            co_await ChangeMember(LocalSaveSetting::Instance().favoriteMemberId, true);
    }
    catch (...)
    {
        if (self)
            _initLoadingLayer->SetActive(false);
        throw; // the next tap tries again
    }
    if (!self)
        co_return;
    _initLoadingLayer->SetActive(false);
    YarboManager::Instance()->blockBack = false;
    AttributionService::current->AskForTracking();
}

void TopPageLayoutSceneController::Update()
{
    if (_isFirstPlaySound || !_isEnvironmentSetupCompleted || Scenes::IsLoaded(Scenes::START_UP))
        return;
    _isFirstPlaySound = true;
    if (!StringUtil::IsBlank(_bgmName))
        YarboSoundManager::Instance().PlayBgm(_bgmName);
}

void TopPageLayoutSceneController::SetInfoText()
{
    const std::string& playerId = LocalSavePlayerInfo::Instance().playerId;
    const auto& versions = LocalSaveVersionInfo::Instance().GetVersionInfo();
    _infoText->SetText(fmt::format("{}AppVer:{} ResVer:{} MasVer:{} ", playerId.empty() ? "" : "ID:" + playerId + "\n",
                                   DeviceUtil::YarboVersion(), OrDashes(versions.resourceVersion),
                                   OrDashes(versions.masterDataVersion)));
}

Task<> TopPageLayoutSceneController::ChangeMember(int preferredMemberId, bool only)
{
    std::vector<const DTOTop*> rows = CurrentPictures(1, 0);
    if (!only || rows.empty())
        std::ranges::copy(CurrentPictures(0, preferredMemberId), std::back_inserter(rows));
    if (rows.empty())
        co_return;
    const DTOTop row = *Random::Pick(rows);
    co_await SpriteLoader::LoadImageFromAssetBundlePath(fmt::format("misc/textures/101_bg/top/{}_jpg", row.bg),
                                                        _imageBg);
    if (_isFirstPlaySound)
        YarboSoundManager::Instance().PlayVoice(std::to_string(row.voice));
}

Task<> TopPageLayoutSceneController::OnClickChangeMember()
{
    return ChangeMember(0, false);
}

void TopPageLayoutSceneController::OnClickTwitterButton()
{
    BrowserService::current->Open(AppSettings::Current().socialPageUrl);
}

// ---- The way in ----

Task<> TopPageLayoutSceneController::OnClickStart()
{
    if (_isEntering)
        co_return;
    const Entering entering(_isEntering);
    if (!YarboInitialStatusManager::Instance().isEnvironmentPrepared)
        co_await EnvironmentUtil::PrepareEnvironment(true);
    if (!co_await CheckTermOfService())
        co_await Login();
}

Task<bool> TopPageLayoutSceneController::CheckTermOfService()
{
    const LocalSaveNotationVersion& agreed = LocalSaveNotationVersion::Instance();
    auto& notations = Master<NotationMasterAccessor>();
    const bool areTermsNew = agreed.HasNewVersion(terms, notations.GetVersion(terms));
    const bool isPolicyNew = agreed.HasNewVersion(policy, notations.GetVersion(policy));
    const auto confirmed = [self = Ptr(this)]
    {
        if (self)
            self->Login().Forget();
    };

    if (agreed.GetVersion(terms) == 0 || agreed.GetVersion(policy) == 0)
    {
        co_await Recommendation();
        co_await YarboUiPopupManager::Instance()->Show<TermsOfServicePopup>(
            "misc/prefabs/page/top/popup/termsofservicepopup_prefab",
            [&](TermsOfServicePopup& popup) { popup.callBackConfirmed = confirmed; });
        co_return true;
    }
    if (!areTermsNew && !isPolicyNew)
        co_return false;
    co_await YarboUiPopupManager::Instance()->Show<TermsOfServicePopup>(
        "misc/prefabs/page/top/popup/termsofserviceupdatepopup_prefab",
        [&](TermsOfServicePopup& popup)
        {
            popup.callBackConfirmed = confirmed;
            popup.SetMessage(MessageMasterAccessor::GetMessage(31000026));
            popup.SetButtonDisplay(areTermsNew, isPolicyNew);
        });
    co_return true;
}

/// What the player should know before agreeing to anything.
Task<> TopPageLayoutSceneController::Recommendation()
{
    const auto popup = co_await YarboUiPopupManager::Instance()->Show<MessagePopup>(
        "common/prefabs/popup/messagepopup/simplemessagepopup_prefab",
        [](MessagePopup& popup)
        {
            popup.SetTitle(2001065);
            popup.SetMessage(31000036);
            popup.SetPositiveButtonName(MessageMasterAccessor::GetMessage(2001000));
            popup.SetButtonType(MessagePopup::ShowButtonType::CONFIRM_BUTTON);
        });
    co_await popup->WaitForClose();
}

Task<> TopPageLayoutSceneController::Login()
{
    SetInfoText();
    if (YarboUserManager::IsRegistered())
        co_await UserLogin();
    else
        co_await AskForName();
}

Task<> TopPageLayoutSceneController::AskForName()
{
    if (!_userNameData)
    {
        const auto& proposals = Master<UserNameMasterAccessor>().All();
        const DTOUserName proposal = proposals.empty() ? DTOUserName() : Random::Pick(proposals);
        _userNameData = std::make_shared<UserProfileUserNameChangePopup::Data>(UserProfileUserNameChangePopup::Data{
            .isInitialRegistration = true,
            .userName = proposal.name,
            .userLastName = proposal.lastName,
            .userFirstName = proposal.firstName,
            .changeUserNameAction =
                [self = Ptr(this)](std::string firstName, std::string lastName, std::string name)
            {
                if (self)
                    self->UserRegisterConfirm(std::move(firstName), std::move(lastName), std::move(name)).Forget();
            },
        });
    }
    co_await YarboUiPopupManager::Instance()->Show<UserProfileUserNameChangePopup>(
        "misc/prefabs/page/profile/popup/userprofileusernamechangepopup_prefab",
        [this](UserProfileUserNameChangePopup& popup) { popup.SetData(_userNameData); });
}

/// Whatever comes of it, the login goes on: with the new player, or with the names once more.
Task<> TopPageLayoutSceneController::UserRegisterConfirm(std::string firstName, std::string lastName, std::string name)
{
    co_await YarboUiPopupManager::Instance()->Show<UserRegisterConfirmPopup>(
        "common/prefabs/popup/userregisterconfirmpopup_prefab",
        [&](UserRegisterConfirmPopup& popup)
        {
            popup.SetData(firstName, lastName, name);
            popup.callBackUserConfirm = popup.callBackUserCancel = [self = Ptr(this)]
            {
                if (self)
                    self->Login().Forget();
            };
        });
}

Task<> TopPageLayoutSceneController::UserLogin()
{
    AppBackendManager::Instance().SetCrashReportUserId(LocalSavePlayerInfo::Instance().playerId);
    co_await YarboUserManager::CrateSession();
    LogBehaviorRequestFactory::PostLog("login");
    co_await UserInfoRequest().Post({});
    if (!co_await OfferDownload())
        co_await GoOn();
}

Task<bool> TopPageLayoutSceneController::OfferDownload()
{
    const std::vector<std::string> names = YarboManager::GetInitialDownloadList();
    AssetBundleDownloadProcessInfo missing;
    {
        const YarboIndicatorManager::Wait wait;
        missing = co_await ResourceManager::GetDownloadInfoAsync(names, true, true);
    }
    if (missing.totalCount == 0)
        co_return false;
    co_await YarboUiPopupManager::Instance()->Show<AssetDownloadPopup>(
        "misc/prefabs/page/top/popup/assetdownloadpopup_prefab",
        [&](AssetDownloadPopup& popup)
        {
            popup.SetData(missing.totalSize, AssetDownloadPopup::DownloadType::Initial);
            popup.callBack = [self = Ptr(this), names]
            {
                if (self)
                    self->Download(names).Forget();
            };
        });
    co_return true;
}

Task<> TopPageLayoutSceneController::Download(std::vector<std::string> names)
{
    auto context = std::make_shared<DownloadUIViewContext>();
    context->downloadList = std::move(names);
    const auto view = co_await YarboUiViewManager::Instance()->Open<DownloadingViewController>(
        "common/prefabs/views/downloadingview/downloadingviewcontent_prefab", context);
    view->callbackFinish = []
    { ResourceManager::UnloadAssetBundle(VyxEnum::ResourceLoadType::DOWNLOAD, true).Forget(); };
}

/// The player is in. My page follows here once it is built; until then the title page stays and shows who came.
Task<> TopPageLayoutSceneController::GoOn()
{
    if (!co_await ChangeResourceMode())
        co_return;
    if (!TutorialManager::IsTutorialCleared(TutorialDefine::DOWNLOAD))
        co_await TutorialManager::UpdateTutorialClear(TutorialDefine::DOWNLOAD);
    SetInfoText();
}

Task<bool> TopPageLayoutSceneController::ChangeResourceMode()
{
    try
    {
        co_await YarboManager::Instance()->ChangeResourceMode(VyxEnum::ResourceLoadType::DOWNLOAD, false);
        co_return true;
    }
    catch (const std::exception& error)
    {
        LogError("the downloaded resources cannot be used: {}", error.what());
    }
    co_return false;
}
