#pragma once

#include "sequencer/animation/OrrinValueInterpolator.h"
#include "sequencer/properties/OrrinAnimationDataPropertyBase.h"
#include "sequencer/properties/OrrinComponentMask.h"

namespace Pentaro::Orrin {

template <class T> using OrrinMaskedDataProperty = OrrinComponentMask<OrrinAnimationDataPropertyBase<T>, T>;

class OrrinAnimationDataPropertyBool final : public OrrinAnimationDataPropertyBase<bool> {};
class OrrinAnimationDataPropertyInt final : public OrrinAnimationDataPropertyBase<int> {};
class OrrinAnimationDataPropertyFloat final : public OrrinAnimationDataPropertyBase<float> {};
class OrrinAnimationDataPropertyDouble final : public OrrinAnimationDataPropertyBase<double> {};
class OrrinAnimationDataPropertyColor final : public OrrinMaskedDataProperty<Engine::Colour> {};
class OrrinAnimationDataPropertyQuaternion final : public OrrinMaskedDataProperty<Engine::Rotation> {};
class OrrinAnimationDataPropertyRect final : public OrrinMaskedDataProperty<Engine::Rect> {};
class OrrinAnimationDataPropertyVector2 final : public OrrinMaskedDataProperty<Engine::Vector2> {};
class OrrinAnimationDataPropertyVector3 final : public OrrinMaskedDataProperty<Engine::Vector3> {};
class OrrinAnimationDataPropertyVector4 final : public OrrinMaskedDataProperty<Engine::Vector4> {};
class OrrinAnimationDataPropertyGradient final : public OrrinAnimationDataPropertyBase<GradientValue> {};
class OrrinAnimationDataPropertyMaterial final : public OrrinAnimationDataPropertyBase<MaterialValue> {};
class OrrinAnimationDataPropertySprite final : public OrrinAnimationDataPropertyBase<SpriteValue> {};

void RegisterAnimationDataProperties();

}
