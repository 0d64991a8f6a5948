/*
 * Turns a card's received pages into a fraction, a colour and a radial fill: 3 of 10 gives "3/10"
 * and 0.3. The count is of the card's own pages, whether the master data knows them or not.
 */
#include "app/economy/rewards/StampCardProgressController.h"

#include <algorithm>

#include "app/api/ops/item/StampCard.h"
#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

void StampCardProgressController::Init(const StampCard& stampCard) {
  const auto received = std::ranges::count_if(stampCard.Pages, &StampCardPage::IsReceived);
  const auto count = std::ssize(stampCard.Pages.Items());
  _progressText->SetText(std::to_string(received) + "/" + std::to_string(count));
  _progressImage->SetColor(received == count ? *_completedColor : *_onGoingColor);
  // The cast avoids integer division, and a card without pages gets 0 instead of a division by
  // zero.
  _progressImage->SetFill({.Way = ImageFill::Direction::Radial,
                           .Amount = count ? static_cast<float>(received) / count : 0});
  LocalizedText::Show(_descriptionText, Texts::StampProgressText);
}

}  // namespace Zorvan
