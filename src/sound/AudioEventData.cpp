#include "sound/AudioEventData.h"

#include "core/util/StaticRandom.h"

namespace Brenvik {
namespace {

/// Two keys without slope: a smooth step, or a level line.
std::shared_ptr<Engine::Curve> FromTo(float from, float to) {
    return std::make_shared<Engine::Curve>(std::vector<Engine::Curve::Key>{{0, from}, {1, to}});
}

}

float AudioMinMax::Value() const { return Engine::Random::Range(min, max); }

AudioEventDataFade::AudioEventDataFade() : fadeInCurve(FromTo(0, 1)), fadeOutCurve(FromTo(1, 0)) {}

AudioSourceData::AudioSourceData()
    : rolloffCurve(FromTo(1, 0)), reverbZoneMixCurve(FromTo(1, 1)), spatialBlendCurve(FromTo(0, 0)),
      spreadCurve(FromTo(1, 1)) {}

void AudioSourceData::CopyTo(Engine::SoundSource& source) const {
    source.doppler = dopplerLevel;
    source.mostDistance = maxDistance;
    source.leastDistance = minDistance;
    source.pan = panStereo;
    source.spatialBlend = spatialBlend;
    source.spread = spread;
    source.bypassEffects = bypassEffects;
    source.bypassListenerEffects = bypassListenerEffects;
    source.bypassReverbZones = bypassReverbZones;
    source.rollOff = rolloffMode;
    source.mixer = mixer;
    source.group = mixerGroup;
}

float AudioEventDataClip::GetRandomStartPoint() const {
    return startPoints.empty() ? 0 : StaticRandom::NextElement(startPoints);
}

}
