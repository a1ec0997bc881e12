#pragma once

#include "controls/input/SelectUnitComponent.h"
#include "engine/base/Layout.h"

/// Check boxes that stand together in a filter, each for a row of a table. They are made on its node.
class OptionGroup final : public Component
{
public:
    void Add(SelectUnitData::Type type, int masterId, std::string label, const std::vector<int>& selected);
    /// Released members, but no former one of whom the player holds no card.
    void AddCardMembers(const std::vector<int>& selected);

    void SelectAll(bool isSelect);
    /// In the order of the boxes.
    std::vector<int> SelectedIds() const;

    FIELDS(Component, _option)

private:
    std::shared_ptr<const Layout> _option;
    std::vector<Ptr<SelectUnitComponent>> _units;
};
