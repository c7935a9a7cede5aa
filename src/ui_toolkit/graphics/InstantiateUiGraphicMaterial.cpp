#include "ui_toolkit/graphics/InstantiateUiGraphicMaterial.h"

#include "engine/interface/Graphic.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void InstantiateUiGraphicMaterial::InstantiateMaterial() {
    const Ref graphic(GetComponent<Graphic>());
    copy = graphic->GetMaterial()->Copy();
    graphic->SetMaterial(copy.get());
}

void InstantiateUiGraphicMaterial::WhenCreated() {
    if (materialInstantiatePhase == InstantiatePhase::Created) InstantiateMaterial();
}

void InstantiateUiGraphicMaterial::WhenStarted() {
    if (materialInstantiatePhase == InstantiatePhase::Started) InstantiateMaterial();
}

void InstantiateUiGraphicMaterial::Register() {
    Enumeration<InstantiatePhase>("InstantiatePhase",
                                  {{"Created", InstantiatePhase::Created}, {"Started", InstantiatePhase::Started}});
    Class<InstantiateUiGraphicMaterial, Component>("InstantiateUiGraphicMaterial")
        .Field("MaterialInstantiatePhase", &InstantiateUiGraphicMaterial::materialInstantiatePhase)
        .Call("InstantiateMaterial", &InstantiateUiGraphicMaterial::InstantiateMaterial);
}

}
