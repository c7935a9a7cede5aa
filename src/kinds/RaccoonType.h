/*
 * Lists the kinds of raccoon, numbered from zero as written.
 */
#pragma once

namespace Brenvik::Velmora {

enum class RaccoonType : int { Basic, Big, Runner, Flyer, TeamworkBig, MadScientist, FighterPilot, Floatie, Cocoking };

}
