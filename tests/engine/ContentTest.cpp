/*
 * Drives the content system from JSON texts to live objects and back out of memory. One fixture
 * registers a few small types once, and its tests add files under made-up names, load them, and
 * look at the values, references, copies, calls and mistakes that come out. Loaded content, the
 * scene and the added files are shared state, so the fixture clears them after a test, and loops
 * that reuse a file name close the content first. Later tests register extra kinds of assets,
 * readers and checks behind a static flag, because registrations outlive the test that made them.
 * The last test writes real files, since the checker works on a folder.
 */
#include <filesystem>
#include <fstream>

#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/content/AuthoredCall.h"
#include "engine/content/Content.h"
#include "engine/content/ContentCheck.h"
#include "engine/frame/Frame.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "engine/registry/FieldReader.h"

using namespace Engine;

namespace {

// The values are single bits, so a list of names in content can be combined: ["Spring", "Winter"]
// becomes 1 | 2 = 3.
enum class Season : int { None = 0, Spring = 1, Winter = 2 };

// A record held by shared pointer. Content may put a derived record in a Track field by giving its
// "type", as the tests do with FadeTrack.
struct Track : SharedRecord {
    float start = 1;
};
// Holds a reference inside a record, so loading and copying must look for references within
// records too and not just in a component's own fields.
struct FadeTrack : Track {
    Colour colour = White;
    Ref<Object> target;
};
// The defaults differ from zero and empty so that a test can tell a field left out from one that
// was read: {"amount": 2} gives 2 and "coins".
struct Price {
    int amount = 5;
    std::string currency = "coins";
    friend bool operator==(const Price&, const Price&) = default;
};

class Shelf : public Asset {
public:
    List<Price> prices;
    List<Ref<Shelf>> next;
    // Names other shelves without loading them: a shelf counts as loaded while what it names here
    // does not, until Load is called on the reference.
    List<AssetReference<Shelf>> far;
    Season season = Season::None;
    std::shared_ptr<Curve> curve;
    std::optional<float> discount;
    uint64_t key = 0;
    // Counts the calls of WhenLoaded, which should be one per asset however many others name it.
    // It is not registered as a field, so content cannot set it.
    int loaded = 0;
    void WhenLoaded() override { ++loaded; }
};

class Panel : public Component {
public:
    std::string title = "untitled";
    Ref<SceneObject> object;
    Ref<Panel> other;
    Ref<Shelf> shelf;
    List<Ref<Transform>> anchors;
    List<AuthoredCall> calls;
    std::shared_ptr<Track> track;
    Vector3 size{1, 2, 3};
    // Counters for the calls and the two notices. A template gets WhenContentLoaded but not
    // WhenCreated; a copy placed in the scene gets both.
    int opened = 0, told = 0, created = 0;

    void Open() { ++opened; }
    void Open(int times) { opened += times; }
    // Sets the counter where Open adds to it, so after Show the number is the season itself,
    // whatever was called before.
    void Show(Season season) { opened = static_cast<int>(season); }
    void WhenContentLoaded() override { ++told; }
    void WhenCreated() override { ++created; }
};
class WidePanel : public Panel {};

void RegisterTestContent() {
    static bool done = false;
    // SetUp comes here before each test, but the registry belongs to the whole process. The
    // exchange lets the first call through and turns later ones away.
    if (std::exchange(done, true)) return;
    RegisterEngine();
    Enumeration<Season>("Season", {{"None", Season::None}, {"Spring", Season::Spring}, {"Winter", Season::Winter}});
    RecordClass<Track>("Track").Field("start", &Track::start);
    // Base<Track> brings in the inherited field "start". Without it, content that gives a
    // FadeTrack a "start" would be told there is no such field.
    RecordClass<FadeTrack>("FadeTrack")
        .Base<Track>()
        .Field("colour", &FadeTrack::colour)
        .Field("target", &FadeTrack::target);
    RecordClass<Price>("Price").Field("amount", &Price::amount).Field("currency", &Price::currency);
    Class<Shelf, Asset>("Shelf")
        .Field("prices", &Shelf::prices)
        .Field("next", &Shelf::next)
        .Field("far", &Shelf::far)
        .Field("season", &Shelf::season)
        .Field("curve", &Shelf::curve)
        .Field("discount", &Shelf::discount)
        .Field("key", &Shelf::key);
    // Open is overloaded, so its address alone is ambiguous; the template arguments pick the
    // signature. Both go under one name, and the authored argument decides which one a call means.
    // Uses belongs to the field registered just before it, here "shelf".
    Class<Panel, Component>("Panel")
        .Field("title", &Panel::title)
        .Field("object", &Panel::object)
        .Field("other", &Panel::other)
        .Field("shelf", &Panel::shelf)
        .Uses({"Milk"})
        .Field("anchors", &Panel::anchors)
        .Field("calls", &Panel::calls)
        .Field("track", &Panel::track)
        .Field("size", &Panel::size)
        .Call<void, Panel>("Open", &Panel::Open)
        .Call<void, Panel, int>("Open", &Panel::Open)
        .Call("Show", &Panel::Show);
    // Adds nothing of its own. It is there to show that a reference to a Panel accepts a derived
    // component.
    Class<WidePanel, Panel>("WidePanel");
}

class ContentTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterTestContent();
        Log::SetEnabled(false);
    }
    // The scene goes first, because its objects may still refer to assets that closing the content
    // takes away.
    void TearDown() override {
        Log::SetEnabled(true);
        Scene::Clear();
        Content::Close();
    }
};

