/*
 * Turns a ring of items seen from the side and lets it settle with one in front. The angle _degree
 * is the shared state: drags, glides and tweens change it, and SetView derives place, size and
 * drawing order from it. A drag runs through Rotate, then Swip, which glides and hands over to
 * AutoAdjustPosition; turns by whole items and settling both run through TurnTo and finish in End.
 * While _isAnimating is set, both Rotate methods return at once.
 */
#include "controls/list/RotationSlider.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"

#include <numbers>

COMPONENT(RotationSliderUnit)
COMPONENT(RotationSlider)

namespace
{

constexpr float StepSpeed = 240;   // degrees a second
constexpr float ReturnSpeed = 150; // against the way of the glide
constexpr float SettleTime = 0.2f;

float Radians(float degrees)
{
    return degrees * std::numbers::pi_v<float> / 180;
}

} // namespace

std::vector<Node*> RotationSlider::CreateListItem(int number, const Layout& itemTemplate)
{
    // The old tween goes first, as its callbacks work on the list that is emptied here. The
    // template must carry a RotationSliderUnit, since SetPosition uses each entry unchecked.
    _tween.Kill();
    _isAnimating = _isRotating = false;
    _selectedItemIndex = 0;
    _degree = 0;
    _list.clear();
    _itemListParent->DestroyChildren();
    std::vector<Node*> nodes;
    for (int i = 0; i < number; ++i)
    {
        nodes.push_back(&itemTemplate.Instantiate(*_itemListParent));
        _list.push_back(nodes.back()->Get<RotationSliderUnit>());
    }
    SetPosition();
    return nodes;
}

void RotationSlider::SetPosition()
{
    // Five items stand 72 degrees apart; the test keeps an empty ring from dividing by zero.
    _intervalDegree = _list.empty() ? 0 : 360 / static_cast<float>(_list.size());
    for (int i = 0; i < std::ssize(_list); ++i)
    {
        _list[i]->index = i;
        _list[i]->baseDegree = _intervalDegree * static_cast<float>(i);
    }
    SetView(_degree);
}

void RotationSlider::SetView(float degree)
{
    std::vector<Node*> nodes;
    for (const auto& unit : _list)
    {
        // A unit whose baseDegree equals the angle has cosine 1 and full scale; a quarter turn
        // away it stands at _radius with scale 0.75 if _backScale is 0.5.
        const float angle = Radians(degree - unit->baseDegree);
        Node& node = unit->GetNode();
        node.SetLocalPosition({_radius * std::sin(angle), 0});
        node.SetScale(std::lerp(_backScale, 1.0f, (1 + std::cos(angle)) / 2));
        nodes.push_back(&node);
    }
    // Smallest first, so that the largest is brought to the front last and covers the others.
    // Equal sizes keep their list order.
    std::ranges::stable_sort(nodes, {}, [](const Node* node) { return node->Scale().x; });
    for (Node* node : nodes)
        node->ToFront();
    for (const auto& unit : _list)
        unit->OnChangePosition(degree);
}

void RotationSlider::AddDegree(float addValue)
{
    _degree += addValue;
    DegreeCheck();
}

void RotationSlider::DegreeCheck()
{
    // Rounding down also folds negative angles: -30 becomes 330, and 725 becomes 5.
    _degree -= 360 * std::floor(_degree / 360);
}

void RotationSlider::Rotate(float rotateValue)
{
    if (_isAnimating)
        return;
    AddDegree(rotateValue);
    SetView(_degree);
    // OnRotationStart comes with the first step of a drag only; the flag falls when the ring has
    // settled.
    if (!std::exchange(_isRotating, true))
        Start();
}

void RotationSlider::Rotate(int rotateNum, Callback callback)
{
    if (_isAnimating || _list.empty())
        return;
    _isAnimating = true;
    Start();
    const int count = static_cast<int>(_list.size());
    // The second modulo mends negative remainders: from item 0 of 5, one step back gives -1, then
    // 4.
    _selectedItemIndex = ((_selectedItemIndex + rotateNum) % count + count) % count;
    const float way = _intervalDegree * static_cast<float>(rotateNum);
    TurnTo(_degree + way, std::abs(way) / StepSpeed).OnComplete([this, callback] { End(callback); });
}

void RotationSlider::Swip(float rotateValue, float initSpeed, Callback callback)
{
    _tween.Kill();
    AddDegree(rotateValue);
    SetView(_degree);
    _isAnimating = true;
    _currentSpeed = std::clamp(initSpeed, -_maxSpeed, _maxSpeed);
    // Without speed there is no glide, as copysign would make one of _minSpeed out of nothing.
    if (_currentSpeed == 0)
        return AutoAdjustPosition(std::move(callback));

    const auto glide = [this](float speed)
    {
        _currentSpeed = speed;
        AddDegree(speed);
        SetView(_degree);
    };
    // The tween runs over the speed, not the angle, and each update adds the current speed to the
    // ring. A start at 20 with _a at 20 lasts one second, a start at 5 half a second.
    _tween = Tween::Value<float>(*this, _currentSpeed, std::copysign(_minSpeed, _currentSpeed),
                                 std::sqrt(std::abs(_currentSpeed) / _a), glide)
                 .SetEase(Ease::OutQuad)
                 .SetTime(TimeKind::Real)
                 .OnComplete([this, callback] { AutoAdjustPosition(callback); });
}

void RotationSlider::AutoAdjustPosition(Callback callback)
{
    _isAnimating = true;
    // From -180 to 180; half a turn goes upwards.
    const auto wayTo = [this](const Ptr<RotationSliderUnit>& unit)
    {
        const float way = std::remainder(unit->baseDegree - _degree, 360.0f);
        return way == -180 ? 180 : way;
    };
    float way = 0;
    // At 350 degrees with four items, item 0 is 10 degrees ahead and item 3 is 80 behind, so item
    // 0 wins. An empty ring keeps way at 0 and still reaches the callback.
    const auto target = std::ranges::min_element(_list, {}, [&](const auto& unit) { return std::abs(wayTo(unit)); });
    if (target != _list.end())
    {
        _selectedItemIndex = (*target)->index;
        way = wayTo(*target);
    }
    // Turning back against the glide takes longer for a long way: 45 degrees need 0.3 seconds,
    // while 30 or fewer stay at SettleTime.
    const bool reverses = way >= 0 ? _currentSpeed < 0 : _currentSpeed > 0;
    TurnTo(_degree + way, reverses ? std::max(std::abs(way) / ReturnSpeed, SettleTime) : SettleTime)
        .SetEase(reverses ? Ease::InQuad : Ease::OutQuad)
        .OnComplete(
            [this, callback]
            {
                _isRotating = false;
                End(callback);
            });
}

void RotationSlider::Start()
{
    for (const auto& unit : _list)
        unit->OnRotationStart();
}

Tween& RotationSlider::TurnTo(float degree, double seconds)
{
    _tween.Kill();
    // The goal may lie beyond 360, so that the ring passes zero the short way; End folds the angle
    // afterwards.
    _tween = Tween::Value<float>(*this, _degree, degree, seconds, [this](float at) { SetView(_degree = at); });
    return _tween.SetTime(TimeKind::Real);
}

void RotationSlider::End(const Callback& callback)
{
    DegreeCheck();
    SetView(_degree);
    for (const auto& unit : _list)
        unit->OnRotationEnd(unit->index == _selectedItemIndex);
    // Cleared before the callback, which may thus start the next turn; a Rotate from within
    // OnRotationEnd is still ignored.
    _isAnimating = false;
    if (callback)
        callback();
}
