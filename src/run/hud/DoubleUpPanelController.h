#pragma once

#include "engine/objects/Component.h"
#include "engine/values/DateTime.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// Tells that seasonal tokens count twice in this run, and for how long in the next ones.
class DoubleUpPanelController : public Engine::Component {
public:
    Engine::Ref<Engine::Image> seasonalTokenIcon;
    Engine::Ref<Engine::Text> doubleUpTimerText;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> doubleUpOrrinSequence;

    /// `endTime` is a local time of today. Without a token, the authored picture stays.
    void ShowDoubleUp(Engine::Sprite* token, Engine::TimeSpan endTime);
    void Hide();
    void OnUpdate();

    static void Register();

private:
    Engine::DateTime end;
    int64_t shownSeconds = -1;
    bool showing = false;
};

}
