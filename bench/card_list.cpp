// What the lists cost with 3,000 cards and 3,000 accessories: opening them, and the memory of scrolling through.
// Stands on: app

#include "Playing.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "bench/Measure.h"
#include "card/list/CardListComponent.h"
#include "controls/list/GridView.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/GZipUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Json.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataFile.h"
#include "masterdata/tables/CardImage.h"
#include "resources/AssetBundleHolder.h"
#include "tests/journeys/run/Journey.h"

namespace
{

constexpr int count = 3000;

/// On the device alone: the local game's cards over and over, each wearing an accessory.
void MultiplyCards()
{
    // A copy, so the rows stay valid when other master data comes into use below. It must not be
    // empty, because the loop divides by its size.
    const std::vector<DTOCard> known = Master<CardMasterAccessor>().All();
    BaseMasterData<DTOCard> table{.data = known};
    Rows<UserCardModel> cards;
    Rows<UserAccessoryModel> accessories;
    for (int id = 1; id <= count; ++id)
    {
        // Goes around the known cards: with 40 of them, ids 1, 41 and 81 all copy known[1]. The
        // reference is into `known`, so growth of table.data cannot invalidate it.
        DTOCard& row = table.data.emplace_back(known[id % known.size()]);
        // The exchange gives the row its new id and hands back the old one, so the picture is
        // looked up by the id that the copied card had before.
        const int imageId = CardUtil::GetFirstImageId(std::exchange(row.id, id));
        const std::string name = std::to_string(id), date = "2026-05-01 10:00:00";
        // Card and accessory share one name, which is how the card below refers to what it wears.
        // Id 17 gives accessory 6006 at level 8, on a card of level 18.
        accessories.push_back(MakeRow(UserAccessoryModel{
            .userAccessoryId = name, .accessoryId = 6001 + id % 6, .level = 1 + id % 10, .createdAt = date}));
        UserCardModel card{
            .userCardId = name, .cardId = id, .level = 1 + id % 20, .userAccessoryIds = {name}, .createdAt = date};
        card.imageId = imageId;
        cards.push_back(MakeRow(std::move(card)));
    }
    // The file is unpacked, the enlarged card table is appended to its content, and only then does
    // the whole come into use; `content` is moved away at that point, so nothing can be appended
    // later.
    std::string content = GZipUtil::Decompress(FileUtil::Read(VyxFilePath::GetLocalMasterDataFilePath()));
    MasterDataFile::Append(content, "/card", WriteJson(table));
    MasterDataCache::Use(std::move(content));
    Store<UserCard>().UpdateMap(cards, true);
    Store<UserAccessory>().Update(accessories, true);
}

/// The game's own thread, with all frames of the transition; the best of several times.
void MeasureOpening(Player& player, const std::string& context)
{
    // Higher than any real time, so the first run replaces it.
    double best = 1e9;
    for (int run = 0; run < 3; ++run)
    {
        // Leads back to the same page before each run, outside the measured time, so that every
        // run makes the same transition.
        player.Do("open CardStorageSceneContext");
        const double start = ThreadMilliseconds();
        player.Do("open " + context);
        best = std::min(best, ThreadMilliseconds() - start);
    }
    fmt::print("{} opens in {:.1f} ms (at most 100), with {} nodes\n", context, best, CountNodes(Tree::Root()));
}

/// The local game has fewer pictures than a list can pass, so those of all sizes go through one image.
void CountOpenPictures()
{
    Image& image = Node::Create("Picture", Tree::Root()).Add<Image>();
    std::set<std::string> bundles;
    for (const DTOCardImage& row : Master<CardImageMasterAccessor>().All())
        for (const CardSizeType size : {CardSizeType::S, CardSizeType::M, CardSizeType::L})
        {
            // Each load is finished before the next begins, so the one image never has two under
            // way.
            const Task<> load = SpriteLoader::card.LoadCardImage(row.id, size, &image);
            Player::StepUntil([&] { return load.IsDone(); });
            bundles.insert(SpriteLoader::card.GetCardSpriteAssetBundlePath(row.id, size));
        }
    // `bundles` is a set, so a bundle that serves several pictures or sizes counts once in both
    // numbers.
    fmt::print("of {} card pictures that were shown, {} are still in memory (at most 40)\n", bundles.size(),
               std::ranges::count_if(bundles, [](const std::string& name)
                                     { return AssetBundleHolder::FindInUse(name) != nullptr; }));
}

void Measure(Player& player)
{
    // Nothing is drawn from here on; the times and the memory are those of the game's own work.
    Engine::draw = nullptr;
    MultiplyCards();
    MeasureOpening(player, "AccessoryTopPageContext");
    // Has to be the last page opened, because the list that is scrolled below is looked up in the
    // tree as this leaves it.
    MeasureOpening(player, "CardListSceneContext");

    // Read with the list already open, so the difference is what scrolling adds.
    const double before = MegabytesInUse();
    GridView& grid = *Tree::FindFirst<CardListComponent>()->GetNode().GetInChildren<GridView>();
    // Jumps to 0, 12, 24 and so on up to 2988, which makes 250 stops. Each gets 0.05 seconds of
    // game time, three frames at 60 a second, to fill its cells.
    for (int index = 0; index < count; index += 12)
    {
        grid.JumpTo(index);
        Player::StepFor(0.05);
    }
    fmt::print("at the end of the list: {:.1f} MB more, {} nodes\n", MegabytesInUse() - before,
               CountNodes(Tree::Root()));
    CountOpenPictures();
}

} // namespace

int main()
{
    // Set before the journey starts, so that the run needs no sound device; the last argument
    // replaces a value that the environment already has.
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Journey journey("bench-card-list", {.takesPictures = false});
    return journey.Play({.start = Step::Read("start as veteran")}, Measure) ? 0 : 1;
}
