#pragma once

#include "economy/videos/RouletteState.h"

namespace Brenvik::Velmora {

class DMRouletteUIController;
struct PointData;

/// The star roulette: the wheel, with a point for every spin. The point is counted once the wheel's reward has been
/// shown. Then its star flies or its rewards show, one by one, and only then is another spin offered.
class DMRouletteState : public RouletteState {
public:
    /// Set from the drawing of a wheel that is paid for until its point is counted.
    static constexpr const char* OwedPointKey = "DMRouletteState.OwedPoint";

    using RouletteState::RouletteState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;

    /// For the start of the game: gives the point of a spin that the last session didn't see to its end.
    void GiveOwedPoint();

private:
    enum class Step {
        Wheel,      // up to the showing of its reward
        Point,      // is to be counted
        StarFlight, // is running
        Rewards     // of points and stars are being shown
    };

    bool SetUpWheel(const BaseGameState* previousState) override;
    void OnSpinStarted() override;
    void ShowReward() override;
    void ShowInfo() override;

    DMRouletteUIController& Screen() const;
    void ShowButtons(bool offersVideo);
    void CountPoint();
    /// Saves the point together with all that it gives. True if that includes a star.
    bool GivePoint();
    void GivePointReward(const PointData& point, const char* itemId);
    void GiveStarRewards();
    void OnCollectFinishCallBack() { track->step = Step::Rewards; }

    struct Track {
        Step step = Step::Wheel;
    };
    Visit<Track> track{*this};
};

}
