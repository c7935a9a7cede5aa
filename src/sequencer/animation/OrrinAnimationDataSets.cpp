/*
 * Supplies a value that does not depend on time. Initialize looks up the parameter, entering the
 * event settles the stored value, and EvaluateAtTime then picks the source: parameter first,
 * linked object second, stored value last. Both earlier steps must have run before the first
 * evaluation.
 */
#include "sequencer/animation/OrrinAnimationDataSets.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

template <class T>
void OrrinAnimationDataSet<T>::Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& owner) {
    // The base has to store the property, or reading a linked object would have nothing to go
    // through.
    OrrinAnimationDataBase<T>::Initialize(sequence, owner);
    // The pointer is looked up once and kept. A changed value in the parameter shows at the next
    // evaluation, but a changed index needs another Initialize.
    startParameter = this->FindParameter(sequence, startParameterIndex);
}

template <class T> T OrrinAnimationDataSet<T>::EvaluateAtTime(double, double) {
    // A parameter wins over an object link, even if both are set.
    if (startParameter) return this->GetValueFromParameter(*startParameter);
    return startValueIsObjectLink ? this->GetValueOf(startValueObjectLink) : startValue;
}

// The stored value goes in as the current one, so with Current the synced value survives. With a
// range from 2 to 5, a draw of 3.7 would be held until the event is entered again.
template <class T> void OrrinAnimationDataSet<T>::OnEnterCallback() {
    startValue = this->GetStartValue(startValue, startValueStart, startValueEnd, startValueType, startParameter,
                                     startValueIsObjectLink);
}

// Called when the type is Current. If a parameter index is set, the target's value is not needed
// and the stored one stays.
template <class T> void OrrinAnimationDataSet<T>::SyncStartingValues(const T& values) {
    if (startParameterIndex < 0) startValue = values;
}

// Unlike curves, sets also cover gradients, sprites and materials, because a value that is merely
// set needs no numbers to blend.
template class OrrinAnimationDataSet<bool>;
template class OrrinAnimationDataSet<int>;
template class OrrinAnimationDataSet<float>;
template class OrrinAnimationDataSet<double>;
template class OrrinAnimationDataSet<Engine::Vector2>;
template class OrrinAnimationDataSet<Engine::Vector3>;
template class OrrinAnimationDataSet<Engine::Vector4>;
template class OrrinAnimationDataSet<Engine::Colour>;
template class OrrinAnimationDataSet<Engine::Rotation>;
template class OrrinAnimationDataSet<Engine::Rect>;
template class OrrinAnimationDataSet<GradientValue>;
template class OrrinAnimationDataSet<SpriteValue>;
template class OrrinAnimationDataSet<MaterialValue>;

// The stored value and the parameter pointer are left out: both are private working state, filled
// again by entering and by Initialize.
template <class Set> static void RegisterSet(const char* name) {
    Engine::Class<Set, OrrinAnimationDataComponentBase>(name)
        .Field("startValueStart", &Set::startValueStart)
        .Field("startValueEnd", &Set::startValueEnd)
        .Field("startValueType", &Set::startValueType)
        .Field("startValueIsObjectLink", &Set::startValueIsObjectLink)
        .Field("startValueObjectLink", &Set::startValueObjectLink)
        .Field("startParameterIndex", &Set::startParameterIndex);
}

// A new concrete set needs a line here, an instantiation above, and a ValueOf for its type.
void RegisterSets() {
    RegisterSet<OrrinAnimationDataSetBool>("OrrinAnimationDataSetBool");
    RegisterSet<OrrinAnimationDataSetInt>("OrrinAnimationDataSetInt");
    RegisterSet<OrrinAnimationDataSetFloat>("OrrinAnimationDataSetFloat");
    RegisterSet<OrrinAnimationDataSetDouble>("OrrinAnimationDataSetDouble");
    RegisterSet<OrrinAnimationDataSetVector2>("OrrinAnimationDataSetVector2");
    RegisterSet<OrrinAnimationDataSetVector3>("OrrinAnimationDataSetVector3");
    RegisterSet<OrrinAnimationDataSetVector4>("OrrinAnimationDataSetVector4");
    RegisterSet<OrrinAnimationDataSetColor>("OrrinAnimationDataSetColor");
    RegisterSet<OrrinAnimationDataSetQuaternion>("OrrinAnimationDataSetQuaternion");
    RegisterSet<OrrinAnimationDataSetRect>("OrrinAnimationDataSetRect");
    RegisterSet<OrrinAnimationDataSetGradient>("OrrinAnimationDataSetGradient");
    RegisterSet<OrrinAnimationDataSetSprite>("OrrinAnimationDataSetSprite");
    RegisterSet<OrrinAnimationDataSetMaterial>("OrrinAnimationDataSetMaterial");
}

}
