#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Graphic;
}

namespace Brenvik::Velmora {

class Piece;
class WorldLook;

/// Keeps what stands on the sky readable in every world: ink on a light sky, paper on a dark one. The colours of the
/// next world come softly.
class SkyColours : public Engine::Component {
public:
    Engine::List<Engine::Ref<Piece>> pieces;
    Engine::List<Engine::Ref<Engine::Graphic>> onSun;   // these take the world's colour of the score
    Engine::List<Engine::Ref<Engine::Graphic>> suns;    // and these that of its sun
    Engine::List<Engine::Ref<Engine::Graphic>> grounds; // and these that of its near peaks' shade

    void EachLateFrame() override;

    static void Register();

private:
    Engine::Ref<const WorldLook> shownFor, before;
    float fade = 1; // how far the colours have come from the one before
};

}
