/*
 * Declares the requests for the Expo (items, tutorial progress and the presentation with its
 * questions) and for the Halloween game. A caller takes the shared object from Current, starts a
 * request and awaits the task it gets back; the cancel token may be left out. The Halloween game
 * is played across several calls, and ending it or reporting that it was shared needs the id of
 * the game session. NetworkClientCore is inherited as protected, so callers reach the named
 * requests here but not the general request functions below them.
 */
#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// The underlying type is fixed here, so the answers can be passed by value without the enumerators
// being known. It has to match the type in the full definition.
enum class EnumZivazExpoVirtualCpsQuestion1Choice : std::int32_t;
enum class EnumZivazExpoVirtualCpsQuestion2Choice : std::int32_t;
// Declarations are enough to name a Task of these records. Code that awaits such a task needs the
// full definition.
struct Halloween2023GameEndResponse;
struct Halloween2023GameNotifySnsSharedResponse;
struct Halloween2023GameStartResponse;
struct Halloween2023GameUseItemResponse;
struct Halloween2023GetUserInfoResponse;
struct ItemDetails;
struct ZivazExpoTutorialProgressShowResponse;
struct ZivazExpoVirtualCpsResultResponse;
struct ZivazExpoVirtualCpsShowAggregateResponse;

// The Expo and the Halloween game.
class NetworkClientExpo : protected NetworkClientCore {
 public:
  static NetworkClientExpo& Current();

  Task<List<ItemDetails>> RequestExpoItemAdd(std::vector<std::int32_t> itemIds,
                                             CancelToken token = {});

  // How far the player came in the tutorial, and where they stood. The rotation is in degrees.
  Task<> RequestSaveExpoTutorialProgress(std::int32_t masterExpoTutorialTextId, Vector3 position,
                                         Vector3 eulerRotation,
                                         RequestLevel requestLevel = RequestLevel::Silent,
                                         CancelToken token = {});
  Task<ZivazExpoTutorialProgressShowResponse> RequestShowExpoTutorialProgress(
      RequestLevel requestLevel = RequestLevel::Block, CancelToken token = {});
  Task<> RequestCompleteExpoTutorial(CancelToken token = {});

  // The presentation with two questions, whose answers lead to one of three futures.
  Task<std::int32_t> RequestVirtualCpsGetCount(CancelToken token = {});
  // Both answers travel in one call, so the caller has to hold the first until the second is
  // given.
  Task<ZivazExpoVirtualCpsResultResponse> RequestVirtualCpsResult(
      EnumZivazExpoVirtualCpsQuestion1Choice question1Choice,
      EnumZivazExpoVirtualCpsQuestion2Choice question2Choice, CancelToken token = {});
  Task<ZivazExpoVirtualCpsShowAggregateResponse> RequestVirtualCpsShowAggregate(
      CancelToken token = {});

  // Refusals of the game have dialogs of their own, most of which lead to the player's room.
  Task<Halloween2023GameStartResponse> Halloween2023GameStartAsync(CancelToken token = {});
  Task<Halloween2023GameUseItemResponse> Halloween2023GameUseItemAsync(String itemId,
                                                                       CancelToken token = {});
  // The points are handed over only here, with the session they belong to; starting a game and
  // using an item take no session id.
  Task<Halloween2023GameEndResponse> Halloween2023GameEndAsync(String gameSessionId,
                                                               std::int32_t eventPoint,
                                                               CancelToken token = {});
  Task<Halloween2023GameNotifySnsSharedResponse> Halloween2023GameNotifySnsSharedAsync(
      String gameSessionId, CancelToken token = {});
  Task<Halloween2023GetUserInfoResponse> Halloween2023GetUserInfoAsync(std::vector<String> userIds,
                                                                       CancelToken token = {});

 private:
  // TRequest follows from the operation, so a request may be written as a braced list of fields at
  // the call.
  template <class TRequest, class TResponse>
  static Task<TResponse> CallHalloween(const Operation<TRequest, TResponse>& operation,
                                       TRequest request, CancelToken token);
};

}  // namespace Zorvan
