/*
 * Teaches the template reader the render components. For each kind a table ties the names of
 * fields to members or to small functions, and the ReadTuned overloads turn a field's text into
 * the type that the table asks for. AddRenderKinds fills the tables group by group; those of the
 * renderers start from AddRenderer, which gives them their shared fields and the material line.
 * The code that reads that line also serves MaterialFrom, which builds a material without a
 * renderer. OnCopy functions carry state from an original to its copy, such as a mesh or a mask
 * that was set through a function.
 */
#include <algorithm>

#include "engine/core/Layers.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/render/BlobShadow.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraCanvas.h"
#include "engine/render/Environment.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Outline.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/PlanarMirror.h"
#include "engine/render/PostVolume.h"
#include "engine/render/ReadMaterial.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldCanvas.h"
#include "engine/render/WorldText.h"
#include "engine/render/frame/PixelShare.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/scene/LayerNames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// An enumeration by the names of its members, in their order and in any case.
template <class E>
bool ReadChoice(std::string_view text, E& value, std::string_view members) {
  // The cast matters: char may be signed, and std::tolower is undefined for negative values other
  // than EOF.
  const auto lower = [](char letter) { return std::tolower(static_cast<unsigned char>(letter)); };
  // The place in the list becomes the enumeration's value, so the list has to follow the
  // declaration from 0 on without gaps. `Sphere` against "cone sphere box circle" fails at place
  // 0, matches at place 1 and gives EmitterShape::Sphere.
  for (int place = 0; const std::string_view member : SplitTuned(members, ' ')) {
    value = static_cast<E>(place++);
    // Only the text is lowered, not the member, so the lists must be written in lower case.
    if (std::ranges::equal(text, member, {}, lower)) return true;
  }
  // By now value holds the last member of the list, not what it held before; only the result tells
  // that nothing matched.
  return false;
}

// Values that are written in a way of their own.
struct ShapeName {
  std::shared_ptr<const Mesh> Shape;
};
// A type apart from std::string, so that the text is checked against the known shaders and not
// taken as it comes.
struct ShaderName {
  std::string Name;
};
struct MoodName {
  Mood Named;
};
struct TargetSize {
  Vector2 Size;
};

// A null mesh counts as unreadable text, so a misspelt shape is reported and not taken for an
// empty one.
bool ReadTuned(std::string_view text, ShapeName& value) {
  value.Shape = Mesh::Shape(text);
  return value.Shape != nullptr;
}

bool ReadTuned(std::string_view text, ShaderName& value) {
  value.Name = text;
  return Material::IsShader(text);
}

bool ReadTuned(std::string_view text, MoodName& value) {
  // `none` is another word for the mood `plain`. If no mood has the name, value stays as it was.
  const std::optional<Mood> named = Mood::Named(text == "none" ? "plain" : text);
  if (named) value.Named = *named;
  return named.has_value();
}

// A camera needs many times the memory of its picture.
bool ReadTuned(std::string_view text, TargetSize& value) {
  // The limit is on the area and not on a side: 4096 by 1024 makes 4,194,304 pixels and just meets
  // it, 2048 by 2049 goes over. IsSize must accept the two sides as well.
  constexpr float MostPixels = 2048 * 2048;
  return ReadTuned(text, value.Size) && RenderTexture::IsSize(value.Size.X, value.Size.Y) &&
         value.Size.X * value.Size.Y <= MostPixels;
}

// It counts for as long as anybody holds it.
std::shared_ptr<RenderTexture> NewTarget(Vector2 size) {
  struct Counted {
    // Members are destroyed in reverse order, so the share outlives this hold on the picture.
    PixelShare Share;
    std::shared_ptr<RenderTexture> Picture;
  };
  const auto counted = std::make_shared<Counted>();
  // Fit may give back another size than was asked for, so it has to come before the picture is
  // made.
  size = counted->Share.Fit(size);
  counted->Picture = RenderTexture::Create(static_cast<int>(size.X), static_cast<int>(size.Y));
  // This shared_ptr points at the picture but counts for the whole of Counted. The share therefore
  // lives until the last holder of the returned pointer lets go, and callers need not know of it.
  return {counted, counted->Picture.get()};
}

}  // namespace

