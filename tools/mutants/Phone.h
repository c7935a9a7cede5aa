#pragma once

#include <filesystem>

#include "Mutations.h"

namespace Mutants {

/// A phone with a well-played game on it, as a file of `phones/` describes it. Whatever plays the game does so in a
/// process of its own.
class Phone {
public:
    /// Plays the saved game together in `folder`. Throws if the file is wrong, or if the game fails even so.
    Phone(const std::filesystem::path& file, const std::filesystem::path& folder);

    /// All that the game reads from outside, under "stored", "files", "configuration", "answers", "messages" and
    /// "replies".
    const Engine::Json& Documents() const { return documents; }
    /// Whether the file asks for this mutation.
    bool Wants(const Mutation& mutation) const;

    /// Plays the tour on a copy of the saved game. Returns what went wrong, or nothing.
    std::string Try(const Mutations& mutations, uint64_t seed) const;
    /// What the game wrote to standard error in the last try.
    std::string LastLog() const;

private:
    void ReadRemoteDocuments();
    void ReadSavedGame();
    void ChangeFiles(const Engine::Json& mutated) const;
    /// The first start makes the saved game; the others come two hours later.
    std::string Play(const Engine::Json& mutated, const Engine::Json& storedChanges, uint64_t seed, bool isFirst) const;
    Engine::Json DeviceFile(const Engine::Json& mutated, const std::string& configuration) const;
    std::string ConfigurationText(const Engine::Json& mutated) const;

    Engine::Json description;
    Engine::Json documents;
    std::filesystem::path folder;
    std::filesystem::path data;  // of the game that plays
    std::filesystem::path saved; // what each try begins with
};

}
