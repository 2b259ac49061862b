#pragma once

#include "support/TestGame.h"

/// The scripted player's game on its 21st day, at Seashell Bay with every feature open, a moment after it was saved.
TestGameOptions ThirdWeek(Platform::HostOptions host = {});

/// Collects or closes whatever lies over the main page, as the scripted player does.
void GoHome(TestGame& game);

/// Buys all that the running map has left, gets past what then pops up, and lets the rooms fill.
void CompleteTheAirport(TestGame& game);
