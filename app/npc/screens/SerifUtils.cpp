/*
 * Lets a line appear letter by letter, with a voice and a moving mouth where there are any.
 * SayAsync starts the voice, moves the mouth in a task of its own and leaves the letters to
 * RevealAsync, which a tap cuts short. The text must have been set before, as SetTextForSerif
 * does. The other methods fit a text's box to its content.
 */
#include "app/npc/screens/SerifUtils.h"

#include <algorithm>
#include <memory>

#include "app/audio/SoundManager.h"
#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/core/MainSystem.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

constexpr double SecondsForLetter = 0.03;
constexpr double SizeSeconds = 0.3;
// Then whoever would rather read can, and hears the line as soon as it is there.
constexpr double LongestWaitForVoice = 4;

// The voice of one line, while no other has taken its place.
struct LineVoice {
  Ref<SoundManager> Sounds;
  std::string Key;

  // Without a SoundManager both answers are no, so nothing waits for a voice.
  bool IsLoading() const { return Sounds && Sounds->IsVoiceLoading(Key); }
  bool IsHeard() const { return Sounds && Sounds->IsVoiceHeard(Key); }
};

Task<> WaitForVoiceAsync(LineVoice voice, CancelToken token) {
  const double latest = App::Current().Time().GameTime() + LongestWaitForVoice;
  co_await WaitUntil(
      [=] { return !voice.IsLoading() || App::Current().Time().GameTime() >= latest; }, token);
}

Task<> MoveMouthAsync(Ref<FabricatedLipSync> mouth, LineVoice voice,
                      std::shared_ptr<const bool> isAppearing) {
  // Loading counts as well: if the letters are through before a slow voice arrives, the loop must
  // still be running when it sounds.
  while (mouth && (*isAppearing || voice.IsLoading() || voice.IsHeard())) {
    // The mouth stays shut while the voice loads, even if letters already appear.
    mouth->SetSpeaking(!voice.IsLoading());
    co_await NextFrame(mouth->LifeToken());
  }
  if (mouth) mouth->SetSpeaking(false);
}

}  // namespace

void SerifUtils::SetTextForSerif(Text& text, const std::string& value, bool immediate) {
  // Read before the new text goes in, as the height to start from.
  const float before = text.Rect()->Height();
  text.SetText(value);
  text.SetVisibleCharacters(0);
  if (immediate) return;
  auto* room = text.Owner()->GetOrAdd<LayoutElement>();
  const float after = text.PreferredHeight();
  // From 40 to 100, half of the way makes 70.
  Animate(room, SizeSeconds, [=](float way) {
    // In the end the text has its own way again.
    room->PreferredHeight = way < 1 ? before + (after - before) * way : -1;
  });
}

// Width first, since it decides where the lines break and so how high the text gets.
void SerifUtils::SetTextWithPreferredSize(Text& text, const std::string& value) {
  SetTextWithPreferredWidth(text, value);
  SetTextWithPreferredHeight(text, value);
}

void SerifUtils::SetTextWithPreferredWidth(Text& text, const std::string& value) {
  text.SetText(value);
  text.Rect()->SetSize(Axis::Horizontal, text.PreferredSize(Axis::Horizontal));
}

void SerifUtils::SetTextWithPreferredHeight(Text& text, const std::string& value) {
  text.SetText(value);
  text.Rect()->SetSize(Axis::Vertical, text.PreferredSize(Axis::Vertical));
}

Task<bool> SerifUtils::RevealAsync(Text& text, Button& next, CancelToken token, Task<> start) {
  // One wait for the whole reveal, so a tap during the wait for the voice counts too: the loop is
  // then skipped and the full text shows.
  const Task<> tap = next.WaitForClick(token);
  if (start.IsPending()) co_await WhenAny({start, tap});
  // Counts laid-out characters, not the string's bytes, of which a kana takes three in UTF-8.
  const int letters = static_cast<int>(text.Layout().Characters().size());
  const Clock& time = App::Current().Time();
  const double began = time.GameTime();
  for (int shown = 1; shown <= letters && tap.IsPending();) {
    text.SetVisibleCharacters(shown);
    co_await Delay(SecondsForLetter, token);
    // On a slow screen several come at once, or nobody would wait for the end of the line.
    const auto due = static_cast<int>((time.GameTime() - began) / SecondsForLetter) + 1;
    // Goes on by at least one, even if the clock has hardly moved. If the first delay took 0.1
    // seconds, due is 3 + 1, and the text goes from one letter to four.
    shown = std::max(shown + 1, due);
  }
  text.SetVisibleCharacters(TextStyle::All);
  // Also true for a tap during the last delay, when the letters were through anyway.
  co_return !tap.IsPending();
}

Task<> SerifUtils::SayAsync(Speech speech, Text& text, Button& next, CancelToken token) {
  const Ref<SoundManager> sounds = MainSystem::Instance()->Sound;
  // Comes before WaitForVoiceAsync, which would otherwise find nothing loading and let the letters
  // start at once.
  if (sounds) sounds->PlayVoice(speech.VoiceKey);
  const LineVoice voice{sounds, speech.VoiceKey};
  // Shared, because the mouth's task can outlast this one while the voice is still heard.
  const auto isAppearing = std::make_shared<bool>(true);
  const AtEnd appeared([isAppearing] { *isAppearing = false; });
  if (speech.Speaker) {
    MoveMouthAsync(speech.Speaker->GetInChildren<FabricatedLipSync>(true), voice, isAppearing)
        .Forget();
  }
  const bool isHurried = co_await RevealAsync(text, next, token, WaitForVoiceAsync(voice, token));
  // Without a tap the voice plays on after this has returned, and the mouth moves with it.
  if (isHurried && sounds) sounds->StopVoice();
}

}  // namespace Zorvan
