/*
 * Turns constants into work for the studio. The constructors hand over commissions: a key, a
 * function that does the work, the keys that must be finished first and the source file. A model's
 * function sews and writes it; a picture's function loads that finished model onto a mannequin, so
 * it waits for the model and for whatever else it wears. Hair and eyes share one model per style,
 * and their colours add a picture and a small file that points to the model.
 */
#include "studio/avatar/kit/Part.h"

#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Mannequin.h"

namespace Zorvan::Studio::Tailoring {

namespace {

// The location is passed down from the constant, because asking for the current one here would
// name this file.
void OrderModel(const std::string& key, const std::string& attachPoint,
                Tailor::Description description, Tailor::Colours colours,
                std::source_location where) {
  // Copies its values, so that it does not depend on the constructor's arguments living on.
  const auto sew = [=](Work& work) {
    work.Write("Avatar/" + key + ".glb", WriteGlb(Tailor::Sew(description, colours, attachPoint)));
  };
  Commission{key, sew, {}, where.file_name()};
}

View ViewOf(const std::string& name) {
  // So far from the side that one sees what hangs behind.
  if (name.starts_with("hair/")) return {{0, 1.17, -.04f}, .39, 44};
  // Has no slash, so that eyebrows are caught as well.
  if (name.starts_with("eye")) return {{0, 1.19, .15}, .16, 0};
  if (name.starts_with("nose/") || name.starts_with("mouth/")) return {{0, 1.125, .15}, .1, 10};
  if (name.starts_with("freckles/")) return {{0, 1.15, .15}, .16, 10};
  if (name.starts_with("face/")) return {{0, 1.2, 0}, .27, 18};
  if (name.starts_with("mask/")) return {{0, 1.24, 0}, .31, -30};
  // One of the two, without the head: it would be lost beside a face.
  if (name.starts_with("ear/")) return {{.19, 1.09, .014}, .055, 22};
  return {{0, 1.27, 0}, .4, 22};
}

// What belongs to the head is shown on one, everything else by itself.
void OrderThumbnail(const std::string& name, const std::string& attachPoint,
                    std::source_location where) {
  const std::string key = "avatar/" + name, folder = name.substr(0, name.find('/'));
  // The spaces make it match whole words: a plain search would find "brow" in "eyebrow".
  const bool isOnHead =
      std::string(" hair eye eyebrow nose mouth freckles head face mask covering ")
          .find(" " + folder + " ") != std::string::npos;
  const auto shoot = [=](Work& work) {
    Mannequin mannequin(work);
    if (isOnHead) mannequin.WearOutfit(Mannequin::Plain());
    if (folder == "set") mannequin.Wear(Mannequin::Plain().front());
    // Comes before the covering is put on, so a mesh of its own with such a name stays visible.
    if (folder == "covering") mannequin.Hide("hair_obj"), mannequin.Hide("hairshade_obj");
    mannequin.Wear(key, attachPoint);
    for (const char* covered : {"torso_obj", "hip_obj", "ankle_obj"}) mannequin.Hide(covered);
    const bool isInHand = attachPoint.starts_with("hand_");
    mannequin.Strike(isInHand ? Acting::Standing().Arms({{.2, .8, .2}, Acting::Forward})
                              : Acting::Standing());
    const float turn = folder == "back" ? 160 : folder == "handback" || isInHand ? 70 : 22;
    // Things on the left are seen from the other side: one in the left hand gets -70 instead of
    // 70.
    const View view = isOnHead || folder == "ear"
                          ? ViewOf(name)
                          : mannequin.Whole(attachPoint.ends_with("_L") ? -turn : turn);
    work.Write("Avatar/" + key + ".png",
               mannequin.Photograph(view, isOnHead ? 192 : 256, isOnHead ? 192 : 256)->EncodePng());
  };
  // The picture loads these models, so their works have to be done first.
  std::vector<std::string> after =
      isOnHead || folder == "set" ? Mannequin::Plain() : std::vector<std::string>{};
  after.push_back(key);
  if (folder == "floating") after.push_back("motion/hover");
  Commission{key + "/picture", shoot, after, where.file_name()};
}

using Swatch = std::pair<std::string, Tailor::Colours>;

std::vector<Swatch> HairColours() {
  return {{"brown", {0x8a5238, 0xffc845}}, {"black", {0x3f3142, 0xff6f91}},
          {"blond", {0xf3cf85, 0x5d9fe0}}, {"ginger", {0xe8793a, 0x4f9d7e}},
          {"pink", {0xf99ab8, 0xf0506a}},  {"navy", {0x39436b, 0xfffaf2}},
          {"lilac", {0xc3b4f0, 0x6a58b0}}};
}

std::vector<Swatch> EyeColours() {
  return {{"brown", {0xb0703a}},  {"blue", {0x38a8e8}},  {"green", {0x3fb27a}},
          {"violet", {0x9a6bd8}}, {"amber", {0xe8a83a}}, {"rose", {0xf0628f}}};
}

// A style is one model; each of its colours is a thing that gives the model another picture.
void OrderColours(const std::string& folder, const std::string& style,
                  const std::vector<Swatch>& palette, const Tailor::Description& description,
                  const Tailor::Description& picture, std::source_location where) {
  const std::string model = "avatar/" + folder + "/" + style;
  // The model is sewn in the first colour, so the palette must not be empty.
  OrderModel(model, {}, description, palette[0].second, where);
  for (const auto& [colour, colours] : palette) {
    // The editor wears the first part with the body's prefix in its key.
    const bool isDefault = (style == "short" || style == "bright") && colour == "brown";
    // Gives "hair/ch004_short_brown" but "hair/bob_brown". Mannequin lists both by key, so its
    // outfits depend on this rule.
    const std::string name = folder + (isDefault ? "/ch004_" : "/") + style + "_" + colour;
    const std::string key = "avatar/" + name;
    const auto dye = [=](Work& work) {
      work.Write("Avatar/" + key + "_col.png", Tailor::Swatch(picture, colours));
      // The node's name is built from the folder, so hair has to be sewn as "hair_obj", which is
      // the piece that Dye begins.
      work.Write("Avatar/" + key + ".thing",
                 "root model=" + model + "\nnode " + folder +
                     "_obj\n  set SkinnedMeshRenderer\n    material _MainTex=@" + key +
                     "_col.png\n");
    };
    Commission{key, dye, {model}, where.file_name()};
    OrderThumbnail(name, {}, where);
  }
}

}  // namespace

Hairstyle::Hairstyle(const std::string& style, Tailor::Description description,
                     std::source_location where) {
  // Grey is added at the end, which leaves brown first for the model.
  std::vector<Swatch> colours = HairColours();
  // For the city's older people.
  if (style == "short" || style == "buns" || style == "swept")
    colours.push_back({"grey", {0xbcbac6, 0x8a6a9a}});
  // Dye alone paints the swatches, as the picture does not depend on the cut.
  OrderColours("hair", style, colours, description, Hairdo::Dye, where);
}

EyeShape::EyeShape(const std::string& style, EyeStyle shape, std::source_location where) {
  const auto eyes = [=](Tailor& t) { Eyes(t, t.Main, shape); };
  OrderColours("eye", style, EyeColours(), eyes, eyes, where);
}

Part::Part(const std::string& name, Tailor::Description description, Tailor::Colours colours,
           std::source_location where) {
  OrderModel("avatar/" + name, {}, std::move(description), colours, where);
  OrderThumbnail(name, {}, where);
}

Accessory::Accessory(const std::string& name, const std::string& attachPoint,
                     Tailor::Description description, Tailor::Colours colours,
                     std::source_location where) {
  OrderModel("avatar/" + name, attachPoint, std::move(description), colours, where);
  OrderThumbnail(name, attachPoint, where);
}

Prop::Prop(const std::string& name, Tailor::Description description, std::source_location where) {
  OrderModel("emote/" + name, "hand_attach_R", std::move(description), {}, where);
}

// Call it before modelling, as it sets the space for what follows. The parent bone's frame in the
// bind pose is moved to the grip and turned so that z points out to the hand's own side and y to
// the body's front; the sign of the knuckles is all that differs in the turn between left and
// right.
void InFist(Tailor& t, bool isLeft) {
  const Joint& point = AttachPoint(isLeft ? "hand_attach_L" : "hand_attach_R");
  const Vector3 knuckles{isLeft ? -1.f : 1.f, 0, 0};
  t.On({point.Parent},
       BindPose()[point.Parent] *
           Frame{point.Offset, Quaternion::LookRotation(knuckles, Vector3::Forward())});
}

}  // namespace Zorvan::Studio::Tailoring
