#pragma once

#include "kit/RecordingLog.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/Localizer.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/LocalizationData.h"
#include "velmora/platform/localization/languages/SelectedLanguageCache.h"

#include <gtest/gtest.h>

// A fresh process on an English device, with a few small languages as its shipped files.
class LocalizationFixture : public testing::Test {
protected:
	using DataHolder = LocalizationInternal::DataHolder;
	using LocalizationData = LocalizationInternal::LocalizationData;
	using SelectedLanguageCache = LocalizationInternal::SelectedLanguageCache;

	LocalizationFixture() {
		device.language = "en";
		device.country = "US";
		Ship("metadata", R"({"vqz_i18n_version": "1.2.0",
			"build_time_languages": ["en", "pt-BR", "tr", "ar", "zh-Hans", "zh-Hant", "nl-NL"]})");
		Ship("en", R"({"vqz_i18n_version": "1.2.0", "play": "Play", "level": "Level {0}", "only_en": "English",
			"red": "<color=\"#FF0000\">{0}</color> \"x\"", "blank": " ", "price": "{0:00} {1}"})");
		Ship("pt-BR", R"({"play": "Jogar", "level": "Nível {0}"})");
		Ship("tr", R"({"play": "iyi oyun"})");
		Ship("ar", R"({"play": "سلام"})");
		Files::WriteAllText(Files::Join(folder.path(), "addresses.csv"), addresses);
		Catalogue::Open({folder.path()});
	}

	static void Select(const std::string& id) { Localization::SetPreferredLanguageAsync(id).result(); }
	static std::string TextOf(std::string_view key) { return Localizer::Localize(key); }

	TestFolder folder;
	TestDevice device;
	RecordingLog log;
	Replaced<DataHolder> data{DataHolder::MakeDefault()};
	Replaced<SelectedLanguageCache> selection{SelectedLanguageCache::MakeDefault()};
	Replaced<LocalizationData> settings{std::make_shared<LocalizationData>()};
	Engine engine;

private:
	void Ship(const std::string& name, std::string_view json) {
		Files::WriteAllText(Files::Join(folder.path(), name + ".json"), json);
		addresses += "Localization/" + name + "," + name + ".json\n";
	}

	std::string addresses;
};
