#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

class AppShortcutManager;

class AppShortcutPlugin : public Engine::Component {
public:
    Engine::Wired<AppShortcutManager> appShortcutManager;

    void SetAppShortcuts(const std::string& shortcuts);

    static void Register();

private:
    void OnAppShortcut(const std::string& shortcutId);
};

}
