#include "world/server/subjects/Profile.h"

#include "api/endpoints/ProfileRequests.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Member.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"
#include "world/server/shared/Invented.h"
#include "world/server/subjects/Account.h"

namespace server::profile
{

namespace
{

void Show(Call& call, const UserModel& user, const UserCardModel* card,
          const std::vector<UserAccessoryModel>& accessories)
{
    call.changes->user = user;
    if (!card)
        return;
    call.changes->user_card = {MakeRow(*card)};
    for (const UserAccessoryModel& accessory : accessories)
        if (Contains(card->userAccessoryIds, accessory.userAccessoryId))
            call.changes->user_accessory.push_back(MakeRow(accessory));
}

/// A player with the card that he lends and what it wears.
void GetProfile(Call& call, const BaseYarboPostBody& post, UserProfileInfoResponse& answer)
{
    if (const auto invented = InventedPlayer::Find(call, post.playerId))
    {
        answer.user_boyfriend.userId = invented->user.id;
        return Show(call, invented->user, &invented->card, invented->accessories);
    }
    std::optional<Call> player = call.Other(post.playerId.empty() ? call.PlayerId() : post.playerId);
    Require(player.has_value(), "このプレイヤーは見つかりません");
    answer.user_boyfriend = player->State<Profile>().user_boyfriend;
    const UserModel& user = player->User();
    Show(call, user, FindRow(player->State<Cards>().user_card, &UserCardModel::userCardId, user.supportUserCardId),
         player->State<Accessories>().user_accessory);
}

/// Two requests go to this path; the other one calls the nickname `name`.
struct NamePost : ProfileEditNamePost
{
    std::string name;
    FIELDS(ProfileEditNamePost, name)
};

void EditName(Call& call, const NamePost& post)
{
    account::SetNames(call.User(), post.lastName, post.firstName, post.nickName.empty() ? post.name : post.nickName);
    Report(call, {Did::EditProfile});
}

void EditBirthday(Call& call, const ProfileEditBirthdayPost& post)
{
    Require(post.birthday.size() == 5 && Date("2020-" + post.birthday + " 00:00:00") != DateTime(), // a leap year
            "この日付は選べません");
    call.State<Profile>().birthday = post.birthday;
}

void EditIntroduction(Call& call, const ProfileEditIntroductionPost& post)
{
    call.User().introduction = Typed(post.introduction, 0, Constant::INTRODUCTION_MAX_LENGTH());
    RequireDecent(post.introduction, "introduction");
    Report(call, {Did::EditProfile});
}

/// The photo popup sends the same ids to this path as one text, "101111,0,102111".
struct CardPost : ProfileEditCardPost
{
    std::string profileCards;
    FIELDS(ProfileEditCardPost, profileCards)
};

void EditCards(Call& call, const CardPost& post)
{
    std::vector<int> images = post.profileCardImageIds;
    if (!post.profileCards.empty())
        for (const std::string_view id : Cells::Split(post.profileCards, ','))
            images.push_back(Cells::TryInt(id).value_or(-1));
    Require(std::ssize(images) <= Constant::PROFILE_CARDS_MAX_COUNT(), "カードが多すぎます");

    std::vector<int> owned = {0}; // an empty place
    for (const UserCardModel& card : call.State<Cards>().user_card)
        for (const int image : ImagesOf(card))
            owned.push_back(image);
    for (const int image : images)
        Require(Contains(owned, image), "この絵は使えません");
    call.User().profileCardImageIds = images;
    Report(call, {Did::EditProfile});
}

void EditFavoriteMember(Call& call, const ProfileEditMemberPost& post)
{
    call.User().favoriteMemberId = Known<MemberMasterAccessor>(post.favoriteMemberId).id;
}

void EditDisplayMembers(Call& call, const UserMemberSelectPost& post)
{
    call.User().displayMemberIds.clear();
    for (const int id : post.displayMemberIds)
        AddOnce(call.User().displayMemberIds, Known<MemberMasterAccessor>(id).id);
}

void SetSupportCard(Call& call, const ProfileEditSupportCardPost& post)
{
    call.User().supportUserCardId = OwnCard(call, post.userCardId).userCardId;
}

/// The emblems belong to boyfriend titles, and a profile shows that of the first one that holds. So the chosen ones,
/// "1051,1012", go to the front.
void SetEmblems(Call& call, const EmblemUpdatePostData& post)
{
    std::vector<std::string>& titles = call.State<Profile>().user_boyfriend.boyfriendMembers;
    auto next = titles.begin();
    for (const std::string_view id : Cells::Split(post.emblemIds, ','))
    {
        const auto chosen = std::find_if(next, titles.end(), [&](const std::string& title)
                                         { return title.starts_with(fmt::format("{}-", id)); });
        Require(chosen != titles.end(), "このエンブレムは選べません");
        std::rotate(next++, chosen, chosen + 1);
    }
    call.changes->user = call.User();
}

void Show(Call& call, const UserCardModel& card)
{
    call.User().supportUserCardId = card.userCardId;
    call.User().profileCardImageIds = {card.imageId};
}

/// He lends and shows his first card until he chooses another.
void ShowFirstCard(Call& call)
{
    if (const auto& cards = call.State<Cards>().user_card; !cards.empty())
        Show(call, cards.front());
}

/// name LAST FIRST NICK
void PrepareName(Call& call, Words& words)
{
    const std::string lastName = words.Word(), firstName = words.Word();
    account::SetNames(call.User(), lastName, firstName, words.Rest());
}

/// favorite MEMBER
void PrepareFavorite(Call& call, Words& words)
{
    EditFavoriteMember(call, {.favoriteMemberId = words.Number()});
}

const Subject subject({
    .endpoints =
        {
            Handles<ProfileInfoRequest>(GetProfile),
            Handles<ProfileEditNameRequest>(EditName),
            Handles<ProfileEditBirthdayRequest>(EditBirthday),
            Handles<ProfileEditIntroductionRequest>(EditIntroduction),
            Handles<ProfileEditCardRequest>(EditCards),
            Handles<ProfileEditMemberRequest>(EditFavoriteMember),
            Handles<UserMemberSelectRequest>(EditDisplayMembers),
            Handles<ProfileEditSupportCardRequest>(SetSupportCard),
            Handles<EmblemUpdateRequest>(SetEmblems),
        },
    .onRegister = ShowFirstCard,
    .lines = {{"name", PrepareName}, {"favorite", PrepareFavorite}},
});

} // namespace

void ShowCardOf(Call& call, int memberId)
{
    for (const UserCardModel& card : call.State<Cards>().user_card)
        if (Master<CardMasterAccessor>().Require(card.cardId).memberId == memberId)
            return Show(call, card);
}

} // namespace server::profile
