/*
 * Translates SDL's key events into the app's keys and feeds them to Input. While a field wants
 * typing, the label of a key decides; otherwise letters go by their place on the keyboard. Since
 * that choice can change while a key is down, Feed remembers by scancode what each press was fed
 * as, so that the old key is let go before the new one is fed.
 */
#include "engine/window/WindowKeys.h"

#include <SDL_events.h>

#include "engine/input/ScreenKeyboard.h"

namespace Zorvan {

namespace {

Key From(Key first, int steps) {
  return static_cast<Key>(static_cast<int>(first) + steps);
}

Key KeyOf(SDL_Keycode code) {
  // This relies on Key having A to Z and the digits in sequence, as SDL does: SDLK_c is 2 past
  // SDLK_a and becomes Key::A plus 2.
  if (code >= SDLK_a && code <= SDLK_z) return From(Key::A, code - SDLK_a);
  if (code >= SDLK_0 && code <= SDLK_9) return From(Key::Digit0, code - SDLK_0);
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_SPACE:
      return Key::Space;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    case SDLK_PAGEUP:
      return Key::PageUp;
    case SDLK_PAGEDOWN:
      return Key::PageDown;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return Key::Shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
      return Key::Control;
    default:
      return Key::None;
  }
}

// The letter that a key in this place has on most keyboards.
Key LetterAt(SDL_Scancode place) {
  const bool isLetter = place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z;
  return isLetter ? From(Key::A, place - SDL_SCANCODE_A) : Key::None;
}

// Letters, and labels that KeyOf doesn't know, go by place: on a French keyboard the key that
// writes Z stands where W usually is and gives Key::W. Arrows and digits keep their label.
Key Placed(const SDL_Keysym& key) {
  const Key label = KeyOf(key.sym);
  const bool isLetter = label >= Key::A && label <= Key::Z;
  const bool hasPlace = key.scancode != SDL_SCANCODE_UNKNOWN;
  return hasPlace && (isLetter || label == Key::None) ? LetterAt(key.scancode) : label;
}

}  // namespace

// Keyboards that write no Latin letters have the shortcuts where those would be.
Key WindowKeys::Labelled(const SDL_KeyboardEvent& event) {
  const Key label = KeyOf(event.keysym.sym);
  return label == Key::None ? LetterAt(event.keysym.scancode) : label;
}

void WindowKeys::Feed(const SDL_KeyboardEvent& event) {
  Input& input = Input::Current();
  const SDL_Keysym& pressed = event.keysym;
  const Key key = ScreenKeyboard::Current().IsWanted() ? Labelled(event) : Placed(pressed);
  const auto held = _held.find(pressed.scancode);
  // It may have gone down before there was a field, and means something else now.
  if (held != _held.end() && held->second != key) input.FeedKey(held->second, false);
  if (event.state == SDL_PRESSED) {
    // A repeat renews the entry too, so the release is compared with what was fed last.
    _held[pressed.scancode] = key;
  } else if (held != _held.end()) {
    _held.erase(held);
  }
  input.FeedKey(key, event.state == SDL_PRESSED, pressed.mod & KMOD_SHIFT, pressed.mod & KMOD_CTRL);
}

}  // namespace Zorvan
