#pragma once

#include <memory>
#include <typeinfo>

namespace Dromel {

/// Owns the singletons of the partner edition. Each is made when it is first asked for. Main thread only.
class PartnerContext {
public:
    template <class T> static T& Get() {
        if (void* known = Find(typeid(T))) return *static_cast<T*>(known);
        const auto made = std::make_shared<T>();
        Keep(typeid(T), made);
        return *made;
    }

    /// Destroys them all, the youngest first. `Main` does so as the game starts and ends; so may a test.
    static void Renew();

private:
    static void* Find(const std::type_info& type);
    static void Keep(const std::type_info& type, std::shared_ptr<void> singleton);
};

/// Gives a class with a public default constructor its `Instance()`. An `Engine::Object` names that base first.
template <class T> class DromelSingleton {
public:
    static T& Instance() { return PartnerContext::Get<T>(); }
};

}
