// What any page may put over itself: tips, tooltips, notices and the shared popups.

#include "api/client/AnswerChanges.h"
#include "controls/icon/IconUnitComponent.h"
#include "engine/base/Json.h"
#include "gacha/popup/GachaDetailPopup.h"
#include "gacha/popup/GachaDetailPopupTicket.h"
#include "gacha/popup/ItemGachaResultPopup.h"
#include "home/profile/ProfileTextPopups.h"
#include "popup/confirm/ConfirmationPopup.h"
#include "popup/confirm/CostumeUnlockConditionPopup.h"
#include "popup/confirm/MemberSelectConfirmPopup.h"
#include "popup/confirm/UnlockConditionsPopup.h"
#include "popup/confirm/UseItemConfirmPopup.h"
#include "popup/member/MemberConfirmPopups.h"
#include "popup/member/MemberSelectPopup.h"
#include "popup/reward/QuestChapterReleasePopup.h"
#include "popup/reward/RewardListPopup.h"
#include "popup/reward/RewardMaxPopup.h"
#include "popup/reward/StoryReadRewards.h"
#include "popup/text/ScrollTextPopup.h"
#include "popup/text/WebViewPopup.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/tooltip/InfoTooltip.h"
#include "shell/tooltip/PopBarTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "shop/product/PurchaseAgeInputPopup.h"
#include "tests/journeys/run/Verb.h"

