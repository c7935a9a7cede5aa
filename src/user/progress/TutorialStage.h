#pragma once

namespace Brenvik::Velmora {

/// The steps of learning the game. Each is one bit of the stored tutorial mask.
enum class TutorialStage : int {
    None,
    RunningTutorial,
    TutorialBoxPickedUp,
    BoxesIntroTutorial,
    BoxOpeningTutorial,
    CollectTutorialBoxLoot,
    BuilderTutorial,
    HUBToCharacterSelection,
    CharacterTutorial,
    BuilderWorldUnlockTutorial,
    SpecialEventOpeningTutorial,
    BossTap,
    RooftopTutorial,
    GadgetRunningTutorial,
    GadgetIntroTutorial,
    FadgetPickedUpTutorial,
    GadgetScrollingTutorial,
    SecondGadgetPickedUpTutorial,
    FirstGadgetPickedUpTutorial,
    GadgetScrollTutorial
};

/// How far a step of a tutorial has come, for analytics.
enum class TutorialState : int { Show, Complete, Precomplete, Finished };

void RegisterTutorialStages();

}
