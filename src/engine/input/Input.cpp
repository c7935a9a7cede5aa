/*
 * Turns touch, mouse, key, wheel and text events into what holds for one frame. The Send functions
 * only queue: touches, mouse and keys share one waiting list, while wheel and text add up on their
 * own. BeginFrame clears the last frame's news and goes through the list in order; an event is
 * taken, or left for the next frame. So nothing sent shows in the getters before the next
 * BeginFrame. It all works on one State without a lock, so senders and readers belong on one
 * thread.
 */
#include "engine/input/Input.h"

#include <array>

#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/input/InputFile.h"
#include "engine/time/Clock.h"

namespace Engine::Input {
namespace {

/// Something that is down or up, with what this frame's events did to it.
struct Switch {
    bool held = false, pressed = false, released = false, repeated = false;

    /// False when the event has to wait for the next frame.
    bool Take(bool down) {
        if (down && held) repeated = true;
        if (down == held) return true;
        // One change a frame. Without this a quick down and up would both show at once, with held
        // already false again.
        if (pressed || released) return false;
        (down ? pressed : released) = true;
        repeated |= down;
        held = down;
        return true;
    }
    void NextFrame() { pressed = released = repeated = false; }
};

struct InputEvent {
    enum class Kind { Touch, MouseMove, MouseButton, Key } kind;
    int number = 0; // finger, button or key
    bool down = false;
    Touch::Phase phase = Touch::Phase::Began;
    Vector2 position{0};
};

struct State {
    std::vector<InputEvent> waiting, left;
    std::vector<Touch> touches;
    // When each finger's last event was taken, by finger number.
    std::array<double, MostFingers> lastEvent{};
    std::array<Switch, 3> buttons;
    std::array<Switch, static_cast<size_t>(Key::Count)> keys;
    Vector2 mouse{0}, wheel{0}, nextWheel{0};
    std::string text, nextText;
};
State& TheState() {
    // Never deleted, so it is still there for whoever asks while the program ends.
    static auto& state = *new State;
    return state;
}

bool IsOver(Touch::Phase phase) { return phase == Touch::Phase::Ended || phase == Touch::Phase::Canceled; }

/// False when the event has to wait for the next frame.
bool TakeTouch(State& state, const InputEvent& event) {
    auto found = std::find_if(state.touches.begin(), state.touches.end(),
                              [&](const Touch& touch) { return touch.finger == event.number; });
    // Not checked here: SendTouch turns away numbers that don't fit.
    double& last = state.lastEvent[static_cast<size_t>(event.number)];
    const double now = Clock::SinceStart();
    if (event.phase == Touch::Phase::Began) {
        if (found != state.touches.end())
            return !IsOver(found->phase); // the last one has just ended; or it is down already
        state.touches.push_back({event.number, event.position, 0, Touch::Phase::Began});
        last = now;
        return true;
    }
    if (found == state.touches.end()) return true; // nobody knows it
    // The start stays visible for a whole frame, at the place where it began.
    if (found->phase == Touch::Phase::Began) return false;
    if (IsOver(found->phase)) return true;
    // Several moves are one, and an end tells the last position.
    if (found->phase == Touch::Phase::Stationary) found->sinceLast = static_cast<float>(now - last);
    // The time above is set by the frame's first event only, since `last` changes below. Last
    // taken at 1.00, two moves now at 1.05: sinceLast stays 0.05, where a second reckoning would
    // give 0.
    found->phase = event.phase;
    found->position = event.position;
    last = now;
    return true;
}

bool TakeEvent(State& state, const InputEvent& event) {
    switch (event.kind) {
    case InputEvent::Kind::Touch:
        return TakeTouch(state, event);
    case InputEvent::Kind::MouseMove:
        // A press or a release counts where it happened.
        for (const Switch& button : state.buttons)
            if (button.pressed || button.released) return false;
        state.mouse = event.position;
        return true;
    case InputEvent::Kind::MouseButton:
        // An event that has to wait leaves the position alone too, so that both change together.
        if (!state.buttons[static_cast<size_t>(event.number)].Take(event.down)) return false;
        state.mouse = event.position;
        return true;
    case InputEvent::Kind::Key:
        return state.keys[static_cast<size_t>(event.number)].Take(event.down);
    }
    return true;
}

/// The same finger, the mouse with its buttons, or the same key: their events stay in order.
bool AreOfOne(const InputEvent& a, const InputEvent& b) {
    auto isMouse = [](const InputEvent& event) {
        return event.kind == InputEvent::Kind::MouseMove || event.kind == InputEvent::Kind::MouseButton;
    };
    return (isMouse(a) && isMouse(b)) || (a.kind == b.kind && a.number == b.number);
}

// Any other number gets a switch that is never down.
const Switch& ButtonAt(int button) {
    static const Switch none;
    return button >= 0 && button < 3 ? TheState().buttons[static_cast<size_t>(button)] : none;
}
// No range check: Key::Count would read past the end.
const Switch& KeyAt(Key key) { return TheState().keys[static_cast<size_t>(key)]; }

}

const std::vector<Touch>& Touches() { return TheState().touches; }
Vector2 MousePosition() { return TheState().mouse; }
bool MousePressed(int button) { return ButtonAt(button).pressed; }
bool MouseHeld(int button) { return ButtonAt(button).held; }
bool MouseReleased(int button) { return ButtonAt(button).released; }
bool Pressed(Key key) { return KeyAt(key).pressed; }
bool Held(Key key) { return KeyAt(key).held; }
bool Released(Key key) { return KeyAt(key).released; }
bool Repeated(Key key) { return KeyAt(key).repeated; }
// With held cleared, the up that follows changes nothing and so sets no `released`.
void Swallow(Key key) { TheState().keys[static_cast<size_t>(key)] = Switch(); }
const std::string& TypedText() { return TheState().text; }
Vector2 Wheel() { return TheState().wheel; }

void SendTouch(int finger, Touch::Phase phase, Vector2 position) {
    if (finger < 0 || finger >= MostFingers) return;
    TheState().waiting.push_back({InputEvent::Kind::Touch, finger, false, phase, position});
}

void SendMouse(Vector2 position, int button, bool down) {
    // Any number but 0 to 2 makes it a move, and `down` then has no effect.
    const bool isMove = button < 0 || button > 2;
    TheState().waiting.push_back({isMove ? InputEvent::Kind::MouseMove : InputEvent::Kind::MouseButton,
                                  isMove ? 0 : button,
                                  down,
                                  {},
                                  position});
}

void SendWheel(Vector2 amount) { TheState().nextWheel += amount; }
void SendKey(Key key, bool down) {
    TheState().waiting.push_back({.kind = InputEvent::Kind::Key, .number = static_cast<int>(key), .down = down});
}
void SendText(std::string text) { TheState().nextText += text; }

// Only queues the ends. A touch that is already over is gone when they are taken, and its cancel
// is dropped.
void CancelTouches() {
    for (auto& touch : TheState().touches) SendTouch(touch.finger, Touch::Phase::Canceled, touch.position);
}

void Clear() {
    TheState() = {};
    InputFile::Stop();
}

void Play(const std::string& file) { InputFile::Play(file); }

void BeginFrame() {
    // Comes first, so that recorded events of this frame are in the list before it is gone
    // through.
    InputFile::SendFrame(Clock::FrameCount());

    State& state = TheState();
    // An ended touch has had its frame. If it stayed, a new touch with its number would wait for
    // ever.
    std::erase_if(state.touches, [](const Touch& touch) { return IsOver(touch.phase); });
    const double now = Clock::SinceStart();
    for (auto& touch : state.touches) {
        touch.phase = Touch::Phase::Stationary;
        touch.sinceLast = static_cast<float>(now - state.lastEvent[static_cast<size_t>(touch.finger)]);
    }
    for (auto& button : state.buttons) button.NextFrame();
    for (auto& key : state.keys) key.NextFrame();
    state.wheel = std::exchange(state.nextWheel, Vector2(0));
    state.text.swap(state.nextText);
    // After the swap this is the old text, which would otherwise be typed again.
    state.nextText.clear();

    state.left.clear();
    for (auto& event : state.waiting) {
        // Once an event waits, later ones of its kind queue behind it. Of a key's down, up, down
        // the up waits; if the second down were taken now, it would pass as a repeat, and the up
        // would then leave a held key released. This way they take three frames.
        const bool hasToWait = std::any_of(state.left.begin(), state.left.end(),
                                           [&](const InputEvent& earlier) { return AreOfOne(earlier, event); });
        if (hasToWait || !TakeEvent(state, event)) state.left.push_back(event);
    }
    // What is left stays in order, ahead of whatever is sent next.
    state.waiting.swap(state.left);
}

}

void Engine::RegisterInput() {
    // Window events have to be queued before BeginFrame goes through the list, or they would count
    // a frame late.
    Frame::OnCollect().Add([] {
        Window::CollectEvents();
        Input::BeginFrame();
    });
}
