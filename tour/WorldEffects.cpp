#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/world/effects/EffectManager.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "app/world/effects/post/ScreenEffectFeature.h"
#include "engine/render/Material.h"
#include "engine/render/RenderSettings.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

Ref<SceneObject> Put(Tour& tour, const std::string& name, Vector3 position, float yaw = 0) {
  EffectManager& effects = *MainSystem::Instance()->EffectManager;
  const Quaternion rotation = Quaternion::FromEuler({0, yaw, 0});
  return tour.Await(effects.GenerateEffectAsync("effect/" + name, position, rotation))->Owner();
}

void ClearAway() {
  MainSystem::Instance()->EffectManager->Clear();
}

void ShowMirrorAndSign(Tour& tour, SceneObject* player) {
  Put(tour, "traffic_sign", {-0.6f, 0, -5.5f}, -90)->SetLocalScale({2.6f, 1, 1});
  Put(tour, "wall_mirror", {0.8f, 0.96f, -4.2f}, 199);
  tour.Show("a-sign-leads-to-a-mirror");
  tour.App().WalkTo(player, {0, 0, -5.8f});
  tour.Show("before-the-mirror");
  ClearAway();
}

void ShowBalloon(Tour& tour, Vector3 above) {
  const Ref balloon = Put(tour, "cheers_balloon", above)->Get<FxCheersBalloonController>();
  balloon->SetExpansionRatio(0.6f, true);
  tour.Show("a-balloon-over-the-crowd");
  const Task<> burst = balloon->StartBurstAsync(1);
  tour.Show("the-balloon-bursts");
  tour.Await(burst);
}

void ShowScreenEffects(Tour& tour) {
  for (const auto& feature : RenderSettings::Current().Features) {
    const auto* effect = dynamic_cast<ScreenEffectFeature*>(feature.get());
    if (!effect) continue;
    effect->material->SetFloat("_Strength", 0.5f);
    tour.Show("screen-effect-" + effect->material->Shader());
    effect->material->SetFloat("_Strength", 0);
  }
}

}  // namespace

void WorldEffects(Tour& tour) {
  Visitor& visitor = tour.Arrive(10101);
  visitor.StandAt({0, 0, -8});
  const Ref<SceneObject> player = visitor.Player()->Owner();
  ShowMirrorAndSign(tour, player);

  const Vector3 here = player->Position();
  for (const std::string name : {"heart", "note", "star", "petals", "firework"}) {
    Put(tour, name, here + Vector3{0, 1.76f, 0});
    tour.Show("effect-" + name);
    ClearAway();
  }

  tour.Await(MainSystem::Instance()->RemoteAssets->LoadSceneAsync("area/plaza_night.scene"));
  Put(tour, "audience", {4.1f, 0, 3.5f}, 180);
  Put(tour, "fragment_light", here + Vector3{-1, 0, 1.8f});
  ShowBalloon(tour, here + Vector3{0, 2.2f, 0});
  ShowScreenEffects(tour);
}

}  // namespace Zorvan
