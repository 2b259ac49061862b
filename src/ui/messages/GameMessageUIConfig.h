#pragma once

#include "app/Prelude.h"
#include "framework/assets/AssetPathRef.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// Texts, icons and stays of the messages. A stay is in seconds, and begins when the enter clip has ended.
struct GameMessageUIConfig final : GameConfig<GameMessageUIConfig> {
    float BulletBar_MessageExistTime = 2;
    std::string BulletBar_TipIdt;
    AssetPathRef BulletBar_TipPropertyIcon;
    AssetPathRef BulletBar_StagePropertyIcon;
    float AccomplishedToast_ExistTime = 1;
    float HintToast_MessageExistTime = 1;
    std::string MessageDialogPage_CancelIdt = "Ui_MessageDialog_Cancel";
    std::string MessageDialogPage_ConfirmIdt = "Ui_MessageDialog_Confirm";

    template <class F> void Fields(F& f)
    {
        f("BulletBar_MessageExistTime", BulletBar_MessageExistTime);
        f("BulletBar_TipIdt", BulletBar_TipIdt);
        f("BulletBar_TipPropertyIcon", BulletBar_TipPropertyIcon);
        f("BulletBar_StagePropertyIcon", BulletBar_StagePropertyIcon);
        f("AccomplishedToast_ExistTime", AccomplishedToast_ExistTime);
        f("HintToast_MessageExistTime", HintToast_MessageExistTime);
        f("MessageDialogPage_CancelIdt", MessageDialogPage_CancelIdt);
        f("MessageDialogPage_ConfirmIdt", MessageDialogPage_ConfirmIdt);
    }
};

} // namespace AppLogic
