/*
 * Assembles a JSON tree without recursion. Finished and open values lie on one stack, and open
 * holds the index at which the children of each open container begin. Closing a container moves
 * its children off the top of the stack into it, which leaves it as an ordinary child of the
 * container around it. Each Begin therefore needs its End, in nested order.
 */
#include "velmora/base/json/JsonBuilder.h"

#include <algorithm>
#include <unordered_map>

namespace velmora {

namespace {

// One bit of a 64-bit Bloom filter, which rules out duplicate names in most objects without comparing strings.
std::uint64_t MarkOf(std::string_view name) {
	if (name.empty()) return 1;
	// For "id" the sum is 7 * 105 + 31 * 100 + 5 * 100 + 2 = 4337, which gives bit 49.
	const auto sum = 7 * static_cast<unsigned char>(name.front()) + 31 * static_cast<unsigned char>(name.back()) +
		5 * static_cast<unsigned char>(name[name.size() / 2]) + name.size();
	return std::uint64_t{1} << (sum % 64);
}

// False is certain, true only a suspicion: beyond 64 members two marks must coincide.
bool MayRepeat(const std::vector<JsonMember>& members) {
	std::uint64_t marks = 0;
	for (const JsonMember& member : members) {
		const std::uint64_t mark = MarkOf(member.name);
		if (marks & mark) return true;
		marks |= mark;
	}
	return false;
}

void DropRepeated(std::vector<JsonMember>& members) {
	// The keys are views of the names in members, so only values may be moved while the map is in
	// use.
	std::unordered_map<std::string_view, std::size_t> places;
	std::vector<bool> repeated(members.size());
	for (std::size_t i = 0; i < members.size(); ++i) {
		const auto [known, isNew] = places.emplace(members[i].name, i);
		if (!isNew) {
			// The later value takes the earlier place: a:1, b:2, a:3 becomes a:3, b:2.
			members[known->second].value = std::move(members[i].value);
			repeated[i] = true;
		}
	}
	std::size_t i = 0;
	std::erase_if(members, [&](const JsonMember&) { return repeated[i++]; });
}

bool HasRepeated(const std::vector<JsonMember>& members) {
	for (std::size_t i = 1; i < members.size(); ++i) {
		for (std::size_t j = 0; j < i; ++j) {
			if (members[i].name == members[j].name) return true;
		}
	}
	return false;
}

} // namespace

void JsonBuilder::Begin(JsonValue container) {
	Add(std::move(container));
	open.push_back(values.size());
}

void JsonBuilder::EndObject() {
	const auto begin = values.begin() + static_cast<std::ptrdiff_t>(open.back());
	// The container lies just before its first child. Erasing the children behind it keeps this
	// reference valid.
	std::vector<JsonMember>& members = std::prev(begin)->value.Members();
	members.assign(std::move_iterator(begin), std::move_iterator(values.end()));
	values.erase(begin, values.end());
	open.pop_back();
	constexpr std::size_t few = 24;
	// Up to 24 members, comparing all pairs takes at most 276 steps and saves building the map.
	if (MayRepeat(members) && (members.size() > few || HasRepeated(members))) DropRepeated(members);
}

void JsonBuilder::EndArray() {
	const auto begin = values.begin() + static_cast<std::ptrdiff_t>(open.back());
	std::vector<JsonValue>& items = std::prev(begin)->value.Items();
	items.reserve(static_cast<std::size_t>(values.end() - begin));
	for (auto each = begin; each != values.end(); ++each) items.push_back(std::move(each->value));
	values.erase(begin, values.end());
	open.pop_back();
}

} // namespace velmora
