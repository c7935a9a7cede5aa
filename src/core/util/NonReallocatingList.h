/*
 * Wraps the engine's list so that its storage is reserved once, in the constructor, and each
 * addition first checks that the item still fits. Private inheritance hides the base's own growing
 * calls; only the members named in the using lines at the end get through.
 */
#pragma once

#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "engine/objects/List.h"

namespace Brenvik {

struct ReallocateException : Engine::Error {
    using Error::Error;
};

/// A list for hot paths, sized once. Growing past that size is an error in production and development builds; release
/// builds let it grow.
template <class T> class NonReallocatingList : private Engine::List<T> {
    using List = Engine::List<T>;

public:
    explicit NonReallocatingList(int capacity) {
        // Checked before the cast, since -1 as size_t would ask for an enormous reserve.
        if (capacity < 1) throw Engine::ArgumentOutOfRangeError("Capacity of the list should be more than 0");
        this->reserve(static_cast<size_t>(capacity));
    }
    // A copy would lose the capacity.
    NonReallocatingList(NonReallocatingList&&) noexcept = default;
    NonReallocatingList& operator=(NonReallocatingList&&) noexcept = default;

    void Add(T item) {
        EnsureCapacity(1);
        this->push_back(std::move(item));
    }
    void Insert(int index, T item) {
        EnsureCapacity(1);
        // An index equal to Count() is valid and appends.
        if (index < 0 || index > Count()) Engine::ThrowIndex(static_cast<size_t>(index), this->size());
        this->insert(begin() + index, std::move(item));
    }
    void EnsureCapacity(int numberOfItemsToInsert) const {
        // With capacity 8, a ninth item gives 8 + 1 > 8 and throws before the list is touched.
        if (BuildConfig::IsProdOrDevel() && Count() + numberOfItemsToInsert > Capacity())
            throw ReallocateException("Trying to reallocate list");
    }
    void Clear() { this->clear(); }
    int Capacity() const { return static_cast<int>(this->capacity()); }

    using typename List::value_type, typename List::iterator, typename List::const_iterator;
    using List::operator[], List::begin, List::end, List::empty, List::size;
    using List::Contains, List::Count, List::IndexOf, List::Remove, List::RemoveAt;
};

}
