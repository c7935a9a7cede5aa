/*
 * Keeps encoded pictures in a queue and decodes them in order of arrival from the frame update,
 * handing each result to its job's callback. The queue and the id counter are shared by the whole
 * process and have no lock.
 */
#include "core/assets/QueuedTextureLoader.h"

#include <deque>

#include "core/assets/TextureLoader.h"
#include "engine/drawing/Texture.h"
#include "engine/time/Clock.h"

namespace Brenvik {

namespace {

struct TextureLoadWorker {
    int uid;
    Engine::Bytes sourceBuffer;
    QueuedTextureLoader::WorkCompleted onWorkCompleted;
    Engine::Value userData;
};

std::deque<TextureLoadWorker>& TextureWorkerQueue() {
    static std::deque<TextureLoadWorker> queue;
    return queue;
}
int nextTextureWorkerUid = 1000;

// In milliseconds. Three pictures of 2 ms each bring the sum to 2, 6 and then 12, which ends the
// frame after 6 ms of real time.
constexpr int64_t TextureFrameBudget = 9;

}

int QueuedTextureLoader::EnqueueWorker(Engine::Bytes buffer, WorkCompleted workComplete, Engine::Value userData) {
    TextureWorkerQueue().push_back(
        {nextTextureWorkerUid, std::move(buffer), std::move(workComplete), std::move(userData)});
    return nextTextureWorkerUid++;
}

void QueuedTextureLoader::CancelWorker(int uid) {
    std::erase_if(TextureWorkerQueue(), [&](auto& worker) { return worker.uid == uid; });
}

void QueuedTextureLoader::OnUpdate() {
    auto& queue = TextureWorkerQueue();
    Engine::Stopwatch watch;
    watch.Start();
    // The time so far is added after every picture, so that many small ones end the frame's share early, too.
    for (int64_t spent = 0; !queue.empty() && spent <= TextureFrameBudget; spent += watch.ElapsedMilliseconds()) {
        auto worker = std::move(queue.front());
        // The job leaves the queue before its callback runs, so the callback may enqueue or cancel
        // others.
        queue.pop_front();
        worker.onWorkCompleted(TextureLoader::LoadImage(worker.sourceBuffer), worker.userData);
    }
}

}
