// The gallery's oil paintings and prints: the city as its painters see it.
#include <cmath>
#include <optional>

#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Model.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/gallery/Exhibit.h"
#include "studio/gallery/OilPaint.h"
#include "studio/gallery/Woodblock.h"
#include "studio/kit/Brush.h"
#include "studio/news/Extra.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

// The commissions below fill these fields by position, so a new field belongs at the end or in
// front of a default that they leave out. Place serves twice: it picks the still and names the
// source "places/" plus Place.
struct Motif {
  std::string Bundle, Place, Hour;
  Vector3 Eye, Target;
  float FieldOfView = 46;
  std::vector<Extra> People = {};
  // Stands there too, with a lantern in her left hand.
  std::optional<Extra> Sitter = {};
};

// Dresses one figure by hand instead of letting it enter as the other people do, because it needs
// the lantern in its hand and a fixed pose from a motion file.
void Pose(const Extra& sitter, const Work& work) {
  SceneObject* stand = SceneObject::Create("sitter");
  stand->SetPositionAndRotation(sitter.Feet, Quaternion::FromEuler({0, sitter.Yaw, 0}));
  const auto figure = Dressed(sitter.Wears, {}, work, stand);
  figure->Wear("avatar/handheld/lantern", "hand_attach_L");
  const auto motion = AssetLoader::Current().Load<Model>("motion/" + sitter.Motion + ".anim");
  // The pose comes from the file's first clip, so a motion named here must hold at least one.
  figure->Strike(*motion->Clips().front(), 0);
}

// What the painter had before the eyes, with the colours that a painter would see in it.
Sheet Look(const Work& work, const Motif& motif, int width, int height) {
  // The still is set up first and taken last; the figures have to be put into the scene in between
  // to be in the picture.
  PlaceStill still(work, motif.Bundle, motif.Place, motif.Hour);
  for (const Extra& person : motif.People) person.Enter(work);
  if (motif.Sitter) Pose(*motif.Sitter, work);
  Sheet seen(*still.Take({.Width = width,
                          .Height = height,
                          .Eye = motif.Eye,
                          .Target = motif.Target,
                          .FieldOfView = motif.FieldOfView}));
  seen.ForEach([](int, int, Vector3& dot) {
    const float grey = BrightnessOf(dot);
    const Vector3 calm{grey, grey, grey};
    // Pushes each colour away from its own grey, then cools the darks and warms the lights. For
    // (.5, .4, .3) the grey is .419, the push gives about (.518, .396, .274), and the cool shift
    // ends at (.508, .381, .309). Values may leave 0 to 1 here; they are clamped when a sheet
    // becomes a texture.
    dot = calm + (dot - calm) * 1.22f;
    dot = dot + (grey < .45f ? Vector3{-.01f, -.015f, .035f} : Vector3{.03f, .015f, -.02f});
  });
  return seen;
}

std::vector<std::string> SourcesOf(const Motif& motif) {
  std::vector<std::string> sources{"places/" + motif.Place};
  std::vector<Extra> people = motif.People;
  if (motif.Sitter) people.push_back(*motif.Sitter);
  for (const Extra& person : people) {
    for (const std::string& each : person.Sources()) sources.push_back(each);
  }
  // Pose loads the lantern by this same path, so the two strings have to change together.
  if (motif.Sitter) sources.push_back("avatar/handheld/lantern");
  return sources;
}

Commission InOil(const std::string& name, const Motif& motif, int width, int height,
                 const OilPaint& paint) {
  // The work is captured by value, since the commission outlives the arguments it was made from.
  // Nothing is rendered until the function is called.
  return {"gallery/" + name,
          [=](Work& work) {
            const Sheet seen = Look(work, motif, width, height);
            Exhibit(work, name, *paint.Paint(seen, width, height, work.Roll).ToTexture());
          },
          SourcesOf(motif)};
}

