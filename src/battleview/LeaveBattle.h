#pragma once

class Battle;

/// Opens the page that follows a battle which is over, or which the server has refused.
void LeaveBattle(const Battle& battle);
