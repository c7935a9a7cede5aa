/*
 * Feeds downloaded grid texts and item tables to a ConfigDispatcher and checks when its listeners
 * hear of them. A download travels as a native message to the NativeInterface object, is parsed,
 * and reaches the listeners by way of the GridManager and the dispatcher; item tables come in
 * through the callback of the ItemConfigSource. FakeStates decides whether news is passed on at
 * once or held, and held news goes out on entering a state that takes it. Listener keeps what it
 * hears until Heard takes it away.
 */
#include "core/config/ConfigDispatcher.h"

#include "core/Register.h"
#include "core/config/GridManager.h"
#include "core/config/GridPlugin.h"
#include "core/config/ItemConfig.h"
#include "core/config/KillSwitch.h"
#include "core/events/EventBus.h"
#include "core/threading/Looper.h"
#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct FakeStates : ConfigStates {
    bool CanLoadGrid() const override { return takesConfig; }
    void ListenToStateEnter(Callback<> callback) override { enter = callback; }
    // The flag changes before the callback runs, so that whoever asks CanLoadGrid from inside it
    // sees the new state.
    void Enter(bool takes) {
        takesConfig = takes;
        enter();
    }
    bool takesConfig = true;
    Callback<> enter;
};

struct Listener : UpdateGridConfigListener, UpdateItemConfigurationListener {
    void UpdateGridConfig(const Json& grid) override { Hear(grid.ToText()); }
    void UpdateItemConfig(const ItemConfig& config) override { Hear(config.url); }
    void UpdateItemConfigToDefault(const std::string& itemId) override { Hear("default " + itemId); }
    // Records before it throws, so a failing listener still shows that it was reached.
    void Hear(const std::string& text) {
        heard.push_back(text);
        if (fails) throw FormatError("no such table");
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    std::vector<std::string> heard;
    bool fails = false;
};

class ConfigDispatcherTest : public testing::Test {
protected:
    ConfigDispatcherTest() {
        Clock::UseFixedSteps(1 / 60.0, DateTime(2024, 5, 6, 7, 8, 9, DateTime::Kind::Utc)); // frames wait for pool jobs
        Log::SetEnabled(false);
        Looper::ThreadInstance();
        RegisterEngine();
        RegisterCore();
        plugin.gridManager = &grid;
        grid.eventBus = &bus;
        grid.gridPlugin = &plugin;
        dispatcher.gameStateManager = &states;
        dispatcher.gridManager = &grid;
        dispatcher.itemConfigurationManager = &items;
        dispatcher.eventBus = &bus;
        dispatcher.Init();
    }
    ~ConfigDispatcherTest() override {
        // The plugin goes with its object. Messages are addressed by name, and a leftover object
        // would share its name with that of the next test.
        DestroyNow(&phoneInterface);
        Log::SetEnabled(true);
        Clock::UseRealTime();
    }

    // The order follows the text's path: the message has to be taken before there is anything to
    // parse, and this thread's looper comes last. Listeners have heard the outcome when this
    // returns.
    void Download(const std::string& text) {
        NativeSide::Send("NativeInterface", "_OnFreshGridDataDownload", text);
        Frame::Run(); // takes the message
        Frame::Run(); // waits for the parser
        Looper::ThreadInstance()->LoopOnce();
    }
    // A null url stands for the built-in table and sends a null config.
    void Table(const std::string& item, const char* url) {
        auto config = std::make_shared<ItemConfig>();
        if (url) config->url = url;
        items.onItemConfigCacheUpdate(item, url ? config : nullptr);
    }

