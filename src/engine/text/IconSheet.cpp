/*
 * Reads the icon table into a map at the first lookup and answers later ones from there.
 */
#include "engine/text/IconSheet.h"

#include "base/Numbers.h"
#include "base/Text.h"
#include "engine/Assets.h"

#include <map>

namespace {

using Icons = std::map<std::string, std::map<std::uint32_t, Sprite>, std::less<>>; // by sheet and number

// The sheets ship with the game and hold for every run of it.
const Icons& AllIcons() {
	static auto* icons = new Icons;
	// An empty map does not count as read: while the table is absent or gives no icon, the next
	// call tries again.
	if (!icons->empty() || !Catalogue::Has("icons", ".csv")) return *icons;
	for (const std::string& line : Split(Catalogue::Read("icons", ".csv"), "\n")) {
		const auto cells = Split(Trim(line), ",");
		std::uint32_t number = 0;
		// Lines without exactly three cells, or whose second is no number, are passed over; of
		// duplicates the last wins.
		if (cells.size() == 3 && TryParse(cells[1], number)) (*icons)[cells[0]][number] = Sprite::Find(cells[2]);
	}
	return *icons;
}

} // namespace

const Sprite& IconSheet::Find(std::string_view sheet, std::uint32_t number) {
	static const Sprite none;
	const auto icons = AllIcons().find(sheet);
	if (icons == AllIcons().end()) return none;
	const auto found = icons->second.find(number);
	return found == icons->second.end() ? none : found->second;
}
