#include "app/api/facade/NetworkClientContent.h"

#include <stdexcept>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/badge/BadgeApi.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/content/UserContentType.h"
#include "app/api/ops/ngword/NgWordApi.h"
#include "app/api/ops/textemote/Text2EmoteApi.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

String ContentNameOf(UserContentType contentType) {
  switch (contentType) {
    case UserContentType::ProfileIcon:
      return "ProfileIconImage";
    case UserContentType::ProfileHeader:
      return "ProfileHeaderImage";
  }
  throw std::out_of_range("contentType " + NameOf(contentType));
}

constexpr CallOptions BannedWordToCaller{.OnError = CodePolicy::ShowAndReturn,
                                         .Accept = Text2EmoteResponseCode::_900302};

}  // namespace

NetworkClientContent& NetworkClientContent::Current() { return Client(); }

Task<List<BadgeDetail>> NetworkClientContent::RequestBadgeListAsync(
    std::function<void(const BadgeListResponse&)> onFailed, CancelToken token, RequestLevel level) {
  const BadgeListResponse response =
      co_await Call(BadgeApi::BadgeListPost, {.Limit = 100, .Offset = 0}, token,
                    {.Level = level, .OnError = onFailed ? CodePolicy::Return : CodePolicy::Show});
  if (response.ResponseCode != BadgeResponseCode::SUCCESS) {
    onFailed(response);
    throw Canceled();
  }
  _badgeList = response.Details.Items();
  co_return response.Details;
}

Task<BadgeEquipResponse> NetworkClientContent::RequestBadgeEquipAsync(String itemId,
                                                                      CancelToken token) {
  return Call(BadgeApi::BadgeEquipPost, {.ItemId = itemId}, token);
}

Task<BadgeUnequipResponse> NetworkClientContent::RequestBadgeUnEquipAsync(String itemId,
                                                                          CancelToken token) {
  return Call(BadgeApi::BadgeUnequipPost, {.ItemId = itemId}, token);
}

Task<ContentDescribeResponse> NetworkClientContent::RequestContentRegistration(
    const Texture& picture, UserContentType contentType, CancelToken token, CallOptions options) {
  const std::int32_t uploadedId = co_await Call<&ContentUploadResponse::TemporaryContentId>(
      ContentApi::ContentUploadPost, {.Data = {.Data = picture.EncodePng()}}, token, options);
  co_return co_await Call(ContentApi::ContentDescribePost,
                          {.TemporaryContentId = uploadedId,
                           .ContentName = ContentNameOf(contentType),
                           .ContentType = static_cast<std::int32_t>(contentType)},
                          token, options);
}

Task<bool> NetworkClientContent::RequestCheckNgWord(String input, CancelToken token) {
  return Call<&NgWordCheckResponse::IsInvalid>(NgWordApi::NgWordCheckPost, {.Text = input}, token);
}

Task<Text2EmoteTranscribeResponse> NetworkClientContent::RequestText2EmoteTranscribe(
    FileData audio, CancelToken token) {
  return Call(Text2EmoteApi::Text2EmoteTranscribePost, {.Audio = std::move(audio)}, token,
              BannedWordToCaller);
}

Task<Text2EmoteListResponse> NetworkClientContent::RequestText2EmoteSave(String value, Decimal id,
                                                                         CancelToken token) {
  return Call(Text2EmoteApi::Text2EmoteSavePost, {.Value = value, .Id = id}, token,
              BannedWordToCaller);
}

Task<Text2EmoteListResponse> NetworkClientContent::RequestText2EmoteList(CancelToken token) {
  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  return Call(Text2EmoteApi::Text2EmoteListPost,
              {.Limit = basic.GetValueInt("TEXT_EMOTE_SAVED_NUMBER", 10), .Offset = 0}, token);
}

Task<Text2EmoteListResponse> NetworkClientContent::RequestText2EmoteDelete(Decimal id,
                                                                           CancelToken token) {
  return Call(Text2EmoteApi::Text2EmoteDeletePost, {.Id = id}, token);
}

}  // namespace Zorvan
