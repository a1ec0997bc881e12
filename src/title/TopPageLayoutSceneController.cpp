/*
 * Runs the title page: it clears the former player's data, prepares the environment, shows a
 * picture, and takes the player into the game. A tap on start goes through terms, registration,
 * login and the first download in this order, and a step that returns false leaves the player on
 * the page to tap again. After that GoOn chooses between the tutorial, a member's page and the
 * home page. Start and menu share _isEntering, so neither begins while the other is under way.
 */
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
#include "api/userdata/UserInfo.h"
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
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Notation.h"
#include "masterdata/tables/Top.h"
#include "masterdata/tables/UserName.h"
#include "popup/form/UserRegisterConfirmPopup.h"
#include "popup/member/FavoriteMember.h"
#include "rules/MemberUtil.h"
#include "rules/TutorialManager.h"
#include "shell/EnvironmentUtil.h"
#include "shell/Scenes.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/YarboManager.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/MessagePopup.h"
#include "shell/services/AppBackendManager.h"
#include "title/AssetDownloadPopup.h"
#include "title/TermsOfServicePopup.h"
#include "title/TopMenuPopup.h"
#include "title/account/UserDataDeleteConfirmPopup.h"

COMPONENT(TopPageLayoutSceneController, OnClickStart, OnClickMenuButton, OnClickChangeMember, OnClickSocialButton)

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
    // The rows are pointers into the table, not copies, so they must not be kept beyond it.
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
    // Not awaited, so the page stands at once, under its loading layer, while the preparation goes
    // on.
    Setup().Forget();
    return {};
}

Task<> TopPageLayoutSceneController::Setup()
{
    _initLoadingLayer->SetActive(true);
    HttpManager::CancelRequests(); // nothing of the player before may arrive now
    // After the requests are cancelled, or a late answer could fill the emptied store again.
    ServerData::Reset();
    LocalSaveLove::Instance().releaseBattleDataList.clear();
    LocalSaveLove::Save();
    // Shows the versions saved on the device for now; the event below brings the text up to date.
    SetInfoText();
    Keep(Messages<ResourceGetEndEvent>().Subscribe([this](const ResourceGetEndEvent&) { SetInfoText(); }));

    // The page may be gone when an await returns, so self is tested before its nodes are touched
    // again.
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
        // A failed preparation must not leave the page covered: the buttons work again, and the
        // error still goes on to whoever handles it.
        if (self)
            LetPlayerAct();
        throw; // the next tap tries again
    }
    if (!self)
        co_return;
    LetPlayerAct();
    AttributionService::current->AskForTracking();
}

void TopPageLayoutSceneController::LetPlayerAct()
{
    _initLoadingLayer->SetActive(false);
    YarboManager::Instance()->blockBack = false; // of the page before, or the key stays dead also on the pages to come
}

void TopPageLayoutSceneController::Update()
{
    // The music waits until the environment is ready and the start-up scene has gone, and then
    // starts once.
    if (_isFirstPlaySound || !_isEnvironmentSetupCompleted || Scenes::IsLoaded(Scenes::START_UP))
        return;
    // Set even when no music is named, because ChangeMember plays a voice only once this is true.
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
    // Rows of type 1 come from any member. With only set they push out those of type 0: two of
    // type 1 and three of type 0 leave two to pick from, and five without it. If there are none of
    // type 1, those of type 0 are used in either case.
    std::vector<const DTOTop*> rows = CurrentPictures(1, 0);
    if (!only || rows.empty())
        std::ranges::copy(CurrentPictures(0, preferredMemberId), std::back_inserter(rows));
    // With no picture for this time, the page keeps the one it has.
    if (rows.empty())
        co_return;
    // Copied before the await, so that the voice below does not depend on the table still being
    // the same.
    const DTOTop row = *Random::Pick(rows);
    co_await SpriteLoader::LoadImageFromAssetBundlePath(fmt::format("misc/textures/101_bg/top/{}_jpg", row.bg),
                                                        _imageBg);
    if (_isFirstPlaySound)
        YarboSoundManager::Instance().PlayVoice(std::to_string(row.voice));
}

Task<> TopPageLayoutSceneController::OnClickChangeMember()
{
    if (!MasterDataCache::IsReady())
        return {}; // the preparation failed
    // No member is preferred and both types are mixed, so a tap can bring any current picture.
    return ChangeMember(0, false);
}

