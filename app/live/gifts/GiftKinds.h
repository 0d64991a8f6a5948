#pragma once

#include <functional>
#include <optional>

#include "app/masterdata/tables/GiftTables.h"
#include "app/text/LocalizedText.h"
#include "app/user/holdings/GiftDetail.h"

namespace Zorvan {

class LiverGiftView;

// What performers see of the gifts of one type, and how they answer them.
//   GiftKinds::Add({.Type = EnumGiftType::ONCE_EMOTE, .Explanation = Texts::GiftMessageText3});
struct GiftKind {
  EnumGiftType Type;
  // Of what becomes of it, in the list of all gifts; none where that goes without saying.
  LocalizedText::CatalogueText Explanation = nullptr;
  // What a tap beside the stage begins; none where there is nothing to do.
  std::function<void(LiverGiftView&, const MasterLiverGift&, const GiftDetail&)> Answer;
  // The answer is a photo for the giver, so it can be given later, but not to somebody who has left.
  bool IsAnsweredByPhoto = false;
};

struct GiftKinds {
  static void Add(GiftKind kind);
  // A type that nobody has added, or none, is an item that comes back.
  static const GiftKind& Of(std::optional<EnumGiftType> type);
};

}  // namespace Zorvan
