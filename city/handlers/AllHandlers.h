/*
 * Declares one registration function for each area of the city and runs them all against a single
 * Handlers object. Nothing is registered by including this header: the functions are only
 * declared, and AddAllHandlers is what calls them, one after the other. A new area therefore needs
 * two lines here, its declaration and its call; with the declaration alone the program still
 * builds, but the area's operations are not added.
 */
#pragma once

namespace Zorvan {

// Forward declarations are enough, since both classes are only passed on by reference; whoever
// includes this need not pull in the server or the content.
class CityContent;
class Handlers;

void AddAccountHandlers(Handlers& handlers);
void AddIdServiceHandlers(Handlers& handlers);
// The only one of these that is given the content, which is why AddAllHandlers has to ask its
// caller for it.
void AddDocumentHandlers(Handlers& handlers, const CityContent& content);
void AddSystemHandlers(Handlers& handlers);
void AddNoticeHandlers(Handlers& handlers);
void AddCharacterHandlers(Handlers& handlers);
void AddAvatarServerHandlers(Handlers& handlers);
void AddAvatarServiceHandlers(Handlers& handlers);
void AddContactHandlers(Handlers& handlers);
void AddInquiryHandlers(Handlers& handlers);
void AddPictureHandlers(Handlers& handlers);
void AddItemHandlers(Handlers& handlers);
void AddGiftHandlers(Handlers& handlers);
void AddBonusHandlers(Handlers& handlers);
void AddShopHandlers(Handlers& handlers);
void AddCurrencyHandlers(Handlers& handlers);
void AddCampaignHandlers(Handlers& handlers);
void AddRoomHandlers(Handlers& handlers);
void AddCustomRoomHandlers(Handlers& handlers);
void AddRelayHandlers(Handlers& handlers);
void AddPushHandlers(Handlers& handlers);
void AddLiveAreaHandlers(Handlers& handlers);
void AddPerformerListHandlers(Handlers& handlers);
void AddBoardHandlers(Handlers& handlers);
void AddFanHandlers(Handlers& handlers);
void AddStreamHistoryHandlers(Handlers& handlers);
void AddNpcHandlers(Handlers& handlers);
void AddTextEmoteHandlers(Handlers& handlers);
void AddConversationHandlers(Handlers& handlers);
void AddKaraokeRoomHandlers(Handlers& handlers);
void AddKaraokeSongHandlers(Handlers& handlers);
void AddKaraokeArchiveHandlers(Handlers& handlers);
void AddForumEventHandlers(Handlers& handlers);
void AddSpecialEventHandlers(Handlers& handlers);
void AddExpoHandlers(Handlers& handlers);
void AddRiddleRoomHandlers(Handlers& handlers);
void AddHalloweenHandlers(Handlers& handlers);

// Inline because the body stands in a header: included by two sources, a plain function would be
// defined twice and fail to link. The content is handed through as a reference, so it has to be
// loaded before this call.
inline void AddAllHandlers(Handlers& handlers, const CityContent& content) {
  AddAccountHandlers(handlers);
  AddIdServiceHandlers(handlers);
  AddDocumentHandlers(handlers, content);
  AddSystemHandlers(handlers);
  AddNoticeHandlers(handlers);
  AddCharacterHandlers(handlers);
  AddAvatarServerHandlers(handlers);
  AddAvatarServiceHandlers(handlers);
  AddContactHandlers(handlers);
  AddInquiryHandlers(handlers);
  AddPictureHandlers(handlers);
  AddItemHandlers(handlers);
  AddGiftHandlers(handlers);
  AddBonusHandlers(handlers);
  AddShopHandlers(handlers);
  AddCurrencyHandlers(handlers);
  AddCampaignHandlers(handlers);
  AddRoomHandlers(handlers);
  AddCustomRoomHandlers(handlers);
  AddRelayHandlers(handlers);
  AddPushHandlers(handlers);
  AddLiveAreaHandlers(handlers);
  AddPerformerListHandlers(handlers);
  AddBoardHandlers(handlers);
  AddFanHandlers(handlers);
  AddStreamHistoryHandlers(handlers);
  AddNpcHandlers(handlers);
  AddTextEmoteHandlers(handlers);
  AddConversationHandlers(handlers);
  AddKaraokeRoomHandlers(handlers);
  AddKaraokeSongHandlers(handlers);
  AddKaraokeArchiveHandlers(handlers);
  AddExpoHandlers(handlers);
  AddRiddleRoomHandlers(handlers);
  AddHalloweenHandlers(handlers);
  AddForumEventHandlers(handlers);
  AddSpecialEventHandlers(handlers);
}

}  // namespace Zorvan
