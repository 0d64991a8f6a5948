/*
 * Turns the one table of lamp groups into the text of a thing and into looped animations, and
 * models the pools of light on the floor. Thing writes an object for each head with its beam
 * inside; AddMoves writes rotation tracks that address the same heads by name. Both take their
 * names from HeadName and the groups, so the two outputs fit together only while they are made
 * from the same table. The move functions are pure: they get a head's place in its group and a
 * phase, and return a lean in degrees.
 */
#include "studio/shows/LightRig.h"

#include "engine/math/Quaternion.h"
#include "studio/kit/ModelMaker.h"
#include "studio/shows/Script.h"

namespace Zorvan::Studio::LightRig {

namespace {

// A quarter of a beat apart, as a move lasts eight beats.
constexpr int KeysOfAMove = 32;

std::string HeadName(const Group& group, int head) {
  return std::string(group.Name) + "_" + std::to_string(head);
}

// How far each head leans towards the audience, and to the side; `turn` runs from 0 to 360.
using Move = Vector3 (*)(const Group& group, float place, float turn);

// On the performers.
Vector3 Stage(const Group& group, float place, float turn) {
  // Tilted lamps shine upwards, and a turn around z tips those the other way than hanging ones,
  // hence 16 here against -26 below.
  if (group.Tilt != 0) return {10 + 4 * Sin(turn), 0, place * 16};
  // The front group hangs at z = 7.4 and leans back, the back group at 13.9 leans forward, so both
  // aim between them.
  const float lean = group.At.Z < 10 ? -14 : 24;
  return {lean + 3 * Sin(turn), 0, place * -26};
}

Vector3 Fan(const Group& group, float place, float turn) {
  const float spread = 28 + 22 * Sin(turn);
  return {(group.Tilt != 0 ? 6 : 32) + 14 * Cos(turn), 0, place * spread};
}

Vector3 Cross(const Group& group, float place, float turn) {
  const float side = static_cast<int>((place + 1) * 3.5f) % 2 ? 1 : -1;
  // Two full swings in a loop; a whole number is needed for the end to meet the start.
  return {group.Tilt != 0 ? 12.f : 26.f, 0, side * 34 * Sin(turn * 2)};
}

Vector3 Wave(const Group& group, float place, float turn) {
  // The phase differs by 300 degrees from one end of the group to the other, so the nod travels
  // along it.
  return {(group.Tilt != 0 ? 8 : 30) + 22 * Sin(turn + place * 150), 0, place * 22};
}

// These names become the names of the animations, and timelines ask for them, as the intermission
// does for lights_wave.
constexpr std::pair<const char*, Move> Moves[] = {
    {"lights_stage", Stage}, {"lights_fan", Fan}, {"lights_cross", Cross}, {"lights_wave", Wave}};

}  // namespace

std::string Thing() {
  std::string text;
  for (const Group& group : Groups) {
    std::string beams;
    // The controller names its beams ahead of the objects themselves, so this list has to match
    // the names written in the loop below.
    for (int i = 0; i < group.Count; ++i) beams += (i ? ";" : "") + HeadName(group, i) + "_beam";
    text += std::string("object ") + group.Name +
            "\n  VolumetricLightGroupController amplitude=0 volumetricLights=" + beams + "\n";
    for (int i = 0; i < group.Count; ++i) {
      const Vector3 at = group.At + group.Step * static_cast<float>(i);
      // The beam is a child of the head: the animation turns the head, while the beam keeps its
      // own turn, 90 for hanging lamps and 90 - 180 = -90 for those on the floor.
      text += "  object " + HeadName(group, i) + " at=" + Text(at.X) + "," + Text(at.Y) + "," +
              Text(at.Z) + "\n    object " + HeadName(group, i) +
              "_beam turn=" + Text(90 - group.Tilt) + ",0,0 scale=" + Text(group.Length * 2) +
              "\n      MeshRenderer shape=beam shader=Beam shadows=off\n        material "
              "_Width=0.2 _WidthOuter=" +
              Text(group.Width) + " _Loss=1 _Glow=0.4\n      VolumetricLightBeam meshRenderer=.\n";
    }
  }
  return text;
}

ModelData Pools() {
  constexpr int Columns = 18, Rings = 3;
  Kit kit;
  const auto light = kit.Of(Finish::Light);
  for (int pool = 0; pool < 13; ++pool) {
    const float radius = .8f + pool % 3 * .3f;
    // Steps of 137.5 degrees scatter the pools without lining them up, at distances from 2.2 to
    // 8.2.
    const auto here = kit.At(Toward(pool * 137.5f, 2.2f + pool * .5f));
    const auto disc = [=](float u, float v) { return Toward(u * -360, (1 - v) * radius); };
    int index = 0;
    for (Point& point : kit.Surface(Columns, Rings, disc, Paint())) {
      // Nearly even, with a soft rim.
      const float inwards = static_cast<float>(index++ / (Columns + 1)) / Rings;
      const float strength = .42f * std::min(1.f, inwards * 2.2f);
      point.Tint = Color(strength, strength, strength);
    }
  }
  return MakeModel(std::move(kit), {.BakeReach = 0});
}

void AddMoves(ModelData& model, float secondsOfABeat) {
  std::vector<std::pair<const Group*, int>> heads;
  for (const Group& group : Groups) {
    const int parent = model.Add(ModelNode{.Name = group.Name});
    for (int i = 0; i < group.Count; ++i) {
      model.Add(ModelNode{.Name = HeadName(group, i), .Parent = parent});
      heads.emplace_back(&group, i);
    }
  }
  for (const auto& [name, move] : Moves) {
    ModelAnimation animation{.Name = name};
    for (const auto& [group, head] : heads) {
      AnimationTrack track{.Path = group->Name + ("/" + HeadName(*group, head)),
                           .Kind = TrackKind::Rotation};
      // From -1 at the first head to 1 at the last; a group needs at least two heads, or this
      // divides by zero.
      const float place = head * 2.f / (group->Count - 1) - 1;
      // Includes key 32, at 360 degrees, which repeats the first pose and closes the loop.
      for (int key = 0; key <= KeysOfAMove; ++key) {
        const float share = static_cast<float>(key) / KeysOfAMove;
        Vector3 lean = move(*group, place, share * 360);
        // The moves count a lean towards the audience as positive, but the same turn around x
        // sends an upward beam the other way.
        if (group->Tilt != 0) lean.X = -lean.X;
        const Quaternion turn = Quaternion::FromEuler(lean);
        track.Times.push_back(share * 8 * secondsOfABeat);
        track.Values.insert(track.Values.end(), {turn.X, turn.Y, turn.Z, turn.W});
      }
      animation.Tracks.push_back(std::move(track));
    }
    model.Animations.push_back(std::move(animation));
  }
}

}  // namespace Zorvan::Studio::LightRig
