#pragma once

#include "support/TestGame.h"

/// The scripted player's game on its 21st day, at Seashell Bay with every feature open, a moment after it was saved.
TestGameOptions ThirdWeek(Platform::HostOptions host = {});

/// Buys all that the running map has left, gets past what then pops up, and lets the rooms fill.
void CompleteTheAirport(TestGame& game);
