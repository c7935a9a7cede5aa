/*
 * Plays the part of a phone towards the game: questions get an answer, commands are recorded and
 * carried out, and messages go back as the phone's own would. `Call` looks a call up in the table
 * of native calls and sends a question to `Answer`, a command through `Note`, `Perform` and
 * `Follow`. What follows is an event in JSON, which either waits on a card for the player's choice
 * or is planned by time. `EachFrame` takes the planned events that are due to `Happen`, which
 * finds the handler by name. The device file is read in the constructor and fills the same maps
 * and the same plan that running calls use, all of it in `State` behind one mutex.
 */
#include "desktop/DesktopPhone.h"

#include <fmt/format.h>

#include <deque>
#include <filesystem>
#include <mutex>

#include "desktop/DesktopScreen.h"
#include "desktop/NativeCalls.h"
#include "desktop/PhoneMemory.h"
#include "desktop/PhoneNetwork.h"
#include "desktop/PhoneSchedule.h"
#include "desktop/PhoneStore.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Browser.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/maths/Random.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Beyond this many commands the oldest is dropped: the 1001st pushes out the first, so a long run
// doesn't grow without end.
constexpr size_t MostNoted = 1000;

/// What the player tells the phone, and the fact that it becomes.
constexpr std::pair<std::string_view, std::string_view> KeptAnswers[] = {
    {"setUserBirthYear", "birthYear"},
    {"setUserGender", "gender"},
    {"setUserCountryCodeOverride", "countryCode"},
    {"setDevelServerEnabled", "develServer"},
    {"getAdManager.setAdTrackingDisabled", "adTrackingDisabled"},
    {"nativeLogging", "nativeLogging"},
};

using NativeArguments = std::span<const NativeValue>;

/// An answer in a device file as the call's kind; none when it is of another kind.
std::optional<NativeValue> AnswerFromJson(const Json& json, std::string_view kind) {
    // The JSON kind must fit exactly, so the number 1 is no flag.
    if (kind == "flag" && json.GetKind() == Json::Kind::Bool) return json.AsBool();
    if (kind == "int" && json.IsNumber()) return static_cast<int32_t>(json.AsInt());
    if (kind == "long" && json.IsNumber()) return json.AsInt64();
    // Null is a valid text answer, held as `monostate`; that differs from the empty optional at
    // the end, which means a wrong kind.
    if (kind == "text" && json.IsNull()) return std::monostate();
    if (kind == "text" && json.IsText()) return json.AsText();
    // Lets a device file write structured answers as plain JSON; the game still receives them as
    // text.
    if (kind == "text" && (json.IsObject() || json.IsArray())) return json.ToText();
    return {};
}

// Turns the text of a default answer into the call's kind. A flag is true for exactly "true", and
// a number that can't be parsed becomes 0, so "true" asked for as an int gives 0.
NativeValue AnswerFromText(std::string_view text, std::string_view kind) {
    if (kind == "flag") return text == "true";
    if (kind == "int") return ParseInt(text).value_or(0);
    if (kind == "long") return ParseInt64(text).value_or(0);
    if (kind == "text") return std::string(text);
    return {};
}

Json JsonOf(const NativeValue& value) {
    // The lambda names its return type because its branches yield null, an array and plain values,
    // which would otherwise not agree.
    return std::visit(
        [](auto& held) -> Json {
            using T = std::decay_t<decltype(held)>;
            if constexpr (std::is_same_v<T, std::monostate>) {
                return nullptr;
            } else if constexpr (std::is_same_v<T, std::vector<std::string>>) {
                Json texts = Json::Array();
                for (auto& text : held) texts.Add(text);
                return texts;
            } else {
                return held;
            }
        },
        value);
}

/// Objects are changed member by member, and null removes a member. Everything else takes the place of what was there.
Json Changed(Json document, const Json& changes) {
    // For example, {"a": {"x": 1, "y": 2}} changed by {"a": {"y": null, "z": 3}} becomes {"a":
    // {"x": 1, "z": 3}}: the objects under "a" are merged, not swapped.
    if (!document.IsObject() || !changes.IsObject()) return changes.IsNull() ? Json() : changes.Copy();
    for (const std::string& name : changes.Names()) document.Set(name, Changed(document[name], changes[name]));
    return document;
}

