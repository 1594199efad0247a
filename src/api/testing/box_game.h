// For tests: a game whose tables know the riders aoi_5 and ren_4, the tavrins homura_3 and shizuku_3, and a ring.
#pragma once
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/testing/answers.h"
#include "master/accessories/accessories.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/testing/game.h"

namespace velden {

class BoxGame : public Game {
 public:
  BoxGame() {
    FillTable<MasterRiderCategory>("Id\naoi\nren");
    FillTable<MasterRider>("Id | MasterRiderRarityId\naoi_5 | 5\nren_4 | 4");
    FillTable<MasterTavrinCategory>("Id | SortNumber\nhomura | 2\nshizuku | 1");
    FillTable<MasterTavrin>("Id | MasterTavrinCategoryId\nhomura_3 | homura\nshizuku_3 | shizuku");
    FillTable<MasterAccessory>("Id\nring");
  }

  static Ref<CommonBoxRider> BoxRider(const String& id, std::uint32_t level = 1) {
    return Filled(CommonBoxRider{.MasterRiderCategoryId = CategoryOf(id), .Rider = id, .Level = level});
  }
  static Ref<CommonBoxTavrin> BoxTavrin(const String& owner, const String& id, std::uint32_t level = 1) {
    return Filled(CommonBoxTavrin{
        .MasterRiderCategoryId = owner, .MasterTavrinCategoryId = CategoryOf(id), .Tavrin = id, .Level = level});
  }
  static Ref<CommonBoxTavrinsOfRider> BoxStock(const String& owner, std::initializer_list<const char*> ids) {
    auto tavrins = List<Ref<CommonBoxTavrin>>::Empty();
    for (const char* id : ids) tavrins.Add(BoxTavrin(owner, id));
    return New<CommonBoxTavrinsOfRider>(owner, tavrins.ToArray());
  }

 private:
  static String CategoryOf(const String& id) { return String(id.view().substr(0, id.view().find('_'))); }
};

}  // namespace velden
