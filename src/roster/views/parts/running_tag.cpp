#include "roster/views/parts/running_tag.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(RunningTag, "TimelineRiderUnitData")

namespace {

constexpr int StridesInStrip = 4;  // after the cell that shows it standing

// The cells of a strip's row, from the left; rows count from the top.
std::vector<Ref<Sprite>> CellsOf(const Ref<Sprite>& strip, int rows, int row) {
  std::vector<Ref<Sprite>> cells;
  if (!strip) return cells;
  float height = strip->height / static_cast<float>(rows);
  auto columns = static_cast<int>(std::lround(strip->width / height));
  for (int column = 0; column < columns; ++column) {
    auto cell = New<Sprite>(*strip);
    cell->width = cell->height = height;
    cell->uv.width = strip->uv.width / static_cast<float>(columns);
    cell->uv.height = strip->uv.height / static_cast<float>(rows);
    cell->uv.x += cell->uv.width * static_cast<float>(column);
    cell->uv.y += cell->uv.height * static_cast<float>(rows - 1 - row);
    cells.push_back(cell);
  }
  return cells;
}

void ShowCell(const Ptr<Image>& image, const std::vector<Ref<Sprite>>& cells, std::size_t cell) {
  if (!image) return;
  image->SetEnabled(!cells.empty());
  if (!cells.empty()) image->sprite = cells[std::min(cell, cells.size() - 1)];
}

}  // namespace

void RunningTag::Show(const String& personId, const String& tavrinId, const String& playerName) {
  Hide();
  if (_name) _name->text = PlainText(playerName);
  auto rider = MasterRiderCategory::Instance().Find(personId);  // other players may have what this app doesn't know yet
  auto kind = MasterTavrin::Instance().Find(tavrinId);
  auto tavrin = kind ? MasterTavrinCategory::Instance().Find(kind->MasterTavrinCategoryId) : nullptr;
  if (rider && tavrin) Show(rider, tavrin);
}

void RunningTag::Show(const Ref<MasterRiderCategoryRecord>& rider, const Ref<MasterTavrinCategoryRecord>& tavrin) {
  Hide();
  auto display = MasterTavrinUiDisplayType::Instance().Get(tavrin->UiDisplayType);
  int bodyIndex = std::max(0, (display ? static_cast<int>(display->TagDisplayType) : 0) - 1);
  if (bodyIndex > 2) return Log::Error("表示タイプが正しく設定されていません！");

  _loading = StartTask(
      Load({ResourceCommon::GetRunningRiderPath(rider), ResourceCommon::GetRunningTavrinPath(tavrin)}, bodyIndex));
}

void RunningTag::Hide() {
  _loading.Stop();
  _body = {};
  for (auto* unit : {&_unitA, &_unitB, &_unitC}) (*unit)->SetActive(false);
  if (_name) _name->gameObject().SetActive(false);
}

Task RunningTag::Load(List<String> paths, int bodyIndex) {
  auto strips = co_await ResourceLoading::LoadSprites(this, paths, /*lifeSpan=*/1, /*warnsIfMissing=*/false);
  _pictures = {CellsOf(strips[0], 1, 0), CellsOf(strips[1], 2, 0), CellsOf(strips[1], 2, 1)};
  GameObject& unit = *(bodyIndex == 0 ? _unitA : bodyIndex == 1 ? _unitB : _unitC);
  auto find = [&](const char* name) {
    GameObject* part = unit.Find(name);
    return Ptr<Image>(part ? part->Get<Image>() : nullptr);
  };
  _body = {&unit, find("Rider"), find("Monster"), find("MonsterHead")};
  unit.SetActive(true);
  if (_name) _name->gameObject().SetActive(true);
  Update();
}

void RunningTag::Update() {
  if (!_body.object) return;
  std::size_t cell = stride < 0 ? 0 : 1 + static_cast<std::size_t>(stride) % StridesInStrip;
  ShowCell(_body.tavrin, _pictures.tavrin, cell);
  ShowCell(_body.rider, _pictures.rider, isCheering ? 1 : 0);
  ShowCell(_body.head, _pictures.head, cell);
}

}  // namespace velden
