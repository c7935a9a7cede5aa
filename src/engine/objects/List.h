/*
 * Adds checked indexing, lookup by value and removal to std::vector, while iterators, front() and
 * data() stay as unchecked as the vector has them.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Error.h"

namespace Engine {

[[noreturn]] void ThrowIndex(size_t index, size_t count);

/// A vector whose index is checked: an index outside it throws, a negative one too.
template <class T> class List : public std::vector<T> {
    using Base = std::vector<T>;

public:
    using Base::Base;

    // An int of -1 converts to the largest size_t, so the one comparison catches it as well as an
    // index past the end; ThrowIndex casts it back to show -1.
    typename Base::reference operator[](size_t index) {
        if (index >= this->size()) ThrowIndex(index, this->size());
        return Base::operator[](index);
    }
    typename Base::const_reference operator[](size_t index) const {
        if (index >= this->size()) ThrowIndex(index, this->size());
        return Base::operator[](index);
    }

    int Count() const { return static_cast<int>(this->size()); }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    // Compares from the front with ==; -1 stands for none, which Contains() relies on.
    int IndexOf(const T& item) const {
        auto found = std::find(this->begin(), this->end(), item);
        return found == this->end() ? -1 : static_cast<int>(found - this->begin());
    }
    // Later items move down by one, so a loop that goes on to the next index skips one.
    void RemoveAt(size_t index) {
        if (index >= this->size()) ThrowIndex(index, this->size());
        this->erase(this->begin() + static_cast<std::ptrdiff_t>(index));
    }
    /// Removes the first equal item; says whether there was one.
    bool Remove(const T& item) {
        auto found = std::find(this->begin(), this->end(), item);
        if (found == this->end()) return false;
        this->erase(found);
        return true;
    }
};

}
