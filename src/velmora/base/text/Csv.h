#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace velmora {

using CsvRow = std::vector<std::string>;

// Parses comma-separated values (RFC 4180). A cell in double quotes may hold commas and line breaks, and two quotes
// there stand for one; elsewhere a quote is an ordinary character. Empty lines are skipped, and a header is a row like
// any other. Throws a FormatException that names the line when a quote is never closed.
std::vector<CsvRow> ParseCsv(std::string_view text);

} // namespace velmora
