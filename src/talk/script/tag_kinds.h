// The list of all tags, for the player, the publisher and the editor. talk/player/talk_tag.h tells how to add one.
#pragma once
#include <memory>

#include "talk/script/talk_arguments.h"

namespace velden {

class BaseTalkTag;
using TalkTagPtr = std::shared_ptr<BaseTalkTag>;

struct TagKind {
  const char* form;  // what the editor inserts: "<wait, 1.0>"
  TagFields (*fields)();
  std::vector<String> (*defaults)();           // the values of missing arguments
  TalkTagPtr (*make)(TagArguments arguments);  // returns null if the tag is finished at once
  const char* sound = nullptr;                 // the kind of "sound" entry that the header needs for it
  bool keepsInnerSpaces = false;

  std::string_view Keyword() const;
  const ArgumentKind* ArgumentAt(std::size_t index) const;  // null: the tag has fewer arguments
};

std::span<const TagKind* const> AllTagKinds();
const TagKind* FindTagKind(std::string_view keyword);  // null: there is none

}  // namespace velden
