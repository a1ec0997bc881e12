/*
 * Tests movies from the stored file up to the players on a page. The fixture joins a local server
 * with a page and offers good, packaged, empty, cut and foreign movies. Most tests load one of
 * them, step the engine by a fixed time and compare what the callbacks noted in a shared list.
 * Since the movie has twelve frames of half a second, each with its own grey, a single pixel tells
 * which frame is on view.
 */
#include "api/localsave/LocalSaveSetting.h"
#include "controls/movie/LightUiMovieComponent.h"
#include "controls/movie/MovieLoader.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponent.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Layout.h"
#include "engine/base/Worker.h"
#include "engine/view/movie/MovieFrames.h"
#include "engine/view/ui/Stage.h"
#include "tests/MasterTables.h"
#include "tests/engine/view/ui/Page.h"
#include "tests/support/GameServer.h"
#include "tests/support/SourcePath.h"
#include "ui/image/FullScreenImageViewController.h"
#include "ui/movie/SphereMovieUnit.h"
#include "ui/movie/UiMovieBufferUnit.h"

#include <fstream>

namespace
{

/// Six seconds of twelve frames, with a mask and a short sound. The left half goes from black to white in equal steps,
/// the right half is clear. The eleventh frame can be decoded by itself.
std::string Counting()
{
    return FileUtil::Read(SourcePath("tests/fuzz/corpus/movie/counting.mp4"));
}

int FrameOf(const std::uint8_t* pixel)
{
    // Twelve frames make eleven steps from 0 to 255. A green value of 162 gives 6.99 and so frame
    // 7, and rounding forgives an error of up to about 11 that compression may bring.
    return static_cast<int>(std::lround(pixel[1] * 11.0 / 255));
}

// The server is the first base, so it is there before the page and goes after it. The tables and
// reports are members and therefore already in place when the constructor's body publishes the
// movies.
struct Cinema : GameServer, Page
{
    Cinema()
    {
        AddMovie("raw/a", Counting());
        AddMovie("raw/b", Counting());
        AddMovie("raw/movie/card/photo_mp4", Counting());
        AddMovie("raw/packaged", Counting(), true);
        AddMovie("raw/empty", "");
        AddMovie("raw/cut", Counting().substr(0, Counting().size() / 2));
        AddMovie("raw/foreign", std::string(5000, 'x'));
        // Comes after the movies, since they need a new catalog before the device can find them.
        Publish();
        LocalSaveSetting::Forget();
    }

    Node& Make(const std::string& layout)
    {
        std::vector<std::string> problems;
        // The name "test" stands for the text that was handed in. Layouts it uses are read from
        // the project's assets.
        const auto read = [&](const std::string& path) -> std::optional<std::string>
        { return path == "test" ? layout : FileUtil::Read(SourcePath("assets/" + path + ".xml")); };
        return Layout("test", Layout::Flatten("test", read, problems)).Instantiate(root);
    }
    UiMovieComponent& MakePlayer()
    {
        return *Make(R"(<node anchor="fill"><Canvas/><use layout="ui/movie" anchor="center" size="640 320"/></node>)")
                    .GetInChildren<UiMovieComponent>();
    }

    bool Load(UiMovieComponent& movie, const std::string& name, bool loop = false, bool autoPlay = true)
    {
        movie.PrepareMovie(name, {.loop = loop, .autoPlay = autoPlay});
        movie.SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
        // The callbacks copy the name, because they may run long after this call has returned and
        // its argument is gone.
        return Finish(movie.LoadMovie([=, this] { told.push_back("end " + name); }, true,
                                      [=, this] { told.push_back("error " + name); }));
    }
    static void Wait(double seconds)
    {
        // Fifty steps make a second, so 3.7 seconds are 185 steps. Rounding keeps a product that
        // falls just short of a whole number from losing a step.
        for (long frames = std::lround(seconds * 50); frames > 0; --frames)
            Engine::Step(0.02f);
    }
    // Empties the list as well, so each check sees only what was told since the one before.
    std::string Told() { return fmt::format("{}", fmt::join(std::exchange(told, {}), ", ")); }

