#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

class AircraftModel;

/// An aircraft in the colours of its quality. Showing one takes the three marks off.
class AircraftCard final : public Component {
public:
    Link<Button> Btn;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Btn, _rim, _ground, _drain, _picture, _quality, _specialty, _level, _name, _stars, _refund);
        FIELDS(f, _new, _canImprove, _chosen);
    }

    /// Owned: with level, stars and specialty. Not owned: drained, with its name.
    void Show(const AircraftModel& aircraft);
    /// In full colour and with its name, owned or not. A duplicate bears the fragments that it leaves.
    void ShowAsPrize(const AircraftModel& aircraft, bool isDuplicate = false);

    void SetNew(bool isNew);
    void SetCanImprove(bool canImprove);
    void SetChosen(bool isChosen);

private:
    void ShowFace(const AircraftModel& aircraft, bool showsProgress);

    Link<Picture> _rim, _ground, _picture, _quality, _specialty, _refund;
    Link<GreyEffect> _drain;
    Link<Label> _level, _name;
    Link<CellList> _stars;
    Link<SceneObject> _new, _canImprove, _chosen;
};

} // namespace AppLogic
