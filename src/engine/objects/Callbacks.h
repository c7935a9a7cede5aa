#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/Ref.h"

namespace Engine {

/// Any pointer to a member function, as plain bytes that can be compared.
struct MemberPointer {
    alignas(void*) std::array<unsigned char, 2 * sizeof(void*)> bytes{};

    template <class F> static MemberPointer From(F function) {
        static_assert(sizeof(F) <= sizeof(bytes));
        MemberPointer result;
        std::memcpy(result.bytes.data(), &function, sizeof(F));
        return result;
    }
    template <class F> F As() const {
        F function;
        std::memcpy(&function, bytes.data(), sizeof(F));
        return function;
    }
    friend bool operator==(const MemberPointer&, const MemberPointer&) = default;
};

/// An operation of an object, or a closure. Two of the same object and operation are equal; a closure equals its
/// copies. Calling one that is empty, or whose object is gone, does nothing.
template <class... A> class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class C, class R>
        requires std::is_base_of_v<C, T>
    Callback(T* object, R (C::*operation)(A...))
        : target(object), member(MemberPointer::From(static_cast<R (T::*)(A...)>(operation))),
          call([](const Callback& self, A... arguments) {
              (reinterpret_cast<T*>(self.target.Target())->*self.member.template As<R (T::*)(A...)>())(
                  std::forward<A>(arguments)...);
          }) {}

    template <class F>
        requires(std::is_invocable_v<F, A...> && !std::is_same_v<std::decay_t<F>, Callback>)
    Callback(F function)
        : closure(std::make_shared<std::function<void(A...)>>(std::move(function))),
          call([](const Callback& self, A... arguments) { (*self.closure)(std::forward<A>(arguments)...); }) {}

    /// A closure that lasts as long as its owner.
    template <class F>
        requires std::is_invocable_v<F, A...>
    Callback(const Object* owner, F function) : Callback(std::move(function)) {
        target = Ref<Object>(owner);
        owned = true;
    }

    explicit operator bool() const { return call && !(Bound() && !target.Target()); }

    void operator()(A... arguments) const {
        if (*this) call(*this, std::forward<A>(arguments)...);
    }

    friend bool operator==(const Callback& a, const Callback& b) {
        return a.call == b.call && a.member == b.member && a.closure == b.closure && a.target.SamePlace(b.target);
    }

private:
    bool Bound() const { return owned || !closure; }

    Ref<Object> target;
    MemberPointer member;
    std::shared_ptr<std::function<void(A...)>> closure;
    void (*call)(const Callback&, A...) = nullptr;
    bool owned = false;
};

/// Callbacks in order of subscription. Raising walks a snapshot, so handlers may subscribe, unsubscribe, destroy
/// and raise again while it runs; targets that are gone are skipped. Exceptions of handlers reach the raiser.
template <class... A> class CallbackList {
public:
    using Entry = Callback<A...>;

    void Add(Entry entry) {
        if (!entry) return;
        auto& list = Writable();
        // Those whose object is gone never come back.
        std::erase_if(list, [](const Entry& held) { return !held; });
        list.push_back(std::move(entry));
    }
    template <class T, class F> void Add(T* object, F operation) { Add(Entry(object, operation)); }

    /// Removes the last equal entry, if there is one.
    void Remove(const Entry& entry) {
        if (!entries) return;
        for (size_t i = entries->size(); i-- > 0;)
            if ((*entries)[i] == entry) {
                auto& list = Writable();
                list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
                return;
            }
    }
    template <class T, class F> void Remove(T* object, F operation) { Remove(Entry(object, operation)); }

    /// Leaves one entry, at the end, however often it is called.
    void AddOnce(const Entry& entry) {
        Remove(entry);
        Add(entry);
    }
    template <class T, class F> void AddOnce(T* object, F operation) { AddOnce(Entry(object, operation)); }

    /// `AddOnce` if `add` is true, and `Remove` if not.
    template <class T, class F> void AddOrRemove(bool add, T* object, F operation) {
        const Entry entry(object, operation);
        if (add)
            AddOnce(entry);
        else
            Remove(entry);
    }

    /// Drops what it held.
    void Assign(Entry entry) {
        Clear();
        Add(std::move(entry));
    }
    void Clear() { entries.reset(); }

    bool Empty() const { return Count() == 0; }
    int Count() const {
        int count = 0;
        if (entries)
            for (auto& entry : *entries) count += entry ? 1 : 0;
        return count;
    }

    void operator()(A... arguments) const { Raise(arguments...); }
    void Raise(A... arguments) const {
        if (!entries) return;
        auto snapshot = entries;
        for (auto& entry : *snapshot) entry(arguments...);
    }
    /// For the engine's own calls: an exception ends that one callback and reaches the log.
    void RaiseGuarded(std::string_view where, A... arguments) const {
        if (!entries) return;
        auto snapshot = entries;
        for (auto& entry : *snapshot) Guarded(where, [&] { entry(arguments...); });
    }

private:
    std::vector<Entry>& Writable() {
        if (!entries)
            entries = std::make_shared<std::vector<Entry>>();
        else if (entries.use_count() > 1)
            entries = std::make_shared<std::vector<Entry>>(*entries);
        return *entries;
    }

    std::shared_ptr<std::vector<Entry>> entries;
};

}
