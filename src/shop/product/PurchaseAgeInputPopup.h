#pragma once

#include "popup/form/DatePickSelectYMPopup.h"

/// The question of the age and its two drums in one popup. No page opens it: the shop asks by `EnterPurchaseAge`.
class PurchaseAgeInputPopup final : public DatePickSelectYMPopup
{
public:
    static inline const LayoutOf<PurchaseAgeInputPopup> LAYOUT{LayoutPopupName::PURCHASE_AGE_INPUT_POPUP};

    static Task<std::optional<Month>> ShowPurchaseAgeInputPopup(int year, int month);

    void SetData(int year, int month) { DatePickSelectYMPopup::SetData(year, month, false); }
};
