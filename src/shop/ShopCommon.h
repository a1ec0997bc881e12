#pragma once

#include "masterdata/Master.h"
#include "masterdata/tables/Currency.h"
#include "masterdata/tables/Notation.h"
#include "popup/text/ScrollTextPopup.h"
#include "shell/tooltip/YarboTooltipManager.h"

/// What all shops say alike.
namespace Shop
{

inline constexpr int premiumCurrencyId = 101001;
/// A period that ends later than this counts as endless.
inline constexpr int endlessDays = 3650;

inline const std::string& CurrencyName()
{
    return Master<CurrencyMasterAccessor>().Require(premiumCurrencyId).name;
}

inline void ShowLaw()
{
    OpenPopup<ScrollTextPopup>(NotationMasterAccessor::LAW_NOTICE).Forget();
}

/// In a short tooltip.
inline void Tell(std::string text, bool autoClose = true)
{
    YarboTooltipManager::Instance()->ShowPopTooltip(std::move(text), autoClose).Forget();
}

} // namespace Shop
