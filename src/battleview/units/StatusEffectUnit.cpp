/*
 * Keeps a list of conditions, each with a count and an icon copied from the first slot, and lays
 * them out in pages as wide as the slot row. Adding, removing and both updates hold the semaphore
 * until they end, so their loads and motions never overlap. ClearConditions and Update do not take
 * it and can run while one of those is waiting, so what is read before a wait must not be relied
 * on after it.
 */
#include "battleview/units/StatusEffectUnit.h"

#include "controls/sprites/SpriteLoad.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Image.h"

COMPONENT(StatusEffectUnit)

namespace
{
Task<> PlayAddAnimation(Node& icon, CancelToken ct)
{
    icon.SetScale(0.f);
    return Tween::Scale(icon, 1, 0.2).SetEase(Ease::OutBack).Wait(std::move(ct), OnCancel::Stop);
}

Task<> PlayRemoveAnimation(Node& icon, CancelToken ct)
{
    return Tween::Scale(icon, 0, 0.2).Wait(std::move(ct), OnCancel::Stop);
}

Task<> PlayDecreaseAnimation(Node& icon, CancelToken ct)
{
    // Two loops there and back: the icon shrinks to half, then returns to the scale it had, so
    // nothing has to be reset.
    return Tween::Scale(icon, 0.5f, 0.1).SetLoops(2, Loop::BackAndForth).Wait(std::move(ct), OnCancel::Stop);
}
} // namespace

void StatusEffectUnit::Init()
{
    for (const auto& slot : _iconList)
        slot->GetNode().SetActive(false);
}

Task<> StatusEffectUnit::AddStatusEffects(StatusEffects effects, CancelToken ct)
{
    // The semaphore is taken for one effect at a time, not for the list, so another caller's
    // change can come between two effects.
    for (const auto& effect : effects)
        co_await AddStatusEffect(effect->condition, ct);
}

Task<> StatusEffectUnit::RemoveStatusEffects(StatusEffects effects, CancelToken ct)
{
    for (const auto& effect : effects)
        co_await RemoveStatusEffect(effect->condition, ct);
}

Task<> StatusEffectUnit::AddStatusEffect(StatusCondition condition, CancelToken ct)
{
    const auto turn = co_await _semaphore.Take();
    co_await AddStatusEffectNoLock(condition, ct);
    // Looked up only now, since the call above may have appended an entry and moved the others in
    // memory.
    const StatusIcon& icon = *GetStatusIcon(condition);
    // A new icon is hidden and may lie on another page, so its page has to be up before the motion
    // starts.
    ShowPageOf(icon);
    co_await PlayAddAnimation(icon.imageObject->GetNode(), ct);
}

Task<> StatusEffectUnit::AddStatusEffectNoLock(StatusCondition condition, CancelToken ct)
{
    if (StatusIcon* icon = GetStatusIcon(condition))
    {
        // A further status of the same condition needs no second icon and no load.
        icon->count++;
        co_return;
    }
    // The file is named by the number of the condition: value 7 gives ".../icon/7_png".
    const std::string path =
        fmt::format("misc/textures/100_page/quest_ingame/icon/{}_png", std::to_underlying(condition));
    // The entry is made once the sprite is there. During the load the caller's semaphore keeps a
    // second add of the same condition from passing the check above.
    CreateStatusIcon(condition, 1, co_await SpriteLoad::Get({.bundle = path, .ct = ct}));
}

Task<> StatusEffectUnit::RemoveStatusEffect(StatusCondition condition, CancelToken ct)
{
    const auto turn = co_await _semaphore.Take();
    StatusIcon* icon = GetStatusIcon(condition);
    if (!icon)
        co_return;
    ShowPageOf(*icon);
    // The node is held by itself because `icon` points into the vector, which ClearConditions may
    // empty during the motion.
    const Ptr<Node> node = &icon->imageObject->GetNode();
    // With a count of 3 the icon dips and stays with 2; with 1 it shrinks away and its entry goes.
    if (icon->count > 1)
    {
        icon->count--;
        co_return co_await PlayDecreaseAnimation(*node, ct);
    }
    co_await PlayRemoveAnimation(*node, ct);
    // Erased by condition, not through `icon`, which may no longer be valid here. If the row was
    // cleared, nothing matches.
    std::erase_if(_conditions, [&](const StatusIcon& one) { return one.condition == condition; });
    if (node) // the row may have been cleared meanwhile
        node->Destroy();
}

