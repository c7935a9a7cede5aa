/*
 * Plays input from a text file with one JSON object a line, as if it had just happened. Play reads
 * the whole file, turns its lines into functions that call Input's Send functions, and sorts them
 * by frame. Input::BeginFrame calls SendFrame, which runs those that are due; they then pass
 * through the same waiting list as other events, under the same rules. There is one recording at a
 * time: a new one replaces it, and Stop leaves an empty one.
 */
#include "engine/input/InputFile.h"

#include "engine/base/Error.h"
#include "engine/input/Input.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"

namespace Engine::InputFile {
namespace {

struct Recording {
    struct Event {
        int64_t frame;
        std::function<void()> send;
    };
    std::vector<Event> events; // by frame
    // The first event not yet sent.
    size_t next = 0;
};
Recording& TheRecording() {
    static auto& recording = *new Recording;
    return recording;
}

// The names a file may use, in exactly these letters. Digits go by their figure: "3", not
// "Digit3".
constexpr std::pair<std::string_view, Key> KeyNames[]{{"Left", Key::Left},
                                                      {"Right", Key::Right},
                                                      {"Up", Key::Up},
                                                      {"Down", Key::Down},
                                                      {"W", Key::W},
                                                      {"A", Key::A},
                                                      {"S", Key::S},
                                                      {"D", Key::D},
                                                      {"Escape", Key::Escape},
                                                      {"Enter", Key::Enter},
                                                      {"KeypadEnter", Key::KeypadEnter},
                                                      {"Backspace", Key::Backspace},
                                                      {"Delete", Key::Delete},
                                                      {"Home", Key::Home},
                                                      {"End", Key::End},
                                                      {"Tab", Key::Tab},
                                                      {"Space", Key::Space},
                                                      {"0", Key::Digit0},
                                                      {"1", Key::Digit1},
                                                      {"2", Key::Digit2},
                                                      {"3", Key::Digit3},
                                                      {"4", Key::Digit4},
                                                      {"5", Key::Digit5},
                                                      {"6", Key::Digit6},
                                                      {"7", Key::Digit7},
                                                      {"8", Key::Digit8},
                                                      {"9", Key::Digit9}};
// A new Key without an entry stops the build. Only the count is compared, not which keys are
// there.
static_assert(std::size(KeyNames) == static_cast<size_t>(Key::Count));

/// None, with a reason, for a line that says nothing.
std::function<void()> ReadEvent(const Json& line, std::string& mistake) {
    // Copied into the functions below, as they run after the line is gone.
    const Vector2 position{line["x"].AsFloat(), line["y"].AsFloat()};
    auto isDown = [&](std::string_view member) {
        const std::string state = line[member].AsText();
        if (state != "down" && state != "up") mistake = std::string(member) + " is neither down nor up";
        return state == "down";
    };
    // The first kind found decides, in the order touch, mouse, wheel, text, key: a line with both
    // touch and key is only a touch.
    if (line.Has("touch")) {
        const std::string phase = line["touch"].AsText();
        const int finger = line["finger"].AsInt();
        // Reading goes on after a mistake, and a function may still come back, so the caller has
        // to look at `mistake`. If the phase is wrong too, its reason replaces this one.
        if (finger < 0 || finger >= Input::MostFingers) mistake = "there is no finger " + std::to_string(finger);
        for (auto& [name, value] :
             std::initializer_list<std::pair<std::string_view, Touch::Phase>>{{"down", Touch::Phase::Began},
                                                                              {"move", Touch::Phase::Moved},
                                                                              {"up", Touch::Phase::Ended},
                                                                              {"cancel", Touch::Phase::Canceled}})
            if (phase == name) return [=, value = value] { Input::SendTouch(finger, value, position); };
        mistake = "touch is neither down, move, up nor cancel";
        return {};
    }
    if (line.Has("mouse")) {
        if (line["mouse"].AsText() == "move") return [=] { Input::SendMouse(position); };
        const int button = line["button"].AsInt();
        if (button < 0 || button > 2) mistake = "there is no mouse button " + std::to_string(button);
        return [=, down = isDown("mouse")] { Input::SendMouse(position, button, down); };
    }
    // One number, for up and down; sideways is always 0 here.
    if (line.Has("wheel")) return [amount = Vector2(0, line["wheel"].AsFloat())] { Input::SendWheel(amount); };
    if (line.Has("text")) return [text = line["text"].AsText()] { Input::SendText(text); };
    if (line.Has("key")) {
        const std::string wanted = line["name"].AsText();
        for (auto& [name, key] : KeyNames)
            if (name == wanted) return [key = key, down = isDown("key")] { Input::SendKey(key, down); };
        mistake = "there is no key \"" + wanted + "\"";
        return {};
    }
    mistake = "no touch, mouse, wheel, key or text";
    return {};
}

}

void Play(const std::string& file) {
    auto text = Files::ReadText(file);
    if (!text) throw ContentError(file + ": can't be read");
    Recording recording;
    std::string mistakes;
    int number = 0;
    for (size_t start = 0; start < text->size();) {
        // Without a line break at the end, find gives npos and the size takes its place. In
        // "ab\ncd" the lines are 0 to 2 and 3 to 5; start is then 6, past the size, and the loop
        // ends.
        const size_t end = std::min(text->find('\n', start), text->size());
        const std::string_view line(text->data() + start, end - start);
        start = end + 1;
        // Counted before blank lines are skipped, so that mistakes name the line an editor shows.
        ++number;
        if (line.find_first_not_of(" \t\r") == std::string_view::npos) continue;
        std::string mistake;
        const Json json = Json::TryParse(line);
        // ReadEvent runs before `mistake` is looked at, so a line with a mistake adds no event.
        if (!json.IsObject() || !json["frame"].IsNumber())
            mistake = "no JSON object with a frame";
        else if (auto send = ReadEvent(json, mistake); mistake.empty())
            recording.events.push_back({json["frame"].AsInt64(), std::move(send)});
        if (!mistake.empty())
            mistakes += (mistakes.empty() ? "" : "\n") + file + ":" + std::to_string(number) + ": " + mistake;
    }
    // Thrown before TheRecording changes: after a bad file the last recording plays on.
    if (!mistakes.empty()) throw ContentError(mistakes);
    // SendFrame stops at the first event still to come, so it needs this order. Stable, because a
    // down and an up of the same frame must not change places.
    std::stable_sort(recording.events.begin(), recording.events.end(),
                     [](auto& a, auto& b) { return a.frame < b.frame; });
    TheRecording() = std::move(recording);
}

// Drops what hasn't been sent; what has been sent stays with Input.
void Stop() { TheRecording() = {}; }

void SendFrame(int64_t frame) {
    // With events at 5, 5 and 9, a call with 7 sends both fives and leaves `next` at 2; the third
    // goes at 9. A recording that starts late sends everything overdue at once.
    Recording& recording = TheRecording();
    while (recording.next < recording.events.size() && recording.events[recording.next].frame <= frame)
        recording.events[recording.next++].send();
}

}
