// Tables that several people write at once: NAME.tsv, and beside it any NAME.OWNER.tsv with more of its rows. Their
// headings name some of its columns, in any order: a number that one leaves out is 0. Rows of one group stand in one file.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace content {

std::string ReadTable(const std::filesystem::path& file);                       // NAME.tsv, joined with all that belong to it
std::vector<std::string> TableNames(const std::filesystem::path& folder);       // of all tables in it

}    // namespace content
