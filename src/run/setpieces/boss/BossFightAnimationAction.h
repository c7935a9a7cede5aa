#pragma once

namespace Brenvik::Velmora {

/// What a boss and those around it are told to play. "QTE" is the attack in which the player taps.
enum class BossFightAnimationAction : int {
    None,
    FightIntro,
    FightOutro,
    Running,
    Shooting,
    SpecialShooting,
    QTEIntroTransition,
    QTEFail,
    QTEHit,
    QTEPartTransition,
    CageOpen,
    Crash,
    QTETransformation,
    BuilderWelcome,
    BuilderWelcomeNoCage,
    BuilderFar,
    BuilderCloseIntro,
    BuilderCloseLoop,
    BuilderCloseOutro,
    CagelessWin,
    CrashSpecial,
    HUBBossIntro,
    HubEnd, // the fly-by in a run without a fight
    IntroStoryRunnerWelcome,
    IntroStoryTutorialSpawn
};

/// What the hero attacks. The stages follow each other as the boss's health falls.
enum class BossFightAnimationStage : int { Engine1, Engine2, Boss, Cage };

enum class BossBuilderLoopAnimation : int { CloseLoop1, CloseLoop2, CloseAction1 };

enum class BossFightCagedCharacterType : int { Mirena, Dorvo, Tibbo, Osker };

}
