#include "core/state/GameStateManager.h"

using namespace Brenvik;
using namespace Engine;

namespace {

enum class Act { Go, Back };
struct Machine;

/// Notes its hooks as "B.enter(A,data)", and does in a hook what a test asks for.
struct Screen : GameStateManager<Screen, Act>::State {
    Screen(Machine* machine, std::string name);
    const std::string& Name() const override { return name; }

    Screen* OnPreEnter(Screen* other, Value data) override;
    void OnPreExit(Screen* other, Value data) override { Hook("preExit", other, data); }
    void OnEnter(Screen* other, Value data) override { Hook("enter", other, data); }
    void OnExit(Screen* other, Value data) override { Hook("exit", other, data); }
    void OnAction(Act, Value data) override { Hook("action", nullptr, data); }
    void OnUpdate() override { Hook("update", nullptr, {}); }

    void Hook(const std::string& hook, Screen* other, const Value& data);

    Machine& machine;
    std::string name;
    Screen* reroute = this;
    std::map<std::string, std::function<void()>> does;
};

struct Machine : GameStateManager<Screen, Act>, IInterstitialAdManager {
    Machine() {
        interstitialAdManager = this;
        isActionBlocked = isUpdateBlocked = stateChangedInternal = false;
        AfterUpdate();
    }
    bool QuitWithPostitial() override { return advertOnQuit; }
    bool CanLoadLevel() override { return false; }
    std::string LoadLevelName() override { return {}; }
    Pair<Screen*, Value> GetEntryStateAndData() override { return {&a, "entry"}; }
    bool OnBackPress() override { return FireAction(Act::Back); }
    void ToNullState() override { notes += "quit "; }
    /// As the game does it: the change completes at once, and the next one needn't wait for the next frame.
    void StartStateChange() override {
        if (completesNested)
            OnStateChanged();
        else
            GameStateManager::StartStateChange();
    }
    void NextFrame() {
        AfterUpdate();
        Update();
    }
    std::string Notes() { return std::exchange(notes, {}); }

