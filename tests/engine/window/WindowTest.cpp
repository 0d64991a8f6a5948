#include <SDL.h>

#include <chrono>

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderSettings.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"
#include "engine/window/Window.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

// On SDL's own dummy display, so that it runs anywhere.
class WindowTest : public UiTest {
 protected:
  WindowTest() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    _window = std::make_unique<Window>(_app, Window::Options{.Width = 540, .Height = 960});
  }
  void Frame() {
    EXPECT_TRUE(_window->Pump());
    Step();
    _window->Present();
  }
  // Window coordinates, y down.
  void Mouse(Uint32 type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    event.button = {.type = type,
                    .button = SDL_BUTTON_LEFT,
                    .state = static_cast<Uint8>(type == SDL_MOUSEBUTTONDOWN),
                    .x = x,
                    .y = y};
    SDL_PushEvent(&event);
    Frame();
  }

  std::unique_ptr<Window> _window;
};

TEST_F(WindowTest, MouseAndKeyboardReachTheControls) {
  auto* button = Place("Button", {0, 0, 200, 200})->Add<Button>();
  button->BuildParts();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  Frame();
  Mouse(SDL_MOUSEBUTTONDOWN, 50, 910);
  Mouse(SDL_MOUSEBUTTONUP, 50, 910);
  EXPECT_EQ(clicks, 1);

  auto* field = CreateWidget<InputField>("Field", _canvas);
  field->Activate();
  Frame();
  EXPECT_TRUE(SDL_IsTextInputActive());
  SDL_Event text{};
  text.type = SDL_TEXTINPUT;
  SDL_strlcpy(text.text.text, "街", sizeof text.text.text);
  SDL_PushEvent(&text);
  Frame();
  EXPECT_EQ(field->GetText(), "街");
}

TEST_F(WindowTest, EachWindowIsClosedAloneButQuittingIsForAll) {
  const auto close = [](int window) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT,
                    .windowID = static_cast<Uint32>(window),
                    .event = SDL_WINDOWEVENT_CLOSE};
    SDL_PushEvent(&event);
  };
  Window above(_app, {.Width = 300, .Height = 300});
  close(1);
  EXPECT_TRUE(above.Pump());
  close(2);
  EXPECT_FALSE(above.Pump());
  EXPECT_FALSE(_window->Pump());

  Window another(_app, {.Width = 300, .Height = 300});
  SDL_Event quit{.type = SDL_QUIT};
  SDL_PushEvent(&quit);
  EXPECT_FALSE(another.Pump());
  EXPECT_FALSE(another.Pump());
  SDL_FlushEvent(SDL_QUIT);
}

TEST_F(WindowTest, ShowsTheWorldUprightBelowTheCanvases) {
  SceneObject::Create("eye")->Add<Camera>()->Background = {0, 0, 1};
  SceneObject* card = SceneObject::Create("card");
  card->SetLocalPosition({0, 0.5f, 1});
  card->Add<MeshRenderer>(Mesh::Quad(), Material::Create("Unlit"));
  auto* veil = Place("Veil", {0, 0, 200, 200})->Add<RawImage>();
  const auto shown = [](int x, int y) {
    SDL_Window* window = nullptr;
    for (Uint32 id = 1; !window; ++id) window = SDL_GetWindowFromID(id);
    const SDL_Surface& surface = *SDL_GetWindowSurface(window);
    return static_cast<const Uint32*>(surface.pixels)[y * surface.pitch / 4 + x] & 0xfcfcfc;
  };
  RenderSettings::Current().RenderScale = 0.5f;
  veil->SetColor({1, 0, 0, 0.5f});
  Frame();
  EXPECT_EQ(shown(270, 200), 0xfcfcfcu);
  EXPECT_EQ(shown(270, 700), 0x0000fcu);
  EXPECT_NEAR(shown(50, 910) >> 16, 0x80, 4);
  EXPECT_NEAR(shown(50, 910) & 0xff, 0x80, 4);
  veil->SetEnabled(false);
  Frame();
  EXPECT_EQ(shown(50, 910), 0x0000fcu);
}

TEST_F(WindowTest, ShowsNoMoreFramesThanAreWanted) {
  SceneObject::Create("eye")->Add<Camera>();
  RenderSettings::Current().RenderScale = 0.1f;
  RenderSettings::Current().TargetFrameRate = 10;
  Frame();
  const auto start = std::chrono::steady_clock::now();
  for (int frame = 0; frame < 4; ++frame) Frame();
  EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(300));
}

TEST_F(WindowTest, AGamepadFeedsItsSticksUntilItIsUnplugged) {
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
  const int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, 6, 15, 0);
  ASSERT_GE(device, 0) << SDL_GetError();
  SDL_Joystick* pad = SDL_JoystickOpen(device);
  Frame();
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, SDL_JOYSTICK_AXIS_MIN);
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_RIGHTX, 3000);
  Frame();
  EXPECT_EQ(Input::Current().Sticks().Left, (Vector2{0, 1}));
  EXPECT_EQ(Input::Current().Sticks().Right, Vector2()) << "a stick that only trembles";
  SDL_JoystickClose(pad);
  SDL_JoystickDetachVirtual(device);
  Frame();
  EXPECT_EQ(Input::Current().Sticks().Left, Vector2());
}

TEST_F(WindowTest, TurnsWithTheApp) {
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  Frame();
  Frame();
  EXPECT_EQ(Screen::Current().Width(), 960);
  EXPECT_EQ(Screen::Current().Height(), 540);
  EXPECT_EQ(Screen::Current().Orientation(), ScreenOrientation::LandscapeLeft);
}

}  // namespace
}  // namespace Zorvan
