/*
 * Drives a Window with made-up SDL events on a display that needs no screen, and checks what comes
 * out on the far side: clicks, text, held keys, the mouse's shape, the size of the Screen, pixels
 * and timing. A test mostly pushes events into SDL's queue and then runs a frame, in which the
 * window pumps the queue, the app steps and the picture is presented. The queue, the environment
 * and the current Screen and Input are shared by the process, so what a test leaves waiting there
 * could reach the next one.
 */
#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/core/MainQueue.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/gl/Gpu.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"
#include "engine/window/MouseCursor.h"
#include "engine/window/SideWindow.h"
#include "engine/window/Window.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

// On SDL's own dummy display, so that it runs anywhere.
class WindowTest : public UiTest {
 protected:
  // SDL reads the variable when its video starts, so it has to be set before the Window is made.
  WindowTest() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Platform::Install(_app);
    _window = std::make_unique<Window>(_app, Window::Options{.Width = 540, .Height = 960});
  }
  // The order matters: Pump takes in the events pushed so far, Step lets the app act on them, and
  // Present shows the result. A window that was told to close makes Pump answer false and fails
  // the test, so tests of closing call Pump themselves.
  void Frame() {
    EXPECT_TRUE(_window->Pump());
    Step();
    _window->Present();
  }
  // Window numbers start at 1 and a reopened window may have a later one, so this tries them
  // upwards and takes the lowest that is alive. With no window open it would not end.
  static SDL_Window* Handle() {
    SDL_Window* window = nullptr;
    for (Uint32 id = 1; !window; ++id) window = SDL_GetWindowFromID(id);
    return window;
  }
  std::pair<int, int> Size() const {
    std::pair<int, int> size;
    SDL_GetWindowSize(Handle(), &size.first, &size.second);
    return size;
  }
  // SDL only queues the change of size, and the frame lets the window and the Screen hear of it.
  void Resize(int width, int height) {
    SDL_SetWindowSize(Handle(), width, height);
    Frame();
  }
  // Window coordinates, y down.
  void Mouse(Uint32 type, int x, int y) {
    // The members of SDL_Event share their memory, so filling in the button part overwrites the
    // type, which is why it is given there again.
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

  // Belongs to the derived class and so is destroyed before whatever the base class holds.
  std::unique_ptr<Window> _window;
};

TEST_F(WindowTest, MouseAndKeyboardReachTheControls) {
  auto* button = Place("Button", {0, 0, 200, 200})->Add<Button>();
  button->BuildParts();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  Frame();
  // Places are given on a canvas of 1080 by 1920 with y up, twice the window's 540 by 960. The
  // point (50, 910) is 960 - 910 = 50 above the bottom, which makes (100, 100) on the canvas, the
  // middle of the button.
  Mouse(SDL_MOUSEBUTTONDOWN, 50, 910);
  Mouse(SDL_MOUSEBUTTONUP, 50, 910);
  EXPECT_EQ(clicks, 1);

  auto* field = CreateWidget<InputField>("Field", _canvas);
  field->Activate();
  // Text input is only switched on in the frame after the field becomes active.
  Frame();
  EXPECT_TRUE(SDL_IsTextInputActive());
  SDL_Event text{};
  text.type = SDL_TEXTINPUT;
  SDL_strlcpy(text.text.text, "街", sizeof text.text.text);
  SDL_PushEvent(&text);
  Frame();
  EXPECT_EQ(field->GetText(), "街");
}

