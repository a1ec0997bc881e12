#pragma once

#include "engine/base/Task.h"

/// What came in and went out of the premium currency.
Task<> ShowHistoryCurrencyPopup();
