// How Professor Zenmai says what he says at the Expo. The texts stand in masterBasicText.txt. Where
// they name a number or a place, he only hums.
#include <stdexcept>

#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// `Name` becomes part of both file names, so it has to be unique in the table: a second row with
// the same name would write to the same two files. The Japanese is spelled by sound, not as on the
// screen: the particles は and へ are written わ and え, long vowels take ー as in よーこそ, and spaces
// part the words. A new line has to be respelled in this way rather than copied from a displayed
// text.
struct DoctorLine {
  const char* Name;
  // In kana as spoken, and in English.
  const char* Japanese;
  // In ordinary spelling, unlike the Japanese.
  const char* English;
};

// Each row gives two files, and the order of the rows only decides which are made first. Where a
// long text is split over two literals, the compiler joins them into one, so the space before the
// closing quote is what keeps the words apart there.
const DoctorLine DoctorLines[] = {
    {"hum", "ふむ、ふむ。", "Hm, hm!"},
    {"no_binder", "おや、すたんぷちょーが まだ じゃな。 いりぐちの さんばしで、こよみが くれるぞ。",
     "Oh, but you have no binder yet! Koyomi gives you one, on the pier at the entrance."},
    {"all_stamps",
     "なんと、すたんぷが ぜんぶ そろって おる。 さっそく、おもいでの しんぶんを つくろー。",
     "Well, well, all the stamps! Let us make a newspaper of your day, right now."},
    {"not_finished", "おや、もー いいのかな。 つづきを つくるかな。",
     "Oh, is that all for now? Or do you want to go on?"},
    {"kept", "よしよし、つくりかけわ とって おこー。 また、いつでも おいで。",
     "All right, I will keep it for you. Come back any time."},
    {"spirit", "その いき じゃ。 おきにいりの しゃしんを、どーんと のせるんじゃぞ。",
     "That's the spirit! Put your favourite photos in it."},
    {"splendid", "ほー。 これわ すばらしい。 いちめん とっぷの だいにゅーす じゃ。",
     "Oh! That is splendid! What a front page!"},
    {"happy", "しゃしんを みて おると、わしまで たのしく なって くるわい。",
     "Your photos make me quite happy myself."},
    {"share", "この しんぶん、みんなにも みせて やらんかね。",
     "Wouldn't you like to show this newspaper to everybody?"},
    {"but_first", "だが、そのまえに。 がんばった きみに、わたす ものが ある。",
     "But first, I have something for you."},
    {"polished", "わしが このてで みがいた、ばんぱく めぐりの あかし じゃ。",
     "I have polished it myself: the sign of a true explorer."},
    {"take_it", "それっ、うけとって おくれ。", "Here, take it!"},
    {"badge", "ばっじわ、ぷろふぃーるに つけられるぞ。", "You can wear the badge on your profile."},
    {"fragments", "ほしの かけらわ、やたいで いい ものと とりかえて もらうと いい。",
     "And a stall in the city trades star fragments for something nice."},
    {"now", "さて、この しんぶん じゃが。", "Now, about that newspaper."},
    {"thanks", "みせて くれて、ありがとー。 ばんぱくを、これからも たのしんで おくれ。",
     "Thank you for sharing! Enjoy the Expo."},
    {"later", "うむ、みせたく なったら、いつでも おいで。",
     "Very well. Come back when you feel like it."},
    // On the guided tour, as in masterExpoTutorialTexts.txt.
    {"over_here", "おーい、こっち じゃ、こっち じゃ。 みなも ばんぱくえ、よーこそ。",
     "Over here, over here! Welcome to the Minamo Expo!"},
    {"zenmai", "わしわ ぜんまい。 この かいじょーの あんないやくで、はつめいか じゃ。",
     "I am Professor Zenmai. I invent things, and I look after our guests."},
    {"stick", "ひだりしたの すてぃっくで あるけるぞ。 がめんを なぞれば、まわりも みわたせる。",
     "The stick at the lower left makes you walk. Drag over the screen to look around."},
    {"come", "さー、わしの ところまで きて おくれ。", "Now come over to me, if you please."},
    {"full_marks", "ほっほっ、よく きて くれた。 あるきかたわ まんてん じゃ。",
     "Ho ho, there you are. Full marks for walking!"},
    {"halls",
     "この かいじょーにわ、うみの やかた、そらの やかた、てつどーかん、それに みずべの すてーじが "
     "ある。",
     "We have the Hall of the Sea, the Hall of the Sky, a railway, and a stage by the water."},
    {"remember", "みて まわった おもいでに、これを あげよー。 ばんぱくの すたんぷちょー じゃ。",
     "Here is something to remember it all by: the stamp binder of the Expo."},
    {"menu",
     "すたんぷちょーわ、めにゅーから いつでも ひらける。 ひかって いる ぼたんを おして ごらん。",
     "The binder is always in your menu. Press the button that lights up."},
    {"binder", "これが すたんぷちょー じゃ。 ぺーじわ むっつ。 まだ まっしろ じゃな。",
     "This is your binder. It has six pages, all of them empty."},
    {"hints", "めくると、すたんぷの ある ばしょの ひんとが よめるぞ。",
     "Turn the pages: each has a hint where its stamp is."},
    {"first_stamp", "よろしい。 でわ、さっそく ひとつめの すたんぷを だして やろー。",
     "Very good. Then let me bring out the first stamp for you."},
    {"clockwork", "それっ、ぜんまいじかけ、すいっち おん。", "Clockwork wound, and go!"},
    {"stand",
     "ほれ、すたんぷだい じゃ。 かいじょーの あちこちに、これと おなじ ものが たって おる。",
     "There: a stamp stand. They are all over the Expo."},
    {"walk_up", "ちかくまで いって たっぷ すれば、ぽんと すたんぷが おせる。",
     "Walk up to one and tap it, and you get its stamp."},
    {"over_there", "すたんぷだいわ あそこ じゃ。 ちかづいて、たっぷ して ごらん。",
     "The stand is over there. Go up to it and tap it."},
    {"explorer", "おみごと。 これで もー、りっぱな ばんぱく めぐりの なかま じゃ。",
     "Splendid! Now you are a true explorer of the Expo."},
    {"workshop",
     "すたんぷが ぜんぶ そろったら、わしの こーぼーに おいで。 おもいでの しんぶんを つくって "
     "やろー。",
     "When you have all the stamps, come to my workshop. We will make a newspaper of your day."},
    {"enjoy", "それでわ、みなも ばんぱくを、こころゆくまで たのしんで おくれ。",
     "And now enjoy the Minamo Expo to your heart's content!"},
};

