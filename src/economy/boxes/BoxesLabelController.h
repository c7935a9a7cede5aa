#pragma once

#include "engine/objects/Component.h"
#include "screens/kit/Piece.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BoxesManager;
class VqCurrencyManager;
class VqGameStateManager;

/// The badge and the timer of a button that leads to the boxes: whether one can be opened, when, and how many wait.
class BoxesLabelController : public Engine::Component {
public:
    static constexpr const char* MaxKey = "home.max";

    Engine::Ref<Piece> button;
    Tone plainTone = Tone::Paper, doubleBoxTone = Tone::Pale;
    Engine::Ref<Engine::SceneObject> caption; // gives way to the timer
    Engine::Ref<Piece> countLabel, maxLabel, timerLabel;
    Engine::Ref<Engine::SceneObject> exclamationMark;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> boxOverflowSequence, boxReadyToOpenSequence;
    Engine::Ref<Engine::Transform> boxRectTransform; // what those two move

    void Init(BoxesManager& boxes, VqCurrencyManager& currencies, VqGameStateManager& states);
    void UpdateBoxCount();
    void UpdateLabel();
    void UpdateLabel(bool raccoonBoxOpening, bool maxBoxes, int count);
    void UpdateTimer();
    /// A box has flown into the button.
    void AddBox();
    /// Those that have flown in since `Init` will do so once more.
    void CountAnew() { boxCount = boxCountAtInit; }
    void OnExit();

    static void Register();

private:
    bool CanOpenFreeBox() const;
    void SetWiggling(bool wiggles);

    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    int boxCount = 0; // without the one that is being opened
    int boxCountAtInit = 0;
    int shownCount = -1;
    int64_t shownSeconds = -1;
};

}
