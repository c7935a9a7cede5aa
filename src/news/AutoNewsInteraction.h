/*
 * Lets the news screen work with the automatic-news manager through the general NewsInteraction
 * interface.
 */
#pragma once

#include "news/NewsInteraction.h"
#include "news/VqAutoNewsManager.h"

namespace Brenvik::Velmora {

class AutoNewsInteraction : public NewsInteraction {
public:
    Engine::Wired<VqAutoNewsManager> autoNewsManager;

    NewsManager& GetNewsManager() const override { return *autoNewsManager; }
};

}
