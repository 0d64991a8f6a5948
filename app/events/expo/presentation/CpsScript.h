#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/record/Enum.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

NUMBER_ENUM(CpsNodeActionType, (Default, 0), (Message, 1), (Video, 2), (Image, 3),
            (SelectionList, 4), (SitDown, 5), (CameraFocus, 6), (WaitForVideoFinish, 7),
            (SelectionCarousel, 8), (HideImage, 9), (Feed, 10), (ApplyResult, 11), (Finish, 12),
            (ShowUI, 13), (HideUI, 14), (RecordAnswer, 15), (HideMessage, 16),
            (ShowAggregateResult, 17));

struct CpsNodeAction {
  CpsNodeActionType Type = CpsNodeActionType::Default;
  std::vector<std::string> Params;

  // Empty where there is none.
  const std::string& Param(std::size_t index) const;
  std::optional<std::int32_t> Number(std::size_t index) const;
  // "True" or "False", in any letter case.
  std::optional<bool> Flag(std::size_t index) const;
  // By a member's exact name or its number.
  template <class E>
  std::optional<E> Member(std::size_t index) const {
    if (const EnumMember* member = InfoOf(E()).FindName(Param(index)))
      return static_cast<E>(member->Value);
    const std::optional<std::int32_t> number = Number(index);
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
  }
};

struct CpsNode {
  // Only a mark for the authors.
  std::int32_t Id = 0;
  std::vector<CpsNodeAction> NodeActions;
};

// What happens in a presentation, step by step; docs/presentation.md says how it is written.
struct CpsScript : DataAsset<CpsScript> {
  std::vector<CpsNode> Nodes;

  static Fields<CpsScript> FieldList();
};

}  // namespace Zorvan
