/*
 * Checks the icon of a reward: which parts show, what a long tap opens and when it sounds, and
 * also how a row of a reward list is named. Small tables written as JSON supply the data. What the
 * icon opens goes through doors; a test fills them with functions that write to one string, holds
 * a finger on the icon and compares the string.
 */
#include "controls/icon/IDisableEffect.h"
#include "controls/icon/IconDoors.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/item/RewardListUnit.h"
#include "engine/view/ui/Image.h"
#include "tests/controls/Templates.h"

using enum Constants::RewardType;

namespace
{

// Needs no body: a component of this kind on the icon's node is enough to take the shine away.
class DullPopup final : public Component, public IDisableEffect
{
};
COMPONENT(DullPopup)

std::string opened;

/// Notes what goes through a door while it lives.
template<class Signature>
struct Noted;
// Only doors that return a Task fit, as the general template has no body; this one takes the
// signature apart to get at the arguments.
template<class... Args>
struct Noted<Task<>(Args...)>
{
    using IconDoor = Door<Task<>(Args...)>;
    Noted(IconDoor& door, IconDoor::Function note) : door(door), before(door.Fill(note)) {}
    ~Noted() { door.Fill(before); }
    IconDoor& door;
    IconDoor::Function before;
};
// Deduction looks at the constructors of the general template alone, and it has none; this guide
// takes the signature from the door and lets the note be a lambda.
template<class Signature, class Note>
Noted(Door<Signature>&, Note) -> Noted<Signature>;

// Not a coroutine: the text is written during the call, so the arguments need not outlive it.
template<class... Args>
Task<> Open(fmt::format_string<Args...> text, Args&&... args)
{
    opened += fmt::format(text, std::forward<Args>(args)...);
    return {};
}

struct IconPage : TemplatePage
{
    // Stands before the icon, as members are made in this order, so the rows are there when the
    // icon is made.
    MasterTables rewards{{"/item", R"([{"id": 1001}])"},
                         {"/accessory", R"([{"id": 5, "rarity": 3}, {"id": 6, "rarity": 2}])"},
                         {"/card", R"([{"id": 7, "rarity": 1, "attribute": 1, "imageLevelId": "1-70"}])"},
                         {"/card/image", R"([{"id": 70, "image": "haru-r"}])"},
                         {"/event/memoryrankprize", R"([{"id": 3, "imageId": "box"}])"},
                         {"/message", R"([{"id": 2001072, "message": "×{0}"}, {"id": 2001068, "message": "Lv.{0}"}])"}};
    IconUnitComponent& icon = Show<IconUnitComponent>(R"(<use layout="ui/icon" at="100 100"/>)");

    bool Shows(std::string_view part) const { return icon.GetNode().Find(part)->IsActiveInTree(); }
};

} // namespace

TEST_CASE_FIXTURE(IconPage, "an icon that is used again shows nothing of its last reward")
{
    // One icon goes through all steps and must drop what the step before showed. Accessory 5 has
    // rarity 3 and shines, accessory 6 has rarity 2 and does not; level 0 is not shown, and the
    // voice with number 1 has an empty count.
    const std::tuple<IconUnitComponent::Reward, int, const char*> steps[] = {
        {{.rewardType = ITEM, .masterId = 1001, .number = 5}, 0, "×5 - - frame"},
        {{.rewardType = ACCESSORY, .masterId = 5}, 4, "- Lv.4 - frame rarity shine"},
        {{.rewardType = CARD, .masterId = 7, .number = 2}, 0, " - ×2"},
        {{.rewardType = ACCESSORY, .masterId = 6}, 0, "- - - frame rarity"},
        {{.rewardType = VOICE, .masterId = 1, .number = 1}, 0, " - - frame"},
        {{.rewardType = ITEM, .masterId = 1001}, 0, "- - - frame"},
    };
    for (const auto& [reward, level, looks] : steps)
    {
        // No Wait follows, so SetData must have set these parts by the time it returns.
        icon.SetData(reward, {.level = level}).Forget();
        CHECK(fmt::format("{} {} {}{}{}{}", Text(icon, "IconCount"), Text(icon, "IconLevel"), Text(icon, "CardCount"),
                          Shows("IconFrame") ? " frame" : "", Shows("IconRarity") ? " rarity" : "",
                          Shows("IconShine") ? " shine" : "") == looks);
    }
    icon.GetNode().Add<DullPopup>();
    icon.SetData(ACCESSORY, 5).Forget();
    CHECK_FALSE(Shows("IconShine"));
}

TEST_CASE_FIXTURE(IconPage, "an unknown reward shows a stand-in, and the log names table and id")
{
    // None of the tables holds 4242. Type 77 has no table to name, so its number has to be in the
    // log instead.
    for (const auto& [type, table] : {std::pair{ITEM, "/item"}, {CARD, "/card"}, {Constants::RewardType(77), "77"}})
    {
        log.clear();
        icon.SetData(type, 4242, 1).Forget();
        CHECK_MESSAGE((log.contains(table) && log.contains("4242")), log);
        CHECK(Shows("IconPicture/Picture"));
        CHECK(icon.GetNode().Find("IconPicture/Picture")->Get<Image>()->GetSprite());
    }
}

