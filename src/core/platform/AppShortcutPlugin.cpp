#include "core/platform/AppShortcutPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppShortcutManager.h"
#include "core/util/Assert.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void AppShortcutPlugin::SetAppShortcuts(const std::string& shortcuts) {
    AndroidPluginManager::Instance().ActivityCall("setAppShortcuts", {shortcuts});
}

void AppShortcutPlugin::OnAppShortcut(const std::string& shortcutId) {
    Assert::HasText(shortcutId, "shortcutId");
    appShortcutManager->AppShortcutTriggered(shortcutId);
}

void AppShortcutPlugin::Register() {
    Engine::Class<AppShortcutPlugin, Engine::Component>("AppShortcutPlugin")
        .Call("_OnAppShortcut", &AppShortcutPlugin::OnAppShortcut);
}

}
