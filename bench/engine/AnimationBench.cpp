/*
 * Compares what it costs per frame to blend two looping clips over 3,000 bones through the engine
 * with a bare loop over the same keys. Movement builds the clips for both, so both read equal
 * values. The engine side builds a scene with a fixed clock, runs two whole frames untimed and
 * then raises only the pose callback, with or without reading every bone's matrix afterwards. The
 * bare loop needs no scene.
 */
#include "Allocations.h"
#include "engine/Register.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/frame/Frame.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

// 31 keys make 30 equal steps, so key k lies at k / 30 and the last one at time 1. There the sine
// is back at 0, but for rounding, and the loop closes.
constexpr int Figures = 100, Limbs = 5, Joints = 6, Keys = 31;

/// A second of turning joints and swaying hips, with 30 bones as the heroes have.
std::unique_ptr<Clip> Movement(std::string name, float amount) {
    auto clip = std::make_unique<Clip>();
    clip->SetName(std::move(name));
    clip->length = 1, clip->wrap = Clip::Wrap::Loop;
    const auto add = [&](std::string path, Clip::Target target, auto value) {
        Clip::Track& track = clip->tracks.emplace_back();
        track.path = std::move(path), track.target = target;
        for (int key = 0; key < Keys; ++key) {
            const float time = static_cast<float>(key) / (Keys - 1);
            track.times.push_back(time);
            track.values.push_back(value(std::sin(time * 2 * Pi) * amount));
        }
    };
    add("", Clip::Target::Position, [](float sway) { return Vector4(sway, 0, 0, 0); });
    for (int limb = 0; limb < Limbs; ++limb) {
        std::string path;
        for (int joint = 0; joint < Joints; ++joint) {
            // Limb 2 gives "2", "2/2", "2/2/2" and so on. BlendTwoClips names its nested objects
            // by limb alone, and both must stay in step for paths and bones to match.
            path += (joint ? "/" : "") + std::to_string(limb);
            // The length is 1, as a rotation needs. Read as a quaternion with w last, it turns
            // around x by twice `turn`: up to 1 radian for an amount of 0.5.
            add(path, Clip::Target::Rotation, [](float turn) { return Vector4(std::sin(turn), 0, 0, std::cos(turn)); });
        }
    }
    return clip;
}

/// The step of a frame that writes the poses of 100 figures, with two clips each. Drawing then asks for all matrices.
void BlendTwoClips(benchmark::State& state) {
    const bool withMatrices = state.range(0) != 0;
    std::vector<Transform*> bones;
    RegisterEngine();
    Scene::Clear();
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
    const auto run = Movement("run", 0.5f), lean = Movement("lean", 0.2f);
    for (int i = 0; i < Figures; ++i) {
        auto& figure = SceneObject::Create("Figure");
        for (int limb = 0; limb < Limbs; ++limb) {
            Transform* at = &figure.GetTransform();
            for (int joint = 0; joint < Joints; ++joint) {
                at = &SceneObject::Create(std::to_string(limb), at).GetTransform();
                bones.push_back(at);
            }
        }
        auto& player = figure.AddComponent<ClipPlayer>();
        for (Clip* clip : {run.get(), lean.get()}) {
            ClipState& played = player.Add(*clip, clip->Name());
            played.enabled = true, played.weight = 0.5f;
        }
    }
    // What is set up on first use happens here, outside the count.
    Frame::Run(), Frame::Run();
    {
        // Its destructor takes the count, so the block has to close before the scene is cleared.
        CountAllocations count(state);
        for (auto _ : state) {
            Frame::OnPoses().RaiseGuarded("poses");
            if (!withMatrices) continue;
            for (const Transform* bone : bones) benchmark::DoNotOptimize(bone->LocalToWorld());
        }
    }
    // The players were given references to `run` and `lean`, so they go while both clips still
    // live.
    Scene::Clear();
    Clock::UseRealTime();
}
BENCHMARK(BlendTwoClips)->ArgName("matrices")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

/// The least that the same bones cost: two keys of each clip blended straight into an array.
void PlainLoopOverTheSameBones(benchmark::State& state) {
    const auto run = Movement("run", 0.5f), lean = Movement("lean", 0.2f);
    std::vector<Vector4> bones(Figures * run->tracks.size());
    float time = 0;
    for (auto _ : state) {
        time = Repeat(time + 1.0f / 60, 1.0f);
        // Keys `key` and `key + 1` are both read, which holds as long as `time` stays below 1:
        // `at` is then below 30 and `key` at most 29. A time of 0.55 gives 16.5, thus key 16 and
        // part 0.5.
        const float at = time * (Keys - 1);
        const auto key = static_cast<size_t>(at);
        const float part = at - static_cast<float>(key);
        for (size_t i = 0; i < bones.size(); ++i) {
            Vector4 mixed(0);
            for (const Clip* clip : {run.get(), lean.get()}) {
                const Vector4* values = clip->tracks.data()[i % run->tracks.size()].values.data() + key;
                mixed += (values[0] + (values[1] - values[0]) * part) * 0.5f;
            }
            // A weighted sum of two different unit quaternions is shorter than 1, so the length is
            // divided out again.
            bones[i] = mixed / std::sqrt(glm::dot(mixed, mixed));
        }
        benchmark::DoNotOptimize(bones.data());
    }
}
BENCHMARK(PlainLoopOverTheSameBones)->Unit(benchmark::kMicrosecond);

}
