#pragma once

#include <cstddef>
#include <cstdint>

namespace critters {

// Logs an access outside a balance table.
void ReportUnsafeIndex(std::int64_t index, std::size_t count, const char* caller, int line);

// Reads a balance table without failing: returns the last entry if the index is too large, and an empty value if it is
// negative or the table is empty. Both are logged with the caller.
template<class Table>
const typename Table::value_type& GetSafeValue(
	const Table& table, std::int64_t index, const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE()) {
	if (index >= 0 && index < static_cast<std::int64_t>(table.size())) return table[static_cast<std::size_t>(index)];
	ReportUnsafeIndex(index, table.size(), caller, line);
	static const typename Table::value_type none{};
	return index < 0 || table.empty() ? none : table.back();
}

} // namespace critters
