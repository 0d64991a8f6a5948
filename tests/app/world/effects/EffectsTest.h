/*
 * Gives effect tests their base: the constructor adds the effect kinds before Make builds a thing
 * from text and finds its component.
 */
#pragma once

#include "app/world/effects/EffectsFeature.h"
#include "engine/scene/Thing.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {

class EffectsTest : public RenderTest {
 protected:
  EffectsTest() { AddEffectKinds(); }

  template <class T>
  static T* Make(const std::string& text, Vector3 position = {}) {
    return Thing::FromFile(text, "Test.thing")->Instantiate(position, {})->GetInChildren<T>();
  }
};

}  // namespace Zorvan
