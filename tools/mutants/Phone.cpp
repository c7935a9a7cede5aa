#include "Phone.h"

#include <fstream>
#include <set>

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Tour.h"
#include "app/VelmoraGame.h"
#include "core/util/CryptoUtils.h"
#include "desktop/NativeCalls.h"
#include "desktop/PhoneNetwork.h"
#include "desktop/PhoneSchedule.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/objects/List.h"
#include "engine/program/Program.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Mutants {
namespace {

using namespace Engine;
using namespace Brenvik::Velmora;
namespace fs = std::filesystem;

#ifdef __SANITIZE_ADDRESS__
// AddressSanitizer slows the game and maps far more memory than the game itself uses, hence ten
// times the processor's time and no limit on memory.
constexpr rlim_t MostSeconds = 600; // of the processor's time
constexpr rlim_t MostMemory = RLIM_INFINITY;
#else
constexpr rlim_t MostSeconds = 60;
// 2 GiB. The cast comes first because 2 << 30 doesn't fit an int.
constexpr rlim_t MostMemory = rlim_t(2) << 30;
#endif
// Relative, like the "content" option in Play, so the program has to be started from the folder
// that holds content/.
const fs::path Pack = "content/phone";

// A file that can't be opened reads as an empty text, and the caller isn't told.
std::string ReadFile(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator(stream), {}};
}

void WriteFile(const fs::path& file, const std::string& text) { std::ofstream(file, std::ios::binary) << text; }

// A document held as a text is passed on as that text, and not as a quoted JSON string.
std::string TextOf(const Json& node) { return node.IsObject() || node.IsArray() ? node.ToText() : node.AsText(); }

/// The members of `changes` take the place of the document's own, object by object.
Json Merged(const Json& document, const Json& changes) {
    // Only two objects are merged; anything else is replaced whole, lists too. {"a": 1, "b": [1,
    // 2]} with the changes {"b": [3]} becomes {"a": 1, "b": [3]}.
    if (!document.IsObject() || !changes.IsObject()) return changes.Exists() ? changes : document;
    Json merged = document.Copy();
    for (const std::string& name : changes.Names()) merged.Set(name, Merged(document[name], changes[name]));
    return merged;
}

// "from" names another description, relative to this file's folder, whose members hold where this
// one has none. That one may have a "from" too; the chain has to end at a file without it, or the
// recursion doesn't end.
Json ReadDescription(const fs::path& file) {
    const Json own = Json::Parse(ReadFile(file));
    return own.Has("from") ? Merged(ReadDescription(file.parent_path() / own["from"].AsText()), own) : own;
}

void Store(const std::string& key, const Json& value) {
    // Null stands for a key that is to be gone; Try puts it there for a missing value. Flags,
    // objects and lists end up as texts.
    if (value.IsNull())
        Preferences::Delete(key);
    else if (value.GetKind() == Json::Kind::Int)
        Preferences::SetInt(key, value.AsInt());
    else if (value.IsNumber())
        Preferences::SetFloat(key, value.AsFloat());
    else
        Preferences::SetText(key, TextOf(value));
}

/// Those that `once` names answer only the first request.
void ServeReplies(const Json& sound, const Json& mutated, const Json& once) {
    struct Server {
        std::mutex mutex;
        std::map<std::string, Http::StandInReply> replies;
        PhoneNetwork others;
    };
    const auto server = std::make_shared<Server>();
    // Goes by the sound names, so that a reply which a mutation took away answers 404 instead of
    // being passed on to `others`.
    for (const std::string& path : sound.Names()) {
        const std::string body = TextOf(mutated[path]);
        server->replies[path] = {.status = mutated.Has(path) ? 200 : 404, .body = Bytes(body.begin(), body.end())};
    }
    Http::SetStandIn([server, once](const std::string& path, const Bytes& body) {
        // Held over the search, the copy and the erasure, so that two requests at once can't both
        // get a reply that is given only once.
        const std::lock_guard lock(server->mutex);
        // A request may go on after the name. The first match in the map's order counts: with "/a"
        // and "/a/b" both there, "/a" answers for "/a/b".
        const auto found =
            std::ranges::find_if(server->replies, [&](const auto& each) { return path.starts_with(each.first); });
        if (found == server->replies.end()) return server->others.Answer(path, body);
        // Copied, since the erasure below destroys the entry that `found` points to.
        const Http::StandInReply reply = found->second;
        if (once.Has(found->first)) server->replies.erase(found);
        return reply;
    });
}

