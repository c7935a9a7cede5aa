#pragma once

#include "engine/objects/Callbacks.h"

namespace Brenvik {

class AppShortcutPlugin;

/// Shortcuts on the app's icon.
class AppShortcutManager {
public:
    Engine::Wired<AppShortcutPlugin> appShortcutPlugin;
    Engine::Callback<const std::string&> onAppShortcut; // takes the shortcut's id

    void AppShortcutTriggered(const std::string& shortcutId) { onAppShortcut(shortcutId); }
};

}