// An argument that is missing or no text counts as empty, so callers such as `Follow` can ask for
// the first one whatever the call takes.
std::string TextAt(NativeArguments arguments, size_t index) {
    auto* text = index < arguments.size() ? std::get_if<std::string>(&arguments[index]) : nullptr;
    return text ? *text : "";
}

}

// The public methods of `DesktopPhone` take the mutex and then call in here, so the methods below
// expect it to be held. `AnswerCard` takes it itself, because the screen calls it directly.
struct DesktopPhone::State {
    mutable std::recursive_mutex mutex; // calls come from workers, and from who hears a line that we log
    std::string fileName;
    std::map<std::string, NativeValue, std::less<>> answers;       // as the device file tells them
    std::map<std::string, std::vector<Json>, std::less<>> follows; // likewise
    std::optional<std::string> configuration;                      // in place of the pack's
    Json configurationChanges;
    // Replaced by `SetScreen`; until then a plain `PhoneScreen` stands here, so the pointer needs
    // no check.
    std::shared_ptr<PhoneScreen> screen = std::make_shared<PhoneScreen>();
    // Shared with the function given to `Http`, which may still answer requests when this state is
    // gone.
    std::shared_ptr<PhoneNetwork> network = std::make_shared<PhoneNetwork>();
    // Must stay above `store`, which is built from it: members are constructed in the order of
    // their declaration.
    PhoneMemory memory;
    PhoneStore store{memory};
    PhoneSchedule schedule;

    // The frame is kept beside the time so that even an event without delay waits for a later
    // frame than the one that caused it.
    struct Planned {
        double time;
        int64_t frame; // it was planned in
        Json event;
    };
    std::deque<Planned> planned; // by time
    std::deque<Json> noted;
    // Counts up for as long as the phone lives; it picks the next advert and also numbers it.
    std::map<std::string, int> nativeAdsSent; // by tag

    // The event for each way a card can end. Both may be the same where the game needs to hear
    // only that it closed.
    struct CardEnds {
        Json finished, cancelled; // events
    };
    // Set only while a card waits for its answer. An answer that finds it empty is ignored, which
    // keeps one card from ending twice.
    std::optional<CardEnds> openCard;

    // The device file.

    void Complain(const std::string& mistake) const { Log::Error(fileName + ": " + mistake); }

    void Read(const Json& device) {
        if (device.Exists() && !device.IsObject()) Complain("should be an object");
        for (auto& section : device.Names()) {
            const Json& content = device[section];
            // The three sections excepted here are two lists and a number; the others must be
            // objects.
            if (!content.IsObject() && section != "events" && section != "replies" && section != "network")
                Complain(section + ": should be an object");
            else if (section == "answers")
                ReadAnswers(content);
            else if (section == "events")
                ReadEvents(content);
            else if (section == "replies")
                for (const Json& reply : content.Items()) ScriptReply(reply);
            else if (section == "prices")
                store.SetPrices(content);
            else if (section == "configuration")
                configurationChanges = content;
            else if (section == "facts")
                ReadFacts(content);
            else if (section != "network")
                Complain("there is no section \"" + section + "\"");
        }
        // Done after the loop and even without a "network" section, since reachability belongs to
        // `Http` and not to this phone: otherwise an earlier setting would remain.
        SetNetwork(device.Has("network") ? device["network"] : Json(2));
    }

    void ReadAnswers(const Json& content) {
        for (auto& name : content.Names()) {
            const NativeCall* call = FindNativeCall(name);
            // A call with an empty result kind is a command, and there is nothing to answer for
            // it.
            if (!call || !*call->result) {
                Complain("answers: there is no question \"" + name + "\"");
            } else if (auto answer = AnswerFromJson(content[name], call->result)) {
                answers[name] = *answer;
            } else {
                Complain("answers: \"" + name + "\" must be of kind " + call->result);
            }
        }
    }

    // An event with "on" waits in `follows` for that call, in the order of the file and with
    // others for the same call. One without it is planned at once, its delay counted from the
    // reading of the file.
    void ReadEvents(const Json& content) {
        for (auto& event : content.Items()) {
            if (std::string mistake = MistakeIn(event); !mistake.empty())
                Complain("events: " + mistake);
            else if (event.Has("on"))
                follows[event["on"].AsText()].push_back(event);
            else
                Plan(event);
        }
    }

