/*
 * Reads JSON into a record that has one field of each supported type and checks which values are
 * taken and which are refused. Kept reads a single member and writes the record again, so that a
 * row of the table compares text with text.
 */
#include <gtest/gtest.h>

#include "engine/json/Json.h"

namespace Zorvan::JsonReaderTests {

NUMBER_ENUM(Shade, (Light, 1), (Dark, 2));
// A Shade is written as its number, but a Mood as its text; when read, a Mood may come as either,
// so both "wild" and 2 end as "wild".
TEXT_ENUM(Mood, (Calm, 1, "calm"), (Wild, 2, "wild"));

struct Sample {
  RECORD(Sample,
         (int32_t, Count), (int64_t, Total), (double, Size), (Decimal, Price), (bool, IsOpen),
         (String, Name), (DateTime, At), (Uuid, Id), (Shade, Tint), (Mood, Feeling),
         (List<int32_t>, Steps), (std::optional<int32_t>, Rest), (TextMap, Notes));
};

namespace {

// What the record holds after reading one member, as JSON; empty when the member is refused.
std::string Kept(const std::string& member) {
  try {
    const std::string json = ToJson(FromJson<Sample>("{" + member + "}"));
    // The key keeps its quotes and its colon, such as "count": with everything around it, so that
    // it is found only as a member's name.
    const std::string key = member.substr(0, member.find(':') + 1);
    const std::size_t start = json.find(key) + key.size();
    // A list or map ends with its first closing bracket, which belongs to the value, and anything
    // else ends before the next comma or brace. New cases therefore can't have nested lists, or
    // commas and braces inside a text.
    const bool isList = json[start] == '[' || json[start] == '{';
    return json.substr(start, json.find_first_of(isList ? "]}" : ",}", start) + isList - start);
  } catch (const JsonError&) {
    return "";
  }
}

TEST(JsonReaderTest, TakesValuesOfTheFieldsTypeOnly) {
  const struct {
    std::string Member, Kept;
  } cases[] = {
      {R"("count":-7)", "-7"},
      {R"("count":7.0)", "7"},
      {R"("count":7.5)", ""},
      {R"("count":3000000000)", ""},
      {R"("count":"7")", ""},
      {R"("count":7x)", ""},
      {R"("count":null)", ""},
      {R"("total":9223372036854775807)", "9223372036854775807"},
      {R"("total":9223372036854775808)", ""},
      {R"("size":1.5e3)", "1500"},
      {R"("size":1.5x)", ""},
      {R"("price":12345678901234567890.25)", "12345678901234567890.25"},
      {R"("price":1.2.3)", ""},
      {R"("price":25e-1)", "2.5"},
      {R"("price":5e-40)", "0." + std::string(28, '0')},
      {R"("price":0.)" + std::string(300, '0') + "5", "0." + std::string(28, '0')},
      {R"("isOpen":true)", "true"},
      {R"("isOpen":1)", ""},
      {R"("name":"\u3042\n\"")", "\"あ\\n\\\"\""},
      {R"("name":null)", "null"},
      {R"("name":7)", ""},
      {R"("at":"2026-04-01T03:00:00")", R"("2026-04-01T03:00:00.0000000")"},
      {R"("at":"yesterday")", ""},
      {R"("id":"0A0B0C0D-0000-0000-0000-000000000001")",
       R"("0a0b0c0d-0000-0000-0000-000000000001")"},
      {R"("id":"1")", ""},
      {R"("tint":2)", "2"},
      {R"("feeling":"wild")", R"("wild")"},
      {R"("feeling":2)", R"("wild")"},
      {R"("feeling":"sad")", ""},
      {R"("steps":[1,2])", "[1,2]"},
      {R"("steps":[])", "[]"},
      {R"("steps":[1,null])", ""},
      {R"("rest":null)", "null"},
      {R"("rest":0)", "0"},
      {R"("notes":{"b":"1","a":"2"})", R"({"b":"1","a":"2"})"},
      {R"("notes":{"b":1})", ""},
  };
  for (const auto& each : cases) EXPECT_EQ(Kept(each.Member), each.Kept) << each.Member;
}

TEST(JsonReaderTest, RefusesWhatIsNoObject) {
  for (const char* json : {"", " ", "null", "[]", "7", "{", "{}}", "{} 7", R"({"count":1,})"}) {
    EXPECT_THROW(FromJson<Sample>(json), JsonError) << json;
  }
  // Members that the record doesn't have are passed over, however deep they are, and spaces may
  // stand anywhere between the parts.
  EXPECT_EQ(FromJson<Sample>(R"( {"new":{"deep":[1,{}]}, "count" : 3} )").Count, 3);
}

}  // namespace

}  // namespace Zorvan::JsonReaderTests
