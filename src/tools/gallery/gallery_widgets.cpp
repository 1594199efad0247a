// The gallery's pages of things that can be pressed, switched and paged through. Next to each is its last output.
#include "basics/wait_objects.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/input/long_press.h"
#include "frame/input/long_touch_trigger.h"
#include "frame/input/task_button.h"
#include "frame/input/toggles.h"
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

class GalleryButtons : public Component {
 public:
  void Created() override {
    Say(_longPressButton->onClickEvent, _longPressText, "タップ");
    Say(_longPressButton->onLongPressStart, _longPressText, "長押し開始");
    _longPressButton->onLongPress.Add(
        Guard(this, [this] { _longPressText->text = Format("くり返し {0}回", ++_repeats); }));
    _longPressButton->onLongPressStart.Add(Guard(this, [this] { _repeats = 0; }));

    _endingButton->SetLongPressEndCheck([] { return true; });
    Say(_endingButton->onClickEvent, _endingText, "タップ");
    Say(_endingButton->onLongPressEnd, _endingText, "詳細が開く");

    _barredButton->IsDisabled = true;
    Say(_barredButton->onPointerDownWhileDisabled, _barredText, "使えません");

    _exButton->RunWhenClicked([this] { return Work(); }, nullptr);

    _trigger->SetLongPressEndCheck([this] { return _trigger->SecondsPressed > 1.5f; });
    Say(_trigger->onClickEvent, _triggerText, "クリック");
    Say(_trigger->onLongClickStartEvent, _triggerText, "長いクリック");
    Say(_trigger->onLongClickEndEvent, _triggerText, "終了");
    Say(_trigger->onLongClickCancelEvent, _triggerText, "中止");
  }

 private:
  void Say(Event<>& event, Ptr<TextElement> text, const char* words) {
    event.Add([=] { text->text = words; });
  }
  Task Work() {
    _exText->text = "処理中…";
    co_await WaitForSecondsRealTime(1);
    _exText->text = Format("{0}回終わりました", ++_done);
  }

  Part<LongPressButton> _longPressButton{this, "_longPressButton"}, _endingButton{this, "_endingButton"},
      _barredButton{this, "_barredButton"};
  Part<TaskButton> _exButton{this, "_exButton"};
  Part<ExEventTrigger::LongTouchTrigger> _trigger{this, "_trigger"};
  Part<TextElement> _longPressText{this, "_longPressText"}, _endingText{this, "_endingText"},
      _barredText{this, "_barredText"}, _exText{this, "_exText"}, _triggerText{this, "_triggerText"};
  int _repeats = 0, _done = 0;
};
VELDEN_COMPONENT(GalleryButtons)

class GalleryToggles : public Component {
 public:
  void Created() override {
    for (auto& [toggle, text, isOn] :
         {std::tuple(_bgmToggle.get(), _bgmText.get(), true), {_seToggle.get(), _seText.get(), false}}) {
      auto tell = [text](bool value) { text->text = value ? "鳴っています" : "静かです"; };
      tell(isOn);
      toggle->WhenSwitched(tell);
      toggle->SetIsOnSilently(isOn);
    }
  }

 private:
  Part<SlideSwitch> _bgmToggle{this, "_bgmToggle"}, _seToggle{this, "_seToggle"};
  Part<TextElement> _bgmText{this, "_bgmText"}, _seText{this, "_seText"};
};
VELDEN_COMPONENT(GalleryToggles)

class GalleryCarousel : public Component {
 public:
  void Created() override {
    Fill(*_banners, "UI/Developer/Gallery/Banner", 3, _bannerText);
    Fill(*_chapters, "UI/Developer/Gallery/Chapter", 7, _chapterText);
  }

 private:
  void Fill(HorizontalScrollView& scroll, const char* page, int count, Ptr<TextElement> told) {
    static constexpr const char* Names[] = {"風の谷の朝", "灰色の森",     "水鏡の町", "眠らぬ竜",
                                            "星の降る丘", "古い見張り台", "最後の砦"};
    for (int i = 0; i < count; ++i) {
      GameObject* node = Templates::Create(page, scroll.gameObject().Find(HorizontalScrollView::ContentPath));
      node->Find("Text")->Get<TextElement>()->text = Names[i];
      node->Find("Number")->Get<TextElement>()->text = Format("{0}", i + 1);
      if (auto* button = node->Get<Button>())
        button->onClick.Add([told, i] { told->text = Format("「{0}」を選びました", Names[i]); });
    }
    scroll.WhenTurned([told](std::int32_t now, std::int32_t before) {
      told->text = Format("{0}枚目から{1}枚目へ", before + 1, now + 1);
    });
    scroll.ShowPages(0);
  }
  Part<HorizontalScrollView> _banners{this, "_banners"}, _chapters{this, "_chapters"};
  Part<TextElement> _bannerText{this, "_bannerText"}, _chapterText{this, "_chapterText"};
};
VELDEN_COMPONENT(GalleryCarousel)

}  // namespace velden
