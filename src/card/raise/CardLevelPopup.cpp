/*
 * The level-up popup for a card, which plugs the card's data, request and result views into
 * BaseLevelUpPopup. SetData stores the card id and then fills the popup; the base class later
 * calls Post, ShowBar and, after a new level, ShowResult, in that order. The card is read afresh
 * from the store each time, except for the copy that Post keeps for the comparison.
 */
#include "api/endpoints/CardRequests.h"
#include "api/userdata/UserCard.h"
#include "card/raise/BaseLevelUpPopBar.h"
#include "card/raise/BaseLevelUpPopup.h"
#include "card/raise/CardRaisePopups.h"
#include "card/raise/CardResultViews.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/CardSUnit.h"
#include "engine/base/ComponentClass.h"
#include "shell/Ask.h"

class CardLevelPopup final : public BaseLevelUpPopup
{
public:
    static inline const LayoutOf<CardLevelPopup> LAYOUT{LayoutPopupName::CARD_LEVEL_POPUP};

    Ptr<CardSUnit> _cardSUnit;
    Color _gaugeColor;
    Color _limitColor;
    FIELDS(BaseLevelUpPopup, _cardSUnit, _gaugeColor, _limitColor)

    void SetData(int cardId)
    {
        // The id comes first, since both calls below look the card up by it.
        _cardId = cardId;
        ShowCard();
        Refresh();
    }

private:
    UserCardModel Card() const { return *Store<UserCard>().GetCardByCardId(_cardId); }
    void ShowCard() { _cardSUnit->SetData({_cardId, Card().imageId}, DestroyToken()).Forget(); }

    LevelUpChoice NewChoice() const override { return LevelUpChoice::ForCard(_cardId); }

    void OnPreview(CommonGauge& gauge, bool reachesLimit) override
    {
        gauge.SetGaugeColor(reachesLimit ? _limitColor : _gaugeColor);
        // Overrides the value the base class has just set, which is 0 when a new level is reached,
        // so the full bar shows in the limit colour.
        if (reachesLimit)
            gauge.SetValue(1);
    }

    Task<> ShowBar(BaseGaugeData before, BaseGaugeData after) override
    {
        return LevelUpPopBar::Play(LevelUpPopBar::CARD, before, after);
    }

    Task<bool> Post(std::vector<ConsumeItemModel> items) override
    {
        // Copied before the request, because ShowResult needs the old state next to the one in the
        // store.
        _before = Card();
        const auto answer =
            co_await UserCardLevelUpRequest().Post({.userCardId = _before.userCardId, .consumeItems = items});
        co_return answer.ok;
    }

    Task<> ShowResult() override
    {
        co_await CardResultViews::ShowLevelUp(_before, Card());
        ShowCard();
    }

    int _cardId = 0;
    UserCardModel _before;
};
COMPONENT(CardLevelPopup)

Task<bool> CardRaisePopups::ShowLevelUp(int cardId)
{
    return Ask<CardLevelPopup>(cardId);
}
