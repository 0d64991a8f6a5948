/*
 * Queues requests for photos and answers them one at a time from a single loop that reads on a
 * worker. Source wraps such a request for use by an image, and ReadAsync hands out the task
 * directly. The queue and the progress counts are shared between the callers and the loop.
 */
#include "app/media/album/AlbumReader.h"

#include "app/media/album/AlbumFolder.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

AlbumReader& AlbumReader::Current() {
  static const AppStatic<AlbumReader> reader;
  return *reader;
}

PictureSource AlbumReader::Source(const std::string& name, bool isThumbnail) {
  // The key differs for picture and thumbnail, so one can't be taken for the other.
  return PictureSource("album/" + name + (isThumbnail ? "/thumbnail" : ""),
                       [=](CancelToken token) -> Task<PictureSource::Loaded> {
                         PictureSource::Loaded loaded;
                         if (auto photo = co_await Current().ReadAsync(name, isThumbnail, token)) {
                           loaded.Sprite = std::make_shared<Sprite>(std::move(photo));
                         }
                         co_return loaded;
                       });
}

Task<std::shared_ptr<Texture>> AlbumReader::ReadAsync(std::string name, bool isThumbnail,
                                                      CancelToken token) {
  const CompletionSource<std::shared_ptr<Texture>> answer(token);
  _requests.push_back({std::move(name), isThumbnail, answer});
  // Only the request that lifts the count from 0 to 1 starts the loop. Later ones just join the
  // queue, until the loop has emptied it and set the count back to 0.
  if (++_progress.totalCount == 1) WorkAsync().Forget();
  return answer.GetTask();
}

Task<> AlbumReader::WorkAsync() {
  while (!_requests.empty()) {
    // Taken out of the queue before the wait below, during which ReadAsync may add more requests.
    const Request next = std::move(_requests.front());
    _requests.pop_front();
    if (!next.Answer.IsPending()) continue;
    auto photo = co_await OnWorker(
        [album = AlbumFolder::Current(), name = next.Name, isThumbnail = next.IsThumbnail] {
          return album.Read(name, isThumbnail);
        });
    ++_progress.processedCount;
    next.Answer.TrySetResult(std::move(photo));
  }
  _progress = {};
}

}  // namespace Zorvan
