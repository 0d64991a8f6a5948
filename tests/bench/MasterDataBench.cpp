/*
 * Builds one JSON download of about 50 MB from the field descriptions of the masterdata and times
 * two ways through it: parsing with simdjson alone, and reading it into
 * SystemMasterdataGetResponse. Both work on the same text, which is built once, and both report
 * bytes processed.
 */
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"
#include "engine/json/Json.h"
#include "tests/app/masterdata/SampleRow.h"

namespace Zorvan {

namespace {

constexpr std::size_t DownloadSize = 50'000'000;

std::string MakeDownload() {
  std::string json = R"({"responseCode":"0","masterdataVersion":812,"data":{)";
  json.reserve(DownloadSize + 10'000);
  const auto& lists = AllMasterdata::Info().Fields();
  for (const RecordInfo::Field& list : lists) {
    // The lists get equal shares of the size. The end counts from the present length, so a last
    // row that runs over moves the next list on instead of shortening it.
    const std::size_t end = json.size() + DownloadSize / lists.size();
    // Only before the first list does the text end in '{', so only that one goes without a comma.
    json += (json.back() == '{' ? "\"" : ",\"") + list.Key + "\":[";
    for (int id = 1; json.size() < end; ++id) {
      if (id > 1) json += ',';
      json += SampleRow(list.Info->Type->Element->Record(), [id](const RecordInfo::Field& field) {
        // Fields that may be absent are null in rows with odd ids and filled in even ones.
        const bool isLeftOut = !field.Info->Marks.IsRequired && field.Info->Type->CanBeAbsent();
        return isLeftOut && id % 2 ? "null" : SampleValue(*field.Info, id);
      });
    }
    json += ']';
  }
  return json + "}}";
}

const std::string& Download() {
  static const std::string download = MakeDownload();
  return download;
}

// What reading the records is measured against. The app reads a download once, so neither finds its
// memory ready.
void ParseAlone(benchmark::State& state) {
  // simdjson reads a little past the end of its input, so it gets a padded copy, made before the
  // timing.
  const simdjson::padded_string json(Download());
  for (auto _ : state) {
    simdjson::dom::parser parser;
    benchmark::DoNotOptimize(parser.parse(json).value());
  }
  state.SetBytesProcessed(state.iterations() * Download().size());
}
BENCHMARK(ParseAlone)->Name("MasterData/ParseAlone")->Unit(benchmark::kMillisecond);

void ReadRecords(benchmark::State& state) {
  for (auto _ : state) {
    benchmark::DoNotOptimize(FromJson<SystemMasterdataGetResponse>(Download()));
  }
  state.SetBytesProcessed(state.iterations() * Download().size());
}
BENCHMARK(ReadRecords)->Name("MasterData/ReadRecords")->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Zorvan
