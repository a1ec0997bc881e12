#pragma once

#include "controls/list/ListCell.h"
#include "core/util/YarboEnum.h"
#include "rules/DataConvertUtil.h"

class BaseText;
class IconUnitComponent;

/// What a row of a list of rewards shows.
struct RewardListItem
{
    enum class CurrencyNameType
    {
        NONE = 0,
        FREE = 1,
        PAID = 2,
    };

    DataConvertUtil::RewardData reward;
    CurrencyNameType currencyNameType = CurrencyNameType::NONE;
    std::string packageName = {}; // in place of the reward's own name
    std::string rewards = {};     // the bundle of a pack's picture, in place of the reward's
    DisplayStatusType statusType = DisplayStatusType::MAX_STATUS;

    /// "ダイヤ(無償)x300". Without a name for what the tables lack.
    std::string Name() const;
};

/// A reward with its icon and its name, as a cell of a list. The template is ui/reward_row.
class RewardListUnit : public WaitingListCell<RewardListItem>
{
public:
    using Data = RewardListItem;
    using CurrencyNameType = Data::CurrencyNameType;

    /// Also for a row that stands in no list.
    virtual Task<> SetData(Data data);

    FIELDS(WaitingListCell, _icon, _name)

private:
    Task<> Fill(Data item) final { return SetData(std::move(item)); }

    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _name;
};
