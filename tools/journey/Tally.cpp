/*
 * Holds the soak's pages as JSON in each process and hands them on as text through a shared
 * mapping, which outlives the children.
 */
#include "Tally.h"

#include <cstring>

#include <sys/mman.h>

#include "Script.h"

namespace Journey {

using Engine::Json;

Tally::Tally() {
    void* memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw Failure("there is no memory to share");
    shared = new (memory) Shared{};
    Keep();
}

Tally::~Tally() { munmap(shared, sizeof(Shared)); }

Json Tally::Page(std::string_view name) {
    if (!pages.Has(name)) pages.Set(name, Json::Object());
    return pages[name];
}

void Tally::Count(std::string_view page, std::string_view name, int64_t amount) {
    Page(page).Set(name, Page(page)[name].AsInt64() + amount);
    Keep();
}

void Tally::Keep() {
    const std::string text = pages.ToText();
    if (text.size() >= sizeof shared->texts[0]) throw Failure("the tally is full");
    // The new text goes into the half that isn't in use, and `whole` turns to it once it is
    // complete. A kill during the copy leaves the older text for Fetch.
    const int next = 1 - shared->whole;
    std::memcpy(shared->texts[next], text.c_str(), text.size() + 1);
    shared->whole = next;
}

void Tally::Fetch() { pages = Json::Parse(shared->texts[shared->whole]); }

}
