/*
 * Builds the tabbed debug panel out of pooled widgets. Repopulate stores the objects, OpenGUIDebug
 * makes a tab for each one still alive, and OpenSubGUIDebug fills the content from the members
 * that DebugMember finds. Clearing only switches widgets off, and TakeWidget hands them out again.
 * EachFrame keeps the visible labels and toggles in step with their members.
 */
#include "debug/panel/DebugSettings.h"

#include "debug/panel/DebugWidgets.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Reuses the first widget that is switched off and makes a new one only when none is free: with
// three tabs pooled and cleared, a fourth AddTab is the first to instantiate. The parent matters
// only for new widgets, so each pool has to keep to one parent.
template <class Widget> static Widget& TakeWidget(List<Ref<Widget>>& pool, const Widget& prefab, Transform* parent) {
    for (const Ref<Widget>& widget : pool) {
        // Tests the widget's own switch, not its state in the tree: under a hidden panel all
        // widgets are inactive in the tree, and ones in use would be handed out twice.
        if (widget->GetObject().ActiveSelf()) continue;
        widget->GetObject().SetActive(true);
        return *widget;
    }
    Widget& made = Instantiate(prefab, parent);
    pool.push_back(&made);
    return made;
}

template <class Widget> static void FreeWidgets(const List<Ref<Widget>>& pool) {
    for (const Ref<Widget>& widget : pool) widget->GetObject().SetActive(false);
}

template <class Widget> static void RefreshWidgets(const List<Ref<Widget>>& pool) {
    // Skips free widgets, which still hold their last member, perhaps of an object that is gone,
    // and does no work while the panel is hidden.
    for (const Ref<Widget>& widget : pool)
        if (widget->GetObject().ActiveInTree()) widget->Refresh();
}

// The callback is replaced even when no list is given. Tabs already on show do not change until
// OpenGUIDebug runs again.
void DebugSettings::Repopulate(std::optional<Objects> objects, Callback<DebugSettings&> whenDestroyed) {
    onUiDestroyed = std::move(whenDestroyed);
    if (objects) debuggableObjects = std::move(*objects);
}

void DebugSettings::CreateBasicDBGButtons() {
    ClearTabs();
    ClearContent();
    AddTab("GUI", [this] { OpenGUIDebug(); });
}

void DebugSettings::OpenGUIDebug() {
    ClearTabs();
    ClearContent();
    // Objects may have been destroyed since the last opening; they must go before the loop and the
    // last line dereference the entries.
    std::erase_if(debuggableObjects, [](const Ref<Object>& object) { return !object; });
    // Each action holds its own copy of the reference, so it does not depend on the list, which
    // Repopulate may replace.
    for (const Ref<Object>& object : debuggableObjects)
        AddTab(Type::Of(*object).DebugTab(), [this, object] { OpenSubGUIDebug(*object); });
    AddTab("Close", [this] { CloseGUIDebug(); });
    if (!debuggableObjects.empty()) OpenSubGUIDebug(*debuggableObjects[0]);
}

// Clears the content but not the tabs, so that a click on a tab swaps only what is below it.
void DebugSettings::OpenSubGUIDebug(Object& object) {
    ClearContent();
    for (const DebugMember& value : DebugMember::Of(object, DebugNote::As::Value)) {
        if (value.Is(Kind::Bool)) TakeWidget(toggleButtons, *togglePrefab, buttonsLayoutGroup).Show(value);
        // Int and float members get a slider. A value of any other kind, apart from bool, gets no
        // widget.
        if (value.Is(Kind::Int) || value.Is(Kind::Float))
            TakeWidget(contentSliders, *sliderPrefab, contentLayoutGroup).Show(value);
    }
    for (const DebugMember& value : DebugMember::Of(object, DebugNote::As::Label))
        TakeWidget(labelButtons, *labelPrefab, labelsParent).Show(value);
    for (const DebugMember& method : DebugMember::Of(object, DebugNote::As::Button))
        TakeWidget(contentButtons, *buttonPrefab, buttonsLayoutGroup).AddAction(method.Caption(), [method] {
            method.Call();
        });
    // Runs last, when the widgets are in place; visible labels and toggles pick up what these
    // methods change in the next EachFrame.
    for (const DebugMember& method : DebugMember::Of(object, DebugNote::As::Opening)) method.Call();
}

void DebugSettings::AddTab(const std::string& caption, std::function<void()> action) {
    TakeWidget(tabButtons, *buttonPrefab, tabLayoutGroup).AddAction(caption, std::move(action));
}

void DebugSettings::ClearTabs() { FreeWidgets(tabButtons); }

void DebugSettings::ClearContent() {
    FreeWidgets(contentButtons);
    FreeWidgets(toggleButtons);
    FreeWidgets(contentSliders);
    FreeWidgets(labelButtons);
}

// Sliders are left out: they read their member when shown or moved.
void DebugSettings::EachFrame() {
    RefreshWidgets(labelButtons);
    RefreshWidgets(toggleButtons);
}

void DebugSettings::WhenDestroyed() {
    if (onUiDestroyed) onUiDestroyed(*this);
}

void DebugSettings::Register() {
    Class<DebugSettings, Component>("DebugSettings")
        .Field("TabLayoutGroup", &DebugSettings::tabLayoutGroup)
        .Field("ContentLayoutGroup", &DebugSettings::contentLayoutGroup)
        .Field("ButtonsLayoutGroup", &DebugSettings::buttonsLayoutGroup)
        .Field("LabelsParent", &DebugSettings::labelsParent)
        .Field("ButtonPrefab", &DebugSettings::buttonPrefab)
        .Field("SliderPrefab", &DebugSettings::sliderPrefab)
        .Field("TogglePrefab", &DebugSettings::togglePrefab)
        .Field("LabelPrefab", &DebugSettings::labelPrefab);
}

}
