#pragma once

class GridView;

/// The player's tickets of one kind, as icons. The popup of the odds holds one, hidden.
class GachaDetailPopupTicket final : public Component
{
public:
    void SetData(int ticketId);

    FIELDS(Component, _gridView)

private:
    Ptr<GridView> _gridView;
};
