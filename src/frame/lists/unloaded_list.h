// What stands in place of a list whose answer didn't come. Each of these screens asks for its list when it opens.
#pragma once

namespace velden {

inline constexpr auto UnloadedListText = "読み込めませんでした。\n画面を開き直してください。";

}  // namespace velden
