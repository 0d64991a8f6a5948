/*
 * Turns a rank into a coloured crown or a number, and a score into text.
 */
#include "app/karaoke/catalogue/KaraokePlace.h"

#include "app/core/util/StringExtensions.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

void KaraokePlace::Show(int rank, Image* crown, Text* number) {
  static constexpr std::uint32_t Metals[] = {0xf2b01e, 0x9aa5b8, 0xc98250};
  const bool hasCrown = rank >= 1 && rank <= 3;
  crown->SetActive(hasCrown);
  number->SetActive(!hasCrown);
  // Rank 1 takes Metals[0] and rank 3 Metals[2]; the check above keeps 0 and anything beyond 3 out
  // of the array.
  if (hasCrown) crown->SetColor(Color::Rgb(Metals[rank - 1]));
  number->SetText(std::to_string(rank));
}

std::string KaraokePlace::ScoreText(std::optional<float> score, const std::string& format) {
  return score ? StringExtensions::Format(format, {*score}) : "---";
}

}  // namespace Zorvan
