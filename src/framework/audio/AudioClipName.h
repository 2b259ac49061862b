#pragma once

#include "platform/core/Enums.h"

namespace Vornet {

/// The sounds that code can ask for. One that `AudioConfig` gives no clip is silent.
NAMED_ENUM(AudioClipName, int, MainBGM = 0, LoginBGM = 1, ClickUI = 30, CloseUI = 31, GainDiamond = 32, GainToken = 33,
    GainCash = 34, Crowed = 35, BuildingSound = 36, TextShowUp = 37, AircraftLevelUp = 38, AircraftRankUp = 39,
    OpenBox = 40, OpenBox2 = 41, AircraftScheduled = 42, UIPopUp = 43, DevZone_ArrivalSound = 46, ItemFlyCommon = 47,
    StartBuilding = 48, CompleteBuilding = 49, BubbleClick = 50, AircraftBoarding = 51, AircraftLanding = 52,
    GetStar = 53, UIClose = 54, OpenBoxLight = 55, BattlePassGetStar = 56, GachaReward = 57, RatingUp = 58,
    GeneratorHum = 59, KitchenSizzle = 60, ArcadeMusic = 61);

/// Of the music layers that could be heard, the lowest number plays. Scenes may use other numbers.
NAMED_ENUM(AudioBgmLayerId, int, Sim = 99, LoginBGM = 999);

} // namespace Vornet
