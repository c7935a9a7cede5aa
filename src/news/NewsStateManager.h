#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the pages of news, with states of their own.
class NewsStateManager : public Engine::Object {
public:
    void Init() {}

    bool IsActive() const { return false; }
    std::string LevelName() const { return {}; } // the scene of the pages
    void OnUpdate() {}
    void OnAppPause() {}
    void OnAppResume() {}
    bool OnBackPress() { return false; }
};

}