    void ReadFacts(const Json& content) {
        constexpr int MostPixels = 4096; // across and down: what every phone's drawing can take
        // Begins with the present facts, so those that the file leaves out keep their values.
        DeviceFacts::Facts facts = DeviceFacts::Get();
        struct {
            const char* name;
            // Refers into the local `facts`, so the loop writes there directly, and `Set` below
            // hands over all changes at once.
            int& value;
            int most = std::numeric_limits<int>::max();
        } numbers[] = {{"width", facts.width, MostPixels},
                       {"height", facts.height, MostPixels},
                       {"orientation", facts.orientation},
                       {"processorCount", facts.processorCount},
                       {"processorMegahertz", facts.processorMegahertz},
                       {"systemMemory", facts.systemMemory},
                       {"graphicsMemory", facts.graphicsMemory}};
        for (auto& name : content.Names()) {
            const Json& value = content[name];
            auto number =
                std::find_if(std::begin(numbers), std::end(numbers), [&](auto& each) { return each.name == name; });
            // A known name with a bad value matches no later branch either and ends in the
            // complaint: a width of 4096 is taken, 0 or 4097 is reported and leaves the old width.
            if (number != std::end(numbers) && value.AsInt() > 0 && value.AsInt() <= number->most)
                number->value = value.AsInt();
            else if (name == "dotsPerInch" && value.AsFloat() >= 0)
                facts.dotsPerInch = value.AsFloat();
            else if (name == "model")
                facts.model = value.AsText();
            else if (name == "system")
                facts.system = value.AsText();
            else
                Complain("facts: \"" + name + "\" is unknown or has a wrong value");
        }
        DeviceFacts::Set(facts);
    }

    // Questions and commands.

    NativeValue Answer(const NativeCall& call) {
        // The first source that knows wins: what the player told, then the device file, then
        // values worked out here, and last the default from the table of calls.
        std::string name = call.Name();
        // What the player has answered goes first: it closes gates, whatever the device file says.
        if (memory.Has("birthYear")) {
            // The kind matters as much as the value: this question is answered with an int, the
            // next one with a flag.
            if (name == "mustShowAgeGate") return 0;
            if (name == "getAgeGatePassed") return true;
        }
        if (name == "mustShowGenderGate" && memory.Has("gender")) return false;
        if (name == "mustShowGdprConsent" && memory.Has("consents")) return 0;
        if (name == "getGdprConsentProviders" && memory.Has("consents")) return memory["consents"].ToText();
        if (name == "getUserCountryCodeOverride" && memory.Has("countryCode")) return memory["countryCode"].AsText();
        if (name == "isDevelServerEnabled" && memory.Has("develServer")) return memory["develServer"].AsBool();

        // Not only the device file writes here: `EndPlayTime` and `CloseIdentityView` change an
        // answer while the game runs.
        if (auto told = answers.find(name); told != answers.end()) return told->second;

        if (name == "getUid") return Uid();
        if (name == "getInternalStoragePath") return Files::DataFolder();
        if (name == "getPurchaseManagerWrapper.isPaidUser") return memory["paid"].AsBool();
        if (name == "loadGridData") return Configuration();
        return AnswerFromText(call.answer, call.result);
    }

    std::string Configuration() {
        std::string text = configuration ? *configuration : ConfigurationOfPack();
        // The changes go in before the schedule fills the text, so whatever they bring is filled
        // as well.
        if (configurationChanges.Exists()) text = Changed(Json::TryParse(text), configurationChanges).ToText();
        return schedule.Fill(text, FirstStart());
    }

    DateTime FirstStart() {
        constexpr int64_t Latest = 100'000'000'000; // seconds; whatever the file holds, it stays within the calendar
        // The moment is stored at the first request and reused from then on, so the schedule keeps
        // the same starting point in later runs.
        if (!memory.Has("firstStart")) memory.Keep("firstStart", Clock::UtcNow().UnixMilliseconds() / 1000);
        // A kept value of -5, for example, becomes 0, which is the start of 1970.
        const int64_t seconds = std::clamp<int64_t>(memory["firstStart"].AsInt64(), 0, Latest);
        return DateTime::UnixStart.AddSeconds(static_cast<double>(seconds));
    }

    void RenewConfiguration() {
        if (schedule.IsOutdated()) Send("_OnFreshGridDataDownload", Configuration());
    }

    std::string Uid() {
        if (!memory.Has("uid")) {
            Random::OwnStream seeded(0); // so that recorded runs of new players repeat
            std::string uid;
            for (int i = 0; i < 4; ++i)
                uid += fmt::format("{:08x}", static_cast<uint32_t>(Random::NextDouble() * 0x1p32));
            memory.Keep("uid", uid);
        }
        return memory["uid"].AsText();
    }

