/*
 * Checks rules that hold for all records of the web API, taken from AllRecords() and AllEnums()
 * rather than listed by hand. Filled records must survive JSON, smallest records must need exactly
 * their required keys, and each field must count in comparisons. Enumerations must read back both
 * of their spellings, and those with an Id must keep to the rules for it.
 */
#include <gtest/gtest.h>
#include <simdjson.h>
#include <zlib.h>

#include "city/server/SmallestRecord.h"
#include "engine/json/Json.h"
#include "tests/app/api/ops/AllRecords.h"
#include "tests/app/api/ops/RecordFiller.h"

namespace Zorvan {
namespace {

bool TravelsInJson(const RecordInfo& info) {
  return std::ranges::none_of(info.Fields(), [](const RecordInfo::Field& field) {
    return field.Info->Type->Kind == FieldKind::File;
  });
}

bool Reads(const RecordKind& kind, const std::string& json) {
  try {
    ReadJson(json, *kind.Info, kind.New().get());
    return true;
  } catch (const JsonError&) {
    return false;
  }
}

// Builds the object anew without one key: {"a":1,"b":2} without "a" becomes {"b":2}. Names are put
// back without escaping, so they must not need any. A key that isn't there changes nothing but the
// spacing.
std::string WithoutKey(const std::string& json, const std::string& key) {
  simdjson::dom::parser parser;
  std::string rest;
  for (const auto [name, value] : parser.parse(json).get_object()) {
    if (name == key) continue;
    rest += (rest.empty() ? "\"" : ",\"") + std::string(name) + "\":" + simdjson::minify(value);
  }
  return "{" + rest + "}";
}

// Every enumeration that stands in a record.
std::set<const EnumInfo*> AllEnums() {
  std::set<const EnumInfo*> enums;
  for (const RecordKind& kind : AllRecords()) {
    for (const RecordInfo::Field& field : kind.Info->Fields()) {
      const FieldType* type = field.Info->Type;
      while (type->Element) type = type->Element;
      if (type->Kind == FieldKind::Enum) enums.insert(&type->Enum());
    }
  }
  return enums;
}

TEST(AllRecordsTest, TravelUnchanged) {
  for (const RecordKind& kind : AllRecords()) {
    const RecordInfo& info = *kind.Info;
    SCOPED_TRACE(info.Name());
    if (!TravelsInJson(info)) continue;
    const auto sent = kind.New();
    const auto received = kind.New();
    RecordFiller().Fill(info, sent.get());
    // A filled record must not lack a required field, or the round trip would prove little.
    EXPECT_EQ(info.MissingField(sent.get()), "");
    ReadJson(WriteJson(info, sent.get(), JsonStyle::Indented), info, received.get());
    EXPECT_TRUE(info.Equal(sent.get(), received.get()));
    EXPECT_EQ(info.Hash(sent.get()), info.Hash(received.get()));
    EXPECT_EQ(info.Dump(sent.get()), info.Dump(received.get()));
  }
}

TEST(AllRecordsTest, CantBeReadWithoutTheirRequiredKeys) {
  for (const RecordKind& kind : AllRecords()) {
    SCOPED_TRACE(kind.Info->Name());
    if (!TravelsInJson(*kind.Info)) continue;
    const std::string smallest = SmallestRecordJson(*kind.Info);
    EXPECT_TRUE(Reads(kind, smallest)) << smallest;
    for (const RecordInfo::Field& field : kind.Info->Fields()) {
      // Reading must fail for a required key and succeed for any other, whether or not the
      // smallest JSON has it.
      EXPECT_EQ(Reads(kind, WithoutKey(smallest, field.Key)), !field.Info->Marks.IsRequired)
          << field.Key;
    }
  }
}

TEST(AllRecordsTest, DifferInEveryField) {
  for (const RecordKind& kind : AllRecords()) {
    const RecordInfo& info = *kind.Info;
    const auto one = kind.New();
    const auto other = kind.New();
    RecordFiller filler;
    for (const RecordInfo::Field& field : info.Fields()) {
      // The copy has the same count as the filler, so both records get the same value for this
      // field. The two are equal before each round, differ after the first Fill and are equal
      // again after the second. A field that Equal left out would fail the middle check.
      RecordFiller same = filler;
      filler.Fill(field, one.get());
      EXPECT_FALSE(info.Equal(one.get(), other.get())) << info.Name() << "." << field.Info->Name;
      same.Fill(field, other.get());
      EXPECT_TRUE(info.Equal(one.get(), other.get())) << info.Name() << "." << field.Info->Name;
    }
  }
}

TEST(AllRecordsTest, EnumerationsAreReadAsTheyAreWritten) {
  std::map<std::uint32_t, std::string> names;
  for (const EnumInfo* info : AllEnums()) {
    SCOPED_TRACE(info->Name);
    for (const EnumMember& member : info->Members) {
      // Both the text on the wire and the name of the member in the code must be understood.
      for (const std::string& text : {info->WireTextOf(member.Value), std::string(member.Name)}) {
        std::int32_t value = -1;
        EXPECT_TRUE(info->Read(text, value) && value == member.Value) << text;
      }
    }
    // An enumeration with the Id 0 is exempt from the checks below.
    if (!info->Id) continue;
    EXPECT_NE(info->Find(0), nullptr) << "0 always means success";
    // The emplace fails when an earlier enumeration has the same Id, and the message then names
    // that one.
    EXPECT_TRUE(names.emplace(info->Id, info->Name).second) << "shares " << names[info->Id];
    // The server knows two groups by older names.
    const std::string name = info->Name;
    if (name.starts_with("RealtimeSession") || name.starts_with("ZivazExpo")) continue;
    // The Id is the CRC-32 of the enumeration's name, so renaming one in the code breaks this
    // check.
    EXPECT_EQ(info->Id, crc32(0, reinterpret_cast<const Bytef*>(name.data()), name.size()));
  }
}

}  // namespace
}  // namespace Zorvan
