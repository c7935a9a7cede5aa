#pragma once

#include "characters/MaterialValues.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class MeshRenderer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class JointsController;

/// Something that a figure wears or carries, made of rigid meshes. Each mesh stands under an object that is named like
/// the joint it belongs to.
class AddOnController : public Engine::Component {
public:
    bool shouldAttach = false;       // `Init` moves the meshes to the wearer's joints
    bool shouldChangeColors = false; // it takes the light of the wearer's surroundings
    Engine::Ref<Pentaro::Orrin::OrrinSequence> defeatSequence;
    Engine::List<Engine::Ref<Engine::MeshRenderer>> meshRenderers;

    /// Gives each renderer a material of its own. The wearer calls it before `Init`.
    virtual void OnAwake();
    virtual void Init(JointsController& jointsController, bool force);
    virtual void OnDefeat();
    virtual void OnReset();
    virtual void EnableAddOns(bool enable);

    /// Does nothing while earlier colours are in force.
    void SetLightingColorValues(Engine::Colour lightColor, Engine::Colour wrapColor);
    void ResetLightingColorValues();
    void SetColorValue(Engine::ValueId colorProperty, Engine::Colour color);
    /// Draws it after a tunnel, or as usual again.
    void ChangeRenderQueue(bool enable);
    /// Casts its wearer's kind of shadow.
    void SetShadowMaterial(Engine::Material* shadowMaterial);

    /// The renderers that `OnAwake` has found.
    const RendererMaterialPairs& Renderers() const { return rendererMaterialPairs; }

    static void Register();

protected:
    RendererMaterialPairs rendererMaterialPairs;
};

}
