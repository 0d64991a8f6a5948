#include "engine/render/RenderTexture.h"
#include "tests/engine/render/RenderTest.h"

namespace Zorvan {
namespace {

// In software a target draws only what has changed since its last picture; a new one draws all.
TEST_F(RenderTest, APictureThatKeepsWhatStandsStillIsLikeOneThatIsDrawnWhole) {
  Eye->Antialiasing = Antialiasing::Fxaa;
  Show(Mesh::Plane(), {0, -2, 0}, 30, Green, "Scenery");
  MeshRenderer* wall = Show(Mesh::Cube(), {1, 0, 2}, 3, Red, "Scenery");
  MeshRenderer* post = Show(Mesh::Cube(), {-2, 0, -1}, 0.4f, White);
  MeshRenderer* walker = Show(Mesh::Cube(), {-4, 0, 0}, 1.3f, Blue, "Toon");
  const auto paper = std::make_shared<Texture>(1, 1, Color32{255, 255, 255, 255});
  for (MeshRenderer* papered : {wall, walker}) papered->OwnMaterial()->SetMainTexture(paper);
  MeshRenderer* pane = Card({0, 1, -2}, 1, White.WithAlpha(0.5f));
  pane->OwnMaterial()->EnableKeyword(Material::AlphaBlend);
  for (int picture = 0; picture < 130; ++picture) {
    // Waits for a while, so that it joins what stands still, and goes on.
    if (picture < 12 || picture > 60) walker->Owner()->SetPosition({picture * 0.06f - 4, 0, 0});
    if (picture == 45) post->OwnMaterial()->SetMainColor(Blue);
    if (picture == 50 || picture == 54) pane->SetEnabled(picture == 54);
    if (picture == 70) wall->SetEnabled(false);
    if (picture == 74) wall->SetEnabled(true);
    if (picture == 120) Eye->Owner()->SetPosition({0.4f, 0, -5});
    Step();
    const auto kept = WorldPicture::Current().Draw();
    const auto whole = RenderTexture::Create(100, 100);
    whole->Submit(Eye->Record());
    const auto drawn = whole->ReadBack();
    EXPECT_TRUE(std::ranges::equal(kept->Pixels(), drawn->Pixels())) << "picture " << picture;
  }
}

}  // namespace
}  // namespace Zorvan