Task<> StatusEffectUnit::UpdateConditions(StatusEffects effects, CancelToken ct)
{
    const auto turn = co_await _semaphore.Take();
    std::map<StatusCondition, int> wanted, shown;
    for (const auto& effect : effects)
        wanted[effect->condition]++;
    for (const StatusIcon& icon : _conditions)
        shown[icon.condition] = icon.count;
    // Counts are compared, not order: A, B, A and A, A, B both give A 2 and B 1 and leave the row
    // alone.
    if (wanted == shown)
        co_return;

    ClearConditions();
    for (const auto& effect : effects)
        co_await AddStatusEffectNoLock(effect->condition, ct);
    UpdateView(0);
}

Task<> StatusEffectUnit::UpdateConditions(Ptr<StatusEffectUnit> source)
{
    const auto turn = co_await _semaphore.Take();
    ClearConditions();
    // Nothing is awaited from here on, so the copy is made in one go, with the sprites that the
    // source already has. The source must be another unit, as this one's list has just been
    // emptied.
    for (const StatusIcon& icon : source->_conditions)
        CreateStatusIcon(icon.condition, icon.count, icon.imageObject->GetSprite());
    UpdateView(0);
}

void StatusEffectUnit::ClearConditions()
{
    // The member is emptied before the nodes go, so the list never holds an icon that is already
    // destroyed.
    for (const StatusIcon& icon : std::exchange(_conditions, {}))
        icon.imageObject->GetNode().Destroy();
}

void StatusEffectUnit::CreateStatusIcon(StatusCondition condition, int count, Sprite sprite)
{
    Image& image = CopyOf(*_iconList.at(0));
    image.GetNode().SetActive(false);
    image.SetSprite(std::move(sprite));
    _conditions.push_back({condition, count, &image});
}

StatusEffectUnit::StatusIcon* StatusEffectUnit::GetStatusIcon(StatusCondition condition)
{
    const auto found = std::ranges::find(_conditions, condition, &StatusIcon::condition);
    return found == _conditions.end() ? nullptr : &*found;
}

void StatusEffectUnit::Update()
{
    _flipTimer += Clock::Delta(TimeKind::Real);
    if (_flipTimer < 1)
        return;
    _flipTimer = 0;
    // With 5 conditions and 3 slots the starts run 0, 3, then 6, which is past the end and becomes
    // 0 again.
    if (_startIndex >= _conditions.size()) // also when the icons of that page have gone
        _startIndex = 0;
    UpdateView(_startIndex);
    _startIndex += _iconList.size();
}

void StatusEffectUnit::ShowPageOf(const StatusIcon& icon)
{
    // `icon` must be an element of _conditions itself, not a copy, as its place comes from its
    // address. Place 4 with 3 slots gives 4 - 1 = 3, the start of the second page. _startIndex is
    // left alone, so the next turn in Update goes on from its own page.
    const auto order = static_cast<std::size_t>(&icon - _conditions.data());
    UpdateView(order - order % _iconList.size());
}

void StatusEffectUnit::UpdateView(std::size_t start)
{
    for (std::size_t order = 0; order < _conditions.size(); order++)
    {
        Node& icon = _conditions[order].imageObject->GetNode();
        // Checked before the slot is looked up, as `order - start` would wrap round for icons of
        // earlier pages.
        const bool isOnPage = order >= start && order < start + _iconList.size();
        if (isOnPage)
            icon.SetPosition(_iconList[order - start]->GetNode().Position());
        icon.SetActive(isOnPage);
    }
}