TEST_F(WindowTest, WhatIsHeldWhenTheWindowIsLostIsLetGoAndTheNextPressCounts) {
  auto* button = Place("Button", {0, 0, 200, 200})->Add<Button>();
  button->BuildParts();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  Frame();
  // Speaks to window number 1, the fixture's own. These events only tell of a change and leave
  // SDL's own idea of the focus as it was.
  const auto tell = [](SDL_WindowEventID what) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .windowID = 1, .event = static_cast<Uint8>(what)};
    SDL_PushEvent(&event);
  };
  SDL_Event key{}, press{};
  key.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.sym = SDLK_w}};
  press.button = {.type = SDL_MOUSEBUTTONDOWN,
                  .button = SDL_BUTTON_LEFT,
                  .state = SDL_PRESSED,
                  .x = 50,
                  .y = 910};
  // Four passes: each kind of loss, once with a frame between press and loss and once with all of
  // it in a single pump, where the press is no older than the loss that must undo it.
  for (const auto loss : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED}) {
    for (const bool isInOneFrame : {false, true}) {
      clicks = 0;
      SDL_PushEvent(&key);
      SDL_PushEvent(&press);
      if (!isInOneFrame) Frame();
      tell(loss);
      tell(SDL_WINDOWEVENT_RESTORED);
      tell(SDL_WINDOWEVENT_FOCUS_GAINED);
      Frame();
      Frame();
      EXPECT_FALSE(Input::Current().IsDown(Key::W)) << loss;
      EXPECT_EQ(Input::Current().FingersDown(), 0) << loss;
      // This release belongs to a press that was let go with the window, so it must not click. The
      // full click after it shows that the button is not stuck either.
      Mouse(SDL_MOUSEBUTTONUP, 50, 910);
      EXPECT_EQ(clicks, 0) << loss;
      Mouse(SDL_MOUSEBUTTONDOWN, 50, 910);
      Mouse(SDL_MOUSEBUTTONUP, 50, 910);
      EXPECT_EQ(clicks, 1) << loss;
    }
  }
}

TEST_F(WindowTest, TheMouseTellsWhatAClickWouldDo) {
  using Shape = MouseCursor::Shape;
  Place("Backdrop", {0, 0, 1080, 1920})->Add<Button>()->BuildParts();
  auto* button = Place("Button", {0, 0, 400, 200})->Add<Button>();
  button->BuildParts();
  auto* field = Place("Field", {0, 600, 400, 200})->Add<InputField>();
  field->BuildParts();
  // Moves the mouse, runs a frame so that the move arrives, and answers with the shape wanted
  // there. The second point, (50, 610), is 350 above the bottom, so 700 on the canvas, within the
  // field's 600 to 800.
  const auto shapeAt = [&](int x, int y) {
    SDL_Event event{};
    event.motion = {.type = SDL_MOUSEMOTION, .x = x, .y = y};
    SDL_PushEvent(&event);
    Frame();
    return MouseCursor::Wanted();
  };
  EXPECT_EQ(shapeAt(50, 910), Shape::Hand);
  EXPECT_EQ(shapeAt(50, 610), Shape::Beam);
  EXPECT_EQ(shapeAt(500, 300), Shape::Arrow) << "over what only waits for a click beside the rest";
  EXPECT_EQ(shapeAt(50, 910), Shape::Hand);
  // The mouse rests, and what lies under it changes.
  button->SetInteractable(false);
  // No frame lies between the change and the question, so the shape has to follow from the
  // button's present state and not from the last mouse move.
  EXPECT_EQ(MouseCursor::Wanted(), Shape::Arrow);
  // Brings the field under the resting mouse. No motion event is sent, so only the frames that
  // follow can bring the new shape.
  RectTransform::Of(field->Owner())->SetAnchoredPosition({0, 0});
  for (int frame = 0; frame < 8; ++frame) Frame();
  EXPECT_EQ(MouseCursor::Wanted(), Shape::Beam);
}

