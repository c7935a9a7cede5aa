/*
 * Picks the picture for a pack by the ending of its id, from a list of endings and sprites that is
 * filled through the registered fields.
 */
#include "economy/shop/cells/IapItemImageSetter.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void IapItemImageSetter::SetImage(std::string_view iapId) {
    // The first match in the list's order wins, so where one ending is also the end of another,
    // the longer one must stand first.
    for (const PackImage& pack : images)
        if (iapId.ends_with(pack.id)) return image->SetSprite(pack.sprite);
}

void IapItemImageSetter::Register() {
    Engine::RecordClass<PackImage>("IapItemImage").Field("sprite", &PackImage::sprite).Field("id", &PackImage::id);
    Engine::Class<IapItemImageSetter, Engine::Component>("IapItemImageSetter")
        .Field("Image", &IapItemImageSetter::image)
        .Field("Images", &IapItemImageSetter::images);
}

}
