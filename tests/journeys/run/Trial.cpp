/*
 * Plays a journey sitting by sitting and notes what its requests lead to, either undisturbed or
 * with one request failing once. For each sitting a Run takes the place of HttpManager's transport
 * and looks at the screen after frames and before touches. Undisturbed, it learns which requests
 * come, which change the player's goods and which screens are their results. Disturbed, it makes
 * the target fail, taps Retry where the game offers it, and compares with the usual course. The
 * Course goes from one sitting to the next through a notes file.
 */
#include "Trial.h"

#include "Curiosity.h"
#include "Notes.h"
#include "Watch.h"
#include "api/client/HttpManager.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/Apierror.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/BasePopup.h"
#include "shell/view/BaseLayoutViewController.h"

#include <fnmatch.h>
#include <iostream>

namespace
{

// The backslash keeps the two question marks and the slash from being read as a trigraph; the
// pattern itself has two plain question marks there, for two characters.
constexpr const char* anyBundle = "resource/*/Android/?\?/*";

// Without flags a star also runs across slashes, so one star can stand for several folders.
bool Fits(const std::string& pattern, const std::string& path)
{
    return fnmatch(pattern.c_str(), path.c_str(), 0) == 0;
}

bool IsApi(const std::string& path)
{
    return path.starts_with("api/");
}

/// The pages, views and popups that are seen. Those that say anything at all are told apart by their words, and lists
/// of rewards by their titles: a login bonus is not the reward of the story before it.
std::set<std::string> Screens()
{
    std::set<std::string> screens;
    Screen::Each(
        [&](Node& node)
        {
            const Component* screen = node.Get<BasePopup>();
            screen = screen ? screen : node.Get<BaseLayoutViewController>();
            screen = screen ? screen : node.Get<BaseLayoutSceneController>();
            if (!screen || !Screen::IsSeen(node))
                return;
            std::string name = ComponentClass::Of(*screen).name;
            if (name.contains("Message"))
                for (const Node* label : Screen::FindAll({.isText = true}))
                    if (label->GetInParents<BasePopup>() == screen)
                        name += " \"" + Screen::TextOf(*label) + "\"";
            if (const auto* popup = node.Get<BasePopup>(); popup && name.contains("Reward"))
                name += " \"" + popup->_titleName + "\"";
            screens.insert(name);
        });
    return screens;
}

/// On my page or the title, with nothing over it.
bool IsAtHome()
{
    using namespace YarboLayoutPathConfig::LayoutSceneName;
    const std::string page = YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentSceneName();
    // The one screen is the page itself. A page on which nothing answers to a finger yet does not
    // count as reached.
    return (page == MYPAGE || page == TOP) && Screens().size() == 1 && !Screen::Find({"ConnectionErrorPopup"}) &&
           !Screen::Controls().empty();
}

/// By the back key where it helps, and else by whatever can be tapped.
void GoHome(Player& player)
{
    constexpr int tries = 300;
    // A fixed seed, so that the same screens lead to the same choices in each run.
    RandomGenerator chance(1);
    Curiosity curiosity;
    bool hasSaidYes = false;
    for (int i = 0; i < tries; ++i)
    {
        player.StepFor(1);
        if (IsAtHome())
            return;
        // Who has said yes also confirms it, or a way out behind two questions would hardly ever be found.
        const auto isYes = [](const auto& control) { return control.first->name == "PositiveButton"; };
        const auto controls = Screen::Controls();
        const auto yes = std::ranges::find_if(controls, isYes);
        // The exchange forgets the yes at once, so it leads to one confirmation and not to a chain
        // of them.
        if (std::exchange(hasSaidYes, false) && yes != controls.end())
            player.Tap(yes->second);
        else if (controls.empty() || chance.Int(0, 3) == 0)
            player.Back();
        else
        {
            const auto& chosen = curiosity.Choose(controls, chance);
            hasSaidYes = isYes(chosen);
            player.Tap(chosen.second);
        }
    }
    player.GetWatch().Note("neither my page nor the title can be reached any more");
}

/// Whatever follows a payment is its result; of other requests, what calls itself one and asks nothing.
bool IsResult(const std::string& screen, bool wasPaid)
{
    if (screen.contains("Error") || screen.starts_with("MypageLayout") || screen.starts_with("TopPage"))
        return false;
    const auto says = [&](const char* word) { return screen.contains(word); };
    // The Japanese words end a question. Screens names a message with its text, so one that asks
    // for consent is told apart here from one that reports.
    return wasPaid ||
           (!says("ますか？") && std::ranges::any_of(std::array{"Message", "Result", "Reward", "Complete"}, says));
}

} // namespace

