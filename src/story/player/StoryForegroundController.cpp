/*
 * Flies a row's front picture through the middle of the screen and moves the story on from there.
 * The pictures are gathered row by row and loaded before the reading starts. PlayStory merely
 * starts the flight and returns, so the second half runs on while the next row is already playing.
 */
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Image.h"
#include "story/player/StoryAssetManager.h"
#include "story/player/StoryController.h"
#include "story/script/StoryScript.h"

/// A picture that flies across from the right. The story goes on when it is in the middle.
class StoryForegroundController final : public BaseStoryController
{
public:
    Ptr<Image> _image;
    FIELDS(BaseStoryController, _image)

    void BuildFromCSVRow(const StoryData& row) override
    {
        if (!row.frontImg.empty())
            _assetManager.AddNeedAsset(StoryUtil::GetFrontAssetPath(row.frontImg));
    }

    Task<> LoadResources() override { co_await _assetManager.LoadAsset(); }

    Task<> PlayStory(const StoryData& row) override
    {
        if (row.frontImg.empty())
            return {};
        // With a width of 1000 the picture goes from 2000 to 0 and on to -2000. The row's own x is
        // not used, just its y.
        const float imagePosX = 2 * GetNode().Width();
        Node& picture = _image->GetNode();
        _image->SetSprite(_assetManager.GetOrEmpty(StoryUtil::GetFrontAssetPath(row.frontImg)));
        _image->SetNativeSize();
        picture.SetPosition({imagePosX, StoryUtil::GetImgPosition(row.frontImgXy).y});

        // An earlier picture may still be on its way out on the same node, and two flights would
        // pull it to different places.
        _pass.Kill();
        _pass = Sequence()
                    .Then(Tween::PositionX(picture, 0, 0.8).SetEase(Ease::InOutCubic))
                    .Call([this, &row] { Arrive(row); })
                    .Pause(0.2)
                    .Then(Tween::PositionX(picture, -imagePosX, 0.8).SetEase(Ease::InOutCubic))
                    .SetOwner(*this);
        return {};
    }

private:
    // Called 0.8 seconds into the flight. A row with answers waits for the pick instead; if the
    // reader has tapped on before, the row is no longer current and the request is ignored.
    void Arrive(const StoryData& row)
    {
        if (row.choice.empty())
            _controller->NextMessage(&row);
    }

    StoryAssetManager<Sprite> _assetManager;
    Tween _pass;
};
COMPONENT(StoryForegroundController)
