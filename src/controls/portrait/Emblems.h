#pragma once

#include "engine/base/Node.h"

class BaseAsyncImage;
class BaseButton;

/// The frame of one kind of emblem: the root of "misc/prefabs/emblem/unit/KIND_prefab".
class BaseEmblemUnit : public Component
{
public:
    BaseButton& EmblemImageButton() const { return *_emblemImageButton; }
    BaseButton& LockImageButton() const { return *_lockImageButton; }

    virtual Task<> Initialize(int emblemId, bool isLocked) = 0;

    FIELDS(Component, _emblemImageButton, _lockImageButton)

private:
    Ptr<BaseButton> _emblemImageButton;
    Ptr<BaseButton> _lockImageButton;
};

/// The kind "image": a picture, and a lock over it.
class EmblemUnitImage final : public BaseEmblemUnit
{
public:
    Task<> Initialize(int emblemId, bool isLocked) override;

    FIELDS(BaseEmblemUnit, _emblemImage, _lock)

private:
    Ptr<BaseAsyncImage> _emblemImage;
    Ptr<Node> _lock;
};

/// Shows an emblem in the frame of its kind. Each frame is loaded once.
class EmblemUnitLoader final : public Component
{
public:
    struct Data
    {
        int emblemId = 0;
        std::string type = "image";
        bool isLocked = false;
        std::function<void()> onClickEmblem = {};
        std::function<void()> onClickLock = {};
    };

    /// Fails, and shows nothing, for a kind without a frame.
    Task<> SetData(Data data);

private:
    Task<Ptr<BaseEmblemUnit>> GetEmblemUnit(std::string type);

    Ptr<BaseEmblemUnit> _unit;
    std::map<std::string, Ptr<BaseEmblemUnit>> _unitPool;
    Data _data;
};

/// The place of an emblem, which may stay empty. The template is ui/emblem.
class EmblemLoader final : public Component
{
public:
    /// Nothing shows for an id below 1.
    Task<> SetData(EmblemUnitLoader::Data data);

    FIELDS(Component, _emblemUnitLoader)

private:
    Ptr<EmblemUnitLoader> _emblemUnitLoader;
};