/// Runs `work` in a process that ends with it, and whose standard error goes to `log`. Returns the first faults that
/// it has noted, and how it died.
std::string InOwnProcess(const fs::path& log, const std::function<void()>& work) {
    // Otherwise the child would inherit the text that still waits in the buffer, and it would be
    // printed twice.
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        // The soft limit sends SIGXCPU, which shows in the result; the hard one kills a second
        // later if that didn't end the game.
        const rlimit time{MostSeconds, MostSeconds + 1};
        const rlimit memory{MostMemory, MostMemory};
        setrlimit(RLIMIT_CPU, &time);
        setrlimit(RLIMIT_DATA, &memory);
        // This counts real time: 20 * 60 seconds are 20 minutes, after which SIGALRM ends the
        // child.
        alarm(20 * MostSeconds); // a deadlock takes no time of the processor
        // Without a buffer, what was written just before a crash is in the log too.
        if (std::freopen(log.c_str(), "w", stderr)) std::setbuf(stderr, nullptr);
        work();
        std::fflush(stdout);
        // Leaves out the exit handlers and static destructors that the child has inherited from
        // its parent. They would have flushed stdout, so that is done by hand above.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Culprits compares the returned text as a whole to tell one fault from another. So it holds
    // each marked line once and at most four of them, plus one for the way the child died.
    List<std::string> faults;
    for (const std::string& line : Split(ReadFile(log), '\n', false))
        for (const char* mark : {"FAULT: ", "SUMMARY: "}) // the second is the sanitizers'
            if (line.starts_with(mark) && !faults.Contains(line) && faults.size() < 4) faults.push_back(line);
    // Not zero for a signal as well as for an exit code other than 0. The result is empty only if
    // the child left with 0 and no line was marked.
    if (status != 0)
        faults.push_back(WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "the game ends with an error");
    return Join(faults, "\n");
}

// The prefix is the mark that InOwnProcess looks for at the start of a line. It works only in the
// child, where standard error is the log.
void NoteFault(const std::string& fault) { std::fprintf(stderr, "FAULT: %s\n", fault.c_str()); }

/// The parsers of the phone's messages and of the events throw for a document that they don't take.
bool IsRefusal(const std::string& message, const std::string& stack) {
    // Both must fit: the stack's first line names one of these parsers, and the message starts
    // with one of the complaints. The same exception from another place, or another exception from
    // a parser, stays a fault.
    const char* parsers[] = {"NativeInterface.", "DisplayObstructionsProvider", "reading the display's obstructions",
                             "the token event", "the score event"};
    const auto isIn = [&](const std::string& parser) { return stack.starts_with("  in " + parser); };
    const char* complaints[] = {"Engine::FormatError", "Engine::Argument", "Engine::InvalidCastError"};
    const auto says = [&](const char* complaint) { return message.starts_with(complaint); };
    return std::ranges::any_of(parsers, isIn) && std::ranges::any_of(complaints, says);
}

/// The innermost of the game's own lines in a stack.
std::string PlacesIn(const std::string& stack) {
    // A line that ends in "(src/app/Some.cpp:12)" adds " Some.cpp:12"; those under src/engine/ are
    // passed over. The length is checked before a place is added, so the last one may reach beyond
    // 150 characters.
    std::string places;
    for (const std::string& line : Split(stack, '\n', false))
        if (line.find("(src/") != line.npos && line.ends_with(')') && line.find("(src/engine/") == line.npos &&
            places.size() < 150)
            places += " " + Replace(line.substr(line.rfind('/') + 1), ")", "");
    return places;
}

