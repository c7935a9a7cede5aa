#pragma once

#include <numeric>

#include "engine/maths/Random.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

enum class SelectionGroupMode : int {
    Sequential,     // in authored order, round and round
    Probability,    // each draw by weight
    Random,         // each draw with equal chances
    Permutation,    // shuffled once, then round and round
    TavrinsShuffle, // a deck that is dealt to its end and shuffled again; heavier entries tend to come early
    Repeat,         // always the first
};

template <class Value> struct SelectionItem {
    Value itemValueInternal{};
    int numRepeats = 1;
    int randomWeight = 10; // a deck passes over entries of weight 0 or less while it has others
    int currentRepeat = 1;

    const Value& ItemValue() const { return itemValueInternal; }
    void Reset() { currentRepeat = numRepeats; }
    friend bool operator==(const SelectionItem& a, const SelectionItem& b) { return a.ItemValue() == b.ItemValue(); }
};

/// Weighted entries that are drawn one at a time. Only the first `Reset` allocates. Whoever changes the entries resets
/// the group before the next draw.
template <class Item> class SelectionGroup {
public:
    Engine::List<Item> selectionItems;
    SelectionGroupMode selectionMode = SelectionGroupMode::TavrinsShuffle;

    /// The next entry, or none when the group is empty.
    Item* GetItem() {
        if (selectionItems.empty()) return nullptr;
        switch (selectionMode) {
        case SelectionGroupMode::Sequential:
            return Deal(NextInTurn());
        case SelectionGroupMode::Probability:
            return &selectionItems[DrawByWeight()];
        case SelectionGroupMode::Random:
            return &selectionItems[Engine::Random::Range(0, selectionItems.Count())];
        case SelectionGroupMode::Permutation:
            if (tempShufflePool.empty()) Reset();
            return &selectionItems[tempShufflePool[NextInTurn()]];
        case SelectionGroupMode::TavrinsShuffle:
            return DealFromDeck();
        case SelectionGroupMode::Repeat:
            return &selectionItems[std::max(currentItem, 0)];
        }
        return nullptr;
    }

    void Reset() {
        if (selectionItems.empty()) return;
        currentItem = -1;
        sequentialIndex = 0;
        tavrinShuffleSequentialIndex = 0;
        for (Item& item : selectionItems) item.Reset();

        const bool weighted = selectionMode == SelectionGroupMode::TavrinsShuffle;
        if (!weighted && selectionMode != SelectionGroupMode::Permutation) return;
        tempShufflePool.resize(selectionItems.size());
        std::iota(tempShufflePool.begin(), tempShufflePool.end(), 0);
        if (weighted)
            TavrinsShuffleSelectionList(tempShufflePool, tempShufflePool.back());
        else
            ShuffleListItems(tempShufflePool, tempShufflePool.back());
    }

    // Both shuffle a list of positions in `selectionItems`, and keep the entry at position `last` from coming first.

    void TavrinsShuffleSelectionList(Engine::List<int>& list, int last) {
        if (selectionItems.empty()) return;
        availablePool = list;
        list.clear();
        for (int pass = 0; pass < MostShufflePasses && !availablePool.empty(); ++pass) {
            float total = 0;
            for (int position : availablePool) total += WeightAt(position);
            float rest = total * Engine::Random::Value();
            for (int i = 0; i < availablePool.Count(); ++i) {
                rest -= WeightAt(availablePool[i]);
                if (rest > 0) continue;
                list.push_back(availablePool[i]);
                availablePool.RemoveAt(i);
                break;
            }
        }
        KeepFromTheTop(list, last);
    }

    void ShuffleListItems(Engine::List<int>& list, int last) {
        for (int i = 0; i < list.Count(); ++i) std::swap(list[i], list[Engine::Random::Range(i, list.Count())]);
        KeepFromTheTop(list, last);
    }

private:
    static constexpr int MostShufflePasses = 1001;

    float WeightAt(int position) const { return static_cast<float>(selectionItems[position].randomWeight); }

    int NextInTurn() {
        const int position = sequentialIndex;
        sequentialIndex = (sequentialIndex + 1) % selectionItems.Count();
        return position;
    }

    Item* Deal(int position) {
        currentItem = position;
        selectionItems[position].Reset();
        return &selectionItems[position];
    }

    int DrawByWeight() const {
        float total = 0;
        for (int i = 0; i < selectionItems.Count(); ++i) total += WeightAt(i);
        float rest = total * Engine::Random::Value();
        for (int i = 0; i < selectionItems.Count(); ++i) {
            rest -= WeightAt(i);
            if (rest <= 0) return i;
        }
        return selectionItems.Count() - 1;
    }

    Item* DealFromDeck() {
        if (tempShufflePool.empty()) Reset();
        Item* dealt = nullptr;
        for (int attempts = tempShufflePool.Count(); attempts > 0; --attempts) {
            if (tavrinShuffleSequentialIndex >= tempShufflePool.Count()) {
                TavrinsShuffleSelectionList(tempShufflePool, tempShufflePool.back());
                tavrinShuffleSequentialIndex = 0;
            }
            dealt = Deal(tempShufflePool[tavrinShuffleSequentialIndex++]);
            if (dealt->randomWeight > 0) break;
        }
        return dealt;
    }

    void KeepFromTheTop(Engine::List<int>& list, int last) const {
        if (list.Count() >= 2 && selectionItems[list[0]] == selectionItems[last])
            std::swap(list[0], list[Engine::Random::Range(1, list.Count())]);
    }

    Engine::List<int> tempShufflePool; // the deck
    Engine::List<int> availablePool;   // what is not in the deck yet while it is shuffled
    int sequentialIndex = 0;
    int tavrinShuffleSequentialIndex = 0;
    int currentItem = -1;
};

}
