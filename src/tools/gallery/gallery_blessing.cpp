// The gallery's page that opens the choice of a city's blessing, for a sample tag and without the servers.
#include "api/box/items.h"
#include "api/party/party.h"
#include "battle/trial/play_setup.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "master/cities/cities.h"
#include "master/table_define.h"
#include "roster/cities/city_blessing_screen.h"
#include "state/home/city_bless_info.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "tools/gallery/gallery.h"

namespace velden {

class GalleryBlessing : public Component {
 public:
  void Created() override {
    for (const TableEntry* table : AllTables()) FillFromFile(table->Instance());
    MakeSamplePlayer();
    OnClick(_openButton, &GalleryBlessing::Open);
  }

 private:
  static CommonPartyTag& SampleTag() { return *VeldenManager::state->roster->partyList[0]->TagListArray[0]; }

  static void MakeSamplePlayer() {
    constexpr std::uint32_t Level = 30, OpenCities = 3;
    VeldenState& state = *VeldenManager::state;
    PlaySetup::SetParty({{"rider_aoi", "★3_homura", Level}});
    state.roster->partyList[0]->Name = "見本";
    state.roster->riderList = {New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = SampleTag().Rider->CategoryId,
                                                        .Rarity = 3,
                                                        .Rider = SampleTag().Rider->RiderId,
                                                        .Level = Level,
                                                        .MaxLevel = Level,
                                                        .Trust = 1,
                                                        .PotentialLevel = 1})};
    for (auto& city : MasterCity::Instance().Records()) {
      if (city.SortNumber == 0 || city.SortNumber > OpenCities) continue;
      CommonBoxCityBless bless{.MasterCityId = city.Id, .IsActive = true, .ItemAmount = Level * city.SortNumber};
      state.roster->cityBlessList.Add(CityBlessInfo::Create(New<CommonBoxCityBless>(bless)));
    }
  }

  Task Open() {
    SubScreen<CityBlessingScreen> screen(CityBlessingScreen::PREFAB);
    screen->Init({.setNo = 1, .order = 1});
    while (!screen->IsSetup) co_await NextFrame();

    // A back button replaces the game's footer, and the choice is stored here instead of being sent.
    GameObject& window = screen->gameObject();
    auto goBack = [&window] { OpenList::Leave(window); };
    OnClick(Templates::Create<Button>("UI/Developer/Gallery/BlessBack", &window), goBack);
    auto* okButton = window.FindDeep("_okButton")->Get<Button>();
    okButton->onClick.Clear();
    OnClick(okButton, [&screen, goBack] {
      SampleTag().CityBless = screen->ChosenCity();
      goBack();
    });
    co_await screen.Closed();
  }

  Part<Button> _openButton{this, "_openButton"};
};
VELDEN_COMPONENT(GalleryBlessing)

}  // namespace velden
