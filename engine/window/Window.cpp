#include "engine/window/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <optional>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/MainQueue.h"
#include "engine/core/SceneObject.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/platform/Platform.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldPicture.h"
#include "engine/render/frame/Viewpoint.h"
#include "engine/render/gl/Gpu.h"
#include "engine/store/PreferenceStore.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/FramePace.h"
#include "engine/window/Gamepads.h"
#include "engine/window/MouseCursor.h"
#include "engine/window/Screen.h"
#include "engine/window/WindowIcon.h"
#include "engine/window/WindowKeys.h"
#include "engine/window/WindowMemory.h"
#include "engine/window/WindowPicture.h"
#include "engine/window/WindowShape.h"
#include "engine/window/WorldScale.h"

namespace Zorvan {

namespace {

// In a smaller window nobody could read anything.
constexpr int LeastSide = 240;

}  // namespace

struct Window::State {
  Zorvan::App& App;
  SDL_Window* Handle = nullptr;
  std::optional<WindowShape> Shape;
  std::optional<WindowMemory> Memory;
  std::optional<WindowPicture> Picture;
  std::optional<Zorvan::Gamepads> Gamepads;
  std::optional<MouseCursor> Cursor;
  WindowKeys Keys;
  FramePace Pace;
  WorldScale Scale;
  FramePace::Clock::time_point LastFrame, LastPicture;
  std::vector<SDL_FingerID> Fingers;
  std::string Clipboard;
  // Of the field that the input method writes for; 0 = none.
  int TypingField = 0;
  SDL_Rect TypingPlace{};
  std::string Composition;
  float Density = 1;
  bool IsSoftware = true;
  bool IsClosed = false;
  bool IsButtonDown = false;
  // Let go where this window does not hear of it: to SDL the button is still pressed, and it
  // swallows the next press.
  bool IsReleaseMissing = false;
  bool HasLifted = false;  // and so far nobody has pressed again
  bool HasKeys = true;
  bool NeedsRepaint = true;

  explicit State(Zorvan::App& app) : App(app) {}

  ~State() {
    Gamepads.reset();
    Cursor.reset();
    Picture.reset();
    if (Handle) SDL_DestroyWindow(Handle);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  void Open(const Options& options) {
    IsSoftware = !options.ShowsWorld || Gpu::IsSoftware();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    // SDL's last resort is a window that nobody sees.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") &&
        !std::getenv("SDL_VIDEODRIVER")) {
      throw std::runtime_error("The display can't be opened");
    }
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    // Else what is composed arrives in pieces of ten letters.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // The click that comes back from another window counts.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // A full screen stays while the user works on another one.
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    // A window that opens over another one of ours stays on its display.
    SDL_Window* below = SDL_GetKeyboardFocus();
    const int display = below ? std::max(SDL_GetWindowDisplayIndex(below), 0) : 0;
    SDL_Point size{options.Width, options.Height};
    if (size.x <= 0 || size.y <= 0) size = WindowShape::UsualSize(display);
    const int middle = SDL_WINDOWPOS_CENTERED_DISPLAY(display);
    SDL_Rect area{middle, middle, size.x, size.y};
    Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (!options.Memory.empty()) {
      Memory.emplace(options.Memory);
      if (Memory->Recall(area)) flags |= SDL_WINDOW_MAXIMIZED;
    }
    Handle = SDL_CreateWindow(options.Title.c_str(), area.x, area.y, area.w, area.h, flags);
    if (!Handle) throw std::runtime_error(SDL_GetError());
    // The one below waits for it: raised over it, the app would seem to hang.
    if (below) SDL_SetWindowModalFor(Handle, below);
    SDL_SetWindowMinimumSize(Handle, LeastSide, LeastSide);
    ShowIcon(Handle);
    Shape.emplace(Handle);
    Picture.emplace(Handle, !IsSoftware);
    if (options.ShowsWorld) Gamepads.emplace();
    Cursor.emplace();
    SDL_StopTextInput();
    Screen::Current().SetInWindow(true);
    FollowSize();
    ScreenPicture::Current().SetLive(true);
    ReadClipboard();
  }

  // The desktop measures in points, which are several pixels each on a display of high density.
  void FollowSize() {
    const SDL_Point room = Picture->Room();
    int points = 0;
    SDL_GetWindowSize(Handle, &points, nullptr);
    Density = static_cast<float>(room.x) / std::max(points, 1);
    Screen::Current().Resize(room.x, room.y);
  }
  // From a point of the window; the screen may stand in its middle.
  Vector2 Place(float x, float y) const {
    const Screen& screen = Screen::Current();
    return {x * Density - screen.Left(), screen.Height() - (y * Density - screen.Top())};
  }
  // The other way.
  SDL_Rect InWindow(const Rect& area) const {
    const Screen& screen = Screen::Current();
    const auto points = [this](float pixels) { return static_cast<int>(pixels / Density); };
    return {points(area.X + screen.Left()), points(screen.Height() - area.MaxY() + screen.Top()),
            points(area.Width), points(area.Height)};
  }
  bool IsOnScreen(Vector2 point) const {
    const Screen& screen = Screen::Current();
    return Rect(0, 0, screen.Width(), screen.Height()).Contains(point);
  }