// Covers the ways one shelf can name another: by file, by an id that appears later in the same
// file, or written in place with or without an id. The two files also name each other, so loading
// must hand out an asset before its references are complete, or it would go round for ever.
TEST_F(ContentTest, AssetsAreSharedAndMayNameOneAnother) {
    Content::AddFile("shop/food.json",
                     R"({"type": "Shelf", "season": ["Spring", "Winter"], "key": "17890732708694817339",
        "prices": [{"amount": 2}, {"currency": "tokens"}], "curve": [[0, 0], [2, 1]], "discount": 0.5,
        "next": ["shop/drinks", "#spare", {"//": "written in place", "prices": {"amount": 9}}, {"type": "Shelf", "id": "spare", "name": "Spare"}]})");
    Content::AddFile("shop/drinks.json", R"({"type": "Shelf", "next": "shop/food"})");
    auto* food = Content::Load<Shelf>("shop/food");
    ASSERT_TRUE(food);
    EXPECT_EQ(food->Name(), "food");
    EXPECT_EQ(food->Path(), "shop/food");
    // Fields left out keep their defaults: the first price gives just the amount, the second just
    // the currency.
    EXPECT_EQ(food->prices, (List<Price>{{2, "coins"}, {5, "tokens"}}));
    EXPECT_EQ(static_cast<int>(food->season), 3);
    EXPECT_EQ(food->curve->Evaluate(1), 0.5f);
    EXPECT_EQ(food->discount, 0.5f);
    // The key is written as a string because it is above the largest signed 64-bit number, and
    // many JSON number readers would round it.
    EXPECT_EQ(food->key, 17890732708694817339u);
    EXPECT_EQ(food->next[0]->next[0], food);
    // "#spare" stands in the list before the entry that has this id, so ids must be resolved after
    // the whole file is read.
    EXPECT_EQ(food->next[1], food->next[3]);
    EXPECT_EQ(food->next[1]->Name(), "Spare");
    // A lone object where a list is expected counts as a list of one. The drinks file does the
    // same with a lone string for "next".
    EXPECT_EQ(food->next[2]->prices[0].amount, 9);
    EXPECT_EQ(food->loaded, 1);
    EXPECT_EQ(food->next[0]->loaded, 1);
    EXPECT_EQ(Content::Load<Shelf>("shop/food#spare"), food->next[1]);
    EXPECT_EQ(Content::Load<Shelf>("shop/drinks"), food->next[0]);
    // A missing file, or one that holds another type, gives null. Content with mistakes throws
    // ContentError instead, so callers have two outcomes to handle.
    EXPECT_EQ(Content::Load<Shelf>("shop/none"), nullptr);
    EXPECT_EQ(Content::Load<SceneObject>("shop/food"), nullptr);
    // Counts the two files' own shelves; those written in place inside food.json are not listed.
    EXPECT_EQ(Content::LoadAll(*FindType(typeid(Shelf)), "shop/").size(), 2);
}

