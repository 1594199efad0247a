// The enemies of one wave with their weaknesses; a touch opens an enemy's detail. Its template is
// UI/Parts/Prefab/EnemyWaveRow.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

class EnemyDetailModal;
enum class EnumAttribute : std::int32_t;

class EnemyWaveRow : public Component {
 public:
  static constexpr int MaxEnemyMember = 3;
  struct Member {
    std::int32_t page = 0;  // in the enemies' detail, which has a page for each enemy
    std::int32_t slot = 0;
    Ref<MasterRiderCategoryRecord> person;  // null: a tavrin without a rider
    Ref<MasterTavrinCategoryRecord> species;
    List<EnumAttribute> weaknesses;
  };
  struct RowContent {  // to fill a copy of the row
    std::vector<Member> members;
    Ptr<EnemyDetailModal> detail;
  };

  void AddEnemy(const Member& member, Ptr<EnemyDetailModal> detail);
  void ShowSlot(int index, bool active) const { _slots[index]->SetActive(active); }
  const RowContent& Content() const { return _content; }
  void FillWith(const RowContent& content);

  void Enabled() override { _content = {}; }

 private:
  void ShowWeakness(const List<EnumAttribute>& weaknesses, int slot) const;

  PartList<GameObject> _slots{this, "_block", MaxEnemyMember};
  PartList<AnyThumbnail> _enemies{this, "_enemyPartyMember", MaxEnemyMember};
  PartList<GameObject> _noWeaknessTexts{this, "_enemyWeakNoneText", MaxEnemyMember};
  PartList<AtlasImage> _weaknessIcons{this, "_enemyWeakElementIcon", MaxEnemyMember};
  PartList<Button> _detailButtons{this, "_detailButton", MaxEnemyMember};
  RowContent _content;
};

}  // namespace velden
