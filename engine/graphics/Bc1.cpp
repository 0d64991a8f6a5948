/*
 * Packs pictures into blocks of two end colours and sixteen 2-bit places, and unpacks them again.
 * For each block BestFor tries several pairs of ends, FitTo gives every pixel its nearest palette
 * colour and sums up the error, and Write stores the winner. Both directions take their colours
 * from PaletteOf, so the error is measured against what Expand will show. Apart from a table that
 * Between builds once, nothing is kept from block to block.
 */
#include "engine/graphics/Bc1.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <limits>
#include <stdexcept>

#include "engine/graphics/Texture.h"

namespace Zorvan::Bc1 {

namespace {

constexpr int Side = 4;
constexpr int BlockBytes = 8;
constexpr int LongestSide = 8192;

using Rgb = std::array<float, 3>;
using Pixels = std::array<Rgb, Side * Side>;

int Bits(int channel) {
  return channel == 1 ? 6 : 5;
}
int Highest(int channel) {
  return (1 << Bits(channel)) - 1;
}
// Repeats the top bits below, so that the range keeps both its ends: 31 becomes 248 | 7 = 255 and
// 0 stays 0, where a mere shift would stop at 248.
int Widen(int value, int channel) {
  return channel == 1 ? value << 2 | value >> 4 : value << 3 | value >> 2;
}

struct Ends {
  // In the few bits that a block keeps of them.
  std::array<int, 3> First{}, Second{};

