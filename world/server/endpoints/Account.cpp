#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Guid.h"
#include "world/server/Endpoint.h"
#include "world/server/Goods.h"

#include <random>

namespace server
{

namespace
{

constexpr int premiumCurrency = 101001;

struct VersionAnswer : Record
{
    std::vector<ClientVersionModel> client_version;
    FIELDS(Record, client_version)
};

Answer GetVersions(Call& call, const NoFields&)
{
    VersionAnswer answer;
    if (const auto version = call.world.Version())
        answer.client_version.push_back(*version);
    return answer;
}

struct RegisterInitRow : Record
{
    static constexpr const char* Table = "/register/init";
    std::string rewards, startAt, endAt;
    FIELDS(Record, rewards, startAt, endAt)
};

struct UserLevelRow : Record
{
    static constexpr const char* Table = "/user/level";
    int id = 0;
    int maxStamina = 0;
    FIELDS(Record, id, maxStamina)
};

struct DeckOrderRow : Record
{
    static constexpr const char* Table = "/tutorial/deckorder";
    int cardId = 0;
    FIELDS(Record, cardId)
};

/// All decks are there from the start; the first one holds the player's first cards.
void MakeDecks(Player& player, const Tables& tables, const std::string& now)
{
    enum
    {
        deckCount = 28,
        slotCount = 29,
        deckName = 30,
    };
    for (int i = 1; i <= tables.ConstantNumber(deckCount); ++i)
    {
        UserDeckModel& deck = player.user_deck.emplace_back();
        deck.userId = player.user.id;
        deck.deckNo = i;
        deck.name = tables.ConstantText(deckName) + std::to_string(i);
        deck.userCardIds.resize(std::max(0, tables.ConstantNumber(slotCount)));
        deck.createdAt = now;
    }
    if (player.user_deck.empty())
        return;
    auto slot = player.user_deck.front().userCardIds.begin();
    for (const DeckOrderRow& row : tables.All<DeckOrderRow>())
    {
        const auto card = std::ranges::find(player.user_card, row.cardId, &UserCardModel::cardId);
        if (card != player.user_card.end() && slot != player.user_deck.front().userCardIds.end())
            *slot++ = card->userCardId;
    }
}

std::string NewPlayerId()
{
    std::random_device random;
    return std::to_string(std::uniform_int_distribution<std::int64_t>(1'000'000'000, 9'999'999'999)(random));
}

struct RegisterPost : Record
{
    std::string firstName, lastName, nickName;
    FIELDS(Record, firstName, lastName, nickName)
};

Answer Register(Call& call, const RegisterPost& post)
{
    if (call.mask.empty() || post.firstName.empty() || post.lastName.empty() || post.nickName.empty())
        return Refuse(impossible, "名前を入力してください");

    Player& player = call.player;
    UserModel& user = player.user;
    user.id = NewPlayerId();
    user.firstName = post.firstName;
    user.lastName = post.lastName;
    user.nickName = post.nickName;
    user.level = 1;
    if (const UserLevelRow* level = call.tables.Find<UserLevelRow>(user.level))
        user.stamina = level->maxStamina;
    user.staminaRecoveredAt = user.registerTime = call.now;

    UserCurrencyModel& currency = player.user_currency.emplace_back();
    currency.userId = user.id;
    currency.currencyId = premiumCurrency;
    currency.createdAt = call.now;
    for (const RegisterInitRow& row : call.tables.All<RegisterInitRow>())
        if (row.startAt <= call.now && call.now <= row.endAt)
            for (const RewardModel& reward : ParseRewards(row.rewards))
                if (!Give(player, reward, call.tables, call.now))
                    LogError("table /register/init: nobody can own {} {}", int(reward.type), reward.masterId);
    MakeDecks(player, call.tables, call.now);

    player.commonKey = Guid::CreateWithoutHyphens();
    Answer answer;
    std::string key = player.commonKey;
    answer.common.authorizationKey = Base64::Encode(CryptoUtil::Xor(key, call.mask));
    return answer;
}

Answer OpenSession(Call& call, const NoFields&)
{
    if (call.mask.empty())
        return Refuse(notLoggedIn, "ログインできませんでした");
    call.player.user.loginAt = call.now;
    call.player.sessionKey = Guid::CreateWithoutHyphens();
    Answer answer;
    std::string key = call.player.sessionKey;
    answer.common.sessionKey = Base64::Encode(CryptoUtil::Xor(CryptoUtil::Xor(key, call.mask), call.player.commonKey));
    return answer;
}

Answer GetUserInfo(Call& call, const NoFields&)
{
    return static_cast<const PlayerInfo&>(call.player);
}

Answer TakeLog(Call&, const NoFields&)
{
    return {};
}

const Endpoint endpoints[] = {
    {"api/resource/get", Needs::Nothing, GetVersions},  {"api/user/register", Needs::Nothing, Register},
    {"api/session/create", Needs::Player, OpenSession}, {"api/user/info", GetUserInfo},
    {"api/log/behavior", Needs::Player, TakeLog},       {"api/log/bgm/download", Needs::Player, TakeLog},
};

} // namespace

} // namespace server