  void ReadClipboard() {
    char* text = SDL_GetClipboardText();
    Clipboard = text ? text : "";
    SDL_free(text);
    Input::Current().SetClipboard(Clipboard);
  }

  // The first finger that touches is 1: 0 is the mouse.
  int FingerOf(SDL_FingerID id, bool isNew) {
    auto place = std::ranges::find(Fingers, id);
    if (place == Fingers.end() && isNew) {
      place = std::ranges::find(Fingers, SDL_FingerID(-1));
      if (place == Fingers.end()) place = Fingers.insert(place, id);
      *place = id;
    }
    return place == Fingers.end() ? -1 : static_cast<int>(place - Fingers.begin()) + 1;
  }

  bool IsForOther(const SDL_Event& event) const;
  void HandleEvent(const SDL_Event& event);
  void HandleWindow(const SDL_WindowEvent& event);
  void HandleFinger(const SDL_TouchFingerEvent& event, TouchPhase phase);
  void HandleButton(const SDL_MouseButtonEvent& event);
  void PressButton(bool isPressed, int x, int y);
  void FindSwallowedPress();
  void HandleKey(const SDL_KeyboardEvent& event);
  void HandleText(const char* text, bool isComposed);
  void LetGoOfAll();
  void PutAway(bool isPutAway);
  void FollowTyping();
  void Show();
  FramePace::Clock::time_point NextFrame() const;
  void WaitForNextFrame();
};

bool Window::State::IsForOther(const SDL_Event& event) const {
  Uint32 window = 0;
  if (event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION) {
    window = event.tfinger.windowID;
  } else if (event.type >= SDL_WINDOWEVENT && event.type <= SDL_MOUSEWHEEL) {
    window = event.window.windowID;  // stands at the same place in all of these
  }
  return window != 0 && window != SDL_GetWindowID(Handle);
}

void Window::State::HandleWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_CLOSE:
      IsClosed = true;
      break;
    case SDL_WINDOWEVENT_EXPOSED:
      NeedsRepaint = true;
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
      PutAway(true);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
      PutAway(false);
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      HasKeys = true;
      TypingField = 0;  // another window may have used the input method
      Pace.SetFocused(true);
      App.SetFocused(true);
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      HasKeys = false;
      // The input method forgets it with the focus, or hands it over when it is too late.
      if (!Composition.empty()) Input::Current().FeedText(std::exchange(Composition, {}));
      LetGoOfAll();
      Pace.SetFocused(false);
      App.SetFocused(false);
      break;
    default:
      break;
  }
}

// What the user holds is let go elsewhere, where this window doesn't hear of it.
void Window::State::LetGoOfAll() {
  Input::Current().Reset();
  SDL_CaptureMouse(SDL_FALSE);
  IsButtonDown = HasLifted = false;
  IsReleaseMissing = SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
}

// On a desktop people go on talking while they do something else, so the app goes on too.
void Window::State::PutAway(bool isPutAway) {
  if (isPutAway == Pace.IsPutAway()) return;
  Pace.SetPutAway(isPutAway);
  NeedsRepaint = true;
  Platform::Current().Device().Life.SetOutOfSight(isPutAway);
  if (!isPutAway) return;
  LetGoOfAll();
  try {
    Platform::Current().Preferences().Save();
  } catch (const std::runtime_error&) {
    // The disk may be full; they are kept for the next time.
    App.ReportFailure(std::current_exception());
  }
}

void Window::State::HandleFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
  const int finger = FingerOf(event.fingerId, phase == TouchPhase::Began);
  if (finger < 0) return;
  int width = 0, height = 0;
  SDL_GetWindowSize(Handle, &width, &height);
  const Vector2 place = Place(event.x * width, event.y * height);
  if (phase != TouchPhase::Began || IsOnScreen(place)) {
    Input::Current().FeedTouch(finger, phase, place);
  }
  if (phase == TouchPhase::Ended) Fingers[finger - 1] = SDL_FingerID(-1);
}

