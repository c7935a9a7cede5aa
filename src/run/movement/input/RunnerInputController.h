#pragma once

#include <optional>
#include <vector>

#include "run/movement/kinematics/MoveActions.h"
#include "screens/touch/TouchController.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;

/// Turns swipes, the arrow keys and WASD into moves of the running character. A swipe counts as soon as it is long
/// enough, or when the finger lifts. Only the finger that came down last is followed, and may swipe again after it
/// rests or turns. Lengths are inches of screen.
class RunnerInputController : public TouchController {
public:
    enum class InputDirection : int { Up, Down, Left, Right, Last }; // `Last` is no swipe

    /// The latest strokes that were measured.
    struct InputStatistics {
        static constexpr size_t Capacity = 256;
        struct TouchHistoryItem {
            Engine::Vector3 start;
            Engine::Vector3 end;
            bool valid;
            InputDirection inputDir;
        };
        std::vector<TouchHistoryItem> touchHistory;

        void AddTouch(Engine::Vector3 start, Engine::Vector3 end, bool valid, InputDirection direction);
    };

    static constexpr const char* Tag = "RunnerInputController";
    static constexpr float VerticalAxisAngle = 75;    // degrees that count as up, and as down
    static constexpr float HorizontalAxisAngle = 105; // degrees that count as left, and as right

    // Content sets these.
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    float minDistance = 0.11f;        // the shortest swipe
    float minDragDistVertical = 1.5f; // times as long for an up swipe whose finger is still moving
    float minDragDistHorizontal = 2;  // the same for the other three
    float maxStatDist = 0.2f;         // a step of 1/60 s below this part of the shortest swipe is slow
    float maxAcumulations = 2;        // slow steps that a stroke bears before it starts anew

    bool enableDebug = false;
    std::optional<InputStatistics> inputStats; // not kept in release builds

    void Init();
    void Reset();
    void UpdateMinMoveDistance();
    /// With `special` every swipe is up or down.
    void SetSwipeSwipeSettings(bool special);
    /// Switching it on drops the moves that are still queued. A swipe of the last moment counts: the player saw the
    /// hero land.
    void EnableInput(bool enable);
    bool InputEnabled() const { return inputEnabled; }
    void RegisterTouchController(bool enable);
    void ToggleInputDebug() { enableDebug = !enableDebug; }

    void OnUpdate() override;
    bool HandleTouch(const TouchWrapper& touch) override;

    void SwipeUp(bool mayQueue);
    void SwipeDown(bool mayQueue);
    void SwipeLeft(bool mayQueue);
    void SwipeRight(bool mayQueue);

    void WhenDisabled() override { Reset(); }
    static void Register();

private:
    /// The latest swipe that came while the hero took none.
    struct EarlySwipe {
        MoveActions move = MoveActions::None;
        double time = 0; // seconds since the game's start
    };

    void Swipe(MoveActions move, bool mayQueue);
    void CarryOutEarlySwipe();
    void TrackMove(const TouchWrapper& touch);
    /// Returns whether the stroke up to this touch was a swipe.
    bool TouchedToMove(const TouchWrapper& touch, bool fromMove);
    InputDirection DirectionOf(Engine::Vector3 stroke) const;
    float Inches(Engine::Vector3 pixels) const;

    bool inputEnabled = true;
    float usableVerticalAxisAngle = VerticalAxisAngle;
    float usableHorizontalAxisAngle = HorizontalAxisAngle;
    float minMoveDistance = 0;
    float dpi = 50;

    std::optional<TouchWrapper> strokeStart; // where the stroke began, rested or turned
    TouchWrapper previousTouch;
    float previousDistanceFromSaved = 0;
    float acumulationCounter = 0; // slow steps since the stroke's start
    bool canQueue = false;        // the touch hasn't swiped yet
    bool moveHandled = false;     // the stroke has swiped
    std::optional<EarlySwipe> early;
};

}