// Paths start at the object that holds the reference: "." is itself, ".." its parent, "./Row" a
// child, and a leading "/" starts at the template's root. "#far" finds an id anywhere in the file,
// and ":2" picks the second component of the wanted type.
TEST_F(ContentTest, TemplateReferences) {
    Content::AddFile("shelf.json", R"({"type": "Shelf"})");
    Content::AddFile("ui/shop.json", R"({
        "tag": "Shop", "layer": 5, "position": [1, 2, 3], "scale": 2,
        "Panel": {"title": "Shop", "object": "./Row/Second", "other": "#far", "shelf": "shelf", "anchors": [".", "./Row"],
                  "track": {"type": "FadeTrack", "start": 3, "target": "./Row"}},
        "children": [
            {"name": "Row", "active": false, "children": [
                {"name": "First", "Panel": {"other": "/"}, "Panel:2": {"title": "two"}},
                {"name": "Second", "Panel": {"other": "../First:2", "object": "..", "anchors": "/Row/First"}}]},
            {"id": "far", "WidePanel": {}}]})");
    auto* shop = Content::Load<SceneObject>("ui/shop");
    ASSERT_TRUE(shop);
    EXPECT_TRUE(shop->IsTemplate());
    EXPECT_EQ(shop->Name(), "shop");
    // A single number fills all three parts of a vector.
    EXPECT_EQ(shop->GetTransform().LocalScale(), Vector3(2));
    auto& panel = *shop->GetComponent<Panel>();
    Transform& row = *shop->GetTransform().Find("Row");
    // Row gives no layer and takes 5 from its parent.
    EXPECT_EQ(row.GetObject().layer, 5);
    EXPECT_FALSE(row.GetObject().ActiveSelf());
    EXPECT_EQ(panel.object, &row.Child(1).GetObject());
    // The child has an id but no name, so it is called after its component. The root without a
    // name is called after its file.
    EXPECT_EQ(panel.other->Name(), "WidePanel");
    EXPECT_EQ(panel.anchors, (List<Ref<Transform>>{&shop->GetTransform(), &row}));
    // The field accepts any Object, so the path gives the scene object itself. The same path in
    // "anchors" gives its Transform, because the field's type decides.
    EXPECT_EQ(static_cast<FadeTrack&>(*panel.track).target, &row.GetObject());
    auto& second = *row.Child(1).GetComponent<Panel>();
    // "../First:2" goes up from Second to Row, down to First, and takes the second Panel there,
    // the one titled "two".
    EXPECT_EQ(second.other->title, "two");
    EXPECT_EQ(second.object, &row.GetObject());
    EXPECT_EQ(row.Child(0).GetComponent<Panel>()->other, &panel);
    EXPECT_EQ(panel.told, 1);
    EXPECT_EQ(panel.created, 0);
    EXPECT_EQ(Content::Load<Panel>("ui/shop"), &panel);
}

// What a reference points at decides what a copy gets: targets inside the template are replaced by
// their counterparts in the copy, while assets from other files stay shared.
TEST_F(ContentTest, CopiesPointIntoThemselvesAndShareTheRest) {
    Content::AddFile("shelf.json", R"({"type": "Shelf"})");
    Content::AddFile("ui/shop.json", R"({
        "Panel": {"title": "Shop", "object": "./Row", "shelf": "shelf", "anchors": ["./Row"], "size": [4, 5, 6],
                  "track": {"type": "FadeTrack", "target": "./Row"}, "calls": [{"target": "./Row", "call": "Open"}]},
        "children": [{"name": "Row", "Panel": {"other": "/"}}]})");
    auto* original = Content::Load<SceneObject>("ui/shop");
    // Copying a component copies its whole object with the children, and returns the component
    // that matches the one passed in.
    Panel& copy = Instantiate(*original->GetComponent<Panel>());
    EXPECT_EQ(copy.Name(), "shop");
    EXPECT_EQ(copy.title, "Shop");
    EXPECT_EQ(copy.size, Vector3(4, 5, 6));
    SceneObject& row = copy.GetTransform().Child(0).GetObject();
    EXPECT_EQ(copy.object, &row);
    EXPECT_EQ(copy.anchors[0], &row.GetTransform());
    EXPECT_EQ(copy.shelf, Content::Load<Shelf>("shelf"));
    // The record must be copied as well. If both panels shared it, its target could not point into
    // the copy and the original at once.
    EXPECT_NE(copy.track, original->GetComponent<Panel>()->track);
    EXPECT_EQ(static_cast<FadeTrack&>(*copy.track).target, &row);
    // The call's target was redirected like the other references, so it opens the copied Row and
    // not the template's.
    copy.calls[0].Invoke();
    EXPECT_EQ(row.GetComponent<Panel>()->opened, 1);
    EXPECT_EQ(row.GetComponent<Panel>()->other, &copy);
    EXPECT_EQ(copy.created, 1);
    EXPECT_EQ(copy.told, 1);

    auto* shelf = Content::Load<Shelf>("shelf");
    auto& own = static_cast<Shelf&>(InstantiateObject(*shelf));
    EXPECT_EQ(own.Name(), "shelf");
    // The copy keeps the name but has no path, as it is no longer what the file stands for. The
    // test destroys it itself.
    EXPECT_EQ(own.Path(), "");
    DestroyNow(&own);
}

