#pragma once

#include "platform/scene/Component.h"

#include <string>

namespace Vornet {

/// Keeps the label on its object in the right words, font and style for the language.
/// Without a font type and style that the configuration knows it leaves the label alone.
class LocalizationText : public Platform::Component {
public:
    bool IgnoreMaterialPreset = false;
    bool UseIDT = true; // false: code writes the text, and only font and style follow the language
    std::string IDT;
    std::string FontTypeName;
    std::string FontStyleName;
    bool IsForceUseLanguage = false;
    std::string ForceUseLanguage;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, IgnoreMaterialPreset, UseIDT, IDT, FontTypeName, FontStyleName, IsForceUseLanguage, ForceUseLanguage);
    }

    /// Call it after changing a field. A label that isn't working catches up when it is enabled.
    void UpdateLocalization();
    std::string GetText() const;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    const std::string& Language() const;
};

} // namespace Vornet