TEST_F(WindowTest, OneWalksByTheKeysPlacesAndTypesByTheirLabels) {
  auto* field = CreateWidget<InputField>("Field", _canvas);
  field->SetText("map");
  const auto press = [&](SDL_Keycode label, SDL_Scancode place, Uint16 mod = 0,
                         bool isDown = true) {
    SDL_Event event{};
    event.key = {.type = isDown ? SDL_KEYDOWN : SDL_KEYUP,
                 .state = static_cast<Uint8>(isDown ? SDL_PRESSED : SDL_RELEASED),
                 .keysym = {.scancode = place, .sym = label, .mod = mod}};
    SDL_PushEvent(&event);
    Frame();
  };
  // A French keyboard has Z where others have W.
  press(SDLK_z, SDL_SCANCODE_W);
  EXPECT_TRUE(Input::Current().IsDown(Key::W));
  field->Activate();
  // W is still held from before the field became active. A press and a release that go to the
  // field must leave neither the place W nor the label Z held.
  press(SDLK_z, SDL_SCANCODE_W);
  press(SDLK_z, SDL_SCANCODE_W, 0, false);
  EXPECT_FALSE(Input::Current().IsDown(Key::W)) << "one would walk for ever";
  EXPECT_FALSE(Input::Current().IsDown(Key::Z));
  // Shortcuts go by the label: this key sits where others have Q, yet with Ctrl it selects
  // everything as A does.
  press(SDLK_a, SDL_SCANCODE_Q, KMOD_LCTRL);
  EXPECT_EQ(field->SelectedText(), "map");
  // A Russian one writes no Latin letters at all.
  press(0x447, SDL_SCANCODE_X, KMOD_LCTRL);
  EXPECT_EQ(field->GetText(), "");
  field->Deactivate();
  press(0x444, SDL_SCANCODE_A);
  EXPECT_TRUE(Input::Current().IsDown(Key::A));
}

TEST_F(WindowTest, WhatIsComposedStaysWhenAnotherWindowTakesTheKeys) {
  auto* field = CreateWidget<InputField>("Field", _canvas);
  field->Activate();
  Frame();
  // Uses only what its kind of event needs: window events ignore the text, the others ignore the
  // second argument. The text of an _EXT event is a heap copy that whoever takes the event has to
  // free.
  const auto send = [](Uint32 type, Uint8 what, const char* text) {
    SDL_Event event{};
    if (type == SDL_WINDOWEVENT) {
      event.window = {.type = type, .windowID = 1, .event = what};
    } else if (type == SDL_TEXTEDITING_EXT) {
      event.editExt = {.type = type, .text = SDL_strdup(text)};
    } else {
      event.text.type = type;
      SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    }
    SDL_PushEvent(&event);
  };
  // Twelve characters of three bytes each make 36, more than the 32 bytes an ordinary
  // SDL_TEXTEDITING event has room for.
  send(SDL_TEXTEDITING_EXT, 0, "きょうはいいてんきですね");
  Frame();
  // What is being composed is not yet part of the field's text.
  EXPECT_EQ(field->GetText(), "");
  send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST, "");
  // Some input methods hand it over then, others forget it.
  send(SDL_TEXTINPUT, 0, "きょうは");
  Frame();
  EXPECT_EQ(field->GetText(), "きょうはいいてんきですね");
  EXPECT_FALSE(SDL_IsTextInputActive());
  send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED, "");
  Frame();
  // The field stayed active all along, so the returning focus switches text input on again without
  // another Activate.
  EXPECT_TRUE(SDL_IsTextInputActive());
}

TEST_F(WindowTest, AWindowOverTheAppFitsTheDisplayToo) {
  // Has to live until the end of the test, since the sizes below are read from the Screen while it
  // is open.
  const SideWindow above("above");
  SDL_Rect display{};
  SDL_GetDisplayUsableBounds(0, &display);
  EXPECT_LT(Screen::Current().Height(), display.h);
  EXPECT_LT(Screen::Current().Width(), display.w);
}

