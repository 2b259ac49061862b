#include "app/sdk/AdsDummyCanvas.h"

#include "framework/localization/UiUtility.h"
#include "platform/content/Assets.h"
#include "platform/host/Host.h"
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
    host.Scenes().KeepAlive(made);
    return *made.Get<AdsDummyCanvas>();
}

} // namespace

void AdsDummyCanvas::Ask(PhoneTopic topic, std::function<void(bool)> onAnswer)
{
    constexpr const char* TextStems[] = {"Phone_Video", "Phone_Login", "Phone_Purchase"};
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
        Ask(topic, [&standIn](bool isAccepted) {
            standIn.Decide(isAccepted ? PhoneOutcome::Succeeds : PhoneOutcome::Refused);
        });
    };
}

void AdsDummyCanvas::Created()
{
    BtnPhoneAccept->OnClick([this] { Answer(true); });
    BtnPhoneClose->OnClick([this] { Answer(false); });
}

void AdsDummyCanvas::Answer(bool isAccepted)
{
    Object().SetActive(false);
    Sound::Get().SetVolume(1);
    if (const auto onAnswer = std::exchange(_onAnswer, nullptr))
        onAnswer(isAccepted);
}

} // namespace AppLogic
