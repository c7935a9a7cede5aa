#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

namespace Engine {

class Component;

/// Work that goes on over several frames:
///
///     Routine Door::Open() {
///         lamp->SetActive(true);
///         co_await Seconds(0.5f);
///         bool done = false;
///         co_await Until([&] { return done; });
///     }
///
/// Parameters go by value. Conditions capture by reference: the routine's locals live as long as it does.
class Routine {
public:
    enum class Wait : uint8_t { None, Frame, Seconds, Condition, EndOfFrame };

    struct promise_type {
        Wait wait = Wait::None;
        double until = 0; // frame clock
        bool (*condition)(const void*) = nullptr;
        const void* conditionData = nullptr;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    bool Done() const { return !handle || handle.done(); }
    /// Runs up to the next wait; throws on what the routine threw, and has ended then.
    void Step();
    /// Runs to its end inside this call; waits don't wait.
    void RunToEnd();

private:
    friend class Routines;
    Handle handle;
};

struct NextFrame {
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle routine) const noexcept { routine.promise().wait = Routine::Wait::Frame; }
    void await_resume() const noexcept {}
};

/// Waits on the frame clock.
struct Seconds {
    explicit Seconds(float seconds) : seconds(seconds) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle routine) const noexcept;
    void await_resume() const noexcept {}
    float seconds;
};

struct EndOfFrame {
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle routine) const noexcept { routine.promise().wait = Routine::Wait::EndOfFrame; }
    void await_resume() const noexcept {}
};

/// Asked once each frame. The compiler mishandles captures by value in a wait, so they are refused.
template <class F> struct Until {
    static_assert(std::is_trivially_copyable_v<F>, "capture by reference");
    explicit Until(F condition) : condition(condition) {}
    bool await_ready() const { return condition(); }
    void await_suspend(Routine::Handle routine) const noexcept {
        routine.promise().wait = Routine::Wait::Condition;
        routine.promise().conditionData = &condition;
        routine.promise().condition = [](const void* data) -> bool { return (*static_cast<const F*>(data))(); };
    }
    void await_resume() const noexcept {}
    F condition;
};

/// Names a started routine, so that it can be stopped. Stopping one that has ended does nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool Running() const;
    void Stop();

private:
    friend class Routines;
    std::weak_ptr<struct RunningRoutine> running;
};

}