// Visitors needn't download both languages.
const Commission doctorLines("sound/doctor", [](Work& work) {
  // Handed over anew for each text, so it is no limit for the table as a whole.
  constexpr double Patience = 30;
  // One voice serves both languages, so that he stays the same person whichever one a visitor
  // hears.
  const SpeakerVoice zenmai{"old man", 4};
  for (const DoctorLine& line : DoctorLines) {
    // The row "hum" ends up as ExpoVoices/voice/doctor/hum_ja.ogg and
    // ExpoVoicesEn/voice/doctor/hum_en.ogg. The different first folders are what keeps the
    // languages apart for the download.
    const std::string name = std::string("/voice/doctor/") + line.Name;
    // The first entry spells out `std::pair` because the type of the list is deduced from it; the
    // second can then be bare braces.
    for (const auto& [file, text] : {std::pair("ExpoVoices" + name + "_ja.ogg", line.Japanese),
                                     {"ExpoVoicesEn" + name + "_en.ogg", line.English}}) {
      // No language is passed along: the calls for the two languages differ in nothing but the
      // text itself.
      const auto sound = ReadAloud(text, zenmai, Patience);
      // The first text without a sound ends the whole commission, so the rows after it aren't made
      // either. The check has to come before `*sound`, which is only valid when there is one. The
      // message names a likely cause, but the code here sees only that no sound came back.
      if (!sound) throw std::runtime_error("nobody reads aloud: is espeak-ng installed?");
      work.Write(file, EncodeOgg(*sound));
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
