#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Velmora {

// Query parameters and headers: names in the order of adding, each with its values. Case does not matter in names.
class HttpFields {
public:
	struct Entry {
		std::string name;
		std::vector<std::string> values;
	};

	HttpFields() = default;
	HttpFields(std::initializer_list<std::pair<std::string, std::string>> entries);

	// Adds one more value to those the name has. An absent value only makes the name known.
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

} // namespace Velmora
