#include "desktop/DesktopPhone.h"

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "desktop/NativeCalls.h"
#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/device/Browser.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

using namespace Brenvik::Velmora;
using namespace Engine;

namespace {

/// Takes messages of the phone, as the game's plug-ins do.
class PhoneListener : public Component {
public:
    static inline std::vector<std::string> heard;
    void OnBuyComplete(std::string text) { heard.push_back("bought " + Json::Parse(text)["transactionId"].AsText()); }
    void OnStoreDataLoad(std::string text) { heard.push_back("store " + text); }
    void OnRewardedAdLoaded(std::string) { heard.push_back("loaded"); }
    void OnRewardedAdClosed(std::string text) { heard.push_back("closed " + text); }
    void OnInterstitialAdClosed(std::string) { heard.push_back("advertisement closed"); }
    void WhenAppPaused(bool paused) override { heard.push_back(paused ? "paused" : "resumed"); }
    void OnBuyFail(std::string text) {
        heard.push_back("failed " + text);
        throw Error("unknown purchase");
    }
};

class DesktopPhoneTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterEngine();
        Class<PhoneListener, Component>("PhoneListener")
            .Call("_OnBuyComplete", &PhoneListener::OnBuyComplete)
            .Call("_OnStoreDataLoad", &PhoneListener::OnStoreDataLoad)
            .Call("_OnRewardedAdLoaded", &PhoneListener::OnRewardedAdLoaded)
            .Call("_OnRewardedAdClosed", &PhoneListener::OnRewardedAdClosed)
            .Call("_OnInterstitialAdClosed", &PhoneListener::OnInterstitialAdClosed)
            .Call("_OnBuyFail", &PhoneListener::OnBuyFail);
    }

    void SetUp() override {
        folder = std::filesystem::temp_directory_path() / ("phone-" + std::to_string(getpid()));
        std::filesystem::create_directories(folder);
        Files::SetDataFolder((folder / "data").string());
        Clock::UseFixedSteps(0.25, DateTime(2024, 5, 1, 0, 0, 0, DateTime::Kind::Utc));
        SceneObject::Create("NativeInterface").AddComponent<PhoneListener>();
        PhoneListener::heard.clear();
        Log::ForgetErrors();
        Log::SetEnabled(false);
        Start();
    }
    void TearDown() override {
        NativeSide::Set(nullptr);
        phone.reset();
        Scene::Clear();
        Clock::UseRealTime();
        Http::SetReachability(2);
        Log::ForgetErrors();
        Log::SetEnabled(true);
        std::filesystem::remove_all(folder);
    }

    void Start(const char* device = "{}") {
        phone = std::make_shared<DesktopPhone>(Json::Parse(device), "phone file");
        NativeSide::Set(phone);
    }
    NativeValue Call(std::string_view name, std::vector<NativeValue> arguments = {}) {
        size_t dot = name.find('.');
        return dot == std::string_view::npos ? phone->Call("", name, arguments)
                                             : phone->Call(name.substr(0, dot), name.substr(dot + 1), arguments);
    }
    /// What the game has heard after that many quarters of a second.
    std::vector<std::string> After(int frames) {
        PhoneListener::heard.clear();
        while (frames-- > 0) Frame::Run();
        return PhoneListener::heard;
    }

    std::filesystem::path folder;
    std::shared_ptr<DesktopPhone> phone;
};

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST_F(DesktopPhoneTest, EveryCallHasAnAnswerOfItsKind) {
    auto example = [](std::string_view kind) -> NativeValue {
        if (kind == "flag") return false;
        if (kind == "int") return 1;
        if (kind == "long") return int64_t{1};
        if (kind == "float") return 1.0f;
        if (kind == "texts") return std::vector<std::string>{"a"};
        if (kind == "text") return std::string("velmora");
        return {};
    };
    for (auto& call : AllNativeCalls()) {
        SCOPED_TRACE(call.Name());
        std::vector<NativeValue> arguments;
        for (auto& kind : Split(call.arguments, ',', false)) arguments.push_back(example(Trim(kind)));
        EXPECT_TRUE(*call.service == 0 || phone->HasService(call.service));
        NativeValue answer = phone->Call(call.service, call.method, arguments);
        // No answer is fine for a text alone.
        if (!std::holds_alternative<std::monostate>(answer) || std::string_view(call.result) != "text")
            EXPECT_EQ(answer.index(), example(call.result).index());
    }
    EXPECT_EQ(Log::ErrorsSoFar().count, 0);

    Call("setReminder", {std::string("a"), 5});
    Call("getAdManager.noSuchCall");
    EXPECT_THAT(Log::ErrorsSoFar().first,
                ElementsAre(HasSubstr("setReminder takes (text, text, long, flag, long), not (text, int)"),
                            HasSubstr("getAdManager.noSuchCall is unknown")));
}

