#pragma once

namespace Engine {

/// Registers fonts and how texts are set.
void RegisterText();

}
