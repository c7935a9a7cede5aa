#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CurrencyPanelController;

/// The skin chips of a run, on its result, and the chip that flies there from the day's first box.
class DMGameOverCurrencySkin : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> skinFly;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> seqSkinFly;
    Engine::Ref<CurrencyPanelController> currencyPanelController;

    void SetNewBalance(int balance);
    /// Shows the chip at the upper right of that object.
    void SetSkinPartFly(Engine::Transform& parent);
    /// Flies it from there, and calls back once.
    void PlaySeqSkinFly(Engine::Callback<> onEnd);
    /// The chip is where it was to go, and nobody is told.
    void EndFlight();

    static void Register();

private:
    void OnFlightEnd(Pentaro::Orrin::OrrinSequence&);

    Engine::Ref<Engine::Transform> curParent; // the chip's own, while it is elsewhere
    Engine::Callback<> onFlightEnd;
};

}
