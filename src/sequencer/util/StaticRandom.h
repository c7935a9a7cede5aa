#pragma once

/// The sequencer's own generator, so that what sequences draw leaves the game's draws alone. Safe from any thread.
namespace Pentaro::Orrin::StaticRandom {

int Next(int maxValue);               // [0, maxValue)
int Next(int minValue, int maxValue); // [minValue, maxValue); a range that runs backwards throws
bool NextBool();
double NextDouble(); // [0, 1)
double NextDouble(double minValue, double maxValue);
float NextFloat(float minValue, float maxValue);

}
