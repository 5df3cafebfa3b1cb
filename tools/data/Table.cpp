/*
 * Loads CSV files into rows that are addressed by name, and reads typed values from their cells.
 * The constructor of Table takes the first line as the heading, which its rows share, and indexes
 * the other lines by their first cell. Later, Change can lay another table over this one. Content
 * that does not fit ends in a FormatException that names the place, so callers need no checks of
 * their own.
 */
#include "data/Table.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <utility>

#include "velmora/base/Exception.h"
#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace Data {

namespace {

std::vector<CsvRow> ReadCells(const std::string& path) {
	// Binary mode hands the line ends to the parser exactly as they are in the file.
	std::ifstream file(path, std::ios::binary);
	try {
		return ParseCsv(std::string(std::istreambuf_iterator<char>(file), {}));
	} catch (const FormatException& fault) {
		// The parser receives only the text, so the path has to be added here.
		throw FormatException(path + ": " + fault.message());
	}
}

} // namespace

Row::Row(std::shared_ptr<const Heading> heading, std::vector<std::string> cells)
	: heading_(std::move(heading)), cells_(std::move(cells)) {
	// Equal lengths are what makes an index from the heading valid for the cells, which IndexOf
	// and operator[] rely on.
	if (cells_.size() != heading_->columns.size())
		throw FormatException(
			fmt::format("{}, {}: expected {} cells", heading_->table, name(), heading_->columns.size()));
}

std::size_t Row::IndexOf(std::string_view column) const {
	const auto found = std::ranges::find(heading_->columns, column);
	if (found == heading_->columns.end()) Fail(column, "a column of that name");
	return static_cast<std::size_t>(found - heading_->columns.begin());
}

const std::string& Row::operator[](std::string_view column) const { return cells_[IndexOf(column)]; }

std::vector<std::string> Row::Parts(std::string_view column, std::string_view separator) const {
	// An empty cell gives no parts at all, so Numbers returns an empty list for it instead of
	// failing on an empty text.
	if (!Has(column)) return {};
	std::vector<std::string> parts = Split((*this)[column], separator);
	for (std::string& part : parts) part = std::string(Trim(part));
	return parts;
}

double Row::Number(std::string_view column) const {
	return Has(column) ? ParseNumber(*this, column, (*this)[column]) : 0;
}

std::vector<double> Row::Numbers(std::string_view column) const {
	std::vector<double> numbers;
	for (const std::string& part : Parts(column)) numbers.push_back(ParseNumber(*this, column, part));
	return numbers;
}

int Row::Whole(std::string_view column, int lowest, int highest) const {
	const double number = Number(column);
	// The range is checked before the cast, so the number is known to fit an int. An empty cell
	// counts as 0 and passes only if the range includes 0.
	const bool fits = number >= lowest && number <= highest && number == std::floor(number);
	if (!fits) Fail(column, fmt::format("a whole number from {} to {}", lowest, highest));
	return static_cast<int>(number);
}

void Row::Change(const Row& changes) {
	// Cell 0 is the name and stays. Columns are matched by name, so the other table may have fewer
	// of them or another order, but an unknown one fails. An empty cell means no change and cannot
	// clear a value.
	for (std::size_t i = 1; i < changes.cells_.size(); ++i) {
		if (!changes.cells_[i].empty()) cells_[IndexOf(changes.heading_->columns[i])] = changes.cells_[i];
	}
}

void Row::Fail(std::string_view column, std::string_view expected) const {
	throw FormatException(fmt::format("{}, {}, {}: expected {}", heading_->table, name(), column, expected));
}

Table::Table(const std::string& path) : name_(std::filesystem::path(path).filename()) {
	std::vector<std::vector<std::string>> lines = ReadCells(path);
	if (lines.empty()) throw FormatException(fmt::format("{}: expected a line with the names of the columns", name_));
	// Rows share ownership of the heading, so a copied row stays usable without its table.
	const auto heading = std::make_shared<const Row::Heading>(name_, std::move(lines.front()));
	for (std::size_t i = 1; i < lines.size(); ++i) {
		const Row& row = rows_.emplace_back(heading, std::move(lines[i]));
		// The index stores positions rather than pointers, because rows_ moves its elements when
		// it grows.
		if (!places_.emplace(row.name(), rows_.size() - 1).second)
			throw FormatException(fmt::format("{}: two rows are called {}", name_, row.name()));
	}
}

const Row* Table::Find(std::string_view name) const {
	const auto found = places_.find(name);
	return found == places_.end() ? nullptr : &rows_[found->second];
}

const Row& Table::operator[](std::string_view name) const {
	if (const Row* row = Find(name)) return *row;
	throw FormatException(fmt::format("{}: expected a row called {}", name_, name));
}

const Row& Table::NamedBy(const Row& row, std::string_view column) const {
	if (const Row* named = Find(row[column])) return *named;
	// The error points at the cell with the wrong name, not at this table. Fail does not return,
	// so no return statement follows.
	row.Fail(column, "the name of a row in " + name_);
}

void Table::Change(const Table& changes) {
	for (const Row& row : changes.rows_) {
		if (const auto found = places_.find(row.name()); found != places_.end()) {
			rows_[found->second].Change(row);
			continue;
		}
		// New rows go to the end, which leaves the positions of existing rows unchanged. A copied
		// row keeps the heading of its own table, and its columns are looked up there.
		rows_.push_back(row);
		places_.emplace(row.name(), rows_.size() - 1);
	}
}

double ParseNumber(const Row& row, std::string_view column, const std::string& text) {
	double number = 0;
	if (!TryParse(text, number)) row.Fail(column, fmt::format("a number instead of \"{}\"", text));
	return number;
}

} // namespace Data
