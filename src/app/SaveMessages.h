#pragma once

#include "app/Prelude.h"

#include <functional>
#include <string_view>

namespace Vornet {
enum class SaveNotice;
}

namespace AppLogic {

/// What the save engine and the cloud have to tell the player.
class SaveMessages {
public:
    /// A pop-up with the text and one button.
    static void Tell(std::string_view text, std::function<void()> onConfirm = {});

    static void ShowNotice(SaveNotice notice, std::string_view message);
    /// Opens the chooser as soon as saving is allowed: keeping this device's game has to write it.
    static void OfferCloudSave();
    /// Says why a new game has begun, if no save could be used at this start or at an earlier one that ended unread.
    static void TellOfUnusableSave();
    /// An installed cloud save counts from the next start, so confirming quits, and no other notice is shown.
    static void ShowCloudSaveTaken(bool isInstalled);
};

} // namespace AppLogic
