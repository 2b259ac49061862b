/*
 * Looks up texts in the current language and fills in their arguments, and fits one rect into
 * another. The overloads with arguments look up first and then pass the result to `Filled`.
 */
#include "framework/localization/UiUtility.h"

#include "framework/localization/LocalizationConfig.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"

namespace Vornet {

namespace {

std::string Filled(std::string text, std::initializer_list<UiUtility::Argument> arguments)
{
    for (size_t i = 0; i < arguments.size(); ++i) {
        // Placeholders count from 0 and must appear exactly so: "Level {0}" with two arguments
        // lacks "{1}" and comes back with "{0}" unfilled. The same happens to an id shown for want
        // of a text, if it has no placeholders.
        if (text.find("{" + std::to_string(i) + "}") == std::string::npos)
            return text;
    }
    return Platform::FillFrom(text, arguments);
}

} // namespace

std::string UiUtility::GetText(std::string_view id)
{
    return LocalizationStringConfig::Instance().GetCurrentText(id);
}

std::string UiUtility::GetText(std::string_view id, bool& isTranslated)
{
    const std::string text = GetText(id);
    isTranslated = !text.empty();
    return isTranslated ? text : std::string(id);
}

std::string UiUtility::GetText(std::string_view id, const Argument& format1)
{
    return Filled(GetText(id), {format1});
}

std::string UiUtility::GetText(std::string_view id, const Argument& format1, const Argument& format2)
{
    return Filled(GetText(id), {format1, format2});
}

std::string UiUtility::GetText(
    std::string_view id, const Argument& format1, const Argument& format2, const Argument& format3)
{
    return Filled(GetText(id), {format1, format2, format3});
}

void UiUtility::SetAndStretchToParentSize(Platform::UiRect& rect, Platform::UiRect& parent)
{
    rect.Object().SetParent(&parent.Object());
    // Local position and scale are relative to the parent, so they are reset after the rect hangs
    // below it.
    rect.Object().SetLocalPosition(Platform::Vec3(0));
    rect.Object().SetLocalScale(Platform::Vec3(1));
    rect.SetPivot(Platform::Vec2(0.5f));
    rect.StretchToParent();
}

} // namespace Vornet
