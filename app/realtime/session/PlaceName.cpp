/*
 * Splits the name of a place into kind and id and joins them again, both by one table of
 * beginnings, so that reading and writing agree. A name that fits no beginning is kept whole as
 * its id, and ToString gives it back unchanged.
 */
#include "app/realtime/session/PlaceName.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

namespace {

struct Beginning {
  PlaceKind Kind;
  std::string Text;
};

// What stands before the id.
const std::vector<Beginning>& Beginnings() {
  // An empty id leaves just the text before it, such as "SESSION_PUBLIC_MASTER_AREA_". This needs
  // formats that end with the id.
  const auto open = [](const char* type) {
    return StringExtensions::Format(Constants::PUBLIC_SESSION_NAME_FORMAT, {type, ""});
  };
  const auto closed = [](const char* service) {
    return StringExtensions::Format(Constants::PRIVATE_SESSION_NAME_FORMAT, {service, ""});
  };
  // Built once, at the first call. Read takes the first entry that fits, so a beginning that
  // starts with another one must stand before it.
  static const std::vector<Beginning> all{
      {PlaceKind::Area, open(Constants::PUBLIC_SESSION_TYPE_MASTER_AREA)},
      {PlaceKind::BuildingRoom, open(Constants::PUBLIC_SESSION_TYPE_BUILDING_AREA)},
      {PlaceKind::UserRoom, closed("MYROOM")},
      {PlaceKind::KaraokeRoom, closed("KARAOKE")},
      {PlaceKind::Show, closed("EVENTHALL")},
      {PlaceKind::MeegreeWaiting, closed("MEEGREE_WAITING")},
      {PlaceKind::MeegreeGreeting, closed("MEEGREE_GREETING")},
      {PlaceKind::MeegreeGifting, closed("MEEGREE_GIFTING")}};
  return all;
}

bool IsPrivate(std::string_view name) {
  // Compares only the fixed text before the format's first placeholder.
  const std::string_view format = Constants::PRIVATE_SESSION_NAME_FORMAT;
  return name.starts_with(format.substr(0, format.find('{')));
}

}  // namespace

PlaceName PlaceName::Read(std::string_view name) {
  for (const auto& [kind, beginning] : Beginnings()) {
    if (name.starts_with(beginning)) return {kind, std::string(name.substr(beginning.size()))};
  }
  return {IsPrivate(name) ? PlaceKind::Private : PlaceKind::Public, std::string(name)};
}

std::string PlaceName::ToString() const {
  const auto beginning = std::ranges::find(Beginnings(), Kind, &Beginning::Kind);
  return beginning == Beginnings().end() ? Id : beginning->Text + Id;
}

// Written otherwise, as in "012", it is the name of another place.
std::int64_t PlaceName::NumberOf(PlaceKind kind) const {
  if (Kind != kind) return 0;
  // An id that is no number gives 0, and so does the id "0", which can't be told from a place of
  // another kind.
  const std::int64_t number = StringExtensions::ToInt64(Id, 0);
  return std::to_string(number) == Id ? number : 0;
}

}  // namespace Zorvan
