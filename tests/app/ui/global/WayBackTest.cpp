/*
 * Presses two opening buttons in a row, then uses the back key until the place is bare again.
 * IsFree decides when that is reached, and Topmost samples the screen before and after a press to
 * show that something on top has gone.
 */
#include <algorithm>
#include <span>

#include "app/core/input/PlayerHold.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr const char* Openers[] = {"ElPanel(Clone)/addButton", MenuButton,
                                   "EmoteButton/button",       "TextEmoteButton/button",
                                   "CameraButton/button",      "openChatButton"};

class WayBackTest : public PlaceTest {
 protected:
  static bool IsFree(Visitor& who) {
    // The openers can be pressed again only when nothing opened earlier blocks them, so this also
    // serves as the sign that everything is closed.
    return !who.In(&PlayerHold::IsAny) &&
           std::ranges::all_of(Openers, [&](const char* one) { return who.CanPress(one); });
  }
  // In the middle, at the lower edge and at the right one.
  static std::vector<SceneObject*> Topmost(Visitor& who) {
    return who.In([] {
      const Vector2 size(Screen::Current().Width(), Screen::Current().Height());
      std::vector<SceneObject*> found;
      for (const Vector2 part : {Vector2(.5f, .5f), Vector2(.5f, .02f), Vector2(.98f, .5f)})
        found.push_back(EventSystem::Current().ObjectAt({size.X * part.X, size.Y * part.Y}));
      return found;
    });
  }
};

TEST_F(WayBackTest, OfWhatTwoPressesAtOnceHaveOpenedTheBackKeyClosesTheTopmostFirst) {
  Visitor& mio = Arrive();
  mio.Until([&] { return IsFree(mio); }, "all buttons");
  // Taken by reference, because the span below starts at its address inside the array. The pairs
  // include a button with itself: six openers give 6+5+4+3+2+1 = 21.
  for (const char* const& first : Openers) {
    for (const char* second : std::span(&first, std::end(Openers))) {
      const std::string both = std::string(first) + " and " + second;
      mio.Press(first);
      // What the first press opened may already cover the second button, and then the pair is just
      // the one press.
      if (mio.CanPress(second)) mio.Press(second);
      AwaitRest(mio);
      while (!IsFree(mio)) {
        const auto before = Topmost(mio);
        mio.PressBack();
        AwaitRest(mio);
        // An ASSERT rather than an EXPECT: a back key without effect would otherwise keep this
        // loop going for ever.
        ASSERT_TRUE(IsFree(mio) || Topmost(mio) != before) << both << ": " << mio.ReadScreen();
      }
    }
  }
}

}  // namespace

}  // namespace Zorvan
