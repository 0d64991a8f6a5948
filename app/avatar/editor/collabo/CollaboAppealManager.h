#pragma once

#include "app/avatar/editor/collabo/CollaboData.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Keeps a hidden banner for each collaboration that is open now.
class CollaboAppealManager : public Component {
 public:
  std::shared_ptr<CollaboDataBase> CollaboDatas;

  void SetAppear(bool isON, std::int64_t collaboId);
  // Empty for an unknown one.
  std::string GetThumbnailPath(std::int64_t collaboId) const;
  const std::vector<std::int64_t>& GetOpenCollaboIds() const { return _openCollabIds; }

 protected:
  void OnCreate() override;
  void OnFirstFrame() override { KeepUpToDateAsync().Forget(); }

 private:
  Task<> KeepUpToDateAsync();
  void Rebuild();

  ELEMENT(SceneObject, _content);
  DateTime _nextUpdate;
  std::vector<std::int64_t> _openCollabIds;
};

}  // namespace Zorvan
