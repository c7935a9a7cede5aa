/*
 * Gives the solvers their axis vectors and registers the target they share.
 */
#include "animation/modifiers/IKBase.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Each comparison converts to 1 or 0: Y gives (0, 1, 0).
Vector3 IKBase::GetAxis(IKAxis axis) { return Vector3(axis == IKAxis::X, axis == IKAxis::Y, axis == IKAxis::Z); }

void IKBase::Register() {
    Enumeration<IKAxis>("IKAxis", {{"X", IKAxis::X}, {"Y", IKAxis::Y}, {"Z", IKAxis::Z}, {"None", IKAxis::None}});
    Class<IKBase, AnimationModifier>("IKBase").Field("transformTarget", &IKBase::transformTarget);
}

}