    std::string notes;
    bool advertOnQuit = false, completesNested = false;
    Screen a{this, "A"}, b{this, "B"}, c{this, "C"};
};

Screen::Screen(Machine* machine, std::string name) : State(machine), machine(*machine), name(std::move(name)) {}

Screen* Screen::OnPreEnter(Screen* other, Value data) {
    Hook("preEnter", other, data);
    return reroute;
}

void Screen::Hook(const std::string& hook, Screen* other, const Value& data) {
    machine.notes += name + "." + hook;
    if (other || !data.IsNone()) machine.notes += "(" + (other ? other->name : "") + data.Text() + ")";
    machine.notes += " ";
    if (auto todo = does.find(hook); todo != does.end()) todo->second();
}

struct Change {
    const char* name;
    std::function<void(Machine&)> run; // from state A
    const char* notes;
    const char* current;
};

const Change Changes[] = {
    {"to another", [](Machine& m) { m.ChangeState(&m.b, 7); }, "A.preExit(B7) B.preEnter(A7) A.exit(B7) B.enter(A7) ",
     "B"},
    {"to itself", [](Machine& m) { EXPECT_TRUE(m.ChangeState(&m.a)); }, "", "A"},
    {"reload",
     [](Machine& m) {
         m.forceStateReload = true;
         m.ChangeState(&m.a);
         EXPECT_FALSE(m.forceStateReload);
     },
     "A.preExit(A) A.preEnter(A) A.exit(A) A.enter(A) ", "A"},
    {"rerouted",
     [](Machine& m) {
         m.b.reroute = &m.c;
         m.ChangeState(&m.b);
     },
     "A.preExit(B) B.preEnter(A) C.preEnter(A) A.exit(C) C.enter(A) ", "C"},
    {"rerouted to none",
     [](Machine& m) {
         m.b.reroute = nullptr;
         EXPECT_THROW(m.ChangeState(&m.b), NotImplementedError);
         EXPECT_FALSE(m.stateChanging);
     },
     "A.preExit(B) B.preEnter(A) ", "A"},
    {"refused for the rest of the frame",
     [](Machine& m) {
         m.b.does["enter"] = [&] { EXPECT_FALSE(m.ChangeState(&m.c)); };
         m.ChangeState(&m.b);
         EXPECT_FALSE(m.ChangeState(&m.a));
         EXPECT_FALSE(m.FireAction(Act::Go));
     },
     "A.preExit(B) B.preEnter(A) A.exit(B) B.enter(A) ", "B"},
    {"nested in an enter",
     [](Machine& m) {
         m.completesNested = true;
         m.onStateEnter.Add([&m](Screen* from, Value data) { m.notes += "[" + from->name + data.Text() + "] "; });
         m.b.does["enter"] = [&] { m.ChangeState(&m.c, 2); };
         m.ChangeState(&m.b, 1);
     },
     "A.preExit(B1) B.preEnter(A1) A.exit(B1) B.enter(A1) "
     "B.preExit(C2) C.preEnter(B2) B.exit(C2) C.enter(B2) [B2] [A1] ",
     "C"},
    {"a hook throws",
     [](Machine& m) {
         m.a.does["exit"] = [] { throw FormatError("first"); };
         m.b.does["enter"] = [] { throw ArgumentError("second"); };
         EXPECT_THROW(m.ChangeState(&m.b), FormatError);
         m.NextFrame();
         EXPECT_TRUE(m.ChangeState(&m.c));
     },
     "A.preExit(B) B.preEnter(A) A.exit(B) B.enter(A) B.update B.preExit(C) C.preEnter(B) B.exit(C) C.enter(B) ", "C"},
    {"to none, and once more",
     [](Machine& m) {
         m.ChangeState(nullptr);
         m.ChangeState(nullptr);
     },
     "A.preExit A.exit quit quit ", ""},
    {"to none, but an advert takes over",
     [](Machine& m) {
         m.advertOnQuit = true;
         EXPECT_FALSE(m.ChangeState(nullptr));
     },
     "", "A"},
    {"an action's data goes with its change, and no other",
     [](Machine& m) {
         m.a.does["action"] = [&] { m.ChangeState(&m.b); };
         m.FireAction(Act::Go, "gift");
         m.AfterUpdate();
         m.ChangeState(&m.c);
     },
     "A.action(gift) A.preExit(Bgift) B.preEnter(Agift) A.exit(Bgift) B.enter(Agift) "
     "B.preExit(C) C.preEnter(B) B.exit(C) C.enter(B) ",
     "C"},
};

TEST(StateManager, ChangesRunTheirHooksInOrder) {
    for (auto& change : Changes) {
        SCOPED_TRACE(change.name);
        Machine machine;
        machine.ChangeState(&machine.a);
        machine.NextFrame();
        machine.Notes();
        change.run(machine);
        EXPECT_EQ(machine.Notes(), change.notes);
        EXPECT_EQ(machine.CurrentState() ? machine.CurrentState()->Name() : "", change.current);
    }
}

TEST(StateManager, OneActionAFrame) {
    Machine machine;
    EXPECT_FALSE(machine.FireAction(Act::Go));
    machine.ChangeState(&machine.a);
    machine.AfterUpdate();
    machine.Notes();

    machine.a.does["action"] = [&] {
        machine.AfterUpdate(); // only the machine itself is in the way now
        EXPECT_THROW(machine.FireAction(Act::Back), ArgumentError);
        throw FormatError("in an action");
    };
    EXPECT_THROW(machine.FireAction(Act::Go), FormatError);
    machine.a.does.clear();
    EXPECT_FALSE(machine.FireAction(Act::Go));
    machine.AfterUpdate();
    machine.SetIsActionAndUpdateBlocked(true);
    machine.Update();
    machine.isUpdateBlocked = false;
    EXPECT_FALSE(machine.FireAction(Act::Go));
    machine.SetIsActionAndUpdateBlocked(false);
    EXPECT_TRUE(machine.FireAction(Act::Go));
    EXPECT_EQ(machine.Notes(), "A.action A.action ");
}

TEST(StateManager, InitPreparesTheEntryStateButDoesNotEnterIt) {
    Machine machine;
    machine.a.reroute = &machine.b;
    machine.Init();
    EXPECT_EQ(machine.Notes(), "A.preEnter(entry) B.preEnter(entry) ");
    EXPECT_EQ(machine.EntryState(), &machine.a);
    EXPECT_EQ(machine.NextState(), &machine.b);
    EXPECT_FALSE(machine.IsActive());
}

TEST(StateManager, ChangeWaitsForItsScene) {
    struct WithScenes : Machine {
        bool CanLoadLevel() override { return true; }
        std::string LoadLevelName() override { return broken ? throw ContentError("News") : "News"; }
        bool broken = false;
    } machine;
    machine.ChangeState(&machine.a);
    machine.OnSceneWasLoaded(-1);
    machine.NextFrame();
    machine.Notes();

    machine.ChangeState(&machine.b);
    machine.NextFrame();
    EXPECT_EQ(machine.Notes(), "A.preExit(B) B.preEnter(A) ");
    EXPECT_FALSE(machine.ChangeState(&machine.c));
    machine.OnSceneWasLoaded(3);
    machine.OnSceneWasLoaded(4); // nothing waits for this one
    machine.NextFrame();
    EXPECT_EQ(machine.Notes(), "A.exit(B) B.enter(A) B.update ");

    machine.broken = true;
    EXPECT_THROW(machine.ChangeState(&machine.c), ContentError);
    machine.NextFrame();
    EXPECT_EQ(machine.Notes(), "B.preExit(C) C.preEnter(B) B.update ") << "B goes on";
}

}