void Window::State::HandleButton(const SDL_MouseButtonEvent& event) {
  if (event.button == SDL_BUTTON_RIGHT || event.button == SDL_BUTTON_MIDDLE) {
    const Key key = event.button == SDL_BUTTON_RIGHT ? Key::MouseRight : Key::MouseMiddle;
    Input::Current().FeedKey(key, event.state == SDL_PRESSED);
  }
  if (event.button != SDL_BUTTON_LEFT || event.which == SDL_TOUCH_MOUSEID) return;
  const bool isPressed = event.state == SDL_PRESSED;
  IsReleaseMissing = false;
  if (std::exchange(HasLifted, false) && !isPressed) PressButton(true, event.x, event.y);
  PressButton(isPressed, event.x, event.y);
}

void Window::State::PressButton(bool isPressed, int x, int y) {
  const Vector2 place = Place(x, y);
  if (isPressed == IsButtonDown || (isPressed && !IsOnScreen(place))) return;
  IsButtonDown = isPressed;
  Input& input = Input::Current();
  input.FeedPointer(place);
  input.FeedTouch(Input::MouseFinger, isPressed ? TouchPhase::Began : TouchPhase::Ended, place);
  // A drag goes on outside the window.
  SDL_CaptureMouse(isPressed ? SDL_TRUE : SDL_FALSE);
}

void Window::State::FindSwallowedPress() {
  if (!IsReleaseMissing) return;
  if (!(SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK)) {
    // The release may just be on its way after all.
    SDL_PumpEvents();
    HasLifted = SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
  } else if (HasLifted && SDL_GetMouseFocus() == Handle) {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    IsReleaseMissing = HasLifted = false;
    PressButton(true, x, y);
  }
}

void Window::State::HandleKey(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  const bool isPressed = event.state == SDL_PRESSED;
  if (key.sym == SDLK_F11 && isPressed && !event.repeat) return Shape->ToggleFullScreen();
  // Not every desktop tells when another program has copied something.
  if (isPressed && key.mod & KMOD_CTRL && WindowKeys::Labelled(event) == Key::V) ReadClipboard();
  Keys.Feed(event);
}

void Window::State::HandleText(const char* text, bool isComposed) {
  if (!HasKeys) return;
  Composition = isComposed ? text : "";
  isComposed ? Input::Current().FeedComposition(text) : Input::Current().FeedText(text);
}

void Window::State::HandleEvent(const SDL_Event& event) {
  Input& input = Input::Current();
  if (event.type != SDL_WINDOWEVENT) Pace.Stir();
  switch (event.type) {
    case SDL_WINDOWEVENT:
      HandleWindow(event.window);
      break;
    case SDL_FINGERDOWN:
      HandleFinger(event.tfinger, TouchPhase::Began);
      break;
    case SDL_FINGERMOTION:
      HandleFinger(event.tfinger, TouchPhase::Moved);
      break;
    case SDL_FINGERUP:
      HandleFinger(event.tfinger, TouchPhase::Ended);
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      HandleButton(event.button);
      break;
    case SDL_MOUSEMOTION:
      input.FeedPointer(Place(event.motion.x, event.motion.y));
      if (IsButtonDown) {
        input.FeedTouch(Input::MouseFinger, TouchPhase::Moved,
                        Place(event.motion.x, event.motion.y));
      }
      break;
    case SDL_MOUSEWHEEL:
      input.FeedScroll({event.wheel.preciseX, event.wheel.preciseY});
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      HandleKey(event.key);
      break;
    case SDL_TEXTINPUT:
      HandleText(event.text.text, false);
      break;
    case SDL_TEXTEDITING:
      HandleText(event.edit.text, true);
      break;
    case SDL_TEXTEDITING_EXT:
      HandleText(event.editExt.text, true);
      SDL_free(event.editExt.text);
      break;
    case SDL_CLIPBOARDUPDATE:
      ReadClipboard();
      break;
    default:
      if (Gamepads) Gamepads->Handle(event);
      break;
  }
}

void Window::State::FollowTyping() {
  const int field = HasKeys ? ScreenKeyboard::Current().Field() : 0;
  const int before = std::exchange(TypingField, field);
  if (field != before) {
    TypingPlace = {};
    const bool wasComposing = !std::exchange(Composition, {}).empty();
    // From one field to the next the input method goes on, unless it still composes for the first.
    if (!field || !before || wasComposing) {
      SDL_StopTextInput();
      if (field) SDL_StartTextInput();
    }
  }
  // It shows its suggestions beside the caret.
  const SceneObject* selected = EventSystem::Current().Selected();
  if (const auto* typed = selected ? selected->Get<InputField>() : nullptr; typed && field) {
    const SDL_Rect place = InWindow(typed->CaretPlace());
    if (!SDL_RectEquals(&place, &TypingPlace)) {
      TypingPlace = place;
      SDL_SetTextInputRect(&place);
    }
  }
  if (const std::string& text = Input::Current().Clipboard(); text != Clipboard) {
    Clipboard = text;
    SDL_SetClipboardText(text.c_str());
  }
}

