#pragma once

#include "characters/CharacterType.h"
#include "tutorials/ScreenTutorialController.h"

namespace Brenvik::Velmora {

class CharacterManager;
class CharacterSelectionController;
class CharacterSelectionUIController;
class SkinData;

/// Leads to the outfit that has got a new part: first to its hero, then to its stamp.
class CharacterTutorialController : public ScreenTutorialController {
public:
    Engine::Ref<Engine::Rectangle> dummySkinButton; // keeps the place of the lifted stamp in its row

    void Init(TutorialManager& tutorials, CharacterManager& characters, VqBigQueryTracker& tracker,
              CharacterSelectionController& sceneController, CharacterSelectionUIController& uiController);
    /// Takes the hero on the pedestal.
    void TryStartTutorial(CharacterType type);
    void TryStopTutorial();
    void OnCharacterButtonClicked(CharacterType type);
    void OnSkinButtonClicked();

    static void Register();

private:
    static constexpr Step ShowSkin{TutorialStage::CharacterTutorial, 2, "character-skin-show"};

    Engine::Routine Teach();
    Engine::Transform* FindCharacterButton() const;
    void HighlightSkinButton();
    void PointAtSkinButton();

    Engine::Wired<CharacterManager> characterManager;
    Engine::Ref<CharacterSelectionController> scene;
    Engine::Ref<CharacterSelectionUIController> screen;
    Engine::Ref<SkinData> tutorialSkinData;
    CharacterType tutorialCharacterType = CharacterType::None;
    Engine::Ref<Engine::Rectangle> skinButton;
    bool tutorialInProgress = false;
    bool didClickCharacter = false;
    bool didClickSkin = false;
};

}
