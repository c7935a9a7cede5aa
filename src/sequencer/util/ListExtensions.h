#pragma once

#include <cstddef>
#include <vector>

namespace Pentaro::Orrin::ListExtensions {

/// Inserts where a binary search ends, and gives that index back. `compare` gives less than, equal to or
/// greater than 0 and may be no strict order: trigger points aren't, so nothing here may be left to a library's sort.
template <class T, class Compare> int AddSorted(std::vector<T>& list, T item, Compare compare) {
    int low = 0, high = static_cast<int>(list.size()) - 1;
    while (low <= high) {
        int middle = low + (high - low) / 2;
        int order = compare(list[static_cast<size_t>(middle)], item);
        if (order == 0) {
            low = middle;
            break;
        }
        if (order < 0)
            low = middle + 1;
        else
            high = middle - 1;
    }
    list.insert(list.begin() + low, std::move(item));
    return low;
}

}
