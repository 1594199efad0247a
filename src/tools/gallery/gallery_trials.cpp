// The page "試", for trying out lists, and a cover whose hole moves.
#include "basics/define.h"
#include "engine/motion/animator.h"
#include "engine/objects/log.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_list.h"
#include "master/loading.h"
#include "master/riders/riders.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "tools/gallery/gallery.h"

namespace velden {

// When a list is scrolled fast, its cells get the next rider before the last one's picture has loaded.
class TrialRiderCell : public ListCellOf<String> {
 public:
  void ShowItem(const String& masterRiderId) override {
    _riderThumbnail->ResetLoading();
    auto rider = MasterRider::Instance().Get(masterRiderId);
    _riderThumbnail->Set(masterRiderId,
                         rider ? MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId) : nullptr);
  }

 private:
  Part<RiderThumbnail> _riderThumbnail{this, "_riderThumbnailController"};
};
VELDEN_COMPONENT(TrialRiderCell, "TestTableRiderView")

class TrialRiderList : public VerticalListOf<String> {
 public:
  void Setup() override {
    FillFromFile<MasterRider, MasterRiderCategory, MasterRiderRarity>();
    *MasterLoading::source = ContentSource::SHIPPED;  // these few tables fill no profile
    constexpr int Rounds = 20;
    for (int round = 0; round < Rounds; ++round)
      for (auto& rider : MasterRider::Instance().Records()) _itemDataList.Add(rider.Id);
    RefreshItems();
  }
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<TrialRiderCell>(); }
};
VELDEN_COMPONENT(TrialRiderList, "TestRiderVerticalViewController")

class TrialCell : public ListCellOf<int> {
 public:
  void ShowItem(const int& item) override { _no->text = ToText(item); }

 private:
  Part<TextElement> _no{this, "_no"};
};
VELDEN_COMPONENT(TrialCell, "TableViewTest")

class TrialList : public VerticalListOf<int> {
 public:
  void Setup() override {
    constexpr int Count = 1000;
    for (int i = 0; i < Count; ++i) _itemDataList.Add(i);
    RefreshItems();
  }
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<TrialCell>(); }
};
VELDEN_COMPONENT(TrialList, "TestVerticalViewController")

class TrialCover : public Component {
  void Created() override {
    OnClick(_button, [this] { OnClickedButton(); });
    _unmaskAnimator->ResetTriggers();
    _unmaskAnimator->SetTrigger("In");
  }
  void OnClickedButton() {
    for (const Part<Button>* button : {&_button1, &_button3}) {
      Vector3 place = (*button)->transform().Position();
      Log::Debug(Format("x:{0}y:{1}z:{2}", place.x, place.y, place.z));
    }
    _unmask->transform.SetPosition(_button1->transform().Position());
  }

  Part<Button> _button{this, "_button"}, _button1{this, "Button1"}, _button3{this, "Button3"};
  Part<GameObject> _unmask{this, "_unmask"};
  Part<Animator> _unmaskAnimator{this, "_unmaskAnimator"};
};
VELDEN_COMPONENT(TrialCover, "testController")

}  // namespace velden
