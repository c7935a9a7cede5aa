/*
 * Builds the shapes that dress a plot: daubs and spills, works, yard and garden. Each starts from
 * an empty shape and passes it through small helpers, which draw with the colour and place the
 * shape has at that moment, so both must be set before the call. Helpers that move the place set
 * it back to the identity when done. Daubs and works are built round the attraction's foot, the
 * rest in the island's space, for which the plot's foot is mirrored first. Plots are told apart by
 * address, so callers must pass the elements of Plots themselves and not copies.
 */
#include "places/Island.h"
#include "places/Scenery.h"

// What lies round an attraction at each of its levels.
namespace Models {
namespace {

constexpr Colour32 Timber = Hex(0xE9A766), Water = Hex(0x9FE3E8);

void AddPole(Shape& shape, Vector3 from, Vector3 to, float radius) {
    shape.Tube({from, to}, [&](float) { return Vector2(radius); }, 4, {}, Normalised(Vector3(0.2f, 0.1f, 1)));
}

/// Every so many degrees along a plot's share of the rim. `add` gets the direction and a number from 0 to 1.
void AlongRim(const Plot& plot, float step, const std::function<void(Vector3 out, float chance)>& add) {
    // Half a step is left free at either end, so that the rows of two neighbouring plots don't
    // collide. The grove, from 45 to 135 degrees, with a step of 27 gets 58.5, 85.5 and 112.5. The
    // step is part of the seed, so rows of different spacing differ in their chances too.
    for (float degrees = plot.groundFrom + step / 2; degrees < plot.groundTo; degrees += step)
        add(OnIsland(degrees, 1), Chance(degrees * 0.37f + step));
}

/// A band that runs over the rim and ends in a round tip.
void AddRunOverRim(Shape& shape, Vector3 out, float from, float half, float length) {
    // `out` must be level and of length 1, or the band's width and its distance from the middle
    // would be scaled with it.
    const Vector3 side = Cross(out, Up) * half;
    // Along the ground, up to the rim, over it and down. The length counts from the ground's level
    // and must exceed 0.14, or the last stretch would run upwards.
    const Vector3 way[]{out * from + Up * 0.03f, out * (IslandRadius - 0.06f) + Up * 0.03f,
                        out * (IslandRadius + 0.07f) - Up * 0.14f, out * (IslandRadius + 0.07f) - Up * length};
    for (size_t i = 0; i + 1 < std::size(way); ++i)
        shape.Quad(way[i] + side, way[i] - side, way[i + 1] - side, way[i + 1] + side, Up);
    shape.Ball(way[3], Vector3(half * 1.15f), 6, 3);
}

void AddPuddle(Shape& shape, Vector3 middle, float radius, float ragged) {
    constexpr int Sides = 16;
    const auto rim = [&](int side) {
        const float turn = 2 * Pi * static_cast<float>(side) / Sides;
        return middle + Round(turn, radius * (1 + ragged * std::sin(turn * 5 + middle.x * 9)));
    };
    for (int side = 0; side < Sides; ++side) shape.Triangle(middle, rim(side + 1), rim(side));
}

void AddBlossom(Shape& shape, Vector3 middle, float size, Colour32 petals) {
    Outline outline;
    // Ten points, by turns far out and at 0.68 of that, make five petals. The ring is computed on
    // the ground and stood upright by using its z as height.
    for (int i = 0; i < 10; ++i) {
        const Vector3 out = Round(Pi * static_cast<float>(i) / 5 + middle.x * 5, size * (i % 2 ? 0.68f : 1));
        outline.emplace_back(middle.x + out.x, middle.y + out.z);
    }
    shape.colour = Unlit(petals);
    shape.Flat(outline, middle.z, true);
    // Gold petals get a pale heart, since a gold one would not show on them. It sits 0.02 nearer
    // to the viewer at -z.
    shape.colour = Unlit(petals == Gold ? Paper : Gold);
    shape.Flat(Oval(Vector2(middle), Vector2(size * 0.35f), 5), middle.z - 0.02f, true);
}

// Goes round the four colours, so 5 gives the second again. The number must not be negative, as
// the remainder would then be an index before the array.
Colour32 FestiveColour(const Island& island, int number) {
    const Colour32 colours[]{island.world->accent, Paper, island.bloom, Gold};
    return colours[number % 4];
}

void AddBloomingBush(Shape& shape, const Island& island, Vector3 foot, float size) {
    shape.colour = Lerp(island.world->leaf, island.world->rockTop, 0.22f);
    shape.Ball(foot + Up * size * 0.45f, {size * 1.25f, size, size}, 7, 4);
    // A chance below 1 gives 0, 1 or 2, which leaves gold out. The x of the foot is the seed, so
    // the three blossoms of a bush share one colour.
    const Colour32 petals = FestiveColour(island, static_cast<int>(Chance(foot.x) * 3));
    // Shares of the bush's size. The depth of -1.02 puts them just in front of its ball, where
    // leaves can't swallow them.
    for (const Vector2 at : {Vector2(-0.65f, 0.65f), Vector2(0.1f, 1.15f), Vector2(0.68f, 0.6f)})
        AddBlossom(shape, foot + Vector3(at, -1.02f) * size, 0.06f + size * 0.17f, petals);
}

void AddBunting(Shape& shape, const Island& island, Vector3 from, Vector3 to) {
    // A span of 3.6 gets ten flags. One under 0.18 rounds to none, and then the loop doesn't run
    // and nothing is divided by zero.
    const int flags = RoundToInt(Length(to - from) / 0.36f);
    const auto at = [&](int flag) {
        const float share = static_cast<float>(flag) / static_cast<float>(flags);
        // The string sags most at half way, by 1.5 * 0.25 = 0.375, however long it is, and not at
        // all at its ends.
        return from + (to - from) * share - Up * (1.5f * share * (1 - share));
    };
    for (int flag = 0; flag < flags; ++flag) {
        shape.colour = Unlit(FestiveColour(island, flag));
        shape.Triangle(at(flag), at(flag + 1), (at(flag) + at(flag + 1)) * 0.5f - Up * 0.36f);
        shape.colour = Ink;
        shape.Quad(at(flag), at(flag + 1), at(flag + 1) + Up * 0.03f, at(flag) + Up * 0.03f);
    }
}

// The lamp reaches 0.44 above `height`. Its cap starts at 0.25, just under the lantern's upper
// edge at 0.26, so that no slit shows between them.
void AddLampPost(Shape& shape, const WorldPalette& world, Vector3 foot, float height) {
    shape.colour = Ink;
    AddPole(shape, foot, foot + Up * height, 0.045f);
    shape.colour = Unlit(GoldCentre);
    shape.Lathe(foot + Up * height, {{0.08f, 0}, {0.15f, 0.26f}}, 6);
    shape.colour = world.roof;
    shape.Lathe(foot + Up * height, {{0.22f, 0.25f}, {0, 0.44f}}, 6);
}

/// The raccoons' sign, on a flat that looks along -z.
void AddMaskSign(Shape& shape, Vector3 middle, float size, Colour32 paint) {
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [&](float x, float y) { return Vector2(middle) + Vector2(side * x, y) * size; };
        Outline half = Blob({at(-0.06f, 0.06f), at(0.4f, 0.36f), at(0.8f, 0.16f), at(1, -0.24f), at(0.45f, -0.34f)}, 3);
        // One half is the mirror image of the other, which turns the direction of its outline
        // round. Reversing the points makes both run the same way again.
        if (side > 0) std::ranges::reverse(half);
        shape.colour = Unlit(paint);
        shape.Flat(half, middle.z, true);
        // The pupil is drawn before the eye because it shares the mask's paint. Depth, not order,
        // puts it in front: mask at 0, eye at -0.03, pupil at -0.06.
        shape.Flat(Oval(at(0.42f, -0.01f), Vector2(0.08f * size), 8), middle.z - 0.06f, true);
        shape.colour = Unlit(RaccoonEye);
        shape.Flat(Oval(at(0.45f, 0), Vector2(0.19f, 0.14f) * size, 10), middle.z - 0.03f, true);
    }
}

void AddStripedBoard(Shape& shape, Vector3 middle, float half, float degrees) {
    constexpr float Height = 0.19f;
    shape.place = Place(middle, AngleAxis(degrees, {0, 0, 1}), One);
    shape.colour = Unlit(Paper);
    shape.Box(Zero, {half, Height, 0.03f}, 0);
    shape.colour = Unlit(Danger);
    // A stripe leans over 0.38 from its first corner to its last, and the condition keeps that
    // within the board. With a half length of 0.9 they start at -0.86, -0.44, -0.02 and 0.4; a
    // fifth at 0.82 would stick out.
    for (float x = -half + 0.04f; x + 0.38f < half; x += 0.42f)
        shape.Flat({{x, -Height}, {x + 0.2f, -Height}, {x + 0.38f, Height}, {x + 0.18f, Height}}, -0.05f, true);
    shape.place = Matrix(1);
}

void AddPaintPot(Shape& shape, Vector3 foot, float tilt) {
    shape.place = Place(foot, FromEuler(0, -25, tilt), One);
    shape.colour = Paper;
    shape.Lathe(Zero, {{0, 0}, {0.17f, 0}, {0.24f, 0.4f}}, 8, true);
    shape.colour = Danger;
    shape.Lathe(Zero, {{0.26f, 0.32f}, {0.26f, 0.44f}, {0, 0.42f}}, 8, true);
    shape.place = Matrix(1);
}

void AddRaccoonFlag(Shape& shape, Vector3 foot, float height, float lean) {
    shape.place = Place(foot, AngleAxis(lean, {0, 0, 1}), One);
    shape.colour = Ink;
    AddPole(shape, Zero, Up * height, 0.045f);
    // Multiplied onto the pole's place, so the cloth leans with the pole. The sign of the lean
    // picks the side to which it flies, by mirroring x; a lean of 0 counts as negative. The mask
    // is drawn in the same place and is mirrored along.
    shape.place = shape.place * Place(Up * (height - 0.45f), NoRotation, {lean > 0 ? 1 : -1, 1, 1});
    shape.colour = Unlit(Danger);
    shape.Flat(
        {{0, -0.38f}, {1.3f, -0.42f}, {1.08f, -0.18f}, {1.35f, 0.02f}, {1.1f, 0.16f}, {1.28f, 0.42f}, {0, 0.38f}}, 0,
        true);
    AddMaskSign(shape, {0.56f, 0, -0.04f}, 0.48f, Ink);
    shape.place = Matrix(1);
}

}

