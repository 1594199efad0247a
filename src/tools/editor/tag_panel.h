// How the editor shows and edits tags: captions, labels and choices, in the writers' words. What an argument is, and
// what a new tag holds, is defined with the tag itself (talk/player/talk_tag.h).
//
//   constexpr TagParam WaitParams[] = {{"待機時間", "秒"}};
//   constexpr TagPanel FlowPanels[] = {
//       {.keyword = "wait", .caption = "{0} 秒待機", .params = WaitParams, .type = TagType::Wait}};
//
// Each file of panels/ has such a list, and tag_panel.cpp names the lists.
#pragma once
#include <optional>

#include "talk/script/tag_kinds.h"
#include "tools/editor/script_document.h"

namespace velden {

VELDEN_ENUM(TagType, Standard, Wait, Text, Sound)  // decides the color of captions

enum class ParamWidget : std::uint8_t {
  BY_TYPE,  // a check box for a flag, a picker for a picture, rows for a Rest, a list if there are choices, else
            // text
  FREE_TEXT,
  LONG_TEXT,  // of several lines
  INTEGER,
  DECIMAL,
  CHECK_BOX,
  DROP_DOWN,
  UNIT,               // a list of all, and next to it a list of those who speak in the script
  LEFT_CENTER_RIGHT,  // three toggles, "010"
  PICTURE,
  NAMES_AND_NUMBERS,  // in turn, of any length
  ANSWERS,            // of a choice
  HIDDEN,             // kept, but not shown
};

struct ParamChoice {
  String text, written;
};

struct TagParam {
  const char* label;
  const char* description = "";
  std::span<const char* const> choices = {};  // scripts have their places, counted from `first`
  int first = 0;
  std::vector<ParamChoice> (*list)(const ScriptRow& row) = nullptr;  // choices that are only known at run time
  ParamWidget widget = ParamWidget::BY_TYPE;
  const char* whenEmpty = nullptr;                  // the value of a cleared field; null: as in a new tag
  bool (*isShown)(const ScriptRow& row) = nullptr;  // null: always

  bool HasChoices() const { return list || !choices.empty(); }
};

// What a tag plays: a number in a table of streams (music, long voices) or of short sounds.
struct TagSound {
  String table;
  std::int32_t number;
  bool isStream;
  bool operator==(const TagSound&) const = default;
};

struct TagPanel {
  const char* keyword;                    // "": a run of text
  const char* caption;                    // for a row; "{0}" is what its first argument shows
  std::span<const TagParam> params = {};  // in the tag's order
  TagType type = TagType::Standard;
  const char* brief = nullptr;               // shorter caption for the list of rows, if the caption is too long for it
  const char* form = nullptr;                // what a new tag holds, if not the same as others of its kind
  std::span<const std::uint8_t> order = {};  // of the params on the screen, if it isn't the tag's order
  String (*describe)(const ScriptRow&) = nullptr;  // replaces `caption`
  // The row's text after its first argument has changed from `old`, with the other arguments adjusted. `before`: the
  // rows above.
  String (*adjustOthers)(const ScriptRow& row, const String& old, std::span<const ScriptRow> before) = nullptr;
  std::optional<TagSound> (*sound)(const ScriptRow&) = nullptr;  // for its row's button
  // Whether this panel is for a row. If so, it is used instead of its keyword's other panel, which is for all rows.
  bool (*appliesTo)(const ScriptRow&) = nullptr;

  const TagKind* Kind() const { return FindTagKind(keyword); }  // null: the game doesn't know it
  String Form() const;
  String NewTag() const;  // the form, with the first choice if its value isn't in the list
  ParamWidget WidgetOf(std::size_t param) const;
};

std::span<const std::span<const TagPanel>> AllTagPanels();
const TagPanel& PanelOf(const ScriptRow& row);  // an unknown tag has one without params
const TagPanel& PanelOfKeyword(std::string_view keyword);

std::vector<ParamChoice> ChoicesOf(const TagParam& param, const ScriptRow& row);
// Which of the choices the row has, even if written differently: the game reads "" as 0. -1: none of them.
int PlaceOfChosen(const std::vector<ParamChoice>& choices, const ScriptRow& row, std::size_t param);
// The text of a row that follows these rows, after a writer has changed an argument. If that gives another argument a
// new list of choices, it gets the choice at the same place in the new list.
String TextWith(const ScriptRow& row, std::size_t param, const String& value, std::span<const ScriptRow> before = {});
// The rows that change together with this one: all marked rows, if it is marked and all of them are tags of its kind.
std::vector<int> RowsChangedWith(const ScriptDocument& document, int row);
String ValueOf(const ScriptRow& row, std::size_t param);  // as written, or what the game assumes if it is missing
// The text of a choice; a value that is in no list is shown as written.
String ShownValue(const ScriptRow& row, std::size_t param);
String ShownText(const ScriptRow& row, std::size_t param);  // the same, as plain text for a caption
String CaptionOf(const ScriptRow& row);                     // what writers typed appears as plain text
String BriefCaptionOf(const ScriptRow& row);                // for the list of rows

}  // namespace velden