void TopPageLayoutSceneController::OnClickSocialButton()
{
    BrowserService::current->Open(AppSettings::Current().socialPageUrl);
}

Task<> TopPageLayoutSceneController::OnClickMenuButton()
{
    if (_isEntering)
        co_return;
    const Entering entering(_isEntering);
    try
    {
        if (!YarboInitialStatusManager::Instance().isEnvironmentPrepared)
            co_await EnvironmentUtil::PrepareEnvironment(false);
    }
    catch (const std::exception& error) // of which the player was told
    {
        // While the page stands, the menu opens in spite of the error, since some of its entries
        // need no tables and others prepare again themselves. If the page is gone, the error goes
        // on.
        if (!Exists())
            throw;
        LogWarning("the menu opens unprepared: {}", error.what());
    }
    // Waits until the menu is closed; a tap on start has no effect until then.
    co_await Ask<TopMenuPopup>();
    SetInfoText(); // the player may be another one now, or none
}

// ---- The way in ----

Task<> TopPageLayoutSceneController::OnClickStart()
{
    if (_isEntering)
        co_return;
    const Entering entering(_isEntering);
    // The terms, the messages and the name proposals below come from tables, so this has to be
    // done first.
    if (!YarboInitialStatusManager::Instance().isEnvironmentPrepared)
        co_await EnvironmentUtil::PrepareEnvironment(true);
    // Whoever does not agree is not asked for names, as the second call is then not made.
    if (!co_await CheckTermOfService() || !co_await Register())
        co_return;
    // A registration just now has brought a player id, which the text did not have yet.
    SetInfoText();
    if (co_await UserLogin() && co_await CheckInitialDownload())
        co_await (HasFavoriteLeftInTutorial() ? OfferDeletion() : GoOn());
}

Task<bool> TopPageLayoutSceneController::CheckTermOfService()
{
    const LocalSaveNotationVersion& agreed = LocalSaveNotationVersion::Instance();
    // Version 0 stands for a text that was never agreed to. One of the two is enough to ask for
    // the full agreement again instead of the update.
    if (agreed.GetVersion(terms) == 0 || agreed.GetVersion(policy) == 0)
    {
        co_await Recommendation();
        // The popup saves the versions itself, so the answer is all that is needed here.
        co_return co_await Ask<TermsOfServicePopup>();
    }
    auto& notations = Master<NotationMasterAccessor>();
    const bool areTermsNew = agreed.HasNewVersion(terms, notations.GetVersion(terms));
    const bool isPolicyNew = agreed.HasNewVersion(policy, notations.GetVersion(policy));
    if (!areTermsNew && !isPolicyNew)
        co_return true;
    co_return co_await Ask(TermsOfServicePopup::UPDATE_LAYOUT, Message(Msg::TERMS_UPDATED), areTermsNew, isPolicyNew);
}

/// What the player should know before agreeing to anything.
Task<> TopPageLayoutSceneController::Recommendation()
{
    co_await Ask<MessagePopup>({.title = Message(Msg::COMMON_LABEL_NOTICE),
                                .message = Message(Msg::TERMS_RECOMMENDATION),
                                .buttons = MessagePopup::ShowButtonType::CONFIRM_BUTTON,
                                .positiveName = Message(Msg::COMMON_LABEL_CLOSE)});
}

/// Who takes the names back, or is refused, writes them once more.
Task<bool> TopPageLayoutSceneController::Register()
{
    // The answer of the confirmation is not looked at: whether a player is registered afterwards
    // decides if the names are asked for again.
    while (!YarboUserManager::IsRegistered())
    {
        // Made once and then kept, so a second round shows the names as the player left them and
        // not a new proposal.
        if (!_userNameData)
            _userNameData = std::make_shared<UserProfileUserNameChangePopup::Data>(CreateDefaultRegisterData());
        if (!co_await Ask<UserProfileUserNameChangePopup>(_userNameData))
            co_return false;
        co_await UserRegisterConfirmPopup::ShowUserRegisterConfirmPopup(
            _userNameData->userFirstName, _userNameData->userLastName, _userNameData->userName);
    }
    co_return true;
}