// The second child is placed from ui/panel and then changed: "./Title" reaches into the placed
// template to alter an existing child and give it a new one. Values not mentioned stay as the
// other file has them.
TEST_F(ContentTest, TemplatesAreMadeFromOthers) {
    Content::AddFile("ui/panel.json", R"({"name": "Panel", "Panel": {"title": "Panel", "other": "./Title"},
        "children": [{"name": "Title", "Panel": {"title": "Title"}}]})");
    Content::AddFile("ui/shop.json", R"({"children": [
        {"from": "ui/panel", "name": "Left"},
        {"from": "ui/panel", "Panel": {"title": "Right"}, "./Title": {"active": false, "Panel": {"title": "Changed"},
         "children": [{"name": "New", "Panel": {"other": "/Left"}}]}}]})");
    auto* shop = Content::Load<SceneObject>("ui/shop");
    ASSERT_TRUE(shop);
    auto texts = shop->GetComponentsInChildren<Panel>();
    // Parents come before their children, and inactive objects are included: Left, its Title, the
    // second panel, its Title, and New. The root has no Panel.
    ASSERT_EQ(texts.size(), 5);
    EXPECT_EQ(texts[0]->title, "Panel");
    // The reference written in ui/panel points to the Title of this placement, not to that of the
    // source template or of the other placement.
    EXPECT_EQ(texts[0]->other, texts[1]);
    EXPECT_EQ(texts[2]->title, "Right");
    EXPECT_EQ(texts[2]->Name(), "Panel");
    EXPECT_EQ(texts[3]->title, "Changed");
    EXPECT_FALSE(texts[3]->GetObject().ActiveSelf());
    // "/Left" starts at the root of the file it is written in, though New hangs below an object
    // that came from ui/panel.
    EXPECT_EQ(texts[4]->other, texts[0]);
    EXPECT_EQ(texts[2]->told, 1);
}

// Calls may be a bare name, a name with its class, or an object with target and argument. Without
// a target they go to the object they are written on.
TEST_F(ContentTest, AuthoredCalls) {
    Content::AddFile("a.json", R"({"Panel": {"calls": ["Open", {"call": "Panel.Open", "argument": 3},
        {"target": "./b", "call": "SetActive", "argument": false}, {"call": "Show", "argument": "Winter"}, "Show"]},
        "children": [{"name": "b"}]})");
    auto& panel = Instantiate(*Content::Load<Panel>("a"));
    panel.calls[0].Invoke();
    EXPECT_EQ(panel.opened, 1);
    // The authored argument wins over the one passed in: 1 + 3 = 4, and the 100 is ignored.
    panel.calls[1].Invoke(Value(100));
    EXPECT_EQ(panel.opened, 4);
    panel.calls[2].Invoke();
    EXPECT_FALSE(panel.GetTransform().Child(0).GetObject().ActiveSelf());
    panel.calls[3].Invoke();
    EXPECT_EQ(panel.opened, 2);
    // No argument was authored here, so the one passed in is used, and Spring gives 1.
    panel.calls[4].Invoke(Season::Spring);
    EXPECT_EQ(panel.opened, 1);
}

