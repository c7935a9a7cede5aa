#pragma once

#include "monetisation/gates/GatePlugin.h"

namespace Brenvik {
class BigQueryTracker;
}

namespace Brenvik::Velmora {

/// Whether the player is to be asked for a gender. The phone decides, and keeps the answer.
class GenderGateManager : public Engine::Object {
public:
    Engine::Wired<GatePlugin> gatePlugin;
    Engine::Wired<BigQueryTracker> bqTracker;

    virtual bool MustShow() const { return gatePlugin->MustShowGenderGate(); }
    virtual void OnShow();
    /// The player left without an answer; the phone hears nothing.
    virtual void OnSkip() { CreateUserGenderAnswerEvent(UserGender::None, true); }
    virtual void ApplyUserGender(UserGender gender);

protected:
    virtual void CreateUserGenderAnswerEvent(UserGender gender, bool skipped);
};

}