// Plots count degrees in the game's space, whose x is mirrored here, hence Pi minus the angle: 0
// degrees, the game's +x, comes out at -x.
Vector3 OnIsland(float degrees, float radius) { return Round(Pi - degrees * Pi / 180, radius); }

Shape Daubs(const Plot& plot) {
    Shape shape;
    if (&plot == &GatePlot) {
        AddMaskSign(shape, {0, 1.6f, -0.2f}, 1, Danger);
        // The boards cross at different depths, 0.1 apart, so that neither cuts through the other.
        AddStripedBoard(shape, {0, 0.72f, -0.45f}, 1.35f, 12);
        AddStripedBoard(shape, {0, 0.72f, -0.55f}, 1.35f, -10);
    } else if (&plot == &GrovePlot) {
        AddRaccoonFlag(shape, {0.2f, 0, -0.6f}, 3.9f, 6);
        AddPaintPot(shape, {0.5f, 0.1f, -1.5f}, 0);
    } else {
        // The plot's foot is in the game's space but the shape is in the models', so this side
        // points from the attraction towards the middle of the island.
        const float side = plot.foot.x > 0 ? 1 : -1;
        AddStripedBoard(shape, {0, 0.7f, -1.3f}, 0.9f, 21 * side);
        AddStripedBoard(shape, {0, 0.7f, -1.4f}, 0.9f, -17 * side);
        if (side < 0) AddRaccoonFlag(shape, {0.2f, 0, 0}, 3.4f, -7);
        AddPaintPot(shape, {side * 0.95f, 0.22f, -1.8f}, 78 * side);
    }
    return shape;
}

