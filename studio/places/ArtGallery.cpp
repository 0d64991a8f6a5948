// The gallery by the river: one hall under skylights, with four painters along the west wall,
// prints and a gilded screen along the east, the night over the hill at its end, and between them
// what lies under glass.
#include <cmath>
#include <cstdio>

#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/PlaceStill.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// The hall is centred on X = 0 and Z = 0, so its walls stand at X ±8.5 and Z ±15. Build gives
// Floor the same half extents as literals, which have to change together with this.
constexpr Vector3 Size{17, 5.6, 30};
constexpr float Wall = .13f;  // how far a picture hangs before its wall

struct Hung {
  // This also names the scripted object, the texture under art/ and the entry in WorksOfAll, so a
  // rename here has to reach the art as well.
  const char* Name;
  const char* Title;
  const char* English;
  const char* How;
  Vector3 Middle;
  float Yaw;
  Vector2 Extent;
  // Where whoever looks at it stands.
  float Distance = 5;
  // Above 0 it lies on a stand, so many degrees from upright.
  float Slope = 0;
};

// Middle lies in the plane of the picture, not of the wall: .13 - 17 / 2 gives -8.37, while the
// wall itself is at -8.5.
constexpr float West = Wall - Size.X / 2, East = Size.X / 2 - Wall;
const Hung Works[] = {
    {"plaza_evening",
     "広場の夕べ",
     "An Evening on the Plaza",
     "油彩  Oil",
     {West, 2.2f, -8.6f},
     90,
     {3.3f, 2.2f}},
    {"girl_with_lantern",
     "灯りを持つ少女",
     "Girl with a Lantern",
     "油彩  Oil",
     {West, 2.2f, -3.7f},
     90,
     {1.8f, 2.4f}},
    {"conservatory_noon",
     "温室の正午",
     "Noon in the Conservatory",
     "点描  Oil, in dots",
     {West, 2.2f, 1.6f},
     90,
     {3.3f, 2.2f}},
    {"tide",
     "潮",
     "Tide",
     "一万一千本の線  Eleven thousand lines",
     {West, 2.25f, 6.7f},
     90,
     {1.86f, 2.48f}},
    {"lantern_lane",
     "商店街の宵",
     "Evening in the Lane",
     "木版  Woodblock",
     {East, 2.2f, -9.6f},
     270,
     {1.5f, 2.26f}},
    {"bridge_at_night",
     "水辺の橋",
     "The Bridge at Night",
     "木版  Woodblock",
     {East, 2.2f, -6.3f},
     270,
     {1.5f, 2.26f}},
    {"hill_in_the_morning",
     "丘の朝",
     "Morning on the Hill",
     "木版  Woodblock",
     {East, 2.2f, -3},
     270,
     {1.5f, 2.26f}},
    {"golden_carp",
     "金地鯉図屏風",
     "Carp on Gold",
     "金箔・彩色  Colour on gold leaf",
     {East, 2.2f, 4},
     270,
     {5, 2.5f},
     5.6f},
    {"starry_hill",
     "星見の丘、夜",
     "Night over Stargazer Hill",
     "油彩  Oil",
     {0, 2.65f, Size.Z / 2 - Wall},
     180,
     {6, 3.6f},
     7},
    {"star_chart",
     "みなもの星図",
     "Chart of the Sky",
     "銅版  Engraving",
     {-2.8f, 1.06f, -4.5f},
     180,
     {1.3f, 1.3f},
     2,
     52},
    {"crab_plan",
     "看板のカニ 仕組み図",
     "How the Crab Works",
     "青写真  Blueprint",
     {2.8f, 1.06f, -4.5f},
     180,
     {1.62f, 1.08f},
     2,
     52},
    {"four_seasons",
     "川の四季 絵巻",
     "A Year along the River",
     "墨・彩色  Ink and colour",
     {0, 1.02f, 3.4f},
     180,
     {4.4f, 1.1f},
     2.4f,
     62},
};

