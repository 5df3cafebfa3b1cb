#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace velmora {

// A case-insensitive multimap for query parameters and HTTP headers. It keeps the order in which names were added.
class HttpFields {
public:
	struct Entry {
		std::string name;
		std::vector<std::string> values;
	};

	HttpFields() = default;
	HttpFields(std::initializer_list<std::pair<std::string, std::string>> entries);

	// Appends a value to the name's values. Without a value, the name is listed with none.
	void Add(std::string name, std::optional<std::string> value);
	// Replaces all values of the name.
	void Set(std::string name, std::string value);

	const Entry* Find(std::string_view name) const;
	// The values joined by ","; absent when there are none.
	std::optional<std::string> Get(std::string_view name) const;
	const std::vector<Entry>& entries() const { return entries_; }
	bool isEmpty() const { return entries_.empty(); }

private:
	Entry& At(std::string name);

	std::vector<Entry> entries_;
};

} // namespace velmora
