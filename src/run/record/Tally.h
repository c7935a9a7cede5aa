#pragma once

#include <utility>
#include <vector>

namespace Brenvik::Velmora {

/// Counts by key, in the order in which the keys first came. It is meant for a handful of keys, and has room for
/// them from the start, since a frame of the run mustn't allocate.
template <class Key> class Tally {
public:
    Tally() { counts.reserve(32); }

    /// A new key starts at 0.
    int& operator[](const Key& key) {
        for (auto& [known, count] : counts)
            if (known == key) return count;
        return counts.emplace_back(key, 0).second;
    }
    /// 0 for a key that was never counted.
    int Of(const Key& key) const {
        for (const auto& [known, count] : counts)
            if (known == key) return count;
        return 0;
    }
    int Count() const { return static_cast<int>(counts.size()); }

    auto begin() const { return counts.begin(); }
    auto end() const { return counts.end(); }

private:
    std::vector<std::pair<Key, int>> counts;
};

}
