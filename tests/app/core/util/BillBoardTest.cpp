#include "app/core/effects/BillBoard.h"
#include "engine/render/Camera.h"
#include "tests/support/AppTest.h"
#include "tests/support/Near.h"

namespace Zorvan {
namespace {

using BillBoardTest = AppTest;

TEST_F(BillBoardTest, StaysUprightAndIsReadFromTheCamera) {
  SceneObject* sign = SceneObject::Create("sign");
  sign->Add<BillBoard>();
  Step();
  SceneObject* eye = SceneObject::Create("eye");
  eye->Tag = Camera::MainTag;
  eye->Add<Camera>();
  eye->SetPosition({3, 9, -4});
  Step();
  EXPECT_TRUE(IsNear(sign->Forward(), {-0.6f, 0, 0.8f}));
  EXPECT_TRUE(IsNear(sign->Up(), Vector3::Up()));
}

}  // namespace
}  // namespace Zorvan
