/*
 * Keeps components sorted while they come and go: leavers turn into holes, newcomers wait in
 * `arriving`, and Settle applies both before an outermost walk.
 */
#include "engine/objects/StepList.h"

namespace Engine {

void StepList::Remove(const Component& component, int order) {
    for (size_t i = arriving.size(); i-- > 0;)
        if (arriving[i].component == &component) {
            arriving.erase(arriving.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
    // Holes keep their order and age, so the entries stay sorted for this search.
    auto found = std::lower_bound(entries.begin(), entries.end(), Entry{order, component.InstanceId(), nullptr});
    if (found == entries.end() || found->component != &component) return;
    found->component = nullptr;
    holes = true;
}

void StepList::Settle() {
    if (holes) std::erase_if(entries, [](const Entry& entry) { return !entry.component; });
    holes = false;
    if (arriving.empty()) return;

    // Merged from the back, in place: pools switch objects on and off in every frame.
    std::sort(arriving.begin(), arriving.end());
    size_t old = entries.size(), added = arriving.size(), to = old + added;
    entries.resize(to);
    // With 3 old and 2 new entries, slots 4 to 0 are filled downwards, so no unread old entry is
    // overwritten.
    while (added > 0)
        entries[--to] = old > 0 && arriving[added - 1] < entries[old - 1] ? entries[--old] : arriving[--added];
    arriving.clear();
}

}
