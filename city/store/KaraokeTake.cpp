/*
 * Checks an uploaded recording with its notes and keeps only what a take needs. Read cuts the
 * sound down to its first Ogg stream, opens that to learn its length, and then lets NotesIn
 * rewrite the notes within limits that follow from the length. A failed check and a standard
 * exception both end as no take.
 */
#include "city/store/KaraokeTake.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/json/JsonValue.h"

namespace Zorvan {

namespace {

constexpr double LongestTakeSeconds = 600;
// Twice what apps write, and room for the headers.
constexpr double MostBytesASecond = 40'000, MostBytesOfHeaders = 64'000;
constexpr double MostNotesASecond = 100;

// The pages of the file's first stream, up to its end or to anything else.
std::string_view FirstOggStream(std::string_view file) {
  constexpr std::size_t Flags = 5, Stream = 14, StreamEnd = 18, Segments = 26, Head = 27;
  constexpr char IsLast = 4;
  std::size_t end = 0;
  bool isOver = false;
  while (!isOver && file.size() - end >= Head && file.substr(end).starts_with("OggS")) {
    const std::string_view page = file.substr(end);
    if (page.substr(Stream, StreamEnd - Stream) != file.substr(Stream, StreamEnd - Stream)) break;
    // The header has 27 bytes, then comes a table with the length of each segment: segments of 255
    // and 10 bytes make a page of 27 + 2 + 265 = 294. The casts matter because char may be signed,
    // and 255 would then count as -1. A page that is cut short is left out as a whole.
    std::size_t size = Head + static_cast<std::uint8_t>(page[Segments]);
    if (size > page.size()) break;
    for (const char segment : page.substr(Head, size - Head)) size += static_cast<std::uint8_t>(segment);
    if (size > page.size()) break;
    isOver = page[Flags] & IsLast;
    end += size;
  }
  return file.substr(0, end);
}

JsonValue Note(const JsonValue& note) {
  JsonValue::Object numbers;
  for (const char* name : {"note", "start", "end"}) {
    numbers.emplace_back(name, std::round(note[name].Number()));
  }
  return numbers;
}

// By the time at which each was heard. Throws for anything else.
std::string NotesIn(const std::string& json, double seconds) {
  if (!json.starts_with("{")) throw std::invalid_argument("no notes");
  // A take of 3.2 seconds may hold 800 entries, and a text with more than 3,200 commas is refused
  // before it is parsed.
  const double most = 2 * std::ceil(seconds) * MostNotesASecond;
  // Each has three values. Unfolded, a hostile file takes a hundred times its size.
  if (static_cast<double>(std::ranges::count(json, ',')) > 4 * most) {
    throw std::invalid_argument("more values than notes have");
  }
  JsonValue::Object heard;
  std::size_t count = 0;
  const JsonValue written = JsonValue::Parse(json);
  for (const auto& [time, notes] : written.Members()) {
    JsonValue::List kept;
    for (const JsonValue& note : notes.Items()) kept.push_back(Note(note));
    // Each time counts as an entry besides its notes, so a long list of empty times meets the
    // limit too.
    count += 1 + kept.size();
    heard.emplace_back(std::to_string(std::stoll(time)), std::move(kept));
  }
  if (static_cast<double>(count) > most) {
    throw std::invalid_argument("more notes than anybody can sing");
  }
  return JsonValue(std::move(heard)).Write();
}

}  // namespace

std::optional<KaraokeTake> KaraokeTake::Read(std::string_view mix, const std::string& notes) {
  // Mix points into the caller's bytes, which have to outlive the take.
  KaraokeTake take{.Mix = FirstOggStream(mix)};
  if (take.Mix.empty()) return std::nullopt;
  try {
    const auto clip = OpenAudio(std::string(take.Mix), "upload");
    take.Seconds = clip->Seconds();
    // A take of 10 seconds may have up to 464,000 bytes.
    const bool isSound = clip->Frames() > 0 && clip->Channels() <= 2 &&
                         take.Seconds <= LongestTakeSeconds &&
                         static_cast<double>(take.Mix.size()) <=
                             MostBytesOfHeaders + MostBytesASecond * take.Seconds;
    if (!isSound) return std::nullopt;
    take.Notes = NotesIn(notes, take.Seconds);
    return take;
  } catch (const std::exception&) {
    return std::nullopt;
  }
}

}  // namespace Zorvan
