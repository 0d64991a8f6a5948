/*
 * Checks that short input which unfolds into many objects in memory is refused, and that a very
 * long text is laid out only in part. One table drives the JSON record, JSON value, template and
 * XML readers with the same steps: an opening, a small piece repeated up to a size, and an ending.
 */
#include <functional>

#include "app/ui/rich/XmlNode.h"
#include "engine/assets/TemplateNode.h"
#include "engine/json/Json.h"
#include "engine/json/JsonValue.h"
#include "engine/text/TextLayout.h"
#include "tests/support/AppTest.h"
#include "tests/support/BytesInUse.h"

namespace Zorvan {
namespace {

struct Row {
  RECORD(Row, (String, Name), (String, Text), (List<int64_t>, Places));
};
struct Rows {
  RECORD(Rows, (List<Row>, Items), (List<List<Row>>, Groups), (List<Box<Row>>, Boxes),
         (List<String>, Names), (TextMap, Texts));
};

// Adds whole pieces only, so the result can be longer than asked by up to one piece less a byte:
// "{}," up to 100 bytes gives 102. The piece must not be empty, or the loop would not end.
std::string Repeated(std::string_view piece, std::size_t bytes) {
  std::string text;
  while (text.size() < bytes) text += piece;
  return text;
}

TEST(UnfoldedBytesTest, AFewCharactersThatStandForMuchAreRefusedInTime) {
  const auto records = [](const std::string& json) { FromJson<Rows>(json); };
  const auto values = [](const std::string& json) { JsonValue::Parse(json); };
  const auto lines = [](const std::string& text) { TemplateNode::Parse(text); };
  const auto xml = [](const std::string& text) { XmlNode::Parse(text); };
  // Megabytes is the size at which a reader must refuse. In the JSON cases After holds a last item
  // without a comma, so that the whole stays well formed.
  const struct {
    std::function<void(const std::string&)> Read;
    std::size_t Megabytes;
    std::string Before, Piece, After;
  } cases[] = {{records, 5, R"({"items":[)", "{},", "{}]}"},
               {records, 10, R"({"groups":[)", "[],", "[]]}"},
               {records, 5, R"({"boxes":[)", "{},", "{}]}"},
               {records, 10, R"({"names":[)", R"("a",)", R"("a"]})"},
               {records, 10, R"({"texts":{)", R"("":"",)", R"("":""}})"},
               {values, 3, "[", "[],", "[]]"},
               {values, 3, "{", R"("":{},)", R"("":{}})"},
               {lines, 1, "", "a\n", ""},
               {lines, 2, "a ", "b=c ", ""},
               {xml, 2, "<a>", "<b/>", "</a>"},
               {xml, 2, "<a>", "<b c=''/>", "</a>"}};
  for (const auto& [read, megabytes, before, piece, after] : cases) {
    SCOPED_TRACE(before + piece);
    // Five megabytes of "{}," are about 1.7 million items. The same form at 100,000 bytes must be
    // read, which shows that the size is refused and not the syntax.
    EXPECT_THROW(read(before + Repeated(piece, megabytes << 20) + after), std::exception);
    EXPECT_NO_THROW(read(before + Repeated(piece, 100'000) + after));
  }
}

class LongTextTest : public AppTest {};

TEST_F(LongTextTest, ATextWithoutEndIsDrawnInPart) {
  const std::size_t before = BytesInUse();
  // The piece has 8 bytes, so this is 1,048,576 words in 8 MB of text. The layout may keep less
  // than 40 MB for it.
  const TextLayout layout(Repeated("lantern ", 8 << 20), {}, 800);
  EXPECT_LT(BytesInUse(), before + (40 << 20));
  EXPECT_GT(layout.Lines().size(), 100u);
  // The end of the text lies past the part that was laid out, so the caret there has no width.
  EXPECT_FALSE(layout.CaretAt(8 << 20).Width > 0);
}

}  // namespace
}  // namespace Zorvan