// Whoever double-clicks a photo has it cut once.
TEST_F(WindowTest, AClickOnItsWayWhenAWindowOpensOverTheAppIsOverWithIt) {
  auto* button = Place("Button", {0, 0, 200, 200})->Add<Button>();
  button->BuildParts();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  Frame();
  Mouse(SDL_MOUSEBUTTONDOWN, 50, 910);
  // The side window opens and closes within one posted task, so it is gone again by the time the
  // test looks. The press from before it must not join with the release after it into a click.
  _app.Queue()->Post([] { const SideWindow above("above"); });
  Mouse(SDL_MOUSEBUTTONUP, 50, 910);
  Frame();
  EXPECT_EQ(clicks, 0);
  Mouse(SDL_MOUSEBUTTONDOWN, 50, 910);
  Mouse(SDL_MOUSEBUTTONUP, 50, 910);
  EXPECT_EQ(clicks, 1);
}

TEST_F(WindowTest, EachWindowIsClosedAloneButQuittingIsForAll) {
  const auto close = [](int window) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT,
                    .windowID = static_cast<Uint32>(window),
                    .event = SDL_WINDOWEVENT_CLOSE};
    SDL_PushEvent(&event);
  };
  // The fixture's window has number 1, so this one gets 2, and the closing events below rely on
  // that.
  Window above(_app, {.Width = 300, .Height = 300});
  close(1);
  // The closing of window 1 has to be left for that window by this pump, as the last of these
  // three checks confirms.
  EXPECT_TRUE(above.Pump());
  close(2);
  EXPECT_FALSE(above.Pump());
  EXPECT_FALSE(_window->Pump());

  Window another(_app, {.Width = 300, .Height = 300});
  SDL_Event quit{.type = SDL_QUIT};
  SDL_PushEvent(&quit);
  EXPECT_FALSE(another.Pump());
  // Asked twice, because a quit must stay in the queue for the other windows and not be used up by
  // the first that sees it.
  EXPECT_FALSE(another.Pump());
  // The quit is still waiting here and would end the windows of later tests.
  SDL_FlushEvent(SDL_QUIT);
}

// Whatever waits for a window makes the frames hurry.
TEST_F(WindowTest, AWindowThatHasGoneLeavesNothingBehind) {
  Frame();
  {
    Window above(_app, {.Width = 300, .Height = 300});
    // Events that carry this window's number have no one to take them once it is destroyed, so
    // they have to leave the queue with it.
    above.Pump();
  }
  Frame();
  EXPECT_FALSE(SDL_HasEvent(SDL_WINDOWEVENT));
}

TEST_F(WindowTest, ShowsTheWorldUprightBelowTheCanvases) {
  SceneObject::Create("eye")->Add<Camera>()->Background = {0, 0, 1};
  SceneObject* card = SceneObject::Create("card");
  card->SetLocalPosition({0, 0.5f, 1});
  card->Add<MeshRenderer>(Mesh::Quad(), Material::Create("Unlit"));
  auto* veil = Place("Veil", {0, 0, 200, 200})->Add<RawImage>();
  // The pitch counts bytes and a pixel has four, hence the division. The mask drops the two lowest
  // bits of each channel, so that slight rounding does not matter: 0xff becomes 0xfc.
  const auto shown = [](int x, int y) {
    const SDL_Surface& surface = *SDL_GetWindowSurface(Handle());
    return static_cast<const Uint32*>(surface.pixels)[y * surface.pitch / 4 + x] & 0xfcfcfc;
  };
  RenderSettings::Current().RenderScale = 0.5f;
  veil->SetColor({1, 0, 0, 0.5f});
  Frame();
  // The card stands above the middle of the view and must show in the upper part, with the blue
  // background below. A picture upside down would swap the two.
  EXPECT_EQ(shown(270, 200), 0xfcfcfcu);
  EXPECT_EQ(shown(270, 700), 0x0000fcu);
  // Half red over blue leaves about 127.5 in both channels. Masked, 0x7f becomes 0x7c, which is 4
  // below 0x80, so the tolerance of 4 just covers it.
  EXPECT_NEAR(shown(50, 910) >> 16, 0x80, 4);
  EXPECT_NEAR(shown(50, 910) & 0xff, 0x80, 4);
  veil->SetEnabled(false);
  Frame();
  EXPECT_EQ(shown(50, 910), 0x0000fcu);
}