    MasterTables tables{{"/constant", "[]"},
                        {"/member", R"([{"id": 3, "movieOffsetY": 10}])"},
                        {"/light", R"([{"id": 1, "expression": "2_b", "image": "smile"}])"}};
    Reports reports;
    std::vector<std::string> told;
};

} // namespace

TEST_CASE("a file gives its frames in any order")
{
    MovieFile file(Counting(), MovieAlphaPacking::LEFT_RIGHT);
    // The order has a repeat, leaps forward and steps back. From 10 to 9 is the hard one: frame 10
    // can be decoded by itself, but 9 lies before it and needs earlier frames.
    for (const int frame : {0, 1, 1, 7, 11, 10, 9, 2, 11, 0})
    {
        const Picture picture = file.Read(frame);
        CHECK(FrameOf(picture.At(8, 16)) == frame);
        CHECK(picture.At(8, 16)[3] == 255);
        CHECK(picture.At(56, 16)[3] == 0);
    }
}

TEST_CASE("the window waits only for a first frame, and catches up with later ones")
{
    MovieFrames frames(std::make_shared<MovieFile>(Counting(), MovieAlphaPacking::NONE));
    frames.Show(3, false);
    CHECK(frames.Shown() == 3);
    FinishWorkers();
    frames.Show(4, false);
    CHECK(frames.Shown() == 4); // was decoded ahead
    // Frame 9 is not the next one, so it may take two rounds: one call asks for it, the workers
    // decode it, and a later call can show it.
    for (int i = 0; i < 2; ++i)
    {
        FinishWorkers();
        frames.Show(9, false);
    }
    CHECK(frames.Shown() == 9);
}

TEST_CASE_FIXTURE(Cinema, "a picture shows the frame of its moment, though none was drawn before it")
{
    const auto stage = Stage::Open({.offscreen = true, .background = {1, 0, 0, 1}});
    REQUIRE(stage);
    // The steps now move time without drawing, so a screenshot cannot profit from a frame that was
    // drawn earlier.
    Engine::draw = nullptr;
    UiMovieComponent& movie = MakePlayer();
    REQUIRE(Load(movie, "raw/a", true));
    const auto shown = [&] { return FrameOf((*stage)->Screenshot().At(400, 360)); };

    const long changes = Tree::Changes();
    // At half a second a frame, 3.7 seconds lie in frame 7, which lasts from 3.5 to 4. Three
    // seconds later the movie is at 6.7, which is 0.7 of the second round and thus frame 1.
    Wait(3.7);
    CHECK(Tree::Changes() == changes);
    CHECK(shown() == 7);
    CHECK((*stage)->Screenshot().At(900, 360)[0] == 255); // the ground shows through
    Wait(3);
    CHECK(shown() == 1);
    movie.Pause();
    // 5.2 seconds lie in frame 10. The wait after it shows that a paused movie stays there.
    movie.Seek(5.2);
    Wait(2);
    CHECK(shown() == 10);
    CHECK(Told() == "");
}

TEST_CASE_FIXTURE(Cinema, "a player tells of the first frame and the end, and only to who loaded last")
{
    UiMovieComponent& movie = MakePlayer();
    movie.Resume();
    CHECK(!movie.IsPlaying());
    REQUIRE(Load(movie, "raw/a"));
    // The closure is a temporary that ends with this statement, while the coroutine still waits
    // for the load. Taking itself by value puts a copy of the closure, with its captures, into the
    // coroutine's own frame.
    [&](this auto) -> Task<>
    {
        movie.PrepareMovie("raw/b");
        co_await movie.LoadMovie([&] { told.push_back("end b"); });
        CHECK(movie.GetDuration() == 6);
        movie.callBackFirstFrameReady = [&] { told.push_back("first"); };
    }()
                          .Forget();
    StepUntil([&] { return !told.empty(); });
    // Longer than the whole movie. Neither the end of raw/a, whose load was replaced, nor one of
    // raw/b, which was not told to play, may turn up.
    Wait(7);
    CHECK(Told() == "first");
    CHECK(movie.IsPaused());

    for (int i = 0; i < 2; ++i) // from the start again
    {
        movie.Play();
        // Just short of the six seconds, so the end must not have come yet. The second round
        // proves that Play starts over and that the callback still holds.
        Wait(5.9);
        CHECK(Told() == "");
        Wait(1);
        CHECK(Told() == "end b");
        CHECK(!movie.IsPlaying());
    }
}

