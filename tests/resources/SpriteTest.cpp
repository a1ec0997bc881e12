/*
 * Checks which picture an Image shows after SpriteLoader was asked for one, and which asset names
 * the loader builds. The loading tests share a fixture with four pictures of different widths on a
 * server, so the width of the shown sprite identifies the picture. The naming tests need no
 * server: they compare strings, with master tables where the name depends on a row.
 */
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/Node.h"
#include "engine/view/ui/Image.h"
#include "tests/MasterTables.h"
#include "tests/support/GameServer.h"

#include <doctest/doctest.h>
#include <fstream>

namespace
{
// The width serves as the picture's identity; the height is the same throughout.
AssetBundleBuilder PictureOf(int width)
{
    const TemporaryFolder folder;
    Picture(width, 8).SavePng(folder.path + "/a.png");
    std::ifstream file(folder.path + "/a.png", std::ios::binary);
    AssetBundleBuilder bundle;
    bundle.Add(AssetType::Sprite, {.name = "picture"}, {std::istreambuf_iterator(file), {}}, ".png");
    return bundle;
}

// Owns the server, a node with an Image and the published pictures, already in download mode. The
// widths 1, 2, 12 and 20 are all above zero, so a width of 0 can only mean an empty image.
struct Pictures
{
    GameServer server;
    Node& node = Node::Create("image", Tree::Root());
    Ptr<Image> image = &node.Add<Image>();

    Pictures()
    {
        server.Add("misc/textures/talk/stamp/1_png", PictureOf(1));
        server.Add("misc/textures/talk/stamp/2_png", PictureOf(2));
        server.Add("misc/textures/04_item/0012_png", PictureOf(12));
        server.Add("misc/textures/103_story/bg/evening_jpg", PictureOf(20));
        server.Publish();
        GameServer::Finish(ResourceManager::SetResourceLoadType(VyxEnum::ResourceLoadType::DOWNLOAD));
    }
    // The node belongs to the tree, not to this object, so it is destroyed here, while the server
    // still exists.
    ~Pictures() { node.Destroy(); }

    /// The width tells which picture the image shows.
    float Shown() const { return image->GetSprite().size.x; }
};
} // namespace

TEST_CASE("an image shows the picture that was asked for last, however long the one before takes")
{
    Pictures pictures;
    // Delays only the first picture, so that the load asked for second finishes first.
    pictures.server.Fail("misc/textures/talk/stamp/1_png", R"("stall":0.3)");
    const Task<> slow = SpriteLoader::sns.LoadTalkMemberStamp("1", pictures.image);
    const Task<> quick = SpriteLoader::sns.LoadTalkMemberStamp("2", pictures.image);
    GameServer::Finish(quick);
    CHECK(pictures.Shown() == 2);
    // The late picture arrives now and must not replace the newer one.
    GameServer::Finish(slow);
    CHECK(pictures.Shown() == 2);

    // Asked for alone, picture 1 does appear, so it was the order that kept it away before.
    GameServer::Finish(SpriteLoader::sns.LoadTalkMemberStamp("1", pictures.image));
    CHECK(pictures.Shown() == 1);
}

TEST_CASE("an empty name is no picture of an atlas")
{
    Pictures pictures;
    GameServer::Finish(SpriteLoader::sns.LoadTalkMemberStamp("2", pictures.image));
    // The image shows picture 2 at this point and the bundle exists, yet the empty name has to
    // clear the image, not keep it or pick the bundle's picture.
    GameServer::Finish(
        SpriteLoader::LoadImageFromAssetBundlePath("misc/textures/talk/stamp/1_png", "", pictures.image));
    CHECK(pictures.Shown() == 0);
}

TEST_CASE("a picture that the catalog lacks leaves the image as it is, empties it, or gives way to another")
{
    Pictures pictures;
    // Card 1 has a row but no picture on the server, unlike card "x", which has no row either.
    const MasterTables tables{{"/card/image", R"([{"id": 1}])"}};
    const Ptr<Image> image = pictures.image;
    struct Case
    {
        std::string name;
        std::function<Task<>()> load;
        float shown;
    };
    // The order matters, since an image carries over from case to case. The unknown item, card 0
    // and rarity 0 expect 12 because the first case left that picture there. The item is loaded
    // again after an emptied image, so that the next 0 proves a change. The background is
    // published only in the story folder, so its width of 20 shows that the loader looked there
    // too.
    const Case cases[] = {
        {"an item", [&] { return SpriteLoader::reward.LoadItemImage(12, image); }, 12},
        {"an unknown item", [&] { return SpriteLoader::reward.LoadItemImage(13, image); }, 12},
        {"no card", [&] { return SpriteLoader::card.LoadCardImage(0, CardSizeType::S, image); }, 12},
        {"no rarity", [&] { return SpriteLoader::card.LoadRarityImage(0, image); }, 12},
        {"an unknown card", [&] { return SpriteLoader::card.LoadCardImage("x", CardSizeType::L, image); }, 0},
        {"an item again", [&] { return SpriteLoader::reward.LoadItemImage(12, image); }, 12},
        {"a card image without a picture", [&] { return SpriteLoader::card.LoadCardImage(1, CardSizeType::S, image); },
         0},
        {"a background of a story", [&] { return SpriteLoader::LoadMypageBgImage("evening", image); }, 20},
        {"nobody", [&] { return SpriteLoader::member.LoadMemberImage(image, MemberSizeType::S, 0); }, 0},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        GameServer::Finish(one.load());
        CHECK(pictures.Shown() == one.shown);
    }
}

