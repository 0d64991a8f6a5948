#include "app/core/effects/SceneryFeature.h"
#include "app/core/effects/WireframeObjectEmitter.h"
#include "engine/scene/Thing.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

class WireframeObjectEmitterTest : public RenderTest {
 protected:
  WireframeObjectEmitterTest() {
    AddSceneryFeature();
    _root->SetActive(false);
    _emitter = _root->Add<WireframeObjectEmitter>();
    for (const char* name : {"a", "b", "c"}) {
      _emitter->BuildingPrefs.push_back(
          Thing::FromFile("WireframeObject renderer=. collider=.\nBoxCollider "
                          "size=2,4,6\nMeshRenderer shape=cube shader=Wireframe\n",
                          name));
    }
  }
  std::string Shapes() const {
    std::string names;
    for (const SceneObject* shape : _root->Children()) names += shape->Name()[0];
    return names;
  }

  SceneObject* _root = SceneObject::Create("emitter");
  WireframeObjectEmitter* _emitter;
};

TEST_F(WireframeObjectEmitterTest, EveryShapeComesOnceARound) {
  _emitter->EmitNum = 4;
  _emitter->InstanceLifeTime = 100;
  _root->SetActive(true);
  Step(0.9);
  EXPECT_EQ(Shapes(), "");
  Step(0.2);
  ASSERT_EQ(Shapes().size(), 4u);
  Step(2.3);
  std::string shapes = Shapes();
  ASSERT_EQ(shapes.size(), 12u);
  for (std::size_t round = 0; round < 12; round += 3) {
    std::string names = shapes.substr(round, 3);
    std::ranges::sort(names);
    EXPECT_EQ(names, "abc") << shapes;
  }
}

TEST_F(WireframeObjectEmitterTest, ShapesDriftAndVanish) {
  _emitter->AlignDirection = {1, 0, 1};
  _emitter->ScaleBias = 3;
  _emitter->Speed = {0, 0, 10};
  _emitter->InstanceLifeTime = 0.5f;
  _emitter->ColorTop = {2, 0, 0};
  _root->SetPosition({100, 0, 0});
  _root->SetActive(true);
  Until([this] { return Shapes() != ""; }, "a shape");
  const SceneObject* shape = _root->Children()[0];
  // By half the size that it has before it is scaled; it has drifted for one frame at most.
  EXPECT_NEAR(shape->Position().X, 101, 1e-4);
  EXPECT_NEAR(shape->Position().Z, 3, 0.2);
  EXPECT_EQ(shape->WorldScale(), (Vector3{3, 3, 3}));
  EXPECT_EQ(shape->Get<Renderer>()->SharedMaterial()->GetColor("_WireframeColor"), Color(2, 0, 0));
  const float start = shape->Position().Z;
  Step(0.3);
  EXPECT_NEAR(shape->Position().Z - start, 3, 0.2);
  Step(0.3);
  EXPECT_EQ(Shapes(), "");
}

TEST_F(WireframeObjectEmitterTest, AShapeIsItsEdgesFromTheBottomColourToTheTopOne) {
  _emitter->ScaleBias = 4;
  _emitter->Speed = {};
  _emitter->ColorTop = {3, 0, 0};
  _emitter->ColorBottom = Blue;
  _root->SetActive(true);
  Until([this] { return Shapes() != ""; }, "a shape");
  _root->GetInChildren<Renderer>()->OwnMaterial()->SetFloat("_OutlineWidth", 30);
  EXPECT_TRUE(Shows({0, 2, -2}, Red));
  EXPECT_TRUE(Shows({0, -2, -2}, Blue));
  EXPECT_TRUE(Shows({2, 0, -2}, {0.5f, 0, 0.5f}));
  EXPECT_TRUE(Shows({0, 2, 2}, Red)) << "seen through the front";
  EXPECT_TRUE(Shows({0, 0, -2}, Black)) << "neither faces nor their diagonals";
}

}  // namespace
}  // namespace Zorvan
