// The gallery's page of small parts, and of two windows that only announce.
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "engine/objects/templates.h"
#include "home/screen/total_power_modal.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "modes/tower/tower_common.h"
#include "modes/tower/tower_state.h"
#include "roster/views/parts/small_parts.h"
#include "roster/views/parts/tag_data_panel.h"
#include "tools/gallery/gallery.h"

namespace velden {

class GallerySmallParts : public Component {
 public:
  void FirstFrame() override {
    for (TableBase* table : std::initializer_list<TableBase*>{
             &MasterRider::Instance(), &MasterRiderCategory::Instance(), &MasterRiderRarity::Instance(),
             &MasterTavrin::Instance(), &MasterTavrinCategory::Instance(), &MasterTavrinRarity::Instance()})
      FillFromFile(*table);
    auto tag = New<CommonRaidPartyTag>();
    tag->Rider = New<CommonRaidPartyRider>("rider_aoi", 42u, 5u);
    tag->Tavrin = New<CommonRaidPartyTavrin>("★3_homura", 38u, 12u);
    _tagData->Set(tag);

    OutputRaidBattleEnd& battle = *TowerCommon::state->CurrentRaidBattleEndInfo;
    battle.MaxHp = 1000;
    battle.CurrentHp = 400;
    battle.Damage = 250;
    _bossGauge->Init();
    _rateRow->Set("★5 ミオ", "1.500%");

    OnClick(_exchangeButton, [] {
      Templates::Create<ExchangeReleaseModalController>(ExchangeReleaseModalController::PREFAB)->Open({});
    });
    OnClick(_powerButton, [this] { TotalPowerModalController::Open(&gameObject(), 12340, 13075, 13075, {}); });
  }

 private:
  Layout<UiParts116Controller> _tagData{this, "_tagData"};
  Layout<UiParts124Controller> _bossGauge{this, "_bossGauge"};
  Layout<UiParts052Controller> _rateRow{this, "_rateRow"};
  Layout<Button> _exchangeButton{this, "_exchangeButton"}, _powerButton{this, "_powerButton"};
};
VELDEN_COMPONENT(GallerySmallParts)

}  // namespace velden
