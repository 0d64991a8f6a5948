#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

struct SingingVoice;

// What a performer's microphone hears: her songs in turn, with a rest after each. Without a voice
// the band plays alone. A song that is missing is left out.
class Repertoire {
 public:
  // The voice is "high", "soft" or "bright"; the numbers of the songs have commas between them.
  Repertoire(std::string_view voice, std::string_view songs);

  // The sample for this second; they are asked for in order.
  float At(double second);
  // Begins no other song; true once the one that plays is over.
  bool ComeToEnd();

 private:
  static constexpr double Rest = 15;

  std::vector<float> Perform(const std::string& song) const;

  const SingingVoice* _voice = nullptr;
  std::vector<std::string> _songs;
  std::size_t _next = 0;
  std::vector<float> _sound;
  double _begin = -Rest;
  bool _isPlaying = false, _isLast = false;
};

}  // namespace Zorvan
