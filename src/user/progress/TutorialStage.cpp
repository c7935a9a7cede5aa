/*
 * Registers the tutorial stages with the engine under their names, so that each text stands for
 * one value of the enumeration. The values come from the order in the enumeration, and
 * `TutorialManager::BitOf` turns them into bits of the stored mask.
 */
#include "user/progress/TutorialStage.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// A new stage belongs at the end of the enumeration and also in this list. Inserting one in the
// middle would shift the later values, and masks already stored would then mean other stages. For
// example, `CollectTutorialBoxLoot` is 5 and so bit 32; a stage put before it would make it 64.
void RegisterTutorialStages() {
    using enum TutorialStage;
    // Some names differ by little but are separate stages: `GadgetScrollingTutorial` is 16 and
    // `GadgetScrollTutorial` is 19, and `IsGadgetScrollTutorialDone` looks at the latter.
    Engine::Enumeration<TutorialStage>("TutorialStage",
                                       {
                                           {"None", None},
                                           {"RunningTutorial", RunningTutorial},
                                           {"TutorialBoxPickedUp", TutorialBoxPickedUp},
                                           {"BoxesIntroTutorial", BoxesIntroTutorial},
                                           {"BoxOpeningTutorial", BoxOpeningTutorial},
                                           {"CollectTutorialBoxLoot", CollectTutorialBoxLoot},
                                           {"BuilderTutorial", BuilderTutorial},
                                           {"HUBToCharacterSelection", HUBToCharacterSelection},
                                           {"CharacterTutorial", CharacterTutorial},
                                           {"BuilderWorldUnlockTutorial", BuilderWorldUnlockTutorial},
                                           {"SpecialEventOpeningTutorial", SpecialEventOpeningTutorial},
                                           {"BossTap", BossTap},
                                           {"RooftopTutorial", RooftopTutorial},
                                           {"GadgetRunningTutorial", GadgetRunningTutorial},
                                           {"GadgetIntroTutorial", GadgetIntroTutorial},
                                           {"FadgetPickedUpTutorial", FadgetPickedUpTutorial},
                                           {"GadgetScrollingTutorial", GadgetScrollingTutorial},
                                           {"SecondGadgetPickedUpTutorial", SecondGadgetPickedUpTutorial},
                                           {"FirstGadgetPickedUpTutorial", FirstGadgetPickedUpTutorial},
                                           {"GadgetScrollTutorial", GadgetScrollTutorial},
                                       });
}

}
