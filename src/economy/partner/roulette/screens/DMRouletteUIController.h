#pragma once

#include "economy/videos/wheel/RouletteUIController.h"

namespace Brenvik::Velmora {

class DMPointUIController;
class DMStarUIController;

/// The screen of the star roulette: that of the wheel, with the track of points, the pedestal of stars and the time
/// that is left.
class DMRouletteUIController : public RouletteUIController {
public:
    static constexpr float RefreshInterval = 1; // seconds

    void OnAwake() override;
    void OnLateUpdate() override;

    void SetPointUIData(int point);
    void SetStarUIData(int star);
    /// Lets a star fly from a point of the track to a slot of the pedestal. Both count from 0.
    void OnCollectStar(int currectPoint, int currectStar);
    /// It is called whenever a star has arrived.
    void SetOnCollectAction(Engine::Callback<> action) { fucOnCollectSeqFinish = std::move(action); }
    void OnCollectSeqFinish();

    static void Register();

private:
    void SetWheelScale();
    void RefreshTimer();

    Engine::Ref<DMPointUIController> pointUIController;
    Engine::Ref<DMStarUIController> starUIController;
    Engine::Ref<Piece> timeLeftText;
    Engine::Ref<Engine::Transform> pnlWheel; // in a parent whose units are those of a picture 1080 wide
    Engine::Callback<> fucOnCollectSeqFinish;
    float currectTempTime = 0;
};

}
