#include "ui_toolkit/GraphicFadeTween.h"

#include "engine/registry/Class.h"

namespace Brenvik {

void GraphicFadeTween::StartAnimation(Type type) {
    material = image->GetMaterial()->Copy();
    material->SetName("FadedMaterial"); // a copy's own name would grow with every fade
    initialColor = material->GetColour();
    // It may be a copy of a faded one, which remembers how it was.
    if (!material->values.Has("_FullAlpha")) material->values.SetFloat("_FullAlpha", initialColor.a);
    initialColor.a = material->values.GetFloat("_FullAlpha");
    image->SetMaterial(material.get());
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
