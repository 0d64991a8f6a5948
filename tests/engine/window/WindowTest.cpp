#include <SDL.h>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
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
