// The lines of prepared players that belong to no other subject.
#include "core/corelib/FileUtil.h"
#include "masterdata/tables/UserLevel.h"
#include "world/server/Handler.h"
#include "world/server/World.h"
#include "world/server/shared/Holdings.h"

namespace server::prepared
{

namespace
{

/// like NAME: all lines of that player
void Like(Call& call, Words& words)
{
    const std::string name = words.Word();
    const std::string path = fmt::format("{}/players/{}.txt", call.world.folders.sources, name);
    Require(!name.contains('/') && std::filesystem::exists(path), "there is no such prepared player");
    Subject::Prepare(call, FileUtil::Read(path));
}

/// set KEY JSON: any list or record that answers carry
void Set(Call& call, Words& words)
{
    const std::string key = words.Word();
    call.Set(key, words.Rest());
}

/// give GOODS, take GOODS, present GOODS, paid GEMS
void Give(Call& call, Words& words)
{
    Grant(call, words.Word(), Reason::Gift);
}

void TakeAway(Call& call, Words& words)
{
    Take(call, words.Word());
}

void Present(Call& call, Words& words)
{
    SendPresent(call, words.Word(), Reason::Gift);
}

void Paid(Call& call, Words& words)
{
    Grant(call, Gems(words.Number(), true), Reason::Purchase);
}

/// level LEVEL [EXPERIENCE towards the next]: with full stamina
void Level(Call& call, Words& words)
{
    const DTOUserLevel& level = Known<UserLevelMasterAccessor>(words.Number());
    AddExperience(call, level.totalExperience + (words.More() ? words.Number() : 0) - call.User().experience);
    call.User().stamina = level.maxStamina;
}

/// stamina POINTS
void SetStamina(Call& call, Words& words)
{
    SpendStamina(call, Stamina(call));
    AddStamina(call, words.Number());
}

/// card CARD [LEVEL [EXCEED [EVOLVE]]]: given if he lacks it
void Card(Call& call, Words& words)
{
    const int cardId = words.Number();
    if (!FindRow(call.State<Cards>().user_card, &UserCardModel::cardId, cardId))
        Grant(call, Good(RewardType::CARD, cardId, 1), Reason::Gift);
    UserCardModel& card = OwnCard(call, cardId);
    const int level = words.NumberOr(card.level);
    card.exceed = words.NumberOr(card.exceed);
    card.evolve = words.NumberOr(card.evolve);
    Require(level >= card.level && level <= MaxLevel(card), "the card cannot have this level");
    card.activeSkillIds = CardUtil::GetActiveSkillIds(cardId, card.level, card.evolve);
    card.activeSkillIds.resize(std::min<int>(std::ssize(card.activeSkillIds), Constant::CARD_ACTIVESKILL_MAX_COUNT()));
    AddExperience(card, ExperienceTo(card, level));
}

/// accessory ACCESSORY [LEVEL [CARD]]: a new one, worn by that card
void Accessory(Call& call, Words& words)
{
    Require(GrantIfItFits(call, Good(RewardType::ACCESSORY, words.Number(), 1), Reason::Gift), "too many accessories");
    UserAccessoryModel& accessory = call.State<Accessories>().user_accessory.back();
    AddExperience(accessory, ExperienceTo(accessory, words.NumberOr(1)));
    if (words.More())
        OwnCard(call, words.Number()).userAccessoryIds.push_back(accessory.userAccessoryId);
}

const Subject subject({.lines = {
                           {"like", Like},
                           {"set", Set},
                           {"give", Give},
                           {"take", TakeAway},
                           {"present", Present},
                           {"paid", Paid},
                           {"level", Level},
                           {"stamina", SetStamina},
                           {"card", Card},
                           {"accessory", Accessory},
                       }});

} // namespace

} // namespace server::prepared
