#pragma once

#include <memory>
#include <optional>

#include "core/services/IAgeGate.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class BigQueryTracker;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class GatePlugin;

/// Whether the player must be asked for a year of birth, and whether they are old enough. The phone decides both.
class AgeGateManager : public Engine::Object, public IAgeGate {
public:
    Engine::Wired<GatePlugin> gatePlugin;
    Engine::Wired<BigQueryTracker> bqTracker;

    /// The phone is asked once; later it tells of changes by itself.
    bool IsPassed() override;
    virtual void SetIsPassed(bool value) { isPassed = value; }
    /// Asks the phone, and notes whether it insists. An unknown answer is logged, and means yes until the gate is
    /// passed.
    virtual bool MustShow();
    virtual bool IsShowForcingly() const { return isShowForcingly; }

    virtual void OnShow();
    virtual void OnPrivacyPolicyClick();
    /// The year goes to the phone, and never to analytics. Throws ArgumentError unless it is above 0.
    virtual void ApplyBirthYear(int birthYear);

protected:
    std::shared_ptr<IBigQueryEventBuilder> CreateEvent(const char* eventId) const;

private:
    std::optional<bool> isPassed;
    bool isShowForcingly = false;
};

}