TEST_F(DesktopPhoneTest, AnswersComeOnLaterFramesAndVideosTakeASecond) {
    Call("getAdManager.loadRewardedAd");
    EXPECT_THAT(PhoneListener::heard, IsEmpty());
    EXPECT_THAT(After(1), ElementsAre("loaded"));

    Call("getAdManager.showRewardedAd");
    EXPECT_THAT(After(3), IsEmpty());
    EXPECT_THAT(After(2), ElementsAre(R"(closed {"result":"success","reward":true,"adProvider":"desktop"})", "loaded"));
}

TEST_F(DesktopPhoneTest, PurchaseComesAgainAfterRestartsUntilItIsConfirmed) {
    std::string gems = "gems";
    Call("getPurchaseManagerWrapper.startBuying", {gems, {}, {}});
    EXPECT_THAT(After(5), ElementsAre("bought desktop-1"));
    phone->Happen(Json::Parse(R"({"event": "purchase", "id": "late", "late": true})"));
    EXPECT_THAT(After(5), IsEmpty());

    for (int start = 0; start < 2; ++start) {
        Start();
        EXPECT_EQ(Call("getPurchaseManagerWrapper.isPaidUser"), NativeValue(true));
        Call("getPurchaseManagerWrapper.startLoadingStoreData", {gems});
        EXPECT_THAT(After(5), ElementsAre(R"(store [{"id":"gems","formattedPrice":"$0.99","subscribed":false}])",
                                          "bought desktop-1", "bought desktop-2"));
    }
    Call("getPurchaseManagerWrapper.confirmPurchaseProcessed", {gems, std::string("receipt-1")});
    Start();
    Call("getPurchaseManagerWrapper.startLoadingStoreData", {gems});
    EXPECT_THAT(After(5), ElementsAre(HasSubstr("store"), "bought desktop-2"));

    Files::Write("phone.json", std::string_view("{\"purchases\": ["));
    Start();
    EXPECT_THAT(Log::ErrorsSoFar().first, ElementsAre(HasSubstr("phone.json' is damaged")));
    EXPECT_TRUE(Files::Exists("phone.json.damaged1"));
}

TEST_F(DesktopPhoneTest, DeviceFileChangesAnswersAndWhatFollows) {
    Start(R"({
        "answers": {"getStoreGroup": "amazon", "mustShowAgeGate": 2, "loadGridData": {"a": [1]}, "getUid": null},
        "prices": {"gems": 4.5, "coins": null},
        "facts": {"width": 1080},
        "network": 1,
        "events": [
            {"after": 1, "event": "network", "value": 0},
            {"on": "getPurchaseManagerWrapper.startBuying", "event": "purchaseFailed", "reason": "CANCELED"},
            {"on": "getAdManager.loadRewardedAd", "event": "nothing"}
        ]})");
    EXPECT_EQ(Log::ErrorsSoFar().count, 0);
    EXPECT_EQ(Call("getStoreGroup"), NativeValue("amazon"));
    EXPECT_EQ(Call("loadGridData"), NativeValue(R"({"a":[1]})"));
    EXPECT_EQ(Call("getUid"), NativeValue());
    EXPECT_EQ(DeviceFacts::Get().width, 1080);

    Call("getAdManager.loadRewardedAd");
    Call("getPurchaseManagerWrapper.startLoadingStoreData", {std::string("gems,coins")});
    EXPECT_EQ(Http::Reachability(), 1);
    EXPECT_THAT(After(5), ElementsAre(R"(store [{"id":"gems","formattedPrice":"$4.50","subscribed":false}])"));
    EXPECT_EQ(Http::Reachability(), 0);

    // A handler that throws costs nothing but itself.
    Call("getPurchaseManagerWrapper.startBuying", {std::string("gems"), {}, {}});
    Call("getPurchaseManagerWrapper.startLoadingStoreData", {std::string("coins")});
    EXPECT_THAT(After(1), ElementsAre(R"(failed {"gems":"CANCELED"})", "store []"));

    // The gate closes once the player has answered, also after a restart.
    EXPECT_EQ(Call("mustShowAgeGate"), NativeValue(2));
    Call("setUserBirthYear", {1990});
    EXPECT_EQ(Call("mustShowAgeGate"), NativeValue(0));
    Start(R"({"answers": {"mustShowAgeGate": 2}})");
    EXPECT_EQ(Call("mustShowAgeGate"), NativeValue(0));
    DeviceFacts::Set({});
}

TEST_F(DesktopPhoneTest, InterstitialsComeOnlyWithAdvertisementsOn) {
    Start(R"({"answers": {"getAdManager.isAdsEnabled": false}})");
    Call("getAdManager.showInterstitialAd");
    EXPECT_THAT(After(6), IsEmpty());
    Start("{}");
    Call("getAdManager.showInterstitialAd");
    EXPECT_THAT(After(6), ElementsAre("advertisement closed", "paused", "resumed"));
}

