#pragma once

namespace Engine {

class DrawList;

namespace InterfaceDrawing {
/// Step 7 of the frame: sizes, notices of them, and vertices of what has changed.
void Prepare();
/// Adds the canvases of the camera that draws now, or those that lie on the screen itself.
void AddTo(DrawList& list);
}

}
