#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

/// Shows the picture of a pack of the store.
class IapItemImageSetter : public Engine::Component {
public:
    struct PackImage {
        Engine::Ref<Engine::Sprite> sprite;
        std::string id; // the end of the pack's id, whose beginning differs between stores
    };

    Engine::Ref<Engine::Image> image;
    Engine::List<PackImage> images;

    /// For a pack that it doesn't know the picture stays.
    void SetImage(std::string_view iapId);

    static void Register();
};

}