Shape Spills(const Plot& plot) {
    Shape shape;
    shape.colour = Unlit(Danger);
    // Two in front of the attraction, and 0.03 above the ground, since two surfaces at one height
    // would flicker.
    const Vector3 front = Mirror(plot.foot) + Vector3(0, 0.03f, -2);
    AddPuddle(shape, front, 0.62f, 0.22f);
    AddPuddle(shape, front + Vector3(-0.85f, 0, -0.3f), 0.2f, 0);
    AlongRim(plot, 27, [&](Vector3 out, float chance) {
        // Paint runs over the front rim alone. The grove's share lies wholly at the back, so it
        // has just the two puddles.
        if (out.z > 0) return;
        AddPuddle(shape, out * 5.15f + Up * 0.035f, 0.36f, 0.2f);
        AddRunOverRim(shape, out, 5.2f, 0.11f, 0.45f + 0.5f * chance);
        // A thinner, shorter run beside the first. The shift to the side makes the direction a
        // little too long, so it is brought back to length 1.
        AddRunOverRim(shape, Normalised(out + Cross(out, Up) * 0.03f), 5.2f, 0.08f, 0.3f);
    });
    return shape;
}

Shape Works(const Plot& plot, const WorldPalette& world) {
    Shape shape;
    if (&plot == &GrovePlot) {
        // The grove is replanted with saplings, 1.9 to 2.9 high, where the other plots get a
        // scaffold.
        for (const Vector3 foot : {Vector3(0.9f, 0, -1), Vector3(0, 0, -0.9f), Vector3(-1, 0, -0.5f)}) {
            const float height = 1.9f + Chance(foot.x + 2);
            shape.colour = Timber;
            AddPole(shape, foot, foot + Up * height, 0.05f);
            shape.colour = Lerp(world.leaf, world.rockTop, 0.35f);
            for (const float leaf : {-0.24f, 0.0f, 0.24f})
                shape.Ball(foot + Vector3(leaf, height - std::abs(leaf), 0), {0.2f, 0.27f, 0.2f}, 6, 4);
        }
        return shape;
    }
    const bool isGate = &plot == &GatePlot;
    const float half = isGate ? 1.3f : 0.95f;
    const float height = isGate ? 2.3f : 3;
    const float front = isGate ? -0.45f : -1.1f;
    shape.colour = Timber;
    for (const float x : {-half, half}) AddPole(shape, {x, 0, front}, {x, height, front}, 0.06f);
    // A brace from the left end of the lower deck to the right end of the upper one. Its shares of
    // the height must match those of the decks below: with a height of 3 they lie at 1.26 and
    // 2.52.
    AddPole(shape, {-half, height * 0.42f, front}, {half, height * 0.84f, front}, 0.04f);
    shape.colour = world.boxTrim;
    for (const float deck : {0.42f, 0.84f}) shape.Box({0, height * deck, front}, {half + 0.2f, 0.05f, 0.22f}, 0);

    const Vector3 foot(half * 0.3f, 0, front - 0.8f);
    // The ladder leans back to within 0.15 of the scaffold's front and ends at 0.55 of its height,
    // above the lower deck at 0.42. The rungs are placed by shares of this same vector, so they
    // follow if it changes.
    const Vector3 reach(0.1f, height * 0.55f, 0.65f);
    const Vector3 rung(0.36f, 0, 0);
    shape.colour = world.stem;
    AddPole(shape, foot, foot + reach, 0.035f);
    AddPole(shape, foot + rung, foot + rung + reach, 0.035f);
    for (const float up : {0.2f, 0.4f, 0.6f, 0.8f}) AddPole(shape, foot + reach * up, foot + rung + reach * up, 0.03f);
    shape.colour = world.building;
    for (const Vector2 brick : {Vector2(-0.7f, 0.11f), Vector2(-0.26f, 0.11f), Vector2(-0.5f, 0.34f)})
        shape.Box({brick, front - 0.6f}, {0.2f, 0.11f, 0.14f}, 0);
    return shape;
}

