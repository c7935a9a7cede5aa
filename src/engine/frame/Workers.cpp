/*
 * Runs jobs on a few threads and carries posted work back to the thread that calls `HandOver`. The
 * queues, counters and stop flag share one mutex, while jobs and posted work run outside it, so
 * they may start jobs and post themselves. With fixed steps jobs run singly in the order of their
 * numbers, and `HandOver` waits for them before it sorts and runs the posts.
 */
#include "engine/frame/Workers.h"

#include "engine/base/Log.h"
#include "engine/maths/Random.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr unsigned MostWorkers = 4;

/// What a job posts counts as posted when the job was.
struct PostedWork {
    uint64_t order;
    std::function<void()> run;
};
bool EarlierWork(const PostedWork& a, const PostedWork& b) { return a.order < b.order; }

struct WorkerPool {
    std::mutex mutex;
    std::condition_variable wake, idle;
    std::vector<std::thread> threads;
    std::vector<PostedWork> jobs; // in order
    // `busy` counts the jobs under way; an empty queue alone doesn't mean that the pool is idle.
    size_t busy = 0;
    uint64_t lastOrder = 0, started = 0;
    bool stopped = false;
    std::chrono::duration<double> waited{};

    std::vector<PostedWork> posted, handedOver;
};

WorkerPool& Pool() {
    static auto& pool = *new WorkerPool;
    return pool;
}

thread_local uint64_t orderOfJob = 0; // none outside a job

// Under the pool's lock.
uint64_t NextOrder() { return orderOfJob ? orderOfJob : ++Pool().lastOrder; }

void WorkerLoop() {
    WorkerPool& pool = Pool();
    std::unique_lock lock(pool.mutex);
    while (true) {
        // With fixed steps a worker takes a job only while no other runs, whatever the number of
        // threads.
        pool.wake.wait(
            lock, [&] { return pool.stopped || (!pool.jobs.empty() && (pool.busy == 0 || !Clock::HasFixedSteps())); });
        if (pool.stopped) return;
        PostedWork job = std::move(pool.jobs.front());
        pool.jobs.erase(pool.jobs.begin());
        ++pool.busy;
        const uint64_t number = ++pool.started;
        lock.unlock();
        orderOfJob = job.order;
        Random::OwnStream random(number);
        Guarded("a job on a worker", job.run);
        // Emptied before the lock is taken, which a post from a destructor needs, and while
        // `orderOfJob` still holds this job's number.
        job.run = nullptr; // what it holds may post too
        orderOfJob = 0;
        lock.lock();
        --pool.busy;
        // Under fixed steps workers woken during this job went back to sleep, so one is woken
        // again for the jobs that are left.
        if (pool.jobs.empty() && pool.busy == 0)
            pool.idle.notify_all();
        else
            pool.wake.notify_one();
    }
}

}

void Workers::Run(std::function<void()> job) {
    WorkerPool& pool = Pool();
    {
        std::lock_guard lock(pool.mutex);
        if (pool.stopped) return;
        static struct AtExit {
            ~AtExit() { Workers::Stop(); }
        } atExit;
        // One thread fewer than cores, from 1 to 4: 8 cores give 4, 3 give 2, and an unknown count
        // of 0 gives 1.
        if (pool.threads.empty())
            for (unsigned i = 0; i < std::clamp(std::thread::hardware_concurrency(), 2u, MostWorkers + 1) - 1; ++i)
                pool.threads.emplace_back(WorkerLoop);
        PostedWork work{NextOrder(), std::move(job)};
        // Goes behind jobs of equal order: if job 5 starts another while 6 and 7 wait, the queue
        // becomes 5, 6, 7.
        pool.jobs.insert(std::upper_bound(pool.jobs.begin(), pool.jobs.end(), work, EarlierWork), std::move(work));
    }
    pool.wake.notify_one();
}

void Workers::Post(std::function<void()> work) {
    WorkerPool& pool = Pool();
    std::lock_guard lock(pool.mutex);
    if (!pool.stopped) pool.posted.push_back({NextOrder(), std::move(work)});
}

void Workers::FinishJobs() {
    if (!Clock::HasFixedSteps()) return;
    WorkerPool& pool = Pool();
    std::unique_lock lock(pool.mutex);
    const auto isIdle = [&] { return pool.jobs.empty() && pool.busy == 0; };
    if (isIdle()) return;
    const auto start = std::chrono::steady_clock::now();
    pool.idle.wait(lock, isIdle);
    pool.waited += std::chrono::steady_clock::now() - start;
}

double Workers::SecondsWaited() { return Pool().waited.count(); }

void Workers::HandOver() {
    WorkerPool& pool = Pool();
    FinishJobs();
    {
        std::unique_lock lock(pool.mutex);
        // Stable, so posts of one job keep their sequence: 7, 5a, 5b becomes 5a, 5b, 7.
        if (Clock::HasFixedSteps() && !std::is_sorted(pool.posted.begin(), pool.posted.end(), EarlierWork))
            std::stable_sort(pool.posted.begin(), pool.posted.end(), EarlierWork);
        // Work posted by the calls below lands in the other list and waits for the next
        // `HandOver`.
        pool.handedOver.swap(pool.posted);
    }
    for (auto& work : pool.handedOver) Guarded("posted work", work.run);
    pool.handedOver.clear();
}

void Workers::Stop() {
    WorkerPool& pool = Pool();
    std::vector<std::thread> threads;
    std::vector<PostedWork> jobs, posted;
    {
        std::lock_guard lock(pool.mutex);
        pool.stopped = true;
        threads.swap(pool.threads);
        jobs.swap(pool.jobs);
        posted.swap(pool.posted);
    }
    pool.wake.notify_all();
    // Joined without the lock, which a worker needs to see `stopped`. A job under way is finished
    // first.
    for (std::thread& thread : threads) thread.join();
    std::lock_guard lock(pool.mutex);
    pool.stopped = false;
    pool.started = 0;
}

}