    /// What a command does beyond being noted.
    void Perform(std::string_view name, NativeArguments arguments) {
        // Reads without a check of the range, which holds because `Call` has already matched the
        // arguments to the call. `text` below also copes with missing ones.
        auto value = [&](size_t index) { return JsonOf(arguments[index]); };
        auto text = [&](size_t index) { return TextAt(arguments, index); };

        // Each match returns, so a name sets off one action at most. A command that matches
        // nothing here is still noted and can still have events that follow.
        for (const auto& [command, fact] : KeptAnswers)
            if (name == command) return memory.Keep(fact, value(0));
        // Arrives as JSON in a text and is kept parsed; `Answer` turns it back into text when the
        // game asks for the providers.
        if (name == "setGdprConsentProviders") return memory.Keep("consents", Json::TryParse(text(0)));
        if (name == "clearAllReminders") return memory.Keep("reminders", {});
        if (name == "setReminder") {
            // The five arguments are told apart by position alone, so this order must agree with
            // the call's.
            Json reminder = Json::Object({{"id", value(0)}, {"text", value(1)}, {"at", value(2)}});
            return memory.KeepReminder(reminder.Set("sound", value(3)).Set("until", value(4)));
        }
        if (name == "addBqEvent") return memory.AddAnalyticsEvent(text(0));
        if (name == "sendBqEventsToBackend") return memory.MarkAnalyticsSent();
        if (name == "getPurchaseManagerWrapper.confirmPurchaseProcessed") return store.Confirm(text(0), text(1));
        if (name == "getPurchaseManagerWrapper.startLoadingStoreData") return RepeatEarlierPurchases();

        if (name == "setSplashProgress") return screen->SetSplashProgress(std::get<float>(arguments[0]));
        // Both calls share one path; an integer that the call doesn't have arrives as `nullopt`.
        if (name == "setSplashTip" || name == "setSplashTipAndColor")
            return screen->SetSplashTip(text(0), IntAt(arguments, 1), IntAt(arguments, 2));
        if (name == "hideSplash") return screen->HideSplash();

        if (name == "openUrl") return Open(text(0));
        if (name == "showNativeHtml") return OpenPage(text(0));
        if (name == "getUserSupportBinding.showCenter") return ShowPage("support");
        if (name == "setUpPermissions") return ShowPage("permissions");
        if (name == "pauseToHome") return screen->Minimise();
        if (name == "dispatchException") return Log::Info("reported: " + text(0));
        if (name == "quitWithCustomAd") return Frame::RequestQuit();
        if (name == "clearApplicationData") {
            memory.Clear();
            Frame::RequestQuit();
        }
    }

    // Only absence is forgiven here: an argument of another kind makes `std::get` throw, unlike in
    // `TextAt`.
    static std::optional<int32_t> IntAt(NativeArguments arguments, size_t index) {
        return index < arguments.size() ? std::optional(std::get<int32_t>(arguments[index])) : std::nullopt;
    }

    // Asks through `Answer`, so a condition sees just what the game would be told, including what
    // the player has answered. Only a flag can be true; an int of 1 is not.
    bool IsTrue(std::string_view question) {
        const NativeCall* call = FindNativeCall(question);
        return call && Answer(*call) == NativeValue(true);
    }

    /// The pages of the stand-in's own site are named by the first step of their path.
    void Open(const std::string& address) {
        // The slash at the end keeps a longer host name with the same beginning from counting as
        // our own. An address on our site with the path "support?x=1" shows the page "support";
        // with no further mark, `substr` simply runs to the end. Other web addresses are passed
        // over silently when there is no window.
        const std::string ownSite = fmt::format("https://{}/", PhoneNetwork::Host);
        if (address.starts_with(ownSite))
            ShowPage(address.substr(ownSite.size(), address.find_first_of("/?#", ownSite.size()) - ownSite.size()));
        else if (!IsWebAddress(address))
            Log::Warning("only http and https addresses can be opened: " + address);
        else if (screen->HasWindow())
            OpenInBrowser(address);
    }

    /// A web address, or a page that the content pack brings along.
    void OpenPage(const std::string& page) { IsWebAddress(page) ? Open(page) : ShowPage(page); }

