// The nets of both goals as a library of its own computes them. It knows one net, that of the goal in front of x; who is in
// the other one is turned by half. Metres and seconds.
#pragma once

#include <cstdint>

extern "C" {

void MatchGoalNetInit();                               // at rest
void MatchGoalNetQuit();
void MatchGoalNetReset();                              // at rest again
std::int32_t MatchGoalNetIsMoving();                   // after the last step; never before it was touched
void MatchGoalNetUpdateDelta(float seconds);
void MatchGoalNetImpulseIn(float x, float y, float z, float radius);     // a ball in the goal, at its place in the world
void MatchGoalNetImpulseOut(float x, float y, float z, float radius);    // one that comes from outside
std::int32_t MatchGoalNetGetNetVertexCount();
void MatchGoalNetGetNetVertices(float* places);        // x, y, z of each
void MatchGoalNetGetNetST(float* places);              // s, t on the picture of each
std::int32_t MatchGoalNetGetNetIndexCount();
void MatchGoalNetGetNetIndices(std::uint16_t* triangles);

}