TEST_CASE_FIXTURE(Cinema, "a slow load does not replace one that was asked for later")
{
    UiMovieComponent& movie = MakePlayer();
    // Holds raw/a back on the server. The packaged movie needs no request and so overtakes it,
    // though it was asked for second.
    Fail("raw/a", R"("stall":0.2)");
    movie.PrepareMovie("raw/a", {.loop = true, .autoPlay = true});
    const Task<bool> slow = movie.LoadMovie();
    CHECK(Load(movie, "raw/packaged"));
    CHECK(!Finish(slow));
    // Looping was wished for raw/a only, so the late load must not have brought its options along.
    CHECK(!movie.IsLooping());
}

TEST_CASE_FIXTURE(Cinema, "what is no movie is refused, and the player can go on")
{
    UiMovieComponent& movie = MakePlayer();
    for (const std::string name : {"raw/empty", "raw/cut", "raw/foreign"})
    {
        CHECK(!Load(movie, name));
        Wait(0.1);
        // One error and no end for each name, although autoplay was asked for.
        CHECK(Told() == "error " + name);
    }
    movie.PrepareMovie("raw/a", {.autoPlay = true});
    CHECK(!Finish(movie.LoadMovie({}, false))); // not in the cache
    CHECK(Load(movie, "raw/a"));
}

TEST_CASE_FIXTURE(Cinema, "a stored movie with a wrong hash is reported, and fetched anew unless it came with the app")
{
    UiMovieComponent& movie = MakePlayer();
    Finish(MovieUtil::DownloadMovie({"raw/a", "raw/packaged"}));
    CHECK(Requests("raw/packaged") == 0);
    const std::string packaged =
        ResourceManager::StreamingAssetPath() + "/" + CryptoUtil::AssetBundleNameToHash("raw/packaged");
    for (const auto& [name, path] : {std::pair{"raw/a", DevicePath("raw/a")}, {"raw/packaged", packaged}})
    {
        // A few bytes more are enough to change the hash, while the file stays where the loader
        // looks for it.
        std::ofstream(path, std::ios::app) << "more";
        CHECK(!Load(movie, name));
        REQUIRE(!reports.errors.empty());
        CHECK(reports.errors.back().contains(fmt::format("hash error. assetBundleName : {} path : {}", name, path)));
        CHECK(!MovieUtil::IsExistMovie("default", name));
    }
    // The file of the app package has to stay even when it is wrong. The downloaded one is fetched
    // again, which makes its second request.
    CHECK(std::filesystem::exists(packaged));
    CHECK(Load(movie, "raw/a"));
    CHECK(Requests("raw/a") == 2);
}

TEST_CASE_FIXTURE(Cinema, "every folder of the cache gets its file, and is emptied only when none is being made")
{
    // Three orders at the same time, two of them for the same folder, may cause only one download,
    // yet both folders must end up with the full movie.
    Finish(WhenAll(MovieUtil::DecodingMovie("one", "raw/a"), MovieUtil::DecodingMovie("one", "raw/a"),
                   MovieUtil::DecodingMovie("two", "raw/a")));
    CHECK(Requests("raw/a") == 1);
    for (const char* folder : {"one", "two"})
        CHECK(FileUtil::Read(MovieUtil::GetTargetMovieFile(folder, "raw/a")) == Counting());

    // Emptying has to wait for the file that is being made. Otherwise it would find nothing, and
    // the file would appear afterwards.
    Finish(WhenAll(MovieUtil::DecodingMovie("one", "raw/packaged"), MovieUtil::DeleteAllMovie("one")));
    CHECK(!MovieUtil::IsExistMovie("one", "raw/packaged"));
    CHECK(MovieUtil::IsExistMovie("two", "raw/a"));

    // The name comes from a layout, which may be a stranger's.
    Finish(MovieUtil::DeleteAllMovie("one/../two"));
    // As paths, both names lead out of the folder "one". The file in "two" shows that nothing was
    // deleted there.
    Finish(MovieUtil::DeleteAllMovie(".."));
    CHECK(MovieUtil::IsExistMovie("two", "raw/a"));
}

