/*
 * Draws a location from its model as picture, quality, name, stars and exp bar. The pieces keep no
 * link to the model, so Show has to be called again after it changes.
 */
#include "fleet/routes/AirRouteLocationPieces.h"

#include "fleet/AircraftManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/localization/UiUtility.h"

#include <fmt/format.h>

namespace AppLogic {
namespace {

// Sets every star, not just the lit ones, so a face shown again keeps none from before. A count of
// 2 lights indexes 0 and 1; a count beyond the list lights them all.
void ShowFirst(int count, const std::vector<Link<SceneObject>>& stars)
{
    for (int index = 0; const Link<SceneObject>& star : stars)
        star->SetActive(index++ < count);
}

} // namespace

void AirRouteLocationLevelUnit::SetLevel(int level, int maxLevel)
{
    ShowFirst(level, levelStarsOn);
    ShowFirst(maxLevel, levelStars);
}

void AirRouteLocationFace::Show(const AirRouteLocationModel& location)
{
    imgLocationIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(location.Info.IconPath));
    imgQuality->SetSprite(AircraftManager::GetQualityIcon(location.Info.QualityType));
    textLocationName->SetText(UiUtility::GetText(location.Info.NameIdt));
    levelUnit->SetLevel(location.CurrentLevel, location.MaxLevel);
}

void AirRouteExpBar::Show(const AirRouteLocationModel& location)
{
    imgProgress->SetFillAmount(location.ExpProgress());
    textProgress->SetText(fmt::format("{:.1f}%", location.ExpProgress() * 100));
}

void AirRouteExpBar::ShowMax()
{
    imgProgress->SetFillAmount(1);
    textProgress->SetText("MAX");
}

} // namespace AppLogic