// Shadows may also be written as a switch: `true` becomes `on` and so place 1, `false` becomes
// `off` and place 2. These two words must be in lower case, while the three names may be in any
// case.
static bool ReadTuned(std::string_view text, ShadowMode& value) {
  return ReadChoice(text == "true" ? "on" : text == "false" ? "off" : text, value, "baked on off");
}
static bool ReadTuned(std::string_view text, CameraClear& value) {
  return ReadChoice(text, value, "sky color nothing");
}
static bool ReadTuned(std::string_view text, Antialiasing& value) {
  return ReadChoice(text, value, "none fxaa");
}
static bool ReadTuned(std::string_view text, LightType& value) {
  return ReadChoice(text, value, "point spot directional");
}
static bool ReadTuned(std::string_view text, OutlineMode& value) {
  return ReadChoice(text, value, "all visible");
}
static bool ReadTuned(std::string_view text, AmbientMode& value) {
  return ReadChoice(text, value, "gradient flat");
}
static bool ReadTuned(std::string_view text, HorizontalAlignment& value) {
  return ReadChoice(text, value, "left center right");
}
// A template finds an overload for its argument through the argument's own namespace. EmitterShape
// belongs to Zorvan, so its reader stands there; in the unnamed namespace that search would miss
// it.
static bool ReadTuned(std::string_view text, EmitterShape& value) {
  return ReadChoice(text, value, "cone sphere box circle");
}
static bool ReadTuned(std::string_view text, ParticlePicture& value) {
  return ReadChoice(text, value, "glow disc star sparkle confetti petal heart ring note");
}

// Goes by way of Vector2, so `1,3` gives Min 1 and Max 3. Value is written only once the whole
// text has been read.
bool ReadTuned(std::string_view text, FloatRange& value) {
  Vector2 both;
  if (!ReadTuned(text, both)) return false;
  value = {both.X, both.Y};
  return true;
}

// One burst; the parts between semicolons are split before this. `40` sets both counts to 40 and
// leaves Time alone, which is 0 in a new burst. `0.5,10,20` means 10 to 20 particles at half a
// second. Two parts, or more than three, are refused.
bool ReadTuned(std::string_view text, ParticleBurst& value) {
  const std::vector<std::string_view> parts = SplitTuned(text, ',');
  if (parts.size() == 1) return ReadTuned(text, value.MinCount) && ReadTuned(text, value.MaxCount);
  return parts.size() == 3 && ReadTuned(parts[0], value.Time) &&
         ReadTuned(parts[1], value.MinCount) && ReadTuned(parts[2], value.MaxCount);
}

