/*
 * Takes pictures of effects that stand in the world and of those laid over the whole screen, at
 * three places in turn. World effects come from the one EffectManager and screen effects from the
 * shared render settings, so what a step switches on stays for later pictures unless it is cleared
 * or set back.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/EffectManager.h"
#include "app/core/MainSystem.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "app/world/effects/post/ScreenEffectFeature.h"
#include "engine/render/Material.h"
#include "engine/render/RenderSettings.h"
#include "tour/Arrivals.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


// Runs the app until the effect is there and returns the object that carries it, on which a caller
// can look up components. The name is completed here: "heart" asks for "effect/heart".
Ref<SceneObject> Put(Tour& tour, const std::string& name, Vector3 position, float yaw = 0) {
  EffectManager& effects = *MainSystem::Instance()->EffectManager;
  const Quaternion rotation = Quaternion::FromEuler({0, yaw, 0});
  return tour.Await(effects.GenerateEffectAsync("effect/" + name, position, rotation))->Owner();
}

void ClearAway() {
  MainSystem::Instance()->EffectManager->Clear();
}

void ShowSign(Tour& tour, Visitor& visitor) {
  visitor.StandAt({0.9f, 0, 23.5f});
  tour.Show("a-sign-points-to-the-river");
  visitor.WalkTo({0.7f, 0, 26});
  tour.Show("the-sign-answers");
}

// The mirror hangs at z -4.2 and the player walks to z -5.8, which leaves 1.6 between them along
// that axis.
void ShowMirror(Tour& tour, SceneObject* player) {
  Put(tour, "wall_mirror", {0.8f, 0.96f, -4.2f}, 199);
  tour.App().WalkTo(player, {0, 0, -5.8f});
  tour.Show("before-the-mirror");
  ClearAway();
}

void ShowBalloon(Tour& tour, Vector3 above) {
  const Ref balloon = Put(tour, "cheers_balloon", above)->Get<FxCheersBalloonController>();
  balloon->SetExpansionRatio(0.6f, true);
  tour.Show("a-balloon");
  // The burst is started, pictured while under way and then awaited, so that it is over before the
  // visitor travels on.
  const Task<> burst = balloon->StartBurstAsync(1);
  tour.Show("the-balloon-bursts");
  tour.Await(burst);
}

void ShowScreenEffects(Tour& tour) {
  for (const auto& feature : RenderSettings::Current().Features) {
    // The list holds features of other kinds too; for those the cast gives null and they are
    // passed over.
    const auto* effect = dynamic_cast<ScreenEffectFeature*>(feature.get());
    if (!effect) continue;
    effect->material->SetFloat("_Strength", 0.5f);
    tour.Show("screen-effect-" + effect->material->Shader());
    // Back to nothing, or this effect would also lie over the pictures of the next ones.
    effect->material->SetFloat("_Strength", 0);
  }
}

}  // namespace

void WorldEffects(Tour& tour) {
  Visitor& visitor = tour.Arrive(Plaza);
  ShowSign(tour, visitor);
  visitor.StandAt({0, 0, -8});
  const Ref<SceneObject> player = visitor.Player()->Owner();
  ShowMirror(tour, player);

  // Read after the walk to the mirror, so the effects below appear over the spot where the player
  // stopped, 1.76 above its position.
  const Vector3 here = player->Position();
  for (const std::string name : {"heart", "note", "star", "petals", "firework"}) {
    Put(tour, name, here + Vector3{0, 1.76f, 0});
    tour.Show("effect-" + name);
    ClearAway();
  }

  visitor.GoTo(Riverside);
  visitor.StandAt({3, 0, 135}, 22);
  tour.Show("fans-wait-at-the-hall");
  // The position is asked for after StandAt, so the balloon hangs 2.2 above the new place and not
  // the old one.
  ShowBalloon(tour, visitor.Position() + Vector3{0, 2.2f, 0});

  visitor.GoTo(Conservatory);
  visitor.StandAt({0.3f, 0, -8.4f}, 18);
  tour.Show("a-fragment-of-light");
  ShowScreenEffects(tour);
}

}  // namespace Zorvan
