// TEMPORARY: hplayer looks at the cleaners and motions here.
#include "engine/animation/AnimationClip.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Model.h"
#include "engine/render/Still.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// Renders a strip of 300-pixel pictures of a mannequin wearing a cleaner, one per requested time,
// and writes it as a PNG. Each picture gets its own scene: the actor dresses, strikes the wearer's
// motion at that time, and then the cleaner's own clip is laid over the nodes its tracks name, so
// it wins where both move a node. The STRIP lines at the end register these jobs with the sources
// they are made from.
void Strip(Work& work, const std::string& cleaner, const std::string& motion,
           const std::string& ownClip, std::vector<float> times, float turn) {
  Painter painter(300 * int(times.size()), 300);
  int x = 0;
  for (const float time : times) {
    Mood mood;
    mood.ToSun = {.4, .55, .75};
    mood.ShadowReach = 0;
    Still still(mood);
    SceneObject* stand = SceneObject::Create("stand");
    Mannequin actor(work, stand);
    AssetLoader::Current().AddFolder(work.Folder() + "/Halloween");
    actor.WearOutfit(Mannequin::Actor());
    actor.Hide("arm_obj");
    actor.Wear("Ingame/Item/" + cleaner + ".glb", "back_attach");
    actor.Strike(*AssetLoader::Current().Load<AnimationClip>("motion/" + motion), time);
    const auto own = AssetLoader::Current().Load<AnimationClip>("Ingame/Item/CleanerMotion.glb#" + ownClip);
    for (const AnimationTrack& track : own->Tracks()) {
      SceneObject* node = stand->FindDescendant(track.Path);
      float v[4];
      track.Sample(time, v);
      if (track.Kind == TrackKind::Position) node->SetLocalPosition({v[0], v[1], v[2]});
      if (track.Kind == TrackKind::Rotation) node->SetLocalRotation({v[0], v[1], v[2], v[3]});
    }
    // Turn swings the eye round the upright axis at 6.5 from the target, and the narrow view of 14
    // degrees keeps perspective slight.
    const Vector3 toCamera = Quaternion::FromEuler({-8, turn, 0}) * Vector3::Forward();
    const auto picture = still.Take({.Width = 300, .Height = 300, .Eye = Vector3{0, .72, 0} + toCamera * 6.5f,
                                     .Target = {0, .72, 0}, .FieldOfView = 14,
                                     .Background = Color(.45f, .42f, .55f), .Samples = 2});
    painter.Draw(*picture, Rect(x, 0, 300, 300));
    x += 300;
  }
  // The commissions' names start with "preview/", which is eight characters, so
  // "preview/idle_front" becomes "Preview/idle_front.png".
  work.Write("Preview/" + work.Name().substr(8) + ".png", painter.ToTexture()->EncodePng());
}

// Starts from the same Mannequin::Actor() list that Strip dresses the actor in; keep the rest in
// step with what Strip loads.
std::vector<std::string> Sources(const std::string& cleaner, const std::string& motion) {
  std::vector<std::string> after = Mannequin::Actor();
  after.push_back("cleaners/" + cleaner);
  after.push_back("cleaners/movement");
  after.push_back("motion/" + motion);
  return after;
}

// The id serves both as the constant's name and, as a string, in the commission's name. The times
// come last as the variadic part, because their commas are bare once TIMES has expanded.
#define STRIP(id, cleaner, motion, clip, turn, ...)                                      \
  const Commission id{"preview/" #id,                                                    \
                      [](Work& work) { Strip(work, cleaner, motion, clip, __VA_ARGS__, turn); }, \
                      Sources(cleaner, motion)};
#define TIMES(...) std::vector<float>{__VA_ARGS__}
// The inhale and attack times are key times of Inhaling() and FightingOff() in Wand.cpp, so those
// pictures show the wand's set positions.
STRIP(idle_front, "VaccumCleaner01", "clean", "Idle", 25, TIMES(0, .9))
STRIP(idle_back, "VaccumCleaner01", "clean", "Idle", 155, TIMES(0, .9))
STRIP(inhale_front, "VaccumCleaner01", "clean_rubbish", "InhaleDust", 35, TIMES(.14, .3, .5, .7, 1.06, 1.36))
STRIP(inhale_back, "VaccumCleaner01", "clean_rubbish", "InhaleDust", 150, TIMES(.14, .3, .5, .7, 1.06, 1.36))
STRIP(attack_front, "VaccumCleaner01", "attack", "FightOff", 35, TIMES(.14, .34, .46, .58, .74, 1.12, 1.34))
STRIP(attack_back, "VaccumCleaner01", "attack", "FightOff", 200, TIMES(.14, .34, .46, .58, .74, 1.12, 1.34))
STRIP(damage_front, "VaccumCleaner01", "take_damage", "Idle", 40, TIMES(.1, .2, .3, .42, .57, .87, 1.1, 1.26))

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
