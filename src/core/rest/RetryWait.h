#pragma once

namespace Brenvik {

/// The wait after something has failed over the network: a second, and twice as long after each further failure, up to
/// five minutes. It ends early when the network or the app comes back.
class RetryWait {
public:
    /// Begins the next wait.
    void NoteFailure();
    /// Whether it may be tried now.
    bool IsOver() const;

    int Failures() const { return failures; } // since the network last came back

private:
    int failures = 0;
    int returns = 0; // how often that had happened
    double endsAt = 0;
};

}
