/*
 * Numbers the drawing contexts without using a number twice, so holders of handles can tell
 * whether their context is still the open one.
 */
#include "engine/drawing/Graphics.h"

namespace Engine::Graphics {
namespace {
int contexts = 0;
bool contextIsOpen = false;
}

int Context() { return contextIsOpen ? contexts : 0; }
void ContextOpened() {
    ++contexts;
    contextIsOpen = true;
}
void ContextClosed() { contextIsOpen = false; }

}