// The brush keeps a reference to work, so the Hung must outlive the Picture. The entries of Works
// do; a temporary would not.
Picture Label(const Hung& work) {
  return {std::string("label ") + work.Name, 4, 2, [&work](Brush& brush) {
            brush.Ground(0xfffaf0);
            brush.Text(work.Title, 200, 52, 52, Ink, 372);
            brush.Text(work.English, 200, 108, 30, Ink, 372);
            brush.Text(work.How, 200, 158, 22, 0x8c7c90, 372);
          }};
}

void OnTheWall(Kit& kit, const Hung& work) {
  // Steps back from the picture to its wall: with yaw 90, X goes from -8.37 to -8.5. From here on
  // z = 0 is the wall, z grows into the hall, and y = 0 is the height of the picture's middle.
  const auto here = kit.At(work.Middle - Toward(work.Yaw, Wall), work.Yaw);
  const float width = work.Extent.X, height = work.Extent.Y;
  const auto finer = kit.CutTo(.5f);
  for (const float side : {-1, 1}) {
    kit.Box({side * (width / 2 + .07f), -height / 2 - .14f, .09f}, {.14, height + .28f, .18}, Gold,
            .03f);
    // A box is placed by the middle of its foot, so the last -.07 turns the bar's centre into its
    // lower edge. The upper bar runs from height / 2 to height / 2 + .14, the lower one ends at
    // -height / 2.
    kit.Box({0, side * (height / 2 + .07f) - .07f, .09f}, {width + .28f, .14, .18}, Gold, .03f);
  }
  // A dark backing. The quad with the art comes from Living, or from postcards for the stills, and
  // hangs at z = Wall, .07 in front of this.
  kit.Panel({0, -height / 2, .06f}, {width, height}, 0x4c3c34);
  // A little lamp leans over the frame.
  kit.Sweep(
      [=](float t) {
        return Vector3{0, height / 2 + .16f + Sin(t * 180) * .16f, .1f + t * .42f};
      },
      .014f, Gold, 6, 4);
  kit.Box({0, height / 2 + .1f, .52f}, {std::min(width * .4f, .9f), .05, .07}, Gold, .015f);
  kit.Lamp({0, height / 2, 1.1f}, 0xfff0d8, 2, 4);
  const float label = -height / 2 - .54f;
  kit.Box({0, label, .1f}, {.62, .32, .03}, Cream, .008f);
  kit.Panel({0, label + .0125f, .117f}, {.59, .295}, White, Label(work));
}

void OnAStand(Kit& kit, const Hung& work) {
  const auto here = kit.At(work.Middle.WithY(0), work.Yaw);
  // How much floor the tilted picture covers: at 52 degrees a height of 1.3 takes 1.3 * sin 52 =
  // 1.02, and .2 is added as a margin.
  const float width = work.Extent.X + .22f, depth = work.Extent.Y * Sin(work.Slope) + .2f;
  // Half of what the tilted picture still rises: 1.3 * cos 52 / 2 = .4, so around a middle at 1.06
  // its edges are at .66 and 1.46.
  const float rise = work.Extent.Y * Cos(work.Slope) / 2;
  {
    const auto solid = kit.Solid();
    kit.Box({}, {width * .86f, work.Middle.Y - rise - .12f, depth * .72f}, 0x6c5044, .03f);
  }
  // The camera does not look from within the desk.
  kit.Block({0, .9f, 0}, {width, work.Middle.Y + rise - .8f, depth});
  kit.Box({}, {width * .94f, .1, depth * .82f}, 0x4c3830, .02f);
  {
    const auto desk = kit.At({0, work.Middle.Y, 0}, 0, -work.Slope);
    kit.Box({0, -work.Extent.Y / 2 - .11f, -.07f}, {width, work.Extent.Y + .22f, .1}, 0x8c6450,
            .02f);
    // At -.015 this lies between the front of the board at -.02 and the scripted picture at 0.
    // Without the gaps the surfaces would share a plane and flicker.
    kit.Panel({0, -work.Extent.Y / 2, -.015f}, work.Extent, 0x4c3c34);
  }
  kit.Lamp({0, work.Middle.Y + 1.4f, .6f}, 0xfff0d8, 1.1f, 3);
  kit.Box({0, .13, depth * .36f}, {.62, .32, .03}, Cream, .008f);
  kit.Panel({0, .14, depth * .36f + .017f}, {.59, .295}, White, Label(work));
}

