/*
 * Answers searches and recommendations for performers. Each handler goes through AllPerformers
 * anew, picks or ranks in memory, and turns the chosen ones into response rows with their pictures
 * and present whereabouts. Search and tag recommendations read the hashtags out of the profile
 * text, so there is no separate store of tags to keep up to date. Nothing is written here.
 */
#include <map>

#include "app/api/ops/building/BuildingApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/text/TextTags.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Handlers.h"
#include "city/store/Paging.h"
#include "city/store/Performers.h"
#include "city/store/Pictures.h"
#include "city/store/Whereabouts.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

// How people find a performer.
namespace {

constexpr std::size_t MostRecommended = 10;
constexpr std::size_t MostTags = 12;
// The query is cut to this before it is folded and split, which bounds the number of words IsFound
// has to try on each performer.
constexpr std::size_t LongestQuery = 100;

// Empty parts are dropped, so separators in a row or at the ends do no harm: "a,,b" gives "a" and
// "b", and a text of separators alone gives nothing.
std::vector<std::string> Split(std::string_view text, std::string_view separators) {
  std::vector<std::string> parts;
  while (!text.empty()) {
    // Without a further separator find_first_of returns npos, and the minimum makes the rest of
    // the text the last part.
    const std::size_t end = std::min(text.find_first_of(separators), text.size());
    if (end > 0) parts.emplace_back(text.substr(0, end));
    // Drops the part and the separator behind it. The last part has none, and removing more than
    // the text holds would be undefined, hence the minimum.
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return parts;
}

// With their "#".
std::vector<std::string> TagsOf(const Performer& performer) {
  return Split(HashTagUtil::ExtractHashTags(performer.Text("profile")), ",");
}

// Each word is a part of the name or, with or without its "#", the beginning of a tag.
bool IsFound(const Performer& performer, const std::vector<std::string>& words) {
  const std::vector<std::string> tags = TagsOf(performer);
  // True when there are no words, so an empty query lists everybody. Different words may match in
  // different places, one in the name and another in a tag.
  return std::ranges::all_of(words, [&](const std::string& word) {
    // Both "dj" and "#dj" become "#dj", which finds the tag "#djset" but not "#mydj". The name is
    // searched for the word as typed, so a word with "#" fits a name only if that has the "#" too.
    const std::string tag = Utf8::Fold(word.starts_with('#') ? word : "#" + word);
    return Utf8::ContainsFolded(performer.Text("name"), word) ||
           std::ranges::any_of(tags,
                               [&](const auto& own) { return Utf8::Fold(own).starts_with(tag); });
  });
}

// Serves for LiverListRow and LiverDetail alike. Designated initializers need the fields in the
// order of their declaration, so both types must declare these in the same order.
template <class TRow>
TRow ToListRow(Call& call, const Performer& performer) {
  const Whereabouts place = Whereabouts::Of(call, performer);
  return {.CharacterId = performer.Text("character_id"),
          .CharacterName = performer.Text("name"),
          .IconPath = PictureUrl(call, performer.Text("icon")),
          .MasterAreaId = place.AreaId,
          .BuildingArea = place.Room,
          .IsStreaming = IsOnAir(performer),
          .StreamStartAt = IsOnAir(performer) ? std::optional(performer.Date("streaming_since"))
                                              : std::nullopt,
          .RegisteredAt = performer.Date("created_at")};
}

// By the start of their streams, those who don't stream come last in either order.
LiverListResponse ListPerformers(Call& call, const LiverListRequest& request) {
  // Japanese keyboards write wide blanks.
  const std::vector<std::string> words =
      Split(Utf8::Fold(Utf8::FirstElements(request.Query, LongestQuery)), " \t\r\n");
  std::vector<LiverListRow> rows;
  for (const Performer& performer : AllPerformers(call)) {
    if (IsFound(performer, words)) rows.push_back(ToListRow<LiverListRow>(call, performer));
  }
  // Streaming is compared before the order is looked at, so DESC turns round the times but doesn't
  // bring up those who are off air. These have no start time and are equal to each other, and the
  // stable sort leaves them in the order of AllPerformers.
  std::ranges::stable_sort(rows, [&](const LiverListRow& a, const LiverListRow& b) {
    const bool isByName = request.SortBy == EnumLiverListSortByType::NAME;
    if (!isByName && a.IsStreaming != b.IsStreaming) return a.IsStreaming;
    const auto order = isByName ? a.CharacterName.View() <=> b.CharacterName.View()
                                : a.StreamStartAt <=> b.StreamStartAt;
    // Equal rows must give false in both directions, as sorting needs a strict order; a negated
    // "less" for DESC would break that.
    return request.Order == EnumOrderType::DESC ? order > 0 : order < 0;
  });
  // The page is cut after sorting, while the streaming count covers everybody found and not just
  // this page.
  return {.Livers = Paging(request.Offset, request.Limit).Of(List(rows)),
          .StreamingLiverCount =
              static_cast<std::int32_t>(std::ranges::count_if(rows, &LiverListRow::IsStreaming))};
}

LiverGetResponse GetPerformer(Call& call, const LiverGetRequest& request) {
  // Looked up by user id, whereas followers are counted by character id, which is taken from the
  // row found.
  const auto performer = FindPerformer(AllPerformers(call), [&](const Performer& one) {
    return request.UserId == one.Text("user_id");
  });
  if (!performer) return {LiverGetResponseCode::NOT_LIVER};
  auto detail = ToListRow<LiverDetail>(call, *performer);
  detail.Followers = static_cast<std::int32_t>(
      call.Db.Number("SELECT count(*) FROM fans WHERE performer_id = ?", detail.CharacterId));
  return {LiverGetResponseCode::SUCCESS, std::move(detail)};
}

// Who can be visited now comes first, and of those whom the caller follows.
LiverRecommendListResponse RecommendPerformers(Call& call) {
  struct Choice {
    int Rank;
    Performer Who;
    Whereabouts Place;
  };
  std::vector<Choice> performers;
  for (const Performer& performer : AllPerformers(call)) {
    const std::string id = performer.Text("character_id");
    if (id == call.CharacterId) continue;
    // Any number above zero becomes true, so this adds at most 1 to the rank.
    const bool isFollowed = call.Db.Number(
        "SELECT count(*) FROM fans WHERE performer_id = ? AND fan_id = ?", id, call.CharacterId);
    const Whereabouts place = Whereabouts::Of(call, performer);
    // Each step outweighs all those below it together. On air at a known place and followed gives
    // 4 + 2 + 1 = 7, a known place alone 2, followed alone 1. A stream from an unknown place adds
    // nothing, as nobody could go there.
    const int rank = 4 * (IsOnAir(performer) && place.IsKnown()) + 2 * place.IsKnown() + isFollowed;
    performers.push_back({rank, performer, place});
  }
  std::ranges::stable_sort(performers, std::greater(), &Choice::Rank);
  // The second argument is only the filler that this form of resize asks for; shrinking makes no
  // use of it.
  if (performers.size() > MostRecommended) performers.resize(MostRecommended, performers[0]);
  LiverRecommendListResponse response;
  response.RecommendLivers.Edit();
  for (const auto& [rank, performer, place] : performers) {
    response.RecommendLivers.Add({.CharacterId = performer.Text("character_id"),
                                  .CharacterName = performer.Text("name"),
                                  .CharacterProfile = performer.Text("profile"),
                                  .IconPath = PictureUrl(call, performer.Text("icon")),
                                  .MasterAreaId = place.AreaId,
                                  .BuildingArea = place.Room,
                                  .IsStreaming = IsOnAir(performer),
                                  .StreamStartAt = performer.Date("streaming_since"),
                                  .RegisteredAt = performer.Date("created_at")});
  }
  return response;
}

// Those that most performers have in their profiles; a stream counts double.
LiverRecommendHashtagResponse RecommendTags(Call& call) {
  // A tag in the profiles of two performers, one of them on air, counts 1 + 2 = 3. The tags are
  // not folded, so spellings that differ in case are counted apart.
  std::map<std::string, int> counts;
  for (const Performer& performer : AllPerformers(call)) {
    for (const std::string& tag : TagsOf(performer)) counts[tag] += 1 + IsOnAir(performer);
  }
  std::vector<std::pair<std::string, int>> tags(counts.begin(), counts.end());
  // The map yields the tags in order of their text and the sort is stable, so tags with equal
  // counts stay in that order and the answer doesn't change from call to call.
  std::ranges::stable_sort(tags, std::greater(), [](const auto& tag) { return tag.second; });
  LiverRecommendHashtagResponse response;
  response.Hashtags.Edit();
  for (const auto& [tag, count] : tags) {
    if (response.Hashtags.size() < MostTags) response.Hashtags.Add(tag);
  }
  return response;
}

BuildingRecommendListResponse RecommendInBuilding(Call& call,
                                                  const BuildingRecommendListRequest& request) {
  // Keeps an unknown building apart from one without performers, which gets an empty list.
  if (!FindId(call.Content.Master().MasterBuildings, request.MasterBuildingId)) {
    return {BuildingRecommendListResponseCode::NOT_FOUND_BUILDING};
  }
  BuildingRecommendListResponse response;
  response.Recommends.Edit();
  for (const Performer& performer : AllPerformers(call)) {
    // This goes by the building the performer's own place is in, not by where she is now. Hence
    // IsStreaming below asks whether she is on air at that place, and a stream from elsewhere
    // doesn't count.
    if (performer.Int("building_id") != request.MasterBuildingId) continue;
    response.Recommends.Add({.UserId = performer.Text("user_id"),
                             .CharacterId = performer.Text("character_id"),
                             .CharacterName = performer.Text("name"),
                             .CharacterProfile = performer.Text("profile"),
                             .IconPath = PictureUrl(call, performer.Text("icon")),
                             .BuildingArea = RoomOf(performer),
                             .LiverCustomRoomId = performer.Text("custom_room_id"),
                             .PortalText = performer.Text("portal_text"),
                             .IsStreaming = Whereabouts::IsOnAirAtHerPlace(call, performer),
                             .PosterImagePath = PictureUrl(call, performer.Text("poster"))});
  }
  return response;
}

}  // namespace

void AddPerformerListHandlers(Handlers& handlers) {
  handlers.On(LiverApi::LiverListPost, ListPerformers);
  handlers.On(LiverApi::LiverGetPost, GetPerformer);
  handlers.On(LiverApi::LiverRecommendListPost, RecommendPerformers);
  handlers.On(LiverApi::LiverRecommendTagPost, RecommendTags);
  handlers.On(BuildingApi::BuildingRecommendListPost, RecommendInBuilding);
}

}  // namespace Zorvan
