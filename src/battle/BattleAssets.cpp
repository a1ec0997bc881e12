/*
 * Lists the files that a battle may need, by walking its model: background, status icons, effects,
 * then each card and each stage of each enemy. Of builds the whole list and fetches nothing
 * itself. Movies go into a set, so one that several cards or enemies share is listed once, while
 * bundles are a plain list and may repeat.
 */
#include "battle/BattleAssets.h"

#include "api/userdata/UserCard.h"
#include "battle/QuestInGameModelManager.h"
#include "battle/QuestInGameUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleEnemy.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "masterdata/tables/CardImage.h"

// The tutorial's battle fetches as little as it can, so that a new player does not wait long.

namespace
{
constexpr int visualEffectIds[] = {10001, 10011, 10021, 10031, 10041, 10051, 10061, 10071, 10081, 10091,
                                   10101, 10102, 10103, 10201, 10202, 10203, 10301, 10302, 10303, 10401};

void AddCard(BattleAssets& assets, const CardData& card, bool isTutorial)
{
    // Outside the tutorial the count is the whole list, so nothing is cut; a card without movies
    // adds none in either case.
    for (const std::string& movie : card.skillMovies | std::views::take(isTutorial ? 1 : card.skillMovies.size()))
        assets.movies.insert(BattleAssets::SkillMoviePath(movie));
    // A branch of a skill can have a movie of its own, named by its number; values below 1 stand
    // for no movie. The tutorial does not cut these.
    for (const auto& skill : card.activeSkills())
        for (const BranchSkillData& branch : skill->branchData)
            if (branch.skillMovie >= 1)
                assets.movies.insert(BattleAssets::SkillMoviePath(std::to_string(branch.skillMovie)));
    // Both sizes of the picture are listed, under the same name in the folders "l" and "m".
    const std::string& image = Master<CardImageMasterAccessor>().Require(card.userCard->imageId).image;
    for (const char* size : {"l", "m"})
        assets.bundles.push_back(fmt::format("misc/textures/02_card/{}/{}_jpg", size, image));
}

void AddStopper(BattleAssets& assets, const EnemyStopper& stopper, bool isTutorial)
{
    const BaseDTOBattleEnemy& enemy = stopper.dtoBattleEnemy;
    const DTOBattleIngamemember& member = stopper.dtoBattleMember;
    const auto addMovie = [&](std::string_view size, std::string_view name)
    { assets.movies.insert(BattleAssets::MemberMoviePath(enemy.memberId, size, name)); };
    const auto addCostume = [&](std::string_view costume)
    {
        // The tutorial leaves out the large movie of each costume but keeps the small one.
        if (!isTutorial)
            addMovie("l", costume);
        addMovie("s", costume);
    };

    // An ordinary battle adds up to nine movies here: four costumes in two sizes and the stopper's
    // own. The tutorial adds up to three: two small costumes and the stopper's movie.
    addCostume(enemy.costume);
    if (!isTutorial)
    {
        addCostume(member.missCostume);
        addCostume(member.criticalCostume);
    }
    addCostume(member.weakCriticalCostume);
    if (QuestInGameUtil::IsValidText(enemy.stopperMovie))
        addMovie("l", enemy.stopperMovie);
    assets.bundles.push_back(fmt::format("misc/textures/103_story/member/{}/{}_png", enemy.memberId, member.image));
}
} // namespace

BattleAssets BattleAssets::Of(const QuestInGameModelManager& model)
{
    BattleAssets assets;
    assets.bundles.push_back(fmt::format("misc/textures/101_bg/ingame/{}_jpg", model.backgroundName));
    // These go to the required list, unlike the other pictures, which may be left out when the
    // catalog lacks them.
    for (const StatusCondition condition : allStatusConditions)
        assets.requiredBundles.push_back(
            fmt::format("misc/textures/100_page/quest_ingame/icon/{}_png", std::to_underlying(condition)));
    // Each effect has one version for either side, so the 20 ids give 40 bundles.
    for (const int id : visualEffectIds)
        for (const char* side : {"card", "enemy"})
            assets.bundles.push_back(
                fmt::format("misc/prefabs/page/quest_ingame/ui/animation/effect/{}/{}_prefab", side, id));
    for (const auto& card : model.cardDataList)
        AddCard(assets, *card, model.isTutorial);
    for (const auto& enemy : model.enemyList)
        for (const EnemyStopper& stopper : enemy->stoppers())
            AddStopper(assets, stopper, model.isTutorial);
    return assets;
}

std::string BattleAssets::SkillMoviePath(std::string_view name)
{
    return fmt::format("raw/movie/ingame/skillcutin/{}_mp4", name);
}

std::string BattleAssets::MemberMoviePath(int memberId, std::string_view size, std::string_view name)
{
    return fmt::format("raw/movie/{}/{}/{}_mp4", memberId, size, name);
}
