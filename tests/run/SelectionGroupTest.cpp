/*
 * Checks which entries a weighted group hands out, and in what order. A helper builds a group with
 * lettered entries and another joins successive draws into a string, so order and frequency can be
 * tested as properties of text. The helper seeds the random numbers each time it builds a group,
 * which makes the drawn letters repeatable.
 */
#include "run/track/SelectionGroup.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Brenvik::Velmora {
namespace {

using Letters = SelectionGroup<SelectionItem<char>>;

/// The entries are a, b, c and so on.
Letters GroupOf(SelectionGroupMode mode, std::initializer_list<int> weights) {
    Engine::Random::Seed(7);
    Letters group;
    group.selectionMode = mode;
    char letter = 'a';
    for (int weight : weights) group.selectionItems.push_back({.itemValueInternal = letter++, .randomWeight = weight});
    return group;
}

std::string Draw(Letters& group, int count) {
    std::string drawn;
    for (int i = 0; i < count; ++i) drawn += group.GetItem()->ItemValue();
    return drawn;
}

}

TEST(SelectionGroupTest, ADeckDealsEachEntryOnceAndNoneTwiceInARow) {
    Letters group = GroupOf(SelectionGroupMode::TavrinsShuffle, {10, 10, 40});
    const std::string drawn = Draw(group, 900);
    EXPECT_EQ(std::ranges::adjacent_find(drawn), drawn.end());
    for (size_t deck = 0; deck < drawn.size(); deck += 3)
        ASSERT_THAT(drawn.substr(deck, 3), testing::UnorderedElementsAre('a', 'b', 'c'));

    // Of 900 draws in decks of three, indices 2, 5, 8 and so on close the 300 decks. An even
    // shuffle would put c last about 100 times, so fewer than 50 shows that weight 40 against 10
    // pulls it forward.
    int heavyComesLast = 0;
    for (size_t last = 2; last < drawn.size(); last += 3) heavyComesLast += drawn[last] == 'c';
    EXPECT_LT(heavyComesLast, 50) << "of 300";
}

TEST(SelectionGroupTest, ModesAndWeightsDecideWhatCanCome) {
    using Mode = SelectionGroupMode;
    struct Case {
        Letters group;
        const char* expression;
    } cases[]{
        {GroupOf(Mode::Sequential, {1, 1, 1}), "(abc)+"},
        {GroupOf(Mode::Repeat, {1, 1}), "a+"},
        {GroupOf(Mode::Probability, {0, 0, 5}), "c+"},
        {GroupOf(Mode::Random, {0, 5}), ".*(ab|ba).*"},
        {GroupOf(Mode::Permutation, {1, 1, 1}), "(abc)+|(acb)+|(bac)+|(bca)+"},
        {GroupOf(Mode::TavrinsShuffle, {10, 0, 10}), "[ac]+"},
        {GroupOf(Mode::TavrinsShuffle, {0, 0}), "[ab]+"},
        {GroupOf(Mode::TavrinsShuffle, {10}), "a+"},
    };
    for (auto& [group, expression] : cases) {
        // The expression must match the whole string, and 60 draws hold exactly 20 rounds of
        // three.
        EXPECT_THAT(Draw(group, 60), testing::MatchesRegex(expression));
        EXPECT_EQ(GroupOf(group.selectionMode, {}).GetItem(), nullptr);
    }
}

}
