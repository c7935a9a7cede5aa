#pragma once

#include <memory>

#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"
#include "engine/storage/Files.h"

namespace Engine {
class Texture;
}

namespace Brenvik {

/// Unpacks pictures one after another, a few milliseconds a frame.
class QueuedTextureLoader {
public:
    /// Takes the picture, or none when the data was no picture, and the user data.
    using WorkCompleted = Engine::Callback<std::unique_ptr<Engine::Texture>, const Engine::Value&>;

    /// Returns an id to cancel the job with. Ids are never 0 and never used again.
    static int EnqueueWorker(Engine::Bytes buffer, WorkCompleted workComplete, Engine::Value userData = {});
    static void CancelWorker(int uid);

    /// Each frame: unpacks at least one picture when some wait.
    static void OnUpdate();
};

}