// Each case is one file with one mistake, and the start of the message it must give: the file, the
// path to the place with list positions counted from 0, then the reason. A suggestion is expected
// where a known name is close.
TEST_F(ContentTest, MistakesAreToldWithFileAndPlace) {
    struct Case {
        const char* json;
        const char* mistake;
    };
    const Case cases[] = {
        {R"({"type": "Shelf",)", "x.json: line 1"},
        {R"([1])", "x.json: should be an object"},
        {R"({"type": "Shelv"})", "x.json: type: \"Shelv\" is no Asset, did you mean \"Shelf\"?"},
        {R"({"type": "Shelf", "seasn": 1})", "x.json: seasn: Shelf has no such field, did you mean \"season\"?"},
        {R"({"type": "Shelf", "season": "Winer"})",
         "x.json: season: Season has no \"Winer\", did you mean \"Winter\"?"},
        {R"({"type": "Shelf", "prices": [{}, {"amount": "two"}]})",
         "x.json: prices[1].amount: should be a whole number"},
        {R"({"type": "Shelf", "next": ["good", "god"]})",
         "x.json: next[1]: there is no \"god\", did you mean \"good\"?"},
        {R"({"type": "Shelf", "next": ["./a"]})",
         "x.json: next[0]: \"./a\" names an object, which only a template has"},
        {R"({"children": [{"Panl": {}}]})",
         "x.json: children[0].Panl: there is no such component, did you mean \"Panel\"?"},
        {R"({"Brandnew": {}})", "x.json: Brandnew: there is no such component, is its class's Register called?"},
        {R"({"Panel": {"size": [1, 2]}})", "x.json: Panel.size: should be three numbers: [x, y, z]"},
        {R"({"Panel": {"shelf": "template"}})", "x.json: Panel.shelf: \"template\" has no Shelf"},
        {R"({"Panel": {"other": "./Titel/a"}, "children": [{"name": "Title"}]})",
         "x.json: Panel.other: \"x\" has no child \"Titel\", did you mean \"Title\"?"},
        {R"({"Panel": {"other": "../a"}})", "x.json: Panel.other: \"../a\" leads out of the template"},
        {R"({"Panel": {"track": {"type": "Price"}}})", "x.json: Panel.track.type: \"Price\" is no Track"},
        {R"({"Panel": {"calls": {"call": "Opn"}}})",
         "x.json: Panel.calls[0]: \"x\" has no call \"Opn\", did you mean \"Open\"?"},
        {R"({"Panel": {"calls": {"call": "Show", "argument": "Sprig"}}})",
         "x.json: Panel.calls[0].argument: Season has no \"Sprig\", did you mean \"Spring\"?"},
        {R"({"worldPosition": [1, 2, 3]})", "x.json: worldPosition: an object with a Transform has no such member"},
        {R"({"children": [{"from": "x"}]})", "x.json: children[0].from: goes round in a circle: \"x\" needs this file"},
        {R"({"children": [{"from": "bad"}]})", "x.json: children[0].from: \"bad\" has mistakes"},
    };
    // Starts afresh for each case, since x.json changes while the files it may name must be there
    // again. bad.json has its own mistake, to show that a file using it is told just that.
    for (auto& [json, mistake] : cases) {
        Content::Close();
        Content::AddFile("good.json", R"({"type": "Shelf"})");
        Content::AddFile("template.json", R"({})");
        Content::AddFile("bad.json", R"({"Panel": {"title": 5}})");
        Content::AddFile("x.json", json);
        try {
            Content::LoadObject("x");
            ADD_FAILURE() << json;
        } catch (const ContentError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith(mistake));
        }
    }
}

// Damages a valid template in 500 ways and loads it. A damaged text may load, give null or throw
// ContentError; another kind of exception or a crash fails the test.
TEST_F(ContentTest, MangledContentNeverDoesHarm) {
    const std::string sound = R"({"name": "Shop", "layer": 5, "id": "top", "position": [1, 2, 3],
        "Panel": {"title": "Shop", "object": "./Row/Second", "other": "#far:Panel:1", "shelf": {"type": "Shelf", "id": "s", "prices": [{}]},
                  "anchors": [".", "./Row"], "track": {"type": "FadeTrack", "start": 3, "target": "/Row"}, "calls": ["Panel.Open", {"target": "#far",
                  "call": "Show", "argument": "Winter"}]},
        "children": [{"name": "Row", "children": [{"name": "Second", "WidePanel": {"size": 2}}]},
                     {"from": "good", "id": "far", "./Row": {"Panel": {"other": ".."}, "children": {}}}]})";
    // A fixed seed makes the same damage come in each run, so a failing round can be repeated.
    RandomSource random(7);
    int loaded = 0;
    for (int round = 0; round < 500; ++round) {
        std::string text = sound;
        // Round 0 leaves the text as it is, later ones make 1 to 3 changes. The upper end of Range
        // is not included; the indexing below relies on that.
        for (int changes = round == 0 ? 0 : random.Range(1, 4); changes > 0; --changes) {
            // Texts change places, which keeps it mostly readable; or a letter goes wrong.
            auto any = [&] { return static_cast<size_t>(random.Range(0, static_cast<int>(text.size()))); };
            // Both are the first quote at or after a random place, which may open or close a
            // string. If there is none, the change is skipped. If no second quote follows, the
            // length gets huge, and replace and substr cut it off at the end of the text.
            const size_t at = any(), from = text.find('"', at), to = text.find('"', any());
            // One change in four overwrites a character with one of twelve that mean something in
            // JSON or in paths.
            if (random.Range(0, 4) == 0)
                text[at] = "[]{}:,\"./#0x"[random.Range(0, 12)];
            else if (from != text.npos && to != text.npos)
                text.replace(to, text.find('"', to + 1) - to, text.substr(from, text.find('"', from + 1) - from));
        }
        Content::Close();
        Content::AddFile("good.json", R"({"Panel": {}, "children": [{"name": "Row", "Panel": {}}]})");
        Content::AddFile("x.json", text);
        try {
            if (auto* object = Content::Load<SceneObject>("x")) {
                // Copying follows the references once more, so one that was left wrong by loading
                // would show here. Destroying the copy keeps the scene from filling up.
                DestroyNow(&Instantiate(*object));
                ++loaded;
            }
        } catch (const ContentError& error) {
            // Errors are fine for damaged text, but the sound one of round 0 must load.
            EXPECT_NE(round, 0) << error.what();
        }
    }
    // Guards the test itself: if nearly every text were refused, copying would hardly be tried.
    EXPECT_GT(loaded, 10);
}

