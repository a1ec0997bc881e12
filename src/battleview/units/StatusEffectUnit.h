#pragma once

#include "battle/skills/SkillResult.h"
#include "battle/units/StatusEffectBase.h"
#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{
class Image;
}

/// A row of status icons, one for each condition. More than it has slots for take turns, a page each second.
/// Its changes wait for each other.
class StatusEffectUnit final : public Component
{
public:
    struct StatusIcon
    {
        StatusCondition condition;
        int count; // of the statuses that have it
        Ptr<Image> imageObject;
    };

    void Init();
    /// In the order in which they came.
    const std::vector<StatusIcon>& conditions() const { return _conditions; }

    /// One after the other, each with its motion.
    Task<> AddStatusEffects(StatusEffects effects, CancelToken ct = {});
    Task<> RemoveStatusEffects(StatusEffects effects, CancelToken ct = {});
    /// Nothing happens when the icons are those of the list already.
    Task<> UpdateConditions(StatusEffects effects, CancelToken ct = {});
    Task<> UpdateConditions(Ptr<StatusEffectUnit> source);
    void ClearConditions();

    FIELDS(Component, _iconList)

private:
    void Update() override;

    Task<> AddStatusEffect(StatusCondition condition, CancelToken ct);
    Task<> RemoveStatusEffect(StatusCondition condition, CancelToken ct);
    Task<> AddStatusEffectNoLock(StatusCondition condition, CancelToken ct);
    void CreateStatusIcon(StatusCondition condition, int count, Sprite sprite);
    /// Null when there is none; it holds until the next wait.
    StatusIcon* GetStatusIcon(StatusCondition condition);
    void ShowPageOf(const StatusIcon& icon);
    void UpdateView(std::size_t start);

    std::vector<Ptr<Image>> _iconList; // the slots: hidden, and the first is the model of all icons
    Semaphore _semaphore;
    std::vector<StatusIcon> _conditions;
    float _flipTimer = 0;
    std::size_t _startIndex = 0; // of the next page
};