TEST_CASE("a failed load leaves the image as it is, and one for an image that is gone ends in peace")
{
    Pictures pictures;
    const Reports reports;
    GameServer::Finish(SpriteLoader::sns.LoadTalkMemberStamp("1", pictures.image));
    // Here the failure reaches the caller, unlike an unknown item above, and picture 1 stays.
    CHECK_THROWS(GameServer::Finish(SpriteLoader::sns.LoadTalkMemberStamp("unknown", pictures.image)));
    CHECK(pictures.Shown() == 1);

    const Task<> load = SpriteLoader::sns.LoadTalkMemberStamp("2", pictures.image);
    // The image goes while its picture is still loading. Finish must then return without throwing.
    pictures.image->Destroy();
    GameServer::Finish(load);
}

TEST_CASE("names have their numbers as the packed pictures do")
{
    using Constants::RewardType;
    const auto& reward = SpriteLoader::reward;
    // Item numbers are filled up to four digits and longer ones stay as they are: 12 gives 0012,
    // 400001 is unchanged. Event items are not filled up.
    CHECK(reward.LoadItemImage.Name(400001) == "misc/textures/04_item/400001_png");
    CHECK(reward.GetRewardAssetBundleAssetPath(RewardType::ITEM, 12) == "misc/textures/04_item/0012_png");
    CHECK(reward.GetRewardAssetBundleAssetPath(RewardType::EVENTITEM, 12) == "misc/textures/09_eventitem/12_png");
    // A kind of reward without a picture gives an empty path, and so does a blank card id below.
    CHECK(reward.GetRewardAssetBundleAssetPath(RewardType::VOICE, 12) == "");
    CHECK(SpriteLoader::member.GetMemberImagePath(MemberSizeType::L, 12, MemberLType::ADULT) ==
          "misc/textures/102_member/l/12_2_png");
    CHECK(SpriteLoader::card.GetCardSpriteAssetBundlePath(" ", CardSizeType::L) == "");
    // This is a name inside an atlas, not a path, and its number has two digits.
    CHECK(SpriteLoader::gacha.LoadStepGachaImage.Name(7) == "common_base_step_slice_07");
}

TEST_CASE("a shop entry with one reward shows that, any other one its own picture")
{
    // A reward reads type-id-number and a bar separates several: "4-12-1" is one of item 12, and
    // type 9 leads to the event items.
    const MasterTables tables{
        {"/shop/item", R"([{"id": 7, "rewards": "4-12-1"}, {"id": 8, "rewards": "4-12-1|4-13-1"}])"},
        {"/shop/exchange/item/3", R"([{"id": 7, "rewards": "4-12-1"}, {"id": 8}])"},
        {"/event/shop/item/5", R"([{"id": 7, "rewards": "9-12-1"}, {"id": 8}])"}};
    // Shop 3 and event 5 are fixed to match the tables above; only the kind of shop and the entry
    // vary.
    const auto path = [](ShopType type, int id) { return SpriteLoader::shop.GetShopItemIconPath(type, 3, id, 5); };
    // The item's number is not filled up on this route: 12_png, not 0012_png.
    CHECK(path(ShopType::ITEM_SHOP, 7) == "misc/textures/04_item/12_png");
    CHECK(path(ShopType::ITEM_SHOP, 8) == "misc/textures/105_shop/item_pack/8_png");
    CHECK(path(ShopType::EXCHANGE, 7) == "misc/textures/04_item/12_png");
    // An entry without rewards is treated like one with several and uses its own picture, named
    // after shop and entry.
    CHECK(path(ShopType::EXCHANGE, 8) == "misc/textures/105_shop/exchange_pack/3_8_png");
    CHECK(path(ShopType::EVENT, 7) == "misc/textures/09_eventitem/12_png");
    CHECK(path(ShopType::EVENT, 8) == "misc/event/shop/pack/5/8_png");
    CHECK(path(ShopType::PRODUCT, 9) == "misc/textures/105_shop/product/9_png");
    // An entry that its table lacks is an error; the product above needed no row at all.
    CHECK_THROWS(path(ShopType::ITEM_SHOP, 9));
}
