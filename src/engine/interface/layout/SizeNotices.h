#pragma once

namespace Engine {

class Rectangle;

/// Tells components that the size of their rectangle has changed.
namespace SizeNotices {
void Add(const Rectangle& rectangle);
/// Sends them, before each picture: notices may change sizes again.
void Send();
}

}
