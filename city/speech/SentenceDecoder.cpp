#include "city/speech/SentenceDecoder.h"

#include <pocketsphinx.h>
#include <sphinxbase/err.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <random>
#include <sstream>
#include <stdexcept>

#include "city/speech/SpeechModel.h"

namespace Zorvan {

namespace {

constexpr char Grammar[] = "sentences";
constexpr char AnySoundMark = '?';

// Whatever fits no sentence is followed as a row of any sounds, each of which costs this much. More
// of them are mistaken for a sentence when it costs more; more sentences are missed when it costs
// less. The more sentences there are, the more easily one of them fits by accident.
double AnySoundBeside(std::size_t sentences) {
  return std::max(1e-10, 3e-14 * std::pow(sentences, 2));
}

// What it costs once to say something before a sentence, or after it: "um", "please". When it is
// cheap, short sentences are found within everything.
double SomethingElseFor(double anySound) {
  return std::pow(anySound, 3.8);
}

constexpr const char* Sounds[] = {"AA", "AE", "AH", "AO", "AW", "AY", "B",  "CH", "D",  "DH",
                                  "EH", "ER", "EY", "F",  "G",  "HH", "IH", "IY", "JH", "K",
                                  "L",  "M",  "N",  "NG", "OW", "OY", "P",  "R",  "S",  "SH",
                                  "T",  "TH", "UH", "UW", "V",  "W",  "Y",  "Z",  "ZH"};

// A word is known to the recogniser by its sounds, so that it is there once however often it is
// used.
std::string NameOf(std::string sounds) {
  std::ranges::replace(sounds, ' ', '_');
  return sounds;
}

// All ways lead from the start to the end: through a sentence, perhaps with something before and
// after it, or through any sounds alone.
enum State : int { Start, End, Before, After, InAnySounds, FirstOwn };

class GrammarBuilder {
 public:
  GrammarBuilder(ps_decoder_t* decoder, int states)
      : _decoder(decoder),
        _log(ps_get_logmath(decoder)),
        _model(fsg_model_init(Grammar, _log, 1, states)) {
    _model->start_state = Start;
    _model->final_state = End;
  }

  void AddSentence(const std::vector<WordSounds>& words) {
    std::vector<int> from = {Start, Before};
    for (std::size_t i = 0; i < words.size(); ++i) {
      const std::vector<int> to =
          i + 1 == words.size() ? std::vector<int>{End, After} : std::vector{_next++};
      for (const std::string& sounds : words[i]) Add(from, to, NameOf(sounds), sounds);
      from = to;
    }
  }

  void AddAnySounds(std::size_t sentences) {
    const double anySound = AnySoundBeside(sentences), somethingElse = SomethingElseFor(anySound);
    for (const char* sound : Sounds) {
      const std::string name = std::string(1, AnySoundMark) + sound;
      Add({Start, InAnySounds}, {InAnySounds}, name, sound, anySound);
      Add({InAnySounds}, {End}, name, sound, anySound);
      Add({Before}, {Before}, name, sound, anySound);
      Add({After}, {After}, name, sound, anySound);
      Add({Start}, {Before}, name, sound, somethingElse);
      Add({After}, {End}, name, sound, somethingElse);
    }
  }

  fsg_model_t* Model() { return _model; }

 private:
  void Add(const std::vector<int>& from, const std::vector<int>& to, const std::string& name,
           const std::string& sounds, double share = 1) {
    if (char* known = ps_lookup_word(_decoder, name.c_str())) {
      std::free(known);
    } else {
      ps_add_word(_decoder, name.c_str(), sounds.c_str(), false);
    }
    const int word = fsg_model_word_add(_model, name.c_str());
    for (const int begin : from) {
      for (const int end : to) {
        fsg_model_trans_add(_model, begin, end, logmath_log(_log, share), word);
      }
    }
  }

  ps_decoder_t* _decoder;
  logmath_t* _log;
  fsg_model_t* _model;
  int _next = FirstOwn;
};

// Somebody who says much more than a sentence has asked for something else.
bool IsMostOfIt(ps_decoder_t* decoder) {
  int inSentence = 0, beside = 0;
  for (ps_seg_t* part = ps_seg_iter(decoder); part; part = ps_seg_next(part)) {
    int first = 0, last = 0;
    ps_seg_frames(part, &first, &last);
    const std::string_view name = ps_seg_word(part);
    const bool isPause = name.starts_with('<') || name.starts_with('[');
    if (!isPause) (name.starts_with(AnySoundMark) ? beside : inSentence) += last - first + 1;
  }
  return beside < inSentence;
}

bool IsSaid(const std::vector<WordSounds>& sentence, const std::vector<std::string>& heard) {
  return std::ranges::equal(sentence, heard, [](const WordSounds& word, const std::string& name) {
    return std::ranges::any_of(word, [&](const auto& sounds) { return NameOf(sounds) == name; });
  });
}

// A second of what a microphone hears when nobody speaks. With less of it, some noisy rooms would still
// pass for speech.
std::vector<std::int16_t> EmptyRoom() {
  std::minstd_rand random;
  std::uniform_int_distribution<std::int16_t> hiss(-3000, 3000);
  std::vector<std::int16_t> sound(SentenceDecoder::Rate);
  std::ranges::generate(sound, [&] { return hiss(random); });
  return sound;
}

}  // namespace

SentenceDecoder::SentenceDecoder() {
  err_set_logfp(nullptr);
  // Wide beams: with the usual ones a sentence that begins badly is given up too early.
  cmd_ln_t* config =
      cmd_ln_init(nullptr, ps_args(), true, "-hmm", SpeechModel::Sounds, "-dict", "/dev/null",
                  "-beam", "1e-120", "-pbeam", "1e-120", "-wbeam", "1e-100", nullptr);
  _decoder = config ? ps_init(config) : nullptr;
  cmd_ln_free_r(config);
  if (!_decoder) throw std::runtime_error(std::string("no speech model at ") + SpeechModel::Sounds);
  // It judges all by what it has heard before: a silent recording, heard first, would be a question.
  Find(EmptyRoom(), {});
}

SentenceDecoder::~SentenceDecoder() {
  ps_free(_decoder);
}

void SentenceDecoder::SetKnown(const std::vector<std::vector<WordSounds>>& known) {
  int states = FirstOwn;
  for (const auto& sentence : known) states += static_cast<int>(sentence.size());
  GrammarBuilder grammar(_decoder, states);
  for (const auto& sentence : known) grammar.AddSentence(sentence);
  grammar.AddAnySounds(known.size());
  ps_set_fsg(_decoder, Grammar, grammar.Model());
  fsg_model_free(grammar.Model());
  ps_set_search(_decoder, Grammar);
}

int SentenceDecoder::Find(std::span<const std::int16_t> sound,
                          const std::vector<std::vector<WordSounds>>& known) {
  SetKnown(known);
  ps_start_utt(_decoder);
  ps_process_raw(_decoder, sound.data(), sound.size(), false, true);
  ps_end_utt(_decoder);
  int score = 0;
  const char* words = ps_get_hyp(_decoder, &score);
  std::vector<std::string> heard;
  std::istringstream rest(words ? words : "");
  for (std::string word; rest >> word;) {
    if (word[0] != AnySoundMark) heard.push_back(word);
  }
  if (heard.empty() || !IsMostOfIt(_decoder)) return -1;
  const auto said =
      std::ranges::find_if(known, [&](const auto& sentence) { return IsSaid(sentence, heard); });
  return said == known.end() ? -1 : static_cast<int>(said - known.begin());
}

}  // namespace Zorvan
