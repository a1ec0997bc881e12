/*
 * Explains the content of a pressed icon on a sheet placed by that icon. The static entries gather
 * the texts and a function that can fill an icon; Show adds two corners of the pressed icon in
 * world coordinates. SetData converts these to its own node's coordinates, lays a copy over the
 * pressed icon and places the sheet. The fill function runs twice there: with the count for the
 * copy, and with 0 for the icon on the sheet.
 */
#include "shell/tooltip/RewardTooltip.h"

#include "controls/icon/IconDoors.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/Message.h"
#include "rules/RewardUtil.h"
#include "shell/tooltip/TooltipPlace.h"
#include "shell/tooltip/YarboTooltipManager.h"

#include <fmt/ranges.h>

COMPONENT(RewardTooltip, Close)
FILL_DOOR(IconDoors::rewardTooltip, &RewardTooltip::ShowRewardTooltip)
FILL_DOOR(IconDoors::eventItemTooltip, &RewardTooltip::ShowEventItemTooltip)
FILL_DOOR(IconDoors::packTooltip, &RewardTooltip::ShowPackRewardTooltip)

namespace
{
constexpr int prizeFromLot = 2;
}

Task<> RewardTooltip::ShowRewardTooltip(Ptr<IconUnitComponent> icon, DataConvertUtil::RewardData reward)
{
    const auto info = RewardUtil::GetRewardInfo(reward);
    // Captures the reward and the looks rather than the icon, so filling doesn't depend on the
    // pressed icon still being there.
    const auto fillIcon = [reward, looks = icon->GetLooks()](IconUnitComponent& copy, int count)
    {
        auto counted = reward;
        counted.number = count;
        return copy.SetData(std::move(counted), looks);
    };
    co_await Show(icon->GetNode(), {info.name, info.description, info.possessCount, reward.number, fillIcon});
}

Task<> RewardTooltip::ShowEventItemTooltip(Constants::RewardType rewardType, std::string imageId,
                                           Ptr<IconUnitComponent> icon, int eventId, int prizeType,
                                           std::string lotReward)
{
    const auto [name, effect] =
        GetStringData(Master<EventMemoryrankprizeMasterAccessor>().Require(prizeType), lotReward);
    // Ignores the count, so both icons are filled alike.
    const auto fillIcon = [=](IconUnitComponent& copy, int)
    { return copy.SetDataForEventPrize(rewardType, imageId, eventId, prizeType); };
    co_await Show(icon->GetNode(), {.name = name, .description = effect, .fillIcon = fillIcon});
}

Task<> RewardTooltip::ShowPackRewardTooltip(Ptr<IconUnitComponent> icon, std::string name, std::string description,
                                            std::string imagePath)
{
    const auto fillIcon = [=](IconUnitComponent& copy, int count)
    {
        // The sheet's icon is filled with 0 and so gets no SetCount; the copy over the pressed
        // icon gets the reward's number.
        if (count > 0)
            copy.SetCount(count);
        return copy.SetPackage(imagePath);
    };
    co_await Show(icon->GetNode(), {name, description, 0, icon->GetReward().number, fillIcon});
}

Task<> RewardTooltip::Show(const Node& pressed, Data data)
{
    const Vec2 half = pressed.Size() * 0.5f;
    const Vec2 centre = pressed.Area().Centre();
    // Two corners carry both place and size across the change of coordinates. A centre of (100,
    // 40) and a size of (60, 60) give (70, 10) and (130, 70) before ToWorld.
    co_await YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, std::move(data), pressed.ToWorld(centre - half),
                                                             pressed.ToWorld(centre + half));
}

std::pair<std::string, std::string> RewardTooltip::GetStringData(const DTOEventMemoryrankprize& prize,
                                                                 std::string_view lotReward)
{
    // Just the prize with this id takes its texts from the lot. For another id, or when no lot
    // comes back, the table's own name and effect are used unchanged.
    const auto lot = prize.id == prizeFromLot ? DataConvertUtil::FirstLotRewardData(lotReward) : std::nullopt;
    if (!lot)
        return {prize.name, prize.itemEffect};
    std::vector<std::string> candidates;
    // Candidates Gem with 5 and Coin with 100 give the name "Gemx5 or Coinx100". The same strings,
    // in the same order, are the arguments for the effect text.
    for (const auto& candidate : lot->lotRewardCandidateList)
        candidates.push_back(fmt::format("{}x{}", candidate.name, candidate.number));
    const std::vector<FormatArg> args(candidates.begin(), candidates.end());
    return {fmt::format("{}", fmt::join(candidates, " or ")), FormatText(prize.itemEffect, std::span(args))};
}

Task<> RewardTooltip::SetData(Data data, Vec2 lowerLeft, Vec2 upperRight)
{
    _name->SetText(data.name);
    _description->SetText(data.description);
    _possessCountText->SetText(data.possessCount > 0 ? Message(Msg::COMMON_LABEL_X_COUNT, data.possessCount) : "");

    const Node& screen = GetNode();
    // Local corners (-30, 20) and (30, 80) give a size of (60, 60) and a centre of (0, 50).
    const Vec2 iconSize = screen.ToLocal(upperRight) - screen.ToLocal(lowerLeft);
    const Vec2 iconCentre = screen.ToLocal(lowerLeft) + iconSize * 0.5f;
    const Vec2 half = screen.Size() * 0.5f;
    _pressedIcon->ReSize(iconSize);
    _pressedIcon->GetNode().SetPosition(iconCentre);
    // Positions here count from the middle of the screen, while TooltipPlace gets them shifted by
    // half a screen, and its result is shifted back. On a screen of 1280 by 720 the centre (0, 50)
    // goes in as (640, 410).
    _sheet->SetPosition(TooltipPlace(iconCentre + half, iconSize, _sheet->Size(), screen.Size()) - half);

    // Both icons are filled side by side, and the task ends when both are done.
    co_await WhenAll(data.fillIcon(*_pressedIcon, data.count), data.fillIcon(*_icon, 0));
}

Task<> RewardTooltip::Close()
{
    return YarboTooltipManager::Instance()->CloseCustomView(this);
}
