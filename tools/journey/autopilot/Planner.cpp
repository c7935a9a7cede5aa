/*
 * Finds the swipes for the next ticks by playing them forward in a simplified run. From the hero
 * as seen, Search tries moves tick by tick: GatherThings places what can be met, Obey applies the
 * move, Advance moves the hero and lets it meet things, and Keep holds on to the better of two
 * nodes in the same state. Scores weigh prizes, swipes and hits in coins. At the end the best node
 * of the last tick is traced back through its parents to give the plan.
 */
#include "Planner.h"

#include <span>

namespace Journey {
namespace {

using Kind = Thing::Kind;

constexpr int Lanes = 3;
constexpr float FallGravity = 20;
constexpr float LaneChangeLength = 1;
constexpr float DuckSeconds = 0.6f; // a little less than the clip
constexpr float LowStep = 0.15f;
constexpr float TriggerReach = 0.7f; // triggers feel the hero's box from so far below the feet
constexpr float Leeway = 0.05f;      // seconds by which every move may be late, as nobody hits the very frame

// In coins.
constexpr float HitCost = 1000;
constexpr float SwipeCost = 0.4f;
constexpr float DelayCost = 0.002f; // of a swipe for each tick, so that of equal plans the earliest wins

/// The hero at the end of a tick, with the way that led there.
struct Node {
    int lane = 0;
    float y = 0;
    float riseSpeed = 0;
    float duckLeft = 0; // seconds
    bool isJumping = false;
    bool isGrounded = false;
    int ticksSinceSwipe = 0;

    float score = 0;
    Move move = Move::None;
    int parent = -1;

    /// Of nodes with the same key only the best is followed.
    int Key() const {
        const auto steps = [](float value, float step, int count) {
            return std::clamp(static_cast<int>(value / step + 0.5f), 0, count - 1);
        };
        // Each factor is the number of steps of the value added next, so the parts don't mix.
        // Values are rounded and clamped: a height of 1.1 becomes step 4, and a fall faster than
        // 16 counts as 16.
        int key = steps(y, 0.25f, 128);
        key = key * 32 + steps(riseSpeed + 16, 1, 32);
        key = key * 4 + steps(duckLeft, 0.2f, 4);
        key = key * (TicksBetweenSwipes + 1) + ticksSinceSwipe;
        return (key * Lanes + lane) * 2 + isJumping;
    }
};

class Search {
public:
    Search(const View& view, Aim aim)
        : view(view), aim(aim), seconds(TickSeconds * view.timeScale), stride(view.speed * seconds),
          leeway(view.speed * Leeway) {}

    Plan Run(const Plan& soFar, int ticksSinceSwipe) {
        nodes.reserve(4096);
        nodes.push_back({.lane = view.lane,
                         .y = view.feet.y,
                         .riseSpeed = view.riseSpeed,
                         .duckLeft = view.duckedFor < 0 ? 0 : DuckSeconds - view.duckedFor,
                         .isJumping = view.isJumping,
                         .isGrounded = !view.isJumping && view.riseSpeed == 0,
                         .ticksSinceSwipe = std::min(ticksSinceSwipe, TicksBetweenSwipes)});
        size_t first = 0;
        for (tick = 0; tick < TicksInSight && Back() < view.end; ++tick) {
            GatherThings();
            slots.fill({});
            const size_t last = nodes.size();
            // A tick's nodes lie side by side, and `first` moves on to where the new ones begin.
            // They are named by index, because push_back may move the vector's contents.
            for (size_t i = std::exchange(first, last); i < last; ++i) {
                // What is due before the hero can react is taken from the former plan, so until
                // then there is a single line of nodes.
                if (tick < TicksToReact) {
                    Try(i, soFar[static_cast<size_t>(tick)]);
                    continue;
                }
                for (const Move move : {Move::None, Move::Left, Move::Right, Move::Up, Move::Down})
                    if (MakesSense(nodes[i], move)) Try(i, move);
            }
        }

        Plan plan{};
        const Node* node = &*std::ranges::max_element(std::span(nodes).subspan(first), {}, &Node::score);
        // `tick` is now the number of ticks played: after 3, the last node fills plan[2] and its
        // parents plan[1] and plan[0]. The root has no parent and ends the walk.
        for (; node->parent >= 0; node = &nodes[static_cast<size_t>(node->parent)])
            plan[static_cast<size_t>(--tick)] = node->move;
        return plan;
    }

private:
    // The hero's box sweeps from `Back` to `Front` + `stride` in this tick.
    float Back() const { return view.feet.z + stride * static_cast<float>(tick) - view.size.z / 2; }
    float Front() const { return Back() + view.size.z; }

