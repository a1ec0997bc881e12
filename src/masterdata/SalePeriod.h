#pragma once

#include "masterdata/Rows.h"

#include <string_view>

/// Whether now lies between the two dates, both included. An empty one is no bound; with one that cannot be read
/// nothing is on sale.
bool IsOnSale(std::string_view startAt, std::string_view endAt);

template<class Row>
std::vector<const Row*> OnSale(const std::vector<Row>& rows)
{
    return AllWhere(rows, [](const Row& row) { return IsOnSale(row.startAt, row.endAt); });
}
