// mutants PHONE [OPTIONS]: starts the game on stored values and remote documents that are wrong, and plays a short tour
// each time; see docs/mutants.md.

#include <regex>
#include <set>

#include <unistd.h>

#include "Phone.h"
#include "Tour.h"
#include "engine/base/Error.h"

namespace {

using namespace Mutants;
namespace fs = std::filesystem;

// Reads the words after the phone's name, hence from index 2. Three options stand alone; the
// others take the next word as their value. A bad number or an unknown option throws, which main
// turns into exit code 2.
struct Options {
    std::regex only{""};
    size_t mostInOneStart = 60;
    // With first 1 and step 3, TryAll plays the starts 1, 4, 7 and so on, until `count` of them
    // are done.
    size_t first = 0;
    // Read raises 0 to 1, since TryAll would otherwise stay at the same start.
    size_t step = 1;
    size_t count = SIZE_MAX;
    uint64_t seed = 0;
    bool lists = false;
    bool halves = true;

    Options(int wordCount, char** words) {
        for (int i = 2; i < wordCount; ++i) {
            const std::string option = words[i];
            if (option == "--list")
                lists = true;
            else if (option == "--quick")
                halves = false;
            else if (option == "--trace")
                Tour::printsTaps = true;
            else if (i + 1 == wordCount)
                throw std::invalid_argument(option + " needs a value");
            else
                Read(option, words[++i]);
        }
    }

    void Read(const std::string& option, const std::string& value) {
        if (option == "--only")
            only = value;
        else if (option == "--together")
            mostInOneStart = std::stoul(value);
        else if (option == "--first")
            first = std::stoul(value);
        else if (option == "--step")
            step = std::max(std::stoul(value), 1ul);
        else if (option == "--count")
            count = std::stoul(value);
        else if (option == "--seed")
            seed = std::stoul(value);
        else
            throw std::invalid_argument("there is no option " + option);
    }
};

/// Halves them as long as one half still shows the fault.
Mutations Culprits(const Phone& phone, Mutations suspects, uint64_t seed, const std::string& fault) {
    // 15 suspects are split into 7 and 8. The seed stays the same, because it decides the taps and
    // when the configuration comes. If neither half alone gives exactly this fault, it takes
    // mutations from both, and all that are left are returned.
    while (suspects.size() > 1) {
        const auto middle = suspects.begin() + std::ssize(suspects) / 2;
        if (Mutations front(suspects.begin(), middle); phone.Try(front, seed) == fault)
            suspects = std::move(front);
        else if (Mutations back(middle, suspects.end()); phone.Try(back, seed) == fault)
            suspects = std::move(back);
        else
            break;
    }
    return suspects;
}

/// Returns the number of starts that failed.
int TryAll(const Phone& phone, const Options& options) {
    Mutations mutations = ListMutations(phone.Documents());
    // Done before the dealing, so a start's number means the same only with the same --only and
    // --together.
    std::erase_if(mutations, [&](const Mutation& mutation) {
        return !phone.Wants(mutation) || !std::regex_search(mutation.Name(), options.only);
    });
    const std::vector<Mutations> starts = DealToStarts(mutations, options.mostInOneStart, options.seed);
    std::printf("%zu mutations in %zu starts\n", mutations.size(), starts.size());
    if (options.lists) {
        for (const Mutation& mutation : mutations) std::puts(mutation.Name().c_str());
        return 0;
    }

    std::set<std::string> faults;
    int failed = 0;
    for (size_t i = options.first, done = 0; i < starts.size() && done < options.count; i += options.step, ++done) {
        // Depends on the start's number and not on how many ran before it, so --first 7 --count 1
        // repeats start 7 as it was.
        const uint64_t seed = options.seed + i;
        const std::string fault = phone.Try(starts[i], seed);
        std::printf("start %zu, %zu mutations: %s\n", i, starts[i].size(), fault.empty() ? "fine" : fault.c_str());
        if (fault.empty()) continue;
        ++failed;
        // A known fault counts as a failed start, but isn't halved again, as each halving costs up
        // to two more plays.
        if (!faults.insert(fault).second) continue;
        // Read before Culprits runs, whose tries overwrite the log.
        const std::string log = phone.LastLog();
        std::puts(log.substr(log.size() - std::min<size_t>(log.size(), 4000)).c_str());
        for (const Mutation& culprit : options.halves ? Culprits(phone, starts[i], seed, fault) : starts[i])
            std::printf("  with %s\n", culprit.Name().c_str());
    }
    std::printf("%d starts failed\n", failed);
    return failed;
}

}

int main(int count, char** arguments) {
    // Exit codes: 2 for a wrong call or an exception, 1 if a start failed, 0 otherwise.
    if (count < 2 || arguments[1][0] == '-') {
        std::fputs("mutants PHONE [OPTIONS]: docs/mutants.md lists them\n", stderr);
        return 2;
    }
    // The last 0 leaves a value alone that the environment already has.
    setenv("LP_NUM_THREADS", "0", 0); // nothing is drawn
    Engine::Error("").trace.Text();   // reads the program's symbols once, and not in every start
    // The process number keeps runs at the same time out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / ("velmora-mutants-" + std::to_string(getpid()));
    int result = 2;
    try {
        const Options options(count, arguments);
        fs::create_directory(folder);
        // Made 0 or 1, because an exit code keeps only eight bits and 256 failures would look like
        // none.
        result = TryAll(Phone(arguments[1], folder), options) > 0;
    } catch (const std::exception& mistake) {
        std::fprintf(stderr, "mutants: %s\n", mistake.what());
    }
    fs::remove_all(folder);
    return result;
}
