// How texts name a quest of the story: by the chapter's number, as the story's map does.
#pragma once
#include "engine/values/string.h"

namespace velden {

String StoryQuestName(const String& questId);  // "第2章「眠らぬ竜」Hard"; empty: there is no such quest
String HowItIsOpened(const String& questId);   // OpensAfter with this quest's name

// "第2章「眠らぬ竜」Hardを\nクリアすると解放"; empty if the quest has no name.
String OpensAfter(const String& questName, const char* lineBreak = "\n");

}  // namespace velden
