#include "engine/web/url.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(UrlTest, IsTakenApart) {
  struct {
    const char *url, *scheme, *host, *path, *query, *fragment;
  } cases[] = {
      {"varnholt-r://quest/event?nodeid=N1&id=Q1#top", "varnholt-r", "quest", "/event", "nodeid=N1&id=Q1", "top"},
      {"HTTP://Some.Host:80", "http", "some.host:80", "", "", ""},
      {"a://b?c/d", "a", "b", "", "c/d", ""},
      {"a:///c", "a", "", "/c", "", ""},
      {"no scheme", "", "", "", "", ""},
      {"://x", "", "", "", "", ""},
      {"", "", "", "", "", ""},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.url);
    Url url = Url::Parse(c.url);
    EXPECT_EQ(url.scheme, c.scheme);
    EXPECT_EQ(url.host, c.host);
    EXPECT_EQ(url.path, c.path);
    EXPECT_EQ(url.query, c.query);
    EXPECT_EQ(url.fragment, c.fragment);
  }
}

TEST(UrlTest, LinksBeginAtTheirPage) {
  const char* page = "http://a.example/web/posts/index.html?user_id=u1";
  struct {
    const char *link, *found;
  } cases[] = {
      {"first.html", "http://a.example/web/posts/first.html"},
      {"../help/index.html", "http://a.example/web/help/index.html"},
      {"/", "http://a.example/"},
      {"https://b.example/", "https://b.example/"},
      {"market://details?id=x", "market://details?id=x"},
      {"javascript:alert(1)", ""},
  };
  for (auto& c : cases) EXPECT_EQ(ResolveUrl(page, c.link), c.found);
  EXPECT_EQ(ResolveUrl("", "https://b.example/"), "https://b.example/");
  EXPECT_EQ(ResolveUrl("", "first.html"), "");
}

TEST(UrlTest, EscapesAndBack) {
  EXPECT_EQ(EscapeUrl("tower/1?a=風 %"), "tower/1?a=%E9%A2%A8%20%25");
  EXPECT_EQ(EscapeUrlValue("a&id=風"), "a%26id%3D%E9%A2%A8");
  EXPECT_EQ(UnescapeUrl("a%26id%3d%E9%A2%A8 100% %4"), "a&id=風 100% %4");
}

}  // namespace
}  // namespace velden