TEST_CASE_FIXTURE(Cinema, "the player of a page that is left does not take the next page's movie along")
{
    UiMovieComponent& leaving = MakePlayer();
    REQUIRE(Load(leaving, "raw/a"));
    UiMovieComponent& coming = MakePlayer();
    coming.PrepareMovie("raw/packaged", {.loop = true, .autoPlay = true});
    const Task<bool> load = coming.LoadMovie();
    // The old player goes while the new one is still loading. Its own file must vanish from the
    // folder, but the load under way has to finish and play.
    leaving.GetNode().DestroyNow();
    CHECK(Finish(load));
    Wait(0.1);
    CHECK(!MovieUtil::IsExistMovie("default", "raw/a"));
    CHECK(coming.IsPlaying());
}

TEST_CASE_FIXTURE(Cinema, "a member stands higher on a narrower screen, but not in a battle's cut-ins")
{
    // The table gives 10, which holds from 16:9 upwards. At 4:3 and narrower it is about 185. A
    // ratio of 1.6 lies two fifths of the way between them, so 10 + 0.4 * 175 gives about 80.
    const std::pair<Vec2, float> cases[] = {
        {{1280, 720}, 10}, {{1560, 720}, 10}, {{1280, 800}, 79.995f}, {{1024, 768}, 184.987f}, {{720, 1280}, 185}};
    for (const auto& [screen, offset] : cases)
    {
        Tree::SetScreenSize(screen);
        CHECK(MovieUtil::GetMemberMovieOffsetY(3) == doctest::Approx(offset).epsilon(1e-4));
    }

    Node& inBattle = Node::Create("Member", Tree::Root());
    inBattle.SetY(4);
    // The screen is still the narrow one of the last case, where a placed member would stand at
    // 185. Here only the table's 10 is added to the 4 it had.
    MovieUtil::RaiseMember(inBattle, 3);
    CHECK(inBattle.Position().y == 14);

    Node& root = Make(R"(<node anchor="fill"/>)");
    MovieUtil::PlaceMember(root, 3);
    // PlaceMember was called once, before these changes. The position has to follow the screen
    // with the next step.
    for (const auto& [screen, offset] : cases)
    {
        Tree::SetScreenSize(screen);
        Engine::Step(0.02f);
        CHECK(root.Position().y == doctest::Approx(offset).epsilon(1e-4));
    }
}

TEST_CASE_FIXTURE(Cinema, "the light player shows the table's picture and pretends to play")
{
    CHECK(LightUiMovieComponent::CheckLoadable("raw/movie/3/l/2_b_mp4"));
    // In turn: a path that is too short, an expression without a row in the table, a number with a
    // letter behind it, and a wrong beginning.
    for (const char* name : {"raw/movie/12", "raw/movie/3/l/other_mp4", "raw/movie/3x/l/2_b_mp4", "a/movie/3/l/2_b"})
        CHECK(!LightUiMovieComponent::CheckLoadable(name));

    const TemporaryFolder folder;
    Picture(12, 8).SavePng(folder.path + "/a.png");
    AssetBundleBuilder picture;
    picture.Add(AssetType::Sprite, {.name = "still"}, FileUtil::Read(folder.path + "/a.png"), ".png");
    for (const std::string name : {"smile", "1_a"})
        Add("misc/textures/103_story/member/3/" + name + "_png", picture);
    // The constructor has already published once, but the new pictures need a catalog that names
    // them.
    Publish();
    auto& light =
        *Make(R"(<node><use layout="ui/member_movie" duration="2.5"/></node>)").GetInChildren<LightUiMovieComponent>();
    // The first expression has a row that names its picture. The second has none and gets 1_a
    // instead.
    for (const auto& [expression, still] : {std::pair{"2_b", "smile"}, {"other", "1_a"}})
    {
        light.PrepareMovie(MovieUtil::MemberMovieName(3, expression), {.autoPlay = true});
        CHECK(Finish(light.LoadMovie([&] { told.push_back("end"); })));
        CHECK(Requests(fmt::format("misc/textures/103_story/member/3/{}_png", still)) == 1);
    }

    // The duration is 2.5 seconds. The second Play counts anew, so after 2 + 2.4 seconds it still
    // plays, and 0.2 more bring the one end.
    light.Play();
    Wait(2);
    light.Play();
    Wait(2.4);
    CHECK(light.IsPlaying());
    CHECK(Told() == "");
    Wait(0.2);
    CHECK(!light.IsPlaying());
    CHECK(Told() == "end");
}

