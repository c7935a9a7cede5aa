#pragma once

namespace Brenvik {

/// The timeline's tracks and its short form in content.
void RegisterTimelineTracks();

}