TEST_F(WindowTest, OpensWhereTheUserHasLeftItUnlessThatDisplayIsGone) {
  const TemporaryFolder folder;
  const Window::Options options{.Memory = folder / "window"};
  const auto reopen = [&] {
    // Without this the new window would be built before the old one is destroyed, and Handle would
    // find the old one.
    _window.reset();
    _window = std::make_unique<Window>(_app, options);
    SDL_Rect area{};
    SDL_GetWindowPosition(Handle(), &area.x, &area.y);
    return area;
  };
  // The fixture's window had no Memory. This one has, but nothing is stored there yet, so it shows
  // the usual size.
  reopen();
  const auto usual = Size();
  SDL_SetWindowPosition(Handle(), 40, 60);
  Resize(900, 500);
  const SDL_Rect area = reopen();
  EXPECT_EQ(Size(), std::pair(900, 500));
  EXPECT_EQ(std::pair(area.x, area.y), std::pair(40, 60));

  Resize(1500, 1200);
  const SDL_Rect smaller = reopen();
  SDL_Rect display{};
  SDL_GetDisplayBounds(0, &display);
  EXPECT_GT(smaller.x, 0);
  EXPECT_GT(smaller.y, 0);
  EXPECT_LT(smaller.x + Size().first, display.w) << "left on a larger one";
  EXPECT_LT(smaller.y + Size().second, display.h);

  // Far to the side of the display. Not only the place is given up then but also the remembered
  // size, and the usual one returns.
  SDL_SetWindowPosition(Handle(), 9000, 60);
  Frame();
  EXPECT_LT(reopen().x, 9000);
  EXPECT_EQ(Size(), usual);
}

// On the clock of the wall, without a graphics card.
TEST(MovingViewTest, TheWorldIsDrawnSmallerOnTheWayAndInFullOnceItStandsStill) {
  if (!Gpu::IsSoftware()) GTEST_SKIP();
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  App app;
  const App::Scope scope(app);
  Platform::Install(app);
  Window window(app, {.Width = 400, .Height = 400});
  auto* camera = SceneObject::Create("eye")->Add<Camera>();
  // Without antialiasing a white card on black has no grey of its own, so any grey comes from
  // stretching.
  camera->Settings() = {.Background = {0, 0, 0}, .Antialiasing = Antialiasing::None};
  SceneObject* card = SceneObject::Create("card");
  card->SetLocalPosition({0.5f, 0, 2});
  card->Add<MeshRenderer>(Mesh::Quad(), Material::Create("Unlit"));
  // Of the grey that a smaller picture gets at the card's upright edge, when it is stretched.
  const auto isBlurred = [&] {
    window.Pump();
    app.RunFrame();
    window.Present();
    const SDL_Surface& surface = *SDL_GetWindowSurface(SDL_GetWindowFromID(1));
    const auto* row = static_cast<const Uint32*>(surface.pixels) + 200 * surface.pitch / 4;
    return std::any_of(row, row + surface.w,
                       [](Uint32 pixel) { return (pixel & 0xff) > 8 && (pixel & 0xff) < 247; });
  };
  const auto walk = [&] {
    camera->Owner()->SetPosition(camera->Owner()->Position() + Vector3{0.01f, 0, 0});
    return isBlurred();
  };
  // The first frame has no earlier one to have moved from, so its answer is not used.
  walk();
  int blurred = 0;
  for (int frame = 0; frame < 4; ++frame) blurred += walk();
  // One of the four may be sharp without failing the test.
  EXPECT_GE(blurred, 3);
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_FALSE(isBlurred());
  app.Time().SetManual();
  EXPECT_FALSE(walk()) << "on a clock that is stepped by hand";
  app.Close();
}

