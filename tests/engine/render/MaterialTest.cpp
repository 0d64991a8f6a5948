/*
 * Checks how materials, their keywords and values, outlines, bloom and edge smoothing turn into
 * pixels. A test puts up coloured shapes before the camera, changes a material, a property
 * overlay, a component or the camera, then reads a point, counts the pixels of a colour or
 * compares two pictures. Such a reading draws the scene as it stands at that moment, so the order
 * of changes and readings matters. Where a keyword or value is undone midway, the same card shows
 * both sides of a rule.
 */
#include "engine/render/CameraSubject.h"
#include "engine/render/Outline.h"
#include "engine/render/PostVolume.h"
#include "engine/render/RenderSettings.h"
#include "tests/engine/render/RenderTest.h"
#include "tests/support/BytesInUse.h"

namespace Zorvan {
namespace {

using MaterialTest = RenderTest;

std::shared_ptr<Texture> Plain(const Color& color) {
  return std::make_shared<Texture>(2, 2, color.To32());
}

TEST_F(MaterialTest, SharedOwnAndLaidOverValuesReachWhomTheyShould) {
  MeshRenderer *left = Card({-3, 0, 0}, 2, White), *middle = Card({}, 2, White),
               *right = Card({3, 0, 0}, 2, White);
  const auto shared = left->SharedMaterial();
  middle->SetMaterial(shared);
  right->SetMaterial(shared);
  const auto own = middle->OwnMaterial();
  // Handing a renderer its own materials back must not make it copy them again, or own would point
  // to one that no longer shows.
  middle->SetMaterials(middle->OwnMaterials());
  EXPECT_EQ(middle->OwnMaterial(), own);
  own->SetColor("_BaseColor", Green);
  right->Properties().SetColor("_Color", Blue);
  // Coming after the other two, this red would show on any card whose own or laid-over colour
  // still gave way to the shared one.
  shared->SetMainColor(Red);
  EXPECT_TRUE(Shows({-3, 0, 0}, Red));
  EXPECT_TRUE(Shows({}, Green));
  EXPECT_TRUE(Shows({3, 0, 0}, Blue));

  RenderSettings::Current().Globals.SetFloat("_HueOffset", 1.f / 3);
  EXPECT_TRUE(Shows({-3, 0, 0}, Green));
  EXPECT_THROW(shared->SetShader("Velvet"), std::invalid_argument);
}

TEST_F(MaterialTest, ATextureStandsUprightFollowsItsPixelsAndIsGoneWhenDestroyed) {
  const auto texture = std::make_shared<Texture>(8, 8, Red.To32());
  texture->SetPixels(0, 0, 4, 4, std::vector(16, Green.To32()));
  Card({}, 8, White)->OwnMaterial()->SetMainTexture(texture);
  // Pixel rows count from the bottom, so the 4 × 4 block at 0, 0 is the lower left quarter of the
  // card.
  EXPECT_TRUE(Shows({-2, -2, 0}, Green));
  EXPECT_TRUE(Shows({-2, 2, 0}, Red));
  EXPECT_TRUE(Shows({2, -2, 0}, Red));
  texture->ChangePixels([](Color32) { return Blue.To32(); });
  EXPECT_TRUE(Shows({}, Blue));
  texture->Destroy();
  EXPECT_TRUE(Shows({}, Black));
}

TEST_F(MaterialTest, BlendedThingsGoBySortingOrderThenQueueThenDistance) {
  MeshRenderer *near = Card({0, 0, -1}, 2, Red), *far = Card({0, 0, 1}, 2, Green);
  for (MeshRenderer* card : {near, far}) card->OwnMaterial()->EnableKeyword(Material::AlphaBlend);
  EXPECT_TRUE(Shows({}, Red));
  far->OwnMaterial()->SetRenderQueue(3001);
  EXPECT_TRUE(Shows({}, Green));
  near->SortingOrder = 1;
  near->OwnMaterial()->SetMainColor(Red.WithAlpha(0.25f));
  // The sorting order outweighs the queue: near is painted last, 0.25 of its red over 0.75 of the
  // green. Additive then leaves the green whole and adds the 0.25.
  EXPECT_TRUE(Shows({}, {0.25f, 0.75f, 0}));
  near->OwnMaterial()->EnableKeyword(Material::Additive);
  EXPECT_TRUE(Shows({}, {0.25f, 1, 0}));
}

TEST_F(MaterialTest, CutOutsAndDecalsGoByTheTexturesAlpha) {
  const auto material = Card({}, 4, White)->OwnMaterial();
  material->SetMainTexture(Plain(Red.WithAlpha(0.4f)));
  material->EnableKeyword(Material::AlphaTest);
  EXPECT_EQ(material->GetTag("RenderType"), "TransparentCutout");
  // Alpha 0.4 fails the cutoff in force while _Cutoff is not set. Under 0.3 it passes, and the
  // card is then fully red, not blended.
  EXPECT_TRUE(Shows({}, Black));
  material->SetFloat("_Cutoff", 0.3f);
  EXPECT_TRUE(Shows({}, Red));
  material->DisableKeyword(Material::AlphaTest);
  material->EnableKeyword(Material::Decal);
  // Not cut out but mixed: 0.4 of the red over 0.6 of the white main colour, while the black
  // behind stays hidden.
  EXPECT_TRUE(Shows({}, {1, 0.6f, 0.6f}));
}

TEST_F(MaterialTest, LeavesRightBeforeTheEyesOfThePlayerHideNothing) {
  Card({}, 10, Red);
  // At 0.4 m from the camera the view is 0.8 m wide, so a card of 2 m would cover it whole.
  MeshRenderer* leaf = Card({0, 0, -4.6f}, 2, White, "Scenery");
  EXPECT_FALSE(Shows({}, Red)) << "walls do hide it";
  leaf->OwnMaterial()->EnableKeyword(Material::AlphaTest);
  EXPECT_TRUE(Shows({}, Red));
  Eye->Owner()->Tag.clear();
  EXPECT_FALSE(Shows({}, Red)) << "a camera that looks closely at things";
  Eye->Owner()->Tag = Camera::MainTag;
  leaf->Owner()->SetPosition({0, 0, -3});
  EXPECT_FALSE(Shows({}, Red)) << "further away";
  leaf->OwnMaterial()->DisableKeyword(Material::AlphaTest);
  leaf->OwnMaterial()->EnableKeyword(Material::AlphaBlend);
  EXPECT_FALSE(Shows({}, Red)) << "nor does glass";
  // Keeps the near plane before the card at 0.25 m, so that clipping is not what removes it.
  Eye->NearClip = 0.1f;
  leaf->Owner()->SetPosition({0, 0, -4.75f});
  EXPECT_TRUE(Shows({}, Red)) << "it may come nearer than leaves";
}

TEST_F(MaterialTest, WhatIsSlimFadesBeforeWhoeverTheCameraShows) {
  Card({}, 10, Red);
  MeshRenderer* trunk = Card({0, 0, -2}, 5, White, "Scenery");
  trunk->OwnMaterial()->EnableKeyword(Material::AlphaTest);
  EXPECT_FALSE(Shows({}, Red));
  Eye->Owner()->GetOrAdd<CameraSubject>()->Shown = Place({});
  EXPECT_TRUE(Shows({}, Red));
  // The sight line to this point crosses the trunk at x = 1.5 × 3 / 5 = 0.9, still on the card,
  // which stays solid there.
  EXPECT_FALSE(Shows({1.5f, 0, 0}, Red)) << "beside them";
  trunk->Owner()->SetPosition({0, 0, -0.2f});
  EXPECT_FALSE(Shows({}, Red)) << "what they hold or lean on";
  trunk->Owner()->SetPosition({0, 0, -2});
  trunk->OwnMaterial()->DisableKeyword(Material::AlphaTest);
  EXPECT_FALSE(Shows({}, Red)) << "a wall";
}

TEST_F(MaterialTest, OnlyCardsOfLeavesHideFromTheirEdge) {
  // Builds a leaf with the given traits on its corners, looks at its middle and destroys it, so
  // that the next call starts without it.
  const auto isSeen = [&](VertexTraits traits, float turn) {
    MeshData card = Mesh::Quad()->Data();
    card.Traits.assign(card.Positions.size(), traits);
    MeshRenderer* leaf = Show(Mesh::Create(std::move(card)), {}, 6, White, "Scenery");
    leaf->OwnMaterial()->EnableKeyword(Material::AlphaTest);
    leaf->OwnMaterial()->EnableKeyword(Material::DoubleSided);
    leaf->OwnMaterial()->SetMainTexture(Plain(White));
    leaf->Owner()->SetEulerAngles({0, turn, 0});
    const bool isSeen = !Shows({}, Black);
    Destroy(leaf->Owner());
    return isSeen;
  };
  const VertexTraits leaf{.Sway = 255, .Flat = 255}, ribbon{.Sway = 255};
  EXPECT_TRUE(isSeen(leaf, 0));
  // Turned by 80° a card of 6 m is still 6 × cos 80° = 1.04 m wide, so it would cover the middle
  // if it were drawn.
  EXPECT_FALSE(isSeen(leaf, 80));
  EXPECT_TRUE(isSeen(ribbon, 80));
}

TEST_F(MaterialTest, EveryPropertyThatFeaturesSetIsSeen) {
  const Vector4 top{0, 2, 0, 0}, bottom{0, -2, 0, 0};
  const std::tuple<const char*, const char*, MaterialProperties::Value> cases[] = {
      {"Scenery", "_EmissionColor", White},
      {"Scenery", "_EmissionMap", Plain(Blue)},
      {"Scenery", "_Alpha", 0.5f},
      {"Scenery", "_BaseAlpha", 0.f},
      {"Scenery", "_Transition", 0.5f},
      {"Scenery", "_HsvRatio", Vector4{1, 0, 1, 0}},
      {"Scenery", "_HsvShift", Vector4{0.5f, 0, 0, 0}},
      {"Scenery", "_Highlighting", 1.f},
      {"Scenery", "_Expansion", 3.f},
      {"Scenery", "_Dithering", 0.5f},
      {"Scenery", "_ClipDither", 0.5f},
      {"Scenery", "_SuckStrength", 0.5f},
      {"Toon", "_MainTex", Plain(Blue)},
      {"Toon", "_ShadeTexture", Plain(Blue)},
      {"Toon", "_EmissionColor", White},
      {"Water", "_RippleScale", 0.3f},
      {"Portal", "_ColorInner", Blue},
      {"Portal", "_ColorOuter", Green}};
  for (const auto& [shader, name, value] : cases) {
    MeshRenderer* ball = Show(Mesh::Sphere(), {}, 4, {0.7f, 0.4f, 0.3f}, shader);
    // Laid over before the comparison, so both pictures have the two positions and just the value
    // of the case differs.
    ball->Properties().SetVector("_TopPosition", top);
    ball->Properties().SetVector("_BottomPosition", bottom);
    EXPECT_GT(ChangedBy([&] { ball->OwnMaterial()->Set(name, value); }), 30) << shader << name;
    Destroy(ball->Owner());
  }
}

TEST_F(MaterialTest, AFadeAndTrueColoursTakeBackWhatTheMaterialDoes) {
  const auto material = Card({}, 20, Red)->OwnMaterial();
  // The card of 20 m fills the view, so a count of 10000 is the whole screen of 100 × 100.
  const auto partOfRed = [&] { return CountOf(Red); };
  material->SetFloat("_ClipDither", 1);
  EXPECT_EQ(partOfRed(), 0);
  material->SetFloat("_FadeRatio", 0.3f);
  // Ratio 0.3 brings back 3000 of the 10000 pixels that the full dither took away; ratio 1 brings
  // back the rest, which the HSV values then recolour.
  EXPECT_NEAR(partOfRed(), 3000, 200);
  material->SetFloat("_FadeRatio", 1);
  material->SetVector("_HsvShift", {0.5f, 0, 0, 0});
  material->SetVector("_HsvRatio", {1, 0.5f, 1, 0});
  EXPECT_EQ(partOfRed(), 0);
  material->SetFloat("_MapRatio", 1);
  EXPECT_EQ(partOfRed(), 10000);
}

TEST_F(MaterialTest, TheDitherShaderLeavesAsManyPixelsAsItsAlphaSays) {
  const auto material = Card({}, 20, White, "Toon")->OwnMaterial();
  material->SetShader("DitherNearCamera");
  material->SetMainColor(White.WithAlpha(0.2f));
  EXPECT_NEAR(CountOf(Black), 8000, 200);
}

TEST_F(MaterialTest, AScrollingTextureDoesNotJumpWhenItsSpeedChanges) {
  const auto stripes = std::make_shared<Texture>(2, 1, Red.To32());
  stripes->SetPixel(0, 0, Blue.To32());
  MeshRenderer* band = Card({}, 10, White);
  band->OwnMaterial()->SetMainTexture(stripes);
  band->OwnMaterial()->SetFloat("_ScrollSpeed", 1);
  EXPECT_GT(ChangedBy([&] { Step(1.3); }), 5000);
  // Time multiplied by the new speed of 0 would throw the stripes back to their start; the way
  // gone so far has to be kept instead.
  EXPECT_EQ(ChangedBy([&] { band->Properties().SetFloat("_ScrollSpeed", 0); }), 0);
  EXPECT_EQ(ChangedBy([&] { Step(0.4); }), 0);
}

TEST_F(MaterialTest, OnlyWhatGlowsBloomsAndOnlyWhileTheVolumeSaysSo) {
  Environment::CurrentMood().Bloom = 1;
  Card({-2.5f, 0, 0}, 1, White)->OwnMaterial()->SetFloat("_Glow", 1);
  Card({2.5f, 0, 0}, 1, White);
  PostVolume* volume = Place({})->Add<PostVolume>();
  // The cards end 0.5 m from their middle, so 0.65 m up lies outside them and light there is
  // bloom.
  EXPECT_GT(Seen({-2.5f, 0.65f, 0}).R, 0.1f);
  EXPECT_TRUE(Shows({2.5f, 0.65f, 0}, Black));
  volume->Bloom->IsActive = false;
  EXPECT_TRUE(Shows({-2.5f, 0.65f, 0}, Black));
}

TEST_F(MaterialTest, AntiAliasingSoftensASlantedEdge) {
  Card({}, 5, White)->Owner()->SetEulerAngles({0, 0, 20});
  // Without smoothing a pixel is either card or background, so the two counts cover the screen.
  // Blended edge pixels fall out of both.
  EXPECT_EQ(CountOf(Black) + CountOf(White), 10000);
  Eye->Antialiasing = Antialiasing::Fxaa;
  EXPECT_LT(CountOf(Black) + CountOf(White), 9900);
}

TEST_F(MaterialTest, AnOutlineRunsAroundWhatShowsOfAllPartsTogether) {
  MeshRenderer* left = Card({-1, 0, 0}, 2, Red);
  Card({1, 0, 0}, 2, Red)->Owner()->SetParent(left->Owner());
  auto* outline = left->Owner()->Add<Outline>();
  outline->Tint = Green;
  outline->Width = 50;
  EXPECT_TRUE(Shows({2.2f, 0, 0}, Green));
  // Right beside the seam at x = 0: the parent's outline takes in the child, and no line may run
  // between them.
  EXPECT_TRUE(Shows({0.05f, 0, 0}, Red));
  const auto around = CountOf(Green);
  // At z = -1 its half width of 0.4 m hides 0.4 × 5 / 4 = 0.5 m at z = 0, well inside the outline.
  Card({0, 0, -1}, 0.8f, Blue);
  EXPECT_EQ(CountOf(Green), around) << "no line around what stands before it";
  Card({0, 0, -1}, 9, Blue);
  EXPECT_EQ(CountOf(Green), 0);
  outline->Mode = OutlineMode::All;
  EXPECT_TRUE(Shows({2.2f, 0, 0}, Green));
  outline->SetEnabled(false);
  EXPECT_EQ(CountOf(Green), 0);
}

TEST_F(MaterialTest, NoOutlineShowsThroughAWall) {
  SceneObject* shelf = Card({0, -0.3f, 0}, 2, Red)->Owner();
  shelf->SetLocalRotation(Quaternion::FromEuler({90, 0, 0}));
  shelf->Add<Outline>()->Tint = Green;
  EXPECT_GT(CountOf(Green), 0);
  // The shelf lies flat and reaches to z = -1, a mere 0.3 m behind this wall, which at 9 m covers
  // the view.
  Card({0, 0, -1.3f}, 9, Blue);
  EXPECT_EQ(CountOf(Green), 0);
}

TEST_F(MaterialTest, AnOutlineRunsBehindTheSignsThatHangBeforeIt) {
  auto* outline = Card({}, 2, Red)->Owner()->Add<Outline>();
  outline->Tint = Green;
  outline->Width = 50;
  MeshRenderer* sign = Card({0, 1.2f, -0.5f}, 1, Blue);
  sign->OwnMaterial()->EnableKeyword(Material::AlphaBlend);
  sign->OwnMaterial()->SetFloat("_Clamp", 1);
  EXPECT_TRUE(Shows({0, 1.2f, -0.5f}, Blue));
  EXPECT_TRUE(Shows({0, -1.2f, 0}, Green));
  sign->Owner()->SetPosition({0, 1.2f, 0.5f});
  EXPECT_TRUE(Shows({0, 1.2f, 0}, Green)) << "a sign behind it";
  sign->Owner()->SetPosition({0, 1.2f, -0.5f});
  sign->OwnMaterial()->SetMainColor(Blue.WithAlpha(0));
  EXPECT_TRUE(Shows({0, 1.2f, 0}, Green)) << "the empty corner of a picture";
}

TEST_F(MaterialTest, PicturesThatAreGoneLeaveTheMemoryToo) {
  // So many triangles that the software driver gets each card by itself.
  MeshData heap = Mesh::Quad()->Data();
  // A copy, because a vector must not be given a range of its own elements to insert.
  const auto card = heap.Indices;
  // Whole quads are appended, so the count stays divisible by three: 6 indices grow to 10,002, or
  // 3334 triangles.
  while (heap.Indices.size() < 10'000)
    heap.Indices.insert(heap.Indices.end(), card.begin(), card.end());
  heap.SubMeshes = {{0, static_cast<std::uint32_t>(heap.Indices.size())}};
  const auto mesh = Mesh::Create(std::move(heap));
  Card({}, 1, White);
  Seen();
  const std::size_t before = BytesInUse();
  std::vector<SceneObject*> cards;
  for (int i = 0; i < 20; ++i) {
    MeshRenderer* shown = Show(mesh, {0, 0, 0.01f * i}, 4, White);
    shown->OwnMaterial()->SetMainTexture(std::make_shared<Texture>(512, 512, Red.To32()));
    cards.push_back(shown->Owner());
  }
  Seen();
  for (SceneObject* gone : cards) Destroy(gone);
  // A texture of 512 × 512 pixels with 4 bytes each is 1 MiB, so 20 that stayed would be more than
  // these 16 MiB.
  constexpr std::size_t Spare = 16 << 20;
  float way = 0;
  Until(
      [&] {
        Eye->Owner()->SetPosition({way += 0.001f, 0, -5});
        Seen();
        return BytesInUse() < before + Spare;
      },
      "the memory of the pictures", 10);
}

}  // namespace
}  // namespace Zorvan
