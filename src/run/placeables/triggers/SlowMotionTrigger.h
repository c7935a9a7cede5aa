#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"
#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

class SlowMotionTriggerData;

/// Slows the run's clock for a moment, if the character enters it in the right way.
class SlowMotionTrigger : public BaseTrigger {
public:
    /// Flags: any of them will do.
    enum class TriggerType : int { Running = 1, Jumping = 2, Superjump = 4, CraneJump = 8, Ducking = 16, InAir = 32 };

    Engine::Ref<AudioEventData> slowMotionSlideAudio, slowMotionLasershipAudio;

    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;

    ParticleType GetDestructionType() const override;
    bool CanClearWithRaccoonPushback() const override { return true; }
    bool CanClearWithRaccoonSmash() const override { return true; }
    bool CanClearWithSuperpowerBlast() const override { return true; }
    bool CanClearWithSuperpowerHit() const override { return true; }
    bool CanClearWithClearLaneBlast() const override { return true; }
    bool CanClearWithSaveMe() const override { return true; }
    bool CanClearWithShield() const override { return true; }
    bool CanClearWithTeamworkFriendHit() const override { return true; }

    static void Register();

private:
    /// The first of its flags that fits the character, or none.
    std::optional<TriggerType> FindMatch(const CharacterPathKinematics& character) const;

    Engine::Ref<SlowMotionTriggerData> slowMotion;
};

class SlowMotionTriggerData : public PlaceableProxyData {
public:
    float slowMotionDuration = 0;
    float slowMotionTimeScale = 1;
    float slowMotionDelay = 0;
    SlowMotionTrigger::TriggerType slowMotionTriggerType{};
};

}
