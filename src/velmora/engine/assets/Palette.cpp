#include "velmora/engine/assets/Palette.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/assets/Assets.h"

#include <map>
#include <mutex>

namespace velmora {

namespace {

using Colors = std::map<std::string, Color, std::less<>>;

Colors ReadColors() {
	Colors colors;
	for (const CsvRow& row : ParseCsv(Catalogue::Read("colors", ".csv"))) {
		if (row[0] == "name") continue;
		Color color;
		if (row.size() < 2 || !row[1].starts_with('#') || !TryParse(row[1], color) ||
			!colors.emplace(row[0], color).second)
			throw FormatException("colors.csv: " + row[0] + " must stand once, with a colour such as #FFAA00");
	}
	return colors;
}

// The table ships with the game and holds for every run of it.
std::optional<Color> FindOpaque(std::string_view name) {
	static std::mutex lock;
	static Colors colors;
	const std::lock_guard guard(lock);
	if (colors.empty() && Catalogue::Has("colors", ".csv")) colors = ReadColors();
	const auto found = colors.find(name);
	return found == colors.end() ? std::nullopt : std::optional(found->second);
}

} // namespace

std::optional<Color> Palette::Find(std::string_view name) {
	const std::size_t slash = name.find('/');
	const std::optional<Color> color = FindOpaque(name.substr(0, slash));
	if (!color || slash == name.npos) return color;
	std::uint32_t percent = 0;
	if (!TryParse(name.substr(slash + 1), percent) || percent > 100) return std::nullopt;
	return color->WithAlpha(static_cast<float>(percent) / 100);
}

Color Palette::Get(std::string_view name) {
	if (const auto color = Find(name)) return *color;
	throw ArgumentException("There is no colour " + std::string(name));
}

} // namespace velmora
