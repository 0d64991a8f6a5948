#pragma once

#include "app/core/util/TransformPoint.h"

namespace Zorvan {

enum class CharacterCameraMode { ThirdPerson, FirstPerson, Custom };
enum class CharacterCameraOptionType { Default, Reverse, Custom };

// Where a view begins when it gets a character: behind it, before it, or at a given place.
struct CharacterCameraOptions {
  CharacterCameraOptionType Type = CharacterCameraOptionType::Default;
  Zorvan::TransformPoint TransformPoint;

  static CharacterCameraOptions Reverse() { return {.Type = CharacterCameraOptionType::Reverse}; }
  static CharacterCameraOptions Custom(Zorvan::TransformPoint transformPoint) {
    return {CharacterCameraOptionType::Custom, transformPoint};
  }
};

struct CharacterCameraNearClipSettings {
  float PortraitNearClip = 0.1f;
  float LandscapeNearClip = 0.01f;
};

}  // namespace Zorvan