void NoteExceptions() {
    // Whatever is more than a plain message goes to the log, but only exceptions and asserts count
    // as faults. The places make two faults with the same message differ.
    Log::Listen([](const std::string& message, const std::string& stack, LogType type) {
        if (type != LogType::Log) std::fprintf(stderr, "%.300s\n", message.c_str());
        if ((type == LogType::Exception || type == LogType::Assert) && !IsRefusal(message, stack))
            NoteFault(message.substr(0, 200) + " at" + PlacesIn(stack));
    });
}

}

Phone::Phone(const fs::path& file, const fs::path& folder)
    : description(ReadDescription(file)), folder(folder), data(folder / "data"), saved(folder / "saved") {
    ReadRemoteDocuments();
    // The sound documents have to pass first, so that a later fault can be put down to the
    // mutations.
    if (const std::string fault = Play(documents, description["stored"], 0, /*isFirst*/ true); !fault.empty())
        throw std::runtime_error("nothing is mutated yet, but: " + fault + "\n" + LastLog());
    // From here on `saved` stays as it is, and Try makes `data` anew.
    fs::rename(data, saved);
    ReadSavedGame();
    // Only now, since the first start was to get the earlier replies. For the tries, the later
    // ones are the sound ones.
    documents.Set("replies", Merged(documents["replies"], description["laterReplies"]));
}

void Phone::ReadRemoteDocuments() {
    // The device's file gives defaults; the description's own members win over them.
    const Json device =
        description.Has("device") ? Json::Parse(ReadFile(Pack / description["device"].AsText())) : Json();
    description = Merged(device, description);

    // The same moment as the first start's date option in Play, so that this process and the game
    // agree on the time.
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1, 12).WithKind(DateTime::Kind::Utc));
    Json configuration = Merged(Json::Parse(ReadFile(Pack / "configuration.txt")), description["configuration"]);
    configuration = Json::Parse(PhoneSchedule().Fill(configuration.ToText()));
    // Each name is a path with slashes: "a/b" sets member b of a. Null becomes a missing value,
    // with which With takes the place out. They come after the schedule is filled in, so they have
    // the last word.
    const Json additions = description["additions"];
    for (const std::string& place : additions.Names())
        configuration =
            With(configuration, Split(place, '/', false), additions[place].IsNull() ? Json() : additions[place]);

    // The description's answers win. The other calls that return something get the usual answer
    // from the table of native calls, turned from text into the kind that the call returns.
    Json answers = description["answers"].Copy();
    for (const NativeCall& call : AllNativeCalls()) {
        const std::string_view kind = call.result;
        // The phone makes these up. Its folder is no answer to play with.
        const bool isMadeUp = call.Name() == "loadGridData" || call.Name() == "getInternalStoragePath";
        if (kind.empty() || isMadeUp || answers.Has(call.Name())) continue;
        const Json text = call.answer;
        answers.Set(call.Name(), kind == "text" ? text : kind == "flag" ? Json(text.AsBool()) : Json(text.AsInt()));
    }

    // A file named get-list.json answers under the address without ".json". The file's path is
    // joined as text, since the path operator would drop Pack before a part that begins with a
    // slash.
    Json replies = description["replies"].Copy();
    for (const Json& path : description["webFiles"].Items())
        replies.Set(Replace(path.AsText(), "get-list.json", "get-list"),
                    ReadFile(Pack.string() + "/web" + path.AsText()));

    // Only the text of a message can be mutated. Its other members stay in the description, from
    // which DeviceFile takes them.
    Json messages = Json::Object();
    for (const std::string& method : description["messages"].Names())
        messages.Set(method, TextOf(description["messages"][method]["text"]));

    documents = Json::Object({{"configuration", configuration}, {"answers", answers}, {"messages", messages}});
    documents.Set("replies", replies);
}

