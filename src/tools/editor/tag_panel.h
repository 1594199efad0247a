// How the editor shows and edits tags: captions, labels and choices, in the writers' words. What an argument is stands
// with the tag itself (talk/player/talk_tag.h), and so does what a new tag holds.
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

VELDEN_ENUM(TagType, Standard, Wait, Text, Sound)  // captions are colored by it

enum class ParamWidget : std::uint8_t {
  BY_TYPE,  // a check box for a flag, a picker for a picture, rows for a Rest, a list where there are choices, else
            // text
  FREE_TEXT,
  LONG_TEXT,  // of several lines
  INTEGER,
  DECIMAL,
  CHECK_BOX,
  DROP_DOWN,
  UNIT,               // a list, and beside it one of those who speak in the script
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
  std::span<const char* const> choices = {};  // written as their places, counted from `first`
  int first = 0;
  std::vector<ParamChoice> (*list)(const ScriptRow& row) = nullptr;  // choices that are known only now
  ParamWidget widget = ParamWidget::BY_TYPE;
  const char* whenEmpty = nullptr;                  // what a cleared field becomes; null: as in a new tag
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
  const char* caption;                    // of a row: "{0}" is what its first argument shows
  std::span<const TagParam> params = {};  // in the tag's order
  TagType type = TagType::Standard;
  const char* brief = nullptr;                     // caption among the other rows, where it is too long for them
  const char* form = nullptr;                      // what a new tag holds, where it isn't the same for all of its kind
  std::span<const std::uint8_t> order = {};        // of the params on the screen, where it isn't the tag's
  String (*describe)(const ScriptRow&) = nullptr;  // in place of `caption`
  // A row's text, with all that changes with its first argument, which was `old` until now. `before`: the rows above.
  String (*adjustOthers)(const ScriptRow& row, const String& old, std::span<const ScriptRow> before) = nullptr;
  std::optional<TagSound> (*sound)(const ScriptRow&) = nullptr;  // for its row's button
  // Whether this panel is for a row. It then goes before its keyword's other panel, which is for all rows.
  bool (*appliesTo)(const ScriptRow&) = nullptr;

  const TagKind* Kind() const { return FindTagKind(keyword); }  // null: the game has none
  String Form() const;
  String NewTag() const;  // the form, with the first choice where it names none of the list
  ParamWidget WidgetOf(std::size_t param) const;
};

std::span<const std::span<const TagPanel>> AllTagPanels();
const TagPanel& PanelOf(const ScriptRow& row);  // an unknown tag has one without params
const TagPanel& PanelOfKeyword(std::string_view keyword);

std::vector<ParamChoice> ChoicesOf(const TagParam& param, const ScriptRow& row);
// Which of the choices the row has, also where it is written otherwise: the game takes "" for 0. -1: none of them.
int PlaceOfChosen(const std::vector<ParamChoice>& choices, const ScriptRow& row, std::size_t param);
// The row's text after a writer has changed an argument, behind these rows. Where that gives another argument a new
// list of choices, it becomes the one at the same place there.
String TextWith(const ScriptRow& row, std::size_t param, const String& value, std::span<const ScriptRow> before = {});
// The rows that change together with this one: all marked ones, if it is marked and they are all tags of its kind.
std::vector<int> RowsChangedWith(const ScriptDocument& document, int row);
String ValueOf(const ScriptRow& row, std::size_t param);  // as it is written, or what the game takes for none
// A choice by its text; a value that is in no list, as it is written.
String ShownValue(const ScriptRow& row, std::size_t param);
String ShownText(const ScriptRow& row, std::size_t param);  // the same, as plain text for a caption
String CaptionOf(const ScriptRow& row);                     // what writers put in is plain text in it
String BriefCaptionOf(const ScriptRow& row);                // ... for the list of rows

}  // namespace velden
