/*
 * Checks that a character's profile, whose avatar names its parts only inside the details text,
 * reaches the caller with a filled list of parts.
 */
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

using CharacterCallsTest = ClientFixture;

// The details name parts 7, 9 and 7 while avatarParts is empty. The result holds 7 and 9: the
// repeated part is dropped and the order of first appearance stays.
TEST_F(CharacterCallsTest, AProfileComesWithAnAvatarOfToday) {
  Serve(R"({"responseCode":"0","characterPublicProfile":{"userId":"u","characterId":"c",)"
        R"("characterCode":1,"characterName":"A","profile":"","iconPath":"","headerImagePath":"",)"
        R"("characterStatus":0,"contactStatus":2,"createdAt":"","avatar":{"avatarId":"a",)"
        R"("details":"{\"_equipItems\":[{\"_partsID\":7},{\"_partsID\":9},{\"_partsID\":7}]}",)"
        R"("avatarParts":[]}}})");
  const auto profile = ResultOf(Client->RequestCharacterGetProfileDetailAsync("c"));
  const List<AvatarPart>& parts = profile->Avatar->AvatarParts;
  ASSERT_EQ(parts.size(), 2u);
  EXPECT_EQ(parts[0].MasterItemId, 7);
  EXPECT_EQ(parts[1].MasterItemId, 9);
  EXPECT_EQ(profile->CharacterName, "A");
}

}  // namespace
}  // namespace Zorvan