// The sitting is that of the first call for a path; later calls leave it as it is. The reference
// holds only until another path is added, since the vector may then move.
Course::Request& Course::Of(const std::string& path, int sitting)
{
    if (const auto known = std::ranges::find(requests, path, &Request::path); known != requests.end())
        return *known;
    Request& request = requests.emplace_back();
    request.path = path;
    request.sitting = sitting;
    return request;
}

/// One sitting, in the game's process. It stands between the game and its server.
class Trial::Run
{
public:
    Run(Player& player, Course& course, int sitting, const Course::Request* target, const Fault* fault)
        : _player(player), _server(player.Server()), _course(course), _sitting(sitting), _target(target), _fault(fault),
          _send(HttpManager::transport), _touches(Touch::onPress.Subscribe([this](Vec2) { Touched(); }))
    {
        HttpManager::transport = [this](HttpRequest request, CancelToken token)
        { return Send(std::move(request), std::move(token)); };
        player.afterFrame = [this] { AfterFrame(); };
    }

    // The transport holds a pointer to this Run, so the former one has to be back before the Run
    // is gone. Cancelling makes answers that come later go uncounted.
    ~Run()
    {
        _alive.Cancel();
        HttpManager::transport = _send;
        _player.afterFrame = nullptr;
    }

    void Play(const std::vector<Step>& steps, bool isLast)
    {
        try
        {
            ArmFile();
            for (const Step& step : steps)
                PlayStep(step);
            _player.StepFor(_fault ? 2 : 0); // the last request may be the one
        }
        catch (const std::exception&)
        {
            // A failing step is forgiven only when the fault has struck and the game may give up
            // there. Any other failure is the journey's own and goes on to the caller.
            if (!_fault || !HasStruck() || !MayStop())
                throw;
            _course.hasStopped = true;
            _player.Do("disk free"); // the steps that would have done so are not played
        }
        if (_fault && HasStruck())
            EndFault();
        // Files are noted here from the server's list. All bundles share one pattern as their
        // path, so the sweep tries them once and not one by one.
        for (const std::string& path : Requests())
            _course.Of(Fits(anyBundle, path) ? anyBundle : path, _sitting);
        // Frames add up over the sittings, while the holdings of the last one replace those
        // before.
        _course.frames += Clock::Frame();
        _course.holdings = Holdings();
        // A journey that stopped early goes home at once, as no sitting follows it. One that went
        // on does so only in its last sitting, so the later steps find the game where they expect
        // it.
        if (_course.hasStopped || (isLast && _fault && HasStruck() && MayStop()))
        {
            _player.GetWatch().At("on the way home after the fault");
            _server.Post("clear");
            _alive.Cancel();
            GoHome(_player);
        }
    }

private:
    /// An answer whose consequences are being watched, until the player does something.
    struct Answered
    {
        std::string path;
        bool wasPaid;
        std::set<std::string> before;
    };

    void PlayStep(Step step)
    {
        if (_fault && step.word == "count")
            return;
        if (_fault && step.word == "expect")
            step.things.push_back({"maybe"});
        _player.Play({step});
        // A file's fault is set again after this step, unless it has already struck.
        if (step.word == "server" && step.Says(0, "well"))
            ArmFile();
    }

    /// Without those of the way in, which has journeys of its own.
    std::vector<std::string> Requests() const
    {
        // Counts on the server's list only growing while the Run lives: the first _requestsBefore
        // entries are those from before it.
        std::vector<std::string> all = _server.Requests();
        all.erase(all.begin(), all.begin() + _requestsBefore);
        return all;
    }

    Control::Holdings Holdings() const
    {
        const std::string& id = LocalSavePlayerInfo::Instance().playerId;
        // Without a player there are no goods. Send takes empty holdings as unknown, so the first
        // goods of a new player are no payment.
        return id.empty() ? Control::Holdings() : _server.HoldingsOf(id);
    }

    // ---- The fault ----

    void Arm(std::string_view how) const
    {
        // Doubled braces stand for single ones: the path api/a and "result":200001 give
        // {"path":"api/a","result":200001}.
        _server.Post("fail", fmt::format(R"({{"path":{},{}}})", QuoteJson(_target->path), how));
    }

    /// Files are tried again unasked, so their fault lasts until the player is asked.
    void ArmFile()
    {
        // The null check has to come first, as _target is null without a fault. Only the sitting
        // that first asked for the file gets the fault.
        if (!_fault || IsApi(_target->path) || _sitting != _target->sitting || HasStruck())
            return;
        Arm(_fault->reachesServer ? R"("cut":10,"times":0)" : R"("refuse":true,"times":0)");
        _isFileArmed = true;
    }

