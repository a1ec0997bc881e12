/*
 * Shows an event's bonus as a row of cards, a row for at most one item, and the sum of their
 * rates. SetData does all the work: it sets the texts for the event's kind, then fills both rows,
 * and each row's builder returns the rate it adds to the total. Every slot is instantiated from
 * _iconOrigin in its empty state and changes only when ShowRate is called on it. The kind of the
 * event decides which tables are read and whether the item row is used at all.
 */
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventPopups.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsSpecialCard.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/EventMesSpecialCard.h"
#include "masterdata/tables/EventSmrConstant.h"
#include "masterdata/tables/EventSmrSpecialCard.h"
#include "masterdata/tables/Message.h"
#include "rules/EventCardUtil.h"
#include "rules/EventUtil.h"

using Constants::RewardType;
using EventUtil::Kind;

namespace
{

// Used both to find the prize's image and as the id handed to the icon.
constexpr int bonusPointPrize = 3; // of the memory ranks' prizes

std::string Percent(int rate)
{
    return StringUtil::ToPriceFormat(rate) + "%";
}

// The accessor is that of the event kind's special cards. The series is read from the first card
// alone, which stands for all of them; an event without such cards gives an empty title.
template<class Accessor>
std::string SeriesOfFirstCard(int eventId)
{
    const auto& cards = Master<Accessor>().All(eventId);
    return cards.empty() ? "" : Master<CardMasterAccessor>().GetCardSeriesName(cards.front().id);
}

// Zero when the event has no special cards. The cards may differ in this bonus, and the tip names
// the highest: 10, 30 and 20 give 30.
int LargestChoiceMemberBonus(int eventId)
{
    int largest = 0;
    for (const DTOEventKrsSpecialCard& card : Master<EventKrsSpecialCardMasterAccessor>().All(eventId))
        largest = std::max(largest, card.choiceMemberBonus);
    return largest;
}

} // namespace

/// The place of a card or an item that raises the points; empty until it is given one.
class EventSpeicalBonusIconUnit : public Component
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<Image> _effectBaseImage;
    Ptr<BaseText> _effectValue;
    Ptr<Node> _disableObject, _favoriteBadge;
    Color _normalColor, _favoriteColor;
    FIELDS(Component, _iconUnit, _effectBaseImage, _effectValue, _disableObject, _favoriteBadge, _normalColor,
           _favoriteColor)

    /// Gives the icon, for the caller to fill.
    IconUnitComponent& ShowRate(int rate, bool isFavorite = false)
    {
        _disableObject->SetActive(false);
        _favoriteBadge->SetActive(isFavorite);
        _effectBaseImage->GetNode().SetActive(true);
        _effectBaseImage->SetColor(isFavorite ? _favoriteColor : _normalColor);
        _effectValue->SetText(fmt::format("+{}%", rate));
        _iconUnit->GetNode().SetActive(true);
        return *_iconUnit;
    }
};
COMPONENT(EventSpeicalBonusIconUnit)

/// Which of the player's cards and items raise an event's points, and by how much.
class EventSpecialBonusPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventSpecialBonusPopup> LAYOUT{LayoutPopupName::EVENT_SPECIAL_BONUS_POPUP};
    static constexpr std::size_t VIEW_LIMIT = EventCardUtil::SPECIAL_CARD_VIEW_LIMIT;

    std::shared_ptr<const Layout> _iconOrigin;
    Ptr<Node> _cardRoot, _itemRoot, _specialItem, _tipsObject, _warning;
    Ptr<BaseText> _message, _totalEffect, _seriesTitle, _targetValue, _eventLimit, _tips;
    FIELDS(BasePopup, _iconOrigin, _cardRoot, _itemRoot, _specialItem, _tipsObject, _warning, _message, _totalEffect,
           _seriesTitle, _targetValue, _eventLimit, _tips)

    void SetData(int eventId, int memberId)
    {
        ShowTexts(eventId);
        const int ofCards = CreateCards(eventId);
        // The plain sum of both rows, not cut to the event's limit, which is shown in a text of
        // its own: cards of 40 and an item of 15 give 55%.
        _totalEffect->SetText(Percent(ofCards + CreateItems(eventId, memberId)));
    }

