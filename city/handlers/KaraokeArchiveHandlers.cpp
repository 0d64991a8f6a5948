/*
 * Lets singers publish recordings of their karaoke, and others watch, like, vote for, search and
 * rank them. An upload ties an archive to one finished singing; its public facts are in
 * karaoke_archives and the sound, notes and looks in karaoke_recordings, which a new upload
 * replaces. Watching begins with an opened id that goes into the addresses of the files, and the
 * download resolves the same id again. Likes and votes are stored as rows and also credited to the
 * archive, and rankings read these merits for the period that is open, so storing and crediting
 * must stay together.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <set>

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "city/content/Setting.h"
#include "city/handlers/Deposits.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/KaraokeArchives.h"
#include "city/store/KaraokeSongs.h"
#include "city/store/KaraokeTake.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"
#include "engine/record/Uuid.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using KaraokeArchives::Merit;

// In bytes, as the one below: 16 MiB of sound.
constexpr std::size_t LargestMix = 16 << 20;
// A hundred notes a second, about forty bytes each.
constexpr std::size_t LargestPitch = 4 << 20;
// A recording can't be deleted, so this must last an honest singer for years.
constexpr std::int64_t MostArchives = 10'000;
// Within the last 24 hours, not by calendar day.
constexpr std::int64_t MostArchivesADay = 20;
// Tickets in one request; more can be given with another one.
constexpr std::size_t MostVotes = 999;

// A score has three decimals.
constexpr std::int32_t ScoreScale = 1000;

// Who sang what: the fields that all lists share.
template <class TRow>
TRow NameArchive(const Call& call, const DatabaseRow& archive) {
  // Needs a row that has the singer's user_id, name and icon next to the archive's own columns.
  // Fields that only some lists have, such as rank or views, are added by the caller.
  TRow row;
  row.KaraokeArchiveRecordId = archive.Text("id");
  row.MasterKaraokeSongId = archive.Int("song_id");
  row.UserId = archive.Text("user_id");
  row.CharacterId = archive.Text("character_id");
  row.CharacterName = archive.Text("name");
  row.IconPath = PictureUrl(call, archive.Text("icon"));
  return row;
}

// A singing without a score gives none, which is not the same as a score of 0.
std::optional<float> ScoreOf(const DatabaseRow& archive) {
  if (archive.IsNull("score")) return std::nullopt;
  return static_cast<float>(archive.Real("score"));
}

// The singer's wish alone isn't enough: without a score there is nothing to show.
bool ShowsScore(const DatabaseRow& archive) {
  return archive.Number("shows_score") != 0 && !archive.IsNull("score");
}

// --- Watching

// Photos on clothes were kept with the address by which the singer's app knew the city, or made
// believe to: for others they come from where they ask.
AvatarPart WithPhotoFromHere(const Call& call, AvatarPart part) {
  // A part without item details or gift is left as it is. The nested values are copied, changed
  // and put back from the inside out, so that the part ends up with the new address.
  if (!part.ItemDetails || !part.ItemDetails->GiftedItemInfo) return part;
  AvatarPartItemDetails worn = *part.ItemDetails;
  GiftedItemInfo gift = *worn.GiftedItemInfo;
  const std::string photo = gift.PhotoUrl.Str();
  if (photo.empty()) return part;
  // Keeps what follows the last slash and puts it under the present address: from a path ending in
  // "/pictures/ab12.png" stays "ab12.png". Without a slash, rfind gives npos, which plus 1 wraps
  // to 0, so the whole text is the name.
  gift.PhotoUrl = PictureUrl(call, photo.substr(photo.rfind('/') + 1));
  worn.GiftedItemInfo = gift;
  part.ItemDetails = worn;
  return part;
}

// The singer as they looked when they sang it; the regulars of the house as they look now.
List<AvatarPart> PartsOfSinger(Call& call, const DatabaseRow& archive) {
  // Finds nothing for an archive without a recording, and nothing for a recording without stored
  // looks; both then get the character's present avatar.
  const auto recording = call.Db.First(
      "SELECT avatar FROM karaoke_recordings WHERE archive_id = ? AND avatar IS NOT NULL",
      archive.Text("id"));
  if (!recording) return AvatarOf(call, archive.Text("character_id")).AvatarParts;
  List<AvatarPart> parts = FromJson<Avatar>(recording->Text("avatar")).AvatarParts;
  for (AvatarPart& part : parts.Edit()) part = WithPhotoFromHere(call, part);
  return parts;
}

// What is sent again comes into a row of its own.
std::string VersionOf(Call& call, const DatabaseRow& archive) {
  return std::to_string(call.Db.Number(
      "SELECT rowid FROM karaoke_recordings WHERE archive_id = ?", archive.Text("id")));
}

// Writes the addresses of all files that belong to an archive. The opened id is the key by which
// SendRecording finds the archive again, so it must be one that FindOpened knows, not the
// archive's own id.
template <class TResponse>
void NameRecording(Call& call, const DatabaseRow& archive, const std::string& opened,
                   TResponse& response) {
  const MasterKaraokeSong& song = *SongOf(call, archive.Number("song_id"));
  NameFiles(call, song, response);
  // The people of the Song House are sung by the studio.
  if (archive.IsNull("singing_id")) {
    response.MixDataUrl = SongAddress(call, song, ".sung.ogg");
    response.PitchDataUrl = SongAddress(call, song, ".sung.json");
    return;
  }
  // With the opened id abc and version 7 the mix is at /recordings/abc.ogg?v=7. The version is the
  // rowid of the recording: a new one changes the address, so an app doesn't mistake a file it has
  // kept for the new one.
  const std::string file = call.BaseUrl + "/recordings/" + opened, version = VersionOf(call, archive);
  response.MixDataUrl = file + ".ogg?v=" + version;
  response.PitchDataUrl = file + ".json?v=" + version;
}

// What starting and joining have in common; the caller has found the archive and begun the
// viewing.
template <class TResponse>
TResponse Play(Call& call, const DatabaseRow& archive, const std::string& viewing) {
  TResponse response;
  NameRecording(call, archive, viewing, response);
  response.ShowRating = ShowsScore(archive);
  // The score is sent only if it may be shown, so a hidden one never reaches the app.
  if (response.ShowRating) response.Score = ScoreOf(archive);
  response.AvatarParts = PartsOfSinger(call, archive);
  // Whether the one who asks likes it, not how many do.
  response.IsLiked =
      call.Db.Number("SELECT count(*) FROM karaoke_likes WHERE archive_id = ? AND character_id = ?",
                     archive.Text("id"), call.CharacterId) > 0;
  return response;
}

KaraokeArchiveViewStartResponse StartViewing(Call& call,
                                             const KaraokeArchiveViewStartRequest& request) {
  const auto archive = KaraokeArchives::FindOpen(call, request.KaraokeArchiveRecordId);
  if (!archive) return {.ResponseCode = KaraokeArchiveViewStartResponseCode::NOT_FOUND};
  // The id goes out twice: inside the file addresses, and as the view id by which others join.
  const std::string viewing = KaraokeArchives::BeginViewing(call, *archive);
  auto response = Play<KaraokeArchiveViewStartResponse>(call, *archive, viewing);
  response.KaraokeArchiveViewId = viewing;
  return response;
}

// Who is in the room hears what its host may hear.
KaraokeArchiveViewByShareResponse JoinViewing(Call& call,
                                              const KaraokeArchiveViewByShareRequest& request) {
  const auto archive = KaraokeArchives::FindOpened(call, request.KaraokeArchiveViewId);
  // The view must belong to the archive that was named, or a guest would get another song than the
  // one asked for.
  if (!archive || archive->Text("id") != request.KaraokeArchiveRecordId)
    return {.ResponseCode = KaraokeArchiveViewByShareResponseCode::NOT_FOUND};
  // The guest's viewing is begun too, but its id isn't used: the files are named by the host's, so
  // that the guest gets them through the host's access.
  KaraokeArchives::BeginViewing(call, *archive);
  return Play<KaraokeArchiveViewByShareResponse>(call, *archive, request.KaraokeArchiveViewId);
}

HttpResponse SendRecording(Call& call, const PathValues& path) {
  const std::string& file = path[0].second;
  // Splits at the first dot: "abc.ogg" gives the id "abc" and the ending ".ogg". Without a dot,
  // npos is brought down to the length, the ending is empty, and the request ends in a 404.
  const std::size_t dot = std::min(file.find('.'), file.size());
  const std::string ending = file.substr(dot);
  const auto archive = KaraokeArchives::FindOpened(call, file.substr(0, dot));
  const bool isMix = ending == ".ogg";
  if (!archive || (!isMix && ending != ".json")) throw HttpError(404, "no such recording");
  const std::string version = Url::Parse(call.Http.Url).Parameter("v");
  // An address without a version gets the current recording. One with an old version is refused,
  // or an app could play the new mix to the notes of the old.
  if (!version.empty() && version != VersionOf(call, *archive))
    throw HttpError(404, "it was sent again");
  // The second query asks for the rowid besides the archive, so it matches only that one recording
  // and not a later one. Mix and pitch differ just in the column and the type.
  return call.Town.LongValues().Send(
      call, "SELECT rowid FROM karaoke_recordings WHERE archive_id = ?",
      isMix ? "SELECT mix FROM karaoke_recordings WHERE archive_id = ? AND rowid = ?"
            : "SELECT pitch FROM karaoke_recordings WHERE archive_id = ? AND rowid = ?",
      archive->Text("id"), isMix ? "audio/ogg" : "application/json");
}

KaraokeArchiveDetailResponse TellArchive(Call& call, const KaraokeArchiveDetailRequest& request) {
  const auto archive = KaraokeArchives::FindOpen(call, request.KaraokeArchiveRecordId);
  if (!archive) return {.ResponseCode = KaraokeArchiveDetailResponseCode::NOT_FOUND};
  KaraokeArchiveDetailResponse response;
  response.MasterKaraokeSongId = archive->Int("song_id");
  // Others learn the score only if the singer shows it; TellOwnArchive tells it to the singer in
  // any case.
  if (ShowsScore(*archive)) response.Score = ScoreOf(*archive);
  response.ViewCount = archive->Number("views");
  response.LikeCount = archive->Number("likes");
  response.VoteCount = archive->Number("votes");
  response.UploadedAt = archive->Date("uploaded_at");
  response.UserId = archive->Text("user_id");
  response.CharacterId = archive->Text("character_id");
  response.CharacterName = archive->Text("name");
  response.IconPath = PictureUrl(call, archive->Text("icon"));
  // The page of an archive offers its files as well, under an id from OpenFiles rather than from
  // BeginViewing.
  NameRecording(call, *archive, KaraokeArchives::OpenFiles(call, *archive), response);
  return response;
}

KaraokeArchiveLikeResponse LikeArchive(Call& call, const KaraokeArchiveLikeRequest& request) {
  if (!KaraokeArchives::FindOpen(call, request.KaraokeArchiveRecordId))
    return {.ResponseCode = KaraokeArchiveLikeResponseCode::NOT_FOUND};
  // One like for each character and archive: a second one inserts nothing, Run returns zero, and
  // nothing is credited twice.
  if (call.Db.Run("INSERT OR IGNORE INTO karaoke_likes (archive_id, character_id, liked_at) "
                  "VALUES (?, ?, ?)",
                  request.KaraokeArchiveRecordId, call.CharacterId, call.Now)) {
    KaraokeArchives::Credit(call, request.KaraokeArchiveRecordId, Merit::Likes);
  }
  return {};
}

KaraokeArchiveUnlikeResponse UnlikeArchive(Call& call, const KaraokeArchiveUnlikeRequest& request) {
  if (!KaraokeArchives::FindOpen(call, request.KaraokeArchiveRecordId))
    return {.ResponseCode = KaraokeArchiveUnlikeResponseCode::NOT_FOUND};
  // The deleted row tells both whether there was a like and when it was given, without a query
  // before.
  const auto like =
      call.Db.First("DELETE FROM karaoke_likes WHERE archive_id = ? AND character_id = ? RETURNING liked_at",
                    request.KaraokeArchiveRecordId, call.CharacterId);
  const MasterKaraokeRanking* ranking = OpenRanking(call);
  // A like from before the open period wasn't credited to this one. If the period opened on the
  // 1st, a like of the 30th that is taken back on the 3rd must not cost a point now. Without an
  // open period nothing is taken off.
  if (like && ranking && like->Date("liked_at") >= ranking->OpenAt)
    KaraokeArchives::Credit(call, request.KaraokeArchiveRecordId, Merit::Likes, -1);
  return {};
}

// --- Votes

std::int64_t TicketKind(const Call& call) {
  // The number is used when the city's content has no such setting.
  return Setting(call.Content, "KARAOKE_SUPPORT_ITEM_ID", 143317001);
}

// Tickets from before then are no longer good.
DateTime OldestTicket(const Call& call) {
  // A ticket must be younger than this. At 180 days, one made exactly 180 days ago is no longer
  // good: ListTickets leaves it out with > and VoteForArchive refuses it with <=. Change both
  // together.
  return call.Now.AddDays(
      -static_cast<double>(Setting(call.Content, "FAVORITE_TICKET_EXPIRATION_SPAN", 180)));
}

KaraokeArchiveGetVotableListResponse ListTickets(Call& call) {
  KaraokeArchiveGetVotableListResponse response;
  response.Items.Edit();
  // The oldest come first, which are those that expire first.
  for (const DatabaseRow& ticket :
       call.Db.All("SELECT * FROM items WHERE character_id = ? AND master_item_id = ? "
                   "AND created_at > ? ORDER BY created_at",
                   OwnCharacter(call), TicketKind(call), OldestTicket(call))) {
    response.Items.Add(ToItemDetails(call, ticket));
  }
  return response;
}

// A ticket is gone with its vote, so naming it twice finds it once. A refusal gives all of them back.
KaraokeArchiveVoteResponse VoteForArchive(Call& call, const KaraokeArchiveVoteRequest& request) {
  using enum KaraokeArchiveVoteResponseCode;
  if (!KaraokeArchives::FindOpen(call, request.KaraokeArchiveRecordId))
    return {.ResponseCode = NOT_FOUND_ARCHIVE};
  // Without this an empty list would pass the loop and be stored as a vote of nothing.
  if (request.ItemIds.empty() || request.ItemIds.size() > MostVotes)
    return {.ResponseCode = NOT_FOUND_ITEM};
  // Tickets are checked and deleted one after another. Deleting at once is what makes a repeated
  // id fail at its second turn, with NOT_FOUND_ITEM.
  for (const String& id : request.ItemIds) {
    const auto ticket = FindOwnItem(call, id);
    if (!ticket) return {.ResponseCode = NOT_FOUND_ITEM};
    if (ticket->Number("master_item_id") != TicketKind(call))
      return {.ResponseCode = INVALID_ITEM_TYPE};
    if (ticket->Date("created_at") <= OldestTicket(call)) return {.ResponseCode = EXPIRED_ITEM};
    call.Db.Run("DELETE FROM items WHERE item_id = ?", id);
  }
  // One row for the whole request, so three tickets make one entry with 3 votes in the singer's
  // history.
  call.Db.Run(
      "INSERT INTO karaoke_votes (archive_id, character_id, votes, voted_at) VALUES (?, ?, ?, ?)",
      request.KaraokeArchiveRecordId, call.CharacterId,
      static_cast<std::int64_t>(request.ItemIds.size()), call.Now);
  // Credits the number of tickets, so the ranking counts votes and not requests.
  KaraokeArchives::Credit(call, request.KaraokeArchiveRecordId, Merit::Votes,
                          static_cast<std::int64_t>(request.ItemIds.size()));
  return {};
}

// --- Search

KaraokeArchiveSearchResponse SearchArchives(Call& call, const KaraokeArchiveSearchRequest& request) {
  using Kind = EnumKaraokeArchiveSearchType;
  // The type comes from the app as a number and may be none of the enum. Unchecked, it would end
  // up as a search by uploader below.
  if (!InfoOf(request.Type).Find(static_cast<std::int32_t>(request.Type)))
    return {.ResponseCode = KaraokeArchiveSearchResponseCode::INVALID_FILTER_ID};
  // An empty word is found in each text, so a blank one would match all songs.
  if (Utf8::IsBlank(request.SearchWord))
    return {.ResponseCode = KaraokeArchiveSearchResponseCode::SEARCH_WORD_REQUIRED};
  // Word and texts are folded alike, so differences that folding removes don't matter.
  const std::string word = Utf8::Fold(Utf8::Trim(request.SearchWord));
  const auto hasWord = [&](std::string_view text) {
    return Utf8::Fold(text).find(word) != std::string::npos;
  };

  // All three searches are prepared whichever was asked, because the answer tells the number of
  // hits for each.
  KaraokeArchives::Search bySinger, bySong, byUploader{.Singer = word};
  for (const MasterKaraokeSong& song : call.Content.Master().MasterKaraokeSongs) {
    // Songs that aren't for sale are left out of all three, so their recordings don't turn up.
    if (!IsForSale(call, song)) continue;
    if (hasWord(song.Singer) || hasWord(song.SingerRead)) bySinger.Songs.push_back(song.Id);
    if (hasWord(song.Title) || hasWord(song.TitleRead)) bySong.Songs.push_back(song.Id);
    // A search by uploader takes every song for sale; there the word narrows the singers instead
    // of the songs.
    byUploader.Songs.push_back(song.Id);
  }
  const KaraokeArchives::Search& asked = request.Type == Kind::SINGERNAME ? bySinger
                                         : request.Type == Kind::SONGNAME ? bySong
                                                                          : byUploader;
  KaraokeArchiveSearchResponse response;
  // The counts are of all hits; only the rows below are cut to a page.
  response.ResultCount = KaraokeArchiveSearchResponseResultCount{
      .SingerName = bySinger.Count(call),
      .SongName = bySong.Count(call),
      .UploaderName = byUploader.Count(call)};
  response.Result.Edit();
  const Paging page = Paging::OfSearch(request.Offset, request.Limit);
  for (const DatabaseRow& archive : asked.Find(call, page)) {
    auto row = NameArchive<KaraokeArchiveSearchResponseResult>(call, archive);
    row.ViewCount = archive.Number("views");
    response.Result.Add(std::move(row));
  }
  return response;
}

// --- Rankings, which begin anew with each counting period

std::vector<DatabaseRow> RankArchives(Call& call, const MasterKaraokeRanking& period,
                                      EnumKaraokeArchiveRankingType type) {
  // A type that isn't listed here ranks nobody and gives an empty list.
  switch (type) {
    case EnumKaraokeArchiveRankingType::SCORE:
      return KaraokeArchives::BestSung(call, ScoreScale, period);
    case EnumKaraokeArchiveRankingType::VIEW:
      return KaraokeArchives::Best(call, Merit::Views, period);
    case EnumKaraokeArchiveRankingType::FAVORITE:
      return KaraokeArchives::Best(call, Merit::Votes, period);
  }
  return {};
}

std::int32_t ScaleOf(EnumKaraokeArchiveRankingType type) {
  // Values are whole numbers, so a score goes out multiplied: 92.345 is the value 92345 with scale
  // 1000. Views and votes are counts and have scale 1.
  return type == EnumKaraokeArchiveRankingType::SCORE ? ScoreScale : 1;
}

// Expects the rows best first, with the figure they are ranked by in the column "value"; fill puts
// that figure where this kind of row has it.
template <class TRow, class F>
List<TRow> ToRows(const Call& call, const std::vector<DatabaseRow>& ranked, std::int32_t limit,
                  F fill) {
  List<TRow> rows;
  for (const DatabaseRow& place : ranked) {
    auto row = NameArchive<TRow>(call, place);
    // The rank is the position, taken before the row is added: the first finds no rows and gets 1.
    // Two with the same value get different ranks, in the order they came.
    row.Rank = static_cast<std::int32_t>(rows.size()) + 1;
    fill(row, place.Number("value"));
    rows.Add(std::move(row));
  }
  // Cut only after ranking, from the top.
  return Paging(0, limit).Of(rows);
}

List<KaraokeArchiveRankingItem> RankingItems(Call& call, const MasterKaraokeRanking& period,
                                             EnumKaraokeArchiveRankingType type,
                                             std::int32_t limit) {
  return ToRows<KaraokeArchiveRankingItem>(call, RankArchives(call, period, type), limit,
                                           [&](KaraokeArchiveRankingItem& row, std::int64_t value) {
                                             row.Value = value;
                                             row.Scale = ScaleOf(type);
                                           });
}

// Screens take them by position.
constexpr EnumKaraokeArchiveRankingType RankingTypes[] = {EnumKaraokeArchiveRankingType::SCORE,
                                                          EnumKaraokeArchiveRankingType::VIEW,
                                                          EnumKaraokeArchiveRankingType::FAVORITE};

KaraokeArchiveRankingGetResponse GetArchiveRanking(Call& call,
                                                   const KaraokeArchiveRankingGetRequest& request) {
  // Null between two periods. The rankings by score, views and votes then answer with a code,
  // while RankByLikes and RankByViews say that they are in preparation.
  const MasterKaraokeRanking* period = OpenRanking(call);
  if (!period) return {.ResponseCode = KaraokeArchiveRankingGetResponseCode::NOT_FOUND_RANKING};
  return {.MasterKaraokeRankingId = period->Id,
          .Ranking = RankingItems(call, *period, request.Type, request.Limit)};
}

KaraokeArchiveRankingGetAllResponse GetAllArchiveRankings(
    Call& call, const KaraokeArchiveRankingGetAllRequest& request) {
  const MasterKaraokeRanking* period = OpenRanking(call);
  if (!period) return {.ResponseCode = KaraokeArchiveRankingGetAllResponseCode::NOT_FOUND_RANKING};
  KaraokeArchiveRankingGetAllResponse response;
  // The order of RankingTypes is the order in the answer, so entries can't be swapped there.
  for (const auto type : RankingTypes)
    response.Rankings.Add({type, RankingItems(call, *period, type, request.Limit)});
  return response;
}

KaraokeArchiveRankingLikeResponse RankByLikes(Call& call,
                                              const KaraokeArchiveRankingLikeRequest& request) {
  const MasterKaraokeRanking* period = OpenRanking(call);
  if (!period) return {.InPreparation = true};
  // Asks for the likes directly, as RankArchives has no case for them.
  const auto ranked = KaraokeArchives::Best(call, Merit::Likes, *period);
  return {.Ranking = ToRows<KaraokeArchiveRankingLikeResponseRanking>(
              call, ranked, request.Limit,
              [](auto& row, std::int64_t value) { row.LikeCount = value; })};
}

KaraokeArchiveRankingViewResponse RankByViews(Call& call,
                                              const KaraokeArchiveRankingViewRequest& request) {
  const MasterKaraokeRanking* period = OpenRanking(call);
  if (!period) return {.InPreparation = true};
  const auto ranked = RankArchives(call, *period, EnumKaraokeArchiveRankingType::VIEW);
  return {.Ranking = ToRows<KaraokeArchiveRankingViewResponseRanking>(
              call, ranked, request.Limit,
              [](auto& row, std::int64_t value) { row.ViewCount = value; })};
}

// --- One's own

KaraokeArchiveAdminSummaryResponse SumUpArchives(Call& call) {
  KaraokeArchiveAdminSummaryResponse response;
  for (const DatabaseRow& archive : KaraokeArchives::Own(call))
    response.TotalViewCount += archive.Number("views");
  return response;
}

void SortArchives(const Call& call, std::vector<DatabaseRow>& archives,
                  EnumKaraokeArchiveListSortByType by, EnumOrderType order) {
  using enum EnumKaraokeArchiveListSortByType;
  // Sorts by the reading and not by the title as written, since the order of kanji says nothing
  // about how they sound. A song that is no longer known has an empty name.
  const auto nameOf = [&](const DatabaseRow& archive) -> std::string {
    const MasterKaraokeSong* song = SongOf(call, archive.Number("song_id"));
    if (!song) return {};
    return by == SINGERNAME ? song->SingerRead.Str() : song->TitleRead.Str();
  };
  const auto isBefore = [&](const DatabaseRow& a, const DatabaseRow& b) {
    switch (by) {
      case VIEWCOUNT: return a.Number("views") < b.Number("views");
      case LIKECOUNT: return a.Number("likes") < b.Number("likes");
      case UPLOADEDAT: return a.Date("uploaded_at") < b.Date("uploaded_at");
      case SINGERNAME:
      case SONGNAME: return Utf8::Compare(nameOf(a), nameOf(b)) < 0;
    }
    // With an unknown key all count as equal, and the stable sort leaves them as they came.
    return false;
  };
  // For descending order the two are swapped, not the result negated: negated, two equal rows
  // would each come before the other, which a sort must not be told. Equal rows keep the order
  // that Own gave them, in both directions.
  std::ranges::stable_sort(archives, [&](const DatabaseRow& a, const DatabaseRow& b) {
    return order == EnumOrderType::DESC ? isBefore(b, a) : isBefore(a, b);
  });
}

KaraokeArchiveAdminListResponse ListOwnArchives(Call& call,
                                                const KaraokeArchiveAdminListRequest& request) {
  auto archives = KaraokeArchives::Own(call);
  SortArchives(call, archives, request.SortBy, request.Order);
  List<KaraokeArchiveAdminListResponseResult> rows;
  for (const DatabaseRow& archive : archives) {
    const EnumKaraokeArchivePrivacyStatus privacy{archive.Int("privacy")};
    // Other filters let all pass. Filtering comes before paging, so offset and limit count only
    // rows that are shown.
    if (request.FilterBy == EnumKaraokeArchiveListFilterByType::PRIVACYSTATUSPUBLIC &&
        privacy != EnumKaraokeArchivePrivacyStatus::PUBLIC) {
      continue;
    }
    rows.Add({.KaraokeArchiveRecordId = archive.Text("id"),
              .MasterKaraokeSongId = archive.Int("song_id"),
              .PrivacyStatus = privacy,
              .ViewCount = archive.Number("views"),
              .LikeCount = archive.Number("likes"),
              .VoteCount = archive.Number("votes"),
              .UploadedAt = archive.Date("uploaded_at")});
  }
  return {.Result = Paging(request.Offset, request.Limit).Of(rows)};
}

Box<KaraokeArchiveAdminDetailResponseArchiveRanking> PlacesOfArchive(Call& call,
                                                                     const std::string& id) {
  // Without an open period the box stays empty, and the singer's page has no places to show.
  const MasterKaraokeRanking* period = OpenRanking(call);
  if (!period) return {};
  KaraokeArchiveAdminDetailResponseArchiveRanking places;
  places.MasterKaraokeRankingId = period->Id;
  for (const auto type : RankingTypes) {
    KaraokeArchiveAdminDetailResponseArchiveRankingRankings entry;
    entry.Type = type;
    const auto ranked = RankArchives(call, *period, type);
    // Searches the whole ranking, not just the top that others see, so a singer learns a place far
    // down too. The first entry has the distance 0 and so rank 1, as in ToRows.
    const auto place = std::ranges::find_if(
        ranked, [&](const DatabaseRow& row) { return row.Text("id") == id; });
    // An archive that isn't ranked keeps its entry for the type, just without a place.
    if (place != ranked.end()) {
      const auto rank = static_cast<std::int32_t>(place - ranked.begin()) + 1;
      entry.Ranking =
          KaraokeArchiveAdminDetailResponseArchiveRankingRanking{rank, place->Number("value"), ScaleOf(type)};
    }
    places.Rankings.Add(std::move(entry));
  }
  return places;
}

KaraokeArchiveAdminDetailResponse TellOwnArchive(Call& call,
                                                 const KaraokeArchiveAdminDetailRequest& request) {
  const auto archive = KaraokeArchives::FindOwn(call, request.KaraokeArchiveRecordId);
  if (!archive) return {.ResponseCode = KaraokeArchiveAdminDetailResponseCode::NOT_FOUND};
  KaraokeArchiveAdminDetailResponse response;
  response.KaraokeArchiveRecordId = archive->Text("id");
  response.MasterKaraokeSongId = archive->Int("song_id");
  response.PrivacyStatus = EnumKaraokeArchivePrivacyStatus{archive->Int("privacy")};
  response.ShowRating = archive->Number("shows_score") != 0;
  response.ViewCount = archive->Number("views");
  response.VoteCount = archive->Number("votes");
  response.LikeCount = archive->Number("likes");
  response.UploadedAt = archive->Date("uploaded_at");
  // Told to the singer even while ShowRating is off, so they can decide on it.
  response.Score = ScoreOf(*archive);
  response.ArchiveRanking = PlacesOfArchive(call, archive->Text("id"));
  response.VoteHistory.Edit();
  // The newest votes first, and of those from the same moment the later row; no more than 1000.
  // Name and icon are the voters' present ones.
  for (const DatabaseRow& vote :
       call.Db.All("SELECT karaoke_votes.*, name, icon, user_id FROM karaoke_votes "
                   "JOIN characters USING (character_id) JOIN accounts ON accounts.id = account_id "
                   "WHERE archive_id = ? ORDER BY voted_at DESC, karaoke_votes.id DESC LIMIT 1000",
                   archive->Text("id"))) {
    response.VoteHistory.Add({.VoteAt = vote.Date("voted_at"),
                              .VoteCount = vote.Int("votes"),
                              .UserId = vote.Text("user_id"),
                              .CharacterId = vote.Text("character_id"),
                              .CharacterName = vote.Text("name"),
                              .IconPath = PictureUrl(call, vote.Text("icon"))});
  }
  return response;
}

// A stopped archive stays stopped: screens then send its status back unchanged.
KaraokeArchiveAdminEditResponse EditArchive(Call& call,
                                            const KaraokeArchiveAdminEditRequest& request) {
  using enum KaraokeArchiveAdminEditResponseCode;
  const auto archive = KaraokeArchives::FindOwn(call, request.KaraokeArchiveRecordId);
  if (!archive) return {.ResponseCode = NOT_FOUND};
  // A rating can be shown only for a score above 0; UploadArchive asks the same of a new archive.
  if (request.ShowRating && archive->Real("score") <= 0)
    return {.ResponseCode = INVALID_SHOW_RATING};
  const std::int32_t before = archive->Int("privacy");
  // Without a status in the request the old one stays, so only the rating is changed.
  const std::int32_t after =
      request.PrivacyStatus ? static_cast<std::int32_t>(*request.PrivacyStatus) : before;
  // A change needs both the old and the new status to be among those a singer may choose. From a
  // stopped archive to public fails because the old one isn't. Sending the stopped status back is
  // no change and passes, so its rating can still be edited.
  const bool isChoice = InfoOf(EnumKaraokeArchiveAdminEditPrivacyStatus{}).Find(after) &&
                        InfoOf(EnumKaraokeArchiveAdminEditPrivacyStatus{}).Find(before);
  if (after != before && !isChoice) return {.ResponseCode = NOT_FOUND};
  call.Db.Run("UPDATE karaoke_archives SET privacy = ?, shows_score = ? WHERE id = ?", after,
              request.ShowRating, request.KaraokeArchiveRecordId);
  return {};
}

// --- Uploads

// With its pauses, and sung as slowly as apps offer.
double LongestTakeOf(const Call& call, std::int64_t songId) {
  // A song of 240 seconds allows 370: one and a half times its length and ten more. If the length
  // isn't known, it is infinity, and any take passes.
  const double song = LengthOfSong(call, songId).TotalSeconds();
  return song > 0 ? 1.5 * song + 10 : INFINITY;
}

// Decides whether a recording may be stored, and takes the deposit for it. Replacing one adds no
// archive and so skips both counts, but it still needs disk and deposit, as the bytes are written
// again.
KaraokeArchiveAdminUploadResponseCode RoomForArchive(Call& call, bool isNew, std::size_t bytes) {
  using enum KaraokeArchiveAdminUploadResponseCode;
  const auto countSince = [&](DateTime since) {
    return call.Db.Number(
        "SELECT count(*) FROM karaoke_archives WHERE character_id = ? AND uploaded_at > ?",
        call.CharacterId, since);
  };
  if (isNew && countSince(call.Now.AddDays(-1)) >= MostArchivesADay) return DAILY_LIMIT_EXCEEDED;
  // Counting since 1970 counts all of them. The setting of the city goes before MostArchives.
  const bool isFull = isNew && countSince(DateTime::FromUnixMilliseconds(0)) >=
                                   Setting(call.Content, "MAX_KARAOKE_ARCHIVE", MostArchives);
  if (isFull) return LIMIT_EXCEEDED;
  // The code for a full disk isn't one of this enum, hence the cast.
  if (call.Town.IsDiskNearlyFull())
    return static_cast<KaraokeArchiveAdminUploadResponseCode>(NoRoomOnDisk);
  // Last, because it takes something: who is refused for another reason pays nothing. The price
  // goes by bytes, and a refusal looks to the app like the daily limit.
  return TakeDeposit(call, "recording", bytes) ? SUCCESS : DAILY_LIMIT_EXCEEDED;
}

// Of a singing that is over, and that was begun to be recorded. Who sends it again, because the answer
// was lost or to mix it better, replaces it.
KaraokeArchiveAdminUploadResponse UploadArchive(Call& call,
                                                const KaraokeArchiveAdminUploadRequest& request) {
  using enum KaraokeArchiveAdminUploadResponseCode;
  const std::string& mix = request.MixData.Data;
  const std::string& notes = request.PitchData.Data;
  // The singing must be the caller's own, of the recorded kind, and over. A wrong id, one still
  // being sung and one sung without recording all end as NOT_FOUND.
  const auto singing = call.Db.First(
      "SELECT * FROM karaoke_songs WHERE id = ? AND character_id = ? AND kind = ? "
      "AND ended_at IS NOT NULL",
      request.SingingRecordId, OwnCharacter(call), static_cast<std::int32_t>(Recorded));
  if (!singing || !InfoOf(request.PrivacyStatus).Find(static_cast<std::int32_t>(request.PrivacyStatus)))
    return {.ResponseCode = NOT_FOUND};
  if (request.ShowRating && singing->Real("score") <= 0)
    return {.ResponseCode = INVALID_SHOW_RATING};
  // Before the data is parsed, so that nothing oversized is worked on. At a hundred notes a second
  // and forty bytes each, the limit for notes lasts about 17 minutes.
  if (mix.size() > LargestMix || notes.size() > LargestPitch)
    throw HttpError(413, "the recording is too large");
  std::optional<KaraokeTake> take;
  call.Aside([&] { take = KaraokeTake::Read(mix, notes); });
  if (!take) throw HttpError(400, "not a recording");
  if (take->Seconds > LongestTakeOf(call, singing->Number("song_id")))
    throw HttpError(400, "longer than its song");

  // An archive is found by its singing, so sending again keeps the id, and with it the likes,
  // votes and views.
  const auto known = call.Db.First("SELECT * FROM karaoke_archives WHERE singing_id = ?",
                                   request.SingingRecordId);
  const std::string id = known ? known->Text("id") : Uuid::Random().ToString();
  // Counts the bytes of the take as it will be stored, not those that were sent.
  const auto room = RoomForArchive(call, !known, take->Mix.size() + take->Notes.size());
  if (room != SUCCESS) return {.ResponseCode = room};
  // A known archive goes through EditArchive, so the rules for privacy and rating hold here as
  // well, and an upload can't bring a stopped archive back. If that refuses, the function ends
  // before the recording is replaced, and the old one stays.
  if (!known) {
    std::optional<double> score;
    // A missing score is stored as NULL, not as 0, since ScoreOf and ShowsScore tell the two
    // apart.
    if (!singing->IsNull("score")) score = singing->Real("score");
    call.Db.Run(
        "INSERT INTO karaoke_archives (id, singing_id, character_id, song_id, score, shows_score, "
        "privacy, uploaded_at) VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
        id, request.SingingRecordId, call.CharacterId, singing->Int("song_id"), score,
        request.ShowRating, static_cast<std::int32_t>(request.PrivacyStatus), call.Now);
  } else if (EditArchive(call, {id, request.PrivacyStatus, request.ShowRating}).ResponseCode !=
             KaraokeArchiveAdminEditResponseCode::SUCCESS) {
    return {.ResponseCode = NOT_FOUND};
  }
  // Replaces the earlier recording of this archive in one step. The old row is deleted and a new
  // one inserted, instead of being updated, and the version in the file addresses is read from
  // that row. The avatar is kept as it is at this upload, for PartsOfSinger.
  call.Db.Run(
      "INSERT OR REPLACE INTO karaoke_recordings (archive_id, pitch, mix, avatar) "
      "VALUES (?, ?, ?, ?)",
      id, take->Notes, take->Mix, ToJson(AvatarOf(call, call.CharacterId)));
  return {.KaraokeArchiveRecordId = id};
}

}  // namespace

void AddKaraokeArchiveHandlers(Handlers& handlers) {
  handlers.On(KaraokeApi::KaraokeArchiveViewStart, StartViewing);
  handlers.On(KaraokeApi::KaraokeArchiveViewByShare, JoinViewing);
  // An ordinary address and not an API call, as apps fetch the files by the links that
  // NameRecording gave them.
  handlers.OnPage(ApiMethod::Get, "/recordings/{file}", SendRecording, Effort::Download);
  handlers.On(KaraokeApi::KaraokeArchiveDetail, TellArchive);
  handlers.On(KaraokeApi::KaraokeArchiveLike, LikeArchive);
  handlers.On(KaraokeApi::KaraokeArchiveUnlike, UnlikeArchive);
  handlers.On(KaraokeApi::KaraokeArchiveGetVotableList, ListTickets);
  handlers.On(KaraokeApi::KaraokeArchiveVote, VoteForArchive);
  handlers.On(KaraokeApi::KaraokeArchiveSearch, SearchArchives);
  handlers.On(KaraokeApi::KaraokeArchiveRankingGet, GetArchiveRanking);
  handlers.On(KaraokeApi::KaraokeArchiveRankingGetAll, GetAllArchiveRankings);
  handlers.On(KaraokeApi::KaraokeArchiveRankingLike, RankByLikes);
  handlers.On(KaraokeApi::KaraokeArchiveRankingView, RankByViews);
  handlers.On(KaraokeApi::KaraokeArchiveAdminSummary, SumUpArchives);
  handlers.On(KaraokeApi::KaraokeArchiveAdminList, ListOwnArchives);
  handlers.On(KaraokeApi::KaraokeArchiveAdminDetail, TellOwnArchive);
  handlers.On(KaraokeApi::KaraokeArchiveAdminEdit, EditArchive);
  // The limit is for both parts together, 20 MiB. UploadArchive then looks at each part, so notes
  // of 10 MiB get past this one and are refused there.
  handlers.On(KaraokeApi::KaraokeArchiveAdminUpload, UploadArchive, Effort::File,
              LargestMix + LargestPitch);
}

}  // namespace Zorvan
