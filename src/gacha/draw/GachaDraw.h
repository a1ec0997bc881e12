#pragma once

#include "gacha/rules/GachaRules.h"

/// The requests of the gacha pages.
namespace GachaDraw
{

/// Brings the list of gachas up to date: from the server, or during the tutorial from the tables.
Task<> GetGachaInfoTask();

/// Asks the server for a draw and, when it was made, opens its animation. Tells whether it was.
using Routine = Task<bool> (*)(GachaDetail detail);

Task<bool> ConfirmGachaDraw(GachaDetail detail);
/// These two can be drawn again until they are committed.
Task<bool> ConfirmGachaRetryDraw(GachaDetail detail);
Task<bool> ConfirmTutorialGachaDraw(GachaDetail detail);

} // namespace GachaDraw
