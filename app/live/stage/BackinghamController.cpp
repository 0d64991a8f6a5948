/*
 * Feeds a lyric effect with the time of a timeline, the spectrum of the sound and the places its
 * letters come from. The first frame stops the effect, hands it the words and the begin time, and
 * only then plays it. After that, each frame sends the time, and each physics step the spectrum,
 * the mesh and the places.
 */
#include "app/live/stage/BackinghamController.h"

#include "engine/core/Needed.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void BackinghamController::RegisterKind() {
  ComponentKinds::Add<LyricEffect>("LyricEffect")
      .Field("sortingOrder", &Renderer::SortingOrder)
      .With<std::shared_ptr<Texture>>("glyphs", [](LyricEffect& effect, const auto& glyphs) {
        const auto material = Material::Create("Unlit", "glyphs");
        material->EnableKeyword(Material::AlphaBlend);
        material->EnableKeyword(Material::DoubleSided);
        material->SetMainTexture(glyphs);
        material->SetFloat("_Glow", 0.6f);
        effect.SetMaterial(material);
      });
  ComponentKinds::Add<BackinghamController>("BackinghamController")
      .Field("lyricObject", &BackinghamController::_lyricObject);
}

void BackinghamController::OnFirstFrame() {
  _hasBegun = true;
  _lyricEffect->Stop();
  if (_lyricObject) {
    _lyricObject->CalcLyricIndex();
    _lyricEffect->Set("LyricPointerBuffer", _lyricObject->PointerList);
  }
  SetLayoutPoint();
  _beginTime = Seconds();
  ShowTime();
  _lyricEffect->Play();
}

void BackinghamController::OnEachFrame() {
  ShowTime();
}

void BackinghamController::ShowTime() {
  // The timeline was set back: begun at 40 seconds and now at 5, the song counts from 0 again.
  const bool hasBegunAgain = Seconds() < _beginTime;
  if (hasBegunAgain) _beginTime = 0;
  _lyricEffect->Set("PlayTime", Seconds());
  _lyricEffect->Set("BeginTime", _beginTime);
}

void BackinghamController::OnPhysicsStep() {
  // A physics step can come before the first frame, when the effect isn't set up yet.
  if (!_hasBegun) return;
  _lyricEffect->Set("AudioBuffer", _fft->SpectrumBuffer());
  SetMesh(_textMeshIndex);
  SetLayoutPoint();
}

void BackinghamController::SetLayoutPoint() {
  LyricEffect::Places places;
  for (const Ref<SceneObject>& emitter : _emitters) places.push_back(emitter->Position());
  _lyricEffect->Set("EmitterBuffer", std::move(places));
}

void BackinghamController::SetMesh(int index) {
  if (index < 0 || index == _meshIndex || index >= std::ssize(_textMeshes)) return;
  _lyricEffect->Set("TextMesh", Needed(*this, _textMeshes[index]).GetMesh());
  _meshIndex = index;
}

}  // namespace Zorvan
