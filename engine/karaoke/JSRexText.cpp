/*
 * Shows a song's title, its words in two rows that fill as they are sung, and dots that count down
 * to a new stretch. Show takes the sheet, and Plan settles once which row each line gets and from
 * when until when. OnLateFrame then asks the player for the time, has the lines that are near
 * painted on a worker and sets up the quads for that moment. The quads come from OnCreate, so that
 * must run before Show.
 */
#include "engine/karaoke/JSRexText.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/karaoke/JSKaraokePlayer.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

namespace {

// Milliseconds. After a pause this long both lines come together, and dots count down.
constexpr float LongPause = 6'000, LongPauseLead = 4'000;
// A row stays empty for at least LineChange after its line is sung. A line with no successor in
// its row stays for LineStays.
constexpr float LineChange = 200, LineStays = 1'500;
constexpr int CountedDots = 3;
constexpr float TitleStays = 7'000, TitleFade = 400;
// While one line is sung the next ones are painted.
constexpr float PaintedAhead = 5'000;

// From the middle of the picture, in its pixels, y up.
constexpr float RowHeights[] = {-90, -235};
constexpr float SideMargin = 40, DotSize = 26;

std::shared_ptr<Material> TelopMaterial() {
  auto material = Material::Create("Unlit", "telop");
  material->EnableKeyword(Material::AlphaBlend);
  material->SetFloat("_Clamp", 1);
  return material;
}

// Radii of 23 and 18 leave a rim of 5 pixels in the edge colour.
std::shared_ptr<Texture> PaintDot() {
  constexpr int side = 48;
  Painter painter(side, side);
  const SongColors colors;
  painter.Circle({side / 2.f, side / 2.f}, side / 2.f - 1, colors.Edge);
  painter.Circle({side / 2.f, side / 2.f}, side / 2.f - 6, colors.SungText);
  return painter.ToTexture();
}

}  // namespace

Ref<JSRexText>& JSRexText::Instance() {
  static AppStatic<Ref<JSRexText>> instance;
  return *instance;
}

void JSRexText::NameMembers(NamedMembers<JSRexText>& members) {
  members.Add("playTime", &JSRexText::playTime);
  members.Add("karaokePlayer", &JSRexText::karaokePlayer);
  members.Add("titleMaterials", &JSRexText::titleMaterials);
  members.Add("lyricsMaterials", &JSRexText::lyricsMaterials);
}

void JSRexText::OnCreate() {
  Instance() = this;
  _screen = SceneObject::Create("screen", Owner());
  titleMaterials = {TelopMaterial()};
  _title = AddQuad("title", titleMaterials.front());
  for (const char* name : {"upper line", "lower line"}) {
    lyricsMaterials.push_back(TelopMaterial());
    const auto material = lyricsMaterials.back();
    // Both quads of a row share a material, so one texture serves them; which part each one shows
    // is set in its own properties.
    _rows.push_back({AddQuad(name, material), AddQuad(std::string(name) + " sung", material)});
  }
  const auto dot = TelopMaterial();
  dot->SetMainTexture(PaintDot());
  for (int i = 0; i < CountedDots; ++i) _dots.push_back(AddQuad("dot", dot));
}

MeshRenderer* JSRexText::AddQuad(const std::string& name, std::shared_ptr<Material> material) {
  auto* quad = SceneObject::Create(name, _screen)->Add<MeshRenderer>(Mesh::Quad(), std::move(material));
  // Hidden until one of the Show methods has something to put on it.
  quad->SetEnabled(false);
  return quad;
}

void JSRexText::Show(SongSheet sheet, JSKaraokePlayer* player) {
  karaokePlayer = player;
  Plan(sheet.Lines);
  const Ref<JSRexText> self = this;
  StartTask([self, sheet = std::move(sheet)]() -> Task<> {
    const auto picture = co_await OnWorker([sheet] { return PaintSongTitle(sheet, {}); });
    // The object may have been destroyed while the worker painted.
    if (!self) co_return;
    self->titleMaterials.front()->SetMainTexture(picture);
    self->_title->Owner()->SetLocalScale(
        {static_cast<float>(picture->Width()), static_cast<float>(picture->Height()), 1});
  }).Forget();
}

// Take lines sung at 10000 to 13000, 13500 to 16000 and 16500 to 19000. The first two get rows 0
// and 1 and both appear at 6000, 4000 before the stretch. The third goes to row 0, free from
// 13200, and so the first one's end is cut from 14500 to 13200.
void JSRexText::Plan(const List<SongLine>& lines) {
  _lines.clear();
  int row = 0;
  float stretch = 0;
  for (const SongLine& words : lines) {
    const float at = static_cast<float>(words.At);
    const bool isFirst = _lines.empty() || at - _lines.back().Words.End > LongPause;
    if (isFirst) row = 0, stretch = at;
    // The row is free once the line before in it has been sung.
    const Line* before = nullptr;
    // The loop runs to the end on purpose: the last match is the latest line in that row.
    for (const Line& line : _lines) {
      if (line.Row == row) before = &line;
    }
    const float free = before ? before->Words.End + LineChange : 0;
    _lines.push_back({.Words = words,
                      .Row = row,
                      .From = std::max(free, stretch - LongPauseLead),
                      .Until = words.End + LineStays,
                      .IsFirst = isFirst,
                      .Painting = std::nullopt});
    row = 1 - row;
  }
  // A second pass, since a line's end depends on the start of a later one. Afterwards a line is
  // gone by the time its successor in the row appears.
  for (std::size_t i = 0; i < _lines.size(); ++i) {
    for (std::size_t next = i + 1; next < _lines.size(); ++next) {
      if (_lines[next].Row != _lines[i].Row) continue;
      _lines[i].Until = std::min(_lines[i].Until, _lines[next].From);
      break;
    }
  }
}