std::string Text(float value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.4g", value);
  return text;
}
std::string Text(Vector3 value) {
  return Text(value.X) + "," + Text(value.Y) + "," + Text(value.Z);
}

// The picture, the zone before it, and the box in which the eye may move.
std::string Living(const Hung& work) {
  const bool isOnStand = work.Slope > 0;
  const std::string name = work.Name;
  const float width = work.Extent.X, height = work.Extent.Y, away = work.Distance;
  // The direction in which the picture looks, and along which the camera stands back. For the star
  // chart a distance of 2 at 52 degrees puts the eye 2.64 high and 1.23 before the picture in Z.
  const Vector3 out = Quaternion::FromEuler({-work.Slope, work.Yaw, 0}).Rotate(Vector3::Forward());
  // An angle of 0 would count as none.
  const float facing = work.Yaw < 180 ? work.Yaw + 180 : work.Yaw == 180 ? 360 : work.Yaw - 180;

  std::string text = "object " + name + " own-layer=Sensor at=" + Text(work.Middle) + " turn=0," +
                     Text(work.Yaw) + ",0\n";
  const Vector3 zone =
      isOnStand ? Vector3{width + 2, 2, 4.4f} : Vector3{std::min(width, 2.6f), 2, 3.2f};
  // The object sits at the picture's height, so 1 - Middle.Y brings the zone's centre to 1 above
  // the floor, and its height of 2 then starts at the floor. On a wall the centre at 1.6 is half
  // the depth of 3.2, so the zone begins at the picture; around a stand it reaches 2.2 to either
  // side.
  text += "  BoxCollider center=0," + Text(1 - work.Middle.Y) + (isOnStand ? ",0" : ",1.6") +
          " size=" + Text(zone) + " trigger=true\n";
  if (isOnStand) text += "  Outline enabled=false\n";
  // The showcase depends on the name, so renaming four_seasons in Works drops it unless this line
  // follows.
  text += std::string(isOnStand ? "  InteractableArtWork outline=." : "  GalleryArtWork") +
          (name == "four_seasons" ? " showcase=true" : "") + " distanceToCamera=" + Text(away) +
          " povCameraTarget=" + Text(work.Middle + out * away) + " povCameraAxis=" + Text(facing) +
          "," + Text(work.Slope) + " povCameraConfineVolume=room\n";
  // The quad measures 1 by 1 and is scaled to Extent. The half turn brings its front towards the
  // viewer and reverses the sense of the pitch, so Slope has a plus here and a minus for the room
  // below.
  text += "  object displayitems_mesh own-layer=" +
          std::string(isOnStand ? "GalleryObject" : "Default") + " turn=" + Text(work.Slope) +
          ",180,0 scale=" + Text({width, height, 1}) +
          "\n    MeshRenderer shape=quad shader=Unlit shadows=off\n      material _MainTex=@art/" +
          name + "\n";
  if (isOnStand) text += "    BoxCollider size=1,1,0.3\n";
  // The room reaches from .25 before the picture to .05 beyond the camera's distance: for 5, a
  // centre of 2.65 and a depth of 4.8 give .25 to 5.05, so povCameraTarget lies just inside.
  text += "  object room own-layer=Hidden turn=" + Text(-work.Slope) +
          ",0,0\n    BoxCollider center=0,0," + Text((away + .3f) / 2) +
          " size=" + Text({width + .6f, height + .4f, away - .2f}) +
          "\n    POVCameraConfineVolume\n";
  return text;
}

