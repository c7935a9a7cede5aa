/*
 * Reads a journey's text into a flat list of steps. Append goes through a file line by line, puts
 * in the words given by the including line, splits the result, and either acts on include, repeat
 * and end or stores the step. Includes are found relative to the file that names them and add to
 * the same list. Numbers and durations are parsed only when a step is asked for them, so a bad one
 * shows up at that moment.
 */
#include "Script.h"

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/values/Numbers.h"

namespace Journey {
namespace {

constexpr int DeepestInclude = 16;

std::vector<std::string> SplitWords(const std::string& line) {
    std::vector<std::string> words;
    std::istringstream rest(line);
    // A # begins a remark only where a word would begin: "a#b" stays one word. JSON takes the rest
    // of the line, with any # in it.
    while (rest >> std::ws && !rest.eof() && rest.peek() != '#') {
        std::string& word = words.emplace_back();
        if (rest.peek() == '{' || rest.peek() == '[')
            std::getline(rest, word);
        else
            rest >> std::quoted(word);
    }
    return words;
}

/// $1 to $9 stand for the words that the including line has behind the file's name. Without any, all stays as it is.
std::string PutIn(const std::vector<std::string>& words, std::string line) {
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string place = "$" + std::to_string(i + 1);
        // The search goes on behind the inserted word, so a word that contains its own place
        // doesn't loop for ever. This happens before the split: a word with blanks stays whole
        // only if the line has quotes around its $1.
        for (size_t at = 0; (at = line.find(place, at)) != line.npos; at += words[i].size())
            line.replace(at, place.size(), words[i]);
    }
    return line;
}

void Append(const std::filesystem::path& file, const std::vector<std::string>& given, int depth,
            std::vector<Step>& steps) {
    std::ifstream lines(file);
    if (!lines) throw Failure(file.string() + " can't be read");
    // The script itself has depth 0, so 16 includes may nest. A file that includes itself would
    // otherwise never come to an end.
    if (depth > DeepestInclude) throw Failure(file.string() + " includes itself");

    // The place is an index, since the list may move in memory as it grows. The stack belongs to
    // one file, so a repeat must end in the file where it began.
    struct Repetition {
        size_t first;
        int times;
    };
    std::vector<Repetition> open;
    Step step;
    step.file = file.string();
    while (std::getline(lines, step.text)) {
        ++step.line;
        step.text = PutIn(given, step.text);
        step.words = SplitWords(step.text);
        if (step.words.empty()) continue;
        try {
            if (step.Verb() == "include") {
                // Word throws if the file's name is missing, so the range from the third word on
                // below is valid.
                const std::string& included = step.Word(1);
                Append(file.parent_path() / included, {step.words.begin() + 2, step.words.end()}, depth + 1, steps);
            } else if (step.Verb() == "repeat") {
                open.push_back({steps.size(), static_cast<int>(step.Number(1))});
            } else if (step.Verb() == "end") {
                if (open.empty()) throw Failure("there is no repeat to end");
                // With 5 steps before it, a body of 2 and 3 times, the list is cut back to 5 and
                // grows to 11; 0 times drops the body. Inner repeats end first, so they are
                // already written out in the body of the outer one.
                const std::vector<Step> body(steps.begin() + static_cast<std::ptrdiff_t>(open.back().first),
                                             steps.end());
                steps.resize(open.back().first);
                for (int i = 0; i < open.back().times; ++i) steps.insert(steps.end(), body.begin(), body.end());
                open.pop_back();
            } else {
                steps.push_back(step);
            }
        } catch (const Failure& failure) {
            // Each including file puts its own place in front, so the message shows the whole way
            // down to the line.
            throw Failure(step.file + ":" + std::to_string(step.line) + ": " + failure.what());
        }
    }
    if (!open.empty()) throw Failure(step.file + ": a repeat has no end");
}

}

Step Step::From(size_t first) const {
    // Called for its throw alone: at least one word must remain, since Verb reads the first.
    Word(first);
    Step rest = *this;
    rest.words.erase(rest.words.begin(), rest.words.begin() + static_cast<std::ptrdiff_t>(first));
    return rest;
}

const std::string& Step::Word(size_t index) const {
    if (index >= words.size()) throw Failure("a word is missing behind \"" + words.back() + "\"");
    return words[index];
}

double Step::Number(size_t index) const {
    std::string word = Word(index);
    std::erase(word, ','); // 2,000
    const auto number = Engine::ParseDouble(word);
    if (!number) throw Failure("\"" + Word(index) + "\" is no number");
    return *number;
}

double Step::Duration(size_t index) const {
    constexpr std::pair<char, double> units[] = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
    for (const auto& [letter, seconds] : units) {
        if (!Word(index).ends_with(letter)) continue;
        // The letter is taken off a copy, so the step keeps its word: "-2h" becomes "-2" and then
        // -7200. A word without a unit counts as seconds.
        Step plain = *this;
        plain.words[index].pop_back();
        return plain.Number(index) * seconds;
    }
    return Number(index);
}

std::vector<Step> ReadScript(const std::string& file) {
    std::vector<Step> steps;
    Append(file, {}, 0, steps);
    return steps;
}

}
