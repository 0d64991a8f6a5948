/*
 * Describes a board with two users of the same state: the turns that run by themselves from
 * Initialize on, and the player who browses. _recommendsData is what both choose from,
 * _currentRecommendData is whom they have reached, and _signageTurn settles which of their
 * overlapping downloads may draw. The interact collider is active only while the player is near,
 * and is also disabled during a use.
 */
#pragma once

#include <optional>

#include "app/api/ops/building/BuildingRecords.h"
#include "app/ui/MainServices.h"
#include "app/world/interactables/InteractableObject.h"
#include "app/world/interactables/displays/InteractableRecommendDisplayCameraController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Texture.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class InteractableRecommendDisplayUI;
struct MasterRecommendDisplay;

// A signboard that shows a building's performers in turn, and leads to the one that the player
// picks.
class InteractableRecommendDisplay : public InteractableObject, private MainServices {
 public:
  using Recommend = BuildingRecommendListResponseRecommends;

  using InteractableObject::Initialize;
  // Call it once the elements are bound; it starts the request and the turns without waiting for
  // them.
  void Initialize(std::int32_t masterBuildingId, const MasterRecommendDisplay& data);
  // Of several calls the last one shows.
  Task<> SetLiverSignage(Recommend recommendLiverData);
  void SetLiverInfo(bool isOn);

  InteractableType Type() const override { return InteractableType::Display; }
  Objects InteractColliders() const override { return {_interactCollider}; }
  std::string ConfirmMessage() const override { return _confirmMessage; }
  // The question comes after the browsing instead, in the dialog about the move.
  bool SkipConfirmMessage() const override { return true; }

 protected:
  void OnDestroyed() override;
  void OnPlayerTriggerEnter() override { _interactCollider->SetActive(true); }
  void OnPlayerTriggerExit() override { _interactCollider->SetActive(false); }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  // Until there is a performer to show.
  Task<> ShowDefaultAsync(std::string key, CancelToken token);
  Task<> ShowInTurnAsync(std::int32_t masterBuildingId);
  // Takes the choice out of waiting, which holds those still to come in this round and is refilled
  // when empty.
  Recommend TakeNext(std::vector<Recommend>& waiting) const;
  void ShowCard(const Recommend& performer, std::shared_ptr<Texture> icon);
  // False: the user left without choosing.
  Task<bool> BrowseAsync(CancelToken token);
  // May be called again when the surface is gone, as happens at the end of a use.
  void StopBrowsing();

  ELEMENT(SceneObject, _interactCollider);
  ELEMENT(Renderer, _imageRenderer);
  ELEMENT(SceneObject, _signageLiveMark);
  ELEMENT(SceneObject, _liverInfo);
  ELEMENT(SceneObject, _liverLiveMark);
  ELEMENT(SpriteRenderer, _liverIcon);
  ELEMENT(WorldText, _liverNameText);
  ELEMENT(WorldText, _liveProfileText);
  ELEMENT(InteractableRecommendDisplayCameraController,
          _interactableRecommendDisplayCameraController);
  TUNED(std::shared_ptr<Texture>, _liverBackgroundTexture, nullptr);
  TUNED(std::shared_ptr<Texture>, _defaultLiverIcon, nullptr);
  // Metres.
  TUNED(float, _iconSize, 0.5f);
  TUNED(std::string, _confirmMessage, "");

  // Only while the player browses.
  Ref<InteractableRecommendDisplayUI> _interactableRecommendDisplayUI;
  // Filled once, from the server's answer; while it is empty the board cannot be used.
  std::vector<Recommend> _recommendsData;
  // Empty until the first turn or the first browsing, and the default picture may show only that
  // long.
  std::optional<Recommend> _currentRecommendData;
  int _signageTurn = 0;
  CancelSource _defaultPicture;
};

}  // namespace Zorvan
