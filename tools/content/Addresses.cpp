#include "Addresses.h"

#include <fmt/format.h>

#include <map>
#include <pugixml.hpp>
#include <set>

#include "Stamps.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/picture/AtlasFile.h"

namespace Content {

namespace {

// What an address resolves to: a built file and, for an atlas, the drawing in it.
struct Target {
	std::string file;
	std::string drawing;
};

using Targets = std::map<std::string, Target>;

std::string FileName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// The parts of a figure are looked up through the figure, so they need no address.
std::set<std::string> PartSprites(const AtlasFile& atlas) {
	std::set<std::string> parts;
	for (const AtlasFigure& figure : atlas.figures()) {
		for (const AtlasPart& part : figure.parts) parts.insert(atlas.sprites()[part.sprite].name);
	}
	return parts;
}

void AddDrawings(const std::string& folder, const std::string& path, Targets& targets, std::string& faults) {
	const AtlasFile atlas = AtlasFile::Open(folder + "/" + path);
	const std::set<std::string> parts = PartSprites(atlas);
	for (const AtlasRegion& sprite : atlas.sprites()) {
		if (parts.contains(sprite.name)) continue;
		const auto [found, isNew] = targets.try_emplace(sprite.name, Target{FileName(path), sprite.name});
		if (!isNew)
			faults += fmt::format("The drawing \"{}\" is in {} and in {}\n", sprite.name, found->second.file, path);
	}
}

// Adds the aliases. Each row is: address, file, drawing. With a drawing the file may be left out; without one, the
// address refers to the whole file.
void AddFurtherNames(const std::string& path, const Stamps& stamps, Targets& targets, std::string& faults) {
	const Targets drawings = targets;
	for (CsvRow cells : ParseCsv(ReadFile(path))) {
		if (cells[0] == "address") continue;
		cells.resize(3);
		const std::string drawing(Trim(cells[2]));
		Target target{std::string(Trim(cells[1])), {}};
		if (const auto found = drawings.find(drawing); found != drawings.end())
			target = found->second;
		else if (!drawing.empty() || !stamps.Has(target.file))
			faults += fmt::format("{}: \"{}\" leads nowhere\n", path, Join(cells, ","));
		if (!targets.try_emplace(cells[0], target).second)
			faults += fmt::format("{}: \"{}\" has two meanings\n", path, cells[0]);
	}
}

// A template names a picture by its address, or as "atlas/drawing".
bool HasPicture(const Targets& targets, const std::string& name) {
	if (name.empty() || targets.contains(name)) return true;
	const std::size_t slash = name.rfind('/');
	if (slash == std::string::npos) return false;
	const auto found = targets.find(name.substr(slash + 1));
	return found != targets.end() && found->second.file == name.substr(0, slash) + ".atlas";
}

void CheckTemplates(const std::vector<std::string>& templates, const Targets& targets, std::string& faults) {
	for (const std::string& path : templates) {
		pugi::xml_document document;
		document.load_file(path.c_str());
		for (const pugi::xpath_node& found : document.select_nodes("//@sprite")) {
			const std::string name = found.attribute().value();
			if (!HasPicture(targets, name)) faults += fmt::format("{}: there is no picture \"{}\"\n", path, name);
		}
	}
}

} // namespace

void BuildAddresses(const std::string& sourceFolder, const std::vector<std::string>& atlases, Stamps& stamps) {
	const std::string source = sourceFolder + "/addresses.csv";
	const std::string output = "addresses.csv";
	std::vector<std::string> sources = FilesBelow(sourceFolder, ".xml");
	const std::vector<std::string> templates = sources;
	sources.push_back(source);
	const std::uint64_t sum = stamps.Sum(sources, stamps.State(atlases));
	if (stamps.IsCurrent(output, sum)) return;

	Targets targets;
	std::string faults;
	for (const std::string& atlas : atlases) AddDrawings(stamps.folder(), atlas, targets, faults);
	AddFurtherNames(source, stamps, targets, faults);
	CheckTemplates(templates, targets, faults);
	std::string rows;
	for (const auto& [address, target] : targets)
		rows += fmt::format("{},{},{}\n", address, target.file, target.drawing);
	// After errors no hash is recorded, so that the next run reports them again.
	stamps.Write(output, rows, faults.empty() ? sum : 0);
	if (!faults.empty()) throw FormatException(faults);
}

} // namespace Content
