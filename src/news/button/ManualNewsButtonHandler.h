#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "engine/storage/Files.h"

namespace Brenvik::Velmora {

/// The look of the news button as the phone named it. A worker reads the picture's file, once.
class ManualNewsButtonHandler {
public:
    static std::shared_ptr<ManualNewsButtonHandler> Prepare(std::string buttonImgUrl, std::string buttonEffectId);

    std::string buttonImgUrl;
    std::string buttonEffectId;

    bool IsDone() const { return done.load(std::memory_order_acquire); }
    /// Only to be read once it is done. It is empty if the file was missing or unreadable.
    const Engine::Bytes& ButtonImageData() const { return buttonImageData; }

private:
    void ReadImageData();

    Engine::Bytes buttonImageData;
    std::atomic<bool> done = false;
};

}
