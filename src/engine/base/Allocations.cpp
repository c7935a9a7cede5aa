#include "engine/base/Allocations.h"

#include <cstddef>
#include <cstdlib>
#include <new>

// The counter costs one increment for each allocation, so it is always there.
static thread_local uint64_t allocations = 0;

uint64_t Engine::AllocationCount() { return allocations; }

#ifdef __SANITIZE_ADDRESS__

// The sanitizer has its own new and delete, and this to watch them. The compiler brings no header for it.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*taken)(const volatile void*, size_t),
                                                         void (*given)(const volatile void*));

[[maybe_unused]] static const int counting = __sanitizer_install_malloc_and_free_hooks(
    [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});

#else

template <class Take> static void* CountedAllocation(Take take) {
    ++allocations;
    while (true) {
        if (void* memory = take()) return memory;
        if (std::new_handler makeRoom = std::get_new_handler())
            makeRoom();
        else
            throw std::bad_alloc();
    }
}

// The other forms of new and delete call these.
void* operator new(std::size_t size) {
    return CountedAllocation([=] { return std::malloc(size ? size : 1); });
}
void* operator new(std::size_t size, std::align_val_t alignment) {
    const auto unit = static_cast<std::size_t>(alignment);
    return CountedAllocation([=] { return std::aligned_alloc(unit, (size + unit - 1) / unit * unit); });
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::align_val_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t, std::align_val_t) noexcept { std::free(memory); }

#endif
