/*
 * Fills the dialog that breaks down a round's points: labels in the player's language, one amount
 * in points and three percentages.
 */
#include "app/events/unused/Halloween2023ResultDetailDialog.h"

#include "app/events/EventsTexts.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace {

// Only the sign and number are bold and large: 15 becomes a big +15 followed by a percent sign in
// normal size.
std::string Bonus(int percent) {
  return "<b><size=50>+" + std::to_string(percent) + "</size></b> %";
}

}  // namespace

void Halloween2023ResultDetailDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::HalloweenPointSourcesText());
  _dustLabel->SetText(Texts::HalloweenRubbishPointsText());
  _zombieLabel->SetText(Texts::HalloweenZombiePointsText());
  _rescueLabel->SetText(Texts::HalloweenRescuePointsText());
  _dustGetPoint->SetText("<b><size=50>" + std::to_string(argument.dustGetPoint) +
                         "</size></b> pts");
  _zonmbieKillPoint->SetText(Bonus(argument.zonmbieKillPoint));
  _rescurePoint->SetText(Bonus(argument.rescurePoint));
  _zombieRescurePoint->SetText(Bonus(argument.zombieRescurePoint));
  _closeButton->SetLabel(Texts::CloseText());
  // The button closes the dialog just as the back key may.
  _closeButton->OnClick.AddListener([this] { Close(); });
}

}  // namespace Zorvan
