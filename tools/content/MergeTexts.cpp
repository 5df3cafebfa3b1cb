/*
 * Collects the species whose description has a "|", removes that mark from the stored text, and
 * then adds a name and a description for each pair. The earlier key of the map comes first in a
 * pair, so only one order of the two ids is generated.
 */
#include "MergeTexts.h"

#include <string_view>
#include <vector>

#include "velmora/base/text/Text.h"

namespace Content {

namespace {

constexpr std::string_view Beginning = "character_";
constexpr std::string_view Ending = "_description";

struct Species {
	std::string id;
	std::string name;
	std::string firstHalf;
	std::string secondHalf;
};

std::string NameKey(const std::string& id) { return std::string(Beginning) + id + "_name"; }
std::string JokeKey(const std::string& id) { return std::string(Beginning) + id + std::string(Ending); }

// The first half is rounded up: "Otter" and "Panda" give "Ott" and "nda". Cutting in UTF-16 keeps
// multi-byte UTF-8 letters whole.
std::string MergedName(const std::string& first, const std::string& second) {
	const std::u16string head = ToUtf16(first);
	const std::u16string tail = ToUtf16(second);
	return ToUtf8(head.substr(0, (head.size() + 1) / 2)) + ToLower(ToUtf8(tail.substr(tail.size() / 2)));
}

} // namespace

void AddMergeTexts(std::map<std::string, std::string>& texts) {
	std::vector<Species> all; // in the order of their ids
	for (auto& [key, text] : texts) {
		const std::size_t middle = text.find('|');
		if (middle == std::string::npos || !key.starts_with(Beginning) || !key.ends_with(Ending)) continue;
		const std::string id = key.substr(Beginning.size(), key.size() - Beginning.size() - Ending.size());
		const auto name = texts.find(NameKey(id));
		all.push_back({id, name == texts.end() ? id : name->second, text.substr(0, middle), text.substr(middle + 1)});
		text.erase(middle, 1);
	}
	// Runs after the loop above, which would otherwise visit the new keys too. Texts already
	// present are kept.
	for (std::size_t i = 0; i < all.size(); ++i) {
		for (std::size_t j = i + 1; j < all.size(); ++j) {
			const std::string id = all[i].id + "_" + all[j].id;
			texts.try_emplace(NameKey(id), MergedName(all[i].name, all[j].name));
			texts.try_emplace(JokeKey(id), all[i].firstHalf + all[j].secondHalf);
		}
	}
}

} // namespace Content
