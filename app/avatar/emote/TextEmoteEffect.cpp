#include "app/avatar/emote/TextEmoteEffect.h"

#include <algorithm>
#include <cmath>

#include "app/audio/SoundManager.h"
#include "app/avatar/emote/EffectController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

constexpr double ShownSeconds = 4, SecondsForALine = 1.5;
constexpr Vector2 BubbleSize{1000, 460};
constexpr float LineWidth = 860, SmallerSize = 56;
constexpr int MostLines = 3;

const AppStatic<Subject<Ref<TextEmoteEffect>>> TextEmoteEffectGeneratedSubject;

struct SpeechBubble : Component {
  ELEMENT(RectTransform, _bubble);
  ELEMENT(Text, _phraseText);
};

// A phrase fits into one line; what somebody has typed may take several, in smaller letters.
int ShowLines(Text& text, const std::string& words) {
  text.SetPlainText(words);
  if (text.PreferredWidth() <= LineWidth) return 1;
  TextStyle style = text.Style();
  style.Size = SmallerSize;
  style.MaxLines = MostLines;
  style.Overflow = TextOverflow::Ellipsis;
  text.SetStyle(style);
  text.Owner()->GetOrAdd<LayoutElement>()->PreferredWidth = LineWidth;
  return std::min(static_cast<int>(std::ceil(text.PreferredWidth() / LineWidth)), MostLines);
}

}  // namespace

Stream<Ref<TextEmoteEffect>>& TextEmoteEffect::TextEmoteEffectGeneratedObservable() {
  return *TextEmoteEffectGeneratedSubject;
}

void TextEmoteEffect::OnCreate() {
  _baseY = Owner()->Position().Y;
  _row.MayCoverScreens = true;
  TextEmoteEffectGeneratedSubject->Publish(this);
}

AudioSource& TextEmoteEffect::AudioSource() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void TextEmoteEffect::SetPositionY(float baseY, float offsetY) {
  _baseY = baseY;
  _offsetY = offsetY;
  Place();
}

void TextEmoteEffect::SetupAndPlay(const std::string& text) {
  auto* canvas = WorldCanvas::Create("bubble", Owner(), BubbleSize);
  canvas->Resolution = 0.6f;
  canvas->SortingOrder = EffectController::SortingOrderLift;
  auto* bubble = Template::Instantiate<SpeechBubble>("Emote/SpeechBubble", canvas->Owner());
  const int lines = ShowLines(*bubble->_phraseText, text);
  _bubble = bubble->_bubble.Get();
  SetActive(true);
  PlayAsync(ShownSeconds + (lines - 1) * SecondsForALine).Forget();
}

Task<> TextEmoteEffect::PlayAsync(double seconds) {
  co_await NextFrame(LifeToken());
  if (!SoundManager::Current().IsMuteSePlayer()) {
    AudioSource().SetClip(_sound);
    AudioSource().SetGroup(SoundLevels::Current()[SoundKind::Surroundings]);
    AudioSource().Play();
  }
  co_await Delay(seconds, LifeToken());
  Destroy(Owner());
}

void TextEmoteEffect::Place() {
  const Camera* camera = Camera::Main();
  if (!camera) return;
  const Vector3 here = Owner()->Position();
  float distance = std::clamp((camera->Owner()->Position() - here).WithY(0).Length(), 1.f, 20.f);
  if (GlobalUIManager::IsScreenLandscape()) distance *= 2;
  const float growth = std::pow(distance / 2.71f, 0.8f);
  const Vector3 place = here.WithY(_baseY + _offsetY * growth);
  Owner()->SetPosition(place);
  Owner()->SetLocalScale(Vector3::One() * growth);
  if (!_bubble) return;
  const Rect area = _bubble->PlaceInParent().Around(_bubble->LocalRect());
  const float unit = WorldCanvas::MetresPerUnit * growth;
  const Vector3 foot = place + Vector3::Up() * (area.Y * unit);
  const Vector3 free = _row.Find(*camera, foot, area.Size() * unit).value_or(foot);
  Owner()->SetPosition(place + Vector3::Up() * (free.Y - foot.Y));
}

}  // namespace Zorvan