  // Red lies in the top 5 bits, green in the next 6, blue in the lowest 5: full red alone is
  // 0xF800. Unpack does not mask red, so it needs a number of no more than 16 bits.
  static int Pack(const std::array<int, 3>& end) { return end[0] << 11 | end[1] << 5 | end[2]; }
  static std::array<int, 3> Unpack(int packed) {
    return {packed >> 11, packed >> 5 & 63, packed & 31};
  }
};

// Colours that lie between the ends, as far as the second as their number's share of it.
constexpr float ShareOfSecond[] = {0, 1, 1 / 3.f, 2 / 3.f};

std::array<Rgb, 4> PaletteOf(const Ends& ends) {
  std::array<Rgb, 4> palette;
  for (int channel = 0; channel < 3; ++channel) {
    const int first = Widen(ends.First[channel], channel);
    const int second = Widen(ends.Second[channel], channel);
    palette[0][channel] = static_cast<float>(first);
    palette[1][channel] = static_cast<float>(second);
    // Whole-number division, so the shades are whole as well: ends of 255 and 0 give 170 and 85.
    palette[2][channel] = static_cast<float>((2 * first + second) / 3);
    palette[3][channel] = static_cast<float>((first + 2 * second) / 3);
  }
  return palette;
}

// A try at one block: its ends, the palette number of each pixel row by row, and the sum of
// squared distances that this leaves. Two of them compare by Error only when they were made from
// the same pixels.
struct Fit {
  Ends Between;
  std::array<int, Side * Side> Places{};
  float Error = std::numeric_limits<float>::max();
};

Fit FitTo(const Pixels& pixels, const Ends& ends) {
  const std::array<Rgb, 4> palette = PaletteOf(ends);
  Fit fit{.Between = ends, .Error = 0};
  for (std::size_t i = 0; i < pixels.size(); ++i) {
    float least = std::numeric_limits<float>::max();
    for (int place = 0; place < 4; ++place) {
      float distance = 0;
      for (int channel = 0; channel < 3; ++channel) {
        const float apart = pixels[i][channel] - palette[place][channel];
        distance += apart * apart;
      }
      // Of equally near colours the lower number stays, which also skips repeats when both ends
      // are the same.
      if (distance >= least) continue;
      least = distance;
      fit.Places[i] = place;
    }
    fit.Error += least;
  }
  return fit;
}

Ends EndsAt(const Rgb& first, const Rgb& second) {
  Ends ends;
  for (int channel = 0; channel < 3; ++channel) {
    const int highest = Highest(channel);
    const auto narrow = [&](float value) {
      // The clamp matters, since a line through the mean or a least-squares solution can leave 0
      // to 255. A red of 100 becomes 12 of 31, which widens to 99.
      return std::clamp(static_cast<int>(std::lround(value * static_cast<float>(highest) / 255)), 0,
                        highest);
    };
    ends.First[channel] = narrow(first[channel]);
    ends.Second[channel] = narrow(second[channel]);
  }
  return ends;
}

Rgb MeanOf(const Pixels& pixels) {
  Rgb mean{};
  for (const Rgb& pixel : pixels) {
    for (int channel = 0; channel < 3; ++channel) mean[channel] += pixel[channel] / pixels.size();
  }
  return mean;
}

// The outermost colours along the line on which most of them lie.
Ends SpreadOf(const Pixels& pixels, const Rgb& mean) {
  float products[3][3] = {};
  for (const Rgb& pixel : pixels) {
    for (int row = 0; row < 3; ++row) {
      for (int column = 0; column < 3; ++column) {
        products[row][column] += (pixel[row] - mean[row]) * (pixel[column] - mean[column]);
      }
    }
  }
  // Multiplying by the products again and again turns this towards the main direction. The three
  // parts differ on purpose of the result: with equal ones, a block that only trades red for green
  // would give zero at once, and the line would never be found.
  Rgb axis{0.58f, 0.59f, 0.56f};
  for (int step = 0; step < 6; ++step) {
    Rgb next{};
    for (int row = 0; row < 3; ++row) {
      for (int column = 0; column < 3; ++column) next[row] += products[row][column] * axis[column];
    }
    const float length = std::hypot(next[0], next[1], next[2]);
    // A block of one colour has no direction. The axis stays as it is, all distances along it are
    // 0, and both ends become the mean.
    if (length < 1e-6f) break;
    for (int row = 0; row < 3; ++row) axis[row] = next[row] / length;
  }
  float nearest = 0, furthest = 0;
  for (const Rgb& pixel : pixels) {
    float along = 0;
    for (int channel = 0; channel < 3; ++channel)
      along += (pixel[channel] - mean[channel]) * axis[channel];
    nearest = std::min(nearest, along);
    furthest = std::max(furthest, along);
  }
  Rgb first, second;
  for (int channel = 0; channel < 3; ++channel) {
    first[channel] = mean[channel] + axis[channel] * furthest;
    second[channel] = mean[channel] + axis[channel] * nearest;
  }
  return EndsAt(first, second);
}

// The ends that suit the chosen places best, by least squares.
Ends Refined(const Pixels& pixels, const Fit& fit) {
  float ff = 0, fs = 0, ss = 0;
  Rgb toFirst{}, toSecond{};
  for (std::size_t i = 0; i < pixels.size(); ++i) {
    // Each pixel is taken as first × one end + second × the other. The sums below are the normal
    // equations for the two unknown ends, the same for all three channels but for the right-hand
    // sides.
    const float second = ShareOfSecond[fit.Places[i]], first = 1 - second;
    ff += first * first;
    fs += first * second;
    ss += second * second;
    for (int channel = 0; channel < 3; ++channel) {
      toFirst[channel] += first * pixels[i][channel];
      toSecond[channel] += second * pixels[i][channel];
    }
  }
  const float determinant = ff * ss - fs * fs;
  // When all pixels have the same place, countless pairs of ends suit equally well and the
  // division would be by about zero, so the old ends stay.
  if (std::abs(determinant) < 1e-4f) return fit.Between;
  Rgb first, second;
  for (int channel = 0; channel < 3; ++channel) {
    first[channel] = (toFirst[channel] * ss - toSecond[channel] * fs) / determinant;
    second[channel] = (toSecond[channel] * ff - toFirst[channel] * fs) / determinant;
  }
  return EndsAt(first, second);
}

// A calm sky has shades between those that few bits can tell apart; a third of the way from one end
// to the other there is one for nearly each.
Ends Between(const Rgb& color) {
  struct Pair {
    int First = 0, Second = 0;
  };
  // Made on the first call and shared by all later ones; it holds the best pair for each channel
  // and wanted shade.
  static const auto table = [] {
    std::array<std::array<Pair, 256>, 3> made;
    for (int channel = 0; channel < 3; ++channel) {
      for (int wanted = 0; wanted < 256; ++wanted) {
        int least = std::numeric_limits<int>::max();
        for (int first = 0; first <= Highest(channel); ++first) {
          for (int second = std::max(first - 2, 0); second <= std::min(first + 2, Highest(channel));
               ++second) {
            const int a = Widen(first, channel), b = Widen(second, channel);
            // A shade off by one costs 16, and the distance between the ends is added to favour
            // close ones. For a red of 5, the ends 1 and 0 widen to 8 and 0 and give 16 / 3 = 5 at
            // a cost of 8; the ends 0 and 2 also give 5, but cost 16.
            const int apart = std::abs((2 * a + b) / 3 - wanted) * 16 + std::abs(a - b);
            if (apart >= least) continue;
            least = apart;
            made[channel][wanted] = {first, second};
          }
        }
      }
    }
    return made;
  }();
  Ends ends;
  for (int channel = 0; channel < 3; ++channel) {
    const Pair& pair =
        table[channel][std::clamp(static_cast<int>(std::lround(color[channel])), 0, 255)];
    ends.First[channel] = pair.First;
    ends.Second[channel] = pair.Second;
  }
  return ends;
}

Fit BestFor(const Pixels& pixels) {
  const Rgb mean = MeanOf(pixels);
  Fit best = FitTo(pixels, SpreadOf(pixels, mean));
  for (int step = 0; step < 2; ++step) {
    const Fit better = FitTo(pixels, Refined(pixels, best));
    // Rounding to few bits can make the refined ends worse than the old ones, so only a smaller
    // error is taken, and the first failure ends the search.
    if (better.Error >= best.Error) break;
    best = better;
  }
  const Fit calm = FitTo(pixels, Between(mean));
  return calm.Error < best.Error ? calm : best;
}

void Write(const Fit& fit, char* block) {
  int first = Ends::Pack(fit.Between.First), second = Ends::Pack(fit.Between.Second);
  // The larger end comes first: the other way round a block has black as its fourth colour.
  const bool isTurned = first < second;
  if (isTurned) std::swap(first, second);
  std::uint32_t places = 0;
  for (std::size_t i = 0; i < fit.Places.size(); ++i) {
    // Swapped ends swap 0 with 1 and 2 with 3, which is what ^ 1 does. Equal ends are read as a
    // block with black at 3, so there every pixel takes 0.
    const int place = first == second ? 0 : isTurned ? fit.Places[i] ^ 1 : fit.Places[i];
    places |= static_cast<std::uint32_t>(place) << (2 * i);
  }
  for (int i = 0; i < 2; ++i) block[i] = static_cast<char>(first >> (8 * i));
  for (int i = 0; i < 2; ++i) block[2 + i] = static_cast<char>(second >> (8 * i));
  for (int i = 0; i < 4; ++i) block[4 + i] = static_cast<char>(places >> (8 * i));
}

std::uint32_t Read(std::string_view bytes, int count) {
  // The lowest byte comes first, as Write puts it. Without the cast to unsigned, a byte from 128
  // on could set all the higher bits.
  std::uint32_t value = 0;
  for (int i = 0; i < count; ++i)
    value |= std::uint32_t{static_cast<unsigned char>(bytes[i])} << (8 * i);
  return value;
}

std::array<Color32, 4> ColorsOf(int first, int second) {
  // Here 2 is the middle of both ends and 3 is black, still opaque. Compress reaches this only
  // with equal ends, but other data may use it in full.
  const bool hasBlack = first <= second;
  const Ends ends{Ends::Unpack(first), Ends::Unpack(second)};
  std::array<Rgb, 4> palette = PaletteOf(ends);
  for (int channel = 0; hasBlack && channel < 3; ++channel) {
    palette[2][channel] = std::floor((palette[0][channel] + palette[1][channel]) / 2);
    palette[3][channel] = 0;
  }
  std::array<Color32, 4> colors;
  for (int i = 0; i < 4; ++i) {
    colors[i] = {static_cast<std::uint8_t>(palette[i][0]), static_cast<std::uint8_t>(palette[i][1]),
                 static_cast<std::uint8_t>(palette[i][2]), 255};
  }
  return colors;
}

bool IsSize(int width, int height) {
  const auto isSide = [](int side) { return side > 0 && side <= LongestSide && side % Side == 0; };
  return isSide(width) && isSide(height);
}

}  // namespace

std::string Compress(const Texture& texture) {
  const int width = texture.Width(), height = texture.Height();
  // Sides over 8192 or under 4 are refused here too.
  if (!IsSize(width, height)) throw std::invalid_argument("only multiples of 4 can be compressed");
  const std::span<const Color32> from = texture.Pixels();
  std::string data(static_cast<std::size_t>(width) * height / 2, '\0');
  char* block = data.data();
  for (int y = 0; y < height; y += Side) {
    for (int x = 0; x < width; x += Side, block += BlockBytes) {
      Pixels pixels;
      for (int i = 0; i < Side * Side; ++i) {
        const Color32& color = from[(y + i / Side) * width + x + i % Side];
        pixels[i] = {static_cast<float>(color.R), static_cast<float>(color.G),
                     static_cast<float>(color.B)};
      }
      Write(BestFor(pixels), block);
    }
  }
  return data;
}

std::shared_ptr<Texture> Expand(std::string_view data, int width, int height) {
  if (!IsSize(width, height)) return nullptr;
  // The exact length is what lets the loop below read 8 bytes for each block without checking
  // again.
  if (data.size() != static_cast<std::size_t>(width) * height / 2) return nullptr;
  std::vector<Color32> pixels(static_cast<std::size_t>(width) * height);
  for (int y = 0; y < height; y += Side) {
    for (int x = 0; x < width; x += Side, data.remove_prefix(BlockBytes)) {
      const std::array<Color32, 4> colors =
          ColorsOf(static_cast<int>(Read(data, 2)), static_cast<int>(Read(data.substr(2), 2)));
      std::uint32_t places = Read(data.substr(4), 4);
      // The first pixel has the lowest two bits, so each step shifts the next pair down.
      for (int i = 0; i < Side * Side; ++i, places >>= 2) {
        pixels[(y + i / Side) * width + x + i % Side] = colors[places & 3];
      }
    }
  }
  auto texture = std::make_shared<Texture>(1, 1);
  texture->Swap(width, height, pixels);
  return texture;
}

}  // namespace Zorvan::Bc1
