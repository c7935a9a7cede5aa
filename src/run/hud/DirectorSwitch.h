#pragma once

#include "engine/animation/Timeline.h"

namespace Brenvik::Velmora {

/// Lets the timelines that show and hide a panel take turns.
class DirectorSwitch {
public:
    /// Plays the director from its start, or its end at once. Returns false, and does nothing, if it is the current
    /// one.
    bool SwitchTo(Engine::TimelinePlayer& director, bool instant) {
        if (current.Get() == &director) return false;
        if (current) current->SetEnabled(false);
        current = &director;
        director.SetEnabled(true);
        director.initialTime = instant ? director.Duration() : 0;
        director.SetTime(director.initialTime);
        director.Play();
        if (instant) director.Evaluate();
        return true;
    }

    /// Stops the current director. The next switch plays, whichever it is to.
    void Stop() {
        if (current) current->Stop();
        current = nullptr;
    }

    /// Shows the end of the current director, for a panel that was switched off in the middle of it.
    void RestorePose() {
        if (!current) return;
        current->SetTime(current->Duration());
        current->Evaluate();
    }

private:
    Engine::Ref<Engine::TimelinePlayer> current;
};

}