    void ShowPage(std::string name) {
        // Names with underscores find templates written with hyphens: "some_page" is looked up as
        // "pages/some-page".
        std::ranges::replace(name, '_', '-');
        // However a page is closed, the game hears nothing of it.
        const Json nothing = Json::Object({{"event", "nothing"}});
        if (!ShowCard("pages/" + name, "", {nothing, nothing})) Log::Warning("the stand-in phone has no page " + name);
    }

    void Note(const NativeCall& call, NativeArguments arguments) {
        Json list = Json::Array();
        for (auto& argument : arguments) list.Add(JsonOf(argument));
        noted.push_back(Json::Object({{"call", call.Name()}, {"arguments", list}}));
        if (noted.size() > MostNoted) noted.pop_front();
    }

    // What happens later.

    /// A device file's events take the place of what would follow by itself.
    void Follow(const NativeCall& call, NativeArguments arguments) {
        // Looks for scripted events first; the table's own event is parsed only when there are
        // none. A script of just the event "nothing" therefore silences a call.
        auto told = follows.find(call.Name());
        if (told == follows.end() && !*call.follows) return;
        for (auto& event : told == follows.end() ? std::vector{Json::Parse(call.follows)} : told->second) {
            // The condition is tested now, at the call, and not when the event comes due.
            if (event.Has("if") && !IsTrue(event["if"].AsText())) continue;
            // The id is added to a copy, so that the scripted event stays without one and takes
            // the next call's argument afresh.
            Json own = event.Copy();
            if (!own.Has("id")) own.Set("id", TextAt(arguments, 0));
            // A scripted event is never put to the player. One from the table is, and where no
            // card can be shown it is planned as if the player had agreed.
            if (told != follows.end() || !AskPlayer(own)) Plan(own);
        }
    }

    /// Shows a card in place of a purchase, a video, an advertisement, news, games or the check of identity. False for
    /// any other event, and where the screen has no cards.
    bool AskPlayer(const Json& event) {
        const std::string name = event["event"].AsText();
        const std::string id = event["id"].AsText();
        if (name == "purchase") {
            // Finishing the card lets the purchase itself happen; cancelling leads to
            // `FailPurchase` with this reason.
            const Json cancelled = Json::Object({{"event", "purchaseFailed"}, {"id", id}, {"reason", "CANCELED"}});
            return ShowCard("purchase", store.Describe(id), {event, cancelled});
        }
        // These two are ordinary "send" events, so they are recognised by their method and not by
        // the event's name.
        if (event["method"].AsText() == "SetNewsClosed") return ShowCard("pages/news", "", {event, event});
        if (event["method"].AsText() == "CloseGameWall") return ShowCard("pages/games", "", {event, event});
        if (name == "identityShown") return ShowCard("identity", "", {event, event});
        // A cancelled video still closes, but without the reward: `CloseVideo` prefers the event's
        // value to its own default.
        if (name == "videoClosed") return ShowCard("video", "", {event, event.Copy().Set("reward", false)});
        return (name == "interstitialClosed" || name == "nativeAdClosed") && ShowCard("advert", "", {event, event});
    }

    bool ShowCard(const std::string& kind, const std::string& detail, const CardEnds& ends) {
        AnswerCard(false); // the game still waits to hear of an earlier one
        // A refusal leaves `openCard` empty, and the caller decides what to do instead: `Follow`
        // plans the event, `ShowPage` logs a warning.
        if (!screen->ShowCard({kind, detail, [this](bool finished) { AnswerCard(finished); }})) return false;
        openCard = ends;
        return true;
    }

    void AnswerCard(bool finished) {
        std::lock_guard lock(mutex);
        // A copy, because `CloseCard` empties the original before the event happens. Closing first
        // also lets whatever the event sets off open a new card.
        const auto ends = openCard;
        if (!ends) return;
        CloseCard();
        Happen(finished ? ends->finished : ends->cancelled);
    }

    // Lets an event press the card's button. Without "finish" it counts as finished; with "after"
    // the card closes now and its event comes that many seconds later.
    void HearCardAnswer(const Json& event) {
        if (!openCard) return Complain("no card waits for an answer");
        const bool finished = !event.Has("finish") || event["finish"].AsBool();
        if (!event.Has("after")) return AnswerCard(finished);
        Json told = (finished ? openCard->finished : openCard->cancelled).Copy();
        CloseCard();
        Plan(told.Set("after", event["after"]));
    }

    // The handlers that end a card call this too, since their events can also be scripted while
    // one is open. The waiting card is then forgotten and can't send a second message.
    void CloseCard() {
        openCard.reset();
        screen->HideCard();
    }

