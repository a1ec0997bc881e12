// On the gacha's top page: what no finger is fast enough for, and the button that its panel does not use.

#include "controls/list/FocusOnScrollView.h"
#include "gacha/draw/DrawButtons.h"
#include "gacha/draw/GachaDrawPopup.h"
#include "tests/journeys/run/Verb.h"

namespace
{

Task<> AddTicketButton(Node& parent, GachaDetail way)
{
    const auto button = co_await GachaDrawTicketButton::LAYOUT.Instantiate(parent);
    co_await button->Initialize(way, [](const GachaDetail& detail)
                                { GachaDrawPopup::ShowGachaDrawPopup(detail, GachaDraw::ConfirmGachaDraw).Forget(); });
}

/// ticket-button GACHA DETAIL
void TicketButton(Player& player, const Step& step)
{
    Node& buttons = player.WaitFor({"DrawButtons"});
    buttons.DestroyChildren();
    AddTicketButton(buttons, UserGacha::CreateGachaDetail(std::stoi(step.Word(0)), std::stoi(step.Word(1))).value())
        .Forget();
}

/// gacha-focus INDEX INDEX
void Focus(Player& player, const Step& step)
{
    auto& banners = *player.WaitFor({"Banners"}).Get<FocusOnScrollView>();
    banners.SelectCell(std::stoi(step.Word(0)), 0);
    banners.SelectCell(std::stoi(step.Word(1)), 0);
}

const Verb UNNAMED[]{{"ticket-button", TicketButton}, {"gacha-focus", Focus}};

} // namespace
