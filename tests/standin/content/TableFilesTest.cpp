/*
 * Tests how rows are read from a table's text, and how one table is joined from several files. The
 * second test writes its files step by step into one folder, and what an earlier step wrote stays
 * there unless it is written again, so the order of the steps matters.
 */
#include "standin/content/Rows.h"
#include "standin/content/TableFiles.h"
#include "tests/support/DataFolder.h"

#include <gtest/gtest.h>

namespace {

struct TableFiles : testing::Test {
    const DataFolder folder;

    void Write(const std::string& name, const std::string& text) const { engine::Files::Write(folder.path / name, text); }
    // An error comes back as its text, so that a table and a refusal can be compared in the same
    // way.
    std::string Read() const {
        try {
            return content::ReadTable(folder.path / "Card.tsv");
        } catch (const std::exception& error) {
            return error.what();
        }
    }
};

TEST(Rows, ACopyStandsWhereTheFirstOneStoodAndGoesOnByItself) {
    auto first = std::make_unique<content::Rows>("id\tname\tgrade\n1\t\t5\n\n2\tB");
    ASSERT_TRUE(first->Next());
    content::Rows copy = *first;
    ASSERT_TRUE(first->Next());
    EXPECT_EQ(first->Text("name"), "B");
    EXPECT_EQ(first->Number("grade", 7), 7) << "the row is shorter than the heading";
    EXPECT_FALSE(first->Next());
    // The copy has to go on without the first one's memory, and still stands in row 1 although the
    // first has reached the end.
    first.reset();
    EXPECT_EQ(copy.Text("name"), "");
    EXPECT_EQ(copy.Number("grade"), 5);
    ASSERT_TRUE(copy.Next());
    EXPECT_EQ(copy.Number("id"), 2);
}

TEST_F(TableFiles, RowsOfOneTableMayStandInSeveralFiles) {
    Write("Card.tsv", "id\tname\tgrade\tcard_group_id\n1\tA\n");
    Write("Card.b.tsv", "grade\tid\n9\t2\n");
    Write("Card.c.tsv", "id\tname\n3\tC\n1\tA\n");    // the first one once more
    Write("CardLevel.tsv", "id\n5\n");
    // Cells go by the column's name and not by its place: 9 comes before the id in its file and
    // still lands under grade. A row that is repeated with the same cells appears once.
    EXPECT_EQ(Read(), "id\tname\tgrade\tcard_group_id\n1\tA\t\t\n2\t\t9\t\n3\tC\t\t\n");
    EXPECT_EQ(content::TableNames(folder.path), (std::vector<std::string>{"Card", "CardLevel"}));

    Write("Card.d.tsv", "id\tname\n3\tD\n");
    const std::string path = folder.path.string();
    EXPECT_EQ(Read(), path + "/Card.d.tsv: there is another row 3 in " + path + "/Card.c.tsv");

    // Replaces the row 3 that clashed. Group 0 may then stand in both files, while group 7 may
    // not.
    Write("Card.d.tsv", "id\tcard_group_id\n4\t7\n5\t7\n6\t0\n");
    Write("Card.e.tsv", "id\tcard_group_id\n7\t8\n8\t0\n9\t7\n");
    EXPECT_EQ(Read(), path + "/Card.e.tsv: there are rows of group 7 in " + path + "/Card.d.tsv");
    Write("CardGroup.tsv", "id\n7\n8\n");
    EXPECT_TRUE(Read().ends_with("\n9\t\t\t7\n")) << "anybody may add to a group that has a row of its own";

    Write("Card.f.tsv", "id\tgarde\n10\t5\n");
    EXPECT_EQ(Read(), path + "/Card.f.tsv: there is no column garde in " + path + "/Card.tsv") << "it would read as 0";

    Write("MasterCard.tsv", "id\tis_glory\tname\tskill\n1\t0\t7\t\n2\t1\tB\t4\n");
    Write("MasterCard.b.tsv", "id\n3\n");
    // Of the new row's missing cells just is_glory gets a 0: name has a B in another row, and
    // skill is empty in the first.
    EXPECT_EQ(content::ReadTable(folder.path / "MasterCard.tsv"), "id\tis_glory\tname\tskill\n1\t0\t7\t\n2\t1\tB\t4\n3\t0\t\t\n")
        << "an empty cell would be a yes, and a number that can't be read";

    // No Crad.tsv exists that this part could belong to.
    Write("Crad.d.tsv", "id\n1\n");
    EXPECT_THROW(content::TableNames(folder.path), std::runtime_error);
}

}    // namespace
