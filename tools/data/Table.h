#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The tables of content/data and what they have in common: rows are named by their first cell, "|" stands between the
// entries of a list and "," inside one, and an empty cell means what is usual.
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

	// Without their blanks; none for an empty cell.
	std::vector<std::string> Parts(std::string_view column, std::string_view separator = "|") const;
	// 0 for an empty cell.
	double Number(std::string_view column) const;
	std::vector<double> Numbers(std::string_view column) const;

	// Takes over the cells that another row of this name fills.
	void Change(const Row& changes);
	// Throws a fault that names the table, the row and the column.
	[[noreturn]] void Fail(std::string_view column, std::string_view expected) const;

private:
	std::size_t IndexOf(std::string_view column) const;

	std::shared_ptr<const Heading> heading_;
	std::vector<std::string> cells_;
};

class Table {
public:
	// Reads a file of comma-separated values. Cells with commas stand in quotes.
	explicit Table(const std::string& path);

	const std::vector<Row>& rows() const { return rows_; }
	const Row& operator[](std::string_view name) const;
	const Row* Find(std::string_view name) const;

	// Changes the rows that another table names, and adds those that are new.
	void Change(const Table& changes);

private:
	std::string name_;
	std::vector<Row> rows_;
	std::map<std::string, std::size_t, std::less<>> places_;
};

// All tables of a data set, by their files' names.
using Tables = std::map<std::string, Table, std::less<>>;
// The English texts by their keys.
using Texts = std::map<std::string, std::string>;

double ParseNumber(const Row& row, std::string_view column, const std::string& text);

} // namespace Data
