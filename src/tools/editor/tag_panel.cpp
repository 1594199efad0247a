#include "tools/editor/tag_panel.h"

#include <algorithm>

#include "engine/ui/player_text.h"

namespace velden {

extern const std::span<const TagPanel> TextPanels, FlowPanels, FigurePanels, PicturePanels, SoundPanels;

namespace {

const TagPanel* FindPanel(const ScriptRow& row) {
  std::string_view keyword = row.Keyword();
  const TagPanel* found = nullptr;
  for (std::span<const TagPanel> list : AllTagPanels())
    for (const TagPanel& panel : list)
      if (keyword == panel.keyword && (!panel.appliesTo || panel.appliesTo(row)) && (!found || panel.appliesTo))
        found = &panel;
  return found;
}

bool IsPicture(TalkResource resource) {
  return resource == TalkResource::BG || resource == TalkResource::ITEM || resource == TalkResource::IMAGE_2D;
}

// The game reads an empty number as 0 and an empty color as black, so a cleared field gets what a new tag has.
bool IsNeverEmpty(const TagPanel& panel, std::size_t param) {
  const TagKind* kind = panel.Kind();
  const ArgumentKind* argument = kind ? kind->ArgumentAt(param) : nullptr;
  return argument && (argument->type == ArgumentType::INTEGER || argument->type == ArgumentType::REAL ||
                      argument->type == ArgumentType::COLOR);
}

String CompletedValue(const TagPanel& panel, std::size_t param, const String& typed) {
  if (typed.Trim().IsNullOrEmpty()) {
    if (const char* whenEmpty = panel.params[param].whenEmpty) return whenEmpty;
    return IsNeverEmpty(panel, param) ? ValueOf({.text = panel.Form()}, param) : typed;
  }
  bool lacksZero = typed.StartsWith(".") && panel.WidgetOf(param) == ParamWidget::DECIMAL;
  return lacksZero ? "0" + typed : typed;  // the game reads ".5" as 5
}

String DescribeUnknown(const ScriptRow& row) { return "不明なタグ : " + PlainText(row.text); }

String Filled(std::string_view caption, const TagPanel& panel, const ScriptRow& row) {
  std::vector<FormatArgument> shown;
  for (char digit = '0'; std::ssize(shown) < std::ssize(panel.params) && digit <= '9'; ++digit) {
    bool isAsked = caption.find(std::string{'{', digit}) != caption.npos;  // filters need thousands of captions
    shown.emplace_back(isAsked ? ShownText(row, shown.size()) : String(""));
  }
  return Format(caption, std::span<const FormatArgument>(shown));
}

}  // namespace

std::span<const std::span<const TagPanel>> AllTagPanels() {
  static const std::span<const TagPanel> lists[] = {TextPanels, FlowPanels, FigurePanels, PicturePanels, SoundPanels};
  return lists;
}

const TagPanel& PanelOf(const ScriptRow& row) {
  static constexpr TagPanel Unknown{.keyword = "?", .describe = DescribeUnknown};
  const TagPanel* panel = FindPanel(row);
  return panel ? *panel : Unknown;
}

const TagPanel& PanelOfKeyword(std::string_view keyword) {
  return PanelOf({.text = keyword.empty() ? String("") : Format("<{0}>", keyword)});
}

String TagPanel::Form() const {
  if (form) return form;
  const TagKind* kind = Kind();
  return kind ? kind->form : "";
}

String TagPanel::NewTag() const {
  ScriptRow row{.text = Form()};
  for (std::size_t i = 0; i < params.size(); ++i) {
    if (!params[i].list) continue;
    std::vector<ParamChoice> choices = ChoicesOf(params[i], row);
    if (!choices.empty() && !std::ranges::count(choices, ValueOf(row, i), &ParamChoice::written))
      row.text = row.With(i, choices.front().written);
  }
  return row.text;
}

ParamWidget TagPanel::WidgetOf(std::size_t param) const {
  const TagParam& declared = params[param];
  if (declared.widget != ParamWidget::BY_TYPE) return declared.widget;
  if (declared.HasChoices()) return ParamWidget::DROP_DOWN;
  const TagKind* kind = Kind();
  const ArgumentKind* argument = kind ? kind->ArgumentAt(param) : nullptr;
  if (!argument) return ParamWidget::FREE_TEXT;
  switch (argument->type) {
    case ArgumentType::WAIT_FLAG:
    case ArgumentType::STRICT_FLAG:
      return ParamWidget::CHECK_BOX;
    case ArgumentType::RESOURCE:
      return IsPicture(argument->resource) ? ParamWidget::PICTURE : ParamWidget::FREE_TEXT;
    case ArgumentType::INTEGER:
      return ParamWidget::INTEGER;
    case ArgumentType::REAL:
      return ParamWidget::DECIMAL;
    case ArgumentType::REST:
      return ParamWidget::NAMES_AND_NUMBERS;
    default:
      return ParamWidget::FREE_TEXT;
  }
}

std::vector<ParamChoice> ChoicesOf(const TagParam& param, const ScriptRow& row) {
  if (param.list) return param.list(row);
  std::vector<ParamChoice> choices;
  for (const char* text : param.choices)
    choices.push_back({text, ToText(param.first + static_cast<int>(choices.size()))});
  return choices;
}

int PlaceOfChosen(const std::vector<ParamChoice>& choices, const ScriptRow& row, std::size_t param) {
  String value = ValueOf(row, param);
  auto chosen = std::ranges::find(choices, value, &ParamChoice::written);
  const TagKind* kind = FindTagKind(row.Keyword());
  const ArgumentKind* argument = kind ? kind->ArgumentAt(param) : nullptr;
  if (chosen == choices.end() && argument &&
      (argument->type == ArgumentType::MEMBER || argument->type == ArgumentType::INTEGER)) {
    auto number = [](const String& text) { return TalkScriptUtility::FirstInt(text.view()); };
    chosen = std::ranges::find(choices, number(value), [&](const ParamChoice& each) { return number(each.written); });
  }
  return chosen == choices.end() ? -1 : static_cast<int>(chosen - choices.begin());
}

String TextWith(const ScriptRow& row, std::size_t param, const String& value, std::span<const ScriptRow> before) {
  if (value == ValueOf(row, param)) return row.text;  // also if the tag leaves it out
  const TagPanel& panel = PanelOf(row);
  ScriptRow changed{.text = row.With(param, param < panel.params.size() ? CompletedValue(panel, param, value) : value)};
  for (std::size_t i = 0; i < panel.params.size(); ++i) {
    if (i == param || !panel.params[i].list) continue;
    std::vector<ParamChoice> choices = ChoicesOf(panel.params[i], changed);
    int place = PlaceOfChosen(ChoicesOf(panel.params[i], row), row, i);
    if (place < 0 || choices.empty() || PlaceOfChosen(choices, changed, i) == place) continue;
    changed.text = changed.With(i, choices[place < std::ssize(choices) ? place : 0].written);
  }
  return panel.adjustOthers && param == 0 ? panel.adjustOthers(changed, ValueOf(row, 0), before) : changed.text;
}

std::vector<int> RowsChangedWith(const ScriptDocument& document, int row) {
  const ScriptRow& changed = document.rows().at(row);
  std::vector<int> marked = document.MarkedWith(row);
  bool areSame = changed.IsTag() && std::ranges::all_of(marked, [&](int each) {
                   return &PanelOf(document.rows()[each]) == &PanelOf(changed);
                 });
  return areSame ? marked : std::vector{row};
}

String ValueOf(const ScriptRow& row, std::size_t param) {
  std::vector<String> arguments = row.Arguments();
  if (param < arguments.size()) return arguments[param];
  const TagKind* kind = FindTagKind(row.Keyword());
  std::vector<String> missing = kind ? kind->defaults() : std::vector<String>();
  return param < missing.size() ? missing[param] : String("");
}

String ShownValue(const ScriptRow& row, std::size_t param) {
  const TagPanel& panel = PanelOf(row);
  if (param >= panel.params.size() || !panel.params[param].HasChoices()) return ValueOf(row, param);
  std::vector<ParamChoice> choices = ChoicesOf(panel.params[param], row);
  int chosen = PlaceOfChosen(choices, row, param);
  return chosen < 0 ? ValueOf(row, param) : choices[chosen].text;
}

String ShownText(const ScriptRow& row, std::size_t param) {
  String shown = ShownValue(row, param);
  const TagPanel& panel = PanelOf(row);
  bool isToChoose =
      shown.IsNullOrEmpty() && param < panel.params.size() && panel.WidgetOf(param) == ParamWidget::PICTURE;
  return isToChoose ? String("未選択") : PlainText(shown);
}

String CaptionOf(const ScriptRow& row) {
  const TagPanel& panel = PanelOf(row);
  return panel.describe ? panel.describe(row) : Filled(panel.caption, panel, row);
}

String BriefCaptionOf(const ScriptRow& row) {
  const TagPanel& panel = PanelOf(row);
  return panel.brief ? Filled(panel.brief, panel, row) : CaptionOf(row);
}

}  // namespace velden
