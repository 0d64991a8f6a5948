/*
 * Gives the render tests a scene of known size and ways to read it. Some helpers put shapes of one
 * colour before the camera, the others draw the world and look at a pixel, a count or the
 * difference of two pictures. A reading is taken from pictures drawn at that call, so changes to
 * the scene can be checked without a step in between.
 */
#pragma once

#include "engine/graphics/Texture.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/WorldPicture.h"
#include "engine/window/Screen.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// A black screen of 100 × 100 with a camera at z = -5 that sees 10 × 10 m around the origin.
class RenderTest : public AppTest {
 protected:
  static constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1}, White{1, 1, 1},
      Black{0, 0, 0};

  RenderTest() {
    Screen::Current().Resize(100, 100);
    Eye = Place({0, 0, -5})->Add<Camera>();
    Eye->Owner()->Tag = Camera::MainTag;
    // Half of 90° at 5 m gives 5 × tan 45° = 5 m to either side, so a metre at z = 0 is 10 pixels.
    Eye->Settings() = {.FieldOfView = 90, .Background = Black, .Antialiasing = Antialiasing::None};
  }

  static SceneObject* Place(Vector3 position, Vector3 scale = Vector3::One()) {
    SceneObject* object = SceneObject::Create("thing");
    object->SetLocalPosition(position);
    object->SetLocalScale(scale);
    return object;
  }
  static MeshRenderer* Show(std::shared_ptr<const Mesh> mesh, Vector3 position, float size,
                            Color color, std::string_view shader = "Unlit") {
    // A new material for each object, so a test can change one without touching the others.
    const auto material = Material::Create(shader);
    material->SetMainColor(color);
    return Place(position, Vector3::One() * size)->Add<MeshRenderer>(mesh, material);
  }
  static MeshRenderer* Card(Vector3 position, float size, Color color,
                            std::string_view shader = "Unlit") {
    return Show(Mesh::Quad(), position, size, color, shader);
  }

  // What the screen shows where the camera sees this point.
  Color Seen(Vector3 point = {}) const {
    const auto picture = WorldPicture::Current().Draw();
    // Viewport coordinates go from 0 to 1: x = 1 at z = 0 gives 0.6, which is pixel 60. The depth
    // is dropped, so whatever stands before the point is what is read.
    const Vector3 place = Eye->WorldToViewportPoint(point);
    return picture->GetPixel(place.X * picture->Width(), place.Y * picture->Height());
  }
  static bool AreAlike(const Color& a, const Color& b, float within = 0.04f) {
    // The channel that differs most decides, and alpha does not count; 0.04 is about 10 steps of
    // 255.
    return std::max({std::abs(a.R - b.R), std::abs(a.G - b.G), std::abs(a.B - b.B)}) <= within;
  }
  testing::AssertionResult Shows(Vector3 point, const Color& color) const {
    const Color seen = Seen(point);
    return AreAlike(seen, color) ? testing::AssertionSuccess()
                                 : testing::AssertionFailure() << "it shows " << seen.ToHex();
  }
  static int CountOf(const Color& color, float within = 0.04f) {
    const auto picture = WorldPicture::Current().Draw();
    return static_cast<int>(std::ranges::count_if(
        picture->Pixels(), [&](Color32 pixel) { return AreAlike(pixel, color, within); }));
  }
  // How many pixels look different after the change.
  static int ChangedBy(const std::function<void()>& change) {
    const auto before = WorldPicture::Current().Draw();
    change();
    const auto after = WorldPicture::Current().Draw();
    int count = 0;
    // Goes by the size of the first picture, so the change must not resize the screen.
    for (std::size_t i = 0; i < before->Pixels().size(); ++i) {
      count += !AreAlike(before->Pixels()[i], after->Pixels()[i]);
    }
    return count;
  }

  Ref<Camera> Eye;
};

}  // namespace Zorvan
