#pragma once

#include "api/userdata/StatusGrowth.h"
#include "engine/base/Node.h"
#include "engine/base/Tween.h"

class BaseText;
class CommonGauge;
namespace engine
{
class CanvasGroup;
}

/// One value of a card, and how much of it is a bonus.
class CardStatusUnit final : public Component
{
public:
    struct Data
    {
        std::string name;
        int value = 0;
        int plusValue = 0;        // of accessories
        int plusValueFavrite = 0; // of an event; the two take turns in one place
        bool showBg = true;
        bool showPlusValue = true;
        int maxValue = 0; // that the card can reach by itself; 0 hides the gauge
    };

    void SetData(const Data& data);

    FIELDS(Component, _bg, _name, _value, _gauge, _plusRoot, _plus, _plusFavorite)

private:
    void TakeTurns(bool hasTwoBonuses);

    Ptr<Node> _bg;
    Ptr<BaseText> _name;
    Ptr<BaseText> _value;
    Ptr<CommonGauge> _gauge;
    Ptr<Node> _plusRoot;
    Ptr<BaseText> _plus;
    Ptr<BaseText> _plusFavorite;
    Tween _sequence;
};

/// HP, attack and defense: ui/card_status.
class CardBaseStatus final : public Component
{
public:
    using Status = StatusGrowth::Status;
    struct Data
    {
        CardStatusUnit::Data hp;
        CardStatusUnit::Data attack;
        CardStatusUnit::Data defense;
    };
    struct Values
    {
        Status own;
        std::optional<Status> plus = {}; // none: no bonus is shown
        Status favorite = {};
        Status max = {};
        bool showBg = false;
    };

    void SetData(const Data& data);
    /// The rows with their usual names.
    void SetValues(const Values& values);

    FIELDS(Component, _hp, _attack, _defense)

private:
    Ptr<CardStatusUnit> _hp;
    Ptr<CardStatusUnit> _attack;
    Ptr<CardStatusUnit> _defense;
};
