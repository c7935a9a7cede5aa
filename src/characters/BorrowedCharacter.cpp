#include "characters/BorrowedCharacter.h"

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

CharacterInstance* BorrowedCharacter::Get() const { return character.Get(); }

void BorrowedCharacter::Take(CharacterInstance& hero, Transform& parent) {
    Transform& model = hero.characterController->GetTransform();
    if (&hero != Get()) {
        GiveBack();
        const Transform& graphics = *hero.characterController->characterTransform;
        character = &hero;
        previousParent = model.Parent();
        previousPosition = model.Position();
        previousGraphicsPosition = graphics.LocalPosition();
        previousGraphicsScale = graphics.LocalScale();
        previousGraphicsRotation = graphics.LocalRotation();
    }
    model.SetParent(&parent, false);
    MoveToLayer(model, parent.GetObject().layer);
}

void BorrowedCharacter::MoveToLayer(Transform& part, int layer) {
    SceneObject& object = part.GetObject();
    if (object.layer != layer) previousLayers.emplace_back(&object, std::exchange(object.layer, layer));
    for (Transform* child : part.Children()) MoveToLayer(*child, layer);
}

void BorrowedCharacter::Place(Vector3 position, Vector3 angles) {
    Transform& graphics = *character->characterController->characterTransform;
    graphics.SetPosition(position);
    graphics.SetWorldRotation(FromEuler(angles));
}

void BorrowedCharacter::GiveBack() {
    for (auto& [object, layer] : std::exchange(previousLayers, {}))
        if (object) object->layer = layer;
    const Ref<CharacterInstance> hero = std::exchange(character, nullptr);
    if (!hero) return;
    Transform& model = hero->characterController->GetTransform();
    Transform& graphics = *hero->characterController->characterTransform;
    model.SetParent(previousParent, false);
    graphics.SetLocalPosition(previousGraphicsPosition);
    graphics.SetLocalScale(previousGraphicsScale);
    graphics.SetLocalRotation(previousGraphicsRotation);
    model.SetPosition(previousPosition);
}

}
