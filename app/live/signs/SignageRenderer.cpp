/*
 * Draws pages of performers into a texture and keeps it current by two timers: one turns the page
 * every 10 seconds, the other asks for the list every 60. Both end in UpdateDisplay, which picks
 * the rows of the present page from _resultCache. The camera runs only while a hold from
 * _cameraUpdating is out, so a change of the picture has to take one. The page index and the last
 * answer outlast a stop.
 */
#include "app/live/signs/SignageRenderer.h"

#include <algorithm>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/UserLanguage.h"
#include "engine/assets/Template.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraCanvas.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

constexpr int PictureWidth = 600;
constexpr int PictureHeight = 800;
constexpr double PageSeconds = 10;
constexpr double LoadSeconds = 60;
constexpr double PictureFadeSeconds = 1;

}  // namespace

SignageRenderer* SignageRenderer::AddTo(MainSystem& mainSystem) {
  auto* renderer =
      SceneObject::Create("SignageRenderer", mainSystem.Owner())->Add<SignageRenderer>();
  renderer->Initialize(mainSystem);
  return renderer;
}

void SignageRenderer::Initialize(MainSystem& mainSystem) {
  // The first load has no earlier answer to go by; later ones pass on the request that the last
  // answer brought.
  _resultCache.NextRequest = nullptr;
  _renderCamera = SceneObject::Create("camera", Owner())->Add<Camera>();
  _renderCamera->Settings() = {.CullingMask = 0,
                               .Clear = CameraClear::Color,
                               .Background = Color::Rgb(0x17152e),
                               .PostProcessing = false,
                               .Target = RenderTexture::Create(PictureWidth, PictureHeight)};
  Canvas* canvas = Canvas::Create("content", 0, Owner());
  canvas->SetReferenceResolution({PictureWidth, PictureHeight});
  canvas->Owner()->Add<CameraCanvas>()->SetCamera(_renderCamera);
  _content = canvas->Owner();
  _page = Template::Instantiate<SignagePage>("Live/SignagePage", _content);
  // Only the stop is tied to the area. Starting again is up to whoever calls StartRender.
  mainSystem.PlayerData->CurrentAreaObservable().Subscribe(this,
                                                           [this](const Box<MasterArea>& area) {
                                                             if (!area) StopRender();
                                                           });
  UserLanguage().SubscribeChanges(this, [this] {
    _page->UpdateLocalizedTexts();
    UpdateDisplay();
  });
}

std::shared_ptr<RenderTexture> SignageRenderer::signageDisplayTexture() const {
  return _renderCamera->Target;
}

int SignageRenderer::totalPages() const {
  // Rounds up: 13 performers give 18 / 6 = 3 pages, none give 5 / 6 = 0.
  return static_cast<int>(livers().size() + MaxIconCountPerPage - 1) / MaxIconCountPerPage;
}

void SignageRenderer::StartRender() {
  _page->UpdateLocalizedTexts();
  _isActive = true;
  _content->SetActive(true);
  // Shows the last answer at once, until the new one comes.
  UpdateDisplay();
  LoadAsync().Forget();
}

void SignageRenderer::StopRender() {
  _isActive = false;
  // OnEachFrame returns early from now on, so it can't switch the camera off any more.
  _renderCamera->SetEnabled(false);
  _content->SetActive(false);
}

void SignageRenderer::OnEachFrame() {
  if (!_isActive) return;
  _renderCamera->SetEnabled(_cameraUpdating.IsAny());
  const double now = App::Current().Time().RealTime();
  if (now >= _nextPageChangeAt) {
    _nextPageChangeAt = now + PageSeconds;
    if (currentPageIndex != 0 || totalPages() > 1) ChangePageAsync().Forget();
  }
  if (now >= _nextDataLoadAt) LoadAsync().Forget();
}

Task<> SignageRenderer::LoadAsync() {
  const CancelToken life = LifeToken();
  // Set before the request goes out, or each frame until the answer would send another.
  _nextDataLoadAt = App::Current().Time().RealTime() + LoadSeconds;
  auto result = co_await NetworkClientLiver::Current().RequestLiverListForSignage(
      _resultCache.NextRequest, RequestLevel::Silent);
  // The renderer may be gone by now, so no member may be touched before this check of the local
  // token.
  if (life.IsCanceled()) co_return;
  _resultCache = std::move(result);
  UpdateDisplay();
}

Task<> SignageRenderer::ChangePageAsync() {
  const CancelToken life = LifeToken();
  // Holds the camera through both fades, until the coroutine ends.
  const auto updating = KeepCameraOn();
  const auto fadeTo = [this](float alpha) {
    return Animate(this, _page->Fade().Alpha, alpha, PictureFadeSeconds,
                   [this](float value) { _page->Fade().Alpha = value; })
        .Wait();
  };
  co_await fadeTo(0);
  // This may step past the last page; UpdateDisplay then goes back to 0. It happens at alpha 0, so
  // nobody sees the rows change.
  ++currentPageIndex;
  UpdateDisplay();
  co_await Delay(1, life);
  co_await fadeTo(1);
}

// What arrives while nobody can see a sign waits for the next start.
void SignageRenderer::UpdateDisplay() {
  if (!_isActive) return;
  // Has to come before the subtraction below, which is unsigned: if the list shrank from 13 to 4
  // on page 2, 4 - 12 would wrap around. With 13 rows, page 2 begins at 12 and shows 1.
  if (currentPageIndex >= totalPages()) currentPageIndex = 0;
  const std::vector<LiverListRow> rows(livers().begin(), livers().end());
  const std::size_t first = currentPageIndex * MaxIconCountPerPage;
  const std::size_t count = std::min<std::size_t>(rows.size() - first, MaxIconCountPerPage);
  _page->Show(std::span(rows).subspan(first, count), _resultCache.Response.StreamingLiverCount);
  KeepCameraOnAsync().Forget();
}

std::shared_ptr<void> SignageRenderer::KeepCameraOn() {
  // Takes effect now rather than in the next frame. After a stop the camera stays off, even with a
  // hold out.
  _renderCamera->SetEnabled(_isActive);
  return _cameraUpdating.Take();
}

Task<> SignageRenderer::KeepCameraOnAsync() {
  const auto updating = KeepCameraOn();
  co_await WaitUntil([this] { return !_page->IsLoading(); }, LifeToken());
  co_await Delay(1, LifeToken(), TimeKind::Unscaled);
}

}  // namespace Zorvan
