#include "players/ranking/parts/ranking_pyramid.h"

#include <cmath>
#include <numbers>

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "engine/ui/theme.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PyramidPicture)
VELDEN_COMPONENT(PyramidViewBaseController)

namespace {

String RateText(std::uint32_t hundredths) { return Format("{0}%", static_cast<float>(hundredths) / 100); }
std::uint32_t RoundedUp(std::uint32_t rate) { return (rate + 9) / 10 * 10; }

// At this part of the pyramid's height, from its top.
void Place(GameObject& mark, float part) {
  mark.transform.anchorMin.y = mark.transform.anchorMax.y = 1 - part;
  mark.transform.anchoredPosition.y = 0;
}

}  // namespace

Color PyramidPicture::ColorOf(int step) {
  constexpr Color Colors[] = {theme::DarkGold, theme::Crimson, theme::Violet, theme::Sky, theme::Jade};
  return Colors[step % std::ssize(Colors)];
}

// A tower of terraces. Each has a golden ledge, lit windows and two faces, the left one in the light.
void PyramidPicture::Draw(const Brush& brush) {
  constexpr float Gap = 14, Overhang = 12, Gleam = 0.16f, Apart = 104, Frame = 5;
  constexpr Color Light{1, 1, 1, 1}, Shadow{0.72f, 0.72f, 0.8f, 1};
  Shape shape;
  const Area& area = brush.area;
  float middle = area.x + area.width / 2, height = area.height / static_cast<float>(std::max(steps, 1));
  auto halfWidth = [&](float depth) { return area.width / 2 * depth / area.height; };
  // From the middle to one side, between two depths below the top.
  auto addFace = [&](float side, float top, float topWidth, float bottom, float bottomWidth, const Color& face) {
    Rgba color = Rgba::Of(face.r, face.g, face.b, face.a);
    Rgba lit = Rgba::Of(face.r + Gleam, face.g + Gleam, face.b + Gleam, face.a);
    auto first = static_cast<std::uint32_t>(shape.vertices.size());
    float y = area.y + area.height;
    shape.vertices.push_back({middle, y - top, 0, 0, lit});
    shape.vertices.push_back({middle + side * topWidth, y - top, 0, 0, lit});
    shape.vertices.push_back({middle + side * bottomWidth, y - bottom, 0, 0, color});
    shape.vertices.push_back({middle, y - bottom, 0, 0, color});
    shape.indices.insert(shape.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
  };
  auto addArch = [&](float x, float foot, float half, float wall, Color color) {
    constexpr int Corners = 8;
    auto first = static_cast<std::uint32_t>(shape.vertices.size());
    auto add = [&](float aside, float up) {
      shape.vertices.push_back(
          {x + aside, area.y + area.height - foot + up, 0, 0, Rgba::Of(color.r, color.g, color.b, 1)});
    };
    add(-half, 0);
    add(half, 0);
    for (int i = 0; i <= Corners; ++i) {
      float turn = std::numbers::pi_v<float> * static_cast<float>(i) / Corners;
      add(half * std::cos(turn), wall + half * std::sin(turn));
    }
    for (std::uint32_t i = 1; i + 1 < Corners + 3; ++i)
      shape.indices.insert(shape.indices.end(), {first, first + i, first + i + 1});
  };
  for (int i = 0; i < steps; ++i) {
    float top = height * static_cast<float>(i) + (i ? Gap : 0), bottom = height * static_cast<float>(i + 1);
    for (float side : {-1.f, 1.f}) {
      Color shade = side < 0 ? Light : Shadow;
      addFace(side, top, halfWidth(top), bottom, halfWidth(bottom) - Overhang, ColorOf(i) * shade);
      float ledge = halfWidth(bottom) + Overhang;
      addFace(side, bottom, ledge, bottom + Gap, ledge, theme::Gold * shade);
      float foot = std::lerp(bottom, top, 0.3f), tall = height * 0.18f, half = std::min(height * 0.1f, 18.0f);
      for (float x = Apart / 2; x + half + Overhang * 2 < halfWidth(foot - tall - half); x += Apart) {
        addArch(middle + side * x, foot + Frame, half + Frame, tall + Frame, theme::Gold * shade);
        addArch(middle + side * x, foot, half, tall, theme::LightGold * shade);
      }
    }
  }
  Add(brush, shape, nullptr, brush.color);
}

void PyramidViewBaseController::ShowPlayer() const {
  _playerNameText->text = PlainText(VeldenManager::playerName());
  const VeldenManager::FavoriteTag& favorite = *VeldenManager::state->favoriteTag;
  auto tavrin = IsId(favorite.TavrinId) ? MasterTavrin::Instance().Find(favorite.TavrinId) : nullptr;
  auto kind = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
  if (kind)
    _tagThumbnailController->SetByResourceId(MasterRiderCategory::Instance().Find(favorite.RiderCategoryId), kind);
}

void PyramidViewBaseController::SetInfo(const PyramidViewRankingInfo& info) const {
  ShowPlayer();
  int count = std::min(info.RewardRankList.Count(), _rankTextList.Count());
  _picture->steps = count;
  for (int i = 0; i < _rankTextList.Count(); ++i) {
    _rankTextList[i]->gameObject().SetActive(i < count);
    if (i < count) SetRank(i, count, info.RewardRankList[i]);
  }
  _playerRankingClassText->text = info.PlayerRank ? info.RankClassName : "";
  _playerRankText->text = info.PlayerRank ? RateText(info.MyRankPer) : "";
  _targetRankText->text = RateText(RoundedUp(info.TargetRank));
  PlaceMarks(info);
}

void PyramidViewBaseController::SetRank(int step, int count, std::uint32_t rate) const {
  _rankTextList[step]->text = RateText(RoundedUp(rate));
  Place(_rankTextList[step]->gameObject(), static_cast<float>(step + 1) / static_cast<float>(count));
}

// A rate beyond the last class has no place.
void PyramidViewBaseController::PlaceMarks(const PyramidViewRankingInfo& info) const {
  int step = 0, count = _picture->steps;
  while (step < count && info.RewardRankList[step] < info.MyRankPer) ++step;
  bool hasPlace = info.MyRankPer && step < count;
  for (GameObject* mark : {_playerRankLine.get(), _playerRankObject.get()})
    mark->SetActive(hasPlace && info.PlayerRank);
  for (GameObject* mark : {_targetRankLine.get(), _targetRankObject.get()})
    mark->SetActive(hasPlace && info.TargetRank);
  if (!hasPlace) return;

  std::uint32_t upper = step ? info.RewardRankList[step - 1] : 0, lower = info.RewardRankList[step];
  float place = static_cast<float>(info.MyRankPer - upper) / static_cast<float>(lower - upper);
  auto top = static_cast<float>(step), all = static_cast<float>(count);
  Place(*_playerRankLine, (top + place) / all);
  Place(*_playerRankObject, (top + place) / all);
  _playerRankObject->transform.pivot.y = std::lerp(0.65f, 0.35f, (top + place) / all);  // stays within the picture
  Place(*_targetRankLine, top / all);
  Place(*_targetRankObject, top / all);
  _playerRankText->color = step ? theme::Navy : PyramidPicture::ColorOf(0);
}

}  // namespace velden
