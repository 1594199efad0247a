// Texts written by players: names, nicknames, comments. Always show them through PlainText:
//
//   _nameText->text = PlainText(user->PlayerName);
//   AskYesNo("確認", Format("<b>{0}</b>を手放しますか？", PlainText(tavrin->NickName)))
#pragma once
#include "engine/values/string.h"

namespace velden {

// Looks the same, but nothing in it is read as a tag. Only for showing: never store or send it.
String PlainText(const String& written);
String AsWritten(const String& shown);  // undoes PlainText, even within a larger text

String WithoutOuterBlanks(const String& text);  // also without full-width ones
bool IsBlankText(const String& text);  // empty, or only invisible characters, such as white space of any script
bool IsInvisibleCharacter(char32_t character);   // such as what is left of an emoji that was refused
bool IsOtherSymbolOrNumber(char32_t character);  // Unicode's So and No, such as ♪ and ①
bool IsWordCharacter(char32_t character);        // a letter or digit of any script, or "_"

}  // namespace velden
