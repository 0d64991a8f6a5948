// What is said in the presentation at the Expo. The texts stand in masterBasicText.txt; here is how
// they sound.
#include <stdexcept>

#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// They stand before the table because its entries refer to them.
const SpeakerVoice Mirai{"woman", 7}, Shizuku{"boy", 3};

// One line of the talk with its speaker, in both languages. The loop below makes two recordings of
// it, one for each text, in the same voice.
struct PresentedLine {
  // Names both recordings, so it has to be unique, or a later line would be written to the path of
  // an earlier one.
  const char* Name;
  // A reference, not a copy: the lines of one speaker share one voice, and a change to Mirai or
  // Shizuku above reaches all of that speaker's recordings. The voice has to live as long as the
  // table, as those two do.
  const SpeakerVoice& Voice;
  // In kana as spoken, and in English.
  const char* Japanese;
  // Long texts are split into adjacent literals, which the compiler joins without adding anything.
  // The space between two words therefore has to stand inside the quotes, as after "ask my".
  const char* English;
};

// The entries follow the course of the talk: welcome and film, two questions with three answers
// each, the three futures with a retort from Shizuku to each, the goodbye, and the lines for those
// who return. No path contains a position, so entries can be moved or inserted without renaming a
// recording. The kana go by sound: the particle は is written わ, へ is written え, and long vowels
// take ー, as in きょーわ. A new line should keep to this, for the text goes to the synthesizer just as
// it stands here.
const PresentedLine PresentedLines[] = {
    {"welcome", Mirai,
     "ひゃくねんごの みなもえ よーこそ。 わたしわ ミライ。 まだ ない まちの、ガイド です。",
     "Welcome to Minamo in a Hundred Years. I am Mirai, guide to a city that isn't here yet."},
    {"seat", Mirai,
     "まずわ、まえの べんちえ どーぞ。 あるく あいだに、みらいが すこし ちかづきます。",
     "Please take a seat in front. The future comes a little closer while you walk."},
    {"hello", Shizuku,
     "ぼくわ シズク。 うみの しずく だよ。 ひゃくねんまえから いるけど、としわ きかないでね。",
     "I'm Shizuku, a drop of the bay. I have been here for a hundred years. Please don't ask my "
     "age."},
    {"film", Mirai, "はじめに、みじかい えいがを。 ひゃくねんを、じゅーろくびょーに まとめました。",
     "First, a short film: a hundred years in sixteen seconds."},
    {"blink", Shizuku, "まばたき すると、じゅーねん のがすよ。", "Blink, and you miss a decade."},
    {"not_in_it", Shizuku, "ねえ。 ぼく、いっかいも うつって なかった。",
     "Hey. I wasn't in it. Not once."},
    {"undecided", Mirai,
     "どの みらいに なるかわ、まだ きまって いません。 だから、あなたに ききます。 しつもんわ "
     "ふたつだけ。",
     "Which future it will be is still undecided. So we ask you. There are only two questions."},
    {"morning", Mirai,
     "ひゃくねんごの あさ です。 かーてんを あけました。 まどから、なにが みえて ほしい ですか。",
     "It is morning, a hundred years from now, and you open the curtains. What would you like to "
     "see?"},
    {"fish", Shizuku, "さかな。 おはよーって ゆーと、あわで へんじ して くれるんだ。",
     "Fish! You say good morning, and they answer in bubbles."},
    {"trees", Shizuku, "もり。 ゆーびんうけが、いつも どんぐりで いっぱいに なるね。",
     "A forest! Then the letterbox will always be full of acorns."},
    {"clouds", Shizuku, "くも。 せんたくもの、いつ かわくん だろー。",
     "Clouds! But when will the washing ever dry?"},
    {"clock", Mirai,
     "ふたつめ。 まちの おーどけーが、とまりました。 だれに なおして もらいましょー。",
     "Question two. The city's great clock has stopped. Who should mend it?"},
    {"hint", Shizuku, "ひんと。 えっと、ぬらしたのわ、ぼく です。 ごめんなさい。",
     "A hint? Well, it was me who got it wet. Sorry."},
    {"neighbours", Mirai,
     "すてき です。 さんにん よれば とけーが なおり、ごにん よれば、おちゃかいに なります。",
     "Lovely. Three neighbours mend a clock. Five neighbours are a tea party."},
    {"crab", Mirai, "かにわ よこにしか あるけません。 さいわい、とけーの はりも そー です。",
     "Crabs can only walk sideways. Luckily, so can the hands of a clock."},
    {"nobody", Shizuku, "さんせい。 じゃあ、おやつわ さんじ じゃ なくても いーよね。",
     "Hear, hear! So cake no longer has to wait until three?"},
    {"engine", Mirai, "ありがとー ございます。 おこたえを、みらい けーさんきに いれますね。",
     "Thank you. I am putting your answers into the Future Engine."},
    {"splash", Shizuku, "ぐるぐる、ちゃぷん。 けーさんきわ、ぼく です。",
     "Whirr, whirr, splash! The Future Engine is me."},
    {"sea", Mirai,
     "でました。 うみと くらす まち です。 とーりわ すいろ。 おしごとえわ、くじらの ばすで。",
     "Here it is: the City in the Sea. The streets are canals, and you ride to work on a whale."},
    {"late", Shizuku, "おくれても、くじらの せーに できるよ。",
     "If you are late, just blame the whale."},
    {"garden", Mirai,
     "でました。 にわが つづく まち です。 みちを きくと、とまとを ひとつ もらいます。",
     "Here it is: the City of Gardens. Ask somebody the way, and you are given a tomato."},
    {"salad", Shizuku, "さんかい まよえば、さらだに なるね。",
     "Get lost three times, and you have a salad."},
    {"sky", Mirai,
     "でました。 そらに うかぶ まち です。 いえわ かぜまかせ。 おとなりさんが まいあさ "
     "かわります。",
     "Here it is: the City in the Clouds. Houses drift with the wind: new neighbours every "
     "morning."},
    {"greetings", Shizuku, "あいさつだけで、いちにちが おわりそー。",
     "You would spend all day saying hello."},
    {"others", Mirai,
     "ほかの みなさんの こたえも、みて みましょー。 かざりの ない、ほんとーの かず です。",
     "Let us see what everybody else answered. These are the real numbers."},
    {"checked", Shizuku, "どの みらいにも、ぼくわ いるよ。 ちゃんと、かくにん した。",
     "I'm in every one of these futures. I checked."},
    {"goodbye", Mirai,
     "みらいわ、まいにち すこし うごきます。 また きて、おこたえを きかせて くださいね。",
     "The future moves a little every day. Come again and tell us what you think."},
    {"again", Mirai, "おかえりなさい。 みらいわ、このまえから すこし うごきましたよ。",
     "Welcome back! The future has moved a little since you were here."},
    {"centimetres", Shizuku, "にせんち くらい。", "About two centimetres."},
    {"today", Mirai, "きょーわ、なにを しましょー。", "What shall we do today?"},
    {"another_time", Mirai, "いつでも どーぞ。 みらいわ、にげません。 たぶん。",
     "Whenever you like. The future won't run away. Probably."},
};

// Visitors who never come to the Expo needn't download both languages.
const Commission presentedLines("sound/presentation", [](Work& work) {
  // Handed to ReadAloud anew for each recording, so it is not a budget for the whole table.
  constexpr double Patience = 30;
  for (const PresentedLine& line : PresentedLines) {
    // Begins with a slash because the folder of the language is put directly in front of it.
    const std::string name = std::string("/voice/cps/") + line.Name;
    // The languages differ in the top folder as well as in the ending: "welcome" goes to
    // ExpoVoices/voice/cps/welcome_ja.ogg and to ExpoVoicesEn/voice/cps/welcome_en.ogg. The first
    // pair spells out its type, and the second, in bare braces, is converted to it.
    for (const auto& [file, text] : {std::pair("ExpoVoices" + name + "_ja.ogg", line.Japanese),
                                     {"ExpoVoicesEn" + name + "_en.ogg", line.English}}) {
      const auto sound = ReadAloud(text, line.Voice, Patience);
      // An empty result stops the commission here, before it is dereferenced, rather than leaving
      // a gap in the talk.
      if (!sound) throw std::runtime_error("nobody reads aloud: is espeak-ng installed?");
      work.Write(file, EncodeOgg(*sound));
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
