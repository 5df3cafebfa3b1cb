/*
 * Looks icons up by sheet and number in a table read from icons.csv, and fetches each sprite when
 * it is first asked for.
 */
#include "velmora/engine/text/IconSheet.h"

#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/Assets.h"

#include <map>

namespace velmora {

namespace {

struct Icon {
	std::string address;
	Sprite sprite;
	// Set at the first lookup even if that yields no sprite, so it is not repeated.
	bool isFound = false;
};

using Icons = std::map<std::string, std::map<std::uint32_t, Icon>, std::less<>>; // by sheet and number

// The sheets ship with the game and hold for every run of it.
Icons& AllIcons() {
	static auto* icons = new Icons;
	// While the table is empty, each call tries to read it again.
	if (!icons->empty() || !Catalogue::Has("icons", ".csv")) return *icons;
	for (const CsvRow& cells : ParseCsv(Catalogue::Read("icons", ".csv"))) {
		std::uint32_t number = 0;
		// Rows of another shape are skipped. For a repeated sheet and number the last address
		// wins.
		if (cells.size() == 3 && TryParse(cells[1], number)) (*icons)[cells[0]][number].address = cells[2];
	}
	return *icons;
}

} // namespace

const Sprite& IconSheet::Find(std::string_view sheet, std::uint32_t number) {
	static const Sprite none;
	const auto icons = AllIcons().find(sheet);
	if (icons == AllIcons().end()) return none;
	const auto found = icons->second.find(number);
	if (found == icons->second.end()) return none;
	Icon& icon = found->second;
	if (!std::exchange(icon.isFound, true)) icon.sprite = Sprite::Find(icon.address);
	return icon.sprite;
}

} // namespace velmora
