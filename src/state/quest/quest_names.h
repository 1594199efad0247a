// How texts name a quest of the story: as its map does, by the chapter's number.
#pragma once
#include "engine/values/string.h"

namespace velden {

String StoryQuestName(const String& questId);  // "第2章「眠らぬ竜」Hard"; empty: there is no such quest
String HowItIsOpened(const String& questId);   // "第2章「眠らぬ竜」Hardを\nクリアすると解放"; empty as above

}  // namespace velden
