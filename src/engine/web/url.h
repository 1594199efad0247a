// Addresses, taken apart and put together.
#pragma once
#include "engine/values/string.h"

namespace velden {

// "varnholt-r://quest/event?nodeid=N1#top" has the host "quest", the path "/event", the query "nodeid=N1" and the
// fragment "top". A port belongs to the host. Missing parts are empty.
struct Url {
  String scheme = "", host = "", path = "", query = "", fragment = "";
  static Url Parse(const String& text);  // all empty: it is no address with a scheme
};

String ResolveUrl(const String& base, const String& link);  // as written on the page at `base`; empty: it leads nowhere
String EscapeUrl(const String& url);                        // escapes characters that aren't allowed in a URL
String EscapeUrlValue(const String& value);                 // escapes a URL's separators too
String UnescapeUrl(const String& text);

}  // namespace velden