    FakePhone& phone = FakePhone::Install({{"loadGridData", R"({"kept":1})"}});
    EventBus bus;
    GridManager grid;
    SceneObject& phoneInterface = SceneObject::Create("NativeInterface");
    GridPlugin& plugin = phoneInterface.AddComponent<GridPlugin>();
    FakeStates states;
    ItemConfigSource items;
    ConfigDispatcher dispatcher;
    Listener first, second;
};

TEST_F(ConfigDispatcherTest, ConfigurationWaitsForAStateThatTakesIt) {
    grid.Setup();
    dispatcher.AddGridListenerAndUpdate(&first);
    EXPECT_THAT(first.Heard(), ElementsAre(R"({"kept":1})"));
    EXPECT_THROW(dispatcher.AddGridListener(&first), InvalidOperationError);

    Download(R"({"fresh":1})");
    EXPECT_THAT(first.Heard(), ElementsAre(R"({"fresh":1})"));

    states.Enter(false);
    Download(R"({"fresh":2})");
    Download(R"({"fresh":3})");
    states.Enter(false);
    EXPECT_THAT(first.Heard(), IsEmpty());
    // Of the two held downloads the newest alone arrives, and just once: the second Enter(true)
    // finds nothing waiting.
    states.Enter(true);
    states.Enter(true);
    EXPECT_THAT(first.Heard(), ElementsAre(R"({"fresh":3})"));
}

TEST_F(ConfigDispatcherTest, TextThatDoesNotParseLeavesTheOldOneInForce) {
    grid.Setup();
    dispatcher.AddGridListener(&first);
    // The last two are valid JSON but not objects, and are turned down like broken text.
    for (const char* text : {"", "<html>", "{\"cut\":", "null", "[]"}) Download(text);
    EXPECT_THAT(first.Heard(), IsEmpty());
    EXPECT_TRUE(grid.Ready());
    EXPECT_EQ(grid.StringData(), R"({"kept":1})");
}

TEST_F(ConfigDispatcherTest, ListenerThatThrowsCostsOnlyItself) {
    first.fails = true;
    // `first` throws even in the update during its registration, and that must not keep `second`
    // from being added.
    for (Listener* listener : {&first, &second}) {
        dispatcher.AddGridListener(listener);
        dispatcher.AddItemConfigListenerAndUpdate(listener, "BOXES");
        listener->Heard();
    }
    Download("{}");
    Table("BOXES", "a");
    EXPECT_THAT(first.Heard(), ElementsAre("{}", "a"));
    EXPECT_THAT(second.Heard(), ElementsAre("{}", "a"));
    // A delivery that failed isn't kept for another try.
    states.Enter(true);
    EXPECT_THAT(first.Heard(), IsEmpty());
}

TEST_F(ConfigDispatcherTest, TablesReachTheirListeners) {
    dispatcher.AddItemConfigListenerAndUpdate(&first, "BOXES");
    EXPECT_THAT(first.Heard(), ElementsAre("default BOXES"));
    EXPECT_THROW(dispatcher.AddItemConfigListenerAndUpdate(&first, "BOXES"), InvalidOperationError);

    struct Step {
        const char* url; // none: the built-in table
        bool held;
        std::vector<std::string> heard;
    } steps[] = {
        {"a", true, {}},
        {"b", true, {}},
        {"c", false, {"c"}}, // the newest takes the place of those that wait
        {"c", false, {}},
        {nullptr, false, {}}, // the built-in one after a real one is no news
        {"c", false, {"c"}},
        {"d", true, {}},
        {nullptr, false, {"default BOXES"}}, // but it replaces one that waits
    };
    int number = 0;
    // Step 5 also makes the dispatcher forget c, which is why step 6 delivers the same url that
    // step 4 passed over. Step 8 drops the waiting d and reports the default in its place.
    for (auto& [url, held, heard] : steps) {
        SCOPED_TRACE(++number);
        states.takesConfig = !held;
        Table("BOXES", url);
        EXPECT_EQ(first.Heard(), heard);
    }

    // Without a listener a table stays, for whoever registers first.
    Table("PRICES", "p");
    states.Enter(true);
    // Registration delivers the table that the earlier Enter(true) left in place, and the
    // Enter(true) after it repeats nothing.
    dispatcher.AddItemConfigListenerAndUpdate(&first, "PRICES");
    states.Enter(true);
    EXPECT_THAT(first.Heard(), ElementsAre("p"));
}

TEST_F(ConfigDispatcherTest, KillSwitchFollowsTheConfiguration) {
    KillSwitch haptics("kSHS", dispatcher);
    EXPECT_FALSE(haptics.IsFeatureKillSwitched());
    // The switch is found under ext, gE and its own key, here as the text "true"; without gE it is
    // off again.
    Download(R"({"ext":{"gE":{"kSHS":"true"}}})");
    EXPECT_TRUE(haptics.IsFeatureKillSwitched());
    Download(R"({"ext":{}})");
    EXPECT_FALSE(haptics.IsFeatureKillSwitched());
}

}
