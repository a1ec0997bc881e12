/*
 * Puts an emblem into the frame of its kind. EmblemLoader hides the place or hands the data on;
 * EmblemUnitLoader takes the frame from its pool or loads it, and the frame fills in its own
 * picture and lock. Frames stay in the pool, hidden while another kind shows.
 */
#include "controls/portrait/Emblems.h"

#include "controls/button/BaseButton.h"
#include "controls/image/BaseAsyncImage.h"
#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"

COMPONENT(EmblemUnitImage)
COMPONENT(EmblemUnitLoader)
COMPONENT(EmblemLoader)

Task<> EmblemUnitImage::Initialize(int emblemId, bool isLocked)
{
    _emblemImage->Load(fmt::format("misc/textures/emblem/{}_png", emblemId)).Forget();
    _lock->SetActive(isLocked);
    co_return;
}

Task<> EmblemUnitLoader::SetData(Data data)
{
    if (_unit && data.type != _data.type)
        std::exchange(_unit, nullptr)->GetNode().SetActive(false);
    // Stored before the wait, so that a call that resumes later sees the newest data. If emblem 5
    // waits for its frame and 7 of the same kind comes, both calls fill in 7.
    _data = data;
    if (!_unit)
    {
        const Ptr<BaseEmblemUnit> unit = co_await GetEmblemUnit(data.type);
        if (data.type != _data.type)
            co_return; // a later one has the place
        _unit = unit;
        _unit->GetNode().SetActive(true);
    }
    co_await _unit->Initialize(_data.emblemId, _data.isLocked);
}

Task<Ptr<BaseEmblemUnit>> EmblemUnitLoader::GetEmblemUnit(std::string type)
{
    if (_unitPool[type])
        co_return _unitPool[type];
    const std::string path = fmt::format("misc/prefabs/emblem/unit/{}_prefab", type);
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(path, true, DestroyToken());
    // Another call may have made the frame during the wait; a second one would be superfluous.
    if (_unitPool[type])
        co_return _unitPool[type];

    Node& frame = layout->Instantiate(GetNode());
    frame.SetActive(false);
    BaseEmblemUnit* unit = frame.Get<BaseEmblemUnit>();
    if (!unit)
        throw std::runtime_error(path + " is no frame of an emblem");
    const auto pass = [this](BaseButton& button, std::function<void()> Data::* callback)
    {
        Keep(button.onClick.Subscribe(
            [this, callback]
            {
                // Read at the click, so one subscription serves later data too. The copy keeps the
                // function alive if it calls SetData.
                if (const auto call = _data.*callback)
                    call();
            }));
    };
    pass(unit->EmblemImageButton(), &Data::onClickEmblem);
    pass(unit->LockImageButton(), &Data::onClickLock);
    co_return _unitPool[type] = unit;
}

Task<> EmblemLoader::SetData(EmblemUnitLoader::Data data)
{
    _emblemUnitLoader->GetNode().SetActive(data.emblemId > 0);
    if (data.emblemId > 0)
        co_await _emblemUnitLoader->SetData(std::move(data));
}
