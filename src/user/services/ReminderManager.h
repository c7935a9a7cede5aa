#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: reminders that call the player back.
class ReminderManager : public Engine::Object {
public:
    void OnAppStartOrResume() {}
    void OnAppPause() {}
};

}
