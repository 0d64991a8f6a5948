#pragma once

#include <functional>

#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/badge/BadgeRecords.h"

namespace Zorvan {

class Texture;
enum class UserContentType : std::int32_t;
struct ContentDescribeResponse;
struct Text2EmoteListResponse;
struct Text2EmoteTranscribeResponse;

// Badges, uploaded pictures, banned words and text emotes.
class NetworkClientContent : protected NetworkClientCore {
 public:
  static NetworkClientContent& Current();

  // The badges as the last successful request found them.
  const List<BadgeDetail>& BadgeList() const { return _badgeList; }
  // A caller that words a failure itself hears of it in place of the dialog.
  Task<List<BadgeDetail>> RequestBadgeListAsync(
      std::function<void(const BadgeListResponse&)> onFailed = nullptr, CancelToken token = {},
      RequestLevel level = RequestLevel::Block);
  Task<BadgeEquipResponse> RequestBadgeEquipAsync(String itemId, CancelToken token = {});
  Task<BadgeUnequipResponse> RequestBadgeUnEquipAsync(String itemId, CancelToken token = {});

  // Uploads a picture and makes it one of the player's own; the answer tells where it lies.
  Task<ContentDescribeResponse> RequestContentRegistration(const Texture& picture,
                                                           UserContentType contentType,
                                                           CancelToken token = {},
                                                           CallOptions options = {});

  // Whether a text holds a banned word.
  Task<bool> RequestCheckNgWord(String input, CancelToken token = {});

  // Transcribing and saving always give the answer back. The caller words the code for a banned
  // word; the dialog has shown any other.
  Task<Text2EmoteTranscribeResponse> RequestText2EmoteTranscribe(FileData audio,
                                                                 CancelToken token = {});
  Task<Text2EmoteListResponse> RequestText2EmoteSave(String value, Decimal id,
                                                     CancelToken token = {});
  Task<Text2EmoteListResponse> RequestText2EmoteDelete(Decimal id, CancelToken token = {});
  Task<Text2EmoteListResponse> RequestText2EmoteList(CancelToken token = {});

 private:
  List<BadgeDetail> _badgeList = std::vector<BadgeDetail>();
};

}  // namespace Zorvan
