#pragma once

#include "core/util/Door.h"
#include "resources/LayoutOf.h"

class BaseText;
class HeaderMoney;

inline Door<Task<>()> showMenuView("showMenuView");

/// Back, title, help and menu, and one of several ways to show what the player has.
class YarboHeader : public Component
{
public:
    static inline const LayoutOf<YarboHeader> LAYOUT{"common/prefabs/components/header/yarboheader_prefab"};

    /// TYPE_1: level, stamina, coins and currency, on a page without a title. Beside a title: TYPE_2 stamina, coins and
    /// currency; TYPE_10 coins and currency; TYPE_3 paid currency; TYPE_4 paid and free currency.
    MEMBER_ENUM(HeaderType, int, NONE = 0, TYPE_1 = 1, TYPE_2 = 2, TYPE_3 = 3, TYPE_4 = 4, TYPE_10 = 5)

    struct ShowOption
    {
        bool back = false;
        bool title = false; // and the strip behind it
        bool help = false;
        bool menu = false;
    };
    struct HeaderInfo : Record
    {
        HeaderType headerType = HeaderType::NONE;
        Ptr<Node> header;
        FIELDS(Record, headerType, header)
    };

    std::function<void()> onBack;
    std::function<void()> onHelp;

    void Show(HeaderType headerType);
    /// Beside the currency of TYPE_4, until the next Show.
    void SetItemImage(int itemId, int number);
    void SetTitle(const std::string& title);
    void SetHeaderOption(ShowOption option);
    void ShowBack(bool show) { _backButton->SetActive(show); }
    void ShowMenu(bool show) { _menuButton->SetActive(show); }

    void OnClickBack();
    void OnClickHelp();
    Task<> OnCliCkMenu() { return showMenuView(); }

    FIELDS(Component, _headerInfoList, _baseImage, _backButton, _titleText, _helpButton, _menuButton, _item)

private:
    std::vector<HeaderInfo> _headerInfoList;
    Ptr<Node> _baseImage;
    Ptr<Node> _backButton;
    Ptr<BaseText> _titleText;
    Ptr<Node> _helpButton;
    Ptr<Node> _menuButton;
    Ptr<HeaderMoney> _item;
    double _lastBack = -1;
};
