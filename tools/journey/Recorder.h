#pragma once

#include <string>
#include <vector>

#include <sndfile.h>

namespace Journey {

/// Keeps what a player would see and hear, from frame to frame, until the game ends.
class Recorder {
public:
    Recorder() = default;
    Recorder(const Recorder&) = delete;
    ~Recorder();

    /// From now on every so many frames become the pictures STEM-0001.png, STEM-0002.png and so on; 0 ends the film.
    void Film(std::string stem, int framesApart);
    /// From now on the mixer's output goes to that WAV file. Throws Failure if it can't be written.
    void Record(const std::string& path);

    /// Call it once before each frame. Gives back the file for that frame's picture, or nothing if it has none.
    std::string BeginFrame();
    void EndFrame();

private:
    std::string stem;
    int framesApart = 0;
    int framesFilmed = 0;

    SNDFILE* soundFile = nullptr;
    std::vector<float> tape;
};

}
