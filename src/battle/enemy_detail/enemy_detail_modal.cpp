#include "battle/enemy_detail/enemy_detail_modal.h"

#include "combat/units/unit_enemy.h"
#include "frame/screens/ui_utility.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EnemyDetailModal, "QuestEnemyDetailController")

void EnemyDetailModal::Initialize() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (tab == _shownTab) return;
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowTab(tab);
  }));
  _enemyScroll->WhenTurned(Guard(this, [this](int now, int) { OnPageChanged(now); }));
}

void EnemyDetailModal::SetEnemies(std::vector<QuestEnemy> enemies, std::uint32_t waveCount) {
  _enemies = std::move(enemies);
  _waveCount = waveCount;
}

void EnemyDetailModal::Open(std::int32_t enemyIndex) {
  gameObject().SetActive(true);
  _currentIndex = enemyIndex;
  SetUsualCloseAction();
  ShowTab(RESISTANCE);
  for (auto& enemy : _enemies) {
    GameObject* portrait =
        _thumbnailTemplate.Create(_enemyScroll->gameObject().Find(HorizontalScrollView::ContentPath));
    portrait->GetInChildren<AnyThumbnail>().at(0)->ShowTag(enemy.person, enemy.species);
  }
  ShowEnemy();
  _enemyScroll->ShowPages(enemyIndex);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void EnemyDetailModal::OnModalCloseAction() {
  RemoveCloseButtonAction();
  _enemyScroll->ClearPages();
  _passives->Clear();
  gameObject().SetActive(false);
}

void EnemyDetailModal::ShowTab(int tab) {
  _shownTab = tab;
  _tabs->Select(tab);
  for (int i = 0; i < TAB_COUNT; ++i) _pages[i]->SetActive(i == tab);
  _passives->ScrollToTop();
}

void EnemyDetailModal::OnPageChanged(std::int32_t newIndex) {
  if (std::exchange(_currentIndex, newIndex) == newIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ShowEnemy();
}

void EnemyDetailModal::ShowEnemy() {
  _passives->Clear();
  if (_currentIndex < 0 || _currentIndex >= std::ssize(_enemies)) return;
  const QuestEnemy& enemy = _enemies[_currentIndex];
  _waveText->text = Format("{0}/{1}", enemy.waveIndex + 1, _waveCount);
  if (!enemy.record) return;

  _enemyNameText->text = enemy.record->Name;
  auto attacks = AttackAttributesOf(enemy.record->MasterActionTableId);
  for (int i = 0; i < ResistanceTable::AttributeCount; ++i)
    _attributeCells[i]->SetSelected(attacks.Contains(ResistanceTable::AttributeAt(i)));
  ShowResistances(*_resistances, enemy);
  _passives->Set(*enemy.record);
}

}  // namespace velden
