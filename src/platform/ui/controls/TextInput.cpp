#include "platform/ui/controls/TextInput.h"

#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/text/Label.h"

#include <utility>

namespace Platform {

namespace {

void RemoveLastCharacter(std::string& text)
{
    const auto continuesCharacter = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (!text.empty() && continuesCharacter(text.back()))
        text.pop_back();
    if (!text.empty())
        text.pop_back();
}

} // namespace

void TextInput::SetText(std::string_view text)
{
    std::string taken;
    for (int units = 0; !text.empty();) {
        const char32_t character = TakeCodePoint(text);
        if (character < U' ')
            continue;
        units += character > 0xFFFF ? 2 : 1;
        if (Limit > 0 && units > Limit)
            break;
        AppendCodePoint(taken, character);
    }
    if (taken == _text)
        return;
    _text = taken;
    Show();
    Changed.Call(taken);
}

void TextInput::Selected()
{
    _isEditing = true;
    Show();
}

void TextInput::Deselected()
{
    if (!_isEditing)
        return;
    _isEditing = false;
    Show();
}

void TextInput::Update()
{
    if (!_isEditing || !TakesInput())
        return;
    Input& input = Host::Current().Input();
    input.SetTextField(OwnRect().ScreenRect());
    for (std::string_view typed = input.TypedText(); !typed.empty();) {
        std::string text = _text;
        if (const char32_t character = TakeCodePoint(typed); character == U'\b')
            RemoveLastCharacter(text);
        else
            AppendCodePoint(text, character);
        SetText(text);
    }
    if (input.WentDown(Key::Enter))
        UiSystem::Get().Select(nullptr);
}

void TextInput::Disabled()
{
    // What lies below may be going too, so nothing is shown.
    if (std::exchange(_isEditing, false))
        UiSystem::Get().Select(nullptr);
}

void TextInput::Show()
{
    TypedText->SetTags(false);
    TypedText->SetText(_text);
    if (Hint)
        Hint->Object().SetActive(_text.empty() && !_isEditing);
    if (Caret)
        Caret->Object().SetActive(_isEditing);
}

} // namespace Platform
