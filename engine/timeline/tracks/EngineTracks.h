#pragma once

// The kinds of tracks that every app has (docs/timeline.md), each in a file of its own.
namespace Zorvan {

void AddActivationTrack();
void AddLightTrack();
void AddMaterialTrack();
void AddMotionTrack();
void AddSoundTrack();
void AddValueTrack();

inline void AddEngineTracks() {
  AddActivationTrack();
  AddLightTrack();
  AddMaterialTrack();
  AddMotionTrack();
  AddSoundTrack();
  AddValueTrack();
}

}  // namespace Zorvan
