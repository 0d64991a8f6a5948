// How Professor Hoo, the host of the riddle rooms, says what he says by himself. The texts stand in
// assets/remote/RiddleHost.
#include <stdexcept>

#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

struct RiddleLine {
  const char* Name;
  // In kana as spoken, and in English.
  const char* Japanese;
  const char* English;
};

const RiddleLine RiddleLines[] = {
    {"good_question", "ふむふむ、いー しつもんだ。", "Hoo, hoo, a good question!"},
    {"one_moment", "ほーほー、ちょっと まって おくれ。", "One moment, please."},
    {"how_to_say", "うーむ、なんと こたえよーか。", "Well now, how shall I put it?"},
    {"in_my_hat", "ぼーしの なかを さがして みよー。", "Let me look in my hat."},
    {"rest", "はねを やすめて、おまちを。", "Rest your wings while I think."},
    {"ask_me", "どーぞ、きいて ごらん。", "Go on, ask me."},
    {"all_ears", "みみを すまして いるよ。", "I am all ears."},
    {"a_question", "ほー、しつもん かね。", "Hoo, a question?"},
};

const Commission riddleLines("sound/riddle", [](Work& work) {
  constexpr double Patience = 30;
  const SpeakerVoice hoo{"old man", 6};
  for (const RiddleLine& line : RiddleLines) {
    const std::string name = std::string("RiddleHost/voice/hoo/") + line.Name;
    for (const auto& [language, text] :
         {std::pair("_ja.ogg", line.Japanese), std::pair("_en.ogg", line.English)}) {
      const auto sound = ReadAloud(text, hoo, Patience);
      if (!sound) throw std::runtime_error("nobody reads aloud: is espeak-ng installed?");
      work.Write(name + language, EncodeOgg(*sound));
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
