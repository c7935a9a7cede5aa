#pragma once

#include <stdexcept>
#include <string>
#include <vector>

namespace Journey {

/// One line of a journey.
struct Step {
    std::string file;
    int line = 0;
    std::string text;               // as it is written
    std::vector<std::string> words; // split at blanks; quotes hold a word together, and JSON goes on to the line's end

    const std::string& Verb() const { return words.front(); }
    /// The step without its first words.
    Step From(size_t first) const;

    // These throw Failure when the word is missing or of another kind.
    const std::string& Word(size_t index) const;
    double Number(size_t index) const;
    /// In seconds, from "90", "-2h", "3m" or "7d".
    double Duration(size_t index) const;
};

/// A step that can't be read, or that didn't do what it says.
struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The steps of a file, with what it includes and repeats written out. Throws Failure that names file and line.
std::vector<Step> ReadScript(const std::string& file);

}
