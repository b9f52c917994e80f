/*
 * Checks that ReadRevisions takes lines of number and path, turns backslashes round, prefers 1234
 * to the earlier 12 and skips the rest.
 */
#include "client/tools/viewer/ModelEditor.h"

#include <gtest/gtest.h>

using namespace model3d::editor;

TEST(ModelEditor, ReadsRevisionsOfFiles) {
    const std::map<std::string, int> expected{{"Assets/Models/a.fbx", 1234}, {"b c.fbx", 7}};
    EXPECT_EQ(ReadRevisions("svn: W155010\n\n12   Assets/Models/a.fbx\n1234 Assets\\Models\\a.fbx\n7\tb c.fbx\n8x d\n"), expected);
    EXPECT_TRUE(ReadRevisions("99999999999 a\n").empty());
}
