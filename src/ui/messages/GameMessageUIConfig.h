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
        FIELDS(f, BulletBar_MessageExistTime, BulletBar_TipIdt, BulletBar_TipPropertyIcon, BulletBar_StagePropertyIcon,
            AccomplishedToast_ExistTime, HintToast_MessageExistTime, MessageDialogPage_CancelIdt,
            MessageDialogPage_ConfirmIdt);
    }
};

} // namespace AppLogic