void Phone::ReadSavedGame() {
    const std::string preferences = ReadFile(saved / "preferences");
    // The JSON starts after the first line. Without a line break substr throws, and so does the
    // constructor.
    const Json kinds = Json::Parse(preferences.substr(preferences.find('\n')));
    Json stored = Json::Object();
    // Where a key is in several of these, the last one counts, so "seldomStored" wins over what
    // the game has stored.
    for (const Json& keys : {kinds["texts"], kinds["ints"], kinds["floats"], description["seldomStored"]})
        for (const std::string& key : keys.Names())
            stored.Set(key, keys[key].IsNumber() ? keys[key] : Json(TextOf(keys[key])));
    documents.Set("stored", stored);

    // One of the pictures in a cache stands for all.
    Json files = Json::Object();
    // Folders below `saved` from which a file has been taken already.
    std::set<fs::path> caches;
    // The set sorts the paths. A folder is listed in no certain order, and the same file should
    // stand for its cache in each run.
    for (const fs::path& file : std::set<fs::path>(fs::recursive_directory_iterator(saved), {})) {
        if (!fs::is_regular_file(file) || fs::file_size(file) < 20) continue;
        // Files right in `saved` all count; of a deeper folder only the first does. Of pics/a and
        // pics/b, only pics/a becomes a document.
        if (file.parent_path() == saved || caches.insert(file.parent_path()).second)
            files.Set(fs::relative(file, saved).string(), ReadFile(file));
    }
    documents.Set("files", files);
}

bool Phone::Wants(const Mutation& mutation) const {
    // The file's "only" lists beginnings of names: "stored/" asks for all mutations of stored
    // values. Without that list, every mutation is wanted.
    const auto begins = [name = mutation.Name()](const Json& start) { return name.starts_with(start.AsText()); };
    return !description.Has("only") || std::ranges::any_of(description["only"].Items(), begins);
}

std::string Phone::Try(const Mutations& mutations, uint64_t seed) const {
    // From the back, so that a missing item doesn't move those that are still to be changed.
    Mutations ordered = mutations;
    std::ranges::sort(ordered, std::greater(), &Mutation::path);
    // A replaced item leaves its neighbours where they are, so replacements are all done before
    // the first removal.
    std::ranges::stable_partition(ordered, [](const Mutation& mutation) { return mutation.value.Exists(); });
    Json mutated = documents;
    for (const Mutation& mutation : ordered) mutated = With(mutated, mutation.path, mutation.value);

    // Only the keys that a mutation touches are stored anew; the copied preferences hold the rest.
    // A mutation deep inside a stored JSON text still stores the key's whole value. Each path
    // needs at least two parts, as path[1] is read before the kind of document is known.
    Json storedChanges = Json::Object();
    for (const Mutation& mutation : mutations) {
        const Json value = mutated["stored"][mutation.path[1]];
        if (mutation.path[0] == "stored") storedChanges.Set(mutation.path[1], value.Exists() ? value : Json(nullptr));
    }
    // Clears what the last try left behind. The tries of one phone share this folder, the log and
    // the device file, so they must run one after another.
    fs::remove_all(data);
    fs::copy(saved, data, fs::copy_options::recursive);
    ChangeFiles(mutated);
    return Play(mutated, storedChanges, seed, /*isFirst*/ false);
}

std::string Phone::LastLog() const { return ReadFile(folder / "log"); }

void Phone::ChangeFiles(const Json& mutated) const {
    for (const std::string& name : documents["files"].Names()) {
        if (mutated["files"].Has(name))
            WriteFile(data / name, TextOf(mutated["files"][name]));
        else
            fs::remove(data / name);
    }
    // A reply is asked for only if it isn't cached: as it is, or in a record that names its address.
    for (const std::string& path : documents["replies"].Names()) {
        // An unchanged reply may stay cached, as in the saved game.
        if (mutated["replies"][path].Same(documents["replies"][path])) continue;
        // Gathered in a set first, because files are removed on the way.
        for (const fs::path& file : std::set<fs::path>(fs::recursive_directory_iterator(data), {})) {
            if (!fs::is_regular_file(file)) continue;
            const std::string text = ReadFile(file);
            // Compared with the sound reply, since that is the one the saved game may have cached.
            if (text == TextOf(documents["replies"][path]) || Json::TryParse(text)["u"].AsText().ends_with(path))
                fs::remove(file);
        }
    }
}

