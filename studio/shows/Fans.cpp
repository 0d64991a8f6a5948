// Those who always come: they wait before the Lantern Hall, and stand on its balconies.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/shows/Performer.h"
#include "studio/shows/Script.h"
#include "studio/shows/Throng.h"

namespace Zorvan::Studio {
namespace {

using namespace Acting;

constexpr const char* LightStick = "emote/light_stick";
constexpr const char* PaperFan = "avatar/handheld/fan";
// Both the key by which the models refer to their shared picture and, after "Fans/", the path it
// is written to. The two must stay the same.
constexpr const char* Picture = "fans/people.png";

// Factors on the common skeleton's size. Breadth applies to both width and depth.
struct Build {
  float Height, Breadth;
};
// Child, for example, is 82% as tall and 86% as broad as Usual, and so looks a little rounder than
// a mere scaling down would.
constexpr Build Usual{1, 1}, Tall{1.09f, 1.01f}, Small{.93f, .97f}, Stout{.98f, 1.13f},
    Child{.82f, .86f};

struct Fan {
  Outfit Wears;
  Build Grown;
  // The controller "fans/<Does>", and how fast.
  std::string Does;
  // Differs among those who share a controller, so they don't move in step.
  float Pace;
  // For the queue only; in the hall a light stick takes its place.
  std::string Prop;
  // In the queue: metres from the way to the door, and along it.
  Vector2 At;
  // Added to a half turn: 0 looks straight at the street. The pairs that chat have large opposite
  // angles, such as 62 and -58, to face each other.
  float Yaw;
};

// The first half waits to the left of the way, the others to its right. They face the street.
// clang-format off
const std::vector<Fan> Fans{
    {{{"hair/twintails_pink", "eye/starry_rose", "mouth/cheerful", "tops/tshirt_star", "bottoms/skirt_check", "socks/knee", "shoes/strap_pink"}, {"ankle_obj"}, "001"}, Usual, "cheer", 1, LightStick, {.35, -1.05}, 8},
    {{{"hair/short_black", "eye/bright_green", "mouth/grin", "tops/hoodie_mint", "bottoms/trousers_khaki", "shoes/sneakers_black"}, {"arm_obj", "leg_obj"}, "003"}, Tall, "sway", .94f, LightStick, {1.02, -.92}, -6},
    {{{"hair/buns_lilac", "eye/lashes_violet", "mouth/ch004_smile", "set/overall", "shoes/boots_brown"}, {"leg_obj", "ankle_obj"}, "002"}, Small, "wave", 1.06f, {}, {1.72, -1.1}, 4},
    {{{"hair/curls_ginger", "eye/gentle_green", "mouth/cheerful", "tops/cardigan_camel", "bottoms/ch004_jeans", "shoes/ch004_sneakers"}, {"arm_obj", "leg_obj"}, "004"}, Stout, "clap", .97f, {}, {2.45, -.95}, -10},
    {{{"hair/ponytail_blond", "eye/starry_blue", "mouth/grin", "tops/jacket_red", "bottoms/shorts", "shoes/sneakers_blue"}, {"arm_obj"}, "001"}, Usual, "cheer", 1.12f, LightStick, {3.1, -1.06}, -14},
    {{{"hair/long_navy", "eye/lashes_blue", "mouth/ch004_smile", "tops/sailor", "bottoms/skirt", "socks/white", "shoes/strap_brown"}, {"ankle_obj"}, "002"}, Usual, "chat", 1, {}, {.7, -.2}, 62},
    {{{"hair/spiky_brown", "eye/sharp_amber", "mouth/smirk", "tops/jacket", "bottoms/trousers_black", "shoes/sneakers_black"}, {"arm_obj", "leg_obj"}, "005"}, Tall, "chat", .9f, {}, {1.45, -.12}, -58},
    {{{"hair/bob_brown", "eye/bright_amber", "mouth/cat", "tops/hoodie_yellow", "bottoms/skirt_dots", "socks/stripe", "shoes/ch004_sneakers"}, {"arm_obj", "ankle_obj"}, "001", "head/cat_ears"}, Small, "sway", 1.08f, LightStick, {2.2, -.25}, 2},
    {{{"hair/swept_grey", "eye/gentle_blue", "mouth/calm", "set/happi", "shoes/strap_brown"}, {"arm_obj", "ankle_obj"}, "002"}, Stout, "wave", .88f, PaperFan, {2.95, -.1}, -12},
    {{{"hair/wavy_pink", "eye/lashes_rose", "mouth/cheerful", "set/dress", "shoes/strap_pink"}, {"ankle_obj"}, "004", "head/beret"}, Usual, "clap", 1.05f, {}, {.4, .68}, 12},
    {{{"hair/ch004_short_brown", "eye/bright_blue", "mouth/cheerful", "tops/tshirt_heart", "bottoms/shorts_sand", "shoes/sneakers_blue"}, {}, "003", "head/cap"}, Child, "jump", 1.05f, {}, {1.25, .72}, 0},
    {{{"hair/long_blond", "eye/starry_violet", "mouth/grin", "tops/sweater_green", "bottoms/skirt_check", "shoes/boots"}, {"arm_obj"}, "001"}, Tall, "cheer", .93f, LightStick, {2.5, .7}, -8},

    {{{"hair/bob_navy", "eye/gentle_violet", "mouth/cheerful", "tops/cardigan", "bottoms/skirt_dots", "socks/knee", "shoes/strap_brown"}, {"arm_obj", "ankle_obj"}, "001"}, Usual, "wave", 1, {}, {.4, -1.0}, -8},
    {{{"hair/buns_pink", "eye/starry_blue", "mouth/grin", "tops/tshirt_heart", "bottoms/shorts_pink", "shoes/strap_pink"}, {}, "005"}, Child, "jump", .97f, LightStick, {1.05, -1.12}, 5},
    {{{"hair/spiky_ginger", "eye/sharp_green", "mouth/cheerful", "tops/hoodie", "bottoms/ch004_jeans", "shoes/sneakers_black"}, {"arm_obj", "leg_obj"}, "003"}, Tall, "cheer", 1.04f, LightStick, {1.8, -.9}, 10},
    {{{"hair/ponytail_black", "eye/lashes_amber", "mouth/ch004_smile", "set/happi", "shoes/strap_brown"}, {"arm_obj", "ankle_obj"}, "002", "head/headband"}, Usual, "sway", 1, LightStick, {2.5, -1.08}, 2},
    {{{"hair/curls_black", "eye/gentle_brown", "mouth/grin", "tops/tshirt_star", "bottoms/trousers_khaki", "shoes/ch004_sneakers"}, {"leg_obj"}, "005"}, Stout, "clap", 1.1f, {}, {3.15, -.95}, 14},
    {{{"hair/wavy_lilac", "eye/sleepy_violet", "mouth/cat", "tops/sweater_red", "bottoms/skirt", "shoes/boots"}, {"arm_obj"}, "001"}, Small, "cheer", .9f, LightStick, {.75, -.1}, 3},
    {{{"hair/swept_blond", "eye/bright_green", "mouth/cheerful", "tops/shirt", "bottoms/trousers_black", "shoes/sneakers_blue"}, {"arm_obj", "leg_obj"}, "004"}, Usual, "chat", 1.07f, {}, {1.5, -.2}, 60},
    {{{"hair/long_ginger", "eye/starry_rose", "mouth/cheerful", "tops/hoodie_yellow", "bottoms/shorts", "socks/stripe", "shoes/sneakers_blue"}, {"arm_obj", "ankle_obj"}, "002"}, Usual, "chat", .95f, {}, {2.25, -.08}, -60},
    {{{"hair/short_lilac", "eye/sharp_violet", "mouth/smirk", "tops/jacket", "bottoms/ch004_jeans", "shoes/boots"}, {"arm_obj", "leg_obj"}, "001", "head/headphones"}, Tall, "sway", .9f, {}, {3.0, -.15}, 8},
    {{{"hair/twintails_black", "eye/lashes_green", "mouth/grin", "set/dress", "shoes/strap_pink"}, {"ankle_obj"}, "005"}, Small, "jump", 1.1f, LightStick, {.5, .75}, -4},
    {{{"hair/bob_blond", "eye/bright_rose", "mouth/cheerful", "set/overall", "shoes/boots_brown"}, {"leg_obj", "ankle_obj"}, "003", "head/straw_hat"}, Usual, "clap", .95f, {}, {1.4, .66}, 6},
    {{{"hair/short_grey", "eye/gentle_amber", "mouth/calm", "tops/cardigan_camel", "bottoms/trousers_khaki", "shoes/ch004_sneakers"}, {"arm_obj", "leg_obj"}, "002"}, Stout, "wave", .85f, PaperFan, {2.6, .74}, 0}};
// clang-format on

// Of their light sticks.
constexpr Paint Lights[] = {0xff6cb8, 0x58e8ff, 0xffc840, 0x8cf08c, 0xb890ff};

// Half as wide as the way between the two halves.
constexpr float ToTheWay = 3.45f;

// Counts from 1, so the first fan is "fan_1". The node in the queue, the entry in the thing and
// the file for the hall all take their name from here, which is how the thing finds its nodes.
std::string NameOf(std::size_t fan) {
  return "fan_" + std::to_string(fan + 1);
}

// Everybody's own skeleton, and the mesh on it.
void Stand(ModelData& model, const Fan& fan, const std::string& name, float side, int mesh) {
  // `side` is -1 or 1 and mirrors the distance from the way, but not the yaw. The first fan, with
  // At.X = .35 on the left, stands at x = -(3.45 + .35) = -3.8.
  const int root =
      model.Add(ModelNode{.Name = name,
                          .Position = {side * (ToTheWay + fan.At.X), 0, fan.At.Y},
                          .Rotation = Quaternion::FromEuler({0, 180 + fan.Yaw, 0}),
                          .Scale = {fan.Grown.Breadth, fan.Grown.Height, fan.Grown.Breadth}});
  // `nodes` finds a node by its bone's number, with -1 for bones the throng leaves out. `bones`
  // holds the same nodes without gaps, in the order of Throng::Bones().
  std::vector<int> nodes(Tailoring::BoneCount, -1), bones;
  for (const int bone : Throng::Bones()) {
    const Tailoring::Joint& joint = Tailoring::Joints()[bone];
    // Needs the parent's node already, so Throng::Bones() has to name parents before their
    // children. A parent that came later or was left out would give -1 here, and the limb would
    // come loose from the body.
    nodes[bone] = model.Add(ModelNode{.Name = joint.Name,
                                      .Parent = joint.Parent < 0 ? root : nodes[joint.Parent],
                                      .Position = joint.Offset});
    bones.push_back(nodes[bone]);
  }
  // Material 0 must be the throng's, so the model needs it before its fans are drawn.
  model.Add(ModelNode{.Name = "body",
                      .Parent = root,
                      .Mesh = mesh,
                      .Materials = {0},
                      .Bones = bones,
                      .Extras = {{"farDistance", "11"}}});
}

// One node's section in the text of a thing: the node's line, then its components, indented by two
// spaces. It ends with a line break, so that sections can simply be strung together.
std::string Life(const Fan& fan, const std::string& name) {
  return "node " + name + "\n  Animator controller=@fans/" + fan.Does +
         ".controller speed=" + Text(fan.Pace) + "\n  BlobShadow radius=0.32\n";
}

// One mesh on one node, without bones: the pose is already in the vertices. The picture is only
// named by its key, so all these models share a single file.
ModelData Alone(MeshData mesh) {
  ModelData model;
  const int picture = model.Add(ModelImage{.Name = "people", .Key = Picture});
  model.Add(Throng::Material(picture));
  model.Add(ModelNode{.Name = "fan", .Mesh = model.Add(std::move(mesh)), .Materials = {0}});
  return model;
}

// With both arms up, as one sees them from the floor of the hall.
Pose Cheering(std::size_t fan) {
  // Gives -5, 0 and 5 in turn, so that neighbours in the numbering lean differently.
  const float lean = fan % 3 * 5.f - 5;
  const Pose standing = Standing().Bend({0, 0, lean}).Look({4, 0, lean});
  const Reach high{{.28f, 1.2f, .12f}, {.2f, .25f, 1}, {-1, .2f, .1f}, Holding};
  const Reach cheek{{.15f, .9f, .17f}, {-.2f, 1, .3f}, In, Fist};
  const Reach out{{.33f, 1.1f, .1f}, {.4f, 1, 0}, Forward, Open};
  // The right hand holds the light stick up in both cases. Fans 0, 3, 6 and so on bring the left
  // fist to the cheek; the rest stretch the left arm out.
  return fan % 3 == 0 ? standing.Right(high).Left(cheek) : standing.Right(high).Left(out);
}

// The props are named apart from the outfits because WardrobeOf sees only what is worn. Pieces
// worn by several fans appear more than once.
std::vector<std::string> Wardrobe() {
  std::vector<std::string> works{LightStick, PaperFan};
  for (const Fan& fan : Fans) std::ranges::copy(WardrobeOf(fan.Wears), std::back_inserter(works));
  return works;
}

// Stands below Fans on purpose: Wardrobe() runs while this is initialized, and within a file that
// happens from top to bottom. Higher up, it would read the list before it was built.
const Commission fans(
    "shows/fans",
    [](Work& work) {
      // One throng dresses everybody, and its picture is fetched after the last of them, when all
      // the clothes have been through it.
      Throng throng(work);
      ModelData queue;
      queue.Add(ModelImage{.Name = "people", .Key = Picture});
      queue.Add(Throng::Material(0));
      std::string thing = "root model=fans/queue.glb\n";
      for (std::size_t i = 0; i < Fans.size(); ++i) {
        const Fan& fan = Fans[i];
        // The five colours repeat, so the sixth fan has the first one's. Moods alternate between
        // Glad and Bright.
        Throng::Person person{.Wears = fan.Wears,
                              .Prop = fan.Prop,
                              .Light = Lights[i % std::size(Lights)],
                              .Mood = i % 2 ? Bright : Glad};
        // With 24 fans, the indices 0 to 11 go left and 12 to 23 right. An added fan shifts this
        // border, so the two halves of the list must stay equally long. The mesh is made here with
        // the fan's own prop, before that is replaced.
        Stand(queue, fan, NameOf(i), i < Fans.size() / 2 ? -1 : 1, queue.Add(throng.Dress(person)));
        // Inside everybody has one.
        person.Prop = LightStick;
        // Dressed a second time because of the other prop, then frozen into the cheering pose, so
        // those in the hall need neither skeleton nor animation.
        work.Write("Fans/fans/" + NameOf(i) + ".glb",
                   WriteGlb(Alone(Throng::Frozen(throng.Dress(person), Cheering(i)))));
        thing += Life(fan, NameOf(i));
      }
      // Written after the loop, as the one model and the one thing gather all the fans.
      work.Write("Fans/fans/queue.glb", WriteGlb(queue));
      work.Write("Fans/fans/queue.thing", thing);
      work.Write(std::string("Fans/") + Picture, throng.Picture());
    },
    Wardrobe());

}  // namespace
}  // namespace Zorvan::Studio
