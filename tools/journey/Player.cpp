/*
 * Carries out script steps by feeding touches, keys, phone events and clock changes to the game
 * and letting frames pass. Do looks up the step's verb and calls its method. RunFrame lets one
 * frame pass, decides whether it is drawn, measures and films it, and turns logged errors into a
 * Failure; only TakePicture goes past it to the game directly. Once `hasQuit` is set RunFrame
 * throws, so code that may go on after the last frame asks the flag first. The steps share one
 * autopilot, which Run and Crash steer anew before each frame, and one seeded generator.
 */
#include "Player.h"

#include <map>
#include <set>

#include <GLES3/gl3.h>
#include <malloc.h>

#include "Conditions.h"
#include "Display.h"
#include "FaultyDisk.h"
#include "Regular.h"
#include "Screen.h"
#include "app/Main.h"
#include "desktop/DesktopPhone.h"
#include "engine/base/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/HastyTaps.h"

namespace Journey {
namespace {

using namespace Engine;
using Brenvik::Velmora::DesktopPhone;

constexpr double LongestWait = 60; // seconds, for a condition
constexpr int LongestRun = 600;    // seconds, for a condition or a crash
constexpr float SwipeInches = 0.4f;

// Script times become frame counts through this, so waits and limits run on game time: at a step
// of 1/60 s, LongestWait is 3600 frames, however long they take to compute.
int FramesPerSecond() { return RoundToInt(1 / Clock::FrameStep()); }

// The monkey picks among these by position with `below(4)`, so that number must follow the size of
// this map.
const std::map<std::string, Vector2> Directions{
    {"left", {-1, 0}}, {"right", {1, 0}}, {"up", {0, 1}}, {"down", {0, -1}}};

// The result refers into `choices`, so the map must outlive it; the maps passed here are static or
// at namespace scope.
template <class T> const T& Choose(const std::map<std::string, T>& choices, const std::string& word) {
    if (const auto found = choices.find(word); found != choices.end()) return found->second;
    std::string message = "\"" + word + "\" is none of";
    for (const auto& [name, choice] : choices) message += " " + name;
    throw Failure(message);
}

/// A key that has no text shows as it stands: "shop.title", or in capitals.
void RefuseKeys() {
    // "shop.title" counts as a key, for a letter follows its dot. "3.50" has a digit there and
    // "OK" has no joint at all, so both pass.
    const auto isOfKey = [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '_' || c == '-'; };
    const auto isJoint = [](char c, unsigned char next) { return (c == '.' || c == '_') && std::isalpha(next); };
    for (const std::string& text : Screen::Texts()) {
        const bool isKey =
            std::ranges::all_of(text, isOfKey) && std::ranges::adjacent_find(text, isJoint) != text.end();
        // A "{0" still in a label is a placeholder that was never filled in.
        if (isKey || text.find("{0") != text.npos) throw Failure("a label shows no text but \"" + text + "\"");
    }
}

bool HasCrashed() {
    const auto* run = Autopilot::CurrentRun();
    return run && run->characterPathKinematics->crashed;
}

// Needs a current run, so HasCrashed must have said yes before.
std::string CrashSite() {
    const auto& record = *Autopilot::CurrentRun()->runnerStateData;
    return "in the block " + record.currentBlockId + " (" + record.crashedObstacleId + ")";
}

}

// The seed is read from the member, as the parameter has been moved from by then. For this,
// `settings` must stay declared before `random` in the class.
Player::Player(std::function<bool()> runFrame, Settings settings)
    : runFrame(std::move(runFrame)), settings(std::move(settings)), random(this->settings.seed) {
    Drawing::enabled = this->settings.drawEach == 1;
}

void Player::Do(const Step& step) {
    static const std::map<std::string, void (Player::*)(const Step&)> verbs{
        {"wait", &Player::Wait},       {"expect", &Player::Expect},       {"tap", &Player::Tap},
        {"touch", &Player::Touch},     {"swipe", &Player::SwipeStep},     {"drag", &Player::Drag},
        {"back", &Player::Back},       {"key", &Player::PressKey},        {"type", &Player::Type},
        {"leave", &Player::Leave},     {"clock", &Player::MoveClock},     {"phone", &Player::Phone},
        {"picture", &Player::Picture}, {"monkey", &Player::Monkey},       {"run", &Player::Run},
        {"crash", &Player::Crash},     {"weigh", &Player::Weigh},         {"measure", &Player::Measure},
        {"film", &Player::Film},       {"record", &Player::Record},       {"play", &Player::Play},
        {"watch", &Player::Watch},     {"double-tap", &Player::TapTwice}, {"resize", &Player::Resize},
    };
    // From one `run` to the next the autopilot keeps its plan, also over steps that take no more than a frame.
    static const std::set<std::string> staysAtTheWheel{"run",    "expect", "picture", "film",
                                                       "record", "weigh",  "measure", "watch"};
    // Any other verb takes the wheel from the autopilot first. If LetGo returns true, one more
    // frame passes before the step itself, unless the game has quit and RunFrame would throw.
    if (!staysAtTheWheel.contains(step.Verb()) && autopilot.LetGo() && !hasQuit) RunFrame();
    (this->*Choose(verbs, step.Verb()))(step);
}

void Player::RunFrame() {
    if (hasQuit) throw Failure("the game has quit");
    const std::string filmPicture = recorder.BeginFrame();
    // With `drawEach` 5, the frames 0, 5, 10 and so on are drawn; with 0, the first test also
    // keeps the modulo from dividing by zero. A frame that the film wants is drawn in any case.
    Drawing::enabled = !filmPicture.empty() || (settings.drawEach && Clock::FrameCount() % settings.drawEach == 0);
    // The measured stretch leaves out the recorder, the screenshot and `glFinish`, which would
    // otherwise count as the game's work.
    frameTimes.BeginFrame();
    if (FaultyDisk::isFull) expectedErrors = {"No space left on device", "Failed buying of IAP"};
    hasQuit = !runFrame();
    frameTimes.EndFrame();
    recorder.EndFrame();
    if (!hasQuit) sightWatch.EndFrame();
    if (!filmPicture.empty()) Window::SaveScreenshot(filmPicture);
    // While nothing is drawn, the driver would pile up 32 MB of work, which looks like a leak.
    if (!hasQuit && !Drawing::enabled) glFinish();
    if (const Log::Errors errors = Log::ErrorsSoFar(); errors.count > 0) {
        // Taken out at the first frame with errors, so that forgiveness doesn't carry over to
        // later ones. One listed error that contains none of these texts is enough to fail the
        // step.
        const auto expected = std::exchange(expectedErrors, {});
        for (const std::string& error : errors.first)
            if (std::ranges::none_of(expected, [&](const auto& text) { return error.find(text) != error.npos; }))
                throw Failure("the game logged: " + error);
        Log::ForgetErrors();
    }
    if (afterFrame && !hasQuit) afterFrame();
}

// Calls the game directly, so this frame is not measured, `afterFrame` isn't called, and errors
// aren't checked here. Once the game has quit there is no frame left to run, and the scene is only
// drawn again.
std::string Player::TakePicture(const std::string& name) {
    const std::string path = settings.pictureFolder + "/" + name + ".png";
    Drawing::enabled = true;
    if (hasQuit)
        Drawing::DrawFrame();
    else
        hasQuit = !runFrame();
    Drawing::enabled = settings.drawEach == 1;
    Display::SavePicture(path);
    return path;
}

// Fingers and keys

void Player::Stroke(Vector2 pixel, Vector2 way, int frames) {
    using Phase = Engine::Touch::Phase;
    // Kept for TapTwice, which touches the same pixel again.
    lastTouch = pixel;
    Input::SendTouch(0, Phase::Began, pixel);
    RunFrame();
    // Finger down and finger up take a frame each besides these, so a tap with 0 frames lasts two
    // and never reaches the division. If the game quits midway, the finger still lifts but no
    // further frame runs.
    for (int i = 1; i <= frames && !hasQuit; ++i) {
        Input::SendTouch(0, Phase::Moved, pixel + way * (static_cast<float>(i) / static_cast<float>(frames)));
        RunFrame();
    }
    Input::SendTouch(0, Phase::Ended, pixel + way);
    if (!hasQuit) RunFrame();
}

void Player::Swipe(Vector2 direction) {
    const Vector2 middle = Vector2(Window::Width(), Window::Height()) / 2.0f;
    // At least an eighth of the window's width. At 1080 pixels and 400 dots per inch, 160 beats
    // 135; at 160 dots per inch, 64 would be too short and 135 is taken.
    const float pixels = std::max(SwipeInches * DeviceFacts::Get().dotsPerInch, middle.x / 4);
    Stroke(middle, direction * pixels, 2);
}

void Player::Press(Key key) {
    Input::SendKey(key, true);
    RunFrame();
    Input::SendKey(key, false);
    if (!hasQuit) RunFrame();
}

void Player::LeaveFor(double seconds) {
    Frame::PauseApp(true);
    // The clock moves on while the app is paused, so that the game meets the lost time in one go
    // when it comes back.
    Clock::Advance(TimeSpan::FromSeconds(seconds));
    Frame::PauseApp(false);
    RunFrame();
}

// Steps

void Player::Wait(const Step& step) {
    // A digit in front marks a duration: half a second is 30 frames at 60 a second. Otherwise the
    // words are "quit" or a condition.
    if (std::isdigit(static_cast<unsigned char>(step.Word(1)[0]))) {
        for (auto frames = std::llround(step.Duration(1) * FramesPerSecond()); frames > 0; --frames) RunFrame();
        return;
    }
    if (step.Word(1) == "quit") {
        // The flag is asked before each frame, as RunFrame throws after the end. If the time runs
        // out first, Expect raises the Failure.
        for (int frames = 0; !hasQuit && frames < LongestWait * FramesPerSecond(); ++frames) RunFrame();
        return Expect(step);
    }
    const Step condition = step.From(1);
    // A condition that already holds takes no frame.
    for (int frames = 0; !Check(condition).holds; ++frames) {
        if (frames >= LongestWait * FramesPerSecond()) throw Failure("it never came; " + Check(condition).found);
        RunFrame();
    }
}

void Player::Expect(const Step& step) {
    if (step.Word(1) == "quit") {
        if (!hasQuit) throw Failure("the game goes on");
    } else if (const Verdict verdict = Check(step.From(1)); !verdict.holds) {
        throw Failure(verdict.found);
    }
}

void Player::Tap(const Step& step) {
    // An optional second word chooses among several buttons of the same name.
    const int number = step.words.size() > 2 ? ToInt(step.Number(2)) : 1;
    // One second of tries; the frames spent waiting for a glide to end don't use them up.
    for (int frames = FramesPerSecond(); frames > 0; --frames) { // it may still slide in
        while (Screen::IsGliding()) RunFrame();
        const std::optional<Screen::Button> button = Screen::WorkingButton(step.Word(1), number);
        if (button && !Brenvik::Velmora::HastyTaps::Include(button->pixel)) {
            // The labels are checked now because the tap may change the screen.
            RefuseKeys();
            return Stroke(button->pixel, Vector2(0), 0);
        }
        RunFrame();
    }

    Step condition = step;
    // Asks again as the condition "button NAME" to word the failure: if that holds, the message
    // blames the number, otherwise it passes on what was found.
    condition.words = {"button", step.Word(1)};
    const Verdict verdict = Check(condition);
    throw Failure(verdict.holds ? "there are not so many" : verdict.found);
}

void Player::TapTwice(const Step& step) {
    Tap(step);
    // At 60 frames a second these are 6 frames. With the one that ends the first tap, the finger
    // is up for 7, or about 0.12 s. The second touch doesn't look for the button again, so it
    // lands on the same pixel whatever is there by then.
    for (int frames = FramesPerSecond() / 10; frames > 0; --frames) RunFrame();
    Stroke(lastTouch, Vector2(0), 0);
}

void Player::Touch(const Step& step) { Stroke(Screen::ToPixel(step.Number(1), step.Number(2)), Vector2(0), 0); }

void Player::SwipeStep(const Step& step) { Swipe(Choose(Directions, step.Word(1))); }

void Player::Drag(const Step& step) {
    const Vector2 from = Screen::ToPixel(step.Number(1), step.Number(2));
    const Vector2 to = Screen::ToPixel(step.Number(3), step.Number(4));
    // The way takes a third of a second, 20 moves at 60 frames a second.
    Stroke(from, to - from, FramesPerSecond() / 3);
}

void Player::Back(const Step&) { Press(Key::Escape); }

void Player::PressKey(const Step& step) {
    // Digits are reached by counting on from Digit0, "7" being seven places further, so the enum
    // must keep them together and in order.
    if (const std::string& name = step.Word(1); name.size() == 1 && name[0] >= '0' && name[0] <= '9')
        return Press(static_cast<Key>(static_cast<int>(Key::Digit0) + name[0] - '0'));
    static const std::map<std::string, Key> keys{{"Left", Key::Left},   {"Right", Key::Right},
                                                 {"Up", Key::Up},       {"Down", Key::Down},
                                                 {"W", Key::W},         {"A", Key::A},
                                                 {"S", Key::S},         {"D", Key::D},
                                                 {"Enter", Key::Enter}, {"Backspace", Key::Backspace}};
    Press(Choose(keys, step.Word(1)));
}

void Player::Type(const Step& step) {
    Input::SendText(step.Word(1));
    RunFrame();
}

void Player::Leave(const Step& step) { LeaveFor(step.Duration(1)); }

void Player::Resize(const Step& step) {
    Window::Resize(static_cast<int>(step.Number(1)), static_cast<int>(step.Number(2)));
    RunFrame();
}

// No frame runs here; the game meets the new date in the next frame that a later step runs.
void Player::MoveClock(const Step& step) { Clock::ShiftDate(TimeSpan::FromSeconds(step.Duration(1))); }

void Player::Phone(const Step& step) {
    // The cast to a reference throws `std::bad_cast` if the native side is not a DesktopPhone.
    dynamic_cast<DesktopPhone&>(NativeSide::Current()).Happen(Json::Parse(step.Word(1)));
    RunFrame();
}

void Player::Picture(const Step& step) {
    // The picture takes a frame of the run, and the autopilot must steer for it as in Run, which
    // keeps its plan over this step.
    if (autopilot.HasPlan()) autopilot.Steer(Aim::Survive);
    std::printf("%s\n", TakePicture(step.Word(1)).c_str());
    for (const std::string& text : Screen::CutTexts()) std::printf("  too long for its place: %s\n", text.c_str());
    // Comes last, so that the picture is already written when a key fails the step. Texts that are
    // cut off are only printed.
    RefuseKeys();
}

void Player::Film(const Step& step) {
    // After "off" no number is read, and 0 goes to the recorder instead.
    const int framesApart = step.Word(1) == "off" ? 0 : ToInt(step.Number(2));
    recorder.Film(settings.pictureFolder + "/" + step.Word(1), framesApart);
}

void Player::Record(const Step& step) { recorder.Record(settings.pictureFolder + "/" + step.Word(1) + ".wav"); }

void Player::Watch(const Step& step) {
    if (step.Word(1) == "off") return sightWatch.Stop();
    // The counter lives in the callback and begins at 1 with each `watch`, so that two pictures
    // from the same block get different names.
    sightWatch.whenHidden = [this, count = 0](const std::string& block) mutable {
        Window::SaveScreenshot(settings.pictureFolder + "/hidden-" + std::to_string(++count) + "-" + block + ".png");
    };
    sightWatch.Start(step.Word(1));
}

void Player::Monkey(const Step& step) {
    const auto below = [this](size_t count) { return random() % count; };
    // The count is compared only between rounds, so the last action and its pause may run past it.
    const int64_t end = Clock::FrameCount() + ToInt64(step.Number(1));
    if (step.words.size() > 2 && step.Word(2) != "except") throw Failure("only \"except\" may follow the frames");
    while (Clock::FrameCount() < end && !hasQuit) {
        // With buttons to tap, the odds are 60 taps, 32 swipes, 6 back keys and 2 absences in 100.
        // Without any, the share of the taps falls to the swipes, which then make up 92. An
        // absence lasts 0 to 399 seconds.
        const size_t chance = below(100);
        auto buttons = chance < 60 ? Screen::WorkingButtons() : std::vector<Screen::Button>();
        // Words 0 to 2 are the verb, the frames and "except"; the names to avoid begin at 3.
        for (size_t i = 3; i < step.words.size(); ++i)
            std::erase_if(buttons, [&](const Screen::Button& button) { return button.HasName(step.words[i]); });
        if (!buttons.empty())
            Stroke(buttons[below(buttons.size())].pixel, Vector2(0), 0);
        else if (chance < 92)
            Swipe(std::next(Directions.begin(), static_cast<std::ptrdiff_t>(below(4)))->second);
        else if (chance < 98)
            Press(Key::Escape);
        else
            LeaveFor(static_cast<double>(below(400))); // both within a session and beyond it
        // Often at once, to meet screens while they come and go.
        for (size_t frames = below(3) == 0 ? 0 : below(40); frames > 0 && !hasQuit; --frames) RunFrame();
    }
}

void Player::Weigh(const Step& step) {
    const struct mallinfo2 heap = mallinfo2();
    // Adds the blocks in use on the heap to those that malloc has mapped on their own, so that big
    // ones count too.
    const auto kilobytes = static_cast<int64_t>((heap.uordblks + heap.hblkhd) / 1024);
    if (kilobytes == 0) throw Failure("the sanitizers hide the heap: use the optimised build");
    std::printf("heap: %s KB\n", std::to_string(kilobytes).c_str());
    // Without a number the step sets the mark, with one it compares: from 50000 KB to 50600 is a
    // growth of 600, which fails a limit of 500. The limit applies only if no frames but those for
    // pictures are drawn.
    if (step.words.size() == 1)
        weight = kilobytes;
    else if (settings.drawEach == 0 && kilobytes - weight > ToInt64(step.Number(1)))
        throw Failure("the heap has grown by " + std::to_string(kilobytes - weight) + " KB");
}

void Player::Measure(const Step& step) {
    // Taking the summary empties the list, so each `measure` covers the frames since the one
    // before.
    std::printf("%s: %s\n", step.Word(1).c_str(), frameTimes.TakeSummary().c_str());
}

// The autopilot

/// The autopilot stops at a pod's selection only when the step waits for it.
static void DeclineGadget() {
    using namespace Brenvik::Velmora;
    VqGameStateManager& game = Main::Instance()->GetGameStateManager();
    // There may be no current state, hence the first test.
    if (game.CurrentState() && game.CurrentState()->GameState() == GameStates::GadgetSelection)
        game.FireAction(GameAction::Close);
}

void Player::Run(const Step& step) {
    const double start = autopilot.Distance();
    int64_t frames = 0;
    std::function<bool()> isDone;
    if (step.Word(1) == "until") {
        // Gives up after 600 seconds of frames, 36000 at 60 a second. The distance form has no
        // such limit, only the check below for a hero who stands still.
        isDone = [&, condition = step.From(2)] {
            const Verdict verdict = Check(condition);
            if (!verdict.holds && frames > LongestRun * FramesPerSecond())
                throw Failure("it never came; " + verdict.found);
            return verdict.holds;
        };
    } else if (std::isalpha(static_cast<unsigned char>(step.Word(1).back()))) {
        // A letter at the end marks a duration; any other word is read as a distance.
        isDone = [&, end = std::llround(step.Duration(1) * FramesPerSecond())] { return frames >= end; };
    } else {
        Step plain = step;
        // The comma is taken from a copy, as `step` is const. "1,500" counts from where the step
        // begins: from 200 it ends at 1700.
        std::erase(plain.words[1], ',');
        isDone = [&, end = start + plain.Number(1)] { return autopilot.Distance() >= end; };
    }

    for (int framesStanding = 0; !isDone(); ++frames) {
        const double before = autopilot.Distance();
        // Only a change to crashed within this frame fails the step, so a crash left over from
        // before does not.
        const bool lay = HasCrashed(); // as it still does when a save-me begins
        DeclineGadget();
        autopilot.Steer(Aim::Survive);
        RunFrame();
        if (!lay && HasCrashed()) throw Failure("the hero crashed " + CrashSite());
        // Any progress starts the count again, so only an unbroken stand of more than 60 seconds
        // fails.
        framesStanding = autopilot.Distance() > before ? 0 : framesStanding + 1;
        if (framesStanding > LongestWait * FramesPerSecond()) throw Failure("the hero doesn't get on");
    }
}

// The seed comes from the monkey's generator, so a `play` step also shifts what a later `monkey`
// draws.
void Player::Play(const Step& step) { Regular(*this, autopilot, random()).Play(step.Duration(1)); }

void Player::Crash(const Step&) {
    for (int frames = 0;; ++frames) {
        if (frames > LongestRun * FramesPerSecond()) throw Failure("the hero found nothing to crash into");
        // As in Run, the change counts: a hero who already lies must be up again before a new
        // crash can end the step.
        const bool lay = HasCrashed();
        DeclineGadget();
        autopilot.Steer(Aim::Crash);
        RunFrame();
        if (!lay && HasCrashed()) return;
    }
}

}
