#include "velmora/engine/text/TextStyles.h"

#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/Assets.h"

#include <unordered_map>

namespace velmora {

namespace {

using Styles = std::unordered_map<std::string, TextStyle>;

// The sheet ships with the game and holds for every run of it. An entry may use those above it.
const Styles& AllStyles() {
	static auto* styles = new Styles;
	static bool isRead = false;
	if (isRead || !Catalogue::Has("styles", ".csv")) return *styles;
	isRead = true;
	for (const CsvRow& cells : ParseCsv(Catalogue::Read("styles", ".csv"))) {
		if (cells.size() < 2) continue;
		// Takes the style that a character after the tags would get.
		StyledText text;
		ReadTags(cells[1] + "x", text);
		(*styles)[ToLower(cells[0])] = text.styles[text.characters.back().style];
	}
	return *styles;
}

} // namespace

const TextStyle* TextStyles::Find(std::string_view names) {
	const Styles& styles = AllStyles();
	for (const std::string& name : Split(names, ",")) {
		const auto found = styles.find(ToLower(Trim(name)));
		if (found != styles.end()) return &found->second;
	}
	return nullptr;
}

} // namespace velmora
