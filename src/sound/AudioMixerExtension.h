#pragma once

#include <string_view>

namespace Engine {
class Mixer;
}

/// Mutes and blends the exposed parameters of mixers, which are volumes in dB.
namespace Brenvik::AudioMixerExtension {

void OnInit();
/// Advances the blends; once a frame.
void OnUpdate(float deltaTime);

/// Mutes are counted: a group stays silent until each has been taken back. Unless `instant`, it fades.
void Mute(Engine::Mixer& mixer, std::string_view name, bool mute, bool instant);
bool IsMuted(const Engine::Mixer& mixer, std::string_view name);

/// Replaces a blend that is running on the parameter. Returns false if the mixer has no such parameter.
bool SetFloat(Engine::Mixer& mixer, std::string_view name, float targetValue, float blendTime);

}
