#pragma once

#include "events/missions/cells/EventCellView.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// A mission with a run of its own, under the picture of its world.
class SpecialEventRunnerCellView : public EventCellView {
public:
    void Render() override;
    /// Turns the video button of a locked mission on or off, and reports the offer if it is on.
    void RefreshVideoOffer();

    static void Register();

private:
    void ShowSurprise();

    Engine::Ref<Engine::Image> backgroundForSpecialEvent;
    Engine::Ref<Engine::Sprite> surpriseIcon;
    Engine::Ref<Piece> timerText; // the seconds of the last try
    Engine::Ref<GameActionButton> goButton, claimButton, watchVideoButton;
    bool isInfoVariant = false;                 // it offers neither a run nor a video
    Engine::Ref<Engine::SceneObject> videoSign; // but tells with this that the mission costs one
};

}
