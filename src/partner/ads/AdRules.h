#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace Dromel::AD {

/// Keeps an advert manager from asking the phone too often whether an advert is ready.
class ReadyThrottle {
public:
    static constexpr float ReadyStartRequestInterval = 3; // seconds between two questions
    static constexpr float ReadyRequestInterval = 10;     // the same, after `MaxcountFail` refusals in a row
    static constexpr int MaxcountFail = 3;

    int countFail = 0;
    float timeinterval = 0; // seconds since the last question

    bool MayAsk() const {
        return timeinterval >= (countFail < MaxcountFail ? ReadyStartRequestInterval : ReadyRequestInterval);
    }
    void NoteAnswer(bool ready) {
        timeinterval = 0;
        countFail = ready ? 0 : countFail + 1;
    }
};

/// The turns that full-screen ("P") and native ("Y") interstitials take.
class InterstitialRules {
public:
    static constexpr int MostTags = 1000; // the counts come from a server

    /// A full queue stays as it is.
    void Add(const std::string& tag) {
        if (tags.size() < MostTags) tags.push_back(tag);
    }
    const std::vector<std::string>& Tags() const { return tags; }

private:
    std::vector<std::string> tags;
};

inline const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }

}
