#include "quest/detail/enemy_page.h"

#include "basics/id.h"
#include "battle/enemy_detail/enemy_detail_modal.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/rows_or_none.h"
#include "quest/parts/enemy_wave_row.h"

namespace velden {

VELDEN_COMPONENT(QuestEnemyPage)

namespace {

bool AnnouncesRandomWave(const String& blockSetId) {
  auto randomWaves = RowsOrNone<MasterBattleRandomBlockSet>(blockSetId);
  return randomWaves.Count() > 0 && static_cast<EnumBattleRandomBlockDisplayType>(randomWaves[0]->DisplayType) ==
                                        EnumBattleRandomBlockDisplayType::SHAKE;
}

void FillCopy(Ptr<GameObject> original, Ptr<GameObject> copy) {
  auto *from = original->Get<EnemyWaveRow>(), *to = copy->Get<EnemyWaveRow>();
  if (from && to) to->FillWith(from->Content());
}

}  // namespace

void QuestEnemyPage::Created() {
  _enemyPartyScroll->WhenCopied(FillCopy);
  _enemyPartyScroll->WhenTurned(Guard(this, [this](int now, int before) { OnWaveTurnedTo(now, before); }));
}

QuestEnemyPage::Waves QuestEnemyPage::ShowEnemiesOf(const String& blockSetId, Ptr<EnemyDetailModal> enemyDetail) {
  ClearEnemyPartyScroll();
  auto rows = RowsOrNone<MasterBattleBlockSet>(blockSetId);
  _waveCount = static_cast<std::uint32_t>(rows.Count());
  ShowWave(0);
  _enemyPartyScroll->ShowArrows(rows.Count() > 1);
  _randomNote->SetActive(AnnouncesRandomWave(blockSetId));

  Waves waves;
  std::vector<QuestEnemy> enemies;
  for (int wave = 0; wave < rows.Count(); ++wave) {
    waves.recommendedCombatPower = rows[wave]->RecomCombatPower;
    auto block = MasterBattleBlock::Instance().Get(rows[wave]->Block);
    auto party = block ? MasterBattleEnemyParty::Instance().Get(block->EnemyParty) : nullptr;
    if (!party) continue;
    if (wave == 0) waves.clearCondition = block->ClearCondition;
    AddWave(*party, wave, enemies, enemyDetail);
  }
  enemyDetail->SetEnemies(std::move(enemies), _waveCount);
  _enemyPartyScroll->ShowPages(0);
  return waves;
}

void QuestEnemyPage::AddWave(const MasterBattleEnemyPartyRecord& party, int wave, std::vector<QuestEnemy>& enemies,
                             Ptr<EnemyDetailModal> enemyDetail) const {
  auto slots = SlotsOf(party);
  auto* row = _rowTemplate.Create(_enemyPartyScroll->gameObject().Find(HorizontalScrollView::ContentPath));
  for (int slot = 0; slot < std::ssize(slots); ++slot) {
    auto& [type, id, isBoss] = slots[slot];
    bool isTaken = IsId(id);
    row->ShowSlot(slot, isTaken);
    if (!isTaken) continue;
    auto page = static_cast<std::int32_t>(enemies.size());
    const QuestEnemy& enemy = enemies.emplace_back(type, id, wave);
    row->AddEnemy({page, slot, enemy.person, enemy.species, enemy.MainWeakness()}, enemyDetail);
  }
}

void QuestEnemyPage::OnWaveTurnedTo(std::int32_t nowIndex, std::int32_t beforeIndex) const {
  if (nowIndex == beforeIndex) return;
  _enemyPartyScroll->PlayPageSounds();
  ShowWave(nowIndex);
}

void QuestEnemyPage::ShowWave(std::int32_t index) const { _waveText->text = Format("{0}/{1}", index + 1, _waveCount); }

}  // namespace velden