private:
    void ShowTexts(int eventId)
    {
        const Kind kind = EventUtil::GetKind(eventId);
        const std::string limitName = Constant::EVENT_BONUS_MAX_RATE();
        // Stays 0 for a kind that has no limit read below, such as Mes, where the warning is
        // hidden too.
        int limit = 0;
        if (kind == Kind::Smr)
        {
            // Smr and Krs keep the limit under the same name, but each in its own table of
            // constants.
            limit = Master<EventSmrConstantMasterAccessor>().GetIntValue(eventId, limitName);
            _message->SetText(Message(Msg::EVENT_BONUS_LIMIT, Message(Msg::COMMON_LABEL_EVENT)));
            _seriesTitle->SetText(SeriesOfFirstCard<EventSmrSpecialCardMasterAccessor>(eventId));
        }
        else if (kind == Kind::Krs)
        {
            limit = Master<EventKrsConstantMasterAccessor>().GetIntValue(eventId, limitName);
            _message->SetText(Message(Msg::EVENT_BONUS_LIMIT, Message(Msg::COMMON_LABEL_CHOSEN_MEMBER)));
            // The tip belongs to Krs alone; its node is switched off for the other kinds further
            // down.
            _tips->SetText(Message(Msg::EVENT_CHOSEN_MEMBER_BONUS, LargestChoiceMemberBonus(eventId)));
            _seriesTitle->SetText(SeriesOfFirstCard<EventKrsSpecialCardMasterAccessor>(eventId));
        }
        else if (kind == Kind::Mes)
        {
            _message->SetText(Message(Msg::EVENT_MES_BONUS));
            _seriesTitle->SetText(SeriesOfFirstCard<EventMesSpecialCardMasterAccessor>(eventId));
        }
        _tipsObject->SetActive(kind == Kind::Krs);
        _specialItem->SetActive(kind != Kind::Mes);
        _warning->SetActive(kind != Kind::Mes);
        _eventLimit->SetText(Percent(limit));
    }

    EventSpeicalBonusIconUnit& AddSlot(Node& root)
    {
        return *_iconOrigin->Instantiate(root).Get<EventSpeicalBonusIconUnit>();
    }

    int CreateCards(int eventId)
    {
        // Both the sum and the count below come from this selection, so cards of the player that
        // are not in it add nothing to the total shown here.
        const auto cards = EventCardUtil::GetBestCards(eventId);
        int sum = 0;
        for (const EventCardUtil::EventCardViewData& card : cards)
        {
            // The icon loads by itself and is not awaited, so the slots appear in order whatever
            // the pictures take.
            AddSlot(*_cardRoot).ShowRate(card.rate, card.isFavorite).SetData(RewardType::CARD, card.cardId).Forget();
            sum += card.rate;
        }
        // Fills the row up to VIEW_LIMIT with empty slots. Were the limit 5 and three cards found,
        // two empty slots would follow and the text would read 3/5. With the row already full the
        // loop does nothing.
        for (std::size_t slot = cards.size(); slot < VIEW_LIMIT; ++slot)
            AddSlot(*_cardRoot);
        _targetValue->SetText(fmt::format("{}/{}", cards.size(), VIEW_LIMIT));
        return sum;
    }

    int CreateItems(int eventId, int memberId)
    {
        const Kind kind = EventUtil::GetKind(eventId);
        // For Smr the slot is added before the rate is known, so a player without the item sees it
        // empty.
        if (kind == Kind::Smr)
            return ShowBonusPoints(eventId, AddSlot(*_itemRoot));
        // Krs needs a chosen member, and a memberId of 0 means there is none. Then, as for the
        // other kinds, no slot is added and the items give 0.
        return kind == Kind::Krs && memberId != 0 ? ShowBadges(eventId, memberId, AddSlot(*_itemRoot)) : 0;
    }

    static int ShowBonusPoints(int eventId, EventSpeicalBonusIconUnit& slot)
    {
        const int rate = EventCardUtil::GetEventSpecialItemRate(eventId);
        // With a rate of 0 the slot is left in its empty state and the total is unchanged.
        if (rate > 0)
        {
            const std::string& image = Master<EventMemoryrankprizeMasterAccessor>().Require(bonusPointPrize).imageId;
            slot.ShowRate(rate).SetDataForEventPrize(RewardType::EVENTITEM, image, eventId, bonusPointPrize).Forget();
        }
        return rate;
    }

    static int ShowBadges(int eventId, int memberId, EventSpeicalBonusIconUnit& slot)
    {
        const int rate = EventCardUtil::GetBonusBadgeRate(eventId, memberId);
        // The rate already covers the member's badges as a whole, so the loop only looks for one
        // to picture: the first of this member. The break keeps a second badge from loading into
        // the same slot.
        for (const DTOEventItem* badge : Master<EventItemMasterAccessor>().FindAllByType(eventId, "BonusBadge"))
            if (rate > 0 && badge->memberId == memberId)
            {
                slot.ShowRate(rate)
                    .SetData({.rewardType = RewardType::EVENTITEM,
                              .masterId = badge->id,
                              .number = rate,
                              .eventId = eventId})
                    .Forget();
                break;
            }
        return rate;
    }
};
COMPONENT(EventSpecialBonusPopup)

Task<> ShowEventSpecialBonusPopup(int eventId, int memberId)
{
    co_await OpenPopup<EventSpecialBonusPopup>(eventId, memberId);
}
