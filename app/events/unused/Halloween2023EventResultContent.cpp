/*
 * Fills one line of a round's result with the name of a source and its number, as points for eDust
 * and as a percentage for the other two.
 */
#include "app/events/unused/Halloween2023EventResultContent.h"

#include "app/events/EventsTexts.h"

namespace Zorvan {

void Halloween2023EventResultContent::SetData(int point, EVENT_CONTENT_TYPE type) {
  const std::string number = std::to_string(point);
  switch (type) {
    case EVENT_CONTENT_TYPE::eDust:
      _text->SetText(Texts::HalloweenRubbishPointsText());
      return _point->SetText(number + " pts");
    case EVENT_CONTENT_TYPE::eZombieKill:
      _text->SetText(Texts::HalloweenZombiePointsText());
      return _point->SetText("+ " + number + "%");
    case EVENT_CONTENT_TYPE::eRescure:
      _text->SetText(Texts::HalloweenRescuePointsText());
      return _point->SetText("+ " + number + "%");
    default:
      // Other types leave both texts as they were.
      return;
  }
}

}  // namespace Zorvan
