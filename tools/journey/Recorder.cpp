/*
 * Turns the frames of a game into numbered picture names and a WAV file. Record hands the sound
 * output a pointer to tape; EndFrame writes what has gathered there and empties it, so BeginFrame
 * and EndFrame must bracket each frame. The destructor takes that pointer back before tape goes.
 */
#include "Recorder.h"

#include <filesystem>

#include "Script.h"
#include "engine/sound/SoundOutput.h"
#include "engine/values/Format.h"

namespace Journey {

Recorder::~Recorder() {
    Engine::SoundOutput::The().tape = nullptr;
    if (soundFile) sf_close(soundFile);
}

void Recorder::Film(std::string newStem, int newFramesApart) {
    stem = std::move(newStem);
    framesApart = newFramesApart;
    framesFilmed = 0;
}

void Recorder::Record(const std::string& path) {
    if (soundFile) sf_close(soundFile);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    SF_INFO info{};
    info.samplerate = Engine::SoundClock::Rate;
    info.channels = 2;
    info.format = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
    soundFile = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!soundFile) throw Failure(path + ": " + sf_strerror(nullptr));
    // A restart or kill replaces the process without closing the file.
    sf_command(soundFile, SFC_SET_UPDATE_HEADER_AUTO, nullptr, SF_TRUE);
    Engine::SoundOutput::The().tape = &tape;
}

std::string Recorder::BeginFrame() {
    // With framesApart at 3, the calls that find framesFilmed at 0, 3 and 6 give a name. It is
    // already one higher below, so the second picture gets (4 - 1) / 3 + 1 = 2.
    if (framesApart <= 0 || framesFilmed++ % framesApart != 0) return {};
    return Engine::Format("{0}-{1:D4}.png", stem, (framesFilmed - 1) / framesApart + 1);
}

void Recorder::EndFrame() {
    if (soundFile) sf_write_float(soundFile, tape.data(), std::ssize(tape));
    tape.clear();
}

}
