/*
 * Walks the text once and appends to the last cell of the last row. A comma opens a cell and a
 * line feed a row, while ReadQuoted consumes quoted stretches.
 */
#include "velmora/base/text/Csv.h"

#include "velmora/base/Exception.h"

#include <algorithm>

namespace velmora {

namespace {

// Reads from the opening quote, and returns the position of the closing one.
std::size_t ReadQuoted(std::string_view text, std::size_t opening, std::string& cell) {
	for (std::size_t i = opening + 1; i < text.size(); ++i) {
		if (text[i] == '"' && !text.substr(i + 1).starts_with('"')) return i;
		// Skips the first of two quotes so that the second is appended.
		if (text[i] == '"') ++i;
		cell += text[i];
	}
	const auto line = 1 + std::ranges::count(text.substr(0, opening), '\n');
	throw FormatException("line " + std::to_string(line) + ": a quote is never closed");
}

} // namespace

std::vector<CsvRow> ParseCsv(std::string_view text) {
	const CsvRow emptyLine{""};
	std::vector<CsvRow> rows{emptyLine};
	for (std::size_t i = 0; i < text.size(); ++i) {
		std::string& cell = rows.back().back();
		if (text[i] == '"' && cell.empty())
			i = ReadQuoted(text, i, cell);
		else if (text[i] == ',')
			rows.back().emplace_back();
		else if (text[i] == '\n')
			rows.push_back(emptyLine);
		else if (text[i] != '\r')
			cell += text[i];
	}
	// Also removes the row opened by a final line feed.
	std::erase(rows, emptyLine);
	return rows;
}

} // namespace velmora
