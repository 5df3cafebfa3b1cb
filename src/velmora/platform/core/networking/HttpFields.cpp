#include "velmora/platform/core/networking/HttpFields.h"

#include "velmora/base/text/Text.h"

namespace velmora {

HttpFields::HttpFields(std::initializer_list<std::pair<std::string, std::string>> entries) {
	for (const auto& [name, value] : entries) Add(name, value);
}

const HttpFields::Entry* HttpFields::Find(std::string_view name) const {
	for (const Entry& entry : entries_) {
		if (EqualsIgnoreCase(entry.name, name)) return &entry;
	}
	return nullptr;
}

HttpFields::Entry& HttpFields::At(std::string name) {
	if (const Entry* entry = Find(name)) return const_cast<Entry&>(*entry);
	return entries_.emplace_back(Entry{std::move(name), {}});
}

void HttpFields::Add(std::string name, std::optional<std::string> value) {
	Entry& entry = At(std::move(name));
	if (value) entry.values.push_back(std::move(*value));
}

void HttpFields::Set(std::string name, std::string value) { At(std::move(name)).values = {std::move(value)}; }

std::optional<std::string> HttpFields::Get(std::string_view name) const {
	const Entry* entry = Find(name);
	if (!entry || entry->values.empty()) return std::nullopt;
	return Join(entry->values, ",");
}

} // namespace velmora
