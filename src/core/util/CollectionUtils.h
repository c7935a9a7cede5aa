/*
 * Lets callers query collections without checking first whether they exist, and look up map keys
 * with a fallback.
 */
#pragma once

#include <algorithm>

namespace Brenvik {

/// Collections that may be missing: pass a pointer, an optional or the collection itself.
namespace CollectionUtils {

template <class C> bool IsEmpty(const C& collection) {
    // A type with its own empty() is the collection itself; anything else is treated as a pointer
    // or optional, where none counts as empty.
    if constexpr (requires { collection.empty(); })
        return collection.empty();
    else
        return !collection || collection->empty();
}

template <class C, class T> bool Contains(const C& collection, const T& element) {
    // A pointer or optional is unwrapped and asked again; none contains nothing.
    if constexpr (requires { collection.begin(); })
        return std::find(collection.begin(), collection.end(), element) != collection.end();
    else
        return collection && Contains(*collection, element);
}

}

namespace IDictionaryExtension {

template <class M>
typename M::mapped_type GetValue(const M& dict, const typename M::key_type& key,
                                 typename M::mapped_type otherwise = {}) {
    // Uses find, since operator[] would insert the missing key. The result is returned by value.
    auto found = dict.find(key);
    return found == dict.end() ? std::move(otherwise) : found->second;
}

}

}
