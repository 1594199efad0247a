// Texts that a player has written: names, nicknames, comments. They are shown only through PlainText:
//
//   _nameText->text = PlainText(user->PlayerName);
//   AskYesNo("確認", Format("<b>{0}</b>を手放しますか？", PlainText(tavrin->NickName)))
#pragma once
#include "engine/values/string.h"

namespace velden {

// The same to the eye, but nothing in it is taken for a tag. For showing only: never store or send it.
String PlainText(const String& written);
String AsWritten(const String& shown);  // the way back, for a text that was put together for showing

bool IsBlankText(const String& text);            // nothing, or nothing that is seen: white space of any script too
bool IsInvisibleCharacter(char32_t character);   // such as what an emoji leaves behind when it is refused
bool IsOtherSymbolOrNumber(char32_t character);  // Unicode's So and No, such as ♪ and ①
bool IsWordCharacter(char32_t character);        // a letter or digit of any script, or "_"

}  // namespace velden