    void Plan(const Json& event) {
        double time = Clock::SinceStart() + std::max(0.0, event["after"].AsDouble());
        // Goes before the first event that is strictly later, so events of equal time keep the
        // order in which they were planned. With 1, 2 and 3 waiting, a new 2 lands just before the
        // 3.
        auto place = std::find_if(planned.begin(), planned.end(), [&](auto& other) { return other.time > time; });
        planned.insert(place, {time, Clock::FrameCount(), event});
    }

    void HappenPlanned() {
        // The list is sorted, so looking at the front is enough. An event planned in frame 10 with
        // no delay happens in frame 11 at the earliest.
        while (!planned.empty() && planned.front().time <= Clock::SinceStart() &&
               planned.front().frame < Clock::FrameCount()) {
            // Copied and removed before it happens, because its handler may plan more and so move
            // the contents of the deque. Those new events carry the current frame, so they can't
            // keep this loop going.
            Json event = planned.front().event;
            planned.pop_front();
            Happen(event);
        }
    }

    using Event = void (State::*)(const Json&);
    // Every event name leads to a handler of the same shape. Null marks an unknown name, which
    // `MistakeIn` reports before anyone calls the result.
    static Event FindEvent(std::string_view name) {
        static const std::map<std::string_view, Event> events = {
            {"send", &State::SendMessage},
            {"nothing", &State::StaySilent},
            {"card", &State::HearCardAnswer},
            {"pause", &State::PauseAndResume},
            {"videoClosed", &State::CloseVideo},
            {"interstitialClosed", &State::CloseInterstitial},
            {"nativeAd", &State::SendNativeAd},
            {"nativeAdClosed", &State::CloseNativeAd},
            {"playTimeEnds", &State::EndPlayTime},
            {"identityShown", &State::CloseIdentityView},
            {"storeLoaded", &State::TellStoreData},
            {"purchase", &State::Purchase},
            {"purchaseFailed", &State::FailPurchase},
            {"network", &State::ChangeNetwork},
            {"reply", &State::ScriptReply},
        };
        auto found = events.find(name);
        return found == events.end() ? nullptr : found->second;
    }

    // Gives an empty text for a good event. `Happen` and `SendMessage` use their lookups without
    // checking for null, and they can do so only because this has run first.
    static std::string MistakeIn(const Json& event) {
        std::string name = event["event"].AsText(), method = event["method"].AsText();
        if (!FindEvent(name)) return "there is no event \"" + name + "\"";
        for (const char* call : {"on", "if"})
            if (event.Has(call) && !FindNativeCall(event[call].AsText()))
                return "there is no call \"" + event[call].AsText() + "\"";
        // An event that names its own object may send any method; otherwise the table must know
        // both the method and its receiver.
        if (name == "send" && !event.Has("object")) {
            const NativeMessageName* message = FindNativeMessage(method);
            if (!message) return "there is no message \"" + method + "\"";
            if (!*message->object) return "\"" + method + "\" needs an \"object\" that takes it";
        }
        return {};
    }

    void Happen(const Json& event) {
        // Checked again even though the device file's events already were, since tests and other
        // callers hand in events of their own.
        if (std::string mistake = MistakeIn(event); !mistake.empty()) return Complain(mistake);
        (this->*FindEvent(event["event"].AsText()))(event);
    }

    // Only for methods that the table of messages knows: the result of the lookup is used
    // unchecked.
    static void Send(const char* method, const std::string& text = {}) {
        NativeSide::Send(FindNativeMessage(method)->object, method, text);
    }

    void SendMessage(const Json& event) {
        std::string method = event["method"].AsText();
        std::string object = event.Has("object") ? event["object"].AsText() : FindNativeMessage(method)->object;
        const Json& text = event["text"];
        // A script may write the text as nested JSON; it is turned into text here.
        NativeSide::Send(object, method, text.IsObject() || text.IsArray() ? text.ToText() : text.AsText());
    }

    void StaySilent(const Json&) {}

    void PauseAndResume(const Json&) {
        // Both steps are posted as one, so nothing else that is posted can run between the pause
        // and its end.
        Frame::Post([] {
            Frame::PauseApp(true);
            Frame::PauseApp(false);
        });
    }

    void EndPlayTime(const Json&) { answers["isPlayedTimerEnd"] = true; }

