#pragma once

#include "sequencer/animation/OrrinValueInterpolator.h"
#include "sequencer/properties/OrrinAnimationDataPropertyBase.h"
#include "sequencer/properties/OrrinComponentMask.h"

namespace Pentaro::Orrin {

template <class T, int Count>
using OrrinMaskedDataProperty = OrrinComponentMask<OrrinAnimationDataPropertyBase<T>, T, Count>;

class OrrinAnimationDataPropertyBool final : public OrrinAnimationDataPropertyBase<bool> {};
class OrrinAnimationDataPropertyInt final : public OrrinAnimationDataPropertyBase<int> {};
class OrrinAnimationDataPropertyFloat final : public OrrinAnimationDataPropertyBase<float> {};
class OrrinAnimationDataPropertyDouble final : public OrrinAnimationDataPropertyBase<double> {};
class OrrinAnimationDataPropertyColor final : public OrrinMaskedDataProperty<Engine::Colour, 4> {};
class OrrinAnimationDataPropertyQuaternion final : public OrrinMaskedDataProperty<Engine::Rotation, 4> {};
class OrrinAnimationDataPropertyRect final : public OrrinMaskedDataProperty<Engine::Rect, 4> {};
class OrrinAnimationDataPropertyVector2 final : public OrrinMaskedDataProperty<Engine::Vector2, 2> {};
class OrrinAnimationDataPropertyVector3 final : public OrrinMaskedDataProperty<Engine::Vector3, 3> {};
class OrrinAnimationDataPropertyVector4 final : public OrrinMaskedDataProperty<Engine::Vector4, 4> {};
class OrrinAnimationDataPropertyGradient final : public OrrinAnimationDataPropertyBase<GradientValue> {};
class OrrinAnimationDataPropertyMaterial final : public OrrinAnimationDataPropertyBase<MaterialValue> {};
class OrrinAnimationDataPropertySprite final : public OrrinAnimationDataPropertyBase<SpriteValue> {};

void RegisterAnimationDataProperties();

}
