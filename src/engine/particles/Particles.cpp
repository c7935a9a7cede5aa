#include "engine/particles/Particles.h"

#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/time/ObjectClock.h"

namespace Engine {
namespace {

constexpr float LongestStep = 1.0f / 30; // seconds: longer ones are cut, so that a late frame shows no gaps

List<Ref<Particles>>& EmittersInUse() {
    static auto& emitters = *new List<Ref<Particles>>;
    return emitters;
}

Colour Blend(Colour a, Colour b, float t) { return a + (b - a) * t; }

template <class F> void EachIn(SceneObject& object, F& act) {
    for (auto& component : object.Components())
        if (auto* emitter = dynamic_cast<Particles*>(component.get())) act(*emitter);
    for (Transform* child : object.GetTransform().Children()) EachIn(child->GetObject(), act);
}

/// An emitter and, if asked, all below it.
template <class F> void EachBelow(Particles& emitter, bool withChildren, F&& act) {
    if (!withChildren) return act(emitter);
    EachIn(emitter.GetObject(), act);
}

}

void Particles::PlayAll(bool withChildren) {
    EachBelow(*this, withChildren, [](Particles& each) {
        if (each.playing && each.paused) {
            each.paused = false;
            return;
        }
        if (each.playing) return;
        each.playing = true;
        each.paused = false;
        each.time = -each.startDelay;
        each.emitted = 0;
        each.lastPosition = each.GetTransform().Position();
    });
}

void Particles::StopAll(bool withChildren) {
    EachBelow(*this, withChildren, [](Particles& each) { each.playing = each.paused = false; });
}

void Particles::ClearAll(bool withChildren) {
    EachBelow(*this, withChildren, [](Particles& each) { each.living.clear(); });
}

bool Particles::IsAlive(bool withChildren) const {
    bool alive = false;
    EachBelow(const_cast<Particles&>(*this), withChildren, [&](Particles& each) {
        alive |= !each.living.empty() || (each.playing && (each.loop || each.time < each.duration));
    });
    return alive;
}

void Particles::Emit(int count) {
    const Transform& transform = GetTransform();
    const float scale = local ? 1 : Length(Vector3(transform.LocalToWorld()[0]));
    const auto draw = [&](const ParticleRange& range) { return random.Range(range.least, range.most); };
    for (int i = 0; i < count && static_cast<int>(living.size()) < mostParticles; ++i) {
        Particle born{};
        Vector3 from(0), towards = Forward;
        const float angle = random.Range(0.0f, 2 * Pi), part = std::sqrt(random.Value());
        const Vector3 round(std::cos(angle), std::sin(angle), 0);
        switch (shape) {
        case Shape::Point:
            break;
        case Shape::Sphere:
        case Shape::HalfSphere: {
            const float height = shape == Shape::Sphere ? random.Range(-1.0f, 1.0f) : random.Value();
            towards = round * std::sqrt(std::max(0.0f, 1 - height * height)) + Forward * height;
            from = towards * shapeRadius * std::cbrt(random.Value());
            break;
        }
        case Shape::Cone:
            from = round * shapeRadius * part;
            towards = Normalised(Forward + round * part * std::tan(Clamp(shapeAngle, 0.0f, 89.0f) * ToRadians));
            break;
        case Shape::Circle:
            towards = round;
            from = round * shapeRadius * part;
            break;
        case Shape::Box:
            from = {random.Range(-0.5f, 0.5f) * shapeSize.x, random.Range(-0.5f, 0.5f) * shapeSize.y,
                    random.Range(-0.5f, 0.5f) * shapeSize.z};
            break;
        case Shape::Edge:
            from = {random.Range(-shapeRadius, shapeRadius), 0, 0};
            towards = Up;
            break;
        }
        born.position = local ? from : transform.PointToWorld(from);
        born.velocity = (local ? towards : transform.DirectionToWorld(towards)) * draw(speed) * scale;
        born.life = std::max(draw(lifeTime), 0.001f);
        born.size = draw(size) * scale;
        born.rotation = draw(rotation);
        born.spin = draw(spin);
        born.random = random.Value();

        const float place = duration > 0 ? Clamp01(time / duration) : 0;
        const auto at = [](const std::shared_ptr<Gradient>& gradient, float t) {
            return gradient ? gradient->Evaluate(t) : White;
        };
        switch (startColour.mode) {
        case ParticleColour::Mode::Colour:
            born.start = startColour.colour;
            break;
        case ParticleColour::Mode::Gradient:
            born.start = at(startColour.gradient, place);
            break;
        case ParticleColour::Mode::TwoColours:
            born.start = Blend(startColour.colour, startColour.colourTo, born.random);
            break;
        case ParticleColour::Mode::TwoGradients:
            born.start = Blend(at(startColour.gradient, place), at(startColour.gradientTo, place), born.random);
            break;
        case ParticleColour::Mode::RandomColour:
            born.start = at(startColour.gradient, born.random);
            break;
        }
        born.startSize = born.size;
        living.push_back(born);
        Age(living.back(), 0);
    }
}

void Particles::Age(Particle& particle, float seconds) {
    particle.age += seconds;
    particle.velocity.y -= 9.81f * gravity * seconds;
    const float place = Clamp01(particle.age / particle.life);
    particle.position += particle.velocity * (seconds * (speed.overLife ? speed.overLife->Evaluate(place) : 1));
    particle.rotation += particle.spin * seconds * (spin.overLife ? spin.overLife->Evaluate(place) : 1);
    particle.size = particle.startSize * (size.overLife ? size.overLife->Evaluate(place) : 1);
    particle.colour = colourOverLife ? particle.start * colourOverLife->Evaluate(place) : particle.start;
}

void Particles::Advance(float seconds) {
    for (Particle& particle : living) Age(particle, seconds);
    std::erase_if(living, [](const Particle& particle) { return particle.age >= particle.life; });
    if (!playing) return;

    const float before = time;
    time += seconds;
    if (time < 0) return;
    const Vector3 position = GetTransform().Position();
    if (emitting && (loop || before < duration)) {
        emitted += ratePerSecond * std::min(seconds, time) + ratePerUnit * Distance(position, lastPosition);
        const int whole = ToInt(emitted);
        emitted -= static_cast<float>(whole);
        Emit(whole);
        EmitBursts(before);
    }
    lastPosition = position;
    if (time < duration) return;
    if (loop && duration > 0) {
        time = std::fmod(time, duration);
        if (emitting) EmitBursts(0); // those with which the next round begins
    } else if (!loop) {
        playing = false;
    }
}

void Particles::EmitBursts(float since) {
    for (const ParticleBurst& burst : bursts)
        for (int cycle = 0; cycle < std::max(burst.cycles, 1); ++cycle) {
            const float due = burst.time + static_cast<float>(cycle) * burst.interval;
            if (due < time && (due >= since || (since <= 0 && due <= 0)))
                Emit(random.Range(burst.least, burst.most + 1));
        }
}

void Particles::Simulate(float seconds, bool withChildren, bool restart) {
    EachBelow(*this, withChildren, [&](Particles& each) {
        if (restart) {
            each.living.clear();
            each.random = RandomSource(each.seed);
            each.playing = false;
            each.PlayAll(false);
        }
        for (float left = seconds * each.simulationSpeed; left > 0; left -= LongestStep)
            each.Advance(std::min(left, LongestStep));
        each.paused = true;
    });
}

void Particles::AdvanceAll(float step) {
    auto& emitters = EmittersInUse();
    for (size_t i = 0; i < emitters.size(); ++i) {
        Particles* emitter = emitters[i];
        if (!emitter || emitter->paused) continue;
        const float passed = step * emitter->simulationSpeed * ObjectClock::PaceOf(*emitter);
        for (float left = passed; left > 0; left -= LongestStep) emitter->Advance(std::min(left, LongestStep));
    }
}

Bounds Particles::WorldBounds() const {
    Bounds bounds{GetTransform().Position(), Vector3(0.1f)};
    const Matrix place = local ? GetTransform().LocalToWorld() : Matrix(1.0f);
    for (const Particle& particle : living)
        bounds.Include(
            Bounds{TransformPoint(place, particle.position), Vector3(particle.size * std::max(stretch, 1.0f))});
    return bounds;
}

void Particles::WhenEnabled() {
    Renderer::WhenEnabled();
    random = seed ? RandomSource(seed) : RandomSource(static_cast<uint64_t>(Random::Range(0, INT32_MAX)));
    living.clear();
    living.reserve(static_cast<size_t>(std::min(std::max(mostParticles, 0), 256)));
    playing = paused = false;
    EmittersInUse().push_back(this);
    if (playAtStart) PlayAll(false);
}

void Particles::WhenDisabled() {
    Renderer::WhenDisabled();
    EmittersInUse().Remove(this);
}

void RegisterParticles() {
    RecordClass<ParticleRange>("ParticleRange")
        .Field("least", &ParticleRange::least)
        .Field("most", &ParticleRange::most)
        .Field("overLife", &ParticleRange::overLife);
    using ColourMode = ParticleColour::Mode;
    Enumeration<ColourMode>("ParticleColourMode", {{"Colour", ColourMode::Colour},
                                                   {"Gradient", ColourMode::Gradient},
                                                   {"TwoColours", ColourMode::TwoColours},
                                                   {"TwoGradients", ColourMode::TwoGradients},
                                                   {"RandomColour", ColourMode::RandomColour}});
    RecordClass<ParticleColour>("ParticleColour")
        .Field("mode", &ParticleColour::mode)
        .Field("colour", &ParticleColour::colour)
        .Field("colourTo", &ParticleColour::colourTo)
        .Field("gradient", &ParticleColour::gradient)
        .Field("gradientTo", &ParticleColour::gradientTo);
    RecordClass<ParticleBurst>("ParticleBurst")
        .Field("time", &ParticleBurst::time)
        .Field("least", &ParticleBurst::least)
        .Field("most", &ParticleBurst::most)
        .Field("cycles", &ParticleBurst::cycles)
        .Field("interval", &ParticleBurst::interval);
    using Shape = Particles::Shape;
    Enumeration<Shape>("ParticleShape", {{"Point", Shape::Point},
                                         {"Sphere", Shape::Sphere},
                                         {"HalfSphere", Shape::HalfSphere},
                                         {"Cone", Shape::Cone},
                                         {"Circle", Shape::Circle},
                                         {"Box", Shape::Box},
                                         {"Edge", Shape::Edge}});
    using Facing = Particles::Facing;
    Enumeration<Facing>(
        "ParticleFacing",
        {{"Camera", Facing::Camera}, {"Stretched", Facing::Stretched}, {"Flat", Facing::Flat}, {"Mesh", Facing::Mesh}});
    Class<Particles, Renderer>("Particles")
        .Field("duration", &Particles::duration)
        .Field("loop", &Particles::loop)
        .Field("playAtStart", &Particles::playAtStart)
        .Field("local", &Particles::local)
        .Field("startDelay", &Particles::startDelay)
        .Field("mostParticles", &Particles::mostParticles)
        .Field("simulationSpeed", &Particles::simulationSpeed)
        .Field("seed", &Particles::seed)
        .Field("gravity", &Particles::gravity)
        .Field("lifeTime", &Particles::lifeTime)
        .Field("speed", &Particles::speed)
        .Field("size", &Particles::size)
        .Field("rotation", &Particles::rotation)
        .Field("spin", &Particles::spin)
        .Field("startColour", &Particles::startColour)
        .Field("colourOverLife", &Particles::colourOverLife)
        .Field("emitting", &Particles::emitting)
        .Field("ratePerSecond", &Particles::ratePerSecond)
        .Field("ratePerUnit", &Particles::ratePerUnit)
        .Field("bursts", &Particles::bursts)
        .Field("shape", &Particles::shape)
        .Field("shapeRadius", &Particles::shapeRadius)
        .Field("shapeAngle", &Particles::shapeAngle)
        .Field("shapeSize", &Particles::shapeSize)
        .Field("facing", &Particles::facing)
        .Field("clearance", &Particles::clearance)
        .Field("stretch", &Particles::stretch)
        .Field("mesh", &Particles::mesh)
        .Field("columns", &Particles::columns)
        .Field("rows", &Particles::rows)
        .Call("Play", &Particles::Play, 7835994525980598727u)
        .Call("Stop", &Particles::Stop, 11791922794743184528u)
        .Call("Clear", &Particles::Clear, 14989081494882069974u);
    Frame::OnPoses().Add(Callback<>([] { Particles::AdvanceAll(Clock::FrameStep()); }));
}

}
