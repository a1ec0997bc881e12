// What pages get wrong, done on purpose: parts/mistakes.txt shows that a journey notices each, and says where.

#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/Label.h"
#include "masterdata/tables/Message.h"
#include "tests/journeys/run/Verb.h"

#include <fstream>

namespace
{

// The wait for a frame puts the throw outside the call, after Mistake has let go of the task. The
// reason is taken by value because the coroutine outlives the caller's string.
Task<> Fail(std::string reason)
{
    co_await NextFrame();
    throw std::runtime_error(reason);
}

void Show(const std::string& text)
{
    Node& node = Node::Create("Mistaken", *Canvas::InOrder().front());
    node.SetSize({200, 40});
    node.Add<Label>().SetText(text);
    Player::StepFor(1);
    node.DestroyNow();
}

void Mistake(Player& player, const Step& step)
{
    // Each word picks one kind of mistake; any other word puts the second one on the screen as a
    // label. The server's log is opened for appending, so its earlier lines stay.
    if (step.Says(0, "task"))
        Fail(step.Word(1)).Forget();
    else if (step.Says(0, "message"))
        MessageMasterAccessor::GetMessage(static_cast<int>(step.Number(1)));
    else if (step.Says(0, "server"))
        std::ofstream(player.GetSetting().folder + "/server/log.txt", std::ios::app)
            << "error: " << step.Word(1) << '\n';
    else
        Show(step.Word(1));
    // Gives the mistake time to come out, as the task throws a frame later.
    player.StepFor(0.1);
}

const Verb UNNAMED[]{{"mistake", Mistake}};

} // namespace