    void EndFault()
    {
        _course.isOver = true;
        if (std::exchange(_isFileArmed, false))
            _server.Post("clear");
    }

    // For the API Send sets the flag; for files it is read from the server's list, where a pattern
    // may stand for many paths. Once set, it stays so for later sittings too. Must not be called
    // without a target.
    bool HasStruck()
    {
        if (!_course.hasStruck && !IsApi(_target->path) && _sitting == _target->sitting)
            _course.hasStruck =
                std::ranges::any_of(Requests(), [&](const auto& path) { return Fits(_target->path, path); });
        return _course.hasStruck;
    }

    /// After a refusal, and where the game has no retry. Of a background request the player is told nothing.
    bool MayStop() const
    {
        const std::string& path = _target->path;
        // After a retry the request can succeed, so the journey has to be played to its end.
        if (_course.hasRetried)
            return false;
        if (!IsApi(path))
            return path.ends_with(".hash") || path.starts_with("settings/") || path.starts_with("account/");
        // The player may also be stopped when no error has been shown, or when the table of API
        // errors has an entry for this path. The table is asked only once the master data is
        // ready.
        return _fault->result != 0 || !_wasTold ||
               (MasterDataCache::IsReady() && Master<ApierrorMasterAccessor>().FindByApiName(path));
    }

    Task<HttpResponse> Send(HttpRequest request, CancelToken token)
    {
        const std::string path = request.url.substr(HttpManager::GetBaseUrl().size() + 1);
        // The order matters: the exchange runs only for the target's path, so other requests do
        // not use up the fault. The flag was false only for the first such request, and a retry
        // goes through.
        const bool strikes = _fault && path == _target->path && !std::exchange(_course.hasStruck, true);
        // Goes to a port of this machine where no server is expected, so the game's server never
        // learns of the request.
        if (strikes && !_fault->reachesServer)
            request.url = "http://127.0.0.1:1/";
        else if (strikes && _fault->result != 0)
            Arm(fmt::format(R"("result":{},"message":"できませんでした")", _fault->result));
        const CancelToken alive = _alive.Token();
        // Has to be read before the request goes out; the comparison after the answer shows
        // whether it changed the player's goods.
        const Control::Holdings before = Holdings();
        HttpResponse response = co_await _send(std::move(request), std::move(token));
        // Here and not by the server: over a connection that was cut, a request may be sent again unasked.
        if (strikes && _fault->reachesServer && _fault->result == 0)
            response = {.isNetworkError = true, .errorText = "cut off"};
        if (alive.IsCancelled())
            co_return response;

        const bool wasPaid = !before.empty() && Holdings() != before;
        _course.Of(path, _sitting).payments += wasPaid;
        // With a fault only the struck request is watched. Without one, each path is watched once,
        // in the sitting that sent it first. Screens that are already there are kept, so that only
        // new ones count as consequences.
        if (_fault ? strikes : _course.Of(path, _sitting).sitting == _sitting && _seen.insert(path).second)
            _answered.push_back({path, wasPaid, Screens()});
        co_return response;
    }

    // ---- Its consequences ----

    void Touched()
    {
        // What has appeared up to now still belongs to the answers; what comes after the touch may
        // be the player's doing. So look first, then forget.
        WatchResults();
        _answered.clear();
    }

    void AfterFrame()
    {
        if (Touch::BackWentDown())
            Touched();
        // Looking through all nodes is costly, so only every tenth frame does it.
        if (Clock::Frame() % 10 != 0)
            return;
        WatchResults();
        if (!_fault || _course.isOver || !HasStruck())
            return;
        constexpr double longestUntilAsked = 10; // a later retry is for a fault of the journey's own
        // Keeps the first moment: struck at 12.0, a look at 12.5 leaves 12.0, and the fault ends
        // after 22.0.
        _struckAt = std::min(_struckAt, Clock::Now());
        if (Clock::Now() - _struckAt > longestUntilAsked)
            EndFault();
        else if (_fault->result == 0 && Touch::Count() == 0)
            Retry();
    }

