#pragma once

#include "sequencer/animation/OrrinAnimationDataTween.h"

/// A tween for each type of value that can be on its way between two others.
namespace Pentaro::Orrin {

/// Its value can choose a point between two others.
template <class T> class OrrinAnimationDataTweenRemapped : public OrrinAnimationDataTween<T> {
public:
    bool remap = false;
    T remapStart = 0, remapEnd = 1;

private:
    bool Remap() const final { return remap; }
    T PerformRemap(const T& startValue, const T& endValue, double t) const final;
};

class OrrinAnimationDataTweenInt final : public OrrinAnimationDataTween<int> {};
class OrrinAnimationDataTweenFloat final : public OrrinAnimationDataTweenRemapped<float> {};
class OrrinAnimationDataTweenDouble final : public OrrinAnimationDataTweenRemapped<double> {};
class OrrinAnimationDataTweenVector2 final : public OrrinAnimationDataTween<Engine::Vector2> {};
class OrrinAnimationDataTweenVector3 : public OrrinAnimationDataTween<Engine::Vector3> {};
class OrrinAnimationDataTweenVector4 final : public OrrinAnimationDataTween<Engine::Vector4> {};
class OrrinAnimationDataTweenColor final : public OrrinAnimationDataTween<Engine::Colour> {};
class OrrinAnimationDataTweenQuaternion final : public OrrinAnimationDataTween<Engine::Rotation> {};
class OrrinAnimationDataTweenRect final : public OrrinAnimationDataTween<Engine::Rect> {};
class OrrinAnimationDataTweenGradient final : public OrrinAnimationDataTween<GradientValue> {};

void RegisterTweens();

}
