/*
 * Writes a list row as text and hashes it from that text and its callback.
 */
#include "app/social/records/UserScrollData.h"

#include <functional>

namespace Zorvan {

std::string UserScrollData::ToString() const {
  return "UserScrollData { Data = " + Data.ToString() +
         ", UserDialogType = " + NameOf(UserDialogType) +
         ", UpdateScroll = " + (UpdateScroll ? "Callback" : "") +
         ", JoinableRoom = " + (JoinableRoom ? Dump(*JoinableRoom) : "") + " }";
}

std::size_t UserScrollData::Hash() const {
  // The text says just "Callback" whichever one is set, so the callback's own hash is added to
  // tell apart rows that reload different lists.
  return std::hash<std::string>()(ToString()) * 31 + UpdateScroll.Hash();
}

}  // namespace Zorvan