// Signs with the day's programme: a moderator says what they show.
constexpr char Programme[] = R"(object programme at=-5.2,2.1,-14.79
  DisplayController imageRenderer=picture videoPlayer=film audioSource=film
  object picture turn=0,180,0 scale=3.2,1.8,1
    MeshRenderer shape=quad shader=Unlit shadows=off
  object film at=0,0,0.02 turn=0,180,0 scale=3.2,1.8,1
    MeshRenderer shape=quad shader=Unlit shadows=off
    AudioEmitter minDistance=3 maxDistance=20
    VideoPlayer
)";

void Skylights(Kit& kit) {
  for (const float z : {-9, -2, 5, 11}) {
    const auto here = kit.At({0, Size.Y, z});
    kit.Box({0, -.12, 0}, {6.2, .12, 3.4}, White);
    {
      const auto overhead = kit.At({0, -.13, 0}, 0, 180);
      for (const float x : {-1.5f, 1.5f}) {
        kit.Mat({x, .01, 0}, {2.8, 3}, Paint(0xe4f2ff, .9f));
      }
    }
    for (const float x : {-4.6f, 0.f, 4.6f}) kit.Lamp({x, -1.4, 0}, 0xf4f4ff, 1.9f, 9);
  }
}

// Between the painters.
void Pilaster(Kit& kit, float x, float z) {
  const auto here = kit.At({x, 0, z}, x < 0 ? 90 : 270);
  kit.Box({0, 0, .12f}, {.62, .3, .34}, White, .03f);
  kit.Box({0, .3, .1f}, {.46, Size.Y - 1.1f, .22}, Cream, .03f);
  kit.Box({0, Size.Y - .8f, .12f}, {.62, .16, .34}, Gold, .03f);
  kit.Egg({0, Size.Y - 1.5f, .24f}, {.13, .13, .06}, Gold.Glowing(.5f), 10);
}

// Keeps people at an arm's length.
void Rope(Kit& kit, const std::vector<Vector3>& posts) {
  for (std::size_t i = 0; i < posts.size(); ++i) {
    kit.Lathe(posts[i], {{.17, 0}, {.17, .03}, {.03, .06}, {.03, .8}, {.06, .84}, {0, .93}}, Gold,
              10);
    if (i == 0) continue;
    const Vector3 from = posts[i - 1], to = posts[i];
    kit.Sweep(
        [=](float t) {
          // t * (1 - t) is 0 at both posts and .25 halfway, so the rope sags from .8 to .575.
          return from + (to - from) * t + Vector3{0, .8f - t * (1 - t) * .9f, 0};
        },
        .028f, 0xc8405c, 10, 5);
    const Vector3 middle = (from + to) / 2;
    // The block is square to the axes, which fits a rope along X or Z. A slanting rope would close
    // off the whole rectangle between its posts.
    kit.Block(middle, {std::abs(to.X - from.X) + .1f, .9, std::abs(to.Z - from.Z) + .1f});
  }
}

