#include "Fonts.h"

#include <algorithm>
#include <filesystem>
#include <sstream>

#include "Stamps.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Text.h"

namespace Content {

namespace {

// Finds the Debian package that owns the font in dpkg's file lists, and returns the path of its copyright file.
std::string LicenceOf(const std::string& font) {
	for (const std::string& list : FilesBelow("/var/lib/dpkg/info", ".list")) {
		const std::string package = std::filesystem::path(list).stem().string();
		// The added newlines make this match a whole line, also the first one, and not a part of a
		// longer path.
		if (package.starts_with("fonts-") && ("\n" + ReadFile(list)).contains("\n" + font + "\n"))
			return "/usr/share/doc/" + package + "/copyright";
	}
	throw FileNotFoundException("The font " + font + " belongs to no installed package, so its licence is unknown");
}

} // namespace

void CopyFonts(const std::string& sourceFolder, Stamps& stamps) {
	const std::vector<std::string> lists = FilesBelow(sourceFolder, ".csv");
	const auto list = std::ranges::find_if(lists, [](const std::string& path) { return path.ends_with("/fonts.csv"); });
	if (list == lists.end()) return;
	for (const CsvRow& cells : ParseCsv(ReadFile(*list))) {
		if (cells.size() < 3 || cells[0] == "name") continue;
		const std::string output = "fonts/" + std::filesystem::path(cells[1]).filename().string();
		const std::uint64_t sum = stamps.Sum({cells[1]});
		// Asked outside the condition, so that the licence is marked as wanted even when the font
		// is stale.
		const bool hasLicence = stamps.IsCurrent(output + ".licence", sum);
		if (stamps.IsCurrent(output, sum) && hasLicence) continue;
		stamps.Write(output, ReadFile(cells[1]), sum);
		stamps.Write(output + ".licence", ReadFile(LicenceOf(cells[1])), sum);
	}
}

} // namespace Content
