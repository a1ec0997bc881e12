#include "world/server/shared/Invented.h"

#include "masterdata/Cells.h"
#include "masterdata/Constant.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/UserLevel.h"
#include "masterdata/tables/UserName.h"
#include "world/server/Refusal.h"
#include "world/server/World.h"
#include "world/server/shared/Growth.h"
#include "world/server/shared/Holdings.h"

namespace server
{

namespace
{

constexpr int idBeforeFirst = 1'000'000'000; // those of registered players begin at twice as much
constexpr int supportersADay = 12;

constexpr std::array moods = {"ゆうやけ", "こはる",   "しずく",   "ひだまり", "そよかぜ", "あさつゆ",
                              "ほしぞら", "こもれび", "しおかぜ", "みかづき", "わたぐも", "はつゆき",
                              "あまおと", "なのはな", "ゆうなぎ", "たそがれ"};
constexpr std::array things = {"ねこ", "うさぎ", "ポスト", "ソーダ", "ことり", "ミルク",  "ノート",
                               "りす", "ココア", "ランプ", "くじら", "切手",   "マカロン"};
constexpr std::array greetings = {"よろしくお願いします。",
                                  "のんびり遊んでいます。",
                                  "毎日、夕方にログインしています。",
                                  "カードは自由に借りてください！",
                                  "ストーリーを少しずつ読んでいます。",
                                  "イベントがんばります！"};

/// The same numbers for the same purpose.
Chance ChanceOf(std::int64_t purpose, int number)
{
    return Chance(Chance(static_cast<std::uint64_t>(purpose)).Int(0, 1 << 30) * 0x10001ULL + number);
}

/// Higher numbers have played longer, and all go on for a month.
int LevelOf(const Call& call, int number)
{
    const int days = std::clamp(World::DayOf(call.now), 1, 30);
    const int level = 3 + number * 60 / InventedPlayer::count + days * (1 + number % 4) / 5;
    return std::min(level, Master<UserLevelMasterAccessor>().GetMaxLevel()->id);
}

} // namespace

InventedPlayer::InventedPlayer(const Call& call, int number)
{
    Chance chance = ChanceOf(0, number);
    const DTOUserName& name = chance.Pick(Master<UserNameMasterAccessor>().All());
    const DTOCard& row = chance.Draw(Master<CardMasterAccessor>().All(), &DTOCard::rarity);
    user.id = std::to_string(idBeforeFirst + number);
    user.nickName = std::string(chance.Pick(moods)) + chance.Pick(things);
    user.firstName = name.firstName;
    user.lastName = name.lastName;
    user.introduction = chance.Pick(greetings);
    user.level = LevelOf(call, number);
    user.experience = Master<UserLevelMasterAccessor>().Require(user.level).totalExperience;
    user.favoriteMemberId = row.memberId;
    user.tutorial = Constant::TUTORIAL_COMPLETE_FLAG();
    user.registerTime = user.tutorialCompletedAt = World::BeginOfDay(-number / 10).Format();
    user.loginAt = call.now.AddMinutes(-chance.Int(1, 600)).Format();

    card.userId = user.id;
    card.userCardId = user.supportUserCardId = user.id + "000001";
    card.cardId = row.id;
    card.level = 1;
    card.exceed = std::min(user.level / 15, 4);
    card.evolve = std::min(user.level / 25, 2);
    card.activeSkillIds = CardUtil::GetActiveSkillIds(card.cardId, card.level, card.evolve);
    AddExperience(card, ExperienceTo(card, std::min(user.level + 5, MaxLevel(card))));
    card.imageId = ImagesOf(card).back();
    user.profileCardImageIds = {card.imageId};

    for (int slot = 0; slot < std::min(user.level / 20, Constant::EQUIP_ACCESSORY_MAX_COUNT()); ++slot)
    {
        UserAccessoryModel& accessory = accessories.emplace_back();
        accessory.userId = user.id;
        accessory.userAccessoryId = fmt::format("{}{:06}", user.id, 2 + slot);
        accessory.accessoryId = chance.Pick(Master<AccessoryMasterAccessor>().All()).id;
        AddExperience(accessory, ExperienceTo(accessory, std::min(user.level / 5, MaxLevel(accessory))));
        card.userAccessoryIds.push_back(accessory.userAccessoryId);
    }
}

std::optional<InventedPlayer> InventedPlayer::Find(const Call& call, const std::string& userId)
{
    const int id = Cells::TryInt(userId).value_or(0);
    if (id <= idBeforeFirst || id > idBeforeFirst + count || userId != std::to_string(id))
        return std::nullopt;
    return InventedPlayer(call, id - idBeforeFirst);
}

SupportersModel InventedPlayer::AsSupporter() const
{
    SupportersModel supporter;
    supporter.support_user = {{}, user.id, user.nickName, user.level, user.favoriteMemberId};
    supporter.support_user_card = {{},          card.userCardId,     card.cardId,  card.level,           card.evolve,
                                   card.exceed, card.activeSkillIds, card.imageId, card.userAccessoryIds};
    for (const UserAccessoryModel& accessory : accessories)
        supporter.support_user_accessory.push_back(
            {{}, accessory.userAccessoryId, accessory.accessoryId, accessory.level});
    return supporter;
}

std::vector<InventedPlayer> Supporters(Call& call)
{
    Chance chance = ChanceOf(1, World::DayOf(call.now));
    const int reach = std::min(200 + call.User().level * 15, InventedPlayer::count) / supportersADay;
    std::vector<InventedPlayer> supporters;
    for (int i = supportersADay; i-- > 0;)
        supporters.emplace_back(call, i * reach + chance.Int(1, reach + 1));
    return supporters;
}

InventedPlayer Supporter(const Call& call, const std::string& supportUserId, int supportCardId)
{
    std::optional<InventedPlayer> supporter = InventedPlayer::Find(call, supportUserId);
    Require(supporter && supporter->card.cardId == supportCardId, "このカードは借りられません");
    return std::move(*supporter);
}

Ranking::Ranking(Call& call, const Contest& contest, std::int64_t ownPoints) : _call(call)
{
    const double passed =
        std::clamp(std::chrono::duration<double>(call.now - contest.begin) /
                       std::max<std::chrono::microseconds>(contest.end - contest.begin, std::chrono::seconds(1)),
                   0., 1.);
    if (ownPoints > 0)
        _standings.push_back({ownPoints, 0});

    // The order at the end: those who have played longer tend to be ahead.
    std::vector<std::pair<int, int>> order;
    for (int number = 1; number <= InventedPlayer::count; ++number)
        order.emplace_back(number + ChanceOf(2LL + contest.seed, number).Int(0, 600), number);
    std::ranges::sort(order, std::greater());
    for (int place = 1; const auto& [strength, number] : order)
    {
        const double share = std::pow(place, -contest.steepness) * (1 - (place - 1.) / InventedPlayer::count);
        const double pace = ChanceOf(-2LL - contest.seed, number).Float(0.8f, 1.3f); // some start early, some late
        if (const auto points = static_cast<std::int64_t>(contest.topPoints * share * std::pow(passed, pace));
            points > 0)
            _standings.push_back({points, number});
        ++place;
    }
    std::ranges::sort(_standings, {}, [](const Standing& one) { return std::pair(-one.points, one.number); });
    if (ownPoints > 0)
        _ownPlace = static_cast<int>(std::ranges::find(_standings, 0, &Standing::number) - _standings.begin()) + 1;
}

std::int64_t Ranking::PointsAt(int place) const
{
    return place >= 1 && place <= std::ssize(_standings) ? _standings[place - 1].points : 0;
}

Rows<EventRankingUserModel> Ranking::Lines(int firstPlace, int count) const
{
    Rows<EventRankingUserModel> lines;
    for (int place = std::max(firstPlace, 1); place <= std::ssize(_standings) && std::ssize(lines) < count; ++place)
    {
        const auto [points, number] = _standings[place - 1];
        const UserModel user = number == 0 ? _call.User() : InventedPlayer(_call, number).user;
        lines.push_back(MakeRow<EventRankingUserModel>(
            {{}, user.id, user.nickName, user.level, user.profileCardImageIds, points, place, user.status}));
    }
    return lines;
}

} // namespace server
