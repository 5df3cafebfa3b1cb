#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Reads the CSV tables in content/data. The first cell of a row is its name. List entries are separated by "|" and the
// values within an entry by ",". An empty cell means the default.
namespace Data {

class Row {
public:
	struct Heading {
		std::string table;
		std::vector<std::string> columns;
	};

	Row(std::shared_ptr<const Heading> heading, std::vector<std::string> cells);

	const std::string& name() const { return cells_.front(); }
	const std::string& operator[](std::string_view column) const;
	bool Has(std::string_view column) const { return !(*this)[column].empty(); }

	// Without surrounding spaces. Empty for an empty cell.
	std::vector<std::string> Parts(std::string_view column, std::string_view separator = "|") const;
	// 0 for an empty cell.
	double Number(std::string_view column) const;
	std::vector<double> Numbers(std::string_view column) const;
	int Whole(std::string_view column, int lowest, int highest) const;

	// Overwrites the cells that are not empty in the other row.
	void Change(const Row& changes);
	// Throws an exception that names the table, the row and the column.
	[[noreturn]] void Fail(std::string_view column, std::string_view expected) const;

private:
	std::size_t IndexOf(std::string_view column) const;

	std::shared_ptr<const Heading> heading_;
	std::vector<std::string> cells_;
};

class Table {
public:
	// Reads a CSV file. Cells that contain commas are in quotes.
	explicit Table(const std::string& path);

	const std::vector<Row>& rows() const { return rows_; }
	const Row& operator[](std::string_view name) const;
	const Row* Find(std::string_view name) const;
	// The row that a cell of another table names.
	const Row& NamedBy(const Row& row, std::string_view column) const;

	// Overwrites the rows with the same names, and adds new ones.
	void Change(const Table& changes);

private:
	std::string name_;
	std::vector<Row> rows_;
	std::map<std::string, std::size_t, std::less<>> places_;
};

// All tables of a data set, by file name.
using Tables = std::map<std::string, Table, std::less<>>;
// The English texts, by key.
using Texts = std::map<std::string, std::string>;

double ParseNumber(const Row& row, std::string_view column, const std::string& text);

} // namespace Data
