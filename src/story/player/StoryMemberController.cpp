/*
 * Places the members of a row and plays their entrances, exits and gestures. StoryMemberController
 * loads the stills ahead, then for each row stops the old actions, hides the unused places and
 * fills the others one after another. StoryMemberMovie is one such place: LoadMember sets its
 * picture or movie, StartAction puts it in position and animates it, and SetZoom may follow. A
 * place keeps its last CharaSet, by which it knows a movie that it already has.
 */
#include "controls/movie/UiMovieComponent.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Cells.h"
#include "story/player/BaseStoryController.h"
#include "story/player/StoryAssetManager.h"
#include "story/script/StoryScript.h"

/// The place of one member: his picture or his movie, and how he comes and goes.
class StoryMemberMovie final : public Component
{
public:
    Ptr<CanvasGroup> _uiCanvasGroup;
    Ptr<Node> _figure; // picture and movie
    Ptr<Image> _memberImage;
    Ptr<UiMovieComponent> _actionMovie;
    float _jumpPosY = 30;
    float _duration = 0.3f;
    float _durationSlide = 1;
    FIELDS(Component, _uiCanvasGroup, _figure, _memberImage, _actionMovie, _jumpPosY, _duration, _durationSlide)

    /// The movie that he is shown in already plays on.
    Task<> LoadMember(CharaSet charaSet, Sprite still)
    {
        // The name is compared even if the place was hidden in between, so a movie coming back to
        // it resumes where it was paused. The new set is still stored, because its action may
        // differ.
        const bool isKept = charaSet.isMovie && charaSet.assetName == _charaSet.assetName;
        _charaSet = std::move(charaSet);
        if (isKept)
            co_return;
        if (_charaSet.isMovie && ResourceManager::IsAssetBundleExists(_charaSet.assetName))
        {
            _actionMovie->PrepareMovie(_charaSet.assetName, {.loop = true});
            _actionMovie->SetAlphaPacking(MovieAlphaPacking::LEFT_RIGHT);
            co_await _actionMovie->LoadMovie({}, true, {}, DestroyToken());
        }
        else
            _actionMovie->CloseMedia();
        _memberImage->SetSprite(std::move(still));
        // A new figure starts without the zoom of the one before it. A kept movie has returned
        // above, so its zoom stays until a row gives another.
        SetZoom(1);
    }

    // Position and alpha are set before Act, which takes the current position as the place of
    // rest. They also undo what the last action left behind: after FADE_OUT the alpha is 0, after
    // a slide out he stands off screen.
    void StartAction(Vec2 place)
    {
        Show(true);
        _originPosY = place.y;
        GetNode().SetPosition(place);
        _uiCanvasGroup->SetAlpha(1);
        _action = Act(_charaSet.action);
    }

    void StopAction() { _action.Kill(); }
    void Hide() { Show(false); }

    // A close-up sinks, so that his face stays in view.
    void SetZoom(float scale)
    {
        _figure->SetScale(scale);
        // At normal size the figure hangs _jumpPosY below its root. With 30, a jump lifts the root
        // by 30 and the figure just reaches 0 at the top. A scale of 1.5 puts it at -100 instead.
        _figure->SetY(scale <= 1 ? -_jumpPosY : -100);
    }

private:
    // Picture and movie share the place, so one is switched off when the other shows. A hidden
    // movie is paused but not closed, which lets LoadMember keep it.
    void Show(bool shows)
    {
        const bool plays = shows && _charaSet.isMovie;
        _memberImage->GetNode().SetActive(shows && !plays);
        _actionMovie->SetActiveDisplay(plays);
        if (plays)
            _actionMovie->Resume();
        else
            _actionMovie->Pause();
    }

