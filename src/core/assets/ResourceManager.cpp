/*
 * Guards the content lookup against an empty id, which gives null without a search.
 */
#include "core/assets/ResourceManager.h"

#include "engine/content/Content.h"

namespace Brenvik {

Engine::Object* ResourceManager::Load(std::string_view id, const Engine::Type* type) {
    return id.empty() ? nullptr : Engine::Content::LoadObject(id, type);
}

}
