#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One choice of the avatar maker: the parts of one kind, to leaf through.
class AvatarPartPicker : public Component {
 public:
  void Offer(std::vector<std::int32_t> itemIds);
  std::int32_t Chosen() const { return _itemIds[_index]; }

 protected:
  void OnCreate() override;

 private:
  void Turn(int by);

  ELEMENT(Button, _previousButton);
  ELEMENT(Image, _picture);
  ELEMENT(Text, _nameText);
  ELEMENT(Button, _nextButton);

  std::vector<std::int32_t> _itemIds;
  std::size_t _index = 0;
};

}  // namespace Zorvan
