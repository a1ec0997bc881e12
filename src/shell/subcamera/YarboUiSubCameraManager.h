#pragma once

#include "core/corelib/SingletonComponent.h"
#include "engine/view/ui/PictureCanvas.h"

/// On the root of every layout that is shown through the sub camera.
class SubCameraTarget : public Component
{
public:
    void Close();
};

/// Draws layouts into a picture, which pages and views show as they like:
///
///     const auto clock = co_await YarboUiSubCameraManager::Instance()->Show<EventClock>(path);
///     _image->SetSprite(Sprite(YarboUiSubCameraManager::Instance()->Output()));
class YarboUiSubCameraManager : public SingletonComponent<YarboUiSubCameraManager>
{
public:
    Ptr<PictureCanvas> _subCamera;
    Vec2 _textureSize{1280, 720};
    FIELDS(Component, _subCamera, _textureSize)

    template<class Target = SubCameraTarget>
    Task<Ptr<Target>> Show(std::string layoutPath)
    {
        const Ptr<SubCameraTarget> target = co_await ShowAny(std::move(layoutPath));
        auto* wanted = dynamic_cast<Target*>(target.Get());
        if (!wanted)
            throw std::runtime_error("the sub camera shows another kind of layout");
        co_return wanted;
    }
    void Close(SubCameraTarget& target);
    void CloseAll();

    const TexturePtr& Output() const { return _subCamera->GetPicture(); }
    void SetRenderTextureSize(int width, int height);

protected:
    void OnAwake() override;

private:
    Task<Ptr<SubCameraTarget>> ShowAny(std::string layoutPath);

    std::vector<Ptr<SubCameraTarget>> _targetList; // while there are any, the camera works
};
