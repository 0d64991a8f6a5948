/*
 * Checks what becomes of a component whose needed part or element is destroyed: it goes too, while
 * the component that called it keeps running. Both tests start from a scene with a box, its lid
 * and a guest that calls into the box on each frame. They destroy the collider or the lid, step
 * once, and read the recorded failure and the guest's frame count.
 */
#include "engine/assets/Element.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneManager.h"
#include "engine/physics/BoxCollider.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

struct LiddedBox : Component {
  void OnEnabled() override { IsListed = true; }
  void OnDisabled() override { IsListed = false; }
  float Width() const { return Needed(*this, Get<BoxCollider>()).Size.X; }
  float Height() const { return Lid->Position().Y; }

  static inline bool IsListed = false;
  ELEMENT(SceneObject, Lid);
};

struct BoxAsker : Component {
  void OnEachFrame() override {
    // The count comes after the call, so a call that fails costs its frame. Of three steps, the
    // first counts, the second fails inside the call, and the third finds Asked empty and counts
    // again, which leaves Frames at 2.
    if (Asked) Seen += (*Asked.*Asks)();
    ++Frames;
  }

  Ref<LiddedBox> Asked;
  float (LiddedBox::*Asks)() const = &LiddedBox::Width;
  float Seen = 0;
  int Frames = 0;
};

class NeededTest : public AppTest {
 protected:
  NeededTest() : AppTest({.IsWatched = true}) {
    GetApp().Scenes().Open("place", SceneMode::Single, [this] {
      SceneObject* object = SceneObject::Create("box");
      object->Add<BoxCollider>()->Size = {1, 1, 1};
      Asked = object->Add<LiddedBox>();
      Asked->Lid.Set(SceneObject::Create("lid"));
      Guest = SceneObject::Create("guest")->Add<BoxAsker>();
      Guest->Asked = Asked;
    });
    Step();
  }

  Ref<LiddedBox> Asked;
  Ref<BoxAsker> Guest;
};

TEST_F(NeededTest, WhoLacksAPartIsLeftOutAndWhoAskedGoesOn) {
  EXPECT_EQ(Guest->Seen, 1);
  Destroy(Asked->Get<BoxCollider>());
  Step();
  ASSERT_EQ(Failures.size(), 1u);
  EXPECT_NE(Failures[0].find("\"box\" has no Zorvan::BoxCollider for its "), std::string::npos)
      << Failures[0];
  ExpectFailures(1);
  EXPECT_FALSE(Asked);
  EXPECT_FALSE(LiddedBox::IsListed) << "what it has registered ends with it";
  Step();
  EXPECT_EQ(Guest->Frames, 2);
}

TEST_F(NeededTest, WhoseElementGoesLaterGoesToo) {
  Guest->Asks = &LiddedBox::Height;
  Destroy(Asked->Lid.Get());
  Step();
  ExpectFailures(1);
  EXPECT_FALSE(Asked);
  Step();
  EXPECT_EQ(Guest->Frames, 2);
}

}  // namespace
}  // namespace Zorvan