namespace
{

// Waits for the popup before it looks for the node TicketDetail, because that node is searched for
// below the popup's own. The ticket part is then filled directly through SetData, not through the
// arguments of the popup.
Task<> ShowGachaTickets()
{
    const auto popup = co_await OpenPopup<GachaDetailPopup>(1008, true, 1);
    popup->GetNode().Find("TicketDetail")->Get<GachaDetailPopupTicket>()->SetData(7004);
}

// An empty answer ends this without a tooltip. Otherwise the chosen year and month appear on
// screen as text, where a journey can read them: 1990 and 4 become "born 1990-4", without a
// leading zero.
Task<> AskAge()
{
    if (const auto birth = co_await PurchaseAgeInputPopup::ShowPurchaseAgeInputPopup(1990, 4))
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(fmt::format("born {}-{}", birth->year, birth->month));
}

// Adds nothing of its own on creation, so whatever appears when it is created comes from the base
// class and the fields set on it.
class BarePage : public BaseLayoutSceneController
{
    Task<> OnCreate() override { return {}; }
};

/// As if the page on screen had these tips and were opened now.
void VisitWithTips(Player&, const Step& step)
{
    // The bare page becomes a child of the node of the page on screen and runs on that page's
    // scheduler. The manager is not told of it, so the page on screen stays the current one.
    auto& shown = *YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentController();
    auto& page = Node::Create("BarePage", shown.GetNode()).Add<BarePage>();
    page.tipsCategoryId = static_cast<int>(step.Number(0));
    // Both fields have to be set before Create, which starts the opening of the page.
    page._isTipsShowFirstTime = true;
    page.Create(shown.GetScheduler()).Forget();
}

/// As if an answer had brought these fields.
void Notices(Player&, const Step& step)
{
    AnswerChanges answer;
    // ReadJson answers with the text of its fault, and an empty text means that the fields were
    // read. A bad step therefore stops here, before any notice goes out.
    if (const std::string fault = ReadJson(step.Word(0), answer); !fault.empty())
        throw std::runtime_error(fault);
    // Both notices are called whatever fields the JSON brought, converted rewards first and
    // achieved challenges second.
    answer.NotifyRewardConverted();
    answer.NotifyAchievedChallenge();
}

// Turns packed text into the models that the popups take. Entries are parted by "|" and the
// numbers within one by "-", so "4-1011-3|7-7001-1" gives two models in that order.
std::vector<RewardModel> Rewards(std::string_view text)
{
    std::vector<RewardModel> rewards;
    for (const auto& reward : DataConvertUtil::RewardList(text).rewardList)
        rewards.push_back(reward.ToRewardModel());
    return rewards;
}

/// As if the first icon of the page on screen stood for a pack.
Task<> HoldPack()
{
    // The page on screen needs at least one icon below its node, because the result of the search
    // is dereferenced at once.
    const Node& page = YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentController()->GetNode();
    auto& icon = *page.GetInChildren<IconUnitComponent>(false);
    // The pack's data has to be in the icon before the long tap, which would otherwise act on what
    // the icon showed until now.
    icon.SetPackageInfo("はじめてセット", "コインとインクの詰め合わせです。", "misc/textures/04_item/1001_png");
    // This is a plain function and not a coroutine: the icon is changed during the call itself,
    // and only the task of the long tap is handed on to the caller.
    return icon.OnLongTap();
}

/// Opens one with sample data.
void Sample(Player&, const Step& step)
{
    using Open = void (*)();
    // Built once, at the first sample step, and kept. The lambdas capture nothing, which lets them
    // convert to the plain function pointer Open. They start their tasks with Forget, so a sample
    // step does not wait for its popup to be open, and what follows in a journey has to wait for
    // it.
    static const std::map<std::string, Open> samples{
        {"word", [] { InfoTooltip::ShowDictionaryInfoTooltip("パッシブスキル").Forget(); }},
        {"pack", [] { HoldPack().Forget(); }},
        {"bar",
         []
         {
             PopBarTooltip::ShowBarTooltip(LayoutOf<IconUnitComponent>::At(LayoutComponentName::ICON_UNIT),
                                           Constants::RewardType::ITEM, 1011, 3)
                 .Forget();
         }},
        {"rewards",
         []
         {
             // Five entries with four different leading numbers, 1, 4, 2, 4 and 7, one of them
             // with the large last number 99999, so the list has to place mixed icons and a wide
             // count.
             RewardListPopup::ShowRewardListPopup(
                 {.rewards = Rewards("1-101001-300|4-1001-99999|2-10131-1|4-1011-3|7-7001-1"),
                  .caution = "持ちきれない分はプレゼントに届きます。"})
                 .Forget();
         }},
        {"voices",
         [] { RewardVoiceListPopup::ShowVoiceRewardListPopup({.rewards = Rewards("11-101001-1")}).Forget(); }},
        {"read-rewards",
         []
         {
             // The rewards are collected by static calls, and StoryReadReward then shows what has
             // been gathered, so it has to come last. An ordinary reward is added both before and
             // after the special one.
             StoryReadRewards::AddReadReward(Rewards("4-1011-1"));
             StoryReadRewards::AddReadSpReward(Rewards("4-1002-1"));
             StoryReadRewards::AddReadReward(Rewards("4-1001-5"));
             StoryReadRewards::StoryReadReward().Forget();
         }},
        {"item-gacha",
         [] { OpenPopup<ItemGachaResultPopup>({10011, true, Rewards("4-1011-3|7-7001-1|4-1001-500")}).Forget(); }},
        {"one-item-gacha", [] { OpenPopup<ItemGachaResultPopup>({10011, false, Rewards("4-1011-3")}).Forget(); }},
        {"gacha-tickets", [] { ShowGachaTickets().Forget(); }},
        {"confirmation", [] { OpenPopup<ConfirmationPopup>(std::string("続ける")).Forget(); }},
        {"made-icon",
         []
         {
             // Needs the popup of the sample "confirmation" on screen, since the place for the
             // icon is made below that popup's node. A journey therefore has to open that sample
             // first.
             Node& place = Node::Create("IconPlace", Tree::FindFirst<ConfirmationPopup>()->GetNode());
             // The place gets its size and position before the icon is created in it.
             place.SetSize({92, 92});
             place.SetY(100);
             IconUnitComponent::CreateIconUnit(&place, {Constants::RewardType::ITEM, 1011, 7}).Forget();
         }},
        {"too-few-items",
         [] { UseItemConfirmPopup::ShowUseItemConfirmPopup({"スキップチケットを使いますか？", 1002, 9999}).Forget(); }},
        {"lottery-member", [] { OpenPopup<CampaignLotyConfirmPopup>(103).Forget(); }},
        {"first-favourite", [] { OpenPopup<FavoriteMemberChangePopup>(102, true).Forget(); }},
        {"members",
         []
         {
             // Two members can be chosen from, but only one relation text is given. With
             // mustSelect and multiSelect both on, one choice is the least and several are
             // allowed, as the two messages tell the player.
             OpenPopup<MemberSelectPopup>({.targetMemberIds = {105, 102},
                                           .relationTxtList = {"友だち"},
                                           .mustSelectMessage = "ひとりは選んでください",
                                           .notice = "何人でも選べます",
                                           .selectToClose = false,
                                           .mustSelect = true,
                                           .multiSelect = true})
                 .Forget();
         }},
        {"member",
         []
         {
             OpenPopup<MemberSelectConfirmPopup>(
                 {.memberId = 101, .message = "この人を応援しますか？", .notice = "あとから変えることはできません。"})
                 .Forget();
         }},
        {"chapters", [] { OpenPopup<QuestChapterReleasePopup>(0, 3).Forget(); }},
        {"reward-max", [] { OpenPopup<RewardMaxPopup>().Forget(); }},
        {"costume", [] { OpenPopup<CostumeUnlockConditionPopup>(101, 1).Forget(); }},
        {"unlock", [] { ShowUnlockConditionsPopup(901).Forget(); }},
        {"agreement",
         []
         {
             // The middle line is an image, named by its path between two [:img] marks, so the
             // popup has to lay out text, picture and text in turn.
             ScrollTextPopup::ShowScrollTextPopup(
                 "参加の前に", "第1条\n[:img]textures/100_page/challenge/challenge_img_00.png[:img]\n第2条", true)
                 .Forget();
         }},
        {"user-name-confirm", [] { OpenPopup(UserProfileConfirmPopup::USER_NAME, std::string("はなこ")).Forget(); }},
        {"introduction-confirm",
         [] { OpenPopup(UserProfileConfirmPopup::INTRODUCTION, std::string("こんばんは")).Forget(); }},
        {"age", [] { AskAge().Forget(); }},
        {"faq", [] { WebViewPopup::ShowFaq().Forget(); }},
        {"web", [] { WebViewPopup::ShowWebViewPopup("https://example.com/a b?c=手").Forget(); }},
    };
    // Without this check the map's at would throw as well, but with a text that says nothing about
    // samples.
    if (!samples.contains(step.Word(0)))
        throw std::runtime_error("there is no such sample");
    samples.at(step.Word(0))();
}

// Nothing in these functions reads the array, and the anonymous namespace hides it from other
// files, so its verbs can become known only while the Verb objects are constructed. Each entry
// pairs the word that a journey writes with the function that gets the player and the step.
const Verb UNNAMED[]{{"tips", VisitWithTips}, {"notices", Notices}, {"sample", Sample}};

} // namespace
