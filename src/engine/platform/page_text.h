// Reads a web page's text in reading order, from a safe part of HTML. Scripts, styles, forms and frames are left out.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct PageSpan {  // a range of bytes in the part's text; spans don't overlap
  std::size_t from = 0, to = 0;
  String link;     // as written on the page; null: the words are only stressed
  String message;  // for the app, from the link's data-message; null: none
};

struct PagePart {
  enum Kind { TITLE, HEADING, SUBHEADING, PARAGRAPH, ITEM, PICTURE, SEPARATOR } kind = PARAGRAPH;
  std::string text;  // for a picture, its address
  std::vector<PageSpan> spans = {};
};

std::vector<PagePart> ReadPage(std::string_view html);

}  // namespace velden
