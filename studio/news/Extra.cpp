/*
 * Dresses a mannequin in an outfit and freezes it at one moment of a clip, as a figure in a
 * picture. `Enter` places a stand, has `Dressed` put the clothes on a body below it and strikes
 * the pose. `Sources` names the works whose files this loads, so its conditions have to follow
 * those in `Dressed` and `Enter`.
 */
#include "studio/news/Extra.h"

#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/model/Model.h"
#include "studio/avatar/kit/Mannequin.h"

namespace Zorvan::Studio {

namespace {
constexpr const char* Body = "ch004_bdy_001";
}

std::unique_ptr<Tailoring::Mannequin> Dressed(const Outfit& outfit, const std::string& prop,
                                              const Work& work, SceneObject* stand) {
  auto figure = std::make_unique<Tailoring::Mannequin>(work, stand);
  figure->Wear(Body);
  for (const std::string& part : outfit.Parts) figure->Wear("avatar/" + part);
  // These parts of the body are hidden under every outfit; `Covered` lists what a particular one
  // hides besides.
  for (const char* mesh : {"torso_obj", "hip_obj", "foot_obj"}) figure->Hide(mesh);
  for (const std::string& mesh : outfit.Covered) figure->Hide(mesh);
  figure->WearSkin(outfit.Skin);
  if (!outfit.Hat.empty()) figure->Wear("avatar/" + outfit.Hat, "head_attach");
  if (!prop.empty()) figure->Wear(prop, "hand_attach_R");
  return figure;
}

void Extra::Enter(const Work& work) const {
  SceneObject* stand = SceneObject::Create("extra");
  stand->SetPositionAndRotation(Feet, Quaternion::FromEuler({0, Yaw, 0}));
  const auto figure = Dressed(Wears, Prop, work, stand);
  const auto motion = AssetLoader::Current().Load<Model>("motion/" + Motion + ".anim");
  figure->Strike(*motion->Clips().front(), Seconds);
}

std::vector<std::string> Extra::Sources() const {
  // An emote that loops is one work with three clips; sitting has a work for each.
  const bool isLoopOfEmote = Motion.ends_with("_loop") && Motion != "sit_loop";
  // The flag counts as 0 or 1, and "_loop" has five letters: "cheer_loop" needs "motion/cheer",
  // while "sit_loop" and "wave" keep their full names.
  std::vector<std::string> works{Body, "avatar/skin/ch004_skn_" + Wears.Skin,
                                 "motion/" + Motion.substr(0, Motion.size() - isLoopOfEmote * 5)};
  for (const std::string& part : Wears.Parts) works.push_back("avatar/" + part);
  if (!Wears.Hat.empty()) works.push_back("avatar/" + Wears.Hat);
  if (!Prop.empty()) works.push_back(Prop);
  return works;
}

}  // namespace Zorvan::Studio
