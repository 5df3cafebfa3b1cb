/*
 * Takes templates, clips, JSON and tables from the source folder to the output folder once a
 * parser has accepted them. CopyFiles makes one pass per extension, each with its own check. The
 * passes share one list of faults, which is thrown after the last pass, so one malformed file does
 * not hide the next. A file whose stamp is current is not parsed again.
 */
#include "Copies.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <pugixml.hpp>

#include "Stamps.h"
#include "base/json/Json.h"
#include "base/text/Csv.h"

namespace Content {

namespace {

// Texts, addresses and data sets are put together from several sources.
bool IsMadeElsewhere(const std::string& path) {
	// Paths arrive with a leading slash, so the patterns also match at the top level:
	// "addresses.csv" is tested as "/addresses.csv".
	const bool isText = path.ends_with("/en.json") || path.ends_with("/pt-BR.json");
	return isText || path.ends_with("/addresses.csv") || path.starts_with("/data/");
}

void CheckXml(const std::string& content) {
	pugi::xml_document document;
	const pugi::xml_parse_result result = document.load_buffer(content.data(), content.size());
	if (result) return;
	const auto line = std::count(content.begin(), content.begin() + result.offset, '\n') + 1;
	throw FormatException(fmt::format("line {}: {}", line, result.description()));
}

void CheckJson(const std::string& content) { JsonValue::Parse(content); }

void CheckTable(const std::string& content) { ParseCsv(content); }

} // namespace

void CopyFiles(const std::string& sourceFolder, Stamps& stamps) {
	std::string faults;
	std::map<std::string, std::string> sourceByName;
	const auto copy = [&](const char* extension, void (*check)(const std::string&)) {
		for (const std::string& source : FilesBelow(sourceFolder, extension)) {
			const std::string output = source.substr(sourceFolder.size() + 1);
			if (IsMadeElsewhere("/" + output)) continue;
			// The game finds a file by its name alone.
			const auto [other, isNew] = sourceByName.try_emplace(source.substr(source.rfind('/') + 1), source);
			// This comes before the IsCurrent test, so a duplicate is reported even when neither
			// file has changed.
			if (!isNew) faults += fmt::format("{}: has the same address as {}\n", source, other->second);
			const std::uint64_t sum = stamps.Sum({source});
			if (stamps.IsCurrent(output, sum)) continue;
			try {
				const std::string content = ReadFile(source);
				check(content);
				stamps.Write(output, content, sum);
			} catch (const Exception& fault) {
				faults += fmt::format("{}: {}\n", source, fault.message());
			}
		}
	};
	copy(".xml", CheckXml);
	copy(".clips", CheckXml);
	copy(".json", CheckJson);
	copy(".csv", CheckTable);
	if (!faults.empty()) throw FormatException(faults);
}

} // namespace Content
