/*
 * Records the user clapping to moving marks and works out the delay of the claps.
 * StartMeasurementAsync mutes the room, starts the microphone and moves the marks each frame,
 * while MoveMarks notes the frame at which each should be clapped. Claps heard on the way just
 * trigger effects. The value comes afterwards, when CalculateMicLatency searches the whole clip
 * near the noted frames.
 */
#include "app/karaoke/singview/KaraokeTimingMeasurementView.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/text/LocalizedText.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/audio/MicrophoneRecording.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Image.h"

namespace Zorvan {

namespace {

// The tenth mark sets off at 9 s and needs 4 s for its 1200 units, which makes 13 s of recording.
constexpr double FadeSeconds = 0.1, RecordedSeconds = 13, ClapPause = 0.5;
constexpr double MicrophoneTimeout = 3;
// Marks that may be missed.
constexpr int MostMissing = 3;
// Shared by the live effect and the final calculation, so both judge a clap alike.
constexpr KaraokeUtility::ClapThresholds Clap{
    KaraokeTimingMeasurementView::CLAP_THRESHOLD,
    KaraokeTimingMeasurementView::RATE_OF_CHANGE_THRESHOLD,
    KaraokeTimingMeasurementView::SAMPLING_WINDOW};

constexpr float MarkSize = 84;

Ref<SceneObject> AddClapLook(SceneObject* mark, const char* name, float size, const Color& ground,
                             const Color& ink) {
  SceneObject* look = CreateUi(name, mark);
  RectTransform::Of(look)->SetSize({size, size});
  auto* disc = look->Add<Image>();
  disc->SetColor(ground);
  // Corners of half the size turn the square into a disc.
  disc->SetCorners(size / 2);
  SceneObject* icon = CreateUi("icon", look);
  RectTransform::Of(icon)->SetSize({size * 0.56f, size * 0.56f});
  auto* picture = icon->Add<Image>();
  picture->SetIcon("music");
  picture->SetColor(ink);
  return look;
}

}  // namespace

void KaraokeTimingMeasurementView::OnCreate() {
  LocalizedText::Show(_hintText, Texts::KaraokeClapHintText);
  _clapEffectObject->SetActive(false);
  // Each mark carries two looks, of which one shows at a time; the hit look is larger.
  for (int i = 0; i < CLAP_COUNT; ++i) {
    SceneObject* mark = CreateUi("clap", _clapRootObject);
    _clapObjects.push_back(
        {mark, AddClapLook(mark, "plain", MarkSize, Color::Rgb(0x6c5ce7), Color::White()),
         AddClapLook(mark, "hit", MarkSize * 1.35f, Color::Rgb(0xffc24d), Color::Rgb(0x4a2c00))});
    mark->SetActive(false);
  }
}

Task<KaraokeTimingMeasurementResult> KaraokeTimingMeasurementView::StartMeasurementAsync(
    CancelToken token) {
  KaraokeRoomMuteHandler::MuteKaraokeRoom();
  // Unmutes on each way out, including a cancellation and a microphone that gives nothing.
  const AtEnd unmuted([] { KaraokeRoomMuteHandler::UnmuteKaraokeRoom(); });
  SetActive(true);
  _body->Alpha = 0;
  co_await Animate(this, FadeSeconds, [this](float way) { _body->Alpha = way; }).Wait(token);
  // Targets of an earlier run would otherwise be counted again.
  _clapTargetSamples.clear();
  for (const Mark& mark : _clapObjects) {
    mark.Object->SetActive(true);
    mark.Plain->SetActive(true);
    mark.Hit->SetActive(false);
  }
  // At time 0 no mark is at the line, so this call does not touch _recording, which is not set
  // yet.
  MoveMarks(0, 0);

  const int rate = KaraokeUtility::GetMicrophoneDeviceName().SampleRate;
  const auto recording = std::make_shared<MicrophoneRecording>(Platform::Current().Microphone(),
                                                               RecordedSeconds, rate, false);
  // MoveMarks reads the position and rate through the member.
  _recording = recording;
  // The view may be gone when the coroutine ends, hence the check.
  const AtEnd stopped([this] {
    if (!IsDestroyed()) _recording.reset();
  });
  const Clock& clock = App::Current().Time();
  const double timeout = clock.GameTime() + MicrophoneTimeout;
  // The microphone may need a while to deliver; the wait ends with the first frames or after three
  // seconds.
  co_await WaitUntil([&] { return recording->Position() > 0 || clock.GameTime() >= timeout; },
                     token);
  if (recording->Position() <= 0) co_return KaraokeTimingMeasurementResult();

  // A mark reaches the line when the recording has a full second.
  const double start = clock.GameTime() - static_cast<double>(recording->Position()) / rate;
  double nextClap = 0;
  for (double now = 0; now < RecordedSeconds;) {
    co_await NextFrame(token);
    // Keeps the previous time, so that MoveMarks can tell which marks crossed the line in this
    // frame.
    const double before = std::exchange(now, clock.GameTime() - start);
    MoveMarks(before, now);
    if (now < nextClap ||
        !KaraokeUtility::DetectClapAtPosition(*recording->Clip(), recording->Position(), Clap))
      continue;
    // One clap could be detected in several frames; the half second of pause makes it a single
    // hit.
    nextClap = now + ClapPause;
    HitClapEffect();
  }
  co_return CalculateMicLatency(*recording->Clip(), _clapTargetSamples);
}

// Mark i waits at 600 until second i, then moves 300 units a second and stops at -600. Mark 3
// therefore reaches 0 at second 5 and its end at second 7.
float KaraokeTimingMeasurementView::PositionAt(std::size_t mark, double seconds) {
  const double way = std::max(seconds - static_cast<double>(mark), 0.0) * ONE_SECONDS_MOVE;
  return std::max(START_POSITION_X - static_cast<float>(way), END_POSITION_X);
}

// A mark adds its target in the one frame that takes it from above 0 to 0 or below.
void KaraokeTimingMeasurementView::MoveMarks(double before, double now) {
  for (std::size_t i = 0; i < _clapObjects.size(); ++i) {
    const float x = PositionAt(i, now);
    RectTransform::Of(_clapObjects[i].Object.Get())->SetAnchoredPosition({x, 0});
    if (x > 0 || PositionAt(i, before) <= 0) continue;
    // The marks come with each full second of the recording.
    const auto rate = static_cast<float>(_recording->Clip()->Rate());
    // Frames seldom fall on the exact moment, so the position is rounded to a full second. At a
    // rate of 44100, position 88900 is 2.02 s and gives 88200.
    _clapTargetSamples.push_back(
        static_cast<int>(std::nearbyint(_recording->Position() / rate) * rate));
  }
}

void KaraokeTimingMeasurementView::HitClapEffect() {
  FlashAsync().Forget();
  for (const Mark& mark : _clapObjects) {
    const float x = RectTransform::Of(mark.Object.Get())->AnchoredPosition().X;
    // 30 units are a tenth of a second either way. Moving marks are 300 apart, so at most one is
    // in range.
    if (std::abs(x) <= CLAP_HIT_RANGE) return ShowHitAsync(mark).Forget();
  }
}

Task<> KaraokeTimingMeasurementView::FlashAsync() {
  const int latest = ++_latestFlash;
  _clapEffectObject->SetActive(true);
  co_await Delay(HIT_EFFECT_TIME, LifeToken(), TimeKind::Unscaled);
  // A newer flash has raised the counter, and then the older one must not switch it off.
  if (latest == _latestFlash) _clapEffectObject->SetActive(false);
}

// Takes the mark by value, so the coroutine has its own references during the delay.
Task<> KaraokeTimingMeasurementView::ShowHitAsync(Mark mark) {
  mark.Plain->SetActive(false);
  mark.Hit->SetActive(true);
  co_await Delay(HIT_EFFECT_TIME, LifeToken(), TimeKind::Unscaled);
  mark.Plain->SetActive(true);
  mark.Hit->SetActive(false);
}

KaraokeTimingMeasurementResult KaraokeTimingMeasurementView::CalculateMicLatency(
    const AudioClip& micClip, const std::vector<int>& clapTargetSamples) {
  std::vector<int> delays;
  for (const int target : clapTargetSamples) {
    const auto delay = KaraokeUtility::DetectClapAtPosition(micClip, target, Clap);
    // Delays are in milliseconds; targets without a clap, or with a delay of 0 or less, count as
    // missed.
    if (delay && *delay > 0) delays.push_back(*delay);
  }
  const int count = static_cast<int>(delays.size());
  // At least seven of the ten are needed, which also keeps the division and the median below from
  // an empty list.
  if (CLAP_COUNT - count > MostMissing) return {};
  const float mean = static_cast<float>(std::accumulate(delays.begin(), delays.end(), 0)) /
                     static_cast<float>(count);
  std::ranges::sort(delays);
  // Seven delays give the one at index 3; eight give the mean of those at 3 and 4.
  const float median = count % 2 ? static_cast<float>(delays[count / 2])
                                 : (delays[count / 2 - 1] + delays[count / 2]) * 0.5f;
  // The smaller value limits the pull of late outliers: 100, 110, 120, 130, 140, 150 and 650 have
  // mean 200 but median 130, so the result is 0.13 s.
  const float value = std::min(median, mean) / 1000;
  return {value > 0, value};
}

void KaraokeTimingMeasurementView::OnDisabled() {
  _recording.reset();
}

}  // namespace Zorvan
