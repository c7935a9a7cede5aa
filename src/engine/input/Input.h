#pragma once

#include <string>
#include <vector>

#include "engine/maths/Vectors.h"

namespace Engine {

struct Touch {
    enum class Phase : int { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };
    int finger = 0;      // 0 to 9, given back when it ends
    Vector2 position{0}; // pixels, y up
    float sinceLast = 0; // seconds since its last event
    Phase phase = Phase::Began;
};

enum class Key : int {
    Left,
    Right,
    Up,
    Down,
    W,
    A,
    S,
    D,
    Escape,
    Enter,
    KeypadEnter,
    Backspace,
    Delete,
    Home,
    End,
    Tab,
    Space,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    Count
};

/// Touches, mouse and keys of this frame. The back key is Escape.
///
/// Nothing is lost when much happens between two frames: what would undo this frame's news, such as the end of a touch
/// that has just begun, waits for the next one.
namespace Input {

inline constexpr int MostFingers = 10;

const std::vector<Touch>& Touches();
Vector2 MousePosition();
bool MousePressed(int button); // 0 to 2, in this frame
bool MouseHeld(int button);
bool MouseReleased(int button);
bool Pressed(Key key);
bool Held(Key key);
bool Released(Key key);
/// Pressed, or repeating while it is held: for editing text.
bool Repeated(Key key);
/// Nobody else hears of this press, nor of its release.
void Swallow(Key key);
/// Typed in this frame, as UTF-8.
const std::string& TypedText();
Vector2 Wheel();

// Where events come from: the window, a recorded file, or a test. They count from the next frame's step 1 on.
void SendTouch(int finger, Touch::Phase phase, Vector2 position);
void SendMouse(Vector2 position, int button = -1, bool down = false);
void SendWheel(Vector2 amount);
void SendKey(Key key, bool down);
void SendText(std::string text);
void CancelTouches();
void Clear();

/// `--input FILE`: one event a line, by frame number; see docs/drawing.md. Throws ContentError that lists every wrong
/// line.
void Play(const std::string& file);

/// Step 1 of the frame: collects what came since the last one.
void BeginFrame();

}

/// Puts window events and input into the frame, before whatever reads them.
void RegisterInput();

}
