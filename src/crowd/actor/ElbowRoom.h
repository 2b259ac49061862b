#pragma once

#include "app/Prelude.h"

#include <vector>

namespace AppLogic {

class CrowdActor;

/// Guests walk through each other. This draws such figures a little apart; where they really are stays as it is.
class ElbowRoom {
public:
    /// They move apart at once, and drift back when they have room again.
    void Make(const std::vector<CrowdActor*>& actors, float seconds);

private:
    struct Figure {
        CrowdActor* Actor = nullptr;
        Vec3 Place{0}; // where it is drawn
        Vec3 Push{0}; // by those who are too near
    };

    static void PushApart(Figure& one, Figure& other);

    std::vector<Figure> _figures; // from west to east
};

} // namespace AppLogic
