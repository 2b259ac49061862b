/*
 * Looks up the colours and sprites that show an aircraft's quality, picture and specialty. Quality
 * looks come from AircraftUIConfig, while aircraft pictures and specialty icons are found by an
 * address in the tables and kept in SpriteCaches. An unknown quality or id gives a null sprite, so
 * callers must be ready for one.
 */
#include "fleet/AircraftManager.h"

#include "config/TableManager.h"
#include "fleet/AircraftUIConfig.h"
#include "framework/assets/GameAssetHelper.h"

#include <map>

namespace AppLogic {
namespace {

/// The schedule's cells ask for these at every refresh.
struct SpriteCaches {
    std::map<int, Link<Sprite>> AircraftImages, SpecialtyIcons;
};

Sprite* Remembered(Link<Sprite>& sprite, std::string_view address)
{
    // `sprite` is the cache slot itself, so the result is stored in place. A search that finds
    // nothing leaves it empty and is repeated at the next call.
    if (!sprite)
        sprite = GameAssetHelper::FindAsset<Sprite>(address);
    return sprite.Get();
}

// The member pointer picks which of a quality's pictures to return, so the getters below share one
// lookup and one null test.
Sprite* SpriteOf(AircraftQualityType quality, AssetLink<Sprite> AircraftQualityUIData::* sprite)
{
    const AircraftQualityUIData* look = AircraftUIConfig::Instance().AircraftQualityDict.Find(quality);
    return look ? (look->*sprite).Get() : nullptr;
}

} // namespace

Colour AircraftManager::GetQualityColor(AircraftQualityType quality)
{
    const AircraftQualityUIData* look = AircraftUIConfig::Instance().AircraftQualityDict.Find(quality);
    return look ? look->QualityColor : Colour{1, 1, 1, 1};
}

Sprite* AircraftManager::GetQualityIcon(AircraftQualityType quality)
{
    return SpriteOf(quality, &AircraftQualityUIData::QualityIcon);
}

Sprite* AircraftManager::GetAircraftListCellBg(AircraftQualityType quality)
{
    return SpriteOf(quality, &AircraftQualityUIData::AircraftListCellBg);
}

Sprite* AircraftManager::GetAircraftInfoPageBg(AircraftQualityType quality)
{
    return SpriteOf(quality, &AircraftQualityUIData::AircraftInfoPageBg);
}

Sprite* AircraftManager::GetFlightSchedulePageBigBg(AircraftQualityType quality)
{
    return SpriteOf(quality, &AircraftQualityUIData::FlightSchedulePageBigBg);
}

Sprite* AircraftManager::GetFlightSchedulePageSmallBg(AircraftQualityType quality)
{
    return SpriteOf(quality, &AircraftQualityUIData::FlightSchedulePageSmallBg);
}

Sprite* AircraftManager::GetAircraftDefaultImage(int aircraftId)
{
    const AircraftInfo* info = TableManager::Tables().TbAircraft.GetOrDefault(aircraftId);
    // operator[] creates the slot only after the row was found, so unknown ids don't fill the map.
    return info ? Remembered(RunState<SpriteCaches>().AircraftImages[aircraftId], info->DefaultAircraftImagePath)
                : nullptr;
}

Sprite* AircraftManager::GetSpecialtyIcon(int specialtyId)
{
    const AircraftSpecialtyData* data = GetAircraftSpecialtyData(specialtyId);
    return data ? Remembered(RunState<SpriteCaches>().SpecialtyIcons[specialtyId], data->SpecialtyIconPath) : nullptr;
}

} // namespace AppLogic
