#pragma once

#include "controls/list/ListCell.h"
#include "masterdata/tables/CampaignHonoPresent.h"

class BaseButton;
class BaseText;
class IconUnitComponent;

/// What a member gives for the campaign's items.
struct HonoPresent
{
    int campaignId = 0;
    int memberId = 0;
    DTOCampaignHonoPresent row;

    /// How often the player may still have it; nothing when there is no limit.
    std::optional<int> Remaining() const;
    bool IsAffordable() const;
    int CostKinds() const;
};

/// Its list hears of a tap on the button while the present can be had.
class HonoPresentListCell final : public ListCell<HonoPresent>
{
public:
    /// Says why it cannot.
    Task<> OnClickDisable();

    FIELDS(ListCell, _rewardIcon, _rewardIconName, _rewardCount, _exchangeLimitText, _consumeItemIcons, _exchangeButton,
           _closeIcon)

private:
    void UpdateContent(const HonoPresent& present) override;
    void ShowRewards(const DTOCampaignHonoPresent& row);

    Ptr<IconUnitComponent> _rewardIcon;
    Ptr<BaseText> _rewardIconName;
    Ptr<BaseText> _rewardCount;
    Ptr<BaseText> _exchangeLimitText;
    std::vector<Ptr<IconUnitComponent>> _consumeItemIcons;
    Ptr<BaseButton> _exchangeButton;
    Ptr<Node> _closeIcon;
};
