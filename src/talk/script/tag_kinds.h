// The list of all tags, for the player, the publisher and the editor. talk/player/talk_tag.h says how one gets here.
#pragma once
#include <memory>

#include "talk/script/talk_arguments.h"

namespace velden {

class BaseTalkTag;
using TalkTagPtr = std::shared_ptr<BaseTalkTag>;

struct TagKind {
  const char* form;  // what the editor inserts: "<wait, 1.0>"
  TagFields (*fields)();
  std::vector<String> (*defaults)();           // what the player takes for arguments that are left out
  TalkTagPtr (*make)(TagArguments arguments);  // null: all is done already
  const char* sound = nullptr;                 // the kind of "sound" entry that the header needs for it
  bool keepsInnerSpaces = false;

  std::string_view Keyword() const;
  const ArgumentKind* ArgumentAt(std::size_t index) const;  // null: it is surplus
};

std::span<const TagKind* const> AllTagKinds();
const TagKind* FindTagKind(std::string_view keyword);  // null: there is none

}  // namespace velden
