// A wall of paper lanterns on either side of the stage. Each takes its colour from one dot of a
// small picture, so a timeline that shifts the picture lets waves of light run across all of them.
#include "studio/shows/LanternWall.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/kit/Kit.h"
#include "studio/shows/ShowSong.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

using namespace LanternWall;

constexpr int Sides = 8, Rings = 8;
constexpr Vector2 Size{.43f, .5f};

// Columns count from left to right over both sides, so a wave in the picture crosses the stage
// without a break. Columns 4 and 5 are the innermost, at x = -6.75 and 6.75; column 0 has out = 4
// and stands at -11.07, and .72 farther forward than they do.
Vector3 PlaceOf(int column, int row) {
  const bool isRight = column >= Columns / 2;
  const float out = isRight ? column - Columns / 2.f : Columns / 2.f - 1 - column;
  return {(isRight ? 1 : -1) * (6.75f + out * 1.08f), 2 + row * 1.16f,
          StagePlan::HalfLength - .9f - out * .18f};
}

void AddLantern(MeshData& mesh, Vector3 center, Vector2 dot) {
  // The lanterns share one mesh, so the indices of each have to start at the points already there.
  const auto first = static_cast<std::uint32_t>(mesh.Positions.size());
  for (int ring = 0; ring <= Rings; ++ring) {
    const float up = 180.f * ring / Rings;
    for (int side = 0; side <= Sides; ++side) {
      // Only the half that the audience sees.
      const Vector3 out = Toward(90 + 180.f * side / Sides, Sin(up)).WithY(-Cos(up));
      mesh.Positions.push_back(center + Vector3{out.X * Size.X, out.Y * Size.Y, out.Z * Size.X});
      mesh.Normals.push_back(out);
      // The same dot for all 81 points gives the lantern one even colour.
      mesh.Uvs.push_back(dot);
      const bool isCap = ring == 0 || ring == Rings;
      // Dark caps, then rings of 1 and .8 in turn, like ribs. The last factor is 1 where the paper
      // faces the front (out.Z = -1) and .5 at its edges.
      const float light = isCap ? .12f : (ring % 2 ? 1 : .8f) * (.5f - .5f * out.Z);
      mesh.Colors.push_back(Color(light, light, light).To32());
    }
  }
  for (int ring = 0; ring < Rings; ++ring) {
    for (int side = 0; side < Sides; ++side) {
      // A ring has Sides + 1 = 9 points, so the point above is 9 further on. The first square is
      // made of the triangles 0, 1, 9 and 1, 10, 9.
      const std::uint32_t corner = first + ring * (Sides + 1) + side, above = corner + Sides + 1;
      for (const std::uint32_t index : {corner, corner + 1, above, corner + 1, above + 1, above})
        mesh.Indices.push_back(index);
    }
  }
}

std::string Model() {
  MeshData mesh{.Name = "wall"};
  for (int column = 0; column < Columns; ++column) {
    for (int row = 0; row < Rows; ++row) {
      // Aims at the middle of a dot in frame 0, away from its neighbours. The picture is 10 * 32 =
      // 320 dots wide, so an offset of 1/32 moves each lantern by 10 dots, to its own dot in the
      // next frame.
      AddLantern(mesh, PlaceOf(column, row),
                 {(column + .5f) / (Columns * Frames), (row + .5f) / Rows});
    }
  }
  ModelData model;
  const int paper = model.Add(ModelMaterial{.Name = "paper",
                                            .Shader = "Unlit",
                                            .Floats = {{"_Glow", .75f}},
                                            .Keywords = {"_DOUBLESIDED_ON"}});
  const int shape = model.Add(std::move(mesh));
  // The timeline and the thing of the intermission find the mesh by this name.
  model.Add(ModelNode{.Name = "lanterns", .Mesh = shape, .Materials = {paper}});
  return WriteGlb(model);
}

// How bright a lantern is, from 0 to 1, and beyond that in the accent's colour.
float LightAt(int pattern, float step, int column, int row) {
  // Counted from the middle of the wall: across runs from -4.5 to 4.5 and up from -2.5 to 2.5.
  const float across = column - (Columns - 1) / 2.f, up = row - (Rows - 1) / 2.f;
  const float turn = step * 360;
  switch (pattern) {
    case Glimmer:
      return .42f + .2f * Sin(turn + column * 97 + row * 151);
    case Rise:
      // Each row lags 60 degrees behind the one below, so the light climbs. The fourth power
      // narrows it to a band between .2 and 1.7.
      return .2f + 1.5f * std::pow(.5f + .5f * Sin(turn - row * 60 - std::abs(across) * 20), 4.f);
    case Ripple:
      return .15f +
             1.8f * std::pow(.5f + .5f * Sin(turn * 2 - std::sqrt(across * across + up * up) * 52),
                             3.f);
    default:
      // step * 8 is the frame's number, so light and dark swap with each frame. The eight frames
      // are an even number, which lets the loop close.
      return static_cast<int>(step * 8 + column + row) % 2 ? 1.7f : .18f;
  }
}

std::string Patterns(const ShowSong& song) {
  const auto picture = std::make_shared<Texture>(Columns * Frames, Rows);
  std::vector<Color32> dots;
  // Rows outside and columns inside, because SetPixels gets the dots line by line over the full
  // width of all frames.
  for (int row = 0; row < Rows; ++row) {
    for (int frame = 0; frame < Frames; ++frame) {
      for (int column = 0; column < Columns; ++column) {
        const float light =
            LightAt(frame / FramesOfAPattern, float(frame % FramesOfAPattern) / FramesOfAPattern,
                    column, row);
        // Pure accent up to a light of .625, pure second colour from 1.25. Glimmer ends at .62 and
        // so stays in the accent's colour.
        const Paint lit = song.Accent.Mixed(song.Light, Math::Clamp01(light * 1.6f - 1));
        dots.push_back(
            song.Night.Lighter(.12f).Mixed(lit, std::min(light * 1.3f, 1.f)).Tint.To32());
      }
    }
  }
  picture->SetPixels(0, 0, Columns * Frames, Rows, dots);
  return picture->EncodePng();
}

const Commission wall("shows/lantern_wall", [](Work& work) {
  work.Write("LanternNight/show/lantern_wall.glb", Model());
  for (const ShowSong& song : ShowSongs()) {
    work.Write("LanternNight/show/" + song.Name + "_wall.png", Patterns(song));
  }
});

}  // namespace
}  // namespace Zorvan::Studio
