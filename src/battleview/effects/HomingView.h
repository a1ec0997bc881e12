#pragma once

#include "battleview/IQuestInGameViewManager.h"
#include "engine/base/Layout.h"

/// A curve from one unit's place to another's. Its node has the BezierSpline.
class HomingRoute final : public Component
{
public:
    MEMBER_ENUM(AnchorType, int, Card1, Card2, Card3, Card4, Card5, Enemy1, Enemy2, Enemy3)

    /// In seconds of game time.
    struct Timing
    {
        float startWait, duration, endWait;
    };

    /// The group's id, and the place in that group.
    static std::pair<int, int> GetGroupFromAnchorType(AnchorType anchorType);

    /// Bends its ends onto two nodes, or onto the units that its anchors name.
    void AdjustPosition(const Node& from, const Node& to);
    void AdjustPosition(const IQuestInGameViewManager::Views& members, const IQuestInGameViewManager::Views& enemies);
    Vec2 GetStartPosition() const { return GetPosition(0); }
    Vec2 GetPosition(float normalizedTime) const;
    /// None when that of the effect holds.
    std::optional<Timing> GetTiming(bool isHighSpeed) const;

    FIELDS(Component, _startTarget, _endTarget, _overrideTime, _normalStartWait, _normalDuration, _normalEndWait,
           _highSpeedStartWait, _highSpeedDuration, _highSpeedEndWait)

private:
    AnchorType _startTarget = AnchorType::Card1;
    AnchorType _endTarget = AnchorType::Enemy1;
    bool _overrideTime = false;
    float _normalStartWait = 0;
    float _normalDuration = 0.5f;
    float _normalEndWait = 0;
    float _highSpeedStartWait = 0;
    float _highSpeedDuration = 0.5f;
    float _highSpeedEndWait = 0;
};

/// Flies something from who acts to whom it hits.
class IHomingView
{
public:
    enum class HomingEffectType
    {
        Normal = 0,
    };

    virtual bool canStart() const = 0;
    /// Ends after the flight's tail.
    virtual Task<> HomingTo(Ptr<HomingRoute> route, CancelToken ct) = 0;
    /// Seconds from the start until it hits.
    virtual float GetReachTime(HomingEffectType type) const = 0;
    /// Null when there is none.
    virtual HomingRoute* GetHomingRoute(int ownerGroupId, int ownerAttackOrder, int targetGroupId,
                                        int targetAttackOrder) const = 0;

protected:
    ~IHomingView() = default;
};

class HomingData;

/// The layer of the flights, with the routes for every number of enemies: <use layout="ui/battle/homing/routes"/>
class HomingView final : public Component, public IHomingView
{
public:
    Task<> Init(Ptr<IQuestInGameViewManager> screen, int enemyNum);

    bool canStart() const override { return true; }
    Task<> HomingTo(Ptr<HomingRoute> route, CancelToken ct) override;
    float GetReachTime(HomingEffectType) const override { return _reachTime; }
    HomingRoute* GetHomingRoute(int ownerGroupId, int ownerAttackOrder, int targetGroupId,
                                int targetAttackOrder) const override;

    FIELDS(Component, _homingObjectRoot, _routeDataCards, _routeDataSingleEnemy, _routeDataTwoEnemies,
           _routeDataThreeEnemies)

private:
    using Slots = std::vector<Ptr<HomingData>>; // by the attack order of who acts

    Ptr<Node> _homingObjectRoot;
    Slots _routeDataCards;
    Slots _routeDataSingleEnemy;
    Slots _routeDataTwoEnemies;
    Slots _routeDataThreeEnemies;

    Ptr<IQuestInGameViewManager> _screen;
    Slots _routeDataEnemy; // for this battle's number of them
    std::shared_ptr<const Layout> _layout;
    float _reachTime = 0;
};
