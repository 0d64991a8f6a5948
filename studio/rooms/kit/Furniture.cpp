/*
 * Turns the description of a piece into its files: a thumbnail, a model and the text of a .thing.
 * The constructor only commissions the job; `Make` then builds the kit, measures it, makes the
 * model and writes the files. The order inside `Make` counts, because the shade's card joins the
 * model only after the shadows are set and the thumbnail is taken. The functions at the end write
 * lines for `Life` and `Effects`, and they rely on names such as "look", "glow" and "light" that
 * the piece has to supply.
 */
#include "studio/rooms/kit/Furniture.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/Model.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/rooms/kit/ContactShade.h"

namespace Zorvan::Studio {

namespace {

// Halos and other light are left out, so that they widen neither the thumbnail's view nor the
// shade nor the default body. The box starts at the first point, not at the origin. A kit without
// a solid point makes `value()` throw.
Bounds SolidBoundsOf(const Kit& kit) {
  std::optional<Bounds> around;
  for (const Patch& patch : kit.Patches) {
    if (patch.Finish == Finish::Light) continue;
    for (const Point& point : patch.Points) {
      if (!around) around = Bounds{point.Position, {}};
      around->Encapsulate(point.Position);
    }
  }
  return around.value();
}

std::string ThingOf(const Piece& piece, const Bounds& body) {
  std::string text = "root model=interior/" + piece.Name + ".glb\n" + ColliderLine(body) + "\n";
  if (piece.Top) {
    text += "object top layer=Sensor\n  " + TriggerLine(*piece.Top) + "\n  OrnamentPlacementArea\n";
  }
  return text + piece.Life;
}

std::string ThumbnailOf(const ModelData& model, const Piece& piece, const Bounds& seen) {
  Still still({.ToSun = {.5, .75, .55},
               .SunLight = {.42, .35, .25},
               .SkyLight = {.72, .7, .78},
               .Glow = .3f,
               .Bloom = 0,
               .ShadowReach = 0});
  Thing::FromModel(Model::Create(model), piece.Name)->Instantiate();
  // Extents are half sizes, so flat means less than .16 high. Such a piece is seen from higher up,
  // or it would be a thin strip.
  const bool isFlat = seen.Extents.Y < .08f;
  // From the front its flags or bulbs would be dots.
  const bool isString = piece.Stands == Stands::OnWall && seen.Extents.X > seen.Extents.Y * 4;
  const Vector3 from = isString                            ? Vector3{-1.2f, .12f, .6f}
                       : piece.Stands == Stands::OnWall    ? Vector3{-.3, .12, 1}
                       : piece.Stands == Stands::OnCeiling ? Vector3{-.5, -.1, 1}
                                                           : Vector3{-.6, isFlat ? 1.3f : .55f, 1};
  const float margin = isString ? 1.14f : 1.04f;
  return still.Take(Shot{.Width = 256, .Height = 256, .Samples = 3}.Frame(seen, from, margin))
      ->EncodePng();
}

void Make(Work& work, const Piece& piece) {
  Kit kit(work.Roll);
  {
    // Both hold until the block ends. "look" is the node that `Outlined`, `Seat` and `Switch`
    // name.
    const auto fine = kit.CutTo(.22f);
    const auto look = kit.Part("look");
    piece.Build(kit);
  }
  const Bounds seen = SolidBoundsOf(kit);
  // Small pieces get a shorter reach: a half diagonal of .2 gives .12, and from about .58 on it
  // stays at .35.
  ModelData model = MakeModel(kit, {.BakeReach = std::min(.35f, seen.Extents.Length() * .6f)});
  for (ModelNode& node : model.Nodes) {
    if (node.Mesh >= 0) node.Extras["shadows"] = "true";
  }
  model.Setup += piece.Effects;

  const std::string path = "Room/interior/" + piece.Name;
  work.Write(path + ".png", ThumbnailOf(model, piece, seen));
  if (piece.HasShade && piece.Stands != Stands::OnCeiling) {
    AddContactShade(model, kit, seen, piece.Stands == Stands::OnWall);
  }
  work.Write(path + ".glb", WriteGlb(model));
  work.Write(path + ".thing", ThingOf(piece, piece.Body.value_or(seen)));
}

// The indentation nests it in the object whose lines come just before.
std::string Tapped(const std::string& name, const Bounds& box) {
  return "  object " + name + " active=false layer=InteractionObject\n    " + TriggerLine(box) +
         "\n";
}

constexpr const char* InReach = "  SphereCollider center=0,0.5,0 radius=1.1 trigger=true\n";

}  // namespace

// The job keeps its own copy of the piece, as the parameter is gone once the constructor returns.
Furniture::Furniture(Piece piece, std::source_location where) {
  Commission(
      "rooms/interior/" + piece.Name, [piece](Work& work) { Make(work, piece); }, {},
      where.file_name());
}

std::string Seat(const std::string& name, Vector3 start, const Bounds& tapped) {
  return "object " + name + " at=" + Written(start) + "\n" + InReach +
         "  InteractableSeat outlines=look playerInteractStart=.\n" +
         Tapped("sittingPlace", {tapped.Center - start, tapped.Extents});
}

std::string Switch(const Bounds& tapped) {
  return std::string("object switch layer=InteractableRange\n") + InReach +
         "  InteractableLamp outlines=look lampLightRenderer=glow lightSources=light\n" +
         Tapped("lampActivator", tapped);
}

std::string Ember(Vector3 position, float intensity) {
  // Not named "light", so that `Switch` leaves it burning.
  return "object ember at=" + Written(position) +
         "\n  Light tint=#ffb878 intensity=" + Written(intensity) + " range=2\n";
}

std::string Lamplight(Vector3 position, float intensity, float range) {
  return "object light at=" + Written(position) +
         "\n  Light tint=#ffcf98 intensity=" + Written(intensity) + " range=" + Written(range) +
         "\n";
}

}  // namespace Zorvan::Studio
