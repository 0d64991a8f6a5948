/*
 * Makes the world's effects known to the rest of the program. Components are registered under the
 * names that scenes use for them, two screen effects are added to the render settings, and the
 * effect manager is attached to the main system. The names are plain strings, so renaming a class
 * doesn't rename its component.
 */
#include "app/world/effects/EffectsFeature.h"

#include "app/avatar/emote/EffectManager.h"
#include "app/core/MainSystem.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "app/world/effects/FxFragmentLight.h"
#include "app/world/effects/crowd/BillboardCapture.h"
#include "app/world/effects/crowd/CrowdRenderer.h"
#include "app/world/effects/mirror/InteriorMirror.h"
#include "app/world/effects/mirror/InteriorMirrorViewPlane.h"
#include "app/world/effects/overlap/OverlapArea.h"
#include "app/world/effects/overlap/OverlapAreaMesh.h"
#include "app/world/effects/overlap/OverlapAreaSphere.h"
#include "app/world/effects/overlap/OverlapCalculator.h"
#include "app/world/effects/overlap/TrafficSign.h"
#include "app/world/effects/post/MapObjectQualityController.h"
#include "app/world/effects/post/ScreenEffectFeature.h"
#include "engine/render/RenderSettings.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// The material is in place before Create is called, so Create can rely on it. Each call appends
// one more feature and nothing looks for duplicates: adding the same effect twice would leave two
// in the list.
template <class T>
void AddScreenEffect(std::string_view shader) {
  const auto feature = std::make_shared<T>();
  feature->material = Material::Create(shader);
  feature->Create();
  RenderSettings::Current().Features.push_back(feature);
}

// Kept apart from the other kinds because the crowd's layout is bound field by field.
void AddCrowdKinds() {
  ComponentKinds::Add<BillboardCapture>("BillboardCapture");
  // The strings are the names used in scene data and the pointers are the members they fill. Keep
  // both spellings as they are, "blockMargine" included; a string changed here would no longer
  // match the data. A new member of Crowd needs a line of its own to be set from a scene.
  ComponentKinds::Add<CrowdRenderer>("CrowdRenderer")
      .Group("crowd", &CrowdRenderer::Layout,
             Fields<Crowd>()
                 .Field("standInBlock", &Crowd::standInBlock)
                 .Field("standPitch", &Crowd::standPitch)
                 .Field("blockCount", &Crowd::blockCount)
                 .Field("blockMargine", &Crowd::blockMargine)
                 .Field("meshHeight", &Crowd::meshHeight)
                 .Field("unitScale", &Crowd::unitScale)
                 .Field("unitScaleBiasRange", &Crowd::unitScaleBiasRange)
                 .Field("standPosRange", &Crowd::standPosRange)
                 .Field("standOffset", &Crowd::standOffset)
                 .Field("rotationOffset", &Crowd::rotationOffset));
}

}  // namespace

void AddEffectsFeature(MainSystem& mainSystem) {
  AddEffectKinds();
  // The list keeps the order of these calls, distortion before glitch.
  AddScreenEffect<DistortionEffectFeature>("Distortion");
  AddScreenEffect<GlitchEffectFeature>("Glitch");
  // The manager is a component on the main system's own object; the main system keeps a reference
  // through which others can reach it.
  mainSystem.EffectManager = mainSystem.Owner()->Add<EffectManager>();
}

// A scene can name only kinds that have been registered, so a new effect component needs its line
// here. This touches neither the main system nor the render settings.
void AddEffectKinds() {
  AddCrowdKinds();
  ComponentKinds::Add<FxCheersBalloonController>("FxCheersBalloonController");
  ComponentKinds::Add<FxFragmentLight>("FxFragmentLight");
  ComponentKinds::Add<InteriorMirror>("InteriorMirror");
  ComponentKinds::Add<InteriorMirrorViewPlane>("InteriorMirrorViewPlane");
  ComponentKinds::Add<MapObjectQualityController>("MapObjectQualityController");
  ComponentKinds::Add<OverlapArea>("OverlapArea");
  ComponentKinds::Add<OverlapAreaMesh>("OverlapAreaMesh");
  ComponentKinds::Add<OverlapAreaSphere>("OverlapAreaSphere");
  ComponentKinds::Add<OverlapCalculator>("OverlapCalculator");
  ComponentKinds::Add<TrafficSign>("TrafficSign");
}

}  // namespace Zorvan