Shape Yard(const Plot& plot, const WorldPalette& world) {
    Shape shape;
    const Vector3 door = Mirror(plot.foot) + Vector3(0, 0.025f, -0.9f);
    shape.colour = world.kerb;
    // Stones run forwards from the door and drift towards the middle, by a tenth of the door's x
    // each. They end before the path's outer edge, or 2.5 in front of the door. The gate's door at
    // z -2.5 gets stones there, at -3.2 and at -3.9; the next, at -4.6, would be too far out.
    for (Vector3 stone = door; Length(stone) < 4.3f && stone.z > door.z - 2.5f;
         stone += Vector3(-door.x * 0.1f, 0, -0.7f))
        AddPuddle(shape, stone, &plot == &GatePlot ? 0.33f : 0.27f, 0);
    if (&plot == &GatePlot) {
        for (const float side : {-1.0f, 1.0f})
            AddLampPost(shape, world, Mirror(plot.foot) + Vector3(side * 1.55f, 0, -0.3f), 1.35f);
        return shape;
    }
    // Empty until the first post stands, so that the fence starts without a rail. The building's
    // 105 degrees get 14 posts and 13 rails, and the fence is open between plots.
    std::optional<Vector3> last;
    AlongRim(plot, 7.5f, [&](Vector3 out, float) {
        const Vector3 post = out * (IslandRadius - 0.3f);
        shape.colour = Paper;
        AddPole(shape, post, post + Up * 0.5f, 0.06f);
        if (last) AddPole(shape, *last + Up * 0.36f, post + Up * 0.36f, 0.035f);
        last = post;
    });
    return shape;
}

