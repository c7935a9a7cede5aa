#include "engine/program/Options.h"

#include <functional>

#include "engine/base/Error.h"
#include "engine/values/Format.h"

namespace Engine {
namespace {

struct Option {
    const char *name, *value, *meaning;
    std::function<bool(Options&, const std::string&)> take; // false: the value makes no sense
};

const std::vector<Option>& AllOptions() {
    static const auto text = [](std::string Options::* field) {
        return [field](Options& options, const std::string& value) {
            options.*field = value;
            return !value.empty();
        };
    };
    static const std::vector<Option> options{
        {"--data", "DIR", "where saved state lives (default: the user's data folder)", text(&Options::data)},
        {"--content", "DIR", "the content pack to play", text(&Options::content)},
        {"--device", "FILE", "answers of the phone's native side, as JSON (docs/device.md)", text(&Options::device)},
        {"--flavour", "NAME", "release, as players get it (default); production or development, with debug tools",
         [](Options& o, const std::string& value) {
             o.flavour = value;
             return value == "release" || value == "production" || value == "development";
         }},
        {"--headless", nullptr, "no window: the same program, drawn off screen",
         [](Options& o, auto&) { return o.headless = true; }},
        {"--fixed-step", nullptr, "every frame takes exactly 1/60 s, and every clock runs on it",
         [](Options& o, auto&) { return o.fixedStep = true; }},
        {"--fps", "N", "with fixed steps, N frames a second in place of 60",
         [](Options& o, const std::string& value) {
             o.frameRate = static_cast<int>(ParseInt64(value).value_or(0));
             return o.frameRate > 0 && o.frameRate <= 1000;
         }},
        {"--date", "TIME", "the date at which a run with fixed steps starts, in UTC",
         [](Options& o, const std::string& value) { return (o.date = DateTime::Parse(value)).has_value(); }},
        {"--seed", "N", "seed of every random generator",
         [](Options& o, const std::string& value) { return (o.seed = ParseUInt64(value)).has_value(); }},
        {"--input", "FILE", "touches and keys by frame number, as JSON lines", text(&Options::input)},
        {"--frames", "N", "stop after N frames; the exit code is 0 only if nothing failed on the way",
         [](Options& o, const std::string& value) { return (o.frames = ParseInt64(value).value_or(0)) > 0; }},
        {"--screenshot", "FILE[@FRAME]", "write a PNG of that frame, or of the last one; may be given several times",
         [](Options& o, const std::string& value) {
             const size_t at = value.rfind('@');
             const auto frame = at == std::string::npos ? std::nullopt : ParseInt64(value.substr(at + 1));
             if (frame && *frame < 1) return false;
             o.screenshots.push_back({frame ? value.substr(0, at) : value, frame.value_or(0)});
             return !o.screenshots.back().file.empty();
         }},
        {"--report", "FILE", "on exit, write a JSON report of the run", text(&Options::report)},
        {"--help", nullptr, "this list", [](Options& o, auto&) { return o.help = true; }},
    };
    return options;
}

}

Options Options::Parse(int count, const char* const* arguments) {
    Options result;
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        std::optional<std::string> value;
        if (const size_t equals = name.find('='); equals != std::string::npos) {
            value = name.substr(equals + 1);
            name.resize(equals);
        }
        const Option* option = nullptr;
        for (const Option& each : AllOptions())
            if (name == each.name) option = &each;
        if (!option) throw ArgumentError("there is no option " + name + "; --help lists them");
        if (!option->value && value) throw ArgumentError(name + " takes no value");
        if (option->value && !value) {
            if (++i == count) throw ArgumentError(name + " needs a value: " + name + " " + option->value);
            value = arguments[i];
        }
        if (!option->take(result, value.value_or("")))
            throw ArgumentError("\"" + *value + "\" makes no sense here: " + name + " " + option->value + ": " +
                                option->meaning);
    }
    return result;
}

std::string Options::Help() {
    std::string help;
    for (const Option& option : AllOptions()) {
        std::string line = std::string("  ") + option.name + (option.value ? std::string(" ") + option.value : "");
        line.resize(std::max<size_t>(line.size() + 1, 30), ' ');
        help += line + option.meaning + "\n";
    }
    return help;
}

}
