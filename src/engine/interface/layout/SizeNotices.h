#pragma once

namespace Engine {

class Rectangle;

/// Tells components that the size of their rectangle has changed.
namespace SizeNotices {
void Add(const Rectangle& rectangle);
/// Before each picture: notices may change sizes again.
void Send();
}

}