TEST_F(DesktopPhoneTest, RemindersAndAnalyticsAreKept) {
    auto remind = [&](std::string id, int64_t at) {
        Call("setReminder", {id, std::string("Come back!"), at, true, at + 1});
    };
    remind("old", 1);
    Call("clearAllReminders");
    remind("daily", 2);
    remind("gift", 3);
    remind("daily", 4);
    std::vector<std::string> kept;
    for (auto& reminder : Json::Parse(*Files::ReadText("phone.json"))["reminders"].Items())
        kept.push_back(reminder["id"].AsText() + " " + reminder["at"].AsText());
    EXPECT_THAT(kept, ElementsAre("gift 3", "daily 4"));

    Call("addBqEvent", {std::string("{\"id\": 1}")});
    Call("sendBqEventsToBackend", {true, true});
    Call("addBqEvent", {std::string("{\"id\": 2}")});
    EXPECT_EQ(Files::ReadText("phone-events.jsonl"), "{\"id\":1}\n{\"sent\":true}\n{\"id\":2}\n");
}

TEST_F(DesktopPhoneTest, MistakesInADeviceFileAreNamedAndCostOnlyThemselves) {
    Start(R"({
        "answers": {"getStoreGruop": "amazon", "mustShowAgeGate": "yes", "getCountryCode": "AT"},
        "events": [{"event": "send", "method": "_OnAdEnabled"}, {"on": "showAd", "event": "nothing"}],
        "network": 7})");
    EXPECT_THAT(Log::ErrorsSoFar().first,
                ElementsAre(HasSubstr("phone file: answers: there is no question \"getStoreGruop\""),
                            HasSubstr("phone file: answers: \"mustShowAgeGate\" must be of kind int"),
                            HasSubstr("phone file: events: there is no message \"_OnAdEnabled\""),
                            HasSubstr("phone file: events: there is no call \"showAd\""),
                            HasSubstr("phone file: the network is 0, 1 or 2")));
    EXPECT_EQ(Call("getCountryCode"), NativeValue("AT"));

    Log::ForgetErrors();
    std::string path = (folder / "broken.json").string();
    std::ofstream(path) << "{\"answers\": {\"getCountryCode\": ";
    for (const auto& [file, mistake] : {std::pair(path, "broken.json: line 1"),
                                        {path + "x", "broken.jsonx: there is no such file"},
                                        {folder.string(), "Is a directory"}})
        EXPECT_THAT([&] { DesktopPhone::FromFile(file); }, ThrowsMessage<ContentError>(HasSubstr(mistake)));
    Start("[1]");
    Start(R"({"answers": ["getCountryCode"]})");
    EXPECT_THAT(Log::ErrorsSoFar().first, ElementsAre(HasSubstr("phone file: should be an object"),
                                                      HasSubstr("phone file: answers: should be an object")));
}

TEST_F(DesktopPhoneTest, ClearedDataStaysGoneAndForeignFilesStay) {
    Call("setUserGender", {1});
    Files::Write("state/coins", std::string_view("100"));
    Call("clearApplicationData");
    Files::Write("coins", std::string_view("100")); // the game saves once more while it ends
    Start();
    EXPECT_FALSE(Files::Exists("state/coins"));
    EXPECT_FALSE(Files::Exists("coins"));
    EXPECT_EQ(phone->Noted().size(), 0u);

    Files::SetDataFolder((folder / "home").string());
    Files::Write("letter", std::string_view("dear"));
    Start();
    Call("clearApplicationData");
    EXPECT_TRUE(Files::Exists("letter"));
}

TEST_F(DesktopPhoneTest, AddressesReachTheBrowserAsTheyAre) {
    struct Desktop : PhoneScreen {
        bool HasWindow() const override { return true; }
    };
    std::string bin = (folder / "bin").string(), opened = bin + "/opened", path = getenv("PATH");
    std::filesystem::create_directories(bin);
    ASSERT_EQ(mkfifo(opened.c_str(), 0600), 0);
    std::ofstream(bin + "/xdg-open") << "#!/bin/sh\nprintf '%s' \"$1\" > " << opened << "\n";
    chmod((bin + "/xdg-open").c_str(), 0700);
    setenv("PATH", (bin + ":" + path).c_str(), 1);

    phone->SetScreen(std::make_shared<Desktop>());
    std::string address = "https://127.0.0.1/?a=$(touch x)&b='\";exit";
    Call("openUrl", {std::string("file:///etc/passwd")});
    Call("openUrl", {std::string("--help")});
    Call("openUrl", {address});
    std::string seen;
    std::getline(std::ifstream(opened), seen);
    EXPECT_EQ(seen, address);
    setenv("PATH", path.c_str(), 1);
}

}