TEST_F(WindowTest, ShowsNoMoreFramesThanAreWanted) {
  SceneObject::Create("eye")->Add<Camera>();
  RenderSettings::Current().RenderScale = 0.1f;
  RenderSettings::Current().TargetFrameRate = 10;
  Frame();
  // At 10 frames a second each takes 100 ms, so four take about 400. Only three full gaps are
  // asked for, and the frame before the clock starts sets the pace.
  const auto start = std::chrono::steady_clock::now();
  for (int frame = 0; frame < 4; ++frame) Frame();
  EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(300));
}

TEST_F(WindowTest, AnAnswerOfAnotherThreadBringsTheNextFrameForward) {
  RenderSettings::Current().TargetFrameRate = 1;
  Frame();
  // At one frame a second the wait could last about 1000 ms. The empty task does nothing itself,
  // but its arrival after 50 ms has to end the wait well before 700.
  std::thread answer([queue = _app.Queue()] {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    queue->Post([] {});
  });
  const auto start = std::chrono::steady_clock::now();
  Frame();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(700));
  // A thread that is destroyed without being joined ends the program. The check above is an
  // EXPECT, so this line is reached even when it fails.
  answer.join();
}

TEST_F(WindowTest, AGamepadFeedsItsSticksUntilItIsUnplugged) {
  // SDL otherwise drops joystick input while no window of the program has the focus.
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
  const int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, 6, 15, 0);
  ASSERT_GE(device, 0) << SDL_GetError();
  SDL_Joystick* pad = SDL_JoystickOpen(device);
  Frame();
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, SDL_JOYSTICK_AXIS_MIN);
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_RIGHTX, 3000);
  Frame();
  // SDL's y axis grows downwards, so its lowest value means pushed up and arrives as +1. On the
  // other stick 3000 of 32767 is about 0.09, too little to count.
  EXPECT_EQ(Input::Current().Sticks().Left, (Vector2{0, 1}));
  EXPECT_EQ(Input::Current().Sticks().Right, Vector2()) << "a stick that only trembles";
  SDL_JoystickClose(pad);
  SDL_JoystickDetachVirtual(device);
  Frame();
  EXPECT_EQ(Input::Current().Sticks().Left, Vector2());
}

TEST_F(WindowTest, TheCrossOfAGamepadAndAPlainJoystickCountToo) {
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
  const int padDevice = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, 6, 15, 0);
  const int stickDevice = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_FLIGHT_STICK, 2, 1, 1);
  ASSERT_TRUE(padDevice >= 0 && stickDevice >= 0) << SDL_GetError();
  SDL_Joystick* pad = SDL_JoystickOpen(padDevice);
  SDL_Joystick* stick = SDL_JoystickOpen(stickDevice);
  Frame();
  SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_DPAD_LEFT, SDL_PRESSED);
  SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_B, SDL_PRESSED);
  SDL_JoystickSetVirtualAxis(stick, 0, SDL_JOYSTICK_AXIS_MAX);
  SDL_JoystickSetVirtualHat(stick, 0, SDL_HAT_DOWN);
  Frame();
  EXPECT_EQ(Input::Current().Sticks().Pad, Vector2(-1, 0));
  EXPECT_EQ(Input::Current().Sticks().Joystick, Vector2(1, 0));
  EXPECT_EQ(Input::Current().Sticks().Hat, Vector2(0, -1));
  EXPECT_TRUE(Input::Current().IsDown(Key::Escape)) << "B is the back key";
  SDL_JoystickClose(pad);
  SDL_JoystickClose(stick);
  // Device numbers move down when a lower one is removed, so the one attached last goes first.
  SDL_JoystickDetachVirtual(stickDevice);
  SDL_JoystickDetachVirtual(padDevice);
  Frame();
  EXPECT_EQ(Input::Current().Sticks().Joystick, Vector2());
}

