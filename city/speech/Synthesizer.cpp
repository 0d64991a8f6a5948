/*
 * Reads a text aloud by running espeak-ng as a program of its own and catching the sound that it
 * prints. ReadAloud picks the arguments for the speaker, OutputOf runs the program against a
 * deadline, DecodeAudio makes a clip of the bytes, and SpeakAsLoudAsOthers brings that to a common
 * loudness. A step that fails hands on an empty result, which ends as a null pointer. Nothing is
 * kept from one call to the next.
 */
#include "city/speech/Synthesizer.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <csignal>
#include <stdexcept>

#include "city/speech/Pronunciation.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

// Nobody reads out more than that in one go.
constexpr std::size_t LongestReading = 2000;

struct VoiceKind {
  std::string_view Name;
  // Whose throat it may be: those variants of espeak-ng that the city itself understands best.
  std::array<const char*, 3> Throats;
  // From 0 to 99; a speaker may be 8 off.
  int Pitch;
  int WordsPerMinute;
};

constexpr VoiceKind Kinds[] = {{"woman", {"f2", "f5", "anika"}, 55, 155},
                               {"man", {"m3", "m7", "m1"}, 42, 155},
                               {"girl", {"f5", "f2", "anika"}, 82, 165},
                               {"boy", {"m5", "m3", "m1"}, 78, 165},
                               {"old woman", {"f5", "f1", "f2"}, 25, 130},
                               {"old man", {"m2", "m6", "grandpa"}, 25, 130},
                               {"machine", {"robosoft3", "klatt2", "klatt4"}, 40, 145}};

// The same kind and number give the same voice each time. For {"woman", 3} the pitch is 55 + 21 %
// 17 - 8 = 51, and the throat is number 3 % 3 = 0, "f2". A kind that isn't in the table speaks as
// the first one, a woman.
std::vector<std::string> ArgumentsFor(const std::string& reading, const SpeakerVoice& voice) {
  const auto named = std::ranges::find(Kinds, voice.Kind, &VoiceKind::Name);
  const VoiceKind& kind = named == std::end(Kinds) ? Kinds[0] : *named;
  // Unsigned, so that neither remainder below can be negative and the throat's index stays within
  // the array.
  const auto speaker = static_cast<std::uint64_t>(voice.Speaker);
  // Since 7 and 17 have no common factor, 17 speakers in a row get 17 different pitches. With the
  // kinds above the result lies between 17 and 90.
  const int pitch = kind.Pitch + static_cast<int>(speaker * 7 % 17) - 8;
  const char* language = Pronunciation::HasKana(reading) ? "ja" : "en-us";
  // The "--" ends the options, so a reading that begins with a dash is still taken as text.
  return {"espeak-ng", "--stdout",
          "-v",        std::string(language) + "+" + kind.Throats[speaker % kind.Throats.size()],
          "-p",        std::to_string(pitch),
          "-s",        std::to_string(kind.WordsPerMinute),
          "--",        reading.substr(0, LongestReading)};
}

// What the program prints until it ends; nothing when it can't be run or takes too long. A program
// of its own may fail on a strange text without taking the city along.
std::string OutputOf(std::vector<std::string> arguments, double seconds) {
  // Close-on-exec keeps both ends out of programs that other threads start meanwhile. The copy
  // made for the child's standard output doesn't inherit that flag.
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) return {};
  const AtEnd closeReader([&] { close(ends[0]); });
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
  posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  std::vector<char*> words;
  for (std::string& argument : arguments) words.push_back(argument.data());
  words.push_back(nullptr);
  pid_t child = 0;
  const int error = posix_spawnp(&child, words[0], &files, nullptr, words.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  // As long as this process holds a writing end, read() never reports the end of the output, and
  // even a quick run would last until the deadline.
  close(ends[1]);
  if (error) return {};

  const auto deadline = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
  std::string output;
  bool isOver = false;
  while (!isOver) {
    const std::chrono::duration<double, std::milli> rest =
        deadline - std::chrono::steady_clock::now();
    pollfd reader{ends[0], POLLIN, 0};
    // Whole milliseconds are rounded up: with 0.4 left, poll would otherwise get 0 and the loop
    // would spin.
    if (rest.count() <= 0 || poll(&reader, 1, static_cast<int>(rest.count()) + 1) < 0) break;
    if (!reader.revents) continue;
    char piece[1 << 14];
    const ssize_t size = read(ends[0], piece, sizeof piece);
    if (size > 0) output.append(piece, static_cast<std::size_t>(size));
    isOver = size <= 0;
  }
  // Still running at the deadline, the child has to be killed before the wait below, which has no
  // time limit of its own.
  if (!isOver) kill(child, SIGKILL);
  int status = 0;
  // This also clears away the ended child, which would stay a zombie otherwise. Half an output is
  // thrown away, as is that of a program that reports a failure.
  waitpid(child, &status, 0);
  return isOver && status == 0 ? output : std::string();
}

// A girl's throat is twice as loud as an old man's.
void SpeakAsLoudAsOthers(AudioClip& speech) {
  constexpr float silence = 0.01f, wanted = 0.1f, loudest = 0.9f;
  std::vector<float> samples(static_cast<std::size_t>(speech.Frames()) * speech.Channels());
  speech.Read(samples);
  double power = 0, spoken = 0;
  float peak = 0;
  for (const float sample : samples) {
    peak = std::max(peak, std::abs(sample));
    if (std::abs(sample) < silence) continue;
    power += sample * sample;
    ++spoken;
  }
  if (!spoken) return;
  // Brings the mean power of the spoken samples to 0.1, unless the peak would pass 0.9. A mean of
  // 0.05 with a peak of 0.3 is doubled; with a peak of 0.6 the gain is just 1.5. Samples under
  // 0.01 don't count, or long pauses would make a voice seem quieter than it is.
  const float gain =
      std::min(wanted / static_cast<float>(std::sqrt(power / spoken)), loudest / peak);
  for (float& sample : samples) sample *= gain;
  speech.Write(samples);
}

}  // namespace

std::shared_ptr<AudioClip> ReadAloud(const std::string& reading, const SpeakerVoice& voice,
                                     double seconds) {
  const std::string sound = OutputOf(ArgumentsFor(reading, voice), seconds);
  if (sound.empty()) return nullptr;
  auto speech = DecodeAudio(sound, "speech");
  if (speech) SpeakAsLoudAsOthers(*speech);
  return speech;
}

}  // namespace Zorvan
