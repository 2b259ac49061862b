/*
 * Adds a debug panel whose buttons send sample messages through the same public functions that
 * features use, so queueing, defaults and callbacks behave as in play. The last buttons spend
 * diamonds instead of showing a message.
 */
#include "ui/messages/GameMessageManager.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Text.h"
#include "shop/quickbuy/DiamondPayment.h"

#include <imgui.h>

namespace AppLogic {

// Empty button texts are passed on as they are, and the dialog page replaces them with its
// configured defaults.
static void OpenTestDialog(bool isShowCancel, std::string confirmText = {}, std::string cancelText = {})
{
    GameMessageManager::OpenMessageDialogPage({
        .Title = "Title",
        .Content = "Content",
        .ConfirmText = std::move(confirmText),
        .CancelText = std::move(cancelText),
        .IsShowCancel = isShowCancel,
        .OnConfirm = [] { MLog::Log("点击了确认"); },
        .OnCancel = [] { MLog::Log("点击了取消"); },
        .OnClose = [] { MLog::Log("关闭了弹窗"); },
    });
}

void GameMessageManager::AddDebugPanel()
{
    GameConsole::AddDebug("测试", [] {
        if (ImGui::Button("测试小费结算提示"))
            AddTipMessage(1'000'000);
        if (ImGui::Button("测试飞机事件结算提示"))
            AddAircraftActionMessage(1, "test", 10'000);
        if (ImGui::Button("测试完成提示"))
            AddAccomplishedToast({.Title = "test  Title", .Description = "test Description"});
        // This message has no id. Clicked three times quickly with the toast free, the first
        // shows, the second waits and the third is dropped.
        if (ImGui::Button("测试飘窗提示"))
            AddHintToast({.Description = "test Description"});
        if (ImGui::Button("测试通用信息弹窗1"))
            OpenTestDialog(/*isShowCancel=*/true);
        if (ImGui::Button("测试通用信息弹窗2"))
            OpenTestDialog(/*isShowCancel=*/false);
        if (ImGui::Button("测试通用信息弹窗3"))
            OpenTestDialog(/*isShowCancel=*/true, "ConfirmText", "CancelText");
        // Each amount gives its button a different label, which ImGui also uses as the button's
        // identity. Payment runs only if the check before it returns true.
        for (const int amount : {50, 400, 5000}) {
            if (ImGui::Button(Fill("花费{0}钻石", amount).c_str()) && HasDiamondsOrOffersMore(amount))
                PayDiamonds(amount, /*analyticsSource=*/{});
        }
    });
}

} // namespace AppLogic
