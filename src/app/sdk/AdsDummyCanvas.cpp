/*
 * Puts a question on a panel over the game and passes the player's choice to a callback. Ask finds
 * or creates the canvas, stores the callback, fills in the texts, shows the panel and mutes the
 * sound. The buttons and the back key end in Answer, which undoes this and runs the callback.
 */
#include "app/sdk/AdsDummyCanvas.h"

#include "framework/localization/UiUtility.h"
#include "platform/content/Assets.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/sound/Sound.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

namespace {

AdsDummyCanvas& FindOrMakeCanvas()
{
    Host& host = Host::Current();
    if (auto* canvas = host.Scenes().First<AdsDummyCanvas>())
        return *canvas;

    SceneObject& made = host.Scenes().Copy(host.Assets().Get<Template>("ui/AdsDummyCanvas"));
    // Kept alive so that a change of scene doesn't remove the panel and the next question finds it
    // again.
    host.Scenes().KeepAlive(made);
    return *made.Get<AdsDummyCanvas>();
}

} // namespace

void AdsDummyCanvas::Ask(PhoneTopic topic, std::function<void(PhoneOutcome)> onAnswer)
{
    constexpr const char* TextStems[] = {"Phone_Video", "Phone_Login", "Phone_Purchase"};
    // The topic's number is the index, so the stems must keep the order of PhoneTopic; topic 0
    // gets the title key Phone_Video_Title.
    const std::string stem = TextStems[static_cast<int>(topic)];

    AdsDummyCanvas& canvas = FindOrMakeCanvas();
    canvas._onAnswer = std::move(onAnswer);
    canvas.TextTitle->SetText(UiUtility::GetText(stem + "_Title"));
    canvas.TextQuestion->SetText(UiUtility::GetText(stem + "_Question"));
    canvas.TextAccept->SetText(UiUtility::GetText(stem + "_Accept"));
    canvas.Object().SetActive(true);
    Sound::Get().SetVolume(0);
}

void AdsDummyCanvas::AskForStandIn(PhoneStandIn& standIn)
{
    standIn.OnQuestion = [&standIn](PhoneTopic topic) {
        Ask(topic, [&standIn](PhoneOutcome outcome) { standIn.Decide(outcome); });
    };
    standIn.LoginFailureTextOf = [](PhoneOutcome outcome) {
        return UiUtility::GetText(outcome == PhoneOutcome::Refused ? "Phone_Login_Refused" : "Phone_Login_Offline");
    };
}

void AdsDummyCanvas::Created()
{
    BtnPhoneAccept->OnClick([this] { Answer(PhoneOutcome::Succeeds); });
    BtnPhoneClose->OnClick([this] { Answer(PhoneOutcome::Refused); });
    BtnPhoneFail->OnClick([this] { Answer(PhoneOutcome::Fails); });

    // Before the pages ask for the back key: it closes this panel, and not the page below.
    Host::Current().FrameLoop().InsertAfter(Phase::Arrivals, "AdsDummyCanvas", [canvas = Ref<AdsDummyCanvas>(this)] {
        // The canvas is tested first because it may be gone when this step runs. The key is taken
        // only while the panel is active; otherwise it is left for the pages.
        if (canvas && canvas->Object().IsActive() && Host::Current().Input().TakeKey(Key::Back))
            canvas->Answer(PhoneOutcome::Refused);
    });
}

void AdsDummyCanvas::Answer(PhoneOutcome outcome)
{
    Object().SetActive(false);
    Sound::Get().SetVolume(1);
    // The callback is moved out, and the panel hidden, before it runs. It may therefore ask the
    // next question without having that one erased or hidden.
    if (const auto onAnswer = std::exchange(_onAnswer, nullptr))
        onAnswer(outcome);
}

} // namespace AppLogic
