#pragma once

#include "api/userdata/UserSupporter.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseText;
class BaseTextButton;
class ListView;

/// The cards that other players lend, without those borrowed today, and how many more can be.
class SupportCardListComponent final : public Component
{
public:
    struct Data
    {
        std::vector<int> organizedCardList;   // the deck, with its borrowed card
        std::string organizedSupportCardUser; // who lends that
        bool isExchangeSupportCard = false;
    };

    std::function<void(Row<SupportersModel>)> onClickCard;
    std::function<void()> onUnlockCard;
    std::function<void(Row<SupportersModel>)> onLongTap;

    /// Asks the server only while it has no candidates.
    Task<> SetData(Data data);
    Task<> RefreshUserSupporters();

    Task<> OnClickSort();
    void OnClickOrder();

    FIELDS(Component, _list, _btnOrder, _btnSort, _notice, _supportCount)

private:
    void SortCard();
    void ReloadCard();
    void ShowButtons();

    Ptr<ListView> _list;
    Ptr<BaseTextButton> _btnOrder;
    Ptr<BaseTextButton> _btnSort;
    Ptr<Node> _notice; // in place of the list, when none is left today
    Ptr<BaseText> _supportCount;

    Data _data;
    Rows<SupportersModel> _supporters;
    std::vector<std::string> _userCardIds; // in their order
    CardSortType _cardSortType = CardSortType::RARITY;
    OrderBy _orderBy = OrderBy::DESC;
};
