#pragma once

// Each folder of the engine names its components in a file of its own, such as PhysicsKinds.cpp.
namespace Zorvan {

void AddAnimationKinds();
void AddAudioKinds();
void AddCameraKinds();
void AddNavigationKinds();
void AddPhysicsKinds();
void AddRealtimeKinds();
void AddRenderKinds();
void AddVideoKinds();
void AddTimelineKinds();

void AddEngineKinds();

}  // namespace Zorvan