// Neither chain is a circle, so limits must stop them. big0 would grow to 10^9 copies of big9.
// deep0 would make just 19 objects, but through 300 files that each need the next, so counting
// objects alone would not refuse it.
TEST_F(ContentTest, EndlessContentIsRefused) {
    // Each file places ten copies of the next.
    for (int i = 0; i < 9; ++i) {
        std::string copies;
        for (int n = 0; n < 10; ++n)
            copies += std::string(n ? "," : "") + R"({"from": "big)" + std::to_string(i + 1) + "\"}";
        Content::AddFile("big" + std::to_string(i) + ".json", "{\"children\": [" + copies + "]}");
        Content::AddFile("deep" + std::to_string(i) + ".json",
                         "{\"children\": [{\"children\": [{\"from\": \"deep" + std::to_string(i + 1) + "\"}]}]}");
    }
    Content::AddFile("big9.json", "{}");
    EXPECT_THROW(Content::LoadObject("big0"), ContentError);
    // Carries on at deep9, which deep8 names, now without nesting children.
    for (int i = 9; i < 300; ++i)
        Content::AddFile("deep" + std::to_string(i) + ".json", "{\"from\": \"deep" + std::to_string(i + 1) + "\"}");
    Content::AddFile("deep300.json", "{}");
    EXPECT_THROW(Content::LoadObject("deep0"), ContentError);
}

// Content stays while something in use leads to it: a Held, or an object in the scene. A plain Ref
// and an AssetReference don't keep it, and neither do two assets that just name each other, as a
// and b do.
TEST_F(ContentTest, UnusedContentGoes) {
    Content::AddFile("a.json", R"({"type": "Shelf", "next": ["b"]})");
    Content::AddFile("b.json", R"({"type": "Shelf", "next": ["a"]})");
    Content::AddFile("c.json", R"({"Panel": {"shelf": "a"}})");
    Content::AddFile("d.json", R"({"type": "Shelf"})");
    Content::AddFile("e.json", R"({"type": "Shelf", "far": ["d"]})");
    Held<Shelf> e("e");
    // Only e is counted; d is named by "far" and not loaded yet.
    EXPECT_EQ(Content::LoadedCount(), 1);
    AssetReference<Shelf> weak = e->far[0];
    Ref<Shelf> a = Content::Load<Shelf>("a");
    SceneObject& copy = Instantiate(*Content::Load<SceneObject>("c"));
    EXPECT_TRUE(weak.Load());
    // e, a, b, c and d: a brought b along, and weak.Load brought d.
    EXPECT_EQ(Content::LoadedCount(), 5);
    Content::UnloadUnused();
    EXPECT_EQ(Content::LoadedCount(), 3); // the copy's shelf, what that names, and what is held
    // The hold moves to the new owner and leaves e empty, so the unload that follows must not take
    // the shelf away.
    Held<Shelf> again = std::exchange(e, {});
    Content::UnloadUnused();
    EXPECT_TRUE(again);
    again = {};
    Content::UnloadUnused();
    EXPECT_EQ(Content::LoadedCount(), 2); // the copy's shelf and what that names
    EXPECT_FALSE(weak.Loaded());
    // The reference keeps the path, so it can load d again after it was unloaded.
    EXPECT_TRUE(weak.Load());
    DestroyNow(&copy);
    Content::UnloadUnusedSoon();
    // Unloading soon is left to later frames, so a is still there straight after the call. Ten
    // frames must be enough to finish.
    EXPECT_TRUE(a);
    for (int frame = 0; frame < 10; ++frame) Frame::Run();
    EXPECT_EQ(Content::LoadedCount(), 0);
    // The Ref turns null when its target goes, instead of pointing at freed memory.
    EXPECT_FALSE(a);
}

