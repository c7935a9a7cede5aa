#include "sequencer/animation/OrrinEaseUtility.h"

#include <cmath>

namespace Pentaro::Orrin::OrrinEaseUtility {

static constexpr double HalfPi = 1.5707963267948966, TwoPi = 6.283185307179586;
static constexpr double RoundedPi = 3.1415927410125732; // single precision: half way is a little more than a half

static double Square(double v) { return v * v; }
static double Cube(double v) { return v * v * v; }
static double Fourth(double v) { return v * v * v * v; }
static double Fifth(double v) { return v * v * v * v * v; }

/// The shape of an elastic ease: its amplitude, its period, and how far the wave is shifted to meet the end.
struct ElasticWave {
    ElasticWave(double amplitude, double period, double defaultPeriod)
        : amplitude(amplitude), period(period == 0 ? defaultPeriod : period) {
        if (amplitude < 1) {
            this->amplitude = 1;
            shift = this->period * 0.25;
        } else {
            shift = this->period / TwoPi * std::asin(1 / amplitude);
        }
    }
    double At(double time) const { return std::sin((time - shift) * TwoPi / period); }

    double amplitude, period, shift;
};

double BounceEaseOut(double time, double duration) {
    const double x = time / duration;
    if (x < 0.36363636363636365) return 7.5625 * x * x;
    if (x < 0.7272727272727273) return 7.5625 * Square(x - 0.5454545454545454) + 0.75;
    if (x < 0.9090909090909091) return 7.5625 * Square(x - 0.8181818181818182) + 0.9375;
    return 7.5625 * Square(x - 0.9545454545454546) + 0.984375;
}

double BounceEaseIn(double time, double duration) { return 1 - BounceEaseOut(duration - time, duration); }

double BounceEaseInOut(double time, double duration) {
    if (time < duration * 0.5) return BounceEaseIn(time * 2, duration) * 0.5;
    return BounceEaseOut(time * 2 - duration, duration) * 0.5 + 0.5;
}

double Evaluate(EOrrinEaseType easeType, double time, double duration, double overshootOrAmplitude, double period) {
    const double t = time, d = duration, s = overshootOrAmplitude;
    const double x = t / d;         // over the whole way
    const double u = t / (d * 0.5); // over half of it: from 1 on it is the second half
    const double v = x - 1, w = u - 2;
    switch (easeType) {
    case EOrrinEaseType::Linear:
        return x;
    case EOrrinEaseType::InSine:
        return 1 - std::cos(x * HalfPi);
    case EOrrinEaseType::OutSine:
        return std::sin(x * HalfPi);
    case EOrrinEaseType::InOutSine:
        return -0.5 * (std::cos(t * RoundedPi / d) - 1);
    case EOrrinEaseType::InQuad:
        return Square(x);
    case EOrrinEaseType::OutQuad:
        break;
    case EOrrinEaseType::InOutQuad:
        return u < 1 ? 0.5 * Square(u) : -0.5 * ((u - 1) * ((u - 1) - 2) - 1);
    case EOrrinEaseType::InCubic:
        return Cube(x);
    case EOrrinEaseType::OutCubic:
        return Cube(v) + 1;
    case EOrrinEaseType::InOutCubic:
        return u < 1 ? 0.5 * Cube(u) : 0.5 * (Cube(w) + 2);
    case EOrrinEaseType::InQuart:
        return Fourth(x);
    case EOrrinEaseType::OutQuart:
        return -(Fourth(v) - 1);
    case EOrrinEaseType::InOutQuart:
        return u < 1 ? 0.5 * Fourth(u) : -0.5 * (Fourth(w) - 2);
    case EOrrinEaseType::InQuint:
        return Fifth(x);
    case EOrrinEaseType::OutQuint:
        return Fifth(v) + 1;
    case EOrrinEaseType::InOutQuint:
        return u < 1 ? 0.5 * Fifth(u) : 0.5 * (Fifth(w) + 2);
    case EOrrinEaseType::InExpo:
        return t == 0 ? 0 : std::exp2(10 * v);
    case EOrrinEaseType::OutExpo:
        return t == d ? 1 : 1 - std::exp2(-10 * t / d);
    case EOrrinEaseType::InOutExpo:
        if (t == 0) return 0;
        if (t == d) return 1;
        return u < 1 ? 0.5 * std::exp2(10 * (u - 1)) : 0.5 * (2 - std::exp2(-10 * (u - 1)));
    case EOrrinEaseType::InCirc:
        return -(std::sqrt(1 - Square(x)) - 1);
    case EOrrinEaseType::OutCirc:
        return std::sqrt(1 - Square(v));
    case EOrrinEaseType::InOutCirc:
        return u < 1 ? -0.5 * (std::sqrt(1 - Square(u)) - 1) : 0.5 * (std::sqrt(1 - Square(w)) + 1);
    case EOrrinEaseType::InElastic: {
        if (t == 0) return 0;
        if (x == 1) return 1;
        const ElasticWave wave(s, period, 0.3 * d);
        return -(wave.amplitude * std::exp2(10 * v) * wave.At(v * d));
    }
    case EOrrinEaseType::OutElastic: {
        if (t == 0) return 0;
        if (x == 1) return 1;
        const ElasticWave wave(s, period, 0.3 * d);
        return wave.amplitude * std::exp2(-10 * x) * wave.At(x * d) + 1;
    }
    case EOrrinEaseType::InOutElastic: {
        if (t == 0) return 0;
        if (u == 2) return 1;
        const ElasticWave wave(s, period, 0.44999999999999996 * d);
        const double middle = u - 1;
        if (u < 1) return -0.5 * wave.amplitude * std::exp2(10 * middle) * wave.At(middle * d);
        return 0.5 * wave.amplitude * std::exp2(-10 * middle) * wave.At(middle * d) + 1;
    }
    case EOrrinEaseType::InBack:
        return Square(x) * ((s + 1) * x - s);
    case EOrrinEaseType::OutBack:
        return Square(v) * ((s + 1) * v + s) + 1;
    case EOrrinEaseType::InOutBack: {
        const double s2 = s * 1.525;
        return u < 1 ? 0.5 * Square(u) * ((s2 + 1) * u - s2) : 0.5 * (Square(w) * ((s2 + 1) * w + s2) + 2);
    }
    case EOrrinEaseType::InBounce:
        return BounceEaseIn(t, d);
    case EOrrinEaseType::OutBounce:
        return BounceEaseOut(t, d);
    case EOrrinEaseType::InOutBounce:
        return BounceEaseInOut(t, d);
    case EOrrinEaseType::Hard:
        return x == 1 ? 1 : 0;
    }
    return -x * (x - 2); // OutQuad, and whatever has no name
}

}