void Window::State::Show() {
  ScreenPicture& screen = ScreenPicture::Current();
  const Painter& canvases = screen.Update();
  // Nobody sees the world of an app that is put away.
  const bool showsWorld = screen.ShowsWorld() && !App.IsPaused();
  // A frame that was brought forward by an answer needs no picture of its own.
  const bool isDue = LastFrame - LastPicture >= Pace.FrameTime(IsSoftware) * 0.9;
  if (showsWorld && !NeedsRepaint && !isDue) return;
  LastPicture = LastFrame;
  std::vector<Rect> areas = screen.TakeChanges();
  if (!std::exchange(NeedsRepaint, false) && areas.empty() && !showsWorld) return;
  if (FramePace::IsLarge(areas)) Pace.Stir();
  std::shared_ptr<Texture> world;
  if (showsWorld) {
    Pace.Follow(WorldPicture::Views());
    // A clock that is stepped by hand gives every picture its time.
    const bool isInHaste = IsSoftware && !App.Time().IsManual() && Pace.IsViewMoving();
    const auto& picture = WorldPicture::Current().Record(Scale.Next(isInHaste));
    Pace.Follow(picture->Frames());
    world = picture->ReadBack();
  }
  const Screen& size = Screen::Current();
  Picture->Show(canvases, std::move(areas), world.get(),
                {size.Left(), size.Top(), size.Width(), size.Height()});
  if (world) Scale.Took(FramePace::Clock::now() - LastFrame);
}

// What another thread has done, such as a request, is taken at once: many wait for one another.
FramePace::Clock::time_point Window::State::NextFrame() const {
  const auto usual = Pace.FrameTime(IsSoftware);
  return LastFrame + (App.Queue()->IsEmpty() ? usual : std::min(usual, FramePace::BusyFrameTime));
}

// Input ends a long wait, so that the app answers at once.
void Window::State::WaitForNextFrame() {
  using namespace std::chrono;
  constexpr milliseconds Look = 8ms;
  for (milliseconds wait;
       (wait = ceil<milliseconds>(NextFrame() - FramePace::Clock::now())) > 0ms;) {
    if (!SDL_WaitEventTimeout(nullptr, static_cast<int>(std::min(wait, Look).count()))) continue;
    Pace.Stir();
    break;
  }
  std::this_thread::sleep_until(NextFrame());
  // Behind a cover the app is busy with what comes next.
  if (!App.Queue()->IsEmpty() && !ScreenPicture::Current().ShowsWorld()) Pace.Stir();
  LastFrame = FramePace::Clock::now();
}

bool Window::IsPossible() {
  return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

Window::Window(App& app, Options options) : _state(std::make_unique<State>(app)) {
  const App::Scope scope(app);
  _state->Open(options);
}

Window::~Window() = default;

bool Window::Pump() {
  const App::Scope scope(_state->App);
  SDL_PumpEvents();
  // Not every change of a display's density comes with an event.
  _state->FollowSize();
  // A window opened over another one takes the input; what happened to the other waits for it. The
  // wish to quit is for all and stays. Nobody would ever take what is meant for a window that has
  // gone, and frames don't rest while something waits.
  std::vector<SDL_Event> waiting;
  SDL_Event event;
  while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_QUIT + 1, SDL_LASTEVENT) > 0) {
    if (!_state->IsForOther(event)) {
      _state->HandleEvent(event);
    } else if (event.type == SDL_WINDOWEVENT && SDL_GetWindowFromID(event.window.windowID)) {
      waiting.push_back(event);
    }
  }
  for (SDL_Event& other : waiting) SDL_PushEvent(&other);
  _state->FindSwallowedPress();
  if (_state->Memory) _state->Shape->TellTo(*_state->Memory);
  return !_state->IsClosed && !SDL_HasEvent(SDL_QUIT);
}

void Window::Present() {
  const App::Scope scope(_state->App);
  _state->FollowTyping();
  _state->Cursor->Follow();
  _state->Shape->Follow(Screen::Current());
  if (!_state->Pace.IsPutAway()) _state->Show();
  _state->WaitForNextFrame();
}

void Window::Raise() {
  if (SDL_GetWindowFlags(_state->Handle) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(_state->Handle);
  SDL_RaiseWindow(_state->Handle);
}

void Window::Run(const std::function<void()>& beside) {
  while (Pump() && !_state->App.IsQuitting()) {
    if (beside) beside();
    _state->App.RunFrame();
    Present();
  }
}

}  // namespace Zorvan
