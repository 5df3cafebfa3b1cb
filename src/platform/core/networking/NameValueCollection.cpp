/*
 * Keeps names with their values in a list that is searched from the front, ignoring case. Add and
 * Set both go through At, so a name has one entry, in the spelling of its first use.
 */
#include "platform/core/networking/NameValueCollection.h"

#include "base/Text.h"

namespace Velmora {

NameValueCollection::NameValueCollection(std::initializer_list<std::pair<std::string, std::string>> entries) {
	for (const auto& [name, value] : entries) Add(name, value);
}

const NameValueCollection::Entry* NameValueCollection::Find(std::string_view name) const {
	for (const Entry& entry : entries_) {
		if (EqualsIgnoreCase(entry.name, name)) return &entry;
	}
	return nullptr;
}

// The reference holds only until the next name is added, which may move the entries.
NameValueCollection::Entry& NameValueCollection::At(std::string name) {
	if (const Entry* entry = Find(name)) return const_cast<Entry&>(*entry);
	return entries_.emplace_back(Entry{std::move(name), {}});
}

void NameValueCollection::Add(std::string name, std::optional<std::string> value) {
	Entry& entry = At(std::move(name));
	if (value) entry.values.push_back(std::move(*value));
}

void NameValueCollection::Set(std::string name, std::string value) { At(std::move(name)).values = {std::move(value)}; }

std::optional<std::string> NameValueCollection::Get(std::string_view name) const {
	const Entry* entry = Find(name);
	// A name that was added without a value is found but gives an absent text, just like an
	// unknown name.
	if (!entry || entry->values.empty()) return std::nullopt;
	return Join(entry->values, ",");
}

} // namespace Velmora