void JSRexText::OnLateFrame() {
  if (karaokePlayer) playTime = karaokePlayer->DrawTime() / 1000.f + Lead;
  FitCamera();
  const float now = playTime * 1000;
  for (Line& line : _lines) {
    // A line due at 13200 is painted from 8200 on. Outside this window its picture is let go, and
    // it is painted anew if the time comes back.
    const bool isNear = now > line.From - PaintedAhead && now < line.Until;
    if (!isNear) line.Painting.reset();
    if (isNear && !line.Painting)
      line.Painting = OnWorker([words = line.Words] { return PaintSongLine(words, {}); });
  }
  ShowTitle(now);
  for (int row = 0; row < static_cast<int>(_rows.size()); ++row) ShowRow(row, now);
  ShowDots(now);
}

void JSRexText::FitCamera() {
  const auto* camera = GetInParents<Camera>();
  if (!camera) return;
  const float distance = Owner()->LocalPosition().Z;
  // Half of what the camera sees in height at this distance. Dividing by 360 turns degrees into
  // radians and halves the angle: 60 degrees at distance 10 give about 5.77.
  const float halfHeight =
      camera->IsOrthographic
          ? camera->OrthographicSize
          : distance * std::tan(camera->FieldOfView * std::numbers::pi_v<float> / 360);
  // In a picture of another shape all words still fit.
  const float scale =
      std::min(2 * halfHeight / SongScreenHeight, 2 * halfHeight * camera->Aspect() / SongScreenWidth);
  _screen->SetLocalScale({scale, scale, scale});
}

void JSRexText::ShowTitle(float now) {
  const float end = _lines.empty() ? std::numeric_limits<float>::max() : _lines.front().From;
  const float rest = std::min(TitleStays, end) - now;
  const bool isShown = rest > 0 && titleMaterials.front()->MainTexture();
  _title->SetEnabled(isShown);
  if (isShown) {
    // The nearer end decides, so one formula fades in and out: 100 ms after the start gives 0.25,
    // and 200 ms before the end 0.5.
    const float shown = std::clamp(std::min(now, rest) / TitleFade, 0.f, 1.f);
    _title->Properties().SetColor("_Color", Color::White().WithAlpha(shown));
  }
}

void JSRexText::ShowRow(int number, float now) {
  const Row& row = _rows[number];
  // Both go off first, so that each way out below leaves the row empty.
  row.Ahead->SetEnabled(false);
  row.Sung->SetEnabled(false);
  for (const Line& line : _lines) {
    if (line.Row != number || now < line.From || now >= line.Until) continue;
    // A picture that is not ready leaves the row blank for this frame instead of holding it up.
    if (!line.Painting || line.Painting->Status() != TaskStatus::Succeeded) return;
    const SongLinePicture& picture = line.Painting->Result();
    lyricsMaterials[number]->SetMainTexture(picture.Picture);
    Place(row, number, picture, picture.FilledAt(now));
    return;
  }
}

void JSRexText::Place(const Row& row, int number, const SongLinePicture& picture, float filled) {
  const float width = static_cast<float>(picture.Picture->Width());
  // The picture holds the line twice, one above the other, so a row is half as high.
  const float height = picture.Picture->Height() / 2.f;
  // The upper line stands on the left, the lower one on the right.
  const float room = SongScreenWidth / 2 - SideMargin;
  const float left = number == 0 ? -room : room - width;
  const auto show = [&](MeshRenderer* quad, float from, float to, float bottom) {
    quad->SetEnabled(to > from);
    quad->Properties().SetVector("_MainTex_ST", {to - from, 0.5f, from, bottom});
    // A quad sits by its middle. With a width of 800 and a quarter filled, the sung part is
    // centred 100 from the left edge and the rest 500.
    quad->Owner()->SetLocalPosition({left + (from + to) / 2 * width, RowHeights[number], 0});
    // The small minimum keeps the scale from becoming zero when a part is empty.
    quad->Owner()->SetLocalScale({std::max((to - from) * width, 0.001f), height, 1});
  };
  show(row.Sung, 0, filled, 0);
  show(row.Ahead, filled, 1, 0.5f);
}

void JSRexText::ShowDots(float now) {
  int shown = 0;
  for (const Line& line : _lines) {
    const float rest = line.Words.At - now;
    // One dot for each second begun: 2300 ms before the line shows three, 900 ms shows one. Lines
    // within a stretch get none.
    if (line.IsFirst && rest > 0 && rest <= CountedDots * 1000) shown = std::ceil(rest / 1000);
  }
  for (int i = 0; i < CountedDots; ++i) {
    _dots[i]->SetEnabled(i < shown);
    const float x = -SongScreenWidth / 2 + SideMargin + DotSize * (0.5f + 1.4f * i);
    _dots[i]->Owner()->SetLocalPosition({x, RowHeights[0] + 100, 0});
    _dots[i]->Owner()->SetLocalScale({DotSize, DotSize, 1});
  }
}

}  // namespace Zorvan