TEST_F(ContentTest, ScenesAndOtherKindsOfFiles) {
    struct Note : Asset {
        std::string text;
        std::unique_ptr<Shelf> shelf = std::make_unique<Shelf>();
        // Answers for paths such as "a#shelf". The type is checked as well as the name, and the
        // note keeps ownership of the part it returns.
        Object* FindPart(std::string_view name, const Type& type) override {
            return name == "shelf" && type.Info() == typeid(Shelf) ? shelf.get() : nullptr;
        }
    };
    // Runs once per process even if the test is repeated, because the types and readers stay
    // registered.
    static const bool known = [] {
        Class<Note, Asset>("Note").Field("text", &Note::text);
        Content::AddReader("note", typeid(Note), [](const Bytes& file, std::string_view) {
            auto note = std::make_unique<Note>();
            note->text.assign(file.begin(), file.end());
            return note;
        });
        // Takes over reading for notes written as JSON, which is why "words" is accepted although
        // the registered field is "text".
        Content::AddJsonReader(typeid(Note), [](const Json& json, Object& object, FieldReader& reader) {
            reader.Read(json["words"], static_cast<Note&>(object).text);
        });
        return true;
    }();
    ASSERT_TRUE(known);
    Content::AddFile("News.json",
                     R"({"children": [{"name": "Dialog", "children": [{"name": "Canvas"}]}, {"name": "Light"}]})");
    Content::AddFile("a.note", "plain");
    Content::AddFile("a#shelf.more.note", "a file of its own");
    Content::AddFile("b.json", R"({"type": "Note", "words": "from JSON"})");
    Scene& news = Scene::Load("News", true);
    // The file's top object is not a root itself; its two children are.
    ASSERT_EQ(news.Roots().size(), 2);
    EXPECT_TRUE(SceneObject::Find("Dialog/Canvas"));
    EXPECT_EQ(Content::Load<Note>("a")->text, "plain");
    EXPECT_EQ(Content::Load<Note>("b")->text, "from JSON");
    auto* part = Content::Load<Shelf>("a#shelf");
    ASSERT_TRUE(part);
    EXPECT_EQ(part->Path(), "a#shelf");
    EXPECT_EQ(Content::Load<Shelf>("a#none"), nullptr);
    // A file with this full name comes before a part of "a", so a "#" in a path need not mean a
    // part.
    EXPECT_EQ(Content::Load<Note>("a#shelf.more")->text, "a file of its own");
    EXPECT_EQ(Content::Read("a.note")->size(), 5);
    // A path that climbs out of the content is answered like a missing file.
    EXPECT_EQ(Content::Read("../a.note"), std::nullopt);
    EXPECT_THROW(Content::Open("/no/such/folder"), ContentError);
}

