#pragma once

#include <cstdint>
#include <string>

/// Recorded input: events by frame number.
namespace Engine::InputFile {

void Play(const std::string& file);
void Stop();
/// Sends what belongs to this frame, and what an earlier one left out.
void SendFrame(int64_t frame);

}
