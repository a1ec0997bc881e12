#pragma once

#include "controls/icon/IconUnitComponent.h"
#include "resources/LayoutOf.h"

class BaseText;
struct DTOEventMemoryrankprize;

/// What a long tap on an icon tells: a small sheet beside it, while the icon itself stays bright.
class RewardTooltip : public Component
{
public:
    static inline const LayoutOf<RewardTooltip> LAYOUT{LayoutComponentName::REWARD_TOOLTIP};

    struct Data
    {
        std::string name;
        std::string description;
        int possessCount = 0; // shown above 0
        int count = 0;        // on the pressed icon
        std::function<Task<>(IconUnitComponent& icon, int count)> fillIcon;
    };

    Ptr<Node> _sheet;
    Ptr<IconUnitComponent> _pressedIcon; // lies over the real one
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _name;
    Ptr<BaseText> _description;
    Ptr<BaseText> _possessCountText;
    FIELDS(Component, _sheet, _pressedIcon, _icon, _name, _description, _possessCountText)

    static Task<> ShowRewardTooltip(Ptr<IconUnitComponent> icon, DataConvertUtil::RewardData reward);
    static Task<> ShowEventItemTooltip(Constants::RewardType rewardType, std::string imageId,
                                       Ptr<IconUnitComponent> icon, int eventId, int prizeType, std::string lotReward);
    static Task<> ShowPackRewardTooltip(Ptr<IconUnitComponent> icon, std::string name, std::string description,
                                        std::string imagePath);

    /// Name and effect of a prize. One that is drawn from a lot names the candidates.
    static std::pair<std::string, std::string> GetStringData(const DTOEventMemoryrankprize& prize,
                                                             std::string_view lotReward);

    /// The corners of the pressed icon are places in the world.
    Task<> SetData(Data data, Vec2 lowerLeft, Vec2 upperRight);
    Task<> Close();

private:
    static Task<> Show(const Node& pressed, Data data);
};
