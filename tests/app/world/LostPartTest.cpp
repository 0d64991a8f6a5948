/*
 * Puts one component kind at a time into an additive scene, destroys what surrounds it, and checks
 * that the frames after that report no failures. LoseParts runs one such round, with Complete
 * giving the component its parts first. The test walks through the registered kinds and runs two
 * rounds for each.
 */
#include "engine/assets/Element.h"
#include "engine/core/SceneManager.h"
#include "engine/scene/ComponentKinds.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

// What a scene holds may go while somebody is there: a door when its term is over, a second one of
// what there is once.
class LostPartTest : public PlaceTest {
 protected:
  using Kind = ComponentKinds::Kind;

  // With all parts that it declares, and theirs.
  static void Complete(const Component& component, int depth = 3) {
    // Linked elements are skipped, so parts the component already has stay as they are. The depth
    // ends the recursion where kinds declare each other: from 3, three levels of parts are made
    // below the component.
    for (ElementBase* element : component.Elements()) {
      if (element->IsLinked() || depth == 0) continue;
      SceneObject* object = SceneObject::Create(element->Name(), component.Owner());
      if (const Component* part = element->AddTo(*object)) Complete(*part, depth - 1);
      element->Link(*object);
    }
  }

  void LoseParts(const Kind& kind, bool withElements) {
    SceneManager& scenes = _mio.GetApp().Scenes();
    Ref<Component> component;
    _mio.In([&] {
      scenes.Open("Trial", SceneMode::Additive, [&] {
        SceneObject* object = SceneObject::Create("thing");
        object->SetActive(false);
        for (const char* neighbour : {"BoxCollider", "MeshRenderer", "Outline", "Animator",
                                      "AudioEmitter", "VideoPlayer", "Camera", "PlayerZone"}) {
          if (const Kind* known = ComponentKinds::Find(neighbour)) known->Make(*object);
        }
        component = kind.Make(*object);
        Complete(*component);
        // Activated after the parts are linked, so the component does not wake up incomplete.
        object->SetActive(true);
      });
    });
    _mio.Frames(3);
    _mio.In([&] {
      // Both loops walk copies, since destroying may change the lists themselves.
      for (SceneObject* root : std::vector(scenes.Find("Trial")->Roots())) {
        if (withElements) root->DestroyChildren();
        for (Component* neighbour : std::vector(root->Components())) {
          if (component != neighbour) Destroy(neighbour);
        }
      }
    });
    _mio.Frames(3);
    // A complaint right after the loss is allowed and dropped here. One that comes again in the
    // next three frames fails the test.
    _mio.Failures.clear();
    _mio.Frames(3);
    EXPECT_EQ(_mio.Failures, std::vector<std::string>());
    _mio.Await([&] { return scenes.UnloadAsync("Trial"); });
    _mio.Failures.clear();
  }

 private:
  Visitor& _mio = Arrive();
};

TEST_F(LostPartTest, WhateverGoesTheRestGoesOnAndIsToldOnce) {
  for (const auto& [name, kind] : ComponentKinds::All()) {
    SCOPED_TRACE(name);
    LoseParts(kind, true);
    // What it has put beside itself.
    LoseParts(kind, false);
  }
}

}  // namespace
}  // namespace Zorvan
