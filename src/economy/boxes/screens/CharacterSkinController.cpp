/*
 * Fills in the skin's picture, the marker and the number of steps on its bar.
 */
#include "economy/boxes/screens/CharacterSkinController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/kit/Bar.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

void CharacterSkinController::SetData(Engine::Sprite* sprite, bool isMarkerVisible, int numberOfSkinParts) {
    stamp->SetIcon(sprite);
    marker->SetActive(isMarkerVisible);
    // At least one step, so a skin that reports 0 parts still gets a bar. The new count is set
    // before the bar is told to redraw.
    steps->steps = std::max(1, numberOfSkinParts);
    steps->MarkVertices();
}

void CharacterSkinController::Register() {
    using This = CharacterSkinController;
    Engine::Class<This, Engine::Component>("CharacterSkinController")
        .Field("Stamp", &This::stamp)
        .Field("Marker", &This::marker)
        .Field("Steps", &This::steps);
}

}