namespace {

using Zorvan::ReadTuned;

// A texture by its key, a colour, a number or a vector.
bool ReadProperty(Material& material, const std::string& name, const std::string& text) {
  std::shared_ptr<Texture> texture;
  float number = 0;
  Color color;
  Vector4 vector;
  // The first character decides here: a text with `@` is a texture key or an error, and is not
  // tried as anything else.
  if (text.starts_with('@')) {
    if (!ReadTuned(text, texture)) return false;
    material.SetTexture(name, texture);
  } else if (ReadTuned(text, number)) {
    // A lone number is tried before the list of parts, so a property with a single value becomes a
    // float and not a vector.
    material.SetFloat(name, number);
  } else if (text.starts_with('#')) {
    if (!ReadTuned(text, color)) return false;
    material.SetColor(name, color);
  } else {
    const std::vector<std::string_view> parts = SplitTuned(text, ',');
    if (parts.size() < 2 || parts.size() > 4) return false;
    // W for a text that leaves it out: `_RimColor=1,0.5,0` ends with W 1, thus opaque, while
    // `_Offset=1,2,3` ends with W 0. A fourth part overwrites it. The search minds the case, so
    // the name must contain `Color` with a capital.
    vector.W = name.find("Color") != name.npos ? 1 : 0;
    for (int i = 0; i < std::ssize(parts); ++i) {
      // One bad part refuses the whole text, and the material has not been touched yet.
      if (!ReadTuned(parts[i], vector[i])) return false;
    }
    material.SetVector(name, vector);
  }
  return true;
}

// Gives callers a material to write to in any case: a renderer that has none first gets one made
// from Scenery.
Material& FirstOwnMaterial(Renderer& renderer) {
  if (!renderer.SharedMaterial()) renderer.SetMaterial(Material::Create("Scenery"));
  return *renderer.OwnMaterial();
}

void ReadInto(Material& material, const TemplateNode& line) {
  // Built at the first call and kept for all later ones, as the table does not depend on the
  // material or the line.
  static const auto fields =
      Fields<Material>()
          .With<ShaderName>("shader",
                            [](Material& each, ShaderName shader) { each.SetShader(shader.Name); })
          .With<int>("queue", &Material::SetRenderQueue)
          .With<std::vector<std::string>>("keywords",
                                          [](Material& each, const auto& keywords) {
                                            // Keywords are only added: those that the material
                                            // already has stay on.
                                            for (const std::string& keyword : keywords)
                                              each.EnableKeyword(keyword);
                                          })
          .Table();
  // The names of shader properties are open-ended and so stand in no table. The function takes
  // those that begin with an underscore and refuses the rest, so that a misspelt `queue` does not
  // pass for a property.
  fields->Read(&material, line, nullptr, [&](const std::string& name, const std::string& text) {
    return name.starts_with('_') && ReadProperty(material, name, text);
  });
}

// material shader=Unlit keywords=_ADDITIVE_ON _Color=#88ccff _MainTex=@Things/Beam
void ReadMaterial(Renderer& renderer, const TemplateNode& line, const ObjectFinder&) {
  // Called for its side effect: without it a renderer that has no material would give the loop
  // nothing to write to.
  FirstOwnMaterial(renderer);
  // One line sets all the renderer's materials, unlike the fields `shader` and `color` of a
  // MeshRenderer, which reach the first alone. Empty slots are passed over.
  for (const auto& material : renderer.OwnMaterials()) {
    if (material) ReadInto(*material, line);
  }
}

// The start of each renderer's table. It is returned so that a kind can add fields of its own, and
// a further OnCopy for what it holds besides its look, such as a mesh or a sprite.
template <class T>
Fields<T> AddRenderer(std::string name) {
  return ComponentKinds::Add<T>(std::move(name))
      .Field("sortingOrder", &Renderer::SortingOrder)
      .Field("shadows", &Renderer::Shadows)
      .Field("farDistance", &Renderer::FarDistance)
      .Field("probeAnchor", &Renderer::ProbeAnchor)
      .Lines("material", ReadMaterial)
      .OnCopy([](T& copy, const T& original, const CloneMap&) { copy.CopyLookFrom(original); });
}

void AddMeshKinds() {
  AddRenderer<MeshRenderer>("MeshRenderer")
      .With<ShapeName>("shape",
                       [](MeshRenderer& renderer, const ShapeName& name) {
                         renderer.SetMesh(name.Shape);
                         // A shape alone is enough for something to be drawn, since the renderer
                         // gets a material here if it had none.
                         FirstOwnMaterial(renderer);
                       })
      .With<ShaderName>("shader",
                        [](MeshRenderer& renderer, const ShaderName& shader) {
                          FirstOwnMaterial(renderer).SetShader(shader.Name);
                        })
      .With<Color>("color",
                   [](MeshRenderer& renderer, const Color& color) {
                     FirstOwnMaterial(renderer).SetMainColor(color);
                   })
      .OnCopy([](auto& copy, const auto& original, auto&) { copy.SetMesh(original.GetMesh()); });
  AddRenderer<SkinnedMeshRenderer>("SkinnedMeshRenderer")
      .Field("bones", &SkinnedMeshRenderer::Bones)
      .Field("rootBone", &SkinnedMeshRenderer::RootBone)
      .OnCopy([](auto& copy, const auto& original, auto&) {
        // The mesh goes first, as the bounds and the weights by index that follow describe it.
        copy.SetMesh(original.GetMesh());
        copy.SetLocalBounds(original.LocalBounds());
        for (int shape = 0; shape < original.BlendShapeCount(); ++shape) {
          copy.SetBlendShapeWeight(shape, original.GetBlendShapeWeight(shape));
        }
      });
  // The only kind here that passes on the map of copies, so that CopyFrom can look up the clones
  // of what the original refers to.
  ComponentKinds::Add<LODGroup>("LODGroup")
      .OnCopy(
          [](auto& copy, const auto& original, auto& copies) { copy.CopyFrom(original, copies); });
}

void AddFlatKinds() {
  AddRenderer<BlobShadow>("BlobShadow")
      .Field("radius", &BlobShadow::Radius)
      .Field("opacity", &BlobShadow::Opacity);
  AddRenderer<PlanarMirror>("PlanarMirror")
      .Field("size", &PlanarMirror::Size)
      .Field("tint", &PlanarMirror::Tint);
  AddRenderer<SpriteRenderer>("SpriteRenderer")
      .With<std::shared_ptr<Texture>>(
          "texture",
          [](SpriteRenderer& renderer, const auto& texture) {
            // The sprite's rectangle is measured from the texture, so a missing one must be dealt
            // with before; it takes the sprite away.
            if (!texture) return renderer.SetSprite(nullptr);
            // The sprite covers the whole texture: one of 64 by 32 gives the rectangle 0, 0, 64,
            // 32.
            renderer.SetSprite(
                std::make_shared<Sprite>(texture, Rect(0, 0, texture->Width(), texture->Height())));
          })
      .Field("tint", &SpriteRenderer::Tint)
      .Field("pixelsPerUnit", &SpriteRenderer::PixelsPerUnit)
      .OnCopy(
          [](auto& copy, const auto& original, auto&) { copy.SetSprite(original.GetSprite()); });
  AddRenderer<WorldText>("WorldText")
      .Field("text", &WorldText::GetText, &WorldText::SetText)
      .Field("fontSize", &WorldText::FontSize)
      .Field("maxWidth", &WorldText::MaxWidth)
      .Field("alignment", &WorldText::Alignment)
      .Field("richText", &WorldText::RichText)
      .With<Color>("color",
                   [](WorldText& text, const Color& color) {
                     // The colours are shader properties of the text's own material and not
                     // members of WorldText, hence functions here in place of Field.
                     text.OwnMaterial()->SetColor("_FaceColor", color);
                   })
      .With<Color>("glowColor", [](WorldText& text, const Color& color) {
        text.OwnMaterial()->SetColor("_GlowColor", color);
      });
  AddRenderer<WorldCanvas>("WorldCanvas")
      .Field("resolution", &WorldCanvas::Resolution)
      .Field("touches", &WorldCanvas::TakesTouches)
      .With<LayerNames>("blockedBy", [](WorldCanvas& canvas,
                                        LayerNames layers) { canvas.BlockingMask = layers.Mask; })
      .With<Vector2>("size",
                     [](WorldCanvas& canvas, Vector2 size) { canvas.Rect()->SetSize(size); })
      .OnCopy([](auto& copy, const auto& original, auto&) {
        // Size and mask are set through functions above, and the size lies in the canvas's
        // rectangle, so both are carried over by hand.
        copy.Rect()->SetSize(original.Rect()->Size());
        copy.BlockingMask = original.BlockingMask;
      });
  ComponentKinds::Add<CameraCanvas>("CameraCanvas")
      .Field("camera", &CameraCanvas::GetCamera, &CameraCanvas::SetCamera)
      .With<Vector2>("resolution", [](CameraCanvas& canvas, Vector2 resolution) {
        // Checked before the canvas is touched, so that a size no render texture can have ends the
        // reading with an error at its cause.
        if (!RenderTexture::IsSize(resolution.X, resolution.Y)) {
          throw TemplateError("no canvas has this resolution");
        }
        canvas.GetCanvas()->SetReferenceResolution(resolution);
      });
}

void AddParticleKind() {
  using P = ParticleSettings;
  // The members belong to the base ParticleSettings, which P stands for. `bursts` and `burst` are
  // two names for the same list, so a single burst can be written in the singular.
  AddRenderer<ParticleSystem>("ParticleSystem")
      .Field("duration", &P::Duration)
      .Field("loop", &P::Loop)
      .Field("playOnStart", &P::PlayOnStart)
      .Field("prewarm", &P::Prewarm)
      .Field("inWorldSpace", &P::InWorldSpace)
      .Field("maxParticles", &P::MaxParticles)
      .Field("emissionRate", &P::EmissionRate)
      .Field("bursts", &P::Bursts)
      .Field("burst", &P::Bursts)
      .Field("shape", &P::Shape)
      .Field("radius", &P::Radius)
      .Field("coneAngle", &P::ConeAngle)
      .Field("boxSize", &P::BoxSize)
      .Field("startLifetime", &P::StartLifetime)
      .Field("startSpeed", &P::StartSpeed)
      .Field("startSize", &P::StartSize)
      .Field("startRotation", &P::StartRotation)
      .Field("spin", &P::Spin)
      .Field("startColor", &P::StartColor)
      .Field("gravity", &P::Gravity)
      .Field("drag", &P::Drag)
      .Field("wind", &P::Wind)
      .Field("flutter", &P::Flutter)
      .Field("orbital", &P::Orbital)
      .Field("orbitalOffset", &P::OrbitalOffset)
      .Field("radial", &P::Radial)
      .Field("endSize", &P::EndSize)
      .Field("colorOverLifetime", &P::ColorOverLifetime)
      .Field("picture", &P::Picture)
      .Field("isAdditive", &P::IsAdditive)
      .OnCopy([](auto& copy, const auto& original, auto&) {
        // The mesh is not one of the ParticleSettings and has no field above; code sets it, and
        // the copy shares it with the original.
        copy.ParticleMesh = original.ParticleMesh;
      });
}

void AddCameraKind() {
  ComponentKinds::Add<Camera>("Camera")
      .Field("fieldOfView", &Camera::FieldOfView)
      .Field("nearClip", &Camera::NearClip)
      .Field("farClip", &Camera::FarClip)
      .Field("isOrthographic", &Camera::IsOrthographic)
      .Field("orthographicSize", &Camera::OrthographicSize)
      .With<LayerNames>("cullingMask",
                        [](Camera& camera, LayerNames mask) { camera.CullingMask = mask.Mask; })
      .Field("depth", &Camera::Depth)
      .Field("clear", &Camera::Clear)
      .Field("background", &Camera::Background)
      .Field("postProcessing", &Camera::PostProcessing)
      .Field("antialiasing", &Camera::Antialiasing)
      .With<TargetSize>("target",
                        [](Camera& camera, TargetSize target) {
                          // The picture can differ in size from the one written, since NewTarget
                          // fits it to the shared count of pixels.
                          camera.Target = NewTarget(target.Size);
                        })
      .With<std::vector<Ref<Renderer>>>("shownOn",
                                        [](Camera& camera, const auto& screens) {
                                          // Hands each screen the target that the camera has at
                                          // this moment, so `target` has to be applied before
                                          // `shownOn`. A target set later does not reach the
                                          // screens by itself.
                                          for (const auto& screen : screens)
                                            FirstOwnMaterial(*screen).SetRenderTexture(
                                                "_MainTex", camera.Target);
                                        })
      .OnCopy([](Camera& copy, const Camera& original, auto&) { copy.Settings() = original; });
}

void AddLightKinds() {
  // The mask comes in as layer names through a function and not as a Field, so OnCopy carries it
  // over.
  ComponentKinds::Add<Light>("Light")
      .Field("type", &Light::Type)
      .Field("tint", &Light::Tint)
      .Field("intensity", &Light::Intensity)
      .Field("range", &Light::Range)
      .Field("spotAngle", &Light::SpotAngle)
      .With<LayerNames>("cullingMask",
                        [](Light& light, LayerNames mask) { light.CullingMask = mask.Mask; })
      .OnCopy(
          [](auto& copy, const auto& original, auto&) { copy.CullingMask = original.CullingMask; });
  ComponentKinds::Add<Outline>("Outline")
      .Field("mode", &Outline::Mode)
      .Field("tint", &Outline::Tint)
      .Field("width", &Outline::Width);
  ComponentKinds::Add<PostVolume>("PostVolume")
      .With<float>("bloom",
                   [](PostVolume& volume, float share) {
                     // Replaces the whole override: `bloom=0.5` makes it active at half the mood's
                     // strength, even if there was none before. `bloom=0` leaves it active with a
                     // strength of 0.
                     volume.Bloom = {true, share};
                   })
      .OnCopy([](auto& copy, const auto& original, auto&) { copy.Bloom = original.Bloom; });
}

template <class V>
void AddMoodField(Fields<Environment>& fields, std::string name, V Mood::*member) {
  // The pointer to the member is captured by value, because the table keeps the function after
  // this call has ended.
  fields.With<V>(std::move(name),
                 [member](Environment& place, V value) { place.Mood.*member = value; });
}

template <class V>
void AddSkyFields(Fields<Environment>& fields, std::initializer_list<std::string> names) {
  for (const std::string& name : names) {
    // One name serves twice: `Zenith` becomes the field `skyZenith` and the shader property
    // `_Zenith`. It is captured by value, as the list of names is gone when the field is read.
    fields.With<V>("sky" + name, [name](Environment& place, V value) {
      // The values are written into the sky's material, so a mood without one first takes the sky
      // of the day.
      if (!place.Mood.Sky) place.Mood.Sky = Mood::Day().Sky;
      // A direction is stored as four numbers with W 0. The choice is made at compile time, so Set
      // is not compiled for Vector3, nor From for a colour or a number.
      if constexpr (std::is_same_v<V, Vector3>) {
        place.Mood.Sky->SetVector("_" + name, Vector4::From(value, 0));
      } else {
        place.Mood.Sky->Set("_" + name, value);
      }
    });
  }
}

void AddEnvironmentKind() {
  // Kept in a variable because the helpers below go on adding to the same table.
  Fields<Environment> fields = ComponentKinds::Add<Environment>("Environment");
  // `mood` replaces the whole Mood and `sky` its sky, and either would wipe out single values set
  // earlier. They therefore stand ahead of the fields that change one value each.
  fields
      .With<MoodName>("mood",
                      [](Environment& place, const MoodName& name) { place.Mood = name.Named; })
      .With<MoodName>(
          "sky", [](Environment& place, const MoodName& name) { place.Mood.Sky = name.Named.Sky; })
      .OnCopy([](auto& copy, const auto& original, auto&) { copy.Mood = original.Mood; });
  AddMoodField(fields, "toSun", &Mood::ToSun);
  AddMoodField(fields, "sunLight", &Mood::SunLight);
  AddMoodField(fields, "ambientMode", &Mood::AmbientMode);
  AddMoodField(fields, "skyLight", &Mood::SkyLight);
  AddMoodField(fields, "groundLight", &Mood::GroundLight);
  AddMoodField(fields, "ambientColor", &Mood::AmbientColor);
  AddMoodField(fields, "ambientIntensity", &Mood::AmbientIntensity);
  AddMoodField(fields, "fogColor", &Mood::FogColor);
  AddMoodField(fields, "fogStart", &Mood::FogStart);
  AddMoodField(fields, "fogDensity", &Mood::FogDensity);
  AddMoodField(fields, "lamps", &Mood::Lamps);
  AddMoodField(fields, "glow", &Mood::Glow);
  AddMoodField(fields, "bloom", &Mood::Bloom);
  AddMoodField(fields, "isNight", &Mood::IsNight);
  AddMoodField(fields, "shadowReach", &Mood::ShadowReach);
  AddMoodField(fields, "shadowCenter", &Mood::ShadowCenter);
  // The type in brackets picks the reader for the text. Each name must be that of a property of
  // the sky's shader without its underscore, as AddSkyFields derives both names from it.
  AddSkyFields<Color>(fields, {"Zenith", "High", "Low", "Horizon", "CloudColor", "CloudShade"});
  AddSkyFields<float>(fields, {"Clouds", "CloudHeight", "Stars", "MilkyWay", "Moon"});
  AddSkyFields<Vector3>(fields, {"MoonDirection"});
}

}  // namespace

// Each call makes a new material. It begins as Scenery, so a line that names no shader still gives
// a usable one.
std::shared_ptr<Material> MaterialFrom(const TemplateNode& line) {
  const std::shared_ptr<Material> material = Material::Create("Scenery");
  ReadInto(*material, line);
  return material;
}

// Has to run before a template with one of these components is read, since the kinds are not known
// until then.
void AddRenderKinds() {
  AddMeshKinds();
  AddFlatKinds();
  AddParticleKind();
  AddCameraKind();
  AddLightKinds();
  AddEnvironmentKind();
}

}  // namespace Zorvan
