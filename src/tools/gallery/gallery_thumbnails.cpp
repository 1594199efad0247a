#include "basics/define.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/cities/cities.h"
#include "master/loading.h"
#include "master/riders/rider_items.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/thumbnails/item_thumbnail_list.h"
#include "state/economy/item_info.h"
#include "tools/gallery/gallery.h"

namespace velden {

class GalleryThumbnails : public Component {
 public:
  void FirstFrame() override {
    using enum EnumItemType;
    FillFromFile<MasterRider, MasterRiderCategory, MasterRiderRarity, MasterTavrin, MasterTavrinCategory,
                 MasterTavrinRarity, MasterTavrinUiDisplayType, MasterCityBlessItem, MasterRiderCommonGem>();
    *MasterLoading::source = ContentSource::SHIPPED;  // these few tables fill no profile

    for (const char* rider : {"rider_aoi", "rider_suzu", "rider_mio", "rider_kuro"})
      Add("ライダー")->Set(RIDER, rider, 1);
    Add("たまご")->Set(TAVRIN_EGG, "★3_homura", 3);
    Add("たまご")->Set(TAVRIN_EGG, "★5_yoru", 12, {.showsType = true});
    Add("加護の品")->Set(CITY_BLESS, "bless_kazeno", 25);
    Add("増量中")->Set(CITY_BLESS, "bless_minamo", 50, {.dropFactor = 2});

    auto* tag = Add("相棒と");
    tag->ShowTag(MasterRiderCategory::Instance().Get("ren"), MasterTavrinCategory::Instance().Get("shizuku"));
    AddChanged("選択中", [](ThumbnailBase& thumbnail) { thumbnail.SetFocus(true, /*multi=*/false); });
    AddChanged("複数選択", [](ThumbnailBase& thumbnail) { thumbnail.SetFocus(true, /*multi=*/true); });
    AddChanged("使用不可", [](ThumbnailBase& thumbnail) { thumbnail.SetDisabled(true); });

    auto items = List<Ref<ItemInfo>>::Empty();
    for (auto& gem : MasterRiderCommonGem::Instance().Records()) items.Add(New<ItemInfo>(RIDER_COMMON_GEM, gem.Id, 1u));
    Add("入れ替わり")->ShowInTurn(items);

    auto all = List<Ref<CommonAllItem>>::Empty();
    for (int i = 0; i < 200; ++i) {
      const ItemInfo& gem = *items[i % items.Count()];
      all.Add(New<CommonAllItem>(static_cast<std::uint32_t>(gem.Type), gem.ItemId, 1u));
    }
    _list->SetEntries(all, /*resetScrollPosition=*/true);
  }

 private:
  AnyThumbnail* Add(const char* caption) {
    GameObject* cell = Templates::Create("UI/Developer/Gallery/ThumbnailCell", _grid.get());
    cell->Find("Text")->Get<TextElement>()->text = caption;
    return cell->Find("Holder")->Get<AnyThumbnail>();
  }
  void AddChanged(const char* caption, Action<ThumbnailBase&> change) {
    Ptr<GameObject> thumbnail = Add(caption)->Set(EnumItemType::RIDER, "rider_gaku", 1);
    change(*thumbnail->Get<ThumbnailBase>());
  }
  Part<GameObject> _grid{this, "_grid"};
  Part<ItemThumbnailList> _list{this, "_list"};
};
VELDEN_COMPONENT(GalleryThumbnails)

}  // namespace velden
