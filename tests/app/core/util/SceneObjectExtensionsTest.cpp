#include "app/core/util/SceneObjectExtensions.h"

#include "app/core/util/TransformPoint.h"
#include "app/masterdata/ServerDateTime.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

using namespace SceneObjectExtensions;

class SceneObjectExtensionsTest : public AppTest {
 protected:
  // root
  //   coat (inactive)
  //     hipsCoat
  //   body
  //     hips
  SceneObject* Root = SceneObject::Create("root");
  SceneObject* Coat = SceneObject::Create("coat", Root);
  SceneObject* HipsCoat = SceneObject::Create("hipsCoat", Coat);
  SceneObject* Body = SceneObject::Create("body", Root);
  SceneObject* Hips = SceneObject::Create("hips", Body);
};

TEST_F(SceneObjectExtensionsTest, FindsByNameDepthFirst) {
  Coat->SetActive(false);
  EXPECT_EQ(FindChildName(*Root, "hips"), Hips);
  EXPECT_EQ(FindChildName(*Root, "hipsCoat"), nullptr);
  EXPECT_EQ(FindChildName(*Root, "hipsCoat", true), HipsCoat);
  EXPECT_EQ(FindChildByPartName(*Root, "hips"), Hips);
  EXPECT_EQ(FindChildByPartName(*Root, "hips", true), HipsCoat);
  EXPECT_EQ(FindChildByPartName(*Root, "HIPS", true), nullptr);
  EXPECT_EQ(FindChildByPartName(*Root, ""), Root);
  EXPECT_EQ(GetChildRecursive(*Root, ""), Coat) << "never the object itself";
  EXPECT_EQ(GetChildRecursive(*Root, "ips"), HipsCoat);
  EXPECT_EQ(GetChildRecursive(*Hips, "hips"), nullptr);
}

TEST_F(SceneObjectExtensionsTest, ChangesOnePartOfAPlace) {
  Root->SetPosition({10, 0, 0});
  Hips->SetPosition({1, 2, 3});
  SetPositionZ(*Hips, 5);
  EXPECT_EQ(Hips->Position(), (Vector3{1, 2, 5}));
  SetLocalPositionY(*Hips, 7);
  EXPECT_EQ(Hips->LocalPosition(), (Vector3{-9, 7, 5}));

  Hips->SetRotation(Quaternion::FromEuler({10, 20, 30}));
  SetEulerAnglesY(*Hips, 90);
  const Vector3 angles = Hips->Rotation().ToEuler();
  EXPECT_LT(Vector3::Distance(angles, {10, 90, 30}), 0.01f);

  Hips->SetLocalScale({2, 2, 2});
  Identify(*Hips);
  EXPECT_EQ(Hips->Position(), Body->Position());
  EXPECT_EQ(TransformPoint(*Hips), TransformPoint(*Body));
}

TEST_F(SceneObjectExtensionsTest, HidesWhenTheServersTimeHasCome) {
  AutoHideAsync(*Body, ServerDateTime::Now().AddSeconds(10));
  AutoHideAsync(*Coat, ServerDateTime::Now().AddSeconds(10));
  Step(9.5);
  EXPECT_TRUE(Body->IsActive());
  Destroy(Coat);
  EXPECT_SOON(*this, !Body->IsActive());
}

}  // namespace
}  // namespace Zorvan
