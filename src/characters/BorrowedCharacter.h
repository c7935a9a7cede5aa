#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"

namespace Brenvik::Velmora {

class CharacterInstance;

/// A hero who stands on a screen's own stage for a while, and is then put back as found. The owner gives the hero back
/// before the stage is destroyed.
class BorrowedCharacter {
public:
    /// Moves the hero under that parent and onto its layer, since a stage's cameras see only their own. Taking the
    /// same hero again keeps the first place in mind.
    void Take(CharacterInstance& hero, Engine::Transform& parent);
    /// Position and angles are in the world.
    void Place(Engine::Vector3 position, Engine::Vector3 angles);
    void GiveBack();
    /// None while nobody is borrowed.
    CharacterInstance* Get() const;

private:
    void MoveToLayer(Engine::Transform& part, int layer);

    Engine::Ref<CharacterInstance> character;
    Engine::Ref<Engine::Transform> previousParent;
    Engine::Vector3 previousPosition{0}, previousGraphicsPosition{0}, previousGraphicsScale{1};
    Engine::Rotation previousGraphicsRotation = Engine::NoRotation;
    std::vector<std::pair<Engine::Ref<Engine::SceneObject>, int>> previousLayers;
};

}
