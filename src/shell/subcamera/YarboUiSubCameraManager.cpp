/*
 * Instantiates layouts under the camera's node and keeps their targets in a list. Adding one
 * switches the camera on; closing the last one switches it off.
 */
#include "shell/subcamera/YarboUiSubCameraManager.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"

COMPONENT(SubCameraTarget)
COMPONENT(YarboUiSubCameraManager)

void SubCameraTarget::Close()
{
    YarboUiSubCameraManager::Instance()->Close(*this);
}

void YarboUiSubCameraManager::OnAwake()
{
    _subCamera->GetNode().SetActive(false);
    SetRenderTextureSize(static_cast<int>(_textureSize.x), static_cast<int>(_textureSize.y));
}

void YarboUiSubCameraManager::SetRenderTextureSize(int width, int height)
{
    _subCamera->SetPictureSize(width, height);
}

Task<Ptr<SubCameraTarget>> YarboUiSubCameraManager::ShowAny(std::string layoutPath)
{
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(layoutPath);
    Node& node = layout->Instantiate(_subCamera->GetNode());
    auto* target = node.Get<SubCameraTarget>();
    if (!target)
    {
        // Without a SubCameraTarget the layout could not enter the list, and neither Close nor
        // CloseAll would find it, so it is destroyed before the throw.
        node.Destroy();
        throw std::runtime_error(layoutPath + " is not made for the sub camera");
    }
    _targetList.push_back(target);
    _subCamera->GetNode().SetActive(true);
    co_return target;
}

void YarboUiSubCameraManager::Close(SubCameraTarget& target)
{
    // Nothing is erased for a target that was closed before, so a second Close does no harm.
    if (std::erase(_targetList, &target) == 0)
        return;
    target.GetNode().Destroy();
    _subCamera->GetNode().SetActive(!_targetList.empty());
}

void YarboUiSubCameraManager::CloseAll()
{
    // The list is emptied before the first node is destroyed, so the loop walks its own copy and a
    // Close during it finds nothing to erase.
    for (const Ptr<SubCameraTarget>& target : std::exchange(_targetList, {}))
        if (target)
            target->GetNode().Destroy();
    _subCamera->GetNode().SetActive(false);
}
