#pragma once

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class Piece;

/// A line of the story, which a player reads once in a game, at the moment in which it becomes true.
class StoryLine : public Engine::Component {
public:
    Engine::Ref<Piece> first, second; // the second shows what stands behind a line break
    Engine::Ref<Pentaro::Orrin::OrrinSequence> sequence;
    float after = 0; // seconds until it shows

    /// Shows the text of that key, unless this player has read it before.
    void Say(const std::string& key);
    /// Takes away at once what still stands there.
    void End();

    static void Register();
};

}
