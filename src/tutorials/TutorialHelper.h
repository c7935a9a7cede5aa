#pragma once

#include <optional>

#include "engine/objects/Ref.h"
#include "screens/states/GameStates.h"

namespace Engine {
class Canvas;
class Rectangle;
class SceneObject;
class Transform;
}

namespace Brenvik::Velmora {

class DimBackgroundController;
class TutorialHelperController;
class VqGameStateManager;

/// What the hand does. The names are the bookmarks of its sequence.
enum class TutorialMode : int { Point, Click, SwipeLeft, SwipeRight, SwipeUp, SwipeDown, FastClick };

/// The overlay that all tutorials share: one pointing hand, and one dim layer above which buttons are lifted. Leaving
/// a state that is no pop-up takes both down. Until `Instantiate` has made them, nothing shows.
class TutorialHelper {
public:
    static inline Engine::Wired<VqGameStateManager> gameStateManager;

    /// Only the first call makes the hand and the dim layer. They last as long as the overlay canvas.
    static void Instantiate(const Engine::SceneObject& handTemplate, const Engine::SceneObject& dimTemplate,
                            Engine::Canvas& main, Engine::Canvas& overlay);
    /// Forgets the target, hides the hand, and takes the dim layer away.
    static void Reset();

    /// At 0 degrees a pointing hand comes from the right, at 90 from above.
    static void SetTargetAndRotation(Engine::Transform* element, float degrees);
    static void SetData(TutorialMode newMode) { mode = newMode; }
    /// Resets the overlay instead if another state is current than the last `ShowWithDelay` named.
    static void Show();
    /// Replaces a show that is still pending. Without a state the hand shows over any.
    static void ShowWithDelay(float seconds, std::optional<GameStates> state = std::nullopt);
    /// Also cancels a pending show.
    static void Hide();
    /// Takes the hand out of sight while something lies over what it points at.
    static void Cover(bool covered);
    static void ShowGOText();
    /// What the hand points at; none while it is hidden.
    static Engine::Transform* ShownTarget();

    /// With neither flag the layer becomes invisible, but goes on taking touches.
    static void DimBackground(bool enable, bool unblock = true);
    /// See `DimBackgroundController::AddToBackground`.
    static void AddToBackground(Engine::Rectangle& element, bool isLayoutGroup, bool reparent);
    /// The layer covers everything, or only the main screens.
    static void ChangeDimParent(bool overlay);

private:
    static void OnStatePreExit();
    static void Undim();

    static inline Engine::Ref<TutorialHelperController> hand;
    static inline Engine::Ref<DimBackgroundController> dim;
    static inline Engine::Ref<Engine::Transform> mainRoot, overlayRoot, target;
    static inline TutorialMode mode = TutorialMode::Point;
    static inline std::optional<GameStates> targetState;
};

}
