/*
 * Loads scenes made of each registered kind of component with extreme numbers, and bounds the
 * memory that they take. LinesOf makes a trial component, asks its tables and elements which
 * numbers they take, and writes scene lines from the answers; Visit loads those lines as a scene,
 * lets it live for five frames and unloads it. The second test instead writes its lines by hand,
 * with modest parts that multiply.
 */
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"
#include "engine/scene/ComponentKinds.h"
#include "tests/support/BytesInUse.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

using Kind = ComponentKinds::Kind;

// What a value may be set to; the first that its kind takes is the worst.
using Numbers = std::vector<std::string>;

// Whoever runs a city writes its scenes: any kind, with any numbers, and nothing that it needs.
class EveryKindTest : public PlaceTest {
 protected:
  // With numbers wherever the kind takes any, and on request with the parts that it names.
  static std::string LinesOf(const Kind& kind, const Numbers& numbers, bool withParts,
                             const std::string& indent = "  ") {
    SceneObject* trial = SceneObject::Create("trial");
    trial->SetActive(false);
    Component* component = kind.Make(*trial);
    // The readers in the tables take this pointer, not the component itself.
    void* target = kind.Cast(component);
    std::string line = indent + kind.Name, groups, parts;
    for (const FieldTable::Entry& entry : kind.Table->Entries) {
      if (entry.Read) {
        line += Setting(entry.Name, numbers, [&](const std::string& number) {
          return entry.Read(target, number, nullptr);
        });
      }
      if (!entry.OfGroup) continue;
      groups += indent + "  " + entry.Name;
      for (const FieldTable::Entry& inner : entry.OfGroup->Entries) {
        groups += Setting(inner.Name, numbers, [&](const std::string& number) {
          // Only an exception refuses a number here; a result would be ignored.
          entry.ReadGroup(target, {.Kind = entry.Name, .Values = {{inner.Name, number}}}, nullptr);
          return true;
        });
      }
      groups += "\n";
    }
    for (ElementBase* element : component->Elements()) {
      if (element->DefaultCount() == 0) {
        line += Setting(element->Name(), numbers,
                        [&](const std::string& number) { return element->SetValue(number); });
      } else if (withParts) {
        Component* part = element->AddTo(*SceneObject::Create("part", trial));
        const Kind* partKind = part ? ComponentKinds::Of(*part) : nullptr;
        parts += indent + "object " + element->Name() + "\n";
        // Ends the nesting: components at indents 2 to 8 still get parts, those at 10 only
        // numbers. Without it a kind that names itself would never end.
        if (partKind) parts += LinesOf(*partKind, numbers, indent.size() < 8, indent + "  ");
      }
    }
    Destroy(trial);
    return line + "\n" + groups + parts;
  }

  void Visit(const std::string& lines) {
    // The rootBones lines below come to ten million characters, so the trace is cut.
    SCOPED_TRACE(lines.substr(0, 2000));
    SceneManager& scenes = _mio.GetApp().Scenes();
    AssetLoader::Current().AddFile("Trial.scene", "object place\n" + lines);
    // Taken after the text is added, so only what loading makes of it counts.
    const std::size_t before = BytesInUse();
    _mio.Await([&] { return scenes.LoadAsync("Trial", SceneMode::Additive); });
    _mio.Frames(5);
    EXPECT_LT(BytesInUse(), before + (100 << 20));
    _mio.Await([&] { return scenes.UnloadAsync("Trial"); });
    // Complaints about absurd numbers are no failure here.
    _mio.Failures.clear();
  }

 private:
  // Nothing when the value is no number.
  template <class F>
  static std::string Setting(const std::string& name, const Numbers& numbers, F read) {
    for (const std::string& number : numbers) {
      try {
        // If 2000000000 is refused or throws but 10000 is taken, this gives " name=10000".
        if (read(number)) return " " + name + "=" + number;
      } catch (const std::exception&) {
      }
    }
    return "";
  }

  Visitor& _mio = Arrive();
};

TEST_F(EveryKindTest, NoLineOfASceneHarmsTheMachine) {
  for (const auto& [name, kind] : ComponentKinds::All()) {
    // Each list ends in pairs, for values that want two numbers.
    for (const Numbers& numbers :
         {Numbers{"2000000000", "10000", "2000000000,2000000000", "10000,10000"},
          Numbers{"0.000001", "1", "0.000001,0.000001", "1,1"}, Numbers{"-10000", "-1,-1", "0,0"}}) {
      for (const bool withParts : {false, true}) Visit(LinesOf(kind, numbers, withParts));
    }
  }
}

TEST_F(EveryKindTest, NorDoAFewTogether) {
  const auto times = [](int count, const std::string& lines) {
    std::string all;
    for (int i = 0; i < count; ++i) all += lines;
    return all;
  };
  // The unit that this thing names is the thing itself.
  AssetLoader::Current().AddFile("Beam.thing",
                                 "LazerUnit lazerSurfaceTrans=beam lazerRig=beam\n"
                                 "LazerGroupController lazerUnitPref=@Beam lazerAnchors=left;right\n"
                                 "object beam\nobject left\nobject right\n");
  // 300 schools of 10000 ask for three million fish.
  Visit("  object fish\n    MeshRenderer shape=cube\n" +
        times(300, "  FishSchoolEffect body=fish target=fish count=10000\n"));
  Visit("  object beam thing=Beam\n");
  // Each bone lists the same root 20001 times.
  Visit("  object hair\n" + times(100, "  SpringBone rootBones=hair" + times(20000, ";hair") + "\n"));
  Visit("  NavMeshSurface\n" + times(40, "  object floor\n    BoxCollider size=500,1,500\n"));
}

}  // namespace
}  // namespace Zorvan