Shape Garden(const Plot& plot, const Island& island) {
    const WorldPalette& world = *island.world;
    const Vector3 foot = Mirror(plot.foot);
    Shape shape;
    // Two bushes on either side of the front. Straight ahead is 4.71, which stays free for the
    // stones.
    for (const float turn : {3.4f, 3.95f, 5.5f, 6.0f})
        AddBloomingBush(shape, island, foot + Round(turn, 1.3f), 0.24f + 0.13f * Chance(turn + foot.x));
    AlongRim(plot, 13, [&](Vector3 out, float chance) {
        if (out.z > -0.3f) return;
        shape.colour = Lerp(world.leaf, world.rockTop, 0.22f);
        // Greenery that hangs from the rim, in clumps that shrink on the way down. A chance of 0
        // gives three, at 0, 0.24 and 0.48; a chance near 1 gives five.
        for (float fall = 0; fall < 0.5f + 0.6f * chance; fall += 0.24f) {
            const float size = 0.27f - 0.17f * fall;
            const Vector3 leaf = out * (IslandRadius - 0.05f) + Vector3(0.08f * std::sin(fall * 13), -fall, 0);
            shape.Ball(leaf, {size * 1.25f, size, size}, 6, 3);
        }
        // Spread over 40 numbers, so that all four colours come up.
        const Colour32 petals = FestiveColour(island, static_cast<int>(chance * 40));
        AddBlossom(shape, out * (IslandRadius + 0.1f) + Vector3(0, -0.3f * chance, -0.25f), 0.13f, petals);
        AddBlossom(shape, out * (3.1f + chance) + Up * 0.12f, 0.11f, petals);
    });
    if (&plot == &GatePlot) {
        // A spring that falls over the rim, and turns to spray before it could be seen behind home's ship.
        constexpr float fall = 2.5f;
        const Vector3 out = OnIsland(plot.groundFrom + 11, 1);
        // The pale disc is the wider one and lies lower, so that it shows as a rim of 0.13 round
        // the water.
        shape.colour = Unlit(Paper);
        AddPuddle(shape, out * 3.7f + Up * 0.02f, 0.85f, 0.04f);
        shape.colour = Unlit(Water);
        AddPuddle(shape, out * 3.7f + Up * 0.04f, 0.72f, 0.04f);
        // Lifts the fall's start, which lies within the pool, just above the water: 0.03 + 0.015
        // against 0.04. The shift holds for the spray and the streaks as well.
        shape.place = Place(out * 0.03f + Up * 0.015f, NoRotation, One);
        AddRunOverRim(shape, out, 4, 0.3f, fall);
        shape.colour = Unlit(Paper);
        // x and y are offsets from the foot of the fall and z is the radius of the ball, not a
        // depth.
        for (const Vector3 drop : {Vector3(-0.3f, -0.05f, 0.3f), Vector3(0.28f, 0, 0.26f), Vector3(0, -0.25f, 0.36f),
                                   Vector3(-0.2f, -0.75f, 0.13f), Vector3(0.25f, -0.65f, 0.1f)})
            shape.Ball(out * (IslandRadius + 0.1f) + Vector3(drop.x, drop.y - fall, 0), Vector3(drop.z), 7, 4);
        for (const Vector2 streak : {Vector2(-0.16f, 0.5f), Vector2(0.03f, 1.1f), Vector2(0.18f, 0.35f)}) {
            const Vector3 top = out * (IslandRadius + 0.12f) + Vector3(streak.x, -streak.y, 0);
            AddPole(shape, top + Up * 0.2f, top - Up * 0.4f, 0.03f);
        }
    } else if (&plot != &GrovePlot) {
        // Flags from a mast behind the gate to the attraction, and on to the rim.
        const float side = foot.x > 0 ? 1 : -1;
        // The two masts stand at different distances because the gate is not in the middle: at x
        // -0.4 for the building and at 2.1 for the landmark.
        const Vector3 mast(foot.x - side * (side > 0 ? 1.5f : 3.2f), 0, 1.2f);
        shape.colour = Paper;
        AddPole(shape, mast, mast + Up * 3.5f, 0.045f);
        shape.colour = Unlit(Gold);
        shape.Ball(mast + Up * 3.55f, Vector3(0.1f), 6, 4);
        const Vector3 post(side * 5.35f, 0, 0.6f);
        shape.colour = Paper;
        AddPole(shape, post, post + Up * 1.7f, 0.045f);
        // Both strings use the same point above the attraction, so that they look like one.
        AddBunting(shape, island, mast + Up * 3.4f, foot + Vector3(0, 2.6f, 0.5f));
        AddBunting(shape, island, foot + Vector3(0, 2.6f, 0.5f), post + Up * 1.65f);
    }
    return shape;
}

}