    void WatchResults()
    {
        if (_answered.empty())
            return;
        for (const std::string& screen : Screens())
            for (Answered& answered : _answered)
            {
                // The insertion fails for screens seen before, so each screen counts once for an
                // answer.
                if (!answered.before.insert(screen).second)
                    continue;
                _wasTold |= screen.contains("Error");
                const bool isReport = answered.path.starts_with("api/log/"); // goes on beside all that is shown
                if (!_fault && !isReport && IsResult(screen, answered.wasPaid))
                    _course.Of(answered.path, _sitting).results.push_back(screen);
                else if (_fault && _fault->result != 0 && std::ranges::count(_target->results, screen) > 0)
                    _player.GetWatch().Note(screen + " is shown although the request was refused");
            }
    }

    void Retry()
    {
        // Read builds the relation, so this is a Retry inside that popup and no other button of
        // the name.
        const Screen::Thing retry = Step::Read("tap Retry in ConnectionErrorPopup").Thing(0);
        if (!Screen::Find(retry))
            return;
        _course.hasRetried = true;
        // Before any further frame, since AfterFrame would otherwise start a second retry from
        // within this one. It also lifts a file's fault, so that the tap can succeed.
        EndFault();
        _player.StepFor(0.5);
        _player.Tap(_player.WaitToReach(retry));
        _player.StepFor(0.25); // the request is sent when the popup has closed
    }

    Player& _player;
    Control& _server;
    // Members are set up in the order they are declared, so this has to stay below _server.
    std::ptrdiff_t _requestsBefore = std::ssize(_server.Requests());
    Course& _course;
    int _sitting;
    // Null exactly when _fault is.
    const Course::Request* _target;
    const Fault* _fault; // null for none
    HttpManager::Transport _send;
    Subscription _touches;
    CancelSource _alive; // while answers count
    double _struckAt = std::numeric_limits<double>::max();
    bool _isFileArmed = false;
    bool _wasTold = false;
    std::set<std::string> _seen;
    std::vector<Answered> _answered;
};

Trial::Trial(const std::string& script, const std::string& name, const Journey::Options& options)
    : _sittings(Sitting::Divide(ReadScript(script))), _journey(name, options)
{
}

// Each sitting starts from the course read back from the notes, not from what play changed in
// memory. A new field of Course therefore has to pass through the notes to reach the next sitting.
// A failed sitting gives no course at all.
std::optional<Course> Trial::Play(const Course::Request* request, const Fault* fault)
{
    const std::string notes = _journey.Folder() + "/course.json";
    Course course;
    for (int i = 0; i < std::ssize(_sittings) && !course.hasStopped; ++i)
    {
        const auto play = [&](Player& player)
        {
            // The Run ends with this statement, so the transport is restored before the notes are
            // written.
            Run(player, course, i, request, fault).Play(_sittings[i].steps, i + 1 == std::ssize(_sittings));
            WriteNotes(notes, course);
        };
        if (!_journey.Play(_sittings[i], play))
            return std::nullopt;
        course = ReadNotes<Course>(notes);
    }
    return course;
}

std::optional<Course> Trial::Undisturbed()
{
    std::optional<Course> course = Play(nullptr, nullptr);
    for (const Sitting& sitting : _sittings)
        for (const auto* steps : {&sitting.before, &sitting.steps})
            for (const Step& step : *steps)
                if (course && step.word == "server" && step.Says(0, "fails"))
                {
                    course->hasOwnFaults = true;
                    // After "server fails PATH" the paths that fit are left out, as their payments
                    // and results here are not the usual ones.
                    std::erase_if(course->requests,
                                  [&](const auto& request) { return Fits(step.Word(1), request.path); });
                }
    return course;
}

bool Trial::Disturbed(const Course& usual, const Course::Request& request, const Fault& fault)
{
    std::optional<Course> course = Play(&request, &fault);
    if (!course)
        return false;
    std::string findings;
    if (!course->hasStruck)
        findings += "the request did not come this time\n";
    // Fewer payments are no finding here, since the game may have stopped. The 0 matters only for
    // a path not yet known, which is then added without payments.
    if (const int payments = course->Of(request.path, 0).payments; payments > request.payments && fault.result == 0)
        findings += fmt::format("it changed the player's goods {} times instead of {}\n", payments, request.payments);
    if (course->hasRetried)
    {
        Control::Holdings expected = usual.holdings;
        // Goods that only this run has must show up too: with 5 gems usual and 5 gems and 1 ticket
        // here, ticket is expected as 0 and reported. Known numbers stay untouched.
        for (const auto& [goods, number] : course->holdings)
            expected.try_emplace(goods, 0);
        for (const auto& [goods, number] : expected)
            if (course->holdings[goods] != number)
                findings +=
                    fmt::format("the player has {} of {} instead of {}\n", course->holdings[goods], goods, number);
    }
    std::cerr << findings;
    return findings.empty();
}
