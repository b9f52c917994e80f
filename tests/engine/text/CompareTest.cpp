/*
 * Searches a text for a part while ignoring case, letter width and the kind of kana, but not
 * voicing marks; an empty part is found.
 */
#include "engine/text/Compare.h"

namespace engine {

TEST(Compare, FindsWhatPeopleMean) {
    const std::pair<const char*, const char*> CASES[] = {{"がんばれ", "ｶﾞﾝ"}, {"チーム", "ちーむ"}, {"ＦＣ Tokyo", "fc tok"}, {"any", ""}};
    for (auto& [text, part] : CASES) EXPECT_TRUE(ContainsLoosely(text, part)) << text;
    for (const char* part : {"か", "tokyos", "\xff"}) EXPECT_FALSE(ContainsLoosely("がTokyo", part)) << part;
}

}    // namespace engine