// A print has a margin, a title in a red field, and the printer's seal.
Commission Printed(const std::string& name, const std::string& title, const Motif& motif,
                   const Woodblock& block) {
  constexpr int Width = 1360, Height = 2048, Margin = 70;
  return {"gallery/" + name,
          [=](Work& work) {
            constexpr int InnerWidth = Width - 2 * Margin, InnerHeight = Height - 2 * Margin;
            // The motif is taken at the size inside the margins, 1220 by 1908, so that the print
            // is laid down below without scaling.
            const Sheet seen = Look(work, motif, InnerWidth, InnerHeight);
            const auto print = block.Print(seen, InnerWidth, InnerHeight, work.Roll).ToTexture();
            Painter painter(Width, Height);
            Brush brush(painter, work.Roll);
            brush.Ground(0xf2ead6);
            painter.Draw(*print, Rect(Margin, Margin, InnerWidth, InnerHeight));
            brush.Frame(Margin - 2, Margin - 2, InnerWidth + 4, InnerHeight + 4, 0x2a2840, 4);
            brush.Box(Width - Margin - 150, Margin + 40, 104, 520, 0xc23a34, 6);
            // This line sits 8 pixels inside the red field on every side: 104 - 16 = 88 and 520 -
            // 16 = 504. The title's anchor, (1192, 370), is the middle of that field, so moving
            // the field means moving all three calls.
            brush.Frame(Width - Margin - 142, Margin + 48, 88, 504, 0xf6e6c8, 3, 3);
            brush.Column(title, Width - Margin - 98, Margin + 300, 62, 0xfaf0dc, 440);
            // The seal is tied together in the same way: 84 by 96 from (114, 1838) has its middle
            // at (156, 1886), where the characters are anchored.
            brush.Box(Margin + 44, Height - Margin - 140, 84, 96, 0xc23a34, 10);
            brush.Column("水面", Margin + 86, Height - Margin - 92, 38, 0xfaf0dc, 82);
            Exhibit(work, name, *painter.ToTexture());
          },
          SourcesOf(motif)};
}

// Whirls around the moon and the stars, over a sky that moves like a river.
Vector2 StarryFlow(Vector2 at) {
  // Zero hands the strokes back to the motif, so the land below the sky keeps its own directions.
  if (at.Y > .5f) return {};
  // X and Y are a whirl's centre and Z its radius, which is measured in shares of the width.
  constexpr Vector3 eyes[] = {{.72f, .16f, .2f}, {.44f, .16f, .13f}, {.56f, .33f, .1f}};
  for (const Vector3 eye : eyes) {
    // Shares of the height are shorter than shares of the width in a 2560 by 1536 picture; the
    // factor brings them near enough for the whirls to look round.
    const Vector2 out{at.X - eye.X, (at.Y - eye.Y) * .66f};
    // A quarter turn of the way out from the centre gives a circle, and the added .15 of that way
    // opens it into a spiral. The first match wins where whirls overlap: (.55, .16) lies within
    // both of the first two and follows the first.
    if (out.Length() < eye.Z) return {-out.Y + out.X * .15f, out.X + out.Y * .15f};
  }
  return {1, std::sin(at.X * 9 + at.Y * 7) * .5f};
}

// Brush sizes scale with the picture: the default .022 at a width of 2048 is about 45 pixels, and
// four brushes halve that down to about 6. An empty list of people stands before a sitter to keep
// the positions right.
const Commission all[] = {
    InOil("plaza_evening",
          {"Plaza",
           "plaza",
           "dusk",
           {-4.8f, 2.2f, -1.8f},
           {1.5, 2.9f, 13},
           50,
           {{Yuna, {-.8f, 0, 3.4f}, 200, "walk", .3f},
            {Kai, {-1.9f, 0, 3.7f}, 195, "walk", .8f},
            {Nana, {3.4f, 0, 5.5f}, 150, "idle", 1}}},
          2048, 1365, {}),
    InOil("girl_with_lantern",
          {"Riverside",
           "riverside",
           "night",
           {-6.95f, 1.3f, 102.9f},
           {-7.22f, 1.12f, 106},
           27,
           {},
           Extra{Mio, {-7.3f, 0, 105.9f}, 165, "lantern"}},
          1365, 1820, {.Brush = .026f, .Brushes = 3, .Daring = .04f}),
    InOil("conservatory_noon",
          {"Conservatory", "conservatory", "day", {2.6f, 1.5f, -5.4f}, {-1.6f, 2.1f, 5}, 52}, 2048,
          1365, {.Brush = .0125f, .Brushes = 2, .Stroke = 0, .Daring = .13f}),
    InOil("starry_hill", {"Hill", "hill", "night", {-1, 3.4f, -.5f}, {0, 6.4f, 14}, 58}, 2560, 1536,
          {.Brush = .017f, .Brushes = 3, .Stroke = 9, .Daring = .08f, .Flow = StarryFlow}),
    Printed("lantern_lane", "みなも商店街の宵",
            {"Plaza", "plaza", "dusk", {.4f, 1.7f, 29}, {-.2f, 3.6f, 44}, 66}, {}),
    Printed("bridge_at_night", "水辺の橋",
            {"Riverside", "riverside", "night", {-1.2f, 1.5f, 88}, {0, 2.6f, 104}, 62},
            {.Sky = 0x101c50, .SkyReach = .4f}),
    Printed("hill_in_the_morning", "星見の丘の朝",
            {"Hill", "hill", "day", {-2, 3.4f, 0}, {3.4f, 7, 16}, 66},
            {.Sky = 0x2858a0, .SkyReach = .34f}),
};

}  // namespace
}  // namespace Zorvan::Studio
