/*
 * Splits a title at its line breaks and gives each line a strip, which later titles reuse. After a
 * title of three lines, one of a single line fills the first strip and leaves the other two hidden
 * in the list.
 */
#include "app/economy/rewards/StampCardPageTitleController.h"

#include "app/core/util/StringExtensions.h"
#include "engine/assets/Template.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

void StampCardPageTitleController::SetTitle(std::string_view title, bool isReceived) {
  for (const auto& line : _lineList) line->Reset();
  std::size_t count = 0;
  for (const std::string& text : StringExtensions::Split(Utf8::Trim(title), '\n')) {
    if (count == _lineList.size())
      _lineList.push_back(Template::Instantiate<StampCardPageTitleLine>(Owner()));
    _lineList[count++]->SetText(text, isReceived);
  }
}

void StampCardPageTitleController::PlayReceivedColorFade(double seconds) {
  for (const auto& line : _lineList) line->PlayReceivedColorFade(seconds);
}

}  // namespace Zorvan
