#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Gradient.h"
#include "engine/maths/Random.h"

namespace Engine {

/// A value that is drawn between two, or follows a curve over the particle's life.
struct ParticleRange {
    float least = 1, most = 1;
    std::shared_ptr<Curve> overLife; // multiplies
};

/// The start colour's five ways.
struct ParticleColour {
    enum class Mode : int { Colour, Gradient, TwoColours, TwoGradients, RandomColour } mode = Mode::Colour;
    Colour colour = White, colourTo = White;
    std::shared_ptr<Gradient> gradient, gradientTo;
};

struct ParticleBurst {
    float time = 0;
    int least = 0, most = 0;
    int cycles = 1;
    float interval = 0.01f;
};

/// One emitter. Particles stay where they were emitted when it moves, unless `local`; its scale counts.
class Particles : public Renderer {
public:
    float duration = 5;
    bool loop = true, playAtStart = true, local = false;
    float startDelay = 0;
    int mostParticles = 1000;
    float simulationSpeed = 1;
    uint32_t seed = 0; // 0 with a time set: the same particles each time
    float gravity = 0;
    ParticleRange lifeTime, speed, size, rotation{0, 0, {}}, spin{0, 0, {}};
    ParticleColour startColour;
    std::shared_ptr<Gradient> colourOverLife;

    bool emitting = true;
    float ratePerSecond = 10, ratePerUnit = 0;
    List<ParticleBurst> bursts;

    enum class Shape : int { Point, Sphere, HalfSphere, Cone, Circle, Box, Edge } shape = Shape::Cone;
    float shapeRadius = 1, shapeAngle = 25;
    Vector3 shapeSize{1, 1, 1};

    enum class Facing : int { Camera, Stretched, Flat, Mesh } facing = Facing::Camera;
    float clearance = 0; // from this distance to the camera on they shrink away before it, and are gone at half of it
    float stretch = 2;
    Ref<Mesh> mesh;
    int columns = 1, rows = 1; // the texture's frames, shown over a particle's life

    void Play() { PlayAll(true); }
    void Stop() { StopAll(true); }
    void Clear() { ClearAll(true); }
    void PlayAll(bool withChildren);
    void StopAll(bool withChildren); // the living ones live on
    void ClearAll(bool withChildren);
    void Emit(int count);
    /// Goes on by `seconds`, or from the start to them.
    void Simulate(float seconds, bool withChildren, bool restart);
    bool IsPlaying() const { return playing; }
    bool IsAlive(bool withChildren = true) const;
    int Count() const { return static_cast<int>(living.size()); }
    float Time() const { return time; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;
    void WhenEnabled() override; // starts anew
    void WhenDisabled() override;

    /// Positions, speeds and sizes are the world's, or the emitter's own if `local`.
    struct Particle {
        Vector3 position, velocity;
        float age, life, size, rotation, spin;
        Colour colour, start;
        float startSize;
        float random; // its own blend between two colours or gradients
    };
    const std::vector<Particle>& Living() const { return living; }

private:
    friend void RegisterParticles();
    static void AdvanceAll(float step); // step 4 of the frame
    void Advance(float seconds);
    void EmitBursts(float since);
    void Age(Particle& particle, float seconds);
    std::vector<Particle> living;
    RandomSource random;
    float time = 0, emitted = 0;
    bool playing = false, paused = false;
    Vector3 lastPosition{0};
};

void RegisterParticles();

}
