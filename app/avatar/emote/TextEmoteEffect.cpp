/*
 * Shows a phrase in a balloon over an avatar, plays a sound with it and destroys its own object
 * when the time is up. A new effect enters a shared list that is walked once a frame, newest
 * first; there a balloon sizes itself by the camera's distance, looks for a free spot and vanishes
 * for that frame if it finds none. SetPositionY has to come before Follow, which stores the gap
 * between the place computed there and the speaker. Until SetupAndPlay has built the bubble,
 * placing does nothing.
 */
#include "app/avatar/emote/TextEmoteEffect.h"

#include <algorithm>
#include <cmath>
#include <vector>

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
constexpr float RoundCorner = 90;

const AppStatic<Subject<Ref<TextEmoteEffect>>> TextEmoteEffectGeneratedSubject;

// Whoever spoke last is read best: the newest balloon stays next to its speaker, the others make
// room, and the oldest wait where there is none.
class Balloons {
 public:
  Balloons() {
    // Behind the names, which have found their places by then.
    App::Current().OnPhase(FramePhase::Effects, [this] { Place(); });
  }
  void Add(TextEmoteEffect* balloon) { _newestFirst.insert(_newestFirst.begin(), balloon); }

 private:
  void Place() {
    // Balloons don't sign off when their time is up: the reference of a destroyed one tests false
    // and is dropped here, before it could be used.
    std::erase_if(_newestFirst, [](const Ref<TextEmoteEffect>& balloon) { return !balloon; });
    for (const Ref<TextEmoteEffect>& balloon : _newestFirst) balloon->Place();
  }

  std::vector<Ref<TextEmoteEffect>> _newestFirst;
};
const AppStatic<Balloons> balloons;

struct SpeechBubble : Component {
  ELEMENT(RectTransform, _bubble);
  ELEMENT(RectTransform, _tail);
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
  // Measured again in the smaller letters: a width of 2000 gives 2000 / 860 = 2.3, so 3 lines, and
  // 3000 would give 4 but is held at 3. A text that fits after shrinking counts as 1. The count
  // decides how long the balloon stays.
  return std::min(static_cast<int>(std::ceil(text.PreferredWidth() / LineWidth)), MostLines);
}

}  // namespace

Stream<Ref<TextEmoteEffect>>& TextEmoteEffect::TextEmoteEffectGeneratedObservable() {
  return *TextEmoteEffectGeneratedSubject;
}

void TextEmoteEffect::OnCreate() {
  balloons->Add(this);
  TextEmoteEffectGeneratedSubject->Publish(this);
}

AudioSource& TextEmoteEffect::AudioSource() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void TextEmoteEffect::SetPositionY(float baseY, float offsetY) {
  // Takes x and z from where the object stands now, so it must already be at the speaker; Place
  // moves it later.
  _speaker = Owner()->Position().WithY(baseY);
  _offsetY = offsetY;
}

void TextEmoteEffect::Follow(SceneObject& speaker) {
  _followed = &speaker;
  _overFollowed = _speaker - speaker.Position();
}

void TextEmoteEffect::SetupAndPlay(const std::string& text) {
  auto* canvas = WorldCanvas::Create("bubble", Owner(), BubbleSize);
  canvas->Resolution = 0.6f;
  canvas->SortingOrder = EffectController::SortingOrderLift;
  auto* bubble = Template::Instantiate<SpeechBubble>("Emote/SpeechBubble", canvas->Owner());
  const int lines = ShowLines(*bubble->_phraseText, text);
  _bubble = bubble->_bubble.Get();
  _tail = bubble->_tail.Get();
  canvas->Loosen(*_tail);
  SetActive(true);
  // One line stays for 4 seconds, two for 5.5 and three for 7.
  PlayAsync(ShownSeconds + (lines - 1) * SecondsForALine).Forget();
}

Task<> TextEmoteEffect::PlayAsync(double seconds) {
  co_await NextFrame(LifeToken());
  // Muting skips the sound alone; the balloon stays just as long.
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
  if (!camera || !_bubble) return;
  if (_followed) _speaker = _followed->Position() + _overFollowed;
  const SceneObject& eye = *camera->Owner();
  // Height is left out, so looking from above changes nothing. The doubling for landscape comes
  // after the limits, so the distance can reach 40 there.
  float distance = std::clamp((eye.Position() - _speaker).WithY(0).Length(), 1.f, 20.f);
  if (GlobalUIManager::IsScreenLandscape()) distance *= 2;
  // The size is 1 at a distance of 2.71, about 0.45 at 1 and about 4.9 at 20. With an exponent
  // below 1 it grows more slowly than the distance, so a far balloon still looks smaller than a
  // near one.
  const float growth = std::pow(distance / 2.71f, 0.8f);
  const Vector3 place = _speaker + Vector3::Up() * (_offsetY * growth);
  Owner()->SetPosition(place);
  Owner()->SetLocalScale(Vector3::One() * growth);
  const Rect area = _bubble->PlaceInParent().Around(_bubble->LocalRect());
  const float unit = WorldCanvas::MetresPerUnit * growth;
  const Vector3 foot = place + Vector3::Up() * (area.Y * unit);
  const std::optional<Vector3> free = _row.FindForTalk(*camera, foot, area.Size() * unit);
  // A scale of zero hides it but keeps the object active, so its time runs on and a later frame
  // can show it again.
  if (!free) return Owner()->SetLocalScale({});
  Owner()->SetPosition(place + *free - foot);
  // The tail goes against the shift: a balloon moved to the camera's right gets its tail to the
  // left, converted from world length to canvas units.
  PointAtSpeaker(Vector3::Dot(foot - *free, eye.Right()) / unit);
}

void TextEmoteEffect::PointAtSpeaker(float aside) {
  // Keeps the tail off the round corners: a bubble 1000 wide lets it go 410 to either side, and
  // one of 180 or less holds it in the middle.
  const float most = std::max(_bubble->Width() / 2 - RoundCorner, 0.f);
  _tail->SetAnchoredPosition({std::clamp(aside, -most, most), _tail->AnchoredPosition().Y});
}

}  // namespace Zorvan
