// Finds out in which order things are drawn, and draws them. Only cameras use it.
#pragma once

namespace engine {

class Camera;
class Painter;

// Brings the order up to date with what happened since the last time.
void SortAllDrawn();

// Draws all that a camera sees, from the bottom up, with its masks; without a camera, what lies over all of
// them.
void DrawAllSeen(const Camera* camera, Painter& painter);

}  // namespace engine
