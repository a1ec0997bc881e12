#pragma once

#include "api/userdata/ConsumeItemModel.h"
#include "api/userdata/LevelProgress.h"

struct DTOItem;

/// The experience items that the player has chosen for a card or an accessory of his, and where they would bring it.
class LevelUpChoice
{
public:
    struct Item
    {
        const DTOItem* row = nullptr; // its effect is above 0
        int held = 0;
        int count = 0; // chosen
    };

    /// Held items first, and of each half those of the card's own attribute.
    static LevelUpChoice ForCard(int cardId);
    static LevelUpChoice ForAccessory(const std::string& userAccessoryId);
    /// The counts, in the order of the list, that cover the need with little waste; all that is held when that is less.
    static std::vector<int> GetRecommendedLevelUpItemCount(int needExp, const std::vector<Item>& itemList);

    const std::vector<Item>& Items() const { return _items; }
    /// The most that may be chosen of one now; the last may be partly wasted.
    int Limit(int index) const;
    /// Holds it within its bounds, and takes back what has become needless.
    void SetCount(int index, int count);
    void Reset();
    void Recommend();
    std::vector<ConsumeItemModel> ToConsume() const;

    /// The experience of all that is chosen, but no more than is needed.
    int Gain() const;
    bool ReachesLimit() const { return Gain() >= _maxNeedExp; }
    const LevelProgress& Before() const { return _before; }
    LevelProgress After() const;
    int ExpToNextLevel() const;

private:
    void Offer(const std::vector<const DTOItem*>& rows);
    std::int64_t Sum() const;
    void Trim(int index);

    bool _isCard = false;
    LevelProgress _before;
    int _experience = 0;
    int _maxNeedExp = 0;
    std::vector<Item> _items;
};
