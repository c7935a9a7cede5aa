#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "engine/registry/ValueType.h"

namespace Brenvik::Velmora {

class ClearingEffect;

/// One kind of blast as it is authored. `ProjectileController` makes a copy for each one in flight.
class ClearingEffectConfig : public Engine::SharedRecord {
public:
    /// Over the progress from 0 to 1: the factor of `speed`, and the height above the path.
    std::shared_ptr<Engine::Curve> curveZ = Engine::Curve::Constant(1), curveY = Engine::Curve::Constant(0);
    Engine::Vector3 offset{0};
    float speed = 0;    // on top of the hero's
    float distance = 0; // unless the caller gives one

    // Only copies use these.
    bool fadedOut = false, inProgress = false;
    Engine::Vector3 startPosition{0};
    Engine::RoutineHandle coroutine;
    Engine::Ref<ClearingEffect> instance;

    virtual std::shared_ptr<ClearingEffectConfig> Copy() const = 0;
    /// Instantiates the template under `parent`, once.
    void Init(Engine::Transform& parent);
    void Reset();
    void Enable(bool enable);
    virtual void OffsetWorld(Engine::Vector3 shift);

    static void Register();

private:
    virtual ClearingEffect* Template() const = 0;
    bool inited = false;
};

class ProjectileConfig : public ClearingEffectConfig {
public:
    Engine::Ref<ClearingEffect> projectileReference;
    bool setColor = false; // takes the hero's colour

    // Only copies use these.
    Engine::Vector3 endPosition{0};
    float length = 0;   // the way that its speed is measured against
    float progress = 0; // from 0 to 1
    int64_t lastMovedFrame = -1;

    std::shared_ptr<ClearingEffectConfig> Copy() const override { return std::make_shared<ProjectileConfig>(*this); }
    void OffsetWorld(Engine::Vector3 shift) override;

private:
    ClearingEffect* Template() const override { return projectileReference; }
};

class ExplosionConfig : public ClearingEffectConfig {
public:
    Engine::Ref<ClearingEffect> explosionReference;

    std::shared_ptr<ClearingEffectConfig> Copy() const override { return std::make_shared<ExplosionConfig>(*this); }

private:
    ClearingEffect* Template() const override { return explosionReference; }
};

}