    /// Sorts what the hero can reach in this tick into the lanes, each thing where it will be by then.
    void GatherThings() {
        for (auto& lane : things) lane.clear();
        for (Thing thing : view.things) {
            const float moved = thing.speed * seconds * static_cast<float>(tick);
            // The near edge is also drawn forward by what the thing comes closer within the tick.
            // With speed -10 and 0.05 s, at tick 4, both edges move by -2 and the near one by
            // another -0.5.
            thing.min.z += moved + std::min(0.0f, thing.speed * seconds);
            thing.max.z += moved;
            // The margin ahead covers the farthest look of IsFreeForChange and of Meet; if one of
            // them is to look farther, it has to grow too.
            if (thing.max.z < Back() - leeway || thing.min.z > Front() + stride + leeway + LaneChangeLength) continue;
            for (size_t lane = 0; lane < Lanes; ++lane) {
                const float x = (static_cast<float>(lane) - 1) * view.laneWidth;
                if (thing.min.x < x + view.size.x / 2 && thing.max.x > x - view.size.x / 2)
                    things[lane].push_back(thing);
            }
        }
    }
    const std::vector<Thing>& ThingsIn(int lane) const { return things[static_cast<size_t>(lane)]; }

    bool MakesSense(const Node& node, Move move) const {
        if (move == Move::None) return true;
        if (node.ticksSinceSwipe < TicksBetweenSwipes) return false;
        if (move == Move::Up) return view.gait.jumps && node.isGrounded;
        if (move == Move::Down) return view.gait.ducks && node.duckLeft <= 0;
        return node.lane != (move == Move::Left ? 0 : Lanes - 1);
    }

    void Try(size_t parent, Move move) {
        Node node = nodes[parent];
        node.parent = static_cast<int>(parent);
        node.move = move;
        // The swipe's own tick counts as the first: if TicksBetweenSwipes were 4, a swipe at tick
        // 10 would allow the next at 14.
        node.ticksSinceSwipe = move == Move::None ? std::min(node.ticksSinceSwipe + 1, TicksBetweenSwipes) : 1;
        if (move != Move::None) node.score -= SwipeCost + DelayCost * static_cast<float>(tick);

        // A later hit costs less, as there is more time left to plan around it. The factor lies
        // between TicksInSight + 1 and 2 * TicksInSight, so two hits cost more than one, whenever
        // they come.
        const float hitCost = HitCost * static_cast<float>(2 * TicksInSight - tick);
        if (!Obey(node, move)) node.score -= hitCost;
        // A crash is sought head on, the sooner the better; a bump at the side, found by Obey,
        // costs even then.
        if (!Advance(node)) node.score += aim == Aim::Crash ? hitCost : -hitCost;
        Keep(node);
    }

    /// Returns false if the hero hits something at its side.
    bool Obey(Node& node, Move move) const {
        if (move == Move::Up && node.isGrounded) {
            node.isJumping = true;
            // With the gravity in Advance this reaches jumpHeight after jumpSeconds: 2 high in 0.5
            // s takes a speed of 8 and a gravity of 16.
            node.riseSpeed = 2 * view.gait.jumpHeight / view.gait.jumpSeconds;
            node.duckLeft = 0;
        } else if (move == Move::Down) {
            if (node.isJumping) node.riseSpeed = std::min(node.riseSpeed, -view.slamSpeed);
            node.duckLeft = DuckSeconds;
        } else if (move == Move::Left || move == Move::Right) {
            const int from = node.lane;
            // Moves from the former plan come here without MakesSense, so the lane is clamped to
            // stay a valid index.
            node.lane = std::clamp(from + (move == Move::Left ? -1 : 1), 0, Lanes - 1);
            node.duckLeft = 0;
            return IsFreeForChange(node, from, false) && IsFreeForChange(node, node.lane, true);
        }
        return true;
    }

    bool IsFreeForChange(const Node& node, int lane, bool enters) const {
        const float front = Front() + LaneChangeLength + leeway;
        const float lowest = node.y + std::min(0.0f, node.riseSpeed * (seconds + Leeway));
        return std::ranges::none_of(ThingsIn(lane), [&](const Thing& thing) {
            if (thing.kind == Kind::Prize || thing.min.z > front || thing.min.y > node.y + view.size.y) return false;
            // In the lane being left, what the hero is already beside or on doesn't hinder it, but
            // what lies ahead does.
            if (!enters && (thing.isLedOnto || thing.min.z < Front())) return false;
            return thing.TopAt(front) > std::max(lowest, view.abyss + 0.5f) + LowStep;
        });
    }