TEST_CASE_FIXTURE(IconPage, "a long tap opens what belongs to the reward")
{
    const Noted card(IconDoors::cardDetail, [](int id, DisplayStatusType) { return Open("card {}", id); });
    const Noted accessory(IconDoors::accessoryDetail,
                          [](int id, int level, auto, auto) { return Open("accessory {} {}", id, level); });
    const Noted reward(IconDoors::rewardTooltip, [](auto, auto shown) { return Open("reward {}", shown.masterId); });
    const Noted prize(IconDoors::eventItemTooltip,
                      [](auto, std::string image, auto...) { return Open("prize {}", image); });
    const Noted pack(IconDoors::packTooltip, [](auto, std::string name, auto...) { return Open("pack {}", name); });
    // Comes before the text of the door, so the string proves the order too.
    icon.onLongTap = [] { opened += "!"; };
    const auto open =
        [&](IconUnitComponent::Reward reward, IconUnitComponent::Looks looks = {}, const char* pack = nullptr)
    {
        opened.clear();
        icon.SetData(reward, looks).Forget();
        // Set on every call, and emptied without a pack, so that none is left over from the call
        // before.
        icon.SetPackageInfo(pack ? pack : "", "", "", pack);
        Hold(icon.GetNode(), 0.6);
        return opened;
    };
    CHECK(open({.rewardType = ITEM, .masterId = 1001}) == "!reward 1001");
    // Without an id the prize type is looked up: row 3 names the box. Type 5 has no row, so the
    // reward opens with id 0. With neither, not even onLongTap is called.
    CHECK(open({.rewardType = ITEM}, {.prizeType = 3}) == "!prize box");
    CHECK(open({.rewardType = ITEM}, {.prizeType = 5}) == "!reward 0");
    CHECK(open({.rewardType = ITEM}) == "");
    CHECK(open({.rewardType = ITEM}, {}, "spring") == "!pack spring");
    CHECK(open({.rewardType = VOICE, .masterId = 1}) == "!");
    CHECK(open({.rewardType = CARD, .masterId = 7}) == "!card 7");
    CHECK(open({.rewardType = ACCESSORY, .masterId = 5}, {.level = 9}) == "!accessory 5 9");
    // From here the door gets level 1, although the looks still say 9.
    icon.SetStatusType(DisplayStatusType::MAX_STATUS);
    CHECK(open({.rewardType = ACCESSORY, .masterId = 5}, {.level = 9}) == "!accessory 5 1");
    icon.showTooltip = false;
    CHECK(open({.rewardType = ITEM, .masterId = 1001}) == "");
}

TEST_CASE_FIXTURE(IconPage, "an icon sounds only when a tap does something")
{
    Hold(icon.GetNode());
    Wait(0.2);
    CHECK(NotedEffects::played.empty());
    int taps = 0;
    icon.onClick = [&] { ++taps; };
    Hold(icon.GetNode());
    Wait(0.2);
    CHECK(taps == 1);
    CHECK(NotedEffects::played == std::vector<std::string>{"se_main"});
}

TEST_CASE("a row of rewards names what it shows")
{
    const MasterTables tables{{"/reward/type", R"([{"id": 1}, {"id": 4}, {"id": 11}])"},
                              {"/currency", R"([{"id": 1, "name": "ジェム"}])"},
                              {"/item", R"([{"id": 2, "name": "インク"}])"},
                              {"/voice", R"([{"id": 3, "memberId": 101, "title": "おはよう"}])"},
                              {"/member", R"([{"id": 101, "name": "ハル"}])"},
                              {"/message", R"([{"id": 2001006, "message": "有償"}, {"id": 2001007, "message": "無償"},
                                               {"id": 40000130, "message": "{0}「{1}」"}])"}};
    using enum RewardListItem::CurrencyNameType;
    // A currency takes its paid or free name and ignores the package, while an item is called by
    // its package unless that is blank. The number 0 adds no x, and the voice shows no number.
    // Voice 3 leads to member 101, and both names fill the message; voice 4 has no row and gives
    // an empty name.
    const std::pair<RewardListItem, const char*> cases[] = {
        {{.reward = {.rewardType = CURRENCY, .masterId = 1, .number = 300}, .currencyNameType = FREE},
         "ジェム(無償)x300"},
        {{.reward = {.rewardType = CURRENCY, .masterId = 1}, .currencyNameType = PAID, .packageName = "春"},
         "ジェム(有償)"},
        {{.reward = {.rewardType = ITEM, .masterId = 2, .number = 1}, .packageName = " "}, "インクx1"},
        {{.reward = {.rewardType = ITEM, .masterId = 2, .number = 1}, .packageName = "春"}, "春x1"},
        {{.reward = {.rewardType = VOICE, .masterId = 3, .number = 1}}, "ハル「おはよう」"},
        {{.reward = {.rewardType = VOICE, .masterId = 4}}, ""},
    };
    for (const auto& [row, name] : cases)
        CHECK(row.Name() == name);
}
