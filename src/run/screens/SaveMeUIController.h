#pragma once

#include "screens/fitting/OffsetedUIController.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class Image;
}

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;
class Piece;
class ProgressBarController;
class VqCurrencyManager;

/// Offers to go on after a crash, over the run's last picture. Its state decides; it only shows and reports.
class SaveMeUIController : public OffsetedUIController {
public:
    Engine::Ref<ProgressBarController> progressBar, backgroundProgressBar; // what is left, and what is gone
    /// The two offers stand in a layout group, which gives one of them the whole row when the other is hidden.
    Engine::Ref<GameActionButton> buttonFree, buttonTokens;
    Engine::Ref<GameActionButton> buttonSkip, buttonShop;
    Engine::Ref<Engine::SceneObject> videoVisual;
    Engine::Ref<Piece> priceText;
    Engine::Ref<CurrencyUIController> currencyUiController;
    Engine::List<Engine::Ref<Pentaro::Orrin::OrrinSequence>> initSequences;
    Engine::Ref<Engine::Image> heroImage;

    AudioEventObject tickSound; // of each second

    void Init(int price, VqCurrencyManager& currencies, bool canShowTokenButton);
    void ChangeTokensButtonVisibility(bool show);
    void ChangeVideoButtonVisibility(bool show) { videoVisual->SetActive(show); }
    void UpdateProgressBar(float value);
    void OnExit();

    /// Its opening sequence calls this.
    void StartCountDown(bool);

    void OnAwake() override;
    void OnLateUpdate() override;

    static void Register();

private:
    bool needToFreezeFrame = false;
    bool needToStartCountDown = false;
};

}