    Tween Act(StoryAction action)
    {
        Node& root = GetNode();
        const Vec2 rest = root.Position();
        const Vec2 screen = root.Parent()->Size();
        // Both helpers set the starting state right away and not with the tween's first step, so
        // he is never seen at rest before he comes in.
        const auto fade = [&](float from, float to)
        {
            _uiCanvasGroup->SetAlpha(from);
            return Fade(*_uiCanvasGroup, to, _duration).SetEase(Ease::Linear);
        };
        // The far end lies a whole parent size from the middle: in a parent 1000 wide,
        // SLIDE_IN_LEFT starts at -1000 and ends at the place of rest, keeping y.
        const auto slide = [&](Vec2 from, Vec2 to, Ease ease)
        {
            root.SetPosition(from);
            return Tween::Position(root, to, _durationSlide).SetEase(ease);
        };

        switch (action)
        {
        case StoryAction::FADE_IN:
            return fade(0, 1);
        case StoryAction::FADE_OUT:
            return fade(1, 0);
        case StoryAction::SHAKE:
            return Tween::Punch(root, {10, 0}, _duration, 20, 1);
        case StoryAction::JUMP:
            // Goes by _originPosY and not by the present height, so he lands where the row has put
            // him.
            return Sequence()
                .Then(Tween::PositionY(root, _originPosY + _jumpPosY, _duration).SetEase(Ease::InSine))
                .Then(Tween::PositionY(root, _originPosY, _duration).SetEase(Ease::OutSine));
        case StoryAction::SLIDE_IN_BOTTOM:
            return slide({rest.x, -screen.y}, rest, Ease::OutQuad);
        case StoryAction::SLIDE_IN_LEFT:
            return slide({-screen.x, rest.y}, rest, Ease::OutQuad);
        case StoryAction::SLIDE_IN_RIGHT:
            return slide({screen.x, rest.y}, rest, Ease::OutQuad);
        case StoryAction::SLIDE_OUT_BOTTOM:
            return slide(rest, {rest.x, -screen.y}, Ease::InQuad);
        case StoryAction::SLIDE_OUT_LEFT:
            return slide(rest, {-screen.x, rest.y}, Ease::InQuad);
        case StoryAction::SLIDE_OUT_RIGHT:
            return slide(rest, {screen.x, rest.y}, Ease::InQuad);
        // Without an action he just stands in his place.
        default:
            return {};
        }
    }

    CharaSet _charaSet;
    float _originPosY = 0;
    Tween _action;
};
COMPONENT(StoryMemberMovie)

/// Shows exactly those whom a row names, side by side.
class StoryMemberController final : public BaseStoryController
{
public:
    std::vector<Ptr<StoryMemberMovie>> _playMembers;
    // Where they stand, from the middle, when they are one, two, three and four.
    std::vector<Vec2> _positionPattern1;
    std::vector<Vec2> _positionPattern2;
    std::vector<Vec2> _positionPattern3;
    std::vector<Vec2> _positionPattern4;
    FIELDS(BaseStoryController, _playMembers, _positionPattern1, _positionPattern2, _positionPattern3,
           _positionPattern4)

    void BuildFromCSVRow(const StoryData& row) override
    {
        // Movies are left out here; LoadMember loads them when their row comes.
        for (CharaSet& chara : StoryUtil::GetCharaSets(row))
            if (!chara.isMovie)
                _assetManager.AddNeedAsset(std::move(chara.assetName));
    }

    Task<> LoadResources() override { co_await _assetManager.LoadAsset(); }

    void ReadyStory() override
    {
        for (const auto& slot : _playMembers)
            slot->Hide();
    }

    Task<> PlayStory(const StoryData& row) override
    {
        const std::vector<CharaSet> seen = StoryUtil::GetCharaSets(row);
        const std::vector<std::string_view> zooms = Cells::Split(row.zoom, '|');
        const std::array patterns{&_positionPattern1, &_positionPattern2, &_positionPattern3, &_positionPattern4};
        // Runs through the places before the first await, so no old action and no member who has
        // left goes on while a movie loads.
        for (std::size_t k = 0; k < _playMembers.size(); ++k)
        {
            _playMembers[k]->StopAction();
            if (k >= seen.size())
                _playMembers[k]->Hide();
        }
        for (std::size_t k = 0; k < seen.size(); ++k)
        {
            const auto slot = _playMembers.at(k);
            // Loaded in turn, and each starts his action as soon as he is ready, so a slow movie
            // also delays those after him.
            co_await slot->LoadMember(seen[k], _assetManager.GetOrEmpty(seen[k].assetName));
            // The pattern follows the head count: with three members, the second takes entry 1 of
            // _positionPattern3. A row must name no more than four, and no more than there are
            // places; with none, the loop is not entered.
            slot->StartAction(patterns[seen.size() - 1]->at(k));
            // Has to follow LoadMember, which resets the zoom. With the single zoom "1.2" and two
            // members, the first gets 1.2 and the second keeps what he has; a cell that is no
            // number changes nothing either.
            if (const auto zoom = k < zooms.size() ? Cells::TryFloat(zooms[k]) : std::nullopt)
                slot->SetZoom(*zoom);
        }
    }

private:
    StoryAssetManager<Sprite> _assetManager;
};
COMPONENT(StoryMemberController)