UserProfileUserNameChangePopup::Data TopPageLayoutSceneController::CreateDefaultRegisterData()
{
    const auto& proposals = Master<UserNameMasterAccessor>().All();
    // The three names come from one row and so belong together. An empty table gives empty fields.
    const DTOUserName proposal = proposals.empty() ? DTOUserName() : Random::Pick(proposals);
    return {.isInitialRegistration = true,
            .userName = proposal.name,
            .userLastName = proposal.lastName,
            .userFirstName = proposal.firstName};
}

Task<bool> TopPageLayoutSceneController::UserLogin()
{
    // Before the session is made, so that a crash during the login already carries the player's
    // id.
    AppBackendManager::Instance().SetCrashReportUserId(LocalSavePlayerInfo::Instance().playerId);
    try
    {
        // No session means that the server does not know this player. The popup may remove the
        // player from the device, so the text is renewed, and the player has to start over.
        if (!co_await YarboUserManager::CrateSession())
        {
            co_await Ask(UserDataDeleteConfirmPopup::UNKNOWN_PLAYER_LAYOUT);
            SetInfoText();
            co_return false;
        }
        LogBehaviorRequestFactory::PostLog("login");
        // The tutorial checks that follow read UserInfo from the store, so a failed request ends
        // the way in.
        co_return (co_await UserInfoRequest().Post({})).ok;
    }
    catch (const LocalSaveError&)
    {
    }
    // Reached only after a LocalSaveError. C++ allows no co_await inside a handler, so the handler
    // is empty and the player is told here. Other errors pass through to the caller.
    co_await UserRegisterConfirmPopup::TellSaveFailed();
    co_return false;
}

/// After a download the player taps again.
Task<bool> TopPageLayoutSceneController::CheckInitialDownload()
{
    const std::vector<std::string> names = YarboManager::GetInitialDownloadList();
    const auto missing = co_await AssetDownloadPopup::Missing(names);
    // The count decides, not the size. After a full download the next tap comes by here again,
    // finds 0 and goes on.
    if (missing.totalCount == 0)
        co_return true;
    if (co_await Ask<AssetDownloadPopup>(missing.totalSize, AssetDownloadPopup::DownloadType::Initial))
        co_await AssetDownloadPopup::Download(names);
    co_return false;
}

bool TopPageLayoutSceneController::HasFavoriteLeftInTutorial()
{
    const int favorite = LocalSaveSetting::Instance().favoriteMemberId;
    // With favorite 12 and current members 3 and 7 this is true, but only during the tutorial. A
    // favorite below 1 means that none is chosen.
    return Store<UserInfo>().IsNotCompleteTutorial() && favorite >= 1 &&
           std::ranges::count(MemberUtil::GetCurrentMemberIds(), favorite) == 0;
}

/// The tutorial cannot go on without him, so all that is left is to begin anew.
Task<> TopPageLayoutSceneController::OfferDeletion()
{
    // A refusal leads nowhere else: the player stays on the title page, and the next tap asks
    // again.
    if (co_await Ask<MessagePopup>(
            {.title = Message(Msg::COMMON_LABLE_CONFIRM), .message = Message(Msg::FAVORITE_MEMBER_LEFT)}))
        co_await Ask<UserDataDeleteConfirmPopup>();
    SetInfoText();
}

Task<> TopPageLayoutSceneController::GoOn()
{
    // The downloaded resources must be in use before the tutorial or a page opens.
    if (!co_await ChangeResourceMode())
        co_return;
    if (!co_await UpdateTutorialClearTask(TutorialDefine::DOWNLOAD))
        co_return;
    // An unfinished tutorial goes before everything else. After it, a player whose favorite is
    // gone is led to the first current member; if there are no members, the home page opens.
    if (Store<UserInfo>().IsNotCompleteTutorial())
        co_await TutorialManager::Resume();
    else if (const std::vector<int> members = MemberUtil::GetCurrentMemberIds();
             FavoriteMember::IsGone() && !members.empty())
        OpenPage(MemberSceneContext{.memberId = members.front()});
    else
        OpenPage(MyPageSceneContext{});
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
        // The error ends here as a log entry and a false, so the player remains on the title page
        // and can tap again.
        LogError("the downloaded resources cannot be used: {}", error.what());
    }
    co_return false;
}
