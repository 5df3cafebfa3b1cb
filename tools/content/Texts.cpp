#include "Texts.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <map>
#include <vector>

#include "MergeTexts.h"
#include "Stamps.h"
#include "velmora/base/json/Json.h"

namespace Content {

namespace {

constexpr std::array<std::string_view, 2> Languages{"en", "pt-BR"};
constexpr const char* VersionKey = "vqz_i18n_version";

struct Text {
	std::string value;
	std::string source;
};

using TextsByKey = std::map<std::string, Text>;

struct Faults {
	std::string lines;
	bool hasUnreadableFile = false;
};

TextsByKey ReadTexts(std::string_view language, const std::string& sourceFolder, Faults& faults) {
	TextsByKey texts;
	for (const std::string& source : FilesBelow(sourceFolder, ".json")) {
		if (!source.ends_with(fmt::format("/{}.json", language))) continue;
		try {
			const JsonValue file = JsonValue::Parse(ReadFile(source));
			for (const auto& [key, value] : file.members()) {
				const auto [text, isNew] = texts.try_emplace(key, Text{value.AsText(), source});
				if (!isNew)
					faults.lines += fmt::format("{}: \"{}\" stands in {} too\n", source, key, text->second.source);
			}
		} catch (const Exception& fault) {
			faults.lines += fmt::format("{}: {}\n", source, fault.message());
			faults.hasUnreadableFile = true;
		}
	}
	return texts;
}

std::map<std::string, std::string> Complete(const TextsByKey& written) {
	std::map<std::string, std::string> texts;
	for (const auto& [key, text] : written) texts.emplace(key, text.value);
	AddMergeTexts(texts);
	return texts;
}

// A language file carries its own version, so that it can be uploaded to the asset service unchanged.
std::string ReadVersion(const std::string& sourceFolder) {
	const std::string path = sourceFolder + "/settings/localization/LocalizationMetadata.json";
	if (!std::filesystem::exists(path)) return "0.0";
	const JsonValue metadata = JsonValue::Parse(ReadFile(path));
	return metadata[VersionKey].AsText();
}

std::string Write(const std::map<std::string, std::string>& texts) {
	JsonValue file = JsonValue::Object();
	for (const auto& [key, text] : texts) file.Members().push_back({key, text});
	return file.Write(JsonStyle::Indented);
}

} // namespace

void BuildTexts(const std::string& sourceFolder, Stamps& stamps) {
	std::array<TextsByKey, Languages.size()> languages;
	Faults faults;
	for (std::size_t i = 0; i < Languages.size(); ++i) languages[i] = ReadTexts(Languages[i], sourceFolder, faults);
	// Stop here, or every key of the unreadable file would be reported as missing too.
	if (faults.hasUnreadableFile) throw FormatException(faults.lines);
	for (std::size_t i = 0; i < Languages.size(); ++i) {
		for (const auto& [key, text] : languages[i]) {
			for (std::size_t other = 0; other < Languages.size(); ++other) {
				if (!languages[other].contains(key))
					faults.lines += fmt::format("{}: \"{}\" has no text in {}\n", text.source, key, Languages[other]);
			}
		}
		std::map<std::string, std::string> texts = Complete(languages[i]);
		texts[VersionKey] = ReadVersion(sourceFolder);
		stamps.Write(fmt::format("texts/{}.json", Languages[i]), Write(texts));
	}
	if (!faults.lines.empty()) throw FormatException(faults.lines);
}

bool IsTextFile(std::string_view path) {
	return std::ranges::any_of(
		Languages, [path](std::string_view language) { return path.ends_with(fmt::format("/{}.json", language)); });
}

std::map<std::string, std::string> TextsIn(std::string_view language, const std::string& sourceFolder) {
	Faults faults; // BuildTexts reports them
	return Complete(ReadTexts(language, sourceFolder, faults));
}

} // namespace Content
