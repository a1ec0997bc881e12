/*
 * Picks and flies the routes along which something travels from one unit to another.
 * HomingView::Init has to finish first: it loads the flying object, notes its reach time and
 * narrows the prepared routes to those for this battle's number of enemies. After that a caller
 * looks up a route by the groups and attack orders of both units, bends its ends onto them and
 * hands it to HomingTo, which moves a fresh object along the spline.
 */
#include "battleview/effects/HomingView.h"

#include "battle/QuestInGameModelManager.h"
#include "battleview/BattleLayouts.h"
#include "battleview/units/QuestMemberBase.h"
#include "engine/base/BezierSpline.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"

namespace
{
// Gives null for an index outside the list, -1 included, so that the lookups need no range check
// of their own.
template<class T>
T* At(const std::vector<Ptr<T>>& list, int index)
{
    return index >= 0 && index < std::ssize(list) ? list[index].Get() : nullptr;
}

template<class T>
void Hide(const std::vector<Ptr<T>>& list)
{
    for (const Ptr<T>& one : list)
        one->GetNode().SetActive(false);
}
} // namespace

/// The routes from one place in the attack order.
class HomingData final : public Component
{
public:
    using Routes = std::vector<Ptr<HomingRoute>>; // by the attack order of the target

    /// Those for one number of enemies.
    struct RouteTable : Record
    {
        Routes routes;
        FIELDS(Record, routes)
    };

    Routes _routeListForMember;
    std::vector<RouteTable> _routeTableForEnemy;
    FIELDS(Component, _routeListForMember, _routeTableForEnemy)

    void Init(int ownerGroupId, int enemyCount)
    {
        const bool isCard = ownerGroupId == CardData::GROUP_ID;
        _routeListForEnemy.clear();
        if (isCard)
            Hide(_routeListForMember);
        for (const RouteTable& table : _routeTableForEnemy)
        {
            // The first table with as many routes as there are enemies wins: for two enemies, the
            // first that holds two routes. An enemy as owner keeps no table, so GetRoute finds him
            // nothing towards other enemies.
            if (isCard && _routeListForEnemy.empty() && std::ssize(table.routes) == enemyCount)
                _routeListForEnemy = table.routes;
            else
                Hide(table.routes);
        }
    }

    HomingRoute* GetRoute(int targetGroupId, int targetAttackOrder) const
    {
        return At(targetGroupId == EnemyData::GROUP_ID ? _routeListForEnemy : _routeListForMember, targetAttackOrder);
    }

private:
    Routes _routeListForEnemy;
};

/// What flies.
class HomingObject final : public Component
{
public:
    float _startWait = 0;
    float _duration = 0.5f;
    float _endWait = 0;
    FIELDS(Component, _startWait, _duration, _endWait)

    float reachTime() const { return _startWait + _duration; }
    HomingRoute::Timing timing() const { return {_startWait, _duration, _endWait}; }
};

COMPONENT(HomingRoute)
COMPONENT(HomingData)
COMPONENT(HomingObject)
COMPONENT(HomingView)

std::pair<int, int> HomingRoute::GetGroupFromAnchorType(AnchorType anchorType)
{
    // This relies on the cards being declared before the enemies. Enemy2 comes one after Enemy1
    // and so yields place 1 in the enemy group.
    const int index = std::to_underlying(anchorType);
    const int firstEnemy = std::to_underlying(AnchorType::Enemy1);
    return index < firstEnemy ? std::pair(CardData::GROUP_ID, index)
                              : std::pair(EnemyData::GROUP_ID, index - firstEnemy);
}

void HomingRoute::AdjustPosition(const Node& from, const Node& to)
{
    const BezierSpline& spline = *Get<BezierSpline>();
    // With fewer than two points there are no separate ends to move.
    if (spline.Count() < 2)
        return;
    spline.Point(0).SetWorldPosition(from.WorldPosition());
    spline.Point(spline.Count() - 1).SetWorldPosition(to.WorldPosition());
}

void HomingRoute::AdjustPosition(const IQuestInGameViewManager::Views& members,
                                 const IQuestInGameViewManager::Views& enemies)
{
    const auto nodeOf = [&](AnchorType anchor) -> Node&
    {
        const auto [groupId, index] = GetGroupFromAnchorType(anchor);
        return (groupId == CardData::GROUP_ID ? members : enemies).at(index)->homingTarget();
    };
    AdjustPosition(nodeOf(_startTarget), nodeOf(_endTarget));
}

Vec2 HomingRoute::GetPosition(float normalizedTime) const
{
    return Get<BezierSpline>()->GetPoint(normalizedTime);
}

std::optional<HomingRoute::Timing> HomingRoute::GetTiming(bool isHighSpeed) const
{
    // An empty result makes HomingTo fall back to the times of the flying object.
    if (!_overrideTime)
        return {};
    return isHighSpeed ? Timing{_highSpeedStartWait, _highSpeedDuration, _highSpeedEndWait}
                       : Timing{_normalStartWait, _normalDuration, _normalEndWait};
}

Task<> HomingView::Init(Ptr<IQuestInGameViewManager> screen, int enemyNum)
{
    _screen = std::move(screen);
    co_await NextFrame(DestroyToken());
    _layout = co_await ResourceManager::LoadAssetAsync<Layout>(BattleLayouts::homing, true, DestroyToken());
    // The times are fields of the instantiated object, so one is made just to read them and is
    // destroyed straight away.
    Node& sample = _layout->Instantiate(*_homingObjectRoot);
    _reachTime = sample.Get<HomingObject>()->reachTime();
    sample.DestroyNow();

    _routeDataEnemy.clear();
    int count = 0;
    // The count runs 1, 2, 3 along with the sets: for two enemies the second is kept and the
    // others are hidden. Any other number leaves _routeDataEnemy empty, and enemies then have no
    // routes as owners.
    for (const Slots* slots : {&_routeDataSingleEnemy, &_routeDataTwoEnemies, &_routeDataThreeEnemies})
    {
        if (++count == enemyNum)
            _routeDataEnemy = *slots;
        else
            Hide(*slots);
    }
    for (const auto& data : _routeDataCards)
        data->Init(CardData::GROUP_ID, enemyNum);
    for (const auto& data : _routeDataEnemy)
        data->Init(EnemyData::GROUP_ID, enemyNum);
}

HomingRoute* HomingView::GetHomingRoute(int ownerGroupId, int ownerAttackOrder, int targetGroupId,
                                        int targetAttackOrder) const
{
    const HomingData* data =
        At(ownerGroupId == CardData::GROUP_ID ? _routeDataCards : _routeDataEnemy, ownerAttackOrder);
    // Either lookup may find nothing; the caller then gets null and has to do without a flight.
    return data ? data->GetRoute(targetGroupId, targetAttackOrder) : nullptr;
}

Task<> HomingView::HomingTo(Ptr<HomingRoute> route, CancelToken ct)
{
    const Ptr<Node> flier = &_layout->Instantiate(*_homingObjectRoot);
    flier->SetWorldPosition(route->GetStartPosition());
    // The route's own times come before those of the object. They are fixed here for the whole
    // flight, even if the speed setting changes on the way.
    const HomingRoute::Timing timing =
        route->GetTiming(_screen->model().isHighSpeed()).value_or(flier->Get<HomingObject>()->timing());

    co_await Delay(timing.startWait, ct);
    co_await Tween::Value<float>(*flier, 0, 1, timing.duration,
                                 [=](float progress) { flier->SetWorldPosition(route->GetPosition(progress)); })
        .Wait(ct);
    co_await Delay(timing.endWait, ct);
    flier->Destroy();
}
