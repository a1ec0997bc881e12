#include "api/endpoints/CardRequests.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserItem.h"
#include "card/raise/BaseLevelUpPopup.h"
#include "card/raise/CardRaisePopups.h"
#include "card/raise/CardResultViews.h"
#include "controls/icon/CardSUnit.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Item.h"
#include "shell/Ask.h"

class CardLevelPopup final : public BaseLevelUpPopup
{
public:
    static inline const LayoutOf<CardLevelPopup> LAYOUT{LayoutPopupName::CARD_LEVEL_POPUP};

    Ptr<CardSUnit> _cardSUnit;
    FIELDS(BaseLevelUpPopup, _cardSUnit)

    void SetData(int cardId)
    {
        _cardId = cardId;
        ShowCard();
        Refresh();
    }

private:
    UserCardModel Card() const { return *Store<UserCard>().GetCardByCardId(_cardId); }
    void ShowCard() { _cardSUnit->SetData({_cardId, Card().imageId}, DestroyToken()).Forget(); }

    Subject GetSubject() const override
    {
        const int attribute = Master<CardMasterAccessor>().Require(_cardId).attribute;
        auto items = Master<ItemMasterAccessor>().GetByItemType("CardLevelUp");
        std::erase_if(items, [&](const DTOItem* item) { return item->attribute != 0 && item->attribute != attribute; });
        std::ranges::stable_sort(
            items, std::greater{}, [](const DTOItem* item)
            { return std::pair(Store<UserItem>().GetNumberByItemId(item->id) > 0, item->attribute); });
        const UserCardModel card = Card();
        return {CardUtil::GetExpData(card), card.experience, CardUtil::GetMaxNeedExp(card), std::move(items)};
    }

    LevelProgress ProgressAt(int experience) const override { return CardUtil::GetExpData(experience); }

    Task<bool> Post(std::vector<ConsumeItemModel> items) override
    {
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
