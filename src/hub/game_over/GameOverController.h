#pragma once

#include "characters/BorrowedCharacter.h"
#include "engine/content/Held.h"
#include "engine/maths/Maths.h"
#include "kinds/Worlds.h"
#include "screens/stack/SceneController.h"

namespace Brenvik::Velmora {

class CharacterInstance;
class FadeInFadeOutController;
class PaperFrame;
class PictureLens;
class RunnerStateData;
class SeasonalTokenEventManager;
class VideoBoxController;

/// The stage after a run: the hero sits on the edge of a poster. It shows, and borrows the hero, from `Init` to
/// `OnExit`.
class GameOverController : public SceneController {
public:
    /// What lies behind the poster after a run on an island.
    struct Place {
        Worlds world = Worlds::None;
        Engine::AssetReference<Engine::SceneObject> scenery;
    };

    Engine::Ref<Engine::Transform> characterParent;
    Engine::Ref<VideoBoxController> videoBoxController;
    Engine::List<Place> places; // the first one serves where there is no other
    Engine::Ref<FadeInFadeOutController> fadeInFadeOutController;
    Engine::Ref<PaperFrame> paper;
    Engine::Ref<PictureLens> lens;             // of the camera that shows hero and paper
    Engine::Vector3 targetPosition{0};         // of the hero, in the world
    Engine::Vector3 targetRotation{0};         // degrees
    Engine::Vector3 seFailedTargetRotation{0}; // after a mission that failed
    // The hero's scale grows from 0 to its most between these heights of free room.
    float minCharacterSpace = 1;
    float maxCharacterSpace = 5.4f;
    float maxScale = 1;

    bool isDMRouletteBox = false; // the video box shows the partner edition's variant

    /// Does nothing without a character.
    void Init(CharacterInstance* hero, bool isVideoAvailable, bool hasSpecialEventFailed);
    /// The earlier in a frame, the more of it a worker has painted when it is drawn.
    void ShowPlaceOf(const RunnerStateData* run);
    void OnExit();
    /// The hero comes in anew, and leaves room for the video's box if there is one.
    void PlayIntroAnim(bool isVideoAvailable);
    void ScaleCharacterParent(float space);
    /// Puts the paper's edge, and the hero on it, so many units of the interface above the bottom.
    void SetFootHeight(float height);
    /// Keeps the video box beside its tab, which stands at the right edge of a screen so many units wide.
    void SetScreenWidth(float width);

    void TryToShowVideoBox();
    void SetVideoBoxToken(SeasonalTokenEventManager& tokenEventManager);
    void HideVideoBox();

    void OnAwake() override;
    void OnUnload() override;

    static void Register();

private:
    void SetPositionAtShowDMRouletteBox();

    BorrowedCharacter character;
    Engine::Ref<Engine::SceneObject> scenery;
    Worlds sceneryWorld = Worlds::None;
    bool specialEventFailed = false;
    bool videoAvailable = false;
    Engine::Vector3 videoBoxPlace{0}; // on a screen no wider than the picture
};

}
