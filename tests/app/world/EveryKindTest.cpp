#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"
#include "engine/scene/ComponentKinds.h"
#include "tests/support/BytesInUse.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

using Kind = ComponentKinds::Kind;

// Whoever runs a city writes its scenes: any kind, with any numbers, and nothing that it needs.
class EveryKindTest : public PlaceTest {
 protected:
  // With the number wherever the kind takes one, and on request with the parts that it names.
  static std::string LinesOf(const Kind& kind, const std::string& number, bool withParts,
                             const std::string& indent = "  ") {
    SceneObject* trial = SceneObject::Create("trial");
    trial->SetActive(false);
    Component* component = kind.Make(*trial);
    std::string line = indent + kind.Name, parts;
    const auto set = [&](const std::string& name, bool isTaken) {
      if (isTaken) line += " " + name + "=" + number;
    };
    for (const FieldTable::Entry& entry : kind.Table->Entries) {
      if (entry.Read) set(entry.Name, Takes([&] {
                            return entry.Read(kind.Cast(component), number, nullptr);
                          }));
    }
    for (ElementBase* element : component->Elements()) {
      if (element->DefaultCount() == 0) {
        set(element->Name(), Takes([&] { return element->SetValue(number); }));
      } else if (withParts) {
        Component* part = element->AddTo(*SceneObject::Create("part", trial));
        const Kind* partKind = part ? ComponentKinds::Of(*part) : nullptr;
        parts += indent + "object " + element->Name() + "\n";
        if (partKind) parts += LinesOf(*partKind, number, indent.size() < 8, indent + "  ");
      }
    }
    Destroy(trial);
    return line + "\n" + parts;
  }

 private:
  template <class F>
  static bool Takes(F read) {
    try {
      return read();
    } catch (const std::exception&) {
      return false;
    }
  }
};

TEST_F(EveryKindTest, NoLineOfASceneHarmsTheMachine) {
  Visitor& mio = Arrive();
  SceneManager& scenes = mio.GetApp().Scenes();
  for (const auto& [name, kind] : ComponentKinds::All()) {
    for (const char* number : {"2000000000", "0.000001"}) {
      for (const bool withParts : {false, true}) {
        const std::string scene = "object place\n" + LinesOf(kind, number, withParts);
        SCOPED_TRACE(scene);
        AssetLoader::Current().AddFile("Trial.scene", scene);
        const std::size_t before = BytesInUse();
        mio.Await([&] { return scenes.LoadAsync("Trial", SceneMode::Additive); });
        mio.Frames(5);
        EXPECT_LT(BytesInUse(), before + (100 << 20));
        mio.Await([&] { return scenes.UnloadAsync("Trial"); });
      }
    }
  }
  mio.Failures.clear();
}

}  // namespace
}  // namespace Zorvan