TEST_F(ContentTest, WhatIsReadAheadIsTheSame) {
    struct Late : Asset {
        std::string text;
    };
    // Atomic because preparers may run on worker threads. It is static so that the lambda,
    // registered once, can reach it, and so must be set back to 0 for a repeated run.
    static std::atomic<int> readings;
    readings = 0;
    static const bool known = [] {
        Class<Late, Asset>("Late");
        // Work comes in two steps: this one turns bytes into a Maker, and the Maker builds the
        // object later. The text is copied into the Maker, so it doesn't depend on the bytes
        // staying around.
        Content::AddPreparer("late", typeid(Late), [](const Bytes& file, std::string_view) -> Content::Maker {
            ++readings;
            if (file.empty()) throw ContentError("it is empty");
            return [text = std::string(file.begin(), file.end())] {
                auto late = std::make_unique<Late>();
                late->text = text;
                return late;
            };
        });
        return true;
    }();
    ASSERT_TRUE(known);
    Content::AddFile("good.late", "words");
    Content::AddFile("bad.late", "");
    Content::AddFile("other.late", "words");
    Content::AddFile("shelf.json", R"({"type": "Shelf"})");
    // Mixes in what must not upset it: a part and its file, which are to be read once, a broken
    // file, a missing one, and one without a preparer.
    Content::ReadAhead({"good#part", "good", "bad", "none", "shelf"});
    EXPECT_EQ(Content::Load<Late>("good")->text, "words");
    // The error met while reading ahead is kept and thrown to whoever loads the file.
    EXPECT_THROW(Content::Load<Late>("bad"), ContentError);
    EXPECT_FALSE(Content::IsReadingAhead());
    // One reading for good and one for bad; loading them added none. This is checked before
    // "other" is loaded, which was not read ahead and needs a reading of its own.
    EXPECT_EQ(readings, 2);
    EXPECT_EQ(Content::Load<Late>("other")->text, "words");
    Frame::StopWorkers();
}

// Covers what loading alone can't tell: names that code expects in an asset, calls that content
// has to make, and weak references to nothing.
TEST_F(ContentTest, CheckerFindsWhatIsMissing) {
    class Dialog : public Component {
    public:
        Ref<Shelf> sequence;
        void Close() {}
        void Skip() {}
        void Blink() {}
    };
    static const bool known = [] {
        Class<Dialog, Component>("Dialog")
            .Field("sequence", &Dialog::sequence)
            .Uses({"coins", "tokens"})
            .Call("Close", &Dialog::Close)
            .MustBeCalled()
            .Call("Skip", &Dialog::Skip)
            .MustBeCalled()
            .Call("Blink", &Dialog::Blink)
            .MustBeCalled();
        // Tells the checker which names a shelf offers. food.json offers "coins", by default, and
        // "token", so of the two names Dialog uses, "tokens" is missing.
        ContentCheck::AddNames(typeid(Shelf), [](Object& shelf) {
            std::vector<std::string> names;
            for (auto& price : static_cast<Shelf&>(shelf).prices) names.push_back(price.currency);
            return names;
        });
        // A check may report a mistake or note a call as made. food.json has prices and so
        // accounts for Blink, Panel's call accounts for Close, and Skip is left over.
        ContentCheck::Add(typeid(Shelf), [](Object& object, ContentCheck& check) {
            auto& shelf = static_cast<Shelf&>(object);
            if (shelf.prices.empty())
                check.Mistake("sells nothing");
            else
                check.NoteCall("Blink");
        });
        return true;
    }();
    ASSERT_TRUE(known);
    const auto folder = std::filesystem::path(testing::TempDir()) / "velmora-pack";
    std::filesystem::create_directories(folder / "ui");
    // The stream is a temporary that closes at the end of the statement, so each file is complete
    // before the checker reads it.
    auto write = [&](const char* name, const char* text) { std::ofstream(folder / name) << text; };
    write("food.json", R"({"type": "Shelf", "prices": [{}, {"currency": "token"}]})");
    write("empty.json", R"({"type": "Shelf"})");
    write("wrong.json", R"({"type": "Shelf", "a": 1, "b": 2, "far": ["food", "foot", "torn"]})");
    write("torn.json", R"({"type": "Shelf",)");
    write("ui/shop.json",
          R"({"children": [{"name": "Box", "Dialog": {"sequence": "food"}, "Panel": {"calls": {"call": "Close"}}}]})");
    // The order counts. wrong.json gives several lines, so checking goes on after a mistake. Its
    // reference to "torn" is not reported, as that file exists and has a line of its own.
    EXPECT_THAT(ContentCheck::Run(folder),
                testing::ElementsAre(
                    "empty.json: sells nothing",
                    "ui/shop.json: /Box: content must call Dialog.Skip(), and nothing does",
                    testing::StartsWith("wrong.json: a: Shelf has no such field"),
                    testing::StartsWith("wrong.json: b: Shelf has no such field (known: \"name\", \"prices\", "),
                    "wrong.json: sells nothing", testing::StartsWith("torn.json: line 1"),
                    "ui/shop.json: /Box: Dialog.sequence: code uses \"tokens\", which \"food\" doesn't have, did you "
                    "mean \"token\"?",
                    "wrong.json: Shelf.far[1]: there is no Shelf \"foot\", did you mean \"food\"?"));
    std::filesystem::remove_all(folder);
}

}
