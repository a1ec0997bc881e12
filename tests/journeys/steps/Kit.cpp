// The sheets of parts/kit-*.xml: the templates of assets/ui/ side by side, filled as pages fill them.

#include "api/userdata/UserCard.h"
#include "controls/animation/EvolutionAnimation.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/display/NodeSwitches.h"
#include "controls/display/TextUnits.h"
#include "controls/gauge/CommonIntSlider.h"
#include "controls/icon/CardSUnit.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/item/IconBeforeAfterUnit.h"
#include "controls/item/ItemIconNToNUnit.h"
#include "controls/item/ItemIconNumberUnit.h"
#include "controls/item/ItemPossessionUnit.h"
#include "controls/item/RewardListUnit.h"
#include "controls/item/RewardVoiceListUnit.h"
#include "controls/portrait/Emblems.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/portrait/PlayerUnit.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/MessageComponent.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Layout.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "resources/ResourceManager.h"
#include "tests/journeys/run/Verb.h"
#include "tests/support/SourcePath.h"
#include "ui/banner/Banner.h"
#include "ui/movie/MemberMovieArea.h"

using enum Constants::RewardType;

namespace
{

// These ids mean something only together with a reward type: Ink and Coin are passed as ITEM, Gem
// as CURRENCY.
constexpr int Ink = 1017;
constexpr int Coin = 1001;
constexpr int Gem = 101001;

// The sheet that stands in the tree, null until the first kit step. Kit replaces it, and The()
// searches nothing else, so whatever fills or plays a part of a sheet has to run after Kit has set
// it.
Ptr<Node> sheet;

// Gives the component T on the sheet's node of that name. A missing node and a node without such a
// component end in the same error, so a renamed template part fails the step by name instead of
// being passed over. It dereferences the sheet, which must be set.
template<class T>
T& The(std::string_view name)
{
    const Node* node = sheet->Find(name);
    if (!node || !node->Get<T>())
        throw std::runtime_error(fmt::format("the sheet has no such {}", name));
    return *node->Get<T>();
}

void FillControls()
{
    The<TabControllerWithSelectionAnimation>("TabBar").Initialize(0, {});
    // The node names are made from the ids, as in "Card10211", so a card added here needs a node
    // named after it in the sheet.
    for (const int cardId : {10211, 10321, 10131})
        The<CardSUnit>(fmt::format("Card{}", cardId)).SetData({cardId, CardUtil::GetFirstImageId(cardId)}).Forget();
    The<IconUnitComponent>("Ring").SetData({.rewardType = ACCESSORY, .masterId = 6001}, {.level = 5}).Forget();
    The<IconUnitComponent>("Gems").SetData(CURRENCY, Gem, 50).Forget();
    The<IconUnitComponent>("Coins").SetData(ITEM, Coin, 99999).Forget();
    The<IconUnitComponent>("Taken").SetData(ITEM, Ink, 2).Forget();
    The<IconUnitComponent>("Taken").SetGrayMaskEnabled(true);
    The<IconUnitComponent>("Stamp").SetData(CARD, 10131, 2).Forget();
    BadgeUtil::SetNumberBadge(The<BadgeUnit>("Few"), 3);
    BadgeUtil::SetNumberBadge(The<BadgeUnit>("Many"), 150);
    BadgeUtil::SetNewBadge(The<BadgeUnit>("Fresh"), true);
    BadgeUtil::SetActionBadge(The<BadgeUnit>("Due"), true);
    // Three rows that differ in form: an item with a number, a currency with a name type of its
    // own, and a voice with no number given.
    The<ScrollRectView>("Rewards").SetItems(std::vector<RewardListItem>{
        {{ITEM, Ink, 3}}, {{CURRENCY, Gem, 300}, RewardListItem::CurrencyNameType::FREE}, {{VOICE, 101001}}});
}

void FillUnits()
{
    // The three members set different flags, so that the sheet shows the variants of one template
    // side by side.
    The<MemberSUnit>("Haru")
        .SetData({.memberId = 101, .isFavorite = true, .showStoryInfo = true, .routeId = 10102})
        .Forget();
    The<MemberSUnit>("Natsu").SetData({.memberId = 102, .isSelect = true}).Forget();
    The<MemberSUnit>("Aki").SetData({.memberId = 103, .showGoldDeco = true, .relationTxt = "気になる人"}).Forget();
    The<PlayerUnit>("Player").SetData(CardUtil::GetFirstImageId(10321));
    The<EmblemLoader>("Emblem").SetData({.emblemId = 1}).Forget();
    The<EmblemLoader>("LockedEmblem").SetData({.emblemId = 2, .isLocked = true}).Forget();
    The<CommonIntSlider>("Slider").SetValue(4);
    The<CollectionUnit>("Collection").SetData(12, 40);
    The<LineLinkUnit>("LinkLine").SetLinked("1");
    The<ItemIconNumberLeftRightUnit>("ItemLeftRight").SetLeftData(ITEM, Coin, 0, "所持");
    The<ItemIconNumberLeftRightUnit>("ItemLeftRight").SetRightData(ITEM, Coin, 99999, "必要");
    The<ItemIconNToNUnit>("Coins").SetData(ITEM, Coin, 99999, 1199);
    The<IconBeforeAfterUnit>("Gems").SetData("misc/textures/01_currency/101001_png", 5, 7).Forget();
    The<ItemPossessionUnit>("ItemPossession").SetName("スキップチケット");
    The<ItemPossessionUnit>("ItemPossession").SetInfo1("12");
    The<RewardVoiceListUnit>("VoiceRow").SetData({101001});

    const auto banners = std::make_shared<Banner::BannerContext>();
    // Both lists name the same two ids in the same order; an id added to one belongs in the other
    // too.
    banners->bannerList = {{"901", BannerType::EVENT_TOP, BannerSize::S, true}, {"1", BannerType::GACHA}};
    banners->cellIdList = {"901", "1"};
    The<AppSnapController>("Banners").Initialize(banners);

    auto& window = The<MessageComponent>("MessageWindow");
    window.SetHeader("ハル");
    window.Show().Forget();
    window.SetMessage("[:nickName]さん、今日も手紙が届いています。").Forget();
    window.SetTapIconEnabled(true);
}

// Needs a sheet with the nodes Evolving and Evolution from an earlier kit step, and card 10331
// among the player's cards, as the result of the lookup is dereferenced at once.
void Evolve(Player&, const Step&)
{
    constexpr int cardId = 10331;
    // This is a copy, so raising exceed leaves the stored card alone until UpdateMap puts the
    // changed row in. That happens before the card is drawn, because SetData gets only the card's
    // id and image id, not the exceed.
    UserCardModel card = *Store<UserCard>().GetCardByCardId(cardId);
    ++card.exceed;
    Store<UserCard>().UpdateMap({MakeRow(card)}, false);
    The<CardSUnit>("Evolving").SetData({cardId, CardUtil::GetFirstImageId(cardId)}).Forget();
    The<EvolutionAnimation>("Evolution").Play(card.exceed, cardId);
}

void Kit(Player& player, const Step& step)
{
    // No bundle holds these sheets, so nothing loads what their templates need.
    const auto dummies = ResourceManager::LoadAssetBundleAsync("common/textures/00_dummy");
    Player::StepUntil([&] { return dummies.IsDone(); });

    // Turns a layout's name into its file: "ui/..." is read from assets/, anything else from the
    // journeys' parts, so "kit units" starts from tests/journeys/parts/kit-units.xml.
    const auto read = [](const std::string& path)
    {
        return FileUtil::Read(
            SourcePath((path.starts_with("ui/") ? "assets/" : "tests/journeys/parts/") + path + ".xml"));
    };
    std::vector<std::string> errors;
    const Layout layout("kit", Layout::Flatten("kit-" + step.Word(0), read, errors));
    // A trial build that only gathers errors and is thrown away. Flatten has written its own into
    // the same list. If there are any, the first is thrown before the standing sheet is touched.
    layout.BuildStrictly(errors).DestroyNow();
    if (!errors.empty())
        throw std::runtime_error(errors.front());
    // The old sheet goes before the new one comes, so two never stand over each other in the tree.
    if (sheet)
        sheet->DestroyNow();
    sheet = &layout.Instantiate(Tree::Root());
    // Only these three kinds are filled by code. For "member" the step's second and third words go
    // on to Play.
    if (step.Says(0, "member"))
        The<MemberMovieArea>("Member").Play(101, step.Word(1), step.Word(2), "101004").Forget();
    else if (step.Says(0, "controls"))
        FillControls();
    else if (step.Says(0, "units"))
        FillUnits();
    else
        return; // motions are looked at from their first frame
    player.Rest();
}

const Verb UNNAMED[]{{"kit", Kit}, {"kit-evolve", Evolve}};

} // namespace