    void CloseIdentityView(const Json&) {
        CloseCard();
        // Changed before the message goes out, so that a game which asks again on hearing it
        // already gets false.
        answers["isPlayedTimerEnd"] = false;
        Send("_NativeDialogCancelled");
    }

    void CloseVideo(const Json& event) {
        CloseCard();
        // A value in the event wins over the usual one. An event with only "reward": false sends
        // the result "success", no reward and the provider "desktop".
        auto told = [&](const char* name, Json usual) { return event.Has(name) ? event[name] : usual; };
        Send("_OnRewardedAdClosed", Json::Object({{"result", told("result", "success")},
                                                  {"reward", told("reward", true)},
                                                  {"adProvider", told("adProvider", "desktop")}})
                                        .ToText());
        // Acts as though the game had asked for the next video, so the events for loading one
        // follow each closed one. There are no arguments, hence no id.
        Follow(*FindNativeCall("getAdManager.loadRewardedAd"), {});
    }

    void CloseInterstitial(const Json& event) {
        CloseCard();
        Send("_OnInterstitialAdClosed");
        PauseAndResume(event);
    }

    /// The adverts that the content pack has for a tag take turns.
    void SendNativeAd(const Json& event) {
        const std::string tag = event["id"].AsText();
        const auto file = Content::Read("phone/native-adverts.txt");
        const Json adverts = file ? Json::TryParse(std::string(file->begin(), file->end()))[tag] : Json();
        // Without adverts or network nothing is sent, and the tag doesn't lose its turn.
        if (adverts.Count() == 0 || Http::Reachability() == 0) return;
        // With three adverts, four requests take those at 0, 1, 2 and 0 again, while their names
        // run from desktop-1 to desktop-4.
        const int number = nativeAdsSent[tag]++;
        const std::string advert = adverts[number % adverts.Count()].ToText();
        Send("getADDataFromPlugin", fmt::format("{}|{}|desktop-{}", advert, tag, number + 1));
    }

    void CloseNativeAd(const Json&) { CloseCard(); }

    void ScriptReply(const Json& reply) {
        if (const std::string mistake = PhoneNetwork::MistakeIn(reply); !mistake.empty()) return Complain(mistake);
        network->Script(reply);
    }

    void ChangeNetwork(const Json& event) { SetNetwork(event["value"]); }
    void SetNetwork(const Json& value) {
        // A wrong value is reported and leaves the reachability as it was.
        if (!value.IsNumber() || value.AsInt() < 0 || value.AsInt() > 2) return Complain("the network is 0, 1 or 2");
        Http::SetReachability(value.AsInt());
    }

    // The store.

    void TellStoreData(const Json& event) { Send("_OnStoreDataLoad", store.ProductsText(event["id"].AsText())); }

    /// Kept before the game hears of it, and until it confirms.
    void Purchase(const Json& event) {
        CloseCard();
        const std::string purchase = store.Buy(event["id"].AsText());
        // With "late" the store has the purchase but the game isn't told here;
        // `RepeatEarlierPurchases` passes on whatever the store hands back later.
        if (!event["late"].AsBool()) Send("_OnBuyComplete", purchase);
    }

    void FailPurchase(const Json& event) {
        CloseCard();
        const std::string reason = event.Has("reason") ? event["reason"].AsText() : "FAILURE";
        // The product is the key and the reason its value, as in {"gems-1": "CANCELED"}.
        Send("_OnBuyFail", Json::Object({{event["id"].AsText(), reason}}).ToText());
    }

    void RepeatEarlierPurchases() {
        // Planned a second ahead instead of sent here, so the game hears of them after its own
        // call has returned.
        for (const Json& purchase : store.TakeEarlierPurchases())
            Plan(Json::Object({{"event", "send"}, {"method", "_OnBuyComplete"}, {"text", purchase}, {"after", 1}}));
    }
};

DesktopPhone::DesktopPhone(const Json& device, const std::string& fileName) : state(std::make_unique<State>()) {
    // Set before reading, because every complaint about the device begins with it.
    state->fileName = fileName;
    state->Read(device);
    // Takes a share of the network alone and not of the phone, so this function doesn't depend on
    // the phone's life.
    Http::SetStandIn(
        [network = state->network](const std::string& path, const Bytes& body) { return network->Answer(path, body); });
}
// Defined here because the header only declares `State`, and `unique_ptr` needs the whole type to
// delete it.
DesktopPhone::~DesktopPhone() = default;

