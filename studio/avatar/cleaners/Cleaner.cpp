/*
 * Builds vacuum cleaners and the motion that they share. ModelOf sews pack, wand and hose; FixWand
 * then puts the wand in place and BendHose gives the straight hose its joints and weights. The
 * movement work writes clips for the same node names, so one set of clips drives every cleaner.
 * HoseTo shapes the hose both at rest and in the clips, which keeps them consistent. The
 * constructor registers the work for the model and, if a picture is named, a photograph that
 * depends on it.
 */
#include "studio/avatar/cleaners/Cleaner.h"

#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/avatar/cleaners/Wand.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio::Tailoring {

namespace {

constexpr const char* Folder = "Halloween/Ingame/Item/";
constexpr const char* Back = "back_attach";
constexpr int HoseJoints = 9;
constexpr float HoseLength = .4f;

// The attachment point in the coordinates of the body at rest. Its inverse brings wand and hose
// into the coordinates of the model.
Frame BackPoint() {
  const Joint& point = AttachPoint(Back);
  return BindPose()[point.Parent] * Frame{.At = point.Offset};
}

// Links the joints of the model to the tracks of the clips, so both must take their names from
// here.
std::string HoseJoint(int index) {
  return "hose_" + std::to_string(index);
}

// From the pack to the wand's tail, hanging in a bow.
std::vector<Frame> HoseTo(const Frame& wand) {
  const Vector3 tail = wand * Vector3{0, 0, WandTail};
  // At least .1, so that the hose still bows when the wand is close. At a distance of .4 the slack
  // is .2, and the second point lies .15 to the right of the outlet and .12 below it.
  const float slack = std::max(.1f, Vector3::Distance(HoseOutlet, tail) * .5f);
  const Vector3 ways[] = {HoseOutlet, HoseOutlet + Vector3{.75f, -.6f, 0} * slack,
                          tail - wand.Turn * Vector3::Forward() * slack * 1.2f, tail};
  // A cubic Bezier curve. Its third point lies straight behind the tail, so the hose arrives along
  // the wand's own direction.
  const auto at = [&](float t) {
    const float s = 1 - t;
    return ways[0] * (s * s * s) + ways[1] * (3 * s * s * t) + ways[2] * (3 * s * t * t) +
           ways[3] * (t * t * t);
  };
  std::vector<Frame> joints;
  Quaternion turn;
  for (int i = 0; i < HoseJoints; ++i) {
    const float t = i / (HoseJoints - 1.f);
    // The direction comes from two points around t, clamped so that the first and last joint look
    // to one side only.
    const Vector3 along = at(std::min(t + .02f, 1.f)) - at(std::max(t - .02f, 0.f));
    // Turns the previous joint's frame by the shortest way to the new direction, which avoids
    // sudden twists. The joints therefore have to be computed in order.
    turn = Quaternion::FromToRotation(turn * Vector3::Forward(), along) * turn;
    joints.push_back({at(t), turn});
  }
  return joints;
}

// --- The model: a rigid pack, a wand that is a node of its own, and a hose that bends.

void SewHose(Tailor& t, const Cleaner::Look& look) {
  const auto tube = [&](float from, float to, float radius, Paint paint, int rings) {
    Rings path;
    for (int i = 0; i <= rings; ++i)
      path.push_back({{0, 0, from + (to - from) * i / rings}, radius});
    t.Loft(path, paint, {8, 0, {}, 1, [](Vector3) { return Vector3::Up(); }});
  };
  // Sewn straight along Z, to be bent by its joints. The 8 sections of the far version match the 8
  // gaps between joints.
  tube(0, HoseLength, .0145f, look.Hose, t.IsFar ? 8 : 24);
  if (t.IsFar) return;
  constexpr int ribs = 12;
  for (int i = 0; i < ribs; ++i) {
    const float z = HoseLength * (i + .5f) / ribs;
    tube(z - .006f, z + .006f, .019f, look.Ribs, 1);
  }
}

void BendHose(ModelData& model) {
  const int hose = model.FindNode("hose");
  MeshData& mesh = model.Meshes[model.Nodes[hose].Mesh];
  const std::vector<Frame> rest = HoseTo(WandAtRest());
  const Frame intoBack = BackPoint().Inverse();
  for (int i = 0; i < HoseJoints; ++i) {
    const Frame place = intoBack * rest[i];
    // No parent is given: each joint gets its full place in the model, just as the clips do, and
    // not one relative to the joint before.
    const int joint =
        model.Add(ModelNode{.Name = HoseJoint(i), .Position = place.At, .Rotation = place.Turn});
    model.Nodes[hose].Bones.push_back(joint);
    const float z = HoseLength * i / (HoseJoints - 1);
    // Undoes the joint's place on the straight hose, so the last one moves by -.4.
    mesh.BindPoses.push_back(Matrix4::TRS({0, 0, -z}, {}));
  }
  model.Nodes[hose].RootBone = model.Nodes[hose].Bones[HoseJoints / 2];
  for (const Vector3 place : mesh.Positions) {
    const float along = Math::Clamp01(place.Z / HoseLength) * (HoseJoints - 1);
    // The upper limit keeps from + 1 a valid joint at the very end. For Z = .13, along is 2.6,
    // which gives joint 2 a weight of .4 and joint 3 one of .6; at Z = .4 joint 8 takes it all.
    const int from = std::min(static_cast<int>(along), HoseJoints - 2);
    const float share = along - from;
    mesh.Skin.push_back({{std::uint16_t(from), std::uint16_t(from + 1)}, {1 - share, share}});
  }
}

void FixWand(ModelData& model) {
  const int wand = model.FindNode("wand");
  const Frame rest = BackPoint().Inverse() * WandAtRest();
  model.Nodes[wand].Position = rest.At;
  model.Nodes[wand].Rotation = rest.Turn;
  // Children of the wand, in its coordinates, so that they follow its movement.
  for (const auto& [name, place] :
       {std::pair{"FxAttachPoint", Vector3{0, 0, WandMouth}},
        std::pair{"RightHandIKPoint", RightGrip}, std::pair{"LeftHandIKPoint", LeftGrip}})
    model.Add(ModelNode{.Name = name, .Parent = wand, .Position = place});
}

ModelData ModelOf(const Cleaner::Look& look) {
  const Vector3 back = BackPoint().At;
  ModelData model = Tailor::Sew(
      [&](Tailor& t) {
        look.Pack(t);
        t.Piece("wand");
        // Sew makes the model relative to the attachment point. Shifting by that point first
        // leaves wand and hose around their own origins, as FixWand and BendHose expect.
        t.Within(back, {}, [&] { look.Wand(t); });
        t.Piece("hose");
        t.Within(back, {}, [&] { SewHose(t, look); });
      },
      {0xffffff}, Back);
  FixWand(model);
  BendHose(model);
  return model;
}

// The keys in this text must match the names of the files written by the constructor and by the
// movement work.
std::string ThingOf(const std::string& name, const Cleaner::Look& look) {
  return "root model=Ingame/Item/" + name +
         ".glb\n"
         "Animator controller=@Ingame/Item/Cleaner.controller\n"
         "HalloweenGadget fxVacuumTemplate=@Ingame/Fx/Vacuum.thing\n"
         "node wand\n"
         "  object fxPlayerAttack active=false at=0,0," +
         std::to_string(WandMouth) + " turn=90,0,0\n    ParticleSystem " + look.Sparks + "\n";
}

// --- How all of them move.

ModelAnimation Clip(const char* name, std::span<const WandKey> path, float seconds) {
  ModelAnimation clip{.Name = name};
  const auto track = [&](const std::string& node, const std::function<Frame(float)>& at) {
    AnimationTrack move{.Path = node, .Kind = TrackKind::Position}, turn{.Path = node};
    // Thirty steps a second and at least one, which also keeps the division below valid. Idle, at
    // .1 seconds, gets 3 steps and 4 keys.
    const int steps = std::max(1, Math::RoundToInt(seconds * 30));
    for (int i = 0; i <= steps; ++i) {
      const float time = seconds * i / steps;
      const Frame place = BackPoint().Inverse() * at(time);
      move.Times.push_back(time);
      turn.Times.push_back(time);
      move.Values.insert(move.Values.end(), {place.At.X, place.At.Y, place.At.Z});
      const Quaternion q = place.Turn;
      turn.Values.insert(turn.Values.end(), {q.X, q.Y, q.Z, q.W});
    }
    clip.Tracks.push_back(std::move(move));
    clip.Tracks.push_back(std::move(turn));
  };
  // An empty path means the wand at rest, which is how Idle is made.
  const auto wandAt = [&](float time) { return path.empty() ? WandAtRest() : WandAt(path, time); };
  track("wand", wandAt);
  for (int i = 0; i < HoseJoints; ++i)
    track(HoseJoint(i), [&](float time) { return HoseTo(wandAt(time))[i]; });
  return clip;
}

const Commission movement("cleaners/movement", [](Work& work) {
  ModelData model;
  // Nodes without meshes are enough here, since the tracks find their targets by name.
  model.Add(ModelNode{.Name = "wand"});
  for (int i = 0; i < HoseJoints; ++i) model.Add(ModelNode{.Name = HoseJoint(i)});
  model.Animations = {Clip("Idle", {}, .1f),
                      Clip("InhaleDust", Inhaling(), Inhaling().back().Seconds),
                      Clip("FightOff", FightingOff(), FightingOff().back().Seconds)};
  work.Write(std::string(Folder) + "CleanerMotion.glb", WriteGlb(model));
  work.Write(std::string(Folder) + "Cleaner.controller",
             R"(clip Idle key=@Ingame/Item/CleanerMotion.glb#Idle
clip InhaleDust key=@Ingame/Item/CleanerMotion.glb#InhaleDust
clip FightOff key=@Ingame/Item/CleanerMotion.glb#FightOff
layer Cleaner ease=0.2
  state Idle clip=Idle loop=true
  state InhaleDust clip=InhaleDust
    to Idle exit=1 fade=0.1
  state FightOff clip=FightOff
    to Idle exit=1 fade=0.1
)");
});

}  // namespace

Cleaner::Cleaner(const std::string& name, Look look, const std::string& picture,
                 std::source_location where) {
  const std::string work = "cleaners/" + name;
  // Inside the lambdas, work is the parameter and no longer the name above.
  const auto make = [=](Work& work) {
    work.Write(Folder + name + ".glb", WriteGlb(ModelOf(look)));
    work.Write(Folder + name + ".thing", ThingOf(name, look));
  };
  // The location is filled in where a cleaner is declared, so this passes on that file and not
  // this one.
  Commission{work, make, {}, where.file_name()};
  if (picture.empty()) return;
  const auto shoot = [=](Work& work) {
    Mannequin mannequin(work);
    // Must come before Wear, whose key leaves out the Halloween folder.
    AssetLoader::Current().AddFolder(work.Folder() + "/Halloween");
    mannequin.Wear("Ingame/Item/" + name + ".glb", Back);
    mannequin.Strike(Acting::Standing());
    work.Write("Basics/item/" + picture + ".png",
               mannequin.Photograph({{.05, .79, -.15}, .262, 155})->EncodePng());
  };
  Commission{work + "/picture", shoot, {work}, where.file_name()};
}

}  // namespace Zorvan::Studio::Tailoring
