/*
 * Turns takes into animation files and emote thumbnails. The constructors only hand a `Commission`
 * its name, its work and the works it depends on; `act` is called inside the work, so an emote
 * builds its take once for the clips and once more for the picture. A looping emote goes through
 * `WriteLoop`, which wraps the loop in a way in and a way out; everything else goes straight to
 * `WriteClip`.
 */
#include "studio/motions/kit/Motion.h"

#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/ModelData.h"
#include "studio/avatar/kit/Mannequin.h"

namespace Zorvan::Studio::Acting {

using namespace Tailoring;

namespace {

void WriteClip(Work& work, const std::string& name, const Take& take) {
  ModelData model;
  for (const Joint& joint : Joints()) {
    model.Add(ModelNode{.Name = joint.Name, .Parent = joint.Parent, .Position = joint.Offset});
  }
  // The face meshes hang below this node because `Take::ToClip` addresses its blend shape tracks
  // as "head_GP/" plus the mesh name.
  const int face = model.Add(ModelNode{.Name = "head_GP"});
  for (const char* feature : {"eye_obj", "eyebrow_obj", "mouth_obj"}) {
    model.Add(ModelNode{.Name = feature, .Parent = face});
  }
  const AnimationClip clip = take.ToClip(name);
  model.Animations.push_back({name, clip.Tracks(), clip.Events()});
  work.Write("Avatar/motion/" + name + ".anim", WriteGlb(model));
}

void WriteLoop(Work& work, const std::string& name, const Take& loop) {
  const Pose first = loop.At(0);
  Take start, end(first);
  // Standing lowers the hips by only .003, so this picks loops that sit or lie. Their start then
  // takes .45 + .4 = .85 seconds instead of .4, and the end gets the same detour.
  if (first.Shift.Y < -.3f) {
    // The way to the ground leads through a squat.
    const Pose squat = Standing()
                           .Move({0, -.33, -.13})
                           .Turn({20, 0, 0})
                           .Bend({16, 0, 0})
                           .Look({-20, 0, 0})
                           .Arms({{.2, .85, .27}, {}, Down});
    start.To(.45, squat);
    end.To(.45, squat);
  }
  start.To(.4, first);
  // The event lands on the moment `first` is reached; the short hold keeps it from being the
  // clip's very last instant.
  if (!loop.Opening().empty()) start.Event(loop.Opening()).Hold(.02);
  WriteClip(work, name + "_start", start);
  WriteClip(work, name + "_loop", loop);
  WriteClip(work, name + "_end", end.Rest(.4));
}

}  // namespace

Motion::Motion(const std::string& name, std::function<Take()> act, std::source_location where) {
  Commission{"motion/" + name, [=](Work& work) { WriteClip(work, name, act()); }, {},
             where.file_name()};
}

Emote::Emote(const std::string& name, std::function<Take()> act, Picture picture,
             std::source_location where) {
  const auto record = [=](Work& work) {
    const Take take = act();
    take.IsLoop() ? WriteLoop(work, name, take) : WriteClip(work, name, take);
  };
  Commission{"motion/" + name, record, {}, where.file_name()};

  const auto shoot = [=](Work& work) {
    const Take take = act();
    Mannequin actor(work);
    actor.WearOutfit(Mannequin::Actor());
    actor.Hide("arm_obj");
    if (!picture.Prop.empty()) actor.Wear(picture.Prop, "hand_attach_R");
    actor.Strike(take.ToClip(name), take.PosterTime());
    const View bust{{.04, 1.08, .05}, .45, picture.Turn};
    const View view = picture.ShowsLegs ? actor.Whole(picture.Turn) : bust;
    work.Write("Avatar/emote/" + name + ".png", actor.Photograph(view)->EncodePng());
  };
  // The motion itself is not listed, since `shoot` works out the take again instead of reading the
  // written clip.
  std::vector<std::string> after = Mannequin::Actor();
  if (!picture.Prop.empty()) after.push_back(picture.Prop);
  Commission{"motion/" + name + "/picture", shoot, after, where.file_name()};
}

}  // namespace Zorvan::Studio::Acting
