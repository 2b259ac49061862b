#include "ui/pieces/TabBar.h"

#include "framework/audio/ClickSound.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void TabBar::Choose(int index)
{
    _chosenIndex = index;
    for (const SceneObject* tab : Object().Children())
        tab->Get<Tab>()->SetChosen(tab->SiblingIndex() == index);
}

void Tab::SetChosen(bool isChosen)
{
    _chosen->SetActive(isChosen);
    Text->SetOverrideColour(isChosen ? std::nullopt : std::optional(_offColour));
}

void Tab::Created()
{
    SetChosen(Object().SiblingIndex() == Bar().ChosenIndex());
    OnClickWithSound(*Object().Get<Button>(), [this] {
        Bar().Choose(Object().SiblingIndex());
        Bar()._chosen.Call(Bar().ChosenIndex());
    });
}

TabBar& Tab::Bar() const
{
    return *Object().Parent()->Get<TabBar>();
}

} // namespace AppLogic