    /// Moves the hero on by a tick. Returns false if it hits something or falls.
    bool Advance(Node& node) const {
        const float before = node.y;
        const Gait& gait = view.gait;
        if (gait.falls) {
            const float gravity =
                node.isJumping ? 2 * gait.jumpHeight / (gait.jumpSeconds * gait.jumpSeconds) : FallGravity;
            node.y += (node.riseSpeed - gravity * seconds / 2) * seconds;
            node.riseSpeed -= gravity * seconds;
        }
        // Takes the height before this tick's fall, or a hero that sinks through a surface within
        // the tick would miss it.
        const float floor = FloorUnder(node, before);
        const bool fell = floor < view.abyss && gait.falls && (!node.isJumping || node.y < view.abyss + LowStep);
        node.isGrounded = node.y <= floor;
        if (node.isGrounded || fell) {
            // After a fall into the abyss the hero gets its old height back, so that the search
            // can go on from there, with the cost booked.
            node.y = fell ? before : floor;
            node.riseSpeed = 0;
            node.isJumping = false;
        }
        const bool passed = Meet(node, std::min(before, node.y), std::max(before, node.y) + view.size.y);
        node.duckLeft = std::max(0.0f, node.duckLeft - seconds);
        return passed && !fell;
    }

    float FloorUnder(const Node& node, float y) const {
        const float front = Front() + stride;
        float floor = view.gait.floor;
        for (const Thing& thing : ThingsIn(node.lane)) {
            if (thing.kind != Kind::Solid || thing.min.z > front || thing.max.z < Back() + stride) continue;
            const bool isAbove = thing.min.z < Front() && y > thing.max.y - LowStep;
            if (isAbove || (thing.isLedOnto && thing.min.y < y + view.size.y))
                floor = std::max(floor, thing.TopAt(front));
        }
        return floor;
    }

    /// Collects the prizes between those heights, and returns false if something else is there.
    bool Meet(Node& node, float low, float high) const {
        bool passed = true;
        for (const Thing& thing : ThingsIn(node.lane)) {
            if (thing.min.y > high || thing.max.z < Back()) continue;
            if (thing.kind == Kind::Prize) {
                // Counts in the tick in which the hero's front passes the near edge, so a standing
                // prize isn't counted again in the next.
                const bool isReached = thing.min.z >= Front() && thing.min.z < Front() + stride && thing.max.y > low;
                if (isReached && aim != Aim::Dodge) node.score += aim == Aim::Crash ? -thing.worth : thing.worth;
            } else if (thing.kind == Kind::Deadly) {
                if (thing.min.z < Front() + stride + leeway && thing.max.y > low - TriggerReach) passed = false;
            } else if (thing.min.z < Front() + stride + leeway && thing.max.y > low + LowStep && !thing.isLedOnto) {
                const bool slides = thing.kind == Kind::Bar && node.duckLeft > 0 && node.isGrounded;
                // A block that ends in this tick and has its near edge behind the hero is being
                // left, so sinking below its top isn't a hit.
                const bool leavesIt = thing.kind == Kind::Solid && thing.max.z < Back() + stride;
                if (!slides && !(leavesIt && thing.min.z < Back())) passed = false;
            }
        }
        return passed;
    }

    void Keep(const Node& node) {
        const int key = node.Key();
        size_t at = static_cast<size_t>(key) % slots.size();
        // Probes slot after slot for the key or a free place; when the table is full, a new state
        // is dropped.
        for (size_t tries = 0; slots[at].node != 0 && slots[at].key != key; at = (at + 1) % slots.size())
            if (++tries == slots.size()) return;
        Slot& slot = slots[at];
        // 0 can stand for a free slot because node 0 is the root, which doesn't pass through here.
        if (slot.node == 0) {
            slot = {key, nodes.size()};
            nodes.push_back(node);
        } else if (node.score > nodes[slot.node].score) {
            // Can be replaced in place, since nodes of this tick have no children yet.
            nodes[slot.node] = node;
        }
    }

    const View& view;
    const Aim aim;
    const float seconds; // of the game in a tick
    const float stride;  // the way in a tick
    const float leeway;  // as a way

    int tick = 0;
    std::array<std::vector<Thing>, Lanes> things;
    std::vector<Node> nodes; // of all ticks so far, in their order

    /// A hash table of this tick's nodes.
    struct Slot {
        int key = 0;
        size_t node = 0; // 0 in a free slot
    };
    std::array<Slot, 1021> slots;
};

}

// Search holds the view by reference, so it mustn't outlive this call.
Plan MakePlan(const View& view, Aim aim, const Plan& soFar, int ticksSinceSwipe) {
    return Search(view, aim).Run(soFar, ticksSinceSwipe);
}

}
