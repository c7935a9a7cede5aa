#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class DebugButton;
class DebugSlider;
class DebugToggle;
class DebugUILabel;

/// A panel with a tab for each object that it is given. A tab shows what the object's class has marked when it
/// registered: `DebugValue`, `DebugLabel`, `DebugButton`, `DebugOpening` and `DebugTab` of `Engine::Class`.
class DebugSettings : public Engine::Component {
public:
    using Objects = Engine::List<Engine::Ref<Engine::Object>>;

    /// Without a list the earlier one stays.
    void Repopulate(std::optional<Objects> objects, Engine::Callback<DebugSettings&> whenDestroyed);

    /// Shows the tabs, and the content of the first.
    virtual void OpenGUIDebug();
    virtual void CloseGUIDebug() { CreateBasicDBGButtons(); }
    /// Leaves only the tab that opens the panel.
    virtual void CreateBasicDBGButtons();

    void WhenCreated() override { CreateBasicDBGButtons(); }
    void EachFrame() override;
    void WhenDestroyed() override;

    static void Register();

private:
    void OpenSubGUIDebug(Engine::Object& object);
    void AddTab(const std::string& caption, std::function<void()> action);
    void ClearTabs();
    void ClearContent();

    Engine::Ref<Engine::Transform> tabLayoutGroup, contentLayoutGroup, buttonsLayoutGroup, labelsParent;
    Engine::Ref<DebugButton> buttonPrefab;
    Engine::Ref<DebugSlider> sliderPrefab;
    Engine::Ref<DebugToggle> togglePrefab;
    Engine::Ref<DebugUILabel> labelPrefab;

    // Widgets are never destroyed: those that are switched off are free.
    Engine::List<Engine::Ref<DebugButton>> tabButtons, contentButtons;
    Engine::List<Engine::Ref<DebugToggle>> toggleButtons;
    Engine::List<Engine::Ref<DebugSlider>> contentSliders;
    Engine::List<Engine::Ref<DebugUILabel>> labelButtons;

    Objects debuggableObjects;
    Engine::Callback<DebugSettings&> onUiDestroyed;
};

}
