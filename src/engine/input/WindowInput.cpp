/*
 * Translates SDL events into calls of Input's Send functions. Take gets one event and chooses by
 * its type: positions become pixels with y up, fingers get small numbers, and keys without a Key
 * are dropped. The result is only queued, until Input's next frame. The state kept here is the
 * table of fingers, which needs each down and up to know what numbers are free.
 */
#include "engine/input/WindowInput.h"

#include <SDL2/SDL_events.h>

#include "engine/input/Input.h"

namespace Engine::WindowInput {
namespace {

/// The system counts fingers as it likes; ours have the smallest free number.
std::array<SDL_FingerID, Input::MostFingers> fingers{};
// An id stays in `fingers` after its finger has lifted, so it counts only while this is true.
std::array<bool, Input::MostFingers> fingerIsDown{};

// Ids 71 and 72 become 0 and 1; once 71 lifts, the next new finger gets 0. Gives -1 when all are
// taken, or for a move or end of an unknown finger.
int FingerOf(SDL_FingerID id, bool begins) {
    for (size_t i = 0; i < fingers.size(); ++i)
        if (fingerIsDown[i] && fingers[i] == id) return static_cast<int>(i);
    if (begins)
        for (size_t i = 0; i < fingers.size(); ++i)
            if (!fingerIsDown[i]) {
                fingerIsDown[i] = true;
                fingers[i] = id;
                return static_cast<int>(i);
            }
    return -1;
}

void TakeFinger(const SDL_TouchFingerEvent& event, Vector2 size, float left) {
    const int finger = FingerOf(event.fingerId, event.type == SDL_FINGERDOWN);
    if (finger < 0) return; // one too many
    // SDL gives parts of the window from 0 to 1, y down. With size 1000 by 500 and left 100, (0.5,
    // 0.25) becomes (400, 375).
    const Vector2 position{event.x * size.x - left, (1 - event.y) * size.y};
    // Free at once: a new touch with this number waits in Input until the end has been seen.
    if (event.type == SDL_FINGERUP) fingerIsDown[static_cast<size_t>(finger)] = false;
    Input::SendTouch(finger,
                     event.type == SDL_FINGERDOWN ? Touch::Phase::Began
                     : event.type == SDL_FINGERUP ? Touch::Phase::Ended
                                                  : Touch::Phase::Moved,
                     position);
}

std::optional<Key> KeyOf(SDL_Keycode code) {
    // Digits stand in a row in both SDL and Key, and have to stay so: SDLK_3 gives Digit0 + 3.
    if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(static_cast<int>(Key::Digit0) + code - SDLK_0);
    switch (code) {
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_UP:
        return Key::Up;
    case SDLK_DOWN:
        return Key::Down;
    case SDLK_w:
        return Key::W;
    case SDLK_a:
        return Key::A;
    case SDLK_s:
        return Key::S;
    case SDLK_d:
        return Key::D;
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        return Key::Escape;
    case SDLK_RETURN:
        return Key::Enter;
    case SDLK_KP_ENTER:
        return Key::KeypadEnter;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    case SDLK_DELETE:
        return Key::Delete;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    case SDLK_TAB:
        return Key::Tab;
    case SDLK_SPACE:
        return Key::Space;
    default:
        return {};
    }
}

/// WASD is a place as much as four letters: on many keyboards others stand there, which do the same.
std::optional<Key> KeyOf(const SDL_Keysym& pressed) {
    const auto key = KeyOf(pressed.sym);
    if (key || pressed.scancode < SDL_SCANCODE_A || pressed.scancode > SDL_SCANCODE_Z) return key;
    // On a French keyboard the key in the place of W types z, which is no Key. Its place is 22
    // after A, which gives SDLK_w.
    return KeyOf(SDLK_a + static_cast<int>(pressed.scancode) - static_cast<int>(SDL_SCANCODE_A));
}

}

void Take(const SDL_Event& event, Vector2 size, float scale, float left) {
    // With scale 2, left 100 and height 500, (300, 50) becomes (500, 400).
    auto mouseAt = [&](int x, int y) {
        return Vector2(static_cast<float>(x) * scale - left, size.y - static_cast<float>(y) * scale);
    };
    switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        TakeFinger(event.tfinger, size, left);
        break;
    case SDL_MOUSEMOTION:
        Input::SendMouse(mouseAt(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
        // SendMouse takes -1 as a mere move.
        const int button = event.button.button == SDL_BUTTON_LEFT     ? 0
                           : event.button.button == SDL_BUTTON_RIGHT  ? 1
                           : event.button.button == SDL_BUTTON_MIDDLE ? 2
                                                                      : -1;
        Input::SendMouse(mouseAt(event.button.x, event.button.y), button, event.type == SDL_MOUSEBUTTONDOWN);
        break;
    }
    case SDL_MOUSEWHEEL:
        Input::SendWheel({event.wheel.preciseX, event.wheel.preciseY});
        break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        // SDL repeats SDL_KEYDOWN while a key is held; Input tells these from a first press.
        if (auto key = KeyOf(event.key.keysym)) Input::SendKey(*key, event.type == SDL_KEYDOWN);
        break;
    case SDL_TEXTINPUT:
        Input::SendText(event.text.text);
        break;
    case SDL_WINDOWEVENT:
        // The system may keep the end of a touch to itself when another window comes up.
        if (event.window.event != SDL_WINDOWEVENT_FOCUS_LOST && event.window.event != SDL_WINDOWEVENT_MINIMIZED) break;
        // A finger still on the glass has no number from here on, so its moves are dropped until
        // it comes down again.
        fingerIsDown.fill(false);
        Input::CancelTouches();
        break;
    default:
        break;
    }
}

}
