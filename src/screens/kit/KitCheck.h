#pragma once

#include <string>

namespace Engine {
class ContentCheck;
}

namespace Brenvik::Velmora {

/// Teaches the content checker the kit's promises: a button sinks and sounds, and a label's key has a text.
void AddKitChecks();

/// Notes a mistake of the object that is looked at if `en.json` lacks a text with this key.
void CheckText(const std::string& key, Engine::ContentCheck& check);

}
