/*
 * Turns the tables of the data folder into the JSON files of the game's data sets. The base tables
 * and the English texts are loaded once and feed the default set and three dictionaries. Each
 * subfolder then applies its overrides to a copy of the base tables and yields a set under its own
 * name. An exception ends the whole run, so later folders are not written.
 */
#include "DataSets.h"

#include <filesystem>

#include "Stamps.h"
#include "Texts.h"
#include "data/DataSet.h"
#include "data/Rules.h"
#include "velmora/base/Exception.h"
#include "velmora/base/json/Json.h"

namespace Content {

namespace {

// The tables directly in the folder, by name. Subfolders hold other data sets.
Data::Tables TablesIn(const std::string& folder) {
	Data::Tables tables;
	for (const std::string& path : FilesBelow(folder, ".csv")) {
		const std::filesystem::path file(path);
		// A table in data/event/ has the parent data/event, not data, and is skipped here.
		if (file.parent_path() == folder) tables.emplace(file.stem(), Data::Table(path));
	}
	return tables;
}

} // namespace

// This is fast, so it runs at every build instead of tracking its sources.
void BuildDataSets(const std::string& sourceFolder, Stamps& stamps) {
	const std::string folder = sourceFolder + "/data";
	if (!std::filesystem::exists(folder)) return;
	const Data::Texts texts = TextsIn("en", sourceFolder);
	const Data::Tables tables = TablesIn(folder);
	const auto write = [&](const std::string& name, const JsonValue& data) {
		stamps.Write("data/" + name + ".json", data.Write());
	};
	const auto writeSet = [&](const std::string& name, const Data::Tables& from) {
		JsonValue set = Data::DataSet(from, texts);
		// Override sets also take the audio settings of the base folder.
		set["AudioConfig"] = JsonValue::Parse(ReadFile(folder + "/AudioConfig.json"));
		write(name, set);
	};
	writeSet("default", tables);
	write("ConversationDictionary", Data::Conversations(tables, texts));
	write("StatsMultiplierDictionary", Data::Growth(tables));
	write("StatsIconDictionary", Data::StatIcons(tables));
	for (const auto& entry : std::filesystem::directory_iterator(folder)) {
		if (!entry.is_directory()) continue;
		// A fresh copy for each folder keeps the overrides of one set out of the next.
		Data::Tables changed = tables;
		for (const auto& [name, changes] : TablesIn(entry.path())) {
			const auto table = changed.find(name);
			if (table == changed.end())
				throw FormatException(entry.path().string() + "/" + name + ".csv changes no table: none has that name");
			table->second.Change(changes);
		}
		writeSet(entry.path().filename(), changed);
	}
}

} // namespace Content
