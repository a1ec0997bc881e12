#pragma once

#include "api/userdata/UserCard.h"
#include "engine/base/Node.h"

class CardBaseStatus;
class CardMUnit;
class IconUnitComponent;
struct SupportersModel;

/// One slot of a deck: empty, an own card or a borrowed one, over its accessories or its values.
class QuestDeckCardUnit : public Component
{
public:
    Ptr<CardMUnit> _cardUnit;
    Ptr<Node> _blankObj;
    Ptr<Node> _blankSupport; // says that a card may be borrowed here
    Ptr<Node> _support;      // and that this one is
    Ptr<Node> _iconFavrite;
    Ptr<Node> _accessory;
    std::vector<Ptr<IconUnitComponent>> _accessoryIcons;
    std::vector<Ptr<Node>> _accessoryNonSets;
    Ptr<CardBaseStatus> _cardBaseStatus;
    FIELDS(Component, _cardUnit, _blankObj, _blankSupport, _support, _iconFavrite, _accessory, _accessoryIcons,
           _accessoryNonSets, _cardBaseStatus)

    /// Null for an empty slot.
    Task<> Initialize(const Row<UserCardModel>& card, bool showSupport, int eventId);
    Task<> InitializeSupportCard(const SupportersModel& supporter, int eventId);

    Task<> OnClickAccessory(int index);

private:
    Task<> ShowCard(const UserCardModel& card, StatusGrowth::Status accessories, int eventId);
    /// Accessory 0 is none.
    void ShowAccessory(int index, int accessoryId, int level, std::string userAccessoryId);

    int _ownCardId = 0;
};
