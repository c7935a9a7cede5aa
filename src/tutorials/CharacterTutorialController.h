/*
 * Takes the calls of the heroes' screen and changes nothing; no method returns a value, so a
 * caller learns nothing from it.
 */
#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CharacterManager;
class CharacterSelectionController;
class CharacterSelectionUIController;
class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: what the game teaches on the heroes' screen.
class CharacterTutorialController : public Engine::Component {
public:
    // None of the references is kept, so this object puts no demand on their lifetime.
    void Init(TutorialManager&, CharacterManager&, VqBigQueryTracker&, CharacterSelectionController&,
              CharacterSelectionUIController&) {}
    void TryStartTutorial(CharacterType) {}
    void TryStopTutorial() {}
    void OnSkinButtonClicked() {}
    void OnCharacterButtonClicked(CharacterType) {}
};

}
