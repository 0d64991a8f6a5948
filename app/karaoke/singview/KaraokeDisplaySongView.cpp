/*
 * Runs the page that is seen during a song: title, singer, lyrics, guide melody and a warning when
 * the song fails to load. Init ties it to the song models, whose events do the rest: the next
 * reservation fills in the texts and starts the wait for the lyrics, a successful start brings
 * that model's melody, and the finish hides the song's part. Whether something is loading is asked
 * in each frame instead.
 */
#include "app/karaoke/singview/KaraokeDisplaySongView.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/KaraokeSongViewParam.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Wait.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldCanvas.h"

namespace Zorvan {

namespace {

// The song's title has come by then.
constexpr double DisplayLyricsSeconds = 3;
constexpr float BeforeThePage = 4;

}  // namespace

void KaraokeDisplaySongView::Init(const std::vector<KaraokeSongModelBase*>& models,
                                  std::shared_ptr<RenderTexture> lyricTexture) {
  // Sets the caption once, since OnEachFrame touches it only when the state changes.
  ShowLoading(false);
  LocalizedText::Show(_lyricLoadFailedText, Texts::KaraokeLyricsFailedText);
  _songUI->SetActive(false);
  _lyricLoadFailedWarningRoot->SetActive(false);
  AddLyricScreen(std::move(lyricTexture));
  bool hasMelody = false;
  for (KaraokeSongModelBase* model : models) {
    if (!model) continue;
    // The first model that exists prepares the melody view; the others hand over their melody when
    // their song starts.
    if (!std::exchange(hasMelody, true)) _guideMelodyView->Init(model->GuideMelodyModel());
    BindModel(*model);
  }
  _guideMelodyView->SetActiveBar(true);
}

void KaraokeDisplaySongView::AddLyricScreen(std::shared_ptr<RenderTexture> lyricTexture) {
  // _lyricScreen then stays empty, which ShowLyricsLaterAsync checks for.
  if (!lyricTexture) return;
  const auto material = Material::Create("Unlit", "lyrics");
  material->EnableKeyword(Material::AlphaBlend);
  material->SetFloat("_Clamp", 1);
  material->SetRenderTexture("_MainTex", lyricTexture);
  SceneObject* screen = SceneObject::Create("lyrics", _lyricImg);
  const Vector2 place = RectTransform::Of(_lyricImg)->Size();
  // The smaller ratio fits the whole picture in and keeps its shape. A texture of 960 by 540 in a
  // place of 800 by 400 gets about 0.741, and so 711 by 400.
  const float scale = std::min(place.X / static_cast<float>(lyricTexture->Width()),
                               place.Y / static_cast<float>(lyricTexture->Height()));
  screen->SetLocalPose({0, 0, -BeforeThePage}, {},
                       {lyricTexture->Width() * scale, lyricTexture->Height() * scale, 1});
  _lyricScreen = screen->Add<MeshRenderer>(Mesh::Quad(), material);
  // One above the page's order, so that the lyrics are drawn over it.
  if (const auto* page = GetInParents<WorldCanvas>())
    _lyricScreen->SortingOrder = page->SortingOrder + 1;
  // Off until ShowLyricsLaterAsync turns it on.
  _lyricScreen->SetEnabled(false);
}

void KaraokeDisplaySongView::OnEachFrame() {
  const bool isLoading = std::ranges::any_of(_models, [](const auto& kept) {
    // A model that is gone counts as not loading.
    const auto model = kept.lock();
    return model && model->IsLoading();
  });
  if (isLoading != _isLoading) ShowLoading(isLoading);
}

void KaraokeDisplaySongView::ShowLoading(bool isLoading) {
  _isLoading = isLoading;
  const LocalizedText::CatalogueText loading = Texts::KaraokeSongLoadingText;
  LocalizedText::Show(_nowSingingText, isLoading ? loading : Texts::KaraokeNowSingingText);
}

void KaraokeDisplaySongView::BindModel(KaraokeSongModelBase& model) {
  // Held weakly, so that this page does not keep a model alive.
  _models.push_back(model.weak_from_this());
  model.OnPlayNextReservation().Subscribe(this, [this](const ReservationInfo& reservation) {
    _lyricLoadFailedWarningRoot->SetActive(false);
    UpdateSingingView(reservation);
  });
  model.OnStartSongSuccess().Subscribe(this, [this, &model] {
    _guideMelodyView->SetModel(model.GuideMelodyModel());
    _lyricLoadFailedWarningRoot->SetActive(false);
  });
  model.OnSongLoadFailed().Subscribe(this, [this](bool isSinger) {
    // Only those who listen see the warning here, not the singer.
    if (!isSinger) _lyricLoadFailedWarningRoot->SetActive(true);
  });
  model.OnFinishSong().Subscribe(this, [this] {
    _lyricLoadFailedWarningRoot->SetActive(false);
    _songUI->SetActive(false);
    _guideMelodyView->OnFinishKaraokePlayer();
  });
}

void KaraokeDisplaySongView::UpdateSingingView(const ReservationInfo& reservation) {
  ShowLyricsLaterAsync().Forget();
  const MasterKaraokeSong* song = GetSongData(reservation);
  _songNameText->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  // Lets go of the former singer, whose name could still arrive.
  _disposable.Clear();
  reservation.CharacterName->Subscribe(
      _disposable, [this](const std::string& name) { _userNameText->SetPlainText(name); });
  reservation.UserIconUrl->Subscribe(_disposable, [this](const std::string& url) {
    PictureSlot::Show(_userIcon, PictureSource::UserIcon(url));
  });
  // The guide melody belongs to scored songs only.
  _guideMelodyRoot->SetActive(reservation.Settings->IsRankingMode);
}

Task<> KaraokeDisplaySongView::ShowLyricsLaterAsync() {
  // Each call takes a new number, and only the newest may show the lyrics. If a second song
  // follows after one second, the first wait ends with 1 against 2 and does nothing, and the
  // lyrics come three seconds after the second call.
  const int latest = ++_latestLyrics;
  if (_lyricScreen) _lyricScreen->SetEnabled(false);
  _songUI->SetActive(true);
  co_await Delay(DisplayLyricsSeconds, LifeToken());
  if (latest == _latestLyrics && _lyricScreen) _lyricScreen->SetEnabled(true);
}

}  // namespace Zorvan
