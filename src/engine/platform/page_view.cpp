#include "engine/platform/page_view.h"

#include <cmath>

#include "engine/assets/sprite_from_bytes.h"
#include "engine/draw/picture_size.h"
#include "engine/platform/web_view.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/letter_places.h"
#include "engine/ui/input/plain.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/layout.h"
#include "engine/ui/mask.h"
#include "engine/web/http_request.h"
#include "engine/web/url.h"

namespace velden {
namespace {

constexpr std::string_view LinkColor = "#1d6b8f", StressColor = "#a8432a";

struct PartStyle {
  float size;
  Color ink;
  bool isBold = false;
};
PartStyle StyleOf(PagePart::Kind kind) {
  switch (kind) {
    case PagePart::TITLE:
      return {58, theme::Navy, true};
    case PagePart::HEADING:
      return {46, theme::DarkGold, true};
    case PagePart::SUBHEADING:
      return {42, theme::Navy, true};
    default:
      return {38, theme::Ink};
  }
}

class PageParagraph : public Component, public PointerClickHandler {
 public:
  PagePart part;
  Ptr<PageView> view;

  void OnPointerClick(PointerEvent& eventData) override {
    Vector2 size = transform().Size(), pivot = transform().pivot;
    Vector2 point =
        Interface::FromScreen(transform(), eventData.position) + Vector2{pivot.x * size.x, pivot.y * size.y};
    const auto& text = *Get<TextElement>();
    LetterPlaces letters(text, part.text);
    int touched = letters.PositionAt(point);
    if (std::abs(letters.CaretAt(touched).x - point.x) > text.fontSize) return;  // the touch was beside the line
    auto at = static_cast<std::size_t>(touched);
    for (const PageSpan& span : part.spans)
      if (!span.link.IsNull() && span.from <= at && at <= span.to) return view->onLink(PageSpan(span));
  }
};

// As wide as the page at most.
class PagePicture : public Image {
 public:
  float PreferredHeight() const override {
    return sprite->height * std::min(1.0f, transform().Size().x / sprite->width);
  }
};

TextElement* AddStyledText(GameObject& at, std::string_view words, const PartStyle& style) {
  TextElement* text = plain::AddText(at, words, style.ink);
  text->fontSize = style.size;
  text->style->isBold = style.isBold;
  text->style->vertical = VerticalAlign::TOP;
  text->style->lineSpacing = 1.2f;
  return text;
}

String WithColors(const PagePart& part) {
  std::string text;
  std::size_t done = 0;
  for (const PageSpan& span : part.spans) {
    text.append(part.text, done, span.from - done);
    text.append("<color=").append(span.link.IsNull() ? StressColor : LinkColor).append(">");
    text.append(part.text, span.from, span.to - span.from).append("</color>");
    done = span.to;
  }
  return text + part.text.substr(done);
}

}  // namespace

void PageView::Created() {
  plain::AddBox(gameObject(), plain::Nothing);  // so that drags can begin anywhere
  gameObject().Add<RectMask>();
  auto* scroll = gameObject().Add<ScrollRect>();
  _content = scroll->content.get();
  auto* column = _content->Add<VerticalLayoutGroup>();
  column->padding = {40, 40, 40, 68};
  column->spacing = 30;
  column->controlWidth = column->expandWidth = column->controlHeight = true;
  _content->Add<ContentSizeFitter>()->verticalFit = FitMode::PREFERRED_SIZE;
  AddBar(*scroll);
}

void PageView::AddBar(ScrollRect& scroll) {
  _bar = gameObject().NewChild("Bar");
  _bar->transform.anchorMin = {1, 0};
  _bar->transform.anchorMax = _bar->transform.pivot = {1, 1};
  _bar->transform.anchoredPosition = {-6, -16};
  _bar->transform.sizeDelta = {12, -32};
  auto* bar = _bar->Add<Scrollbar>();
  bar->direction = TrackDirection::BOTTOM_TO_TOP;
  bar->transition = SelectableTransition::NONE;
  bar->targetGraphic->color = {1, 1, 1, 0.15f};
  bar->onValueChanged.Add(Guard(&scroll, [&scroll](float y) { scroll.SetVerticalNormalizedPosition(y); }));
  scroll.verticalScrollbar.Set(bar);
}

void PageView::LateUpdate() {
  bool goesOn = _content->transform.Size().y > transform().Size().y + 1;
  if (_bar->activeSelf() != goesOn) _bar->SetActive(goesOn);
}

void PageView::Show(const std::vector<PagePart>& parts, const String& url) {
  StopTasks();
  for (auto& old : _content->children()) old->SetActive(false), old->Destroy();
  _content->transform.anchoredPosition = {};
  Get<ScrollRect>()->StopMovement();
  _pictures = New<HttpQueue>(PicturesAtOnce);
  _pixelsLeft = MostPixels;
  for (const PagePart& part : parts) {
    if (part.kind == PagePart::PICTURE)
      StartTask(AddPicture(ResolveUrl(url, part.text)));
    else if (part.kind == PagePart::SEPARATOR)
      AddSeparator();
    else
      AddText(part);
  }
}

void PageView::AddText(const PagePart& part) {
  GameObject& place = part.kind == PagePart::ITEM ? AddItem() : *_content;
  // Its name is its text, by which it can be found.
  auto* paragraph = place.NewChild(part.text)->Add<PageParagraph>();
  paragraph->part = part;
  paragraph->view = this;
  TextElement* text = AddStyledText(paragraph->gameObject(), WithColors(part).view(), StyleOf(part.kind));
  text->raycastTarget = !part.spans.empty();
  paragraph->SetEnabled(text->raycastTarget);
}

// An item's lines are placed one below the other, to the right of its mark.
GameObject& PageView::AddItem() {
  PartStyle style = StyleOf(PagePart::ITEM);
  GameObject& item = *_content->NewChild("Item");
  auto* column = item.Add<VerticalLayoutGroup>();
  column->padding = {style.size, 0, 0, 0};
  column->controlWidth = column->expandWidth = column->controlHeight = true;
  GameObject& mark = *item.NewChild("Mark");
  mark.Add<LayoutElement>()->ignoreLayout = true;
  AddStyledText(mark, "・", style);
  mark.transform.anchorMin = mark.transform.anchorMax = mark.transform.pivot = {0, 1};
  mark.transform.sizeDelta = {style.size * 1.5f, style.size * 2};
  return item;
}

void PageView::AddSeparator() {
  GameObject& line = *_content->NewChild("Line");
  line.Add<Image>()->color = theme::Sand;
  line.Add<LayoutElement>()->preferredHeight = 4;
}

// The element exists from the start, so that the parts stay in order. It becomes visible when the picture has arrived.
Task PageView::AddPicture(String url) {
  Ptr<GameObject> place = _content->NewChild("Picture");
  place->transform.isRect = true;
  place->SetActive(false);
  auto request = HttpRequest::Get(url);
  request->queue = _pictures;
  request->stallLimit = WebView::LongestSilenceSeconds;
  request->mostBytes = 8 << 20;
  co_await request;
  if (request->HasFailed()) co_return;
  auto [width, height] = SizeOfPicture(request->answer).value_or(std::pair(0, 0));
  if (width * height > _pixelsLeft) co_return;
  _pixelsLeft -= width * height;
  Ref<Sprite> sprite = co_await SpriteFromBytes(std::move(request->answer));
  if (!sprite) co_return;
  auto* image = place->Add<PagePicture>();
  image->sprite = sprite;
  image->preserveAspect = true;
  image->raycastTarget = false;
  place->SetActive(true);
}

}  // namespace velden
