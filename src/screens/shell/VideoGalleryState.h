#pragma once

#include "screens/shell/NativeState.h"

namespace Brenvik::Velmora {

/// The phone's gallery of videos about the game. Entered with a video's id, or without for the one of the last push.
class VideoGalleryState : public NativeState {
public:
    using NativeState::NativeState;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
};

}
