/*
 * Makes the files of a room's shell: models and .thing texts for floor and walls, the lights, and
 * a window controller or a navigation mesh. `MakeShell` builds floor and walls together for the
 * baker and then each alone, so that both are darkened by the other. The sides are numbered 0 to
 * 3, and this number links the parts "side_", "style_" and "bound_" of the kit to the nodes and
 * colliders in the texts: a name changed in one place has to change in the other. Parts whose
 * names start with "style" get a room style's picture in place of the atlas.
 */
#include "studio/rooms/shell/Shell.h"

#include <array>

#include "engine/model/Glb.h"
#include "engine/navigation/NavMeshBaker.h"
#include "studio/kit/Baker.h"
#include "studio/kit/ModelMaker.h"
#include "studio/rooms/kit/Joinery.h"
#include "studio/rooms/kit/Lines.h"
#include "studio/rooms/shell/Openings.h"
#include "studio/rooms/shell/Styles.h"

namespace Zorvan::Studio {

using namespace Joinery;

namespace {

constexpr float Thickness = .14f;
// Furniture keeps this far from the edges of a surface.
constexpr float Clearance = .05f;
// A finger on a tall piece by the far wall points at the floor beyond it.
constexpr Vector2 Overreach{2.8, 2.8};
// Places in what `SidesOf` returns: 0 is the wall at the lowest z, 2 the one across from it.
constexpr int WindowSide = 0, DoorSide = 2;

// Seen from the room it faces +z.
struct Side {
  Vector3 Foot;
  float Yaw, Length;
};

// `Min` and `Max` are corners on the ground, so their Y is the room's z.
Vector3 MiddleOf(const Shell& shell) {
  return {(shell.Min.X + shell.Max.X) / 2, 0, (shell.Min.Y + shell.Max.Y) / 2};
}

// Each yaw turns the side's +z into the room. `Wall` and `WallThing` both count by this order, so
// it must not change in one alone.
std::array<Side, 4> SidesOf(const Shell& shell) {
  const Vector3 middle = MiddleOf(shell);
  const Vector2 size = shell.Max - shell.Min;
  return {Side{{middle.X, 0, shell.Min.Y}, 0, size.X}, Side{{shell.Min.X, 0, middle.Z}, 90, size.Y},
          Side{{middle.X, 0, shell.Max.Y}, 180, size.X},
          Side{{shell.Max.X, 0, middle.Z}, 270, size.Y}};
}

void Floor(Kit& kit, const Shell& shell) {
  const Vector2 size = shell.Max - shell.Min;
  {
    const auto slab = kit.Part("slab");
    const auto whole = kit.CutTo(9);
    // Its top is at -.01, below the floor that is seen, and it reaches out under the walls by
    // their thickness.
    kit.Box(MiddleOf(shell).WithY(-.21), {size.X + 2 * Thickness, .2, size.Y + 2 * Thickness},
            Walnut.Glowing(.3f));
  }
  {
    const auto bound = kit.Part("ground");
    const auto unseen = kit.Unseen();
    // The overreach is for both ends together: 1.4 beyond each edge.
    kit.Mat(MiddleOf(shell), size + Overreach, {});
  }
  const auto style = kit.Part("style");
  // No paint is needed here, since `LayStyle` gives it its picture later.
  kit.Mat(MiddleOf(shell), size, {});
}

// Between two places along the wall, from a height up to the ceiling.
void Stretch(Kit& kit, float from, float to, float bottom) {
  const float middle = (from + to) / 2, width = to - from;
  // Skirting only where the wall reaches the floor, so not above the window.
  if (bottom == 0) kit.Box({middle, 0, .01}, {width, .11, .03}, Oak);
  const auto whole = kit.CutTo(9);
  // From z = -.14 to -.01, which leaves the style's panel at z = 0 clear in front of it.
  kit.Box({middle, bottom, -Thickness / 2 - .005f}, {width, RoomHeight - bottom, Thickness - .01f},
          Linen.Glowing(.3f));
}

void Wall(Kit& kit, const Shell& shell, int index) {
  const Side side = SidesOf(shell)[index];
  const std::string number = std::to_string(index);
  const float half = side.Length / 2;
  // X and Y are where a stretch begins and ends along the wall, Z is the height of its underside.
  std::vector<Vector3> stretches{{-half, half, 0}};
  if (index == WindowSide && shell.HasBalcony) {
    // Measured from the wall's middle: a window 2 wide whose middle is 1 to the right goes from 0
    // to 2. That works without a turn because this side's yaw is 0.
    const float left = WindowFoot.X - side.Foot.X - WindowSize.X / 2, right = left + WindowSize.X;
    stretches = {{-half, left, 0}, {left, right, WindowSize.Y}, {right, half, 0}};
  }

  const auto here = kit.At(side.Foot, side.Yaw);
  {
    // The editor drags along it also while the wall itself is hidden.
    const auto bound = kit.Part("bound_" + number);
    const auto unseen = kit.Unseen();
    // In one piece over the whole length, the window included.
    kit.Panel({}, {side.Length, RoomHeight}, {});
  }
  const auto part = kit.Part("side_" + number);
  for (const Vector3 stretch : stretches) Stretch(kit, stretch.X, stretch.Y, stretch.Z);
  kit.Box({0, RoomHeight - .11f, .02}, {side.Length, .11, .06}, Oak);
  {
    const auto whole = kit.CutTo(9);
    // Caps the wall from its back at z = -.14 to .05 inside the room.
    kit.Box({0, RoomHeight + .002f, .025f - Thickness / 2},
            {side.Length + 2 * Thickness, .04, Thickness + .05f}, Oak.Glowing(.3f));
    // The walls end at the room's inner corners, so a square as wide as they are thick is left
    // open outside. Each wall fills it at both of its ends, and the corner stays closed when its
    // neighbour is hidden.
    for (const float end : {-1, 1}) {
      kit.Box({end * (half + Thickness / 2), 0, -Thickness / 2}, {Thickness, RoomHeight, Thickness},
              Linen.Glowing(.3f));
    }
  }
  if (index == DoorSide) {
    // This side is turned by 180, so its x runs against the room's: with the foot at 0, a door at
    // 1 is at -1 here.
    const auto door = kit.At({side.Foot.X - shell.DoorX, 0, 0});
    FrontDoor(kit);
  }
  if (index == WindowSide) {
    // Takes back the wall's foot, so that the fittings and `WindowFoot` are given in the room's
    // own coordinates. This too needs a yaw of 0.
    const auto room = kit.At(-side.Foot);
    if (shell.Fittings) shell.Fittings(kit);
    const auto window = kit.At(WindowFoot);
    if (shell.HasBalcony) BalconyWindow(kit);
  }
  const auto style = kit.Part("style_" + number);
  // Follows the same stretches as the wall, so that the style does not cover the window.
  for (const Vector3 stretch : stretches) {
    kit.Panel({(stretch.X + stretch.Y) / 2, stretch.Z, 0},
              {stretch.Y - stretch.X, RoomHeight - stretch.Z}, {});
  }
}

void Ceiling(Kit& kit, const Shell& shell) {
  const Vector2 size = shell.Max - shell.Min;
  // Turned over, so that mats face down into the room. From here on +y points down: the beams hang
  // below 0, and -.12 lies above the ceiling.
  const auto below = kit.At(MiddleOf(shell).WithY(RoomHeight), 0, 180);
  {
    const auto bound = kit.Part("lid");
    const auto unseen = kit.Unseen();
    kit.Mat({}, size + Overreach, {});
  }
  const auto part = kit.Part("ceiling");
  // Reaches .05 into each wall, so that no gap shows along the edge.
  kit.Mat({}, size + Vector2{.1, .1}, Paint(0xf0e0d8, .02f));
  {
    // So thin a ceiling alone would let the sun creep in along the beams.
    const auto whole = kit.CutTo(9);
    kit.Mat({0, -.12, 0}, size, Oak);
  }
  // A depth of 6 gives 5 fields and thus 4 beams, at -1.8, -.6, .6 and 1.8. None lies against a
  // wall.
  const float beams = std::round(size.Y / 1.2f);
  for (float beam = 1; beam < beams; ++beam) {
    kit.Box({0, 0, (beam / beams - .5f) * size.Y}, {size.X, .075, .11}, Oak.Glowing(.06f));
  }
}

void Walls(Kit& kit, const Shell& shell) {
  for (int index = 0; index < 4; ++index) Wall(kit, shell, index);
  Ceiling(kit, shell);
}

// Takes a style's picture by its place in the room, in place of the atlas.
void LayStyle(Patch& patch, const Kit::Node& node) {
  patch.Finish = Finish::Screen;
  for (Point& point : patch.Points) {
    // Undoes the node's turn and place, so that the picture is laid in the surface's own space.
    const Vector3 at = node.Pivot.Rotation.Inverse().Rotate(point.Position - node.Pivot.Position);
    // Sides 1 and 3 take the half of the picture from .5 up, 0 and 2 the other: "style_3" gives
    // .5. The .002 and .496 keep v between .002 and .498 of its half, so that filtering does not
    // draw in the neighbouring one. The number is read from the last character, so it has to stay
    // a single digit.
    const float half = (node.Name.back() - '0') % 2 * .5f;
    point.Uv = node.Name == "style"
                   ? Vector2{at.X, at.Z} / Styles::FloorRepeat
                   : Vector2{-at.X / Styles::WallRepeat, half + .002f + at.Y / RoomHeight * .496f};
  }
}

// Works on a copy of the kit, as baking and the styles change its points.
ModelData ModelOf(Kit kit, const Baker& baker, const std::string& firstStyle) {
  baker.Bake(kit);
  for (Patch& patch : kit.Patches) {
    if (kit.Nodes[patch.Part].Name.starts_with("style")) LayStyle(patch, kit.Nodes[patch.Part]);
  }
  ModelData model = MakeModel(std::move(kit), {.IsPlace = true, .BakeReach = 0});
  // The material "screen" comes from the finish that `LayStyle` sets, and is replaced here as a
  // whole. Each kit that comes here therefore needs a part whose name starts with "style", or
  // there is nothing to find.
  const int picture =
      model.Add(ModelImage{.Name = "style", .Key = "room/" + firstStyle + "_map.png"});
  *std::ranges::find(model.Materials, "screen", &ModelMaterial::Name) = {
      .Name = "style", .Shader = "Scenery", .Textures = {{"_MainTex", picture}}};
  return model;
}

// In its own space.
constexpr const char* FacingUp = "  RoomExteriorController normal=0,1,0 normalCeil=0,1,0\n";

// The clearance goes off at both ends: 6 becomes 5.9.
std::string Plane(Vector3 center, Vector3 turn, Vector2 size) {
  return "    plane center=" + Written(center) + " rotation=" + Written(turn) +
         " size=" + Written(size.X - 2 * Clearance) + "," + Written(size.Y - 2 * Clearance) + "\n";
}

// The type is 1 for the floor, 2 for walls and 3 for the ceiling. The lines of `Plane` have to
// follow at once, as their indentation puts them under this component.
std::string Area(const std::string& name, int type, const std::string& colliders) {
  return "object " + name +
         "\n  RoomPlacementAreaController placementType=" + std::to_string(type) +
         " placementColliders=" + colliders + "\n";
}

std::string FloorThing(const Shell& shell) {
  return "root model=room/" + shell.Name + "_floor.glb layer=BackGroundObject\n" +
         "node style\n  RoomMeshRendererController keyIndexes=floor_style\n" + FacingUp +
         "node slab\n" + FacingUp + Area("floorArea", 1, "COL_ground") +
         Plane(MiddleOf(shell), {-90, 0, 0}, shell.Max - shell.Min) + shell.Life;
}

// Only for a shell with a balcony: it names the node "pane" and the controller file, and neither
// exists without one. The box that is kept free is .1 wider than the window on each side.
std::string WindowLines(const Shell& shell) {
  return "Animator controller=@room/" + shell.Name + ".controller\n" +
         "node pane\n  Outline enabled=false\n" +
         "object window layer=InteractableRange at=" + Written(WindowFoot) + R"(
  BoxCollider center=-0.4,1,0.6 size=1.8,2,1.2 trigger=true
  InteractableSlidingDoor outlines=pane
  object slidingDoorActivator active=false layer=InteractionObject
    BoxCollider center=0,1.1,0.06 size=1.8,2.2,0.1 trigger=true
  object keptFree layer=Default
    )" + TriggerLine(BoxOn({}, {WindowSize.X + .2f, WindowSize.Y + .08f, .08})) +
         "\n";
}

std::string WallThing(const Shell& shell) {
  std::string text = "root model=room/" + shell.Name + "_wall.glb layer=BackGroundObject\n";
  // Gathered apart, because the planes belong under the area that comes after all the nodes.
  std::string planes;
  for (int index = 0; const Side& side : SidesOf(shell)) {
    const std::string number = std::to_string(index++);
    text += "node side_" + number + "\n  RoomExteriorController normal=0,0,1 normalCeil=0,0,1\n" +
            "node style_" + number + "\n  RoomMeshRendererController keyIndexes=wall_style\n";
    // The .14 taken off the height leaves .07 free at the floor and at the ceiling, besides the
    // clearance.
    planes +=
        Plane(side.Foot.WithY(RoomHeight / 2), {0, side.Yaw, 0}, {side.Length, RoomHeight - .14f});
  }
  return text + "node ceiling\n" + FacingUp +
         Area("wallArea", 2, "COL_bound_0;COL_bound_1;COL_bound_2;COL_bound_3") + planes +
         Area("ceilingArea", 3, "COL_lid") +
         Plane(MiddleOf(shell).WithY(RoomHeight), {90, 0, 0},
               shell.Max - shell.Min - Vector2{.1, .1}) +
         "object door layer=Default at=" + Written({shell.DoorX, 0, shell.Max.Y}) + "\n  " +
         TriggerLine(BoxOn({0, 0, -.14}, {.9, 2.5, .3})) + "\n  RoomDoorController\n" +
         (shell.HasBalcony ? WindowLines(shell) : "");
}

// The clip names have to match those of `AddWindowClips`. As both clips stand still, the fade of
// .6 is what makes the pane slide.
std::string WindowController(const Shell& shell) {
  const std::string model = "room/" + shell.Name + "_wall.glb";
  return "trigger Open\ntrigger Close\nclip Shut key=@" + model + "#Shut\nclip Ajar key=@" + model +
         R"(#Ajar
layer Window
  state Shut clip=Shut loop=true
    to Ajar when=Open fade=0.6
  state Ajar clip=Ajar loop=true
    to Shut when=Close fade=0.6
)";
}

