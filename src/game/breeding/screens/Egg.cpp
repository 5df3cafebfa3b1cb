/*
 * Tints an egg's shell and spots from the species table. Paint turns ids into colours through
 * ColorsOf and falls back to the palette if none are found.
 */
#include "game/breeding/screens/Egg.h"

#include "game/critters/CharacterInformation.h"
#include "velmora/base/text/Csv.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/assets/Palette.h"
#include "velmora/engine/picture/Image.h"

#include <algorithm>

namespace critters {

namespace {

struct EggColors {
	Color shell;
	Color spots;
};

std::vector<EggColors> ColorsOf(const std::vector<std::string>& speciesIds) {
	const std::vector<CsvRow> rows = ParseCsv(Catalogue::Read("eggs", ".csv"));
	std::vector<EggColors> found;
	for (const std::string& id : speciesIds) {
		const auto row = std::ranges::find(rows, id, [](const CsvRow& each) { return each.front(); });
		EggColors colors;
		// A species counts only if its row exists and both colours can be parsed, so a half-valid
		// row adds nothing.
		if (row != rows.end() && TryParse(row->at(1), colors.shell) && TryParse(row->at(2), colors.spots))
			found.push_back(colors);
	}
	return found;
}

} // namespace

void Egg::List(Members& m) { m("shell", shell)("spots", spots); }

void Egg::Paint(const CharacterInformation& species) { Paint(species.ancestorsIds); }

void Egg::Paint(const std::vector<std::string>& ancestorIds) {
	std::vector<EggColors> colors = ColorsOf(ancestorIds);
	if (colors.empty()) colors.push_back({Palette::Get("surface"), Palette::Get("rim")});
	shell->SetTint(colors.front().shell);
	// With 2 species and 5 spots, the colour indices run 0, 1, 0, 1, 0. The fallback above keeps
	// the divisor from being 0.
	for (std::size_t spot = 0; spot < spots.size(); ++spot) spots[spot]->SetTint(colors[spot % colors.size()].spots);
}

} // namespace critters
