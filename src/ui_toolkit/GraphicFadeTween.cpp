#include "ui_toolkit/GraphicFadeTween.h"

#include "engine/registry/Class.h"

namespace Brenvik {

void GraphicFadeTween::StartAnimation(Type type) {
    if (!material) { // once: a copy of a faded one would stay faded
        material = image->GetMaterial()->Copy();
        initialColor = material->GetColour();
        image->SetMaterial(material.get());
    }
    BaseTween::StartAnimation(type);
}

void GraphicFadeTween::UpdateProgress(float progress) {
    Engine::Colour faded = initialColor;
    faded.a *= progress;
    material->SetColour(faded);
}

void GraphicFadeTween::Register() {
    Engine::Class<GraphicFadeTween, BaseTween>("GraphicFadeTween").Field("Image", &GraphicFadeTween::image);
}

}
