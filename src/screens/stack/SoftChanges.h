#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Object.h"

namespace Engine {
class Canvas;
class DrawList;
class Graphic;
class Material;
}

namespace Brenvik::Velmora {

/// The soft change of a part of the interface: wherever a graphic comes, goes or looks different from one frame to the
/// next, as when a button takes the place of another, the old picture stays on the display and fades within a few
/// frames. All works from its first frame. What moves, grows or fades by itself is left alone, and so is what never
/// rests, as a number that counts.
class SoftChanges : public Engine::Object {
public:
    SoftChanges();
    ~SoftChanges() override;
    void Watch();
    /// The whole picture changes now, and fades as a whole.
    void SkipNext() { isSkipped = true; }

private:
    struct Box {
        Engine::Vector2 least{1e9f}, most{-1e9f}; // in pixels from the lower left
        float Width() const { return most.x - least.x; }
        bool Empty() const { return !(least.x < most.x && least.y < most.y); }
        Box Common(const Box& other) const { return {glm::max(least, other.least), glm::min(most, other.most)}; }
        void Include(const Box& other) {
            least = glm::min(least, other.least);
            most = glm::max(most, other.most);
        }
    };
    /// One graphic as the display shows it.
    struct Shown {
        uint32_t graphic = 0;
        bool isInList = false;
        int restedFrames = 0; // since it last moved or changed
        uint64_t content = 0; // its letters or picture
        Engine::Vector4 colour{0};
        Box place;
    };
    /// What has become wider or narrower with what it shows.
    struct Resized {
        Box place;
        float change = 0;
    };
    struct Fading {
        Box place;
        bool isInList = false; // all of it
        float oldShare = 1;
    };

    /// What an item has from those above it.
    struct Above {
        size_t end = 0;
        float alpha = 1;
        Box clip;
        bool isInList = false; // where rows come and go by scrolling
    };

    void AddTo(Engine::DrawList& list);
    void LookAt(const Engine::Canvas& root);
    static Shown LookAt(Engine::Graphic& graphic, const Engine::Matrix& toPixels, const Above& above);
    static Box BoxOf(Engine::Rect rect, const Engine::Matrix& toPixels);
    float VeilOfAll() const;
    void Compare();
    void CompareRows();
    void Fade(Box place, bool isInList = false);
    void Draw(Engine::DrawList& list);

    // Kept from frame to frame, so that a steady one takes no memory.
    std::vector<Shown> shown, before; // in the order of their ids
    std::vector<Above> above;
    std::vector<Resized> resized;
    std::vector<Fading> fading;
    std::unique_ptr<Engine::Material> material;
    float veil = 0;
    bool isSkipped = true;
};

}
