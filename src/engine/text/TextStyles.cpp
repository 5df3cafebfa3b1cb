#include "engine/text/TextStyles.h"

#include "base/text/Text.h"
#include "engine/assets/Assets.h"

#include <unordered_map>

namespace {

using Styles = std::unordered_map<std::string, TextStyle>;

// The sheet ships with the game and holds for every run of it. An entry may use those above it.
const Styles& AllStyles() {
	static auto* styles = new Styles;
	static bool isRead = false;
	if (isRead || !Catalogue::Has("styles", ".csv")) return *styles;
	isRead = true;
	for (const std::string& line : Split(Catalogue::Read("styles", ".csv"), "\n")) {
		const auto comma = line.find(',');
		if (comma == std::string::npos) continue;
		// The style of a letter that stands behind the tags.
		StyledText text;
		ReadTags(std::string(Trim(std::string_view(line).substr(comma + 1))) + "x", text);
		(*styles)[ToLower(Trim(std::string_view(line).substr(0, comma)))] = text.styles[text.characters.back().style];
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
