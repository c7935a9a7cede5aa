#include "engine/Register.h"
#include "engine/base/Allocations.h"
#include "engine/registry/Class.h"

using namespace Engine;

namespace {

enum class Flavour : uint8_t { Plain, Berry, Mint };
struct Topping {
    std::string name;
    float price = 1.5f;
};
class Kiosk : public Object {
public:
    float heat = 2;
    Colour colour{1, 2, 3, 4};
    Rotation turn{1, 0, 0, 0};
    List<Topping> toppings;
    Ref<Kiosk> next;
    int repaints = 0, opened = 0;
    std::string lastText;
    Flavour flavour = Flavour::Plain;
    CallbackList<float, Kiosk*> onDelivery;

    const Colour& GetColour() const { return colour; }
    void SetColour(Colour value) {
        colour = value;
        ++repaints;
    }
    void Open() { ++opened; }
    void Open(const std::string& text, bool twice) {
        lastText = text;
        opened += twice ? 2 : 1;
    }
    bool Open(bool loud, bool twice) { return loud && twice; }
    int Sell(Flavour wanted, Kiosk* other) {
        flavour = wanted;
        return other ? other->opened : -1;
    }
    virtual std::string Greet(std::string_view name) const { return "Hello " + std::string(name); }
};
class IceKiosk : public Kiosk {
public:
    std::string Greet(std::string_view name) const override { return "Brr, " + std::string(name); }
};
class UnregisteredKiosk : public IceKiosk {};
class Lamp : public Object {};

constexpr uint64_t HighKey = 17890732708694817000u;

const bool registered = [] {
    Enumeration<Flavour>("Flavour", {{"Plain", Flavour::Plain}, {"Berry", Flavour::Berry}, {"Mint", Flavour::Mint}});
    RecordClass<Topping>("Topping").Field("name", &Topping::name).Field("price", &Topping::price);
    Class<Kiosk, Object>("Kiosk")
        .Field("heat", &Kiosk::heat, {11, 12})
        .Property("colour", &Kiosk::GetColour, &Kiosk::SetColour, HighKey)
        .Property("paint", &Kiosk::colour, &Kiosk::SetColour)
        .Field("turn", &Kiosk::turn)
        .Field("toppings", &Kiosk::toppings)
        .Field("next", &Kiosk::next)
        .Call<void, Kiosk>("Open", &Kiosk::Open, 13)
        .Call<void, Kiosk, const std::string&, bool>("Open", &Kiosk::Open)
        .Call<bool, Kiosk, bool, bool>("Open", &Kiosk::Open, 14)
        .Call("Sell", &Kiosk::Sell)
        .Call("Greet", &Kiosk::Greet)
        .Raises("Deliver", &Kiosk::onDelivery, 15);
    Class<IceKiosk, Kiosk>("IceKiosk");
    Class<Lamp, Object>("Lamp");
    return true;
}();

TEST(Registry, KeysAreHashesWithTheSeedOfStoredSequences) {
    EXPECT_EQ(HashOf("INVALID_PROPERTY"), 4768967121057957389u);
    EXPECT_EQ(HashOf("Trail.LifeTime"), 11203857682309984198u);
}

TEST(Registry, TypedAccessByKey) {
    IceKiosk kiosk;
    Lamp lamp;
    TypedValue<float> heat(*Registry::FindByKey(12));
    heat.Set(&kiosk, 7);
    EXPECT_EQ(heat.Get(&kiosk), 7);
    EXPECT_EQ(Registry::FindByKey(11), Registry::FindByKey(HashOf("Kiosk.heat")));

    TypedValue<Colour> colour(*Registry::FindByKey(HighKey));
    colour.Set(&kiosk, White);
    EXPECT_EQ(colour.Get(&kiosk), White);
    EXPECT_EQ(kiosk.repaints, 1);
    TypedValue<Colour> paint(*FindType(typeid(Kiosk))->FindField("paint"));
    paint.Set(&kiosk, Black);
    EXPECT_EQ(paint.Get(&kiosk), Black);
    EXPECT_EQ(kiosk.repaints, 2);

    TypedCall<std::string, bool> open(*Registry::FindByKey(HashOf("Kiosk.Open(text, bool)")));
    open(&kiosk, "a text that is too long to be kept without an allocation", true);
    EXPECT_EQ(kiosk.opened, 2);

    // A target that is none is no mistake, one of another class is.
    EXPECT_EQ(TypedValue<Rotation>(*Registry::FindByKey(HashOf("Kiosk.turn"))).Get(nullptr), Rotation(0, 0, 0, 0));
    open(nullptr, "", false);
    EXPECT_THROW(open(&lamp, "", false), NullReferenceError);
    EXPECT_THROW(heat.Set(&lamp, 1), NullReferenceError);
    EXPECT_THROW(TypedCall<float>(*Registry::FindByKey(13)), InvalidCastError);
    EXPECT_THROW(TypedCall<float>(*Registry::FindByKey(11)), InvalidCastError);
    EXPECT_THROW(TypedValue<float>(*Registry::FindByKey(13)), InvalidCastError);
    EXPECT_EQ(Registry::FindByKey(16), nullptr);
    TypedCall<> (*Registry::FindByKey(8975365734069602590u))(&lamp); // a member that is no more
}

TEST(Registry, StoredKeysReachSceneObjects) {
    RegisterEngine();
    SceneObject &parent = SceneObject::Create("parent"), &child = SceneObject::Create("child", &parent.GetTransform());
    parent.GetTransform().SetPosition({1, 0, 0});
    TypedValue<Vector3> worldPosition(*Registry::FindByKey(3971334896386457419u));
    worldPosition.Set(&child.GetTransform(), {3, 0, 0});
    EXPECT_EQ(child.GetTransform().LocalPosition(), Vector3(2, 0, 0));
    TypedCall<bool> setActive(*Registry::FindByKey(2660175540469451554u));
    setActive(&parent, false);
    EXPECT_FALSE(child.ActiveInTree());
    EXPECT_THROW(setActive(&child.GetTransform(), true), NullReferenceError);
    DestroyNow(&parent);
}

TEST(Registry, TypedAccessAllocatesNothing) {
    Kiosk kiosk;
    const std::string text = "a text that is too long to be kept without an allocation";
    kiosk.lastText = text;
    TypedCall<std::string, bool> open(*Registry::FindByKey(HashOf("Kiosk.Open(text, bool)")));
    TypedValue<Colour> colour(*Registry::FindByKey(HighKey));
    const uint64_t before = AllocationCount();
    for (int i = 0; i < 100; ++i) {
        open(&kiosk, text, true);
        colour.Set(&kiosk, colour.Get(&kiosk));
    }
    EXPECT_EQ(AllocationCount(), before);
}

TEST(Registry, CallsByName) {
    UnregisteredKiosk kiosk;
    Kiosk other;
    other.opened = 5;
    auto call = [&](const char* name, std::vector<Value> arguments) {
        return Registry::CallByName(kiosk, name, arguments);
    };
    EXPECT_EQ(call("Greet", {"Kasimo"})->Get<std::string>(), "Brr, Kasimo");
    EXPECT_EQ(call("Sell", {2, &other})->Get<int>(), 5);
    EXPECT_EQ(kiosk.flavour, Flavour::Mint);
    EXPECT_EQ(call("Sell", {Flavour::Berry, nullptr})->Get<int>(), -1);
    // Of two with as many arguments the one that takes them.
    EXPECT_EQ(call("Open", {true, true})->Get<bool>(), true);
    EXPECT_TRUE(call("Open", {"now", true})->IsNone());
    EXPECT_EQ(kiosk.lastText, "now");
    EXPECT_EQ(call("Close", {}), std::nullopt);
    EXPECT_EQ(call("Open", {true}), std::nullopt);
    EXPECT_THROW(call("Greet", {5}), InvalidCastError);
    EXPECT_THROW(call("Sell", {0, std::make_shared<Topping>()}), InvalidCastError);
}

TEST(Registry, ACallThatRaisesAList) {
    IceKiosk kiosk;
    Kiosk other;
    float weight = 0;
    kiosk.onDelivery.Add([&](float delivered, Kiosk* from) { weight += from == &other ? delivered : 0; });
    TypedCall<float, Ref<Kiosk>> (*Registry::FindByKey(15))(&kiosk, 2, &other);
    Registry::CallByName(kiosk, "Deliver", std::array<Value, 2>{3, &other});
    EXPECT_EQ(weight, 5);
}

TEST(Registry, TypesKnowTheirNamesAndAncestors) {
    UnregisteredKiosk kiosk;
    EXPECT_EQ(kiosk.GetType().GetName(), "IceKiosk");
    EXPECT_EQ(Lamp().GetType().Base()->GetName(), "Object");
    EXPECT_EQ(NameOf(Flavour::Mint), "Mint");
    EXPECT_EQ(NameOf(static_cast<Flavour>(9)), "9");
    EXPECT_EQ(ValueOf<Flavour>("Berry"), Flavour::Berry);
    EXPECT_EQ(ValueOf<Flavour>("berry"), std::nullopt);
    EXPECT_THROW((Class<UnregisteredKiosk, IceKiosk>("Lamp")), InvalidOperationError);
}

}
