#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

constexpr std::size_t DownloadSize = 50'000'000;

// Rows as a server would send them, every column written: Japanese names, asset keys, dates.
class SampleDownload {
 public:
  SampleDownload() {
    _json.reserve(DownloadSize + 10'000);
    _json = R"({"responseCode":"0","masterdataVersion":812,"data":{)";
    const auto& lists = AllMasterdata::Info().Fields();
    const std::size_t share = DownloadSize / lists.size();
    for (const RecordInfo::Field& list : lists) {
      const std::size_t end = _json.size() + share;
      _json += (_json.back() == '{' ? "\"" : ",\"") + list.Key + "\":[";
      for (int id = 1; _json.size() < end; ++id) {
        if (id > 1) _json += ',';
        Row(list.Info->Type->Element->Record(), id);
      }
      _json += ']';
    }
    _json += "}}";
  }

  const std::string& Json() const { return _json; }

 private:
  void Row(const RecordInfo& info, int id) {
    _json += '{';
    for (const RecordInfo::Field* field : info.WriteOrder()) {
      if (_json.back() != '{') _json += ',';
      _json += '"' + field->Key + "\":" + Value(*field->Info, id);
    }
    _json += '}';
  }

  static std::string Value(const FieldInfo& field, int id) {
    const std::string_view name = field.Name;
    const FieldType* type = field.Type;
    if (type->Kind == FieldKind::Optional) {
      if (id % 2) return "null";
      type = type->Element;
    }
    switch (type->Kind) {
      case FieldKind::Bool: return id % 3 ? "true" : "false";
      case FieldKind::Float:
      case FieldKind::Double: return std::to_string(id % 90) + ".25";
      case FieldKind::Enum: return type->Enum().Form == EnumForm::Number ? "1" : "\"REALTIME\"";
      case FieldKind::DateTime:
        return id % 2 ? "\"2023-04-01T01:00:00.000Z\"" : "\"2027-12-31T14:59:59.000Z\"";
      case FieldKind::String: break;
      default: return std::to_string(name == "Id" ? id : id * 37 % 100'000);
    }
    if (name.ends_with("En")) return id % 2 ? "\"Paper lantern of the old town\"" : "null";
    if (name.find("Asset") != name.npos || name.find("Address") != name.npos) {
      return "\"Interior/Lantern/lantern_" + std::to_string(id) + ".prefab\"";
    }
    return "\"下町の提灯 その" + std::to_string(id) + "\"";
  }

  std::string _json;
};

const std::string& Download() {
  static const SampleDownload download;
  return download.Json();
}

void ParseAlone(benchmark::State& state) {
  const simdjson::padded_string json(Download());
  simdjson::dom::parser parser;
  for (auto _ : state) {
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