void Build(Kit& kit) {
  Floor(kit, {-8.5f, -15}, {8.5f, 15}, 0, 0xd09868, Patterns::Planks());
  Hall(kit, Size, {.Wall = 0x7c8cc0, .Dado = 0x444c84, .Ceiling = 0xf0ecf8, .Cove = 0xffecd0});
  Skylights(kit);
  // These stand in the gaps between the frames: -6.1 lies between the plaza's frame, which ends at
  // -6.81, and the girl's, which starts at -4.74. Moving a work in Works means checking them
  // again.
  for (const float z : {-6.1f, -1.3f, 4.4f}) Pilaster(kit, -Size.X / 2, z);
  for (const float z : {-12.f, -.6f, 8.8f}) Pilaster(kit, Size.X / 2, z);
  Pilaster(kit, -Size.X / 2, -12);
  Pilaster(kit, -Size.X / 2, 9.6f);
  Rope(kit, {{-3.4f, 0, 12.4f}, {-1.1f, 0, 12.4f}, {1.1f, 0, 12.4f}, {3.4f, 0, 12.4f}});
  // Living decides by the same test, so the desk or frame and the script stay in step.
  for (const Hung& work : Works) work.Slope > 0 ? OnAStand(kit, work) : OnTheWall(kit, work);
  {
    const auto wall = kit.At({0, 0, -Size.Z / 2});
    Doorway(kit, 0x3c6c84);
    // The back of the Programme's screen: 2.1 high from 1.05, its middle is at 2.1 like the
    // object's, and its front at Z = -14.82 lies .03 behind it.
    kit.Box({-5.2f, 1.05, .1}, {3.5, 2.1, .16}, Ink, .05f);
    FramedPicture(kit, {5.2f, 1.2, 0}, {2.6, 1.74}, Gold, Signs::Poster(1));
  }
  Rug(kit, {0, 0, -10}, 2.6f, 0xb08cd8, 0x5c4ca0);
  Sofa(kit, {0, 0, 8.6f}, 0, 2.8f, 0xd85c74);
  for (const float side : {-1, 1}) {
    Bench(kit, {side * 3.2f, 0, -.2f}, side * -90);
    FlowerPot(kit, {side * 2.3f, 0, 8.6f}, .9f);
    for (const float z : {14.1f, 11.6f}) PottedPalm(kit, {side * 7.7f, 0, z});
    PottedPalm(kit, {side * 2.6f, 0, -14.2f});
  }
}

const Commission gallery("places/gallery", [](Work& work) {
  std::string life = Programme;
  for (const Hung& each : Works) life += Living(each);
  MakePlace(
      work,
      {.Bundle = "Gallery",
       .Name = "gallery",
       .Build = Build,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1.2 shadowReach=0\n",
       .Life = life,
       .BakeReach = 1.8f,
       .FarDistance = 0});
});

// Menus and maps show the hall with its pictures, which in the game belong to the app.
std::vector<std::string> WorksOfAll() {
  std::vector<std::string> works{"places/gallery"};
  for (const Hung& each : Works) works.push_back(std::string("gallery/") + each.Name);
  return works;
}

// WorksOfAll runs while the globals of this file are being initialised, so Works has to be defined
// above this object.
const Commission postcards(
    "postcards/gallery",
    [](Work& work) {
      PlaceStill still(work, "Gallery", "gallery", "day");
      // Build leaves dark backings where the works belong, so the quads have to be in the scene
      // before the first Take.
      for (const Hung& each : Works) {
        auto* picture = SceneObject::Create(each.Name)->Add<MeshRenderer>();
        picture->SetMesh(Mesh::Quad());
        picture->SetMaterial(Material::Create("Unlit"));
        picture->OwnMaterial()->SetMainTexture(
            AssetLoader::Current().Load<Texture>(std::string("art/") + each.Name));
        // The yaw, then the slope with a half turn: the same pose that Living gives through its
        // object and the mesh inside it.
        picture->Owner()->SetLocalPose(
            each.Middle,
            Quaternion::FromEuler({0, each.Yaw, 0}) * Quaternion::FromEuler({each.Slope, 180, 0}),
            {each.Extent.X, each.Extent.Y, 1});
      }
      const Shot hall{.Width = 640,
                      .Height = 360,
                      .Eye = {1.4f, 1.9f, -11.5f},
                      .Target = {-.6f, 2.1f, 4},
                      .FieldOfView = 50};
      work.Write("Maps/menu/gallery.png", still.Take(hall)->EncodePng());
      const Shot carp{.Width = 512,
                      .Height = 512,
                      .Eye = {2.6f, 1.7f, 2.6f},
                      .Target = {8.4f, 2, 4.2f},
                      .FieldOfView = 50};
      work.Write("Tips/tips/gallery.png", still.Take(carp)->EncodePng());
    },
    WorksOfAll());

}  // namespace
}  // namespace Zorvan::Studio