std::shared_ptr<DesktopPhone> DesktopPhone::FromFile(const std::string& fileName) {
    std::string mistake;
    try {
        auto text = Files::ReadText(std::filesystem::absolute(fileName).string(), &mistake);
        if (text) return std::make_shared<DesktopPhone>(Json::Parse(*text), fileName);
        // No text and no reason from `ReadText` means that the file is missing. All failures, bad
        // JSON included, meet in the one throw below.
        if (mistake.empty()) mistake = "there is no such file";
    } catch (const FormatError& error) {
        mistake = error.what();
    }
    throw ContentError(fileName + ": " + mistake);
}

void DesktopPhone::Register() {
    for (const char* name : {"phone/devices/", "phone/web/", "phone/partner.json"}) Content::LeaveAsBytes(name);
}

std::shared_ptr<NativeSide> DesktopPhone::ForProgram(const std::string& fileName) {
    const auto phone = fileName.empty() ? std::make_shared<DesktopPhone>() : FromFile(fileName);
    // Setting the screen after the file is read loses no card, since reading only plans events or
    // stores them.
    phone->SetScreen(std::make_shared<DesktopScreen>());
    return phone;
}

std::string DesktopPhone::ConfigurationOfPack() {
    // A pack without this file gives an empty text, not an error.
    const Bytes file = Content::Read("phone/configuration.txt").value_or(Bytes());
    return {file.begin(), file.end()};
}

void DesktopPhone::SetConfiguration(std::string text) {
    const std::lock_guard lock(state->mutex);
    // Nothing is sent to the game; the text counts from the next time the configuration is put
    // together.
    state->configuration = std::move(text);
}

void DesktopPhone::SetScreen(std::shared_ptr<PhoneScreen> screen) {
    std::lock_guard lock(state->mutex);
    state->screen = std::move(screen);
}

NativeValue DesktopPhone::Call(std::string_view service, std::string_view method,
                               std::span<const NativeValue> arguments) {
    std::lock_guard lock(state->mutex);
    const NativeCall* call = FindNativeCall(service, method, arguments);
    if (!call) {
        std::string name = (service.empty() ? "" : std::string(service) + ".") + std::string(method);
        // A second search by name alone tells wrong arguments from an unknown call. A known call
        // still returns a value of its own kind, so the game doesn't get one it can't read.
        call = FindNativeCall(name);
        std::string wanted =
            call ? " takes (" + std::string(call->arguments) + "), not (" : " is unknown, called with (";
        Log::Error("the phone's " + name + wanted + KindsOf(arguments) + ")");
        return call ? AnswerFromText("", call->result) : NativeValue();
    }

    std::string name = call->Name();
    // This call returns something yet is a command, so it has to be noted and performed like the
    // others.
    bool question = *call->result && name != "quitWithCustomAd";
    if (name == "getNativeAdReady") state->Follow(*call, arguments); // the one question that sets something off
    if (question) return state->Answer(*call);
    state->Note(*call, arguments);
    // Comes before `Follow`, whose conditions may ask about a fact that this very command has just
    // stored.
    state->Perform(name, arguments);
    state->Follow(*call, arguments);
    return AnswerFromText("true", call->result);
}

bool DesktopPhone::HasService(std::string_view getter) {
    auto calls = AllNativeCalls();
    // Calls without a service have an empty one, which an empty getter would match.
    return !getter.empty() &&
           std::any_of(calls.begin(), calls.end(), [&](auto& call) { return getter == call.service; });
}

void DesktopPhone::EachFrame() {
    std::lock_guard lock(state->mutex);
    state->HappenPlanned();
    state->RenewConfiguration();
}

void DesktopPhone::Happen(const Json& event) {
    std::lock_guard lock(state->mutex);
    state->Happen(event);
}

std::vector<Json> DesktopPhone::Noted() const {
    std::lock_guard lock(state->mutex);
    return {state->noted.begin(), state->noted.end()};
}

std::vector<Json> DesktopPhone::Noted(std::string_view call) const {
    auto noted = Noted();
    // The name includes the service, as in "getPurchaseManagerWrapper.confirmPurchaseProcessed".
    // The list is already a copy, so filtering needs no lock.
    std::erase_if(noted, [&](const Json& each) { return each["call"].AsText() != call; });
    return noted;
}

void DesktopPhone::ForgetNoted() {
    std::lock_guard lock(state->mutex);
    state->noted.clear();
}

}
