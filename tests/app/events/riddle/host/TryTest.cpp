/*
 * Leads a visitor through place 60201 and saves pictures on the way, then makes a recording with a
 * spoken line; it has no expectations of its own, so the pictures are there to be looked at.
 */
#include "app/media/gallery/CameraLookAtObject.h"
#include "engine/core/SceneManager.h"
#include "tests/support/TestCityOptions.h"
#include "tour/Cast.h"
#include "tour/Outing.h"

namespace Zorvan {

TEST(RiddleTry, All) {
  for (const int place : {60201}) {
    Outing out{DemoContent()};
    Visitor& mio = out.SignIn(Mio);
    mio.GoTo(place);
    mio.Step(2);
    mio.SavePicture("/tmp/rhost-a1.png");
    mio.PressBack();
    mio.Step(2);
    mio.SavePicture("/tmp/rhost-a2.png");
    // Taps on until the button is gone, so the number of pages need not be known.
    while (mio.Find("rightButton")) { mio.Tap("rightButton"); mio.Step(1); }
    if (mio.Find("closeButton")) mio.Tap("closeButton");
    mio.Step(1);
    for (const char* way : {"up", "lie"}) {
      if (*way == 'l') Turn(mio);
      for (CameraLookAtObject* thing : App::Current().Scenes().FindAll<CameraLookAtObject>()) {
        if (thing->Name() != "captain") continue;
        // Raises the event directly, with the thing itself as what entered, so nobody has to walk
        // there.
        thing->OnColliderEnter.Invoke(thing->Owner());
        mio.Step(1.5);
        mio.SavePicture("/tmp/rhost-c" + std::string(way) + thing->Name() + ".png");
        mio.PressBack();
        mio.Step(1);
      }
    }
    mio.Tap("recordButton");
    mio.WaitFor("endRecordButton");
    mio.Say("we are in a fish tank");
    mio.Step(4);
    mio.Tap("endRecordButton");
    mio.WaitFor("tutorialSkipButton");
    out.End();
  }
}

}  // namespace Zorvan