/// A table that the server has changed comes with its new digest.
std::string Phone::ConfigurationText(const Json& mutated) const {
    // The digest of each sound reply gives way to that of its mutated text; for an unchanged reply
    // both are the same. Where a mutation has changed the digest itself, the search doesn't find
    // it, and it stays wrong.
    std::string text = mutated["configuration"].ToText();
    for (const std::string& path : documents["replies"].Names())
        text = Replace(text, Brenvik::CryptoUtils::Sha256(TextOf(documents["replies"][path])),
                       Brenvik::CryptoUtils::Sha256(TextOf(mutated["replies"][path])));
    return text;
}

Json Phone::DeviceFile(const Json& mutated, const std::string& configuration) const {
    // An answer of another kind than its call's can't cross the bridge: the phone gives its usual one.
    Json answers = Json::Object({{"loadGridData", configuration}});
    for (const std::string& name : documents["answers"].Names()) {
        const Json answer = mutated["answers"][name];
        // The kind is looked up by name, so each name among the answers has to be that of a native
        // call.
        const bool isText = FindNativeCall(name)->result == std::string_view("text");
        answers.Set(name, !isText ? answer : answer.Exists() ? Json(TextOf(answer)) : Json(nullptr));
    }
    Json events = Json::Array();
    for (const std::string& method : documents["messages"].Names()) {
        Json event = description["messages"][method].Copy();
        events.Add(event.Set("event", "send").Set("method", method).Set("text", TextOf(mutated["messages"][method])));
    }
    return Json::Object({{"answers", answers}, {"events", events}});
}

std::string Phone::Play(const Json& mutated, const Json& storedChanges, uint64_t seed, bool isFirst) const {
    // The mutated configuration is there at the start, or comes while the game runs.
    const bool comesLater = seed % 3 == 2;
    const std::string device = folder / "device.json";
    WriteFile(device, DeviceFile(mutated, ConfigurationText(
                                              comesLater ? With(mutated, {"configuration"}, documents["configuration"])
                                                         : mutated))
                          .ToText());

    Game game = Brenvik::Velmora::VelmoraGame();
    // The game's own start is captured before it is replaced, and runs last: the preferences, the
    // replies and the listener have to be in place before it.
    game.start = [&, start = game.start] {
        for (const std::string& key : storedChanges.Names()) Store(key, storedChanges[key]);
        ServeReplies(documents["replies"], mutated["replies"], description["laterReplies"]);
        NoteExceptions();
        start();
    };
    game.play = [&](const std::function<bool()>& runFrame) {
        // To complain of a bad value is no fault.
        const auto forgiving = [&runFrame] {
            const bool goesOn = runFrame();
            Log::ForgetErrors();
            return goesOn;
        };
        try {
            Tour tour(forgiving, seed);
            tour.GoHome();
            if (comesLater) NativeSide::Send("NativeInterface", "_OnFreshGridDataDownload", ConfigurationText(mutated));
            tour.RedeemCoupon("PICNIC");
            tour.VisitEverything();
            tour.RunToGameOver();
            tour.ComeBackAfter(isFirst ? "10m" : "1d");
        } catch (const std::exception& failure) {
            // The buttons show in the log where the tour got stuck. They bear no mark, so they
            // don't become part of the fault.
            for (const auto& button : Journey::Screen::WorkingButtons())
                std::fprintf(stderr, "can be tapped: %s\n", button.path.c_str());
            NoteFault(failure.what());
        }
    };
    const std::string seedText = std::to_string(seed);
    const std::string date = isFirst ? "2026-01-01 12:00:00" : "2026-01-01 14:00:00";
    // These point into seedText, date, data and device, which have to live until RunProgram
    // returns.
    const char* options[] = {"mutants", "--headless",     "--fixed-step", "--flavour",  "release",
                             "--seed",  seedText.c_str(), "--date",       date.c_str(), "--content",
                             "content", "--data",         data.c_str(),   "--device",   device.c_str()};
    return InOwnProcess(folder / "log", [&] {
        if (RunProgram(std::size(options), options, game) != 0) _exit(1);
    });
}

}
