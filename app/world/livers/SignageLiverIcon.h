#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct BuildingRecommendListResponseRecommends;
struct LiverListRow;

// A performer's face, with her name and a live mark where the template has them. As the part
// `liverIcon` it is a small round one.
class SignageLiverIcon : public Component {
 public:
  // The live mark stays as it is.
  void SetData(const LiverListRow& row);
  void SetData(const BuildingRecommendListResponseRecommends& recommendLiverData);
  void SetData(const std::string& characterName, const std::string& iconPath, bool isLive);
  void SetLive(bool isLive);

 private:
  void Redraw(const std::string& characterName, const std::string& iconPath);

  ELEMENT(RawImage, _liverIconImage);
  OPTIONAL_ELEMENT(SceneObject, _liveMark);
  OPTIONAL_ELEMENT(Text, _liverNameText);
};

}  // namespace Zorvan
