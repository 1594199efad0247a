// How texts name a quest of the story: as its map does, by the chapter's number.
#pragma once
#include "engine/values/string.h"

namespace velden {

String StoryQuestName(const String& questId);  // "第2章「眠らぬ竜」Hard"; empty: there is no such quest
String HowItIsOpened(const String& questId);   // what opens after that quest says so with OpensAfter

// "第2章「眠らぬ竜」Hardを\nクリアすると解放"; empty, where the quest has no name.
String OpensAfter(const String& questName, const char* lineBreak = "\n");

}  // namespace velden