TEST_F(WindowTest, AScreenThatLiesWidensAnUprightWindowForAsLong) {
  Screen& screen = Screen::Current();
  for (const bool isLandscape : {true, false}) {
    // The turn gets two frames to reach the window and to come back as the new size of the Screen.
    screen.Turn(isLandscape ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
    Frame();
    Frame();
    EXPECT_EQ(screen.Width(), isLandscape ? 960 : 540);
    EXPECT_EQ(screen.Height(), isLandscape ? 540 : 960);
    EXPECT_EQ(screen.IsLandscape(), isLandscape);
  }
}

TEST_F(WindowTest, AnUprightScreenStandsInTheMiddleOfAWideWindow) {
  Screen& screen = Screen::Current();
  auto* button = Place("Button", {0, 0, 200, 200})->Add<Button>();
  button->BuildParts();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  const auto tap = [&](int x) {
    Mouse(SDL_MOUSEBUTTONDOWN, x, 890);
    Mouse(SDL_MOUSEBUTTONUP, x, 890);
  };
  Resize(1500, 900);
  EXPECT_TRUE(screen.IsLandscape());
  screen.Turn(ScreenOrientation::Portrait);
  Frame();
  Frame();
  EXPECT_EQ(Size(), (std::pair{1500, 900})) << "the window stays as the user made it";
  // The upright shape 540 by 960 at a height of 900 is 900 * 540 / 960 = 506.25 wide, cut to 506.
  // The rest is split evenly: (1500 - 506) / 2 = 497.
  EXPECT_EQ(screen.Width(), 506);
  EXPECT_EQ(screen.Height(), 900);
  EXPECT_EQ(screen.Left(), 497);
  // Lies in the empty strip left of the screen. The same 20 counted from the screen's own left
  // edge hits the button.
  tap(20);
  EXPECT_EQ(clicks, 0);
  tap(497 + 20);
  EXPECT_EQ(clicks, 1);
}

TEST_F(WindowTest, WhatIsOnlyUprightStaysSoInAWindowOfAnyShape) {
  Screen& screen = Screen::Current();
  screen.SetHeld(true);
  Resize(1500, 900);
  EXPECT_FALSE(screen.IsLandscape());
  EXPECT_TRUE(screen.IsInset());
  screen.SetHeld(false);
  screen.Turn(ScreenOrientation::LandscapeLeft);
  // Read without a frame in between: letting go and turning at once give back the full width of
  // the window.
  EXPECT_EQ(screen.Width(), 1500);
}

TEST_F(WindowTest, AnAppThatIsPutAwayGoesOnUnseen) {
  const DeviceLife& life = Platform::Current().Device().Life;
  const auto send = [&](SDL_WindowEventID what) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .windowID = 1, .event = static_cast<Uint8>(what)};
    SDL_PushEvent(&event);
    Frame();
  };
  send(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_TRUE(life.IsOutOfSight());
  EXPECT_FALSE(_app.IsPaused());
  send(SDL_WINDOWEVENT_RESTORED);
  EXPECT_FALSE(life.IsOutOfSight());
}

TEST_F(WindowTest, PastesWhatAnotherProgramHasJustCopied) {
  auto* field = CreateWidget<InputField>("Field", _canvas);
  field->Activate();
  Frame();
  SDL_SetClipboardText("fresh");
  // Throws away SDL's notice of the change, so the paste only works if the clipboard is read when
  // the key arrives.
  SDL_FlushEvent(SDL_CLIPBOARDUPDATE);
  SDL_Event key{};
  key.key = {
      .type = SDL_KEYDOWN, .state = SDL_PRESSED, .keysym = {.sym = SDLK_v, .mod = KMOD_CTRL}};
  SDL_PushEvent(&key);
  Frame();
  EXPECT_EQ(field->GetText(), "fresh");
}

}  // namespace
}  // namespace Zorvan
