/*
 * Compares loading a tree of 100 objects from JSON with copying one that is already loaded.
 * WriteTree registers the component types and writes the file, and both benchmarks call it first.
 * Timed reports only the load or the copy to the library; opening the content and destroying the
 * copy stay outside the measured time.
 */
#include <chrono>
#include <filesystem>
#include <fstream>

#include <benchmark/benchmark.h>

#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"

using namespace Engine;

namespace {

enum class Side : int { Left, Middle, Right };
// Its fields cover text, colours, numbers, an enumeration, a flag and a reference, so that reading
// and copying meet many kinds of value.
class Label : public Component {
public:
    std::string text;
    Colour colour = White, outline = Black;
    float size = 1, spacing = 0;
    Side side = Side::Left;
    bool wrap = false;
    Ref<Label> next;
};
// Adds vectors and a reference to a transform to the kinds of field that Label has.
class Spinner : public Component {
public:
    Vector3 speed{0}, axis{0, 1, 0};
    Ref<Transform> centre;
    bool clockwise = false;
    float delay = 0, length = 1;
};

/// 100 objects with 300 components, transforms included, each with about as much written as in a screen.
std::string WriteTree() {
    // Runs once in the process, for whichever benchmark comes first. Later calls only return the
    // folder.
    static const std::string folder = [] {
        RegisterEngine();
        // Comes before Label, which has a field of this type.
        Enumeration<Side>("Side", {{"Left", Side::Left}, {"Middle", Side::Middle}, {"Right", Side::Right}});
        Class<Label, Component>("Label")
            .Field("text", &Label::text)
            .Field("colour", &Label::colour)
            .Field("outline", &Label::outline)
            .Field("size", &Label::size)
            .Field("spacing", &Label::spacing)
            .Field("side", &Label::side)
            .Field("wrap", &Label::wrap)
            .Field("next", &Label::next);
        Class<Spinner, Component>("Spinner")
            .Field("speed", &Spinner::speed)
            .Field("axis", &Spinner::axis)
            .Field("centre", &Spinner::centre)
            .Field("clockwise", &Spinner::clockwise)
            .Field("delay", &Spinner::delay)
            .Field("length", &Spinner::length);
        std::string rows;
        // One root, 9 rows and 90 cells make the 100 objects. Each has a Label, a Spinner and its
        // transform.
        for (int row = 0; row < 9; ++row) {
            std::string cells;
            // Every cell but the first is preceded by a comma, as JSON allows none at the end of a
            // list. The rows are joined in the same way.
            for (int cell = 0; cell < 10; ++cell)
                cells += std::string(cell ? "," : "") + R"({
                    "name": "Cell", "position": [1, 2, 3], "rotation": [0, 90, 0], "scale": 2,
                    "Label": {"text": "Cell", "colour": "#FF8800", "outline": "#000000", "size": 24, "side": "Middle",
                              "wrap": true, "next": "/"},
                    "Spinner": {"speed": [0, 90, 0], "centre": "..", "clockwise": true, "delay": 0.5, "length": 2}})";
            rows += std::string(row ? "," : "") +
                    R"({"name": "Row", "Label": {"text": "Row"}, "Spinner": {"centre": "/"}, "children": [)" + cells +
                    "]}";
        }
        const auto folder = std::filesystem::temp_directory_path() / "velmora-bench";
        std::filesystem::create_directories(folder);
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before the folder is returned.
        std::ofstream(folder / "tree.json")
            << R"({"Label": {"text": "Tree"}, "Spinner": {}, "children": [)" << rows << "]}";
        return folder.string();
    }();
    return folder;
}

/// Times only `work`, not what is set up and cleared away around it.
template <class F> void Timed(benchmark::State& state, F&& work) {
    // A steady clock never jumps back, so the difference can't be negative.
    const auto begin = std::chrono::steady_clock::now();
    work();
    // The library uses this value only for benchmarks set to UseManualTime, as both callers are.
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
}

void LoadTemplate(benchmark::State& state) {
    const std::string folder = WriteTree();
    for (auto _ : state) {
        // Opened again in every round, untimed, so that a tree kept from the round before can't
        // stand in for the load.
        Content::Open(folder);
        Timed(state, [] { benchmark::DoNotOptimize(Content::Load<SceneObject>("tree")); });
    }
}
BENCHMARK(LoadTemplate)->UseManualTime();

void CopyTemplate(benchmark::State& state) {
    Content::Open(WriteTree());
    // Loaded once and only copied from then on; no round changes or destroys it.
    auto* original = Content::Load<SceneObject>("tree");
    for (auto _ : state) {
        // Declared outside the timed work, so the copy can be destroyed after the clock has been
        // read.
        SceneObject* copy = nullptr;
        Timed(state, [&] { copy = &Instantiate(*original); });
        // Gone before the next round, so the scene doesn't grow with the number of rounds.
        DestroyNow(copy);
    }
}
BENCHMARK(CopyTemplate)->UseManualTime();

}