TEST_CASE_FIXTURE(Cinema,
                  "two players follow each other without an empty frame, also after a load that came to nothing")
{
    Node& node = Make(R"(<node><UiMovieBufferUnit movie1="A" movie2="B"/>
                           <use layout="ui/movie" name="A"/><use layout="ui/movie" name="B"/></node>)");
    auto& unit = *node.Get<UiMovieBufferUnit>();
    // Of the two players, the one on view is known by its scale, as the waiting one is shrunk to
    // nothing.
    const auto seen = [&]() -> UiMovieComponent&
    { return *node.Find(node.Find("A")->Scale().x > 0 ? "A" : "B")->Get<UiMovieComponent>(); };
    unit.finishedPlaying = [&] { told.push_back("end"); };
    // Replaced at once by the next call, so its callback must stay silent.
    unit.PlayMovie("raw/b", false, {}, [&] { told.push_back("overtaken"); }).Forget();
    unit.PlayMovie("raw/a", true, "raw/b", [&] { told.push_back("first"); }).Forget();
    StepUntil([&] { return !told.empty(); });
    Wait(5.5);
    // The condition runs at every step, so the player on view is checked for an open movie all the
    // way through the change, until the looping one has taken over.
    StepUntil(
        [&]
        {
            REQUIRE(seen().GetMediaPlayer().IsOpen());
            return seen().IsLooping();
        });
    CHECK(Told() == "first, end");

    // Neither file can be played. The movie on view must go on as if nothing had been asked.
    for (const char* name : {"raw/cut", "raw/foreign"})
        Finish(unit.PlayMovie(name, false));
    CHECK(seen().IsPlaying());
}

TEST_CASE_FIXTURE(Cinema, "a movie from all around can be turned, and tells of its end once")
{
    Node& node = Make(R"(<node size="400 200"><MediaPlayer/>
                           <SphereMovieUnit mediaPlayer="." display="All" assetBundleName="raw/a"/>
                           <node name="All" anchor="center" size="1200 600"><MovieDisplay/></node></node>)");
    auto& unit = *node.Get<SphereMovieUnit>();
    unit.finishPlay = [&] { told.push_back("end"); };
    Finish(unit.Play());
    unit.SetRotate(0, 45, 0);
    unit.SetRotate(0, 45, 0);
    // Turning shifts the large display behind the smaller node: it moves sideways and keeps its
    // height.
    CHECK(node.Find("All")->Position() == Vec2{200, 0});
    // More than two lengths of the movie, enough for a second end to show up if there were one.
    Wait(13);
    CHECK(Told() == "end");
}

TEST_CASE("a picture is as high as a wide screen and as wide as a narrow one")
{
    // The scale is a side of the layout divided by that of the picture, not counted in screen
    // pixels: 720 / 100 for the wide screens, 1280 / 200 at 4:3 and 720 / 200 upright.
    const std::pair<Vec2, float> cases[] = {
        {{2340, 1080}, 7.2f}, {{1280, 720}, 7.2f}, {{1600, 1200}, 6.4f}, {{720, 1280}, 3.6f}};
    for (const auto& [screen, scale] : cases)
        CHECK(FullScreenImageViewController::ScaleFor({200, 100}, screen) == doctest::Approx(scale));
}

TEST_CASE_FIXTURE(Cinema, "a moving photo is found by its file's name")
{
    UiMovieComponent& movie = MakePlayer();
    // The short name has to lead to raw/movie/card/photo_mp4, which the fixture put on the server.
    CHECK(Finish(MovieLoader::LoadMotionPhotoMovie("photo", movie, true, true, MovieAlphaPacking::NONE, {})));
    CHECK((movie.IsPlaying() && movie.IsLooping()));
}
