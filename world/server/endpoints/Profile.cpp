#include "world/server/Endpoint.h"
#include "world/server/Goods.h"

namespace server
{

namespace
{

struct MemberRow : Record
{
    static constexpr const char* Table = "/member";
    int id = 0;
    FIELDS(Record, id)
};

struct NamePost : Record
{
    std::string nickName, firstName, lastName;
    FIELDS(Record, nickName, firstName, lastName)
};

Answer EditName(Call& call, const NamePost& post)
{
    if (post.nickName.empty() || post.firstName.empty() || post.lastName.empty())
        return Refuse(impossible, "名前を入力してください");
    call.player.user.nickName = post.nickName;
    call.player.user.firstName = post.firstName;
    call.player.user.lastName = post.lastName;
    return {};
}

struct BirthdayPost : Record
{
    std::string birthday;
    FIELDS(Record, birthday)
};

Answer EditBirthday(Call& call, const BirthdayPost& post)
{
    call.player.profileBirthday = post.birthday;
    return {};
}

struct IntroductionPost : Record
{
    std::string introduction;
    FIELDS(Record, introduction)
};

Answer EditIntroduction(Call& call, const IntroductionPost& post)
{
    call.player.user.introduction = post.introduction;
    return {};
}

struct CardPost : Record
{
    std::vector<int> profileCardImageIds;
    FIELDS(Record, profileCardImageIds)
};

Answer EditCards(Call& call, const CardPost& post)
{
    for (const int id : post.profileCardImageIds)
        if (!OwnsImage(call.player, id, call.tables))
            return Refuse(impossible, "この絵は使えません");
    call.player.user.profileCardImageIds = post.profileCardImageIds;
    return {};
}

struct FavoriteMemberPost : Record
{
    int favoriteMemberId = 0;
    FIELDS(Record, favoriteMemberId)
};

Answer EditFavoriteMember(Call& call, const FavoriteMemberPost& post)
{
    if (!call.tables.Find<MemberRow>(post.favoriteMemberId))
        return Refuse(impossible, "このメンバーは選べません");
    call.player.user.favoriteMemberId = post.favoriteMemberId;
    return {};
}

struct DisplayMemberPost : Record
{
    std::vector<int> displayMemberIds;
    FIELDS(Record, displayMemberIds)
};

Answer EditDisplayMembers(Call& call, const DisplayMemberPost& post)
{
    for (const int id : post.displayMemberIds)
        if (!call.tables.Find<MemberRow>(id))
            return Refuse(impossible, "このメンバーは選べません");
    call.player.user.displayMemberIds = post.displayMemberIds;
    return {};
}

struct SupportCardPost : Record
{
    std::string userCardId;
    FIELDS(Record, userCardId)
};

Answer SetSupportCard(Call& call, const SupportCardPost& post)
{
    if (!call.player.OwnsCard(post.userCardId))
        return Refuse(impossible, "このカードは使えません");
    call.player.user.supportUserCardId = post.userCardId;
    return {};
}

const Endpoint endpoints[] = {
    {"api/profile/edit/name", EditName},
    {"api/profile/edit/birthday", EditBirthday},
    {"api/profile/edit/introduction", EditIntroduction},
    {"api/profile/edit/card", EditCards},
    {"api/profile/edit/favoritemember", EditFavoriteMember},
    {"api/profile/edit/displaymember", EditDisplayMembers},
    {"api/profile/support/card/set", SetSupportCard},
};

} // namespace

} // namespace server