// The range grows with the room: 6 by 6 has a diagonal of 8.49 and gets 7.21.
std::string LightsThing(const Shell& shell) {
  return "object main at=" + Written(MiddleOf(shell).WithY(1.65)) +
         "\n  Light tint=#ffd4a4 intensity=" + (shell.HasBalcony ? "0.9" : "1.4") +
         " range=" + Written((shell.Max - shell.Min).Length() * .85f) +
         "\nRoomLightingController\n";
}

}  // namespace

void MakeShell(Work& work, const Shell& shell) {
  // Runs the steps in the order given. The kit is returned as a copy, so that when `fine` ends it
  // touches only the local one.
  const auto built = [&](auto... steps) {
    Kit kit(work.Roll);
    const auto fine = kit.CutTo(.3f);
    (steps(kit, shell), ...);
    return Kit(kit);
  };
  // Holds the whole room, so that the corner between floor and wall is darkened on both models,
  // though each is made alone.
  const Baker baker(built(Floor, Walls), 1.5f);
  const ModelData floor = ModelOf(built(Floor), baker, "floor_oak");
  ModelData walls = ModelOf(built(Walls), baker, "wall_cream");

  const std::string path = "Room/room/" + shell.Name;
  // Clips have to be in the model before it is written below. The navigation mesh, made only
  // without a balcony, needs both models, since the walls bound the floor.
  if (shell.HasBalcony) {
    AddWindowClips(walls);
    work.Write(path + ".controller", WindowController(shell));
  } else {
    NavMeshBaker navigation;
    navigation.Add(floor);
    navigation.Add(walls);
    work.Write(path + ".navmesh", navigation.Bake());
  }
  work.Write(path + "_floor.glb", WriteGlb(floor));
  work.Write(path + "_wall.glb", WriteGlb(walls));
  work.Write(path + "_floor.thing", FloorThing(shell));
  work.Write(path + "_wall.thing", WallThing(shell));
  work.Write(path + "_lights.thing", LightsThing(shell));
}

}  // namespace Zorvan::Studio
