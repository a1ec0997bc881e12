// The result page: without a battle before it, watched and skipped, and those of its views that no page opens yet.

#include "api/endpoints/BattleRequests.h"
#include "api/userdata/UserSupporter.h"
#include "controls/gauge/CommonGauge.h"
#include "core/corelib/FileUtil.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/popup/InGameResultStoryPopup.h"
#include "result/view/InGameResultBasicEffectView.h"
#include "result/view/UserLevelUpPerformanceViewController.h"
#include "shell/page/OpenPage.h"
#include "tests/journeys/run/Verb.h"

#include <fstream>

namespace
{

// Reaches the result page with no battle played: it posts the start and then the end to the
// server, and opens the page with the answer to the end. The order matters, since the end reports
// on the battle that the start began.
Task<> Settle(int battleId, int deckNo, bool isClear)
{
    BattleMaterialStartPost start{.battleId = battleId, .deckNo = deckNo};
    // Only a deck with a stored supporter sends the ids of the lent user and card. For other decks
    // these two fields keep their defaults.
    if (const auto lent = Store<UserSupporter>().GetByDeckNo(deckNo))
    {
        start.supportUserId = lent->support_user.userId;
        start.supportCardId = lent->support_user_card.cardId;
    }
    // A refused start ends the task quietly, without an exception. The journey notices it only
    // because no result page appears.
    if (!(co_await BattleMaterialStartRequest().Post(start)).ok)
        co_return;
    // One turn and four survivors are reported for a won and for a lost battle alike. Only
    // isBattleClear tells the two apart.
    const auto end = co_await BattleMaterialEndRequest().Post(
        {.battleId = battleId, .isBattleClear = isClear, .turn = 1, .survivedNumber = 4});
    // The page lives on after this coroutine has ended, so the answer is copied into an object
    // that the page's context shares.
    OpenPage(InGameResultSceneContext{.stageType = BattleStageType::Material,
                                      .battleId = battleId,
                                      .deckNo = deckNo,
                                      .isClear = isClear,
                                      .responseMaterial = std::make_shared<BattleMaterialEndResponse>(end.body)},
             {.recordHistory = false});
}

/// Its texts, marks and gauges.
std::string DescribeSheet(const Node& node)
{
    // An unseen node gives nothing for itself or for what lies below it. A seen one leaves its
    // name even without text: a node Row with the text "x3" and a child Bar whose gauge stands at
    // 0.5 becomes "Row(x3Bar(0.500))".
    if (!Screen::IsSeen(node))
        return {};
    std::string text = Screen::TextOf(node);
    // Three decimals are kept, so smaller differences between two gauges do not make the
    // descriptions differ.
    if (const auto* gauge = node.Get<CommonGauge>())
        text += fmt::format("{:.3f}", gauge->GetValue());
    for (const Node* child : node.Children())
        if (child->IsActive())
            text += DescribeSheet(*child);
    return fmt::format("{}({})", node.name, text);
}

/// Up to its last button. Gives what the sheet of rewards shows then.
std::string GoThrough(Player& player, bool skips)
{
    int skipped = 0;
    // Goes round until the last button can be found. Each round advances by at least one frame,
    // and after 1000 rounds the loop gives up, so a result that hangs fails the step and does not
    // block it.
    for (int round = 0; !Screen::Find({"次へ", true, true}); round++)
    {
        if (round == 1000)
            throw std::runtime_error("the result does not come to its end");
        // When watching, the button stays empty on purpose, and the branch below taps a fixed spot
        // only while no Skip is on screen. A performance that could be skipped thus plays to its
        // end.
        if (const auto button = skips ? Screen::Reach({"Skip"}) : std::nullopt)
        {
            player.Tap(*button);
            Player::StepFor(0.2);
            player.Tap(*button); // a double tap skips, and does not leave the result as well
            skipped++;
        }
        else if (!Screen::Find({"Skip"}))
            player.Do("tap @640,60");
        Player::StepFor(Player::frame);
    }
    // With fewer than two skips the run would be nearly the same as a watched one, and the
    // comparison of the sheets would prove little.
    if (skips && skipped < 2)
        throw std::runtime_error("there was too little to skip");
    // One more second lets the sheet come to rest before its texts and gauges are read.
    Player::StepFor(1);
    return DescribeSheet(player.WaitFor({"RewardContent"}));
}

// "watched" has to run before "skipped", which compares its own sheet with the one noted in the
// file. A word that is none of the named ones settles a battle: "won 12 1" wins battle 12 with
// deck 1, and any other word in place of "won" loses it.
void Result(Player& player, const Step& step)
{
    const std::string notes = player.GetSetting().folder + "/watched.txt"; // to outlast a new start
    // The stream is a temporary, so the file is written out and closed when this statement ends,
    // and a later step can read it whole.
    if (step.Says(0, "watched"))
        std::ofstream(notes) << GoThrough(player, false);
    else if (step.Says(0, "skipped"))
    {
        const std::string watched = FileUtil::Read(notes);
        if (const std::string skipped = GoThrough(player, true); skipped != watched)
            throw std::runtime_error(fmt::format("skipped, it shows\n{}\nbut watched\n{}", skipped, watched));
    }
    else if (step.Says(0, "level-up"))
        UserLevelUpPerformanceViewController::ShowUserLevelUpPerformance({29, 30, 30, 45, 2, 5}).Forget();
    else if (step.Says(0, "effect"))
        OpenView(LayoutOf<InGameResultBasicEffectView>::At(
                     "misc/prefabs/page/ingame_result/view/smr/smrgetraredropview_prefab"))
            .Forget();
    else if (step.Says(0, "story"))
        OpenPopup<InGameResultStoryPopup>(
            Ptr<InGameResultLayoutSceneController>(Tree::FindFirst<InGameResultLayoutSceneController>()), step.Word(1),
            step.Word(2))
            .Forget();
    else
        Settle(static_cast<int>(step.Number(1)), static_cast<int>(step.Number(2)), step.Says(0, "won")).Forget();
}

const Verb UNNAMED[]{{"result", Result}};

} // namespace
