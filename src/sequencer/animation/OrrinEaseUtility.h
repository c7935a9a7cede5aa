#pragma once

namespace Pentaro::Orrin {

enum class EOrrinEaseType : int {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    Hard // the end value, at the very end
};

namespace OrrinEaseUtility {

/// 0 at the start, 1 at the end, beyond them in between for some. `period` is in seconds, like the time.
double Evaluate(EOrrinEaseType easeType, double time, double duration, double overshootOrAmplitude = 1,
                double period = 1);

double BounceEaseIn(double time, double duration);
double BounceEaseOut(double time, double duration);
double BounceEaseInOut(double time, double duration);

}

}
