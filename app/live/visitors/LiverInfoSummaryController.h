#pragma once

#include <vector>

#include "app/live/visitors/LiverInfoSummaryScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct LiverListenersResponse;

// Three totals of a performer: visitors, gifts and fans. It loads by itself when it first shows.
class LiverInfoSummaryController : public Component {
 public:
  // An answer that comes before the panel was ever shown is dropped.
  void SetLiverListenersResponse(const LiverListenersResponse& response);
  void SetData(std::vector<LiverInfoSummaryScrollData> rows);

 protected:
  void OnCreate() override;
  void OnFirstFrame() override { LoadAsync().Forget(); }

 private:
  Task<> LoadAsync();
  Task<> ShowAsync(std::int32_t visitors, std::int32_t el);

  bool _awaked = false;

  ELEMENT(SceneObject, _rtBase);
  ELEMENT(LoopList<LiverInfoSummaryScrollItem>, _scroll);
  ELEMENT(Text, _helpText);
};

}  // namespace Zorvan
