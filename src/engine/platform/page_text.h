// What a web page says, in the order of reading: a safe part of HTML. Scripts, styles, forms and frames are left out.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct PageSpan {  // bytes of the part's text; spans don't overlap
  std::size_t from = 0, to = 0;
  String link;     // as the page has it; null: the words are only stressed
  String message;  // for the app, from the link's data-message; null: none
};

struct PagePart {
  enum Kind { TITLE, HEADING, SUBHEADING, PARAGRAPH, ITEM, PICTURE, SEPARATOR } kind = PARAGRAPH;
  std::string text;  // of a picture: its address
  std::vector<PageSpan> spans = {};
};

std::vector<PagePart> ReadPage(std::string_view html);

}  // namespace velden
