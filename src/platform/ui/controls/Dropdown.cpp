#include "platform/ui/controls/Dropdown.h"

#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/text/Label.h"

#include <algorithm>

namespace Platform {
namespace {

int OrderAround(const SceneObject& object)
{
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (const Canvas* canvas = above->Get<Canvas>(); canvas && canvas->Order)
            return *canvas->Order;
    return 0;
}

} // namespace

void Dropdown::SetOptions(std::vector<std::string> texts)
{
    _texts = std::move(texts);
    Fold();
    SetValueWithoutTelling(_value);
}

void Dropdown::SetValue(int value)
{
    const int before = _value;
    SetValueWithoutTelling(value);
    if (_value != before)
        Changed.Call(_value);
}

void Dropdown::SetValueWithoutTelling(int value)
{
    _value = std::max(std::min(value, static_cast<int>(_texts.size()) - 1), 0);
    Text->SetText(_texts.empty() ? "" : _texts[_value]);
}

void Dropdown::Created()
{
    Object().GetOrAdd<Button>().OnClick([this] { Unfold(); });
    BtnBeside->OnClick([this] { Fold(); });
}

void Dropdown::Unfold()
{
    List->GetOrAdd<Canvas>().Order = OrderAround(Object()) + 1;
    List->SetActive(true);
    while (Options->Children().size() < _texts.size())
        AddRow();

    for (int index = 0; SceneObject * row : Options->Children()) {
        row->SetActive(index < std::ssize(_texts));
        if (row->OwnActive())
            row->FirstBelow<Label>()->SetText(_texts[index]);
        if (SceneObject* mark = row->Child("Mark"))
            mark->SetActive(index == _value);
        ++index;
    }
}

void Dropdown::Fold()
{
    if (List)
        List->SetActive(false);
}

void Dropdown::AddRow()
{
    SceneObject& row = Host::Current().Scenes().Copy(*OptionTemplate, Options.Get());
    const int index = row.SiblingIndex();
    row.SetName("Option" + std::to_string(index));
    row.GetOrAdd<Button>().OnClick([this, index] {
        Fold();
        SetValue(index);
    });
}

} // namespace Platform
