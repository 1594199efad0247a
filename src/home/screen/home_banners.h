// The strip of banners on the home screen. It moves on by itself; a banner leads to a place in the game or to a web
// page.
#pragma once
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

struct MasterHomeBannerNoticeRecord;

class HomeBanners : public Component {
 public:
  static constexpr float SecondsPerBanner = 10;
  static constexpr auto PageKey = "webview?href=";  // before the path of a page

  void ShowBanners();
  Action<const String&> OnPageChosen;  // gets the page's path

  void Update() override { MoveOn(); }

 private:
  using Banner = Ref<MasterHomeBannerNoticeRecord>;

  Task CreateBanners();
  void MoveOn();
  Task OnClickedBanner(Banner banner);
  Task RequestBannerReward(String bannerId);
  void OpenPage(const String& link);

  Part<HorizontalScrollView> _bannerScrollView{this, "_bannerScrollView"};
  Part<GameObject> _bannerNodeContent{this, "Content"};
  Template<Button> _bannerTemplate{this, "_bannerPrefab", "UI/Common/Prefab/BannerButton"};
  List<Banner> _homeBannerNoticeList = List<Banner>::Empty();
  float _bannerTimer = 0;
};

}  // namespace velden
