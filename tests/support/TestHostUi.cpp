#include "support/TestHostUi.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Finger.h"
#include "platform/ui/text/Label.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

using namespace Platform;

namespace Ui {

namespace {

bool IsInContent(std::string_view name)
{
    static const std::string trees = [] {
        std::ostringstream all;
        for (const char* folder : {"content/pages", "content/ui", "content/bubbles", "content/scenes"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
                if (file.path().extension() == ".json")
                    all << std::ifstream(file.path()).rdbuf() << file.path().stem();
        return all.str();
    }();
    return trees.find('"' + std::string(name) + '"') != trees.npos;
}

bool IsKnown(std::string_view name)
{
    const auto holdsIt = [&](const Canvas* canvas) { return canvas->Object().FirstBelowNamed(name) != nullptr; };
    return std::ranges::any_of(UiSystem::Get().Canvases(), holdsIt) || IsInContent(name);
}

} // namespace

SceneObject* Find(std::string_view path)
{
    const std::vector<SceneObject*> found = Finger::FindAll(path);
    return found.empty() ? nullptr : found.front();
}

bool IsShown(std::string_view path)
{
    if (Find(path))
        return true;
    std::istringstream names{std::string(path)};
    for (std::string name; std::getline(names, name, '/');)
        if (!IsKnown(name))
            throw std::invalid_argument("Nothing is named " + name);
    return false;
}

bool Press(std::string_view path)
{
    SceneObject* control = Find(path);
    return control && Press(*control);
}

bool Press(SceneObject& control)
{
    return Finger::Press(control);
}

void TapAt(Vec2 pixel)
{
    Finger::TapAt(pixel);
}

std::string TextOf(std::string_view path)
{
    const SceneObject* object = Find(path);
    const Label* label = object ? object->FirstBelow<Label>(/*activeOnly=*/true) : nullptr;
    if (!label)
        throw std::runtime_error("No label is shown at " + std::string(path));
    return label->Text();
}

} // namespace Ui
