/*
 * Declares the single call that registers the classes of the videos and the reward wheel.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterVideos();

}
