/*
 * Loads a player's profile and shows it in two tabs, one for the profile and one for the support
 * card. The scheduler's Prepare requests the data and puts it into the scene context, from which
 * the controller's OnCreate fills the card, the tabs and the profile content. Each edit asks in a
 * popup and posts the answer; when that succeeds, the names, the introduction and the pictures are
 * drawn again from the user in the store. Whether the profile is the player's own is decided by
 * comparing ids, and it governs which nodes are visible and how the card is shown.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/ProfileRequests.h"
#include "card/list/CardListPopup.h"
#include "card/view/CardDetailUnit.h"
#include "card/view/CardUnits.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/view/ui/Clipboard.h"
#include "engine/view/ui/Image.h"
#include "home/profile/BirthdayPopups.h"
#include "home/profile/ProfileTextPopups.h"
#include "home/profile/UserProfileCardChangePopup.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BoyfriendMember.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

using ContentType = UserProfileSceneContext::ContentType;

namespace
{

const std::string& OwnId()
{
    return Store<UserInfo>().user->id;
}

// The id is taken by value, so that the task owns its text while it waits for the tooltip.
Task<> CopyId(std::string userId)
{
    Clipboard::Set(userId);
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::USER_ID_COPIED));
}

/// The first of his titles, each "ROW-MEMBER", whose period holds now.
const DTOBoyfriendMember* CurrentTitle(const UserBoyfriendModel& boyfriend)
{
    auto& titles = Master<BoyfriendMemberMasterAccessor>();
    for (const std::string& entry : boyfriend.boyfriendMembers)
    {
        // For "3-12", the front part 3 is the row and the back part 12 the member. A part that is
        // no number counts as 0.
        const auto ids = Cells::Split(entry, '-');
        const int memberId = Cells::TryInt(ids.back()).value_or(0);
        // The member is checked first, so that Find is asked only for a member that the table has.
        const DTOBoyfriendMember* title =
            titles.IsExists(memberId) ? titles.Find(memberId).Find(Cells::TryInt(ids.front()).value_or(0)) : nullptr;
        // The order of the user's list decides between several valid titles, not their dates.
        if (title && DateUtil::IsBetween(title->startAt, title->endAt, GameClock::Now()))
            return title;
    }
    return nullptr;
}

// Packs the loaded user, card and accessories into the form that the card view takes for another
// player's card. The context must have a card, which OnCreate checks before it calls this.
Row<SupportersModel> AsSupporter(const UserProfileSceneContext& context)
{
    const UserModel& user = *context.userModel;
    const UserCardModel& card = *context.userCardModel;
    SupportersModel supporter{.support_user = {{}, user.id, user.nickName, user.level, user.favoriteMemberId},
                              .support_user_card = {{},
                                                    card.userCardId,
                                                    card.cardId,
                                                    card.level,
                                                    card.evolve,
                                                    card.exceed,
                                                    card.activeSkillIds,
                                                    card.imageId,
                                                    card.userAccessoryIds}};
    for (const auto& accessory : context.userAccessoryModel)
        supporter.support_user_accessory.push_back(
            {{}, accessory->userAccessoryId, accessory->accessoryId, accessory->level});
    return MakeRow(std::move(supporter));
}

} // namespace

class UserProfileLayoutSceneScheduler : public PageScheduler<UserProfileSceneContext, LayoutSceneName::USER_PROFILE>
{
    Task<> Prepare() override
    {
        UserProfileSceneContext& context = GetContext();
        // A blank id stands for the player's own profile. The id is written back into the context,
        // so the request below always has one.
        if (StringUtil::IsBlank(context.userId))
            context.userId = OwnId();
        ProfileInfoRequest request;
        request.requestBody.playerId = context.userId;
        const auto answer = co_await request.Post();
        // Everything below reads the answer, so a failed request has to end here.
        if (!answer.ok)
            Refuse("the server did not tell the profile");

        const AnswerChanges& shown = *answer->changes;
        context.userModel = MakeRow(shown.user);
        // Only the first card is used. A player without one leaves null here, and OnCreate then
        // hides the card view.
        context.userCardModel = shown.user_card.empty() ? nullptr : shown.user_card.front();
        context.userAccessoryModel = shown.user_accessory;
        context.userBoyfriendModel = MakeRow(answer->user_boyfriend);
    }
};
PAGE(UserProfileLayoutSceneScheduler)

/// The profile tab. Its edits always go to the player's own account, so the page takes them away for anyone else's.
class UserProfileProfileContent final : public Component
{
public:
    Ptr<CardLUnit> _mainCard;
    std::vector<Ptr<UserProfileCardSelectUnit>> _subCards;
    Ptr<Image> _emblemImage;
    Ptr<BaseText> _favoirateMemberName;
    Ptr<BaseText> _levelText;
    Ptr<BaseText> _userNameText;
    Ptr<BaseText> _registrationDateText;
    Ptr<BaseText> _userIdText;
    Ptr<BaseText> _introductionText;
    FIELDS(Component, _mainCard, _subCards, _emblemImage, _favoirateMemberName, _levelText, _userNameText,
           _registrationDateText, _userIdText, _introductionText)

    Task<> Initialize(UserModel user, UserBoyfriendModel boyfriend)
    {
        _favoirateMemberName->SetText(Master<MemberMasterAccessor>().GetMemberName(user.favoriteMemberId));
        _levelText->SetText(user.level);
        _userIdText->SetText(AsPlainText(user.id));
        // Without a completion date the text keeps what it had.
        if (!user.tutorialCompletedAt.empty())
            _registrationDateText->SetText(DateUtil::StringToDateTime(user.tutorialCompletedAt).Format("yyyy/MM/dd"));
        // The user is moved away here, so whatever reads it has to stand above.
        co_await Show(std::move(user));

        // Without a current title the emblem is left as it was. Otherwise its node is switched on
        // only after the picture has loaded, so that it does not appear without it.
        if (const DTOBoyfriendMember* title = CurrentTitle(boyfriend))
        {
            co_await SpriteLoader::LoadEmblemImage(title->imageId, _emblemImage);
            _emblemImage->GetNode().SetActive(true);
        }
    }

    Task<> OnClickUserNameEditButton()
    {
        // The popup writes into this shared object at every change, so after a cancel it may hold
        // unfinished names. They are read only once the popup was confirmed.
        const auto names = std::make_shared<UserProfileUserNameChangePopup::Data>(false, _user.nickName, _user.lastName,
                                                                                  _user.firstName);
        if (co_await Ask<UserProfileUserNameChangePopup>(names))
            co_await Edit<ProfileEditNameRequest>(
                {.nickName = names->userName, .firstName = names->userFirstName, .lastName = names->userLastName});
    }

    Task<> OnClickFullNameEditButton()
    {
        // The request carries all three names, so the nickname is sent along unchanged. In the
        // same way the popup above sends the first and last name with the nickname.
        if (const auto names = co_await Ask<UserProfileFullNameChangePopup>({_user.firstName, _user.lastName}))
            co_await Edit<ProfileEditNameRequest>(
                {.nickName = _user.nickName, .firstName = names->firstName, .lastName = names->lastName});
    }

    Task<> OnClickIntroductionEditButton()
    {
        if (const auto introduction = co_await Ask<UserProfileIntroductionChangePopup>(_user.introduction))
            co_await Edit<ProfileEditIntroductionRequest>({.introduction = *introduction});
    }

    Task<> OnClickCardChangeButton()
    {
        const auto imageIds = co_await Ask<UserProfileCardChangePopup>(_user.profileCardImageIds);
        // There are two ways to post nothing: the popup gave no answer, or no picture was left in
        // the slots.
        if (imageIds && !imageIds->empty())
            co_await Edit<ProfileEditCardRequest>({.profileCardImageIds = *imageIds});
    }

    Task<> OnClickUserBirthdayEditButton()
    {
        // Month and day are padded to two digits, so 7 March is posted as "03-07". Nothing that
        // Show draws depends on the birthday, so the result is not looked at.
        if (const auto birthday = co_await AskForBirthday())
            std::ignore = co_await ProfileEditBirthdayRequest().Post(
                {.birthday = fmt::format("{:02}-{:02}", birthday->month, birthday->day)});
    }

    Task<> OnClickUserIdCopyButton() { return CopyId(_user.id); }

private:
    // The request type decides which body is accepted, so the callers can pass it as a plain
    // braced list. What is shown afterwards comes from the store and not from the posted body;
    // after a failure the page keeps its old content.
    template<class Request>
    Task<> Edit(decltype(Request::requestBody) post)
    {
        if ((co_await Request().Post(std::move(post))).ok)
            co_await Show(*Store<UserInfo>().user);
    }

    /// All that can be edited.
    Task<> Show(UserModel user)
    {
        // Kept as the page's own copy, because the edit buttons start their popups from it. It has
        // to be replaced after every edit, or the next popup would open with old values.
        _user = std::move(user);
        // The default goes into the copy and not just into the label, so the introduction popup
        // opens with it as well.
        if (StringUtil::IsBlank(_user.introduction))
            _user.introduction = Message(Msg::PROFILE_INTRODUCTION_DEFAULT);
        _userNameText->SetText(AsPlainText(_user.nickName));
        _introductionText->SetText(AsPlainText(_user.introduction));
        return SetCardImage(ProfileCardSlots(_user.profileCardImageIds));
    }

    Task<> SetCardImage(const ProfileCardSlots& slots)
    {
        std::vector<Task<>> pictures;
        // Slot 0 is the large card and the small units take the slots from 1 on. The large one is
        // hidden here when its slot is empty, whereas the small ones handle an image id of 0
        // themselves.
        _mainCard->GetNode().SetActive(slots.ImageAt(0) != 0);
        if (slots.ImageAt(0) != 0)
            pictures.push_back(_mainCard->SetData({.imageId = slots.ImageAt(0)}, DestroyToken()));
        for (int index = 1; const auto& unit : _subCards)
            pictures.push_back(unit->SetData(slots.ImageAt(index++)));
        return WhenAll(std::move(pictures));
    }

    UserModel _user;
};
COMPONENT(UserProfileProfileContent, OnClickUserNameEditButton, OnClickFullNameEditButton,
          OnClickIntroductionEditButton, OnClickCardChangeButton, OnClickUserBirthdayEditButton,
          OnClickUserIdCopyButton)

/// A player's profile and the card that he lends, in two tabs.
class UserProfileLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<UserProfileProfileContent> _profileContent;
    Ptr<Node> _supportCardContent;
    Ptr<CardDetailUnit> _cardDetailUnit;
    std::vector<Ptr<Node>> _hideList; // on another player's profile
    FIELDS(BaseLayoutSceneController, _tab, _profileContent, _supportCardContent, _cardDetailUnit, _hideList)

    void ReactiveBySceneBack() override
    {
        BaseLayoutSceneController::ReactiveBySceneBack();
        // The card may have changed while another page was open, so it is loaded again. The id is
        // also set for another player's card, hence the check for the own profile.
        if (_isOwn && _supportCardId != 0)
            _cardDetailUnit->ReloadData({.cardId = _supportCardId});
    }

    Task<> OnCLickSupportCard()
    {
        // The list expects a plain callback, so the change runs as a task that nobody awaits. The
        // card shown now is passed along as the organized one.
        co_await OpenPopup<CardListPopup>(
            {.onClickCard = [page = Ptr(this)](int cardId) { page->CardChangeProcess(cardId).Forget(); },
             .organizedCardList = {_supportCardId}});
    }

    // This copies the player's own id whichever profile is open, while the button in the profile
    // tab copies the id of the user shown there.
    Task<> OnCopyUserID() { return CopyId(OwnId()); }

protected:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<UserProfileSceneContext>();
        // Comparing ids also recognises the own profile when the page was opened with an explicit
        // id.
        _isOwn = context.userModel->id == OwnId();
        for (const auto& node : _hideList)
            node->SetActive(_isOwn);

        // There are three cases: no card hides the view, an own card needs only its id, and
        // another player's card brings its values along from the context.
        if (!context.userCardModel)
            _cardDetailUnit->GetNode().SetActive(false);
        else if (_isOwn)
            ShowSupportCard({.cardId = context.userCardModel->cardId});
        else
            ShowSupportCard({.cardId = context.userCardModel->cardId,
                             .displayType = DisplayStatusType::OTHER,
                             .supporterModel = AsSupporter(context)});

        // The tab index is the number of the content type, so the tabs must stand in the order of
        // the enum.
        _tab->Initialize(std::to_underlying(context.contentType),
                         [this](int index) { SelectContent(ContentType(index)); });
        SelectContent(context.contentType);
        // This comes last because it waits for pictures; the tabs and the support card are set up
        // by then.
        co_await _profileContent->Initialize(*context.userModel, *context.userBoyfriendModel);
    }

private:
    void SelectContent(ContentType type)
    {
        _profileContent->GetNode().SetActive(type == ContentType::PROFILE);
        _supportCardContent->SetActive(type == ContentType::SUPPORTCARD);
    }

    void ShowSupportCard(const CardDetailUnit::Data& data)
    {
        // Remembered for the reload on return and for the card list, so a card should be shown
        // through this method and not by calling the view directly.
        _supportCardId = data.cardId;
        _cardDetailUnit->GetNode().SetActive(true);
        _cardDetailUnit->SetData(data);
    }

    Task<> CardChangeProcess(int cardId)
    {
        // The list reports a card id, but the server wants the id of the player's own copy, which
        // is looked up here. The new card is shown only after the server has accepted it.
        const auto card = Store<UserCard>().GetCardByCardId(cardId);
        if ((co_await ProfileEditSupportCardRequest().Post({.userCardId = card->userCardId})).ok)
            ShowSupportCard({.cardId = cardId});
    }

    bool _isOwn = false;
    // 0 until a card has been shown; then there is nothing to reload.
    int _supportCardId = 0;
};
COMPONENT(UserProfileLayoutSceneController, OnCLickSupportCard, OnCopyUserID)
