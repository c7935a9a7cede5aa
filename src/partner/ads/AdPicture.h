#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/objects/Routine.h"

namespace Engine {
class Sprite;
class Texture;
}

namespace Dromel::AD {

/// The downloaded picture of an advert. Whoever shows its sprite keeps it alive.
class AdPicture {
public:
    using Done = std::function<void(std::shared_ptr<AdPicture> picture)>;

    /// A download that fails, or brings no picture, is logged and calls back with none.
    static Engine::Routine Download(std::string address, Done done);

    explicit AdPicture(std::unique_ptr<Engine::Texture> texture);
    ~AdPicture();

    Engine::Sprite* GetSprite() const { return sprite.get(); }
    float HeightAt(float width) const;

private:
    std::unique_ptr<Engine::Texture> texture;
    std::unique_ptr<Engine::Sprite> sprite;
};

}
