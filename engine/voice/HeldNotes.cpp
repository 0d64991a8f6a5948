/*
 * Compares each block's loudness with the quietest of this spell and the one before, and counts
 * the blocks in a row that are at least four times as loud. More than LongestSpeech of them make a
 * held note, and one block of noise starts the count again.
 */
#include "engine/voice/HeldNotes.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace Zorvan {

namespace {

// 20 s. Whatever goes on for longer is noise after all.
constexpr int SpellBlocks = 2000;
constexpr float AboveTheRoom = 4;

}  // namespace

bool HeldNotes::Hear(std::span<const float> block) {
  const float power = std::inner_product(block.begin(), block.end(), block.begin(), 0.f);
  const float loudness = std::sqrt(power / static_cast<float>(block.size()));
  if (++_blocksInSpell > SpellBlocks) {
    _quietestBefore = std::exchange(_quietest, loudness);
    _blocksInSpell = 0;
  }
  _quietest = std::min(_quietest, loudness);
  // With a quietest block of 0.005, whatever is below 0.02 is noise.
  const bool isNoise = loudness < AboveTheRoom * std::min(_quietest, _quietestBefore);
  _blocksHeld = isNoise ? 0 : _blocksHeld + 1;
  return _blocksHeld > LongestSpeech;
}

}  // namespace Zorvan
