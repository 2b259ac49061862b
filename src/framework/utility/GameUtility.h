#pragma once

namespace Vornet {

/// The quit flag, and chance.
class GameUtility {
public:
    static void Init(); // before the first scene
    static bool IsApplicationQuit();

    static float RandomUniform(); // 0 to 1, both ends included
    static bool RandomChance(float rate) { return rate >= RandomUniform(); }
    static int RandomIndex(int count); // 0 to count - 1; 0 when there is nothing to choose from
};

} // namespace Vornet
