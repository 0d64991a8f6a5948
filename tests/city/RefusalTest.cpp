#include <filesystem>
#include <set>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/AllOperations.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

// What the app tells in words of its own, or what is no trouble to the user. The same holds for all
// that happens on Pumpkin Lane.
constexpr std::int32_t NeedsNoSentence[] = {
    1602,    // no birth date yet: the app asks for it
    1603,    // too young
    15203,   // a stream that has ended already
    313604,  // a ticket has expired
    470102, 470203, 470204, 900202, 900207};  // whoever answers is busy, or heard a rude word

const EnumInfo* CodesOf(const OperationInfo& operation) {
  const RecordInfo::Field* field = operation.Response().Find("ResponseCode");
  if (!field) return nullptr;
  const FieldType& type = *field->Info->Type;
  return type.Kind == FieldKind::Enum ? &type.Enum() : &type.Element->Enum();
}

std::set<std::string, std::less<>> NamesIn(const std::string& code) {
  std::set<std::string, std::less<>> names;
  std::string name;
  for (const char letter : code + " ") {
    if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_') {
      name += letter;
    } else {
      names.insert(std::exchange(name, {}));
    }
  }
  return names;
}

// Without one, the app blames the connection. A handler answers the codes that its file names.
TEST(RefusalTest, WhateverAHandlerRefusesHasASentence) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& master = content->Master();
  int count = 0;
  for (const auto& file : std::filesystem::directory_iterator(InProject("/city/handlers"))) {
    const auto names = NamesIn(ReadFile(file.path()).value_or(""));
    for (const OperationInfo* operation : AllOperations()) {
      const EnumInfo* codes = names.contains(operation->Id) ? CodesOf(*operation) : nullptr;
      if (!codes || std::string_view(operation->Group) == "Halloween2023Api") continue;
      for (const EnumMember& code : codes->Members) {
        if (code.Value == 0 || !names.contains(code.Name) ||
            std::ranges::count(NeedsNoSentence, code.Value)) {
          continue;
        }
        const MasterError* error = FindId(master.MasterErrors, code.Value);
        EXPECT_TRUE(error && FindId(master.MasterErrorTexts, error->TextId.value_or(0)))
            << code.Value << " " << code.Name << " of " << operation->Id;
        ++count;
      }
    }
  }
  EXPECT_GT(count, 100) << "the handlers are elsewhere";
}

}  // namespace
}  // namespace Zorvan
