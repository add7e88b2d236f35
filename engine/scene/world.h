// The steps of a frame that belong to objects and components. Only the frame calls them.
#pragma once

namespace engine::world {

// First-frame hooks, until none is due.
void RunFirstFrames();
// Fixed steps, then frame hooks, of all running components that have had their first frame.
void RunFrames();
// Late hooks, by priority.
void RunLateFrames();
// Takes away what is marked, with what stands below it.
void RunDestruction();
// Unloads and loads scenes.
void RunSceneChanges();

// Reaches every live component; one that throws does not keep the others from hearing it.
void TellFocus(bool focused);
void TellPause(bool paused);
// Tells the end, then takes all scenes away, kept roots last. Nothing can be created from then on.
void Quit();
// Everything as at the start, for the next test.
void Reset();

}  // namespace engine::world
