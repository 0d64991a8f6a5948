// What the people who answer questions say by themselves, in the voices in which the city lets them
// answer: see city/content/talkers.txt.
#include <stdexcept>

#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

struct Speaker {
  // Becomes part of the path: the first line of midori goes to Minamo/voice/midori_1_ja.ogg and
  // midori_1_en.ogg.
  const char* Name;
  SpeakerVoice Voice;
  // In kana as spoken, and in English.
  struct {
    // Spelled by sound, not by the rules of writing: the particle は stands as わ, and a long vowel
    // as ー.
    const char* Japanese;
    const char* English;
  } Lines[4];
};

// The place of a line is its number in the file name, so the order matters: a greeting, a reply
// that gains time, a request to repeat, and a farewell. A new speaker needs all four.
const Speaker Speakers[] = {
    {"midori",
     {"woman", 4},
     {{"こんにちわ。こんやわ どの はなが さくと おもいますか。",
       "Hello. Which flower do you think will open tonight?"},
      {"なるほど。", "I see."},
      {"ごめんなさい、よく きこえませんでした。", "I am sorry, I could not hear you."},
      {"きょーわ ここまで。また おはなし しましょー。",
       "That is all for today. Let us talk again."}}},
    {"shiori",
     {"girl", 2},
     {{"よーこそ、みずべの びじゅつかんえ。なんでも きいて くださいね。",
       "Welcome to the gallery. What would you like to know?"},
      {"いー しつもん ですね。", "That is a good question."},
      {"もー いちど、おねがい できますか。", "Could you say that again?"},
      {"ごゆっくり ごらん くださいね。", "Please take your time."}}},
    {"genzo",
     {"old man", 1},
     {{"おー、よく きたな。かわの はなしでも しよーか。",
       "Good to see you. Shall we talk about the river?"},
      {"ふむ、それわな。", "Well, let me think."},
      {"すまん、もー いちど ゆーて くれ。", "I am sorry, say that again."},
      {"きょーわ はなしすぎた わい。また あしたな。",
       "I have talked too much today. See you tomorrow."}}},
};

const Commission lines("sound/lines", [](Work& work) {
  constexpr double Patience = 30;
  for (const Speaker& speaker : Speakers) {
    // The count has to follow the size of Speaker::Lines.
    for (int i = 0; i < 4; ++i) {
      const std::string path =
          std::string("Minamo/voice/") + speaker.Name + "_" + std::to_string(i + 1);
      for (const auto& [language, line] : {std::pair("_ja.ogg", speaker.Lines[i].Japanese),
                                           {"_en.ogg", speaker.Lines[i].English}}) {
        // One voice reads both languages. The result may be empty, so it is tested before it is
        // dereferenced; the exception ends the commission at the first line that cannot be read.
        const auto sound = ReadAloud(line, speaker.Voice, Patience);
        if (!sound) throw std::runtime_error("nobody reads aloud: is espeak-ng installed?");
        work.Write(path + language, EncodeOgg(*sound));
      }
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
