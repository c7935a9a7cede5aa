#pragma once

/// Not built yet: mutes and blends groups of the mixer. There are none to go on with.
namespace Brenvik::AudioMixerExtension {

inline void OnInit() {}
inline void OnUpdate(float deltaTime) { (void)deltaTime; }

}
