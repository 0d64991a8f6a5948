#pragma once

#include <string>

#include "app/events/expo/report/StampCardUserImageController.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterShareCard;

// The report as it is printed: 1200 by 628, the user's pictures and words on the card's paper, with
// today's date.
class StampCardReportPage : public Component {
 public:
  static constexpr const char* TemplateKey = "StampCard/StampCardExporter";
  static constexpr int Width = 1200, Height = 628;

  // Whether the card's paper could be had.
  Task<bool> PrintAsync(const MasterShareCard& card);
  void SetMessage(const std::string& message);
  const std::string& Message() const { return _message; }
  const ElementList<StampCardUserImageController>& UserImages() const { return _userImages; }

 protected:
  void OnCreate() override;

 private:
  std::string _message;

  ELEMENT(Image, _backgroundImage);
  ELEMENT(Text, _userMessageText);
  ELEMENT(Text, _dateTimeText);
  ELEMENT_LIST(StampCardUserImageController, _userImages, 3);
};

}  // namespace Zorvan
